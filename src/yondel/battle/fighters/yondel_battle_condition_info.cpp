/*
 * Compares the server's conditions with the last ones received and, only if they differ, rebuilds
 * the list of acting rows and the rate of each effect type.
 */
#include "yondel/battle/fighters/yondel_battle_condition_info.h"

#include "masterdata/helpers/yondel_battle_table_helper.h"

namespace yondel {

bool YondelBattleConditionInfo::RequestUpdate(yondelbattle_object_condition_struct info)
{
    const auto same = [](const yondelbattle_condition_struct& a, const yondelbattle_condition_struct& b) {
        return a.code == b.code && a.endtime == b.endtime;
    };
    // Sorted by code, so that a different order alone doesn't count as a change; a new end time
    // does.
    std::ranges::stable_sort(info.normal, {}, &yondelbattle_condition_struct::code);
    std::ranges::stable_sort(info.extra, {}, &yondelbattle_condition_struct::code);
    if (std::ranges::equal(info.normal, conditions.normal, same) &&
        std::ranges::equal(info.extra, conditions.extra, same))
        return false;
    conditions = std::move(info);
    currentConditionRate.fill(1);
    actingConditionList.clear();
    for (const auto* side : {&conditions.normal, &conditions.extra})
        for (const yondelbattle_condition_struct& condition : *side)
            if (const auto row = YondelBattleTableHelper::GetConditionData(condition.code))
                actingConditionList.push_back(row);
    // Effects add up and don't multiply: 0.2 and -0.5 of one type give 1 + 0.2 - 0.5 = 0.7. Types
    // beyond the array are skipped.
    for (const Row<YondelBattleConditionData> condition : actingConditionList)
        for (const QvxConditionEffectData& effect : condition->conditionEffectList)
            if (effect.effectType < currentConditionRate.size())
                currentConditionRate[effect.effectType] += effect.effectValue0;
    return true;
}

} // namespace yondel
