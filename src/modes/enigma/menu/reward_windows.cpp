/*
 * Turns the reward tables of the master data into ladders of steps, and shows them beside the
 * guild's standing. RankSteps and ScoreSteps mark the step that matters to the guild, and ItemsOf
 * resolves the contents of each reward. The reward window keeps the score it was given and builds
 * the ladder anew on each change of tab. The season result window uses the same standing view, but
 * hides it until the player asks for it.
 */
#include "modes/enigma/menu/reward_windows.h"

#include "boot/game_main_object.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "modes/shared/reward_ladder.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

/// `rewardItemCode` is the code of a lottery, whose first draw has the items.
RewardItems ItemsOf(std::uint64_t rewardItemCode)
{
    const auto draws = OrEmpty(LotteryTableHelper::GetLotteryData(rewardItemCode)).lotteryDrawList;
    RewardItems items;
    // An unknown lottery or one without draws gives an empty list, so that draws[0] below always
    // exists.
    if (draws.empty()) return items;
    for (const LotteryItemData& item : LotteryTableHelper::GetLotteryItemList(draws[0].lotteryItemDataCode))
        items.push_back({.code = item.itemCode, .count = item.itemCount});
    return items;
}

std::vector<RewardStep> RankSteps(std::uint32_t rank)
{
    constexpr RankBandTexts texts{"DIC_ENIGMA_REWARD_FORMAT_SINGLE_RANK", "DIC_ENIGMA_REWARD_FORMAT_MULTIPLE_RANK"};
    std::vector<RewardStep> steps;
    for (const EnigmaRankRewardData& band : Master().PartialData->EnigmaRankRewardTable) {
        steps.push_back(texts.Step(band.upperLimitRank, band.lowerLimitRank, rank, ItemsOf(band.rewardItemCode)));
        // Later bands are tested against rank 0, which stands for no rank, so a rank that fits two
        // bands is marked at the first of them.
        if (steps.back().isCurrent) rank = 0;
    }
    return steps;
}

std::vector<RewardStep> ScoreSteps(std::uint32_t score)
{
    const auto table = Master().PartialData->EnigmaScoreRewardTable;
    std::vector<EnigmaScoreRewardData> rows(table.begin(), table.end());
    // The table itself is left untouched; the copy is sorted from the highest score to the lowest,
    // as the search below requires.
    std::ranges::stable_sort(rows, std::greater(), &EnigmaScoreRewardData::score);
    std::vector<RewardStep> steps;
    for (const EnigmaScoreRewardData& row : rows) {
        steps.push_back({.title = TextOf("DIC_ENIGMA_REWARD_FORMAT_SCORE", row.score),
            .items = ItemsOf(row.rewardItemCode),
            .isCleared = row.score <= score});
    }
    // The current step is the next goal, just above the best one cleared. With steps 300, 200 and
    // 100 and a score of 250, 200 is the first cleared and 300 becomes current. With a score of 50
    // nothing is cleared and the last step, 100, is current. If all are cleared, or the table is
    // empty, the search stops at begin and no step is marked.
    const auto firstCleared = std::ranges::find_if(steps, &RewardStep::isCleared);
    if (firstCleared != steps.begin()) std::prev(firstCleared)->isCurrent = true;
    return steps;
}

} // namespace

void UIEnigmaStanding::Show(const enigma_score_information_struct& standing, const EnigmaTreasures& treasures)
{
    SetTextKey(guildRankLabel, standing.rank == 0 ? "DIC_CMN_EMPTY_NUM" : "DIC_CMN_RANKING_FORMAT", standing.rank);
    UIUtility::SetLabelText(guildScoreLabel, std::to_string(standing.score));
    for (std::uint32_t kind = 0; const Ref<UILabel>& label : treasureCountLabelList) {
        // Treasures are matched by type and not by place, so they may come in any order. The
        // counter is raised before it is used, and a kind that is not in the list shows 0.
        const auto found = std::ranges::find(treasures, ++kind, &enigma_treasure_information_struct::treasure_type);
        SetTextKey(label, "DIC_CMN_FORMAT_MAGNIFICATION", found == treasures.end() ? 0 : found->count);
    }
}

void UIEnigmaRewardWindow::OnCreate()
{
    tabs.Connect(*this, {guildRankingToggle, guildScoreToggle},
        [this](Tab tab) { ladder->Show(tab == Tab::Ranks ? RankSteps(scoreInfo.rank) : ScoreSteps(scoreInfo.score)); });
}

void UIEnigmaRewardWindow::SetUp(const enigma_score_information_struct& score, const EnigmaTreasures& treasures)
{
    // Must be stored before the tab is selected, because the tab's callback reads it to build the
    // ladder.
    scoreInfo = score;
    standing->Show(score, treasures);
    tabs.Select(Tab::Ranks);
}

void UIEnigmaSeasonResultWindow::SetUp(const enigma_world_result_information_struct& worldInfo,
    const enigma_score_information_struct& scoreInfo, const EnigmaTreasures& treasures)
{
    const auto* world = GameMainObject::SelectedWorld();
    UIUtility::SetLabelText(worldLabel, world ? world->WorldName : "");
    SetTextKey(totalDestroyCountLabel, "DIC_ENIGMA_DESTROY_COUNT", worldInfo.destroy_enigma_count);
    resultDetailRoot->Show(scoreInfo, treasures);
    // The details are filled in beforehand and then hidden, so the button only has to make them
    // visible.
    UIUtility::SetActive(resultDetailRoot, false);
    StartRoutine(curtain.Play(&object, contents, buttonList));
}

void UIEnigmaSeasonResultWindow::OnClickResultDetail() { UIUtility::SetActive(resultDetailRoot, true); }

} // namespace yondel
