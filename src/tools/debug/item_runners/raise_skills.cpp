/*
 * Raises the default, active and passive skills of each character in the run to a target level.
 * RaiseSkills first checks that the skill facility exists and is high enough, then RaiseSkill
 * sends one request per level. Active and passive skills differ only in their message types and in
 * the lookup that finds their costs, which are passed in as template and function arguments.
 */
#include "characters/character_inventory_info.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "protocol/items.h"
#include "tools/debug/item_runners/growth_run.h"
#include "ui/window/awaited_answer.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

namespace {

/// The last digit of a skill's code is its level.
constexpr std::uint32_t levels = 10, lastLevel = 6;

// Each request carries the code of the current level and its cost. Code 1232 with target 5 sends
// 1232, 1233 and 1234, which leads to level 5. Code 0 is an empty place and counts as success.
template <class Reply, class Request, class Code, class Find>
RoutineOf<bool> RaiseSkill(GrowthRun& run, std::uint32_t serial, Code code, std::int32_t target, Find find)
{
    if (code == 0) co_return true;
    // A negative target becomes 0 before the cast, which would otherwise turn it into a huge
    // unsigned number and so into the cap of 6.
    const auto end = std::min<Code>(lastLevel, static_cast<Code>(std::max(target, 0)));
    for (Code level = code % levels; level < end; ++level) {
        const Code skillCode = code - code % levels + level;
        const auto skill = find(skillCode);
        const std::uint32_t costCode = skill && !skill->evolutionCostCodes.empty() ? skill->evolutionCostCodes[0] : 0;
        // A level without a cost is passed over, and the loop goes on with the next one.
        if (costCode == 0) continue;
        if (!co_await run.NeedCosts(costCode)) co_return false;
        const auto answer = co_await AnswerTo<Reply>(Request{serial, skillCode, costCode, 0});
        if (!run.Note(Format("skill {0}", skillCode), answer ? std::optional(answer->result) : std::nullopt))
            co_return false;
    }
    co_return true;
}

} // namespace

RoutineOf<std::string> RaiseSkills(GrowthRun& run, std::int32_t targetSkillLevel)
{
    const auto unlocked = YondelFacilityInstallModel::Get().UnlockSkillLevel();
    if (!unlocked) co_return "Debugスキル強化 : スキル施設が設置されていません！。スキル施設を設置してください！";
    if (std::int64_t{*unlocked} < targetSkillLevel)
        co_return "Debugスキル強化 : "
                  "指定されたレベルにはスキル施設のレベルが足りません！。スキル施設のレベルを上げてください！";

    for (std::size_t i = 0; i < run.characters.size(); ++i) {
        const Shared<CharacterInventoryInfo> character = run.characters[i];
        run.ShowProgress("Debugスキル強化", OrEmpty(character->Data()).name, i + 1, run.characters.size());
        // a copy, since the replies change the character's skills
        const CharacterInventoryInfo::SkillCodes skills = character->Skill;
        // The default skill goes in front, so that one loop covers it and the active skills. The
        // result of each skill is ignored: a refusal ends that skill, not the run.
        std::vector<std::uint64_t> active = skills.activeSkillCodeList;
        active.insert(active.begin(), skills.defaultSkillCode);
        for (const std::uint64_t code : active)
            co_await RaiseSkill<A2C_response_character_skilllevel_up, C2A_request_character_skilllevel_up>(
                run, character->Serial, code, targetSkillLevel, &SkillTableHelper::GetSkillData);
        for (const std::uint32_t code : skills.passiveSkillCodeList)
            co_await RaiseSkill<A2C_response_character_passiveskilllevel_up,
                C2A_request_character_passiveskilllevel_up>(
                run, character->Serial, code, targetSkillLevel, &PassiveSkillTableHelper::GetPassiveSkillData);
    }
    co_return run.Closing("Debugスキル強化工程は終了しました。内容はDebugConsoleに出力されています。");
}

} // namespace yondel
