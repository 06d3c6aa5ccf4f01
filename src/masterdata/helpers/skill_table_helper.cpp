/*
 * Finds skills, their actions and the summons of those actions in the loaded master data. A skill
 * lists its actions by code, an action can name two more that follow a hit, and an action's code
 * leads to its summons. GetAllSkillActionData collects the actions, and its result is the kind of
 * list that the summons methods take. Lookups that find nothing end in a null row, a shorter list
 * or 0, so callers test the row they get.
 */
#include "masterdata/helpers/skill_table_helper.h"

namespace yondel {
namespace {

template <class K, class T> Row<T> Evolved(const Table<K, T>& table, std::uint64_t code, std::int32_t times)
{
    Row<T> row = table.Find(static_cast<K>(code));
    // A missing row ends the chain. If 5001 evolves to 5002 and that to an absent 7000, one
    // evolution gives 5002 and two give null. With a count of 0 or less, the starting row comes
    // back.
    for (; row && times > 0; --times) row = table.Find(row->evolutionCode);
    return row;
}

/// The player's summons of an action: the one of kind 1, else of kind 0, else of kind 2.
Row<SkillActionSummonsData> PlayersSummons(Row<SkillActionData> action)
{
    const auto summons = SkillActionSummonsTableHelper::GetSkillActionSummonsData(action->code);
    // The order of this list is the order of preference.
    for (const std::uint32_t kind : {1, 0, 2}) {
        if (const auto found = summons.Find(kind)) return found;
    }
    return nullptr;
}

} // namespace

Row<SkillData> SkillTableHelper::GetEnhancedSkillData(std::uint64_t id, std::int32_t enhancedTimes)
{
    return Evolved(Master().SkillTable, id, enhancedTimes);
}

std::int32_t SkillTableHelper::GetSkillActionIndex(Row<SkillData> skillData, Row<SkillActionData> skillActionData)
{
    // Without this check, a null action would match an invocation whose own skillActionData is
    // null.
    if (!skillActionData) return -1;
    const auto& actions = skillData->skillActions;
    // The row found points into the skill's own list, not at a copy, so its distance from the
    // beginning is the index.
    const auto found =
        First(actions, [&](const SkillData::InvocationAction& one) { return one.skillActionData == skillActionData; });
    return found ? static_cast<std::int32_t>(found.Get() - actions.begin()) : -1;
}

std::uint32_t SkillTableHelper::GetSkillMaxLevel(Row<SkillData> skillData)
{
    // Counts up from the given level until a code is unknown, so a gap ends the search. The row
    // must not be null.
    std::uint64_t code = skillData->code;
    while (GetSkillData(code + 1)) ++code;
    return GetSkillLevel(code);
}

std::vector<Row<SkillActionData>> SkillActionTableHelper::GetAllSkillActionData(Row<SkillData> skillData)
{
    std::vector<Row<SkillActionData>> actions;
    const auto add = [&](std::uint64_t code) {
        const auto action = GetSkillActionData(code);
        if (action) actions.push_back(action);
        return action;
    };
    for (const auto& invocation : OrEmpty(skillData).skillActions) {
        const auto action = add(invocation.skillActionCode);
        // A code of 0 means that no action follows. Only one step is taken: actions that a
        // follow-up names in turn aren't added.
        if (action && action->hitAsyncActionCode != 0) add(action->hitAsyncActionCode);
        if (action && action->hitAsyncActionDelayCode != 0) add(action->hitAsyncActionDelayCode);
    }
    return actions;
}

bool SkillActionTableHelper::IsMovingSkill(std::uint64_t id) { return OrEmpty(GetSkillActionData(id)).moveSpeed > 0; }

bool SkillActionTableHelper::IsMovingSkill(Row<SkillData> skillData)
{
    // Looks only at the actions that the skill invokes itself, not at those that follow a hit.
    return Any(OrEmpty(skillData).skillActions,
        [](const SkillData::InvocationAction& invocation) { return IsMovingSkill(invocation.skillActionCode); });
}

Row<SkillActionSummonsData> SkillActionSummonsTableHelper::GetPlayerSkillActionSummonsData(
    const std::vector<Row<SkillActionData>>& skillActionDatas)
{
    for (const auto action : skillActionDatas) {
        if (const auto summons = PlayersSummons(action)) return summons;
    }
    return nullptr;
}

std::vector<Row<SkillActionSummonsData>> SkillActionSummonsTableHelper::GetPlayerSkillActionSummonsDataList(
    const std::vector<Row<SkillActionData>>& skillActionDatas)
{
    std::vector<Row<SkillActionSummonsData>> all;
    for (const auto action : skillActionDatas) {
        if (const auto summons = PlayersSummons(action)) all.push_back(summons);
    }
    return all;
}

std::uint32_t SkillActionSummonsTableHelper::GetSummonTotalLimit(
    const std::vector<Row<SkillActionData>>& skillActionList)
{
    std::uint32_t limit = 0;
    // Takes the highest limit, not the sum; without summons it stays 0.
    for (const auto summons : GetPlayerSkillActionSummonsDataList(skillActionList))
        limit = std::max(limit, summons->totalLimit);
    return limit;
}

Row<PassiveSkillData> PassiveSkillTableHelper::GetEnhancedPassiveSkillData(
    std::uint32_t code, std::int32_t enhancedTimes)
{
    return Evolved(Master().PassiveSkillTable, code, enhancedTimes);
}

} // namespace yondel
