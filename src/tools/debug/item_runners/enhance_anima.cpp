/*
 * Completes the limit breaks and the anima board of each suitable character in the run. For each
 * one, EnhanceAnima adds up what is still missing, requests that gold and anima in one go, then
 * breaks the limits and opens the checkpoints. The steps depend on each other in that order: a
 * failed one skips the rest for this character, and the run goes on with the next. Too low a gold
 * limit ends the whole run instead.
 */
#include "characters/character_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "protocol/items.h"
#include "tools/debug/item_runners/growth_run.h"
#include "ui/window/awaited_answer.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

namespace {

constexpr std::uint32_t limitBreaks = 2, largeCheckpointSkill = 990'000'118;
constexpr std::int32_t lowestRarity = 5;

struct Costs {
    std::uint64_t gold = 0, anima = 0;
};

bool IsOpened(const CharacterInventoryInfo& character, const AnimaEnhanceData& checkpoint)
{
    return Holds(
        character.OpenedCheckPointsDic, checkpoint.checkpointCode, &std::pair<std::uint32_t, std::uint32_t>::first);
}

/// The costs of the character's remaining limit breaks, and of all closed nodes ("checkpoints") of their anima board.
Costs CostsOf(const CharacterInventoryInfo& character, const CharacterData& data)
{
    Costs costs;
    // Starts at the breaks already made: a count of 1 leaves the cost of level 1 only, and a count
    // of 2 adds nothing.
    for (std::uint32_t level = character.LimitBreakCount; level < limitBreaks; ++level) {
        // A level without a row adds nothing to the costs.
        const LimitBreakData& step = OrEmpty(LimitBreakTableHelper::GetLimitBreakData(data.limitBreakTableCode, level));
        costs.gold += step.gold;
        costs.anima += step.cost;
    }
    for (const auto& [key, checkpoint] : AnimaEnhanceTableHelper::GetAnimaEnhanceDataDic(data.animaEnhanceCode)) {
        if (IsOpened(character, checkpoint)) continue;
        costs.gold += checkpoint.requireGoldCost;
        costs.anima += checkpoint.requireAnimaCost;
    }
    return costs;
}

RoutineOf<bool> BreakLimits(GrowthRun& run, Shared<CharacterInventoryInfo> character)
{
    while (character->LimitBreakCount < limitBreaks) {
        // Kept to recognise the update: the answer alone isn't enough, as the loop reads the count
        // from the character. Going on before it has risen would send another request for the same
        // step, so the wait below ends in failure if the count stays unchanged for the whole time
        // limit.
        const std::uint32_t before = character->LimitBreakCount;
        const auto answer = co_await AnswerTo<A2C_response_character_limitbreak>(
            C2A_request_character_limitbreak{character->Serial, 0});
        if (!run.Note(
                Format("limit break {0}", character->Serial), answer ? std::optional(answer->result) : std::nullopt) ||
            !co_await WaitAtMost(answerTimeLimit, [&] { return character->LimitBreakCount > before; }))
            co_return false;
    }
    co_return true;
}

RoutineOf<bool> OpenCheckpoints(GrowthRun& run, Shared<CharacterInventoryInfo> character, std::uint32_t enhanceCode)
{
    const auto checkpoints = AnimaEnhanceTableHelper::GetAnimaEnhanceDataDic(enhanceCode);
    // Sorts the checkpoints by key, so that they are requested in ascending order. The pointers
    // refer to the local copy above, which must outlive the loop.
    std::map<std::uint32_t, const AnimaEnhanceData*> ordered;
    for (const auto& [key, checkpoint] : checkpoints) ordered.emplace(key, &checkpoint);
    for (const auto& [key, checkpoint] : ordered) {
        if (IsOpened(*character, *checkpoint)) continue;
        // Sent for each checkpoint that isn't small; a small one takes the first skill of its
        // group instead, and is passed over if the group is empty.
        std::uint32_t skill = largeCheckpointSkill;
        if (checkpoint->checkpointType == CheckPointType::Small) {
            const auto skills = AnimaEnhanceTableHelper::GetAnimaEnhanceSkillDataList(checkpoint->skillGroupId);
            if (skills.empty()) continue;
            skill = skills[0].passiveSkillCode;
        }
        const auto answer = co_await AnswerTo<A2C_response_anima_enhance_open_checkpoint>(
            C2A_request_anima_enhance_open_checkpoint{character->Serial, skill});
        // A failure is only noted, and the remaining checkpoints are still requested.
        run.Note(Format("checkpoint {0}/{1}", character->Serial, checkpoint->checkpointCode),
            answer ? std::optional(answer->result.state) : std::nullopt);
    }
    co_return true;
}

} // namespace

RoutineOf<std::string> EnhanceAnima(GrowthRun& run)
{
    if (!YondelFacilityInstallModel::Get().AnimaEnhanceFacilityLevel())
        co_return "Debug才気の器 : 才気の器が設置されていません！。才気の器を設置してください！";
    for (const auto& character : run.characters) {
        const auto data = character->Data();
        if (!data || data->rarity < lowestRarity ||
            AnimaEnhanceTableHelper::GetAnimaEnhanceDataDic(data->animaEnhanceCode).empty())
            continue;
        // Must be computed before the limits are broken, because it counts only what is still
        // closed at this moment.
        const Costs costs = CostsOf(*character, *data);
        // The storage has to hold the whole sum at once, since it is requested in a single step.
        if (ItemInventoryModel::GoldLimit() < costs.gold) co_return run.Closing("ゴールドの上限が低すぎます");
        if (co_await run.NeedGold(costs.gold) && co_await run.Need(character->AnimaCode(), costs.anima) &&
            co_await BreakLimits(run, character))
            co_await OpenCheckpoints(run, character, data->animaEnhanceCode);
    }
    co_return run.Closing("開放完了しました");
}

} // namespace yondel
