/*
 * Fills three reward windows from the master tables: what a raid can give, what was just received
 * for one, and what the ranks of a weekly event earn. Rank tables hold bands from order to
 * orderMax and score tables hold thresholds. A ladder shows them as RewardStep rows, while the
 * window for received rewards picks single reward codes through RewardOfRank and ReachedBy. The
 * detail window stores both ranks before it selects a tab, because ShowTab reads them together
 * with the detail held by RaidManager.
 */
#include "modes/raids/results/raid_reward_windows.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "modes/raids/raid_manager.h"
#include "modes/raids/raid_widgets.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

// Keeps the bands in table order, unlike ScoreSteps, which reverses its rows. An ownRank of 0
// stands for no rank, which is what the weekly window passes.
template <class Band> std::vector<RewardStep> BandSteps(List<Band> bands, std::uint32_t ownRank)
{
    std::vector<RewardStep> steps;
    for (const Band& band : bands)
        steps.push_back(
            RaidLook::rankBands.Step(band.order, band.orderMax, ownRank, Rewards::LastDrawOf(band.rewardItemCode)));
    return steps;
}

// A band matches when order <= rank <= orderMax: with bands 1-1 and 2-10, rank 5 gives the reward
// of the second. Without a match, the code comes from an empty record.
template <class Band> std::uint64_t RewardOfRank(List<Band> bands, std::uint32_t rank)
{
    return OrEmpty(Last(bands, UpTo(&Band::order, rank), From(&Band::orderMax, rank))).rewardItemCode;
}

// The last threshold not above the score is the highest one reached, provided the table is in
// ascending order. With limits 100, 500 and 1000, a score of 700 gives the row for 500, and a
// score of 50 gives no row.
Row<RaidScoreRewardData> ReachedBy(List<RaidScoreRewardData> thresholds, std::uint32_t score)
{
    return Last(thresholds, UpTo(&RaidScoreRewardData::scoreLimit, score));
}

/// The rewards for scores, highest score first.
std::vector<RewardStep> ScoreSteps(List<RaidScoreRewardData> thresholds, std::uint32_t score)
{
    const auto reached = ReachedBy(thresholds, score);
    std::vector<RewardStep> steps;
    // The current step is found by comparing addresses, so the loop must go over the table's own
    // rows by reference; a copied row would not match.
    for (const RaidScoreRewardData& threshold : thresholds)
        steps.push_back({.title = Format("{0:#,0}", threshold.scoreLimit) + TextOf("DIC_RAID_HISTORY_RANKING_SCORE"),
            .items = Rewards::LastDrawOf(threshold.rewardItemCode),
            .isCurrent = reached && &*reached == &threshold});
    std::ranges::reverse(steps);
    return steps;
}

} // namespace

void UIRaidRewardDetail::OnCreate()
{
    tabs.Connect(*this, {togglePlayerTab, toggleGuildTab, toggleScoreTab}, [this](Tab tab) { ShowTab(tab); });
}

void UIRaidRewardDetail::Setup(std::uint32_t newPlayerRank, std::uint32_t newGuildRank)
{
    // Both ranks must be stored before the tab is selected at the end, since ShowTab writes them
    // into the label and the ladder.
    playerRank = newPlayerRank;
    guildRank = newGuildRank;
    const auto raid = RaidManager::GetInstance()->RaidHistoryDetailData();
    SetTextKey(headLineLabel, "DIC_RAID_HISTORY_REWARD_TITLE_BONUS");
    SetItemDataWinLose(*itemIconWin, raid->rewardWinItemCode);
    SetItemDataWinLose(*itemIconLose, raid->rewardLoseItemCode);
    tabs.Select(Tab::Players);
}

// The icon shows the first item of the reward, and a click presents the whole list. A reward
// without items hides the icon, and the early return keeps front() from being called on an empty
// list.
void UIRaidRewardDetail::SetItemDataWinLose(UIItemDataIcon& icon, std::uint64_t rewardCode)
{
    const RewardItems items = Rewards::AllOf(rewardCode);
    icon.object.SetActive(!items.empty());
    if (items.empty()) return;
    icon.Show(items.front().code, {.receiveCount = items.front().count});
    icon.ShowCollider(true);
    // The handler holds its own copy of the items, because the local list is gone by the time of a
    // click.
    icon.onClick.SetOnly(*this,
        [items] { Rewards::Present(items, TextOf("DIC_CMN_REWARD"), TextOf("DIC_RAID_HISTORY_REWARD_TITLE_BONUS")); });
}

void UIRaidRewardDetail::ShowTab(Tab tab)
{
    const RaidManager& raids = *RaidManager::GetInstance();
    const raid_history_detail_struct& score = raids.RaidHistoryDetail.score;
    // One reward code is the key into the score, guild and player tables alike.
    const std::uint32_t key = raids.RaidHistoryDetailData()->rewardCode;
    const bool isGuild = tab == Tab::Guilds;
    // The score tab shares the player's total with the player tab; the guild tab replaces it with
    // the guild's score.
    pointLabel->SetText(Format("{0:#,0}", isGuild ? score.guild_score : score.score_total));
    rankLabel->SetText(tab == Tab::Score
                           ? ""
                           : RaidLook::RankText("DIC_RAID_HISTORY_RANKING_NOMBER", isGuild ? guildRank : playerRank));
    if (tab == Tab::Score)
        ladder->Show(ScoreSteps(FindOrEmpty(Master().RaidScoreRewardTable, key), score.score_total));
    else if (isGuild)
        ladder->Show(BandSteps(FindOrEmpty(Master().RaidGuildRewardTable, key), guildRank));
    else
        ladder->Show(BandSteps(FindOrEmpty(Master().RaidRewardTable, key), playerRank));
}

void UIRaidGetReward::Setup(
    std::uint64_t raidCode, bool isWon, std::uint32_t score, std::uint32_t playerRank, std::uint32_t guildRank)
{
    SetTextKey(resultLabel, isWon ? "DIC_RAID_HISTORY_REWARD_RESULT_WIN" : "DIC_RAID_HISTORY_REWARD_RESULT_LOSE");
    pointLabel->SetText(Format("{0:#,0}", score) + TextOf("DIC_RAID_HISTORY_REWARD_SCORE_PT"));
    SetTextKey(myRankLabel, "DIC_RAID_HISTORY_RANKING_NOMBER", playerRank);
    SetTextKey(guildRankLabel, guildRank != 0 ? "DIC_RAID_HISTORY_RANKING_NOMBER" : "DIC_RAID_HISTORY_REWARD_NO_GUILD",
        guildRank);

    // An unknown raid gives an empty record, so the lookups below still have something to read.
    const RaidData& raid = OrEmpty(RaidTableHelper::GetRaidData(raidCode));
    // The order must follow that of the cells in the window: result, score, player's rank, guild's
    // rank.
    const std::uint64_t rewards[] = {isWon ? raid.rewardWinItemCode : raid.rewardLoseItemCode,
        OrEmpty(ReachedBy(FindOrEmpty(Master().RaidScoreRewardTable, raid.rewardCode), score)).rewardItemCode,
        RewardOfRank(FindOrEmpty(Master().RaidRewardTable, raid.rewardCode), playerRank),
        RewardOfRank(FindOrEmpty(Master().RaidGuildRewardTable, raid.rewardCode), guildRank)};
    // The shortest of the three lists sets the limit, so a template with 4 cells but 3 "none"
    // objects fills 3 rows and doesn't index past the end.
    for (std::size_t i = 0; i < std::min({std::size(rewards), itemCells.size(), noneItems.size()}); ++i) {
        itemCells[i]->Show(Rewards::LastDrawOf(rewards[i]));
        UIUtility::SetActive(noneItems[i], rewards[i] == 0);
    }
}

// The schedule is read without a check, so the caller must pass an existing row.
void UIRaidWeeklyReward::Setup(Row<RaidEventScheduleData> schedule)
{
    scheduleLabel->SetText(RaidLook::PeriodText(*schedule));
    ladder->Show(BandSteps(FindOrEmpty(Master().PartialData->RaidEventRewardTable, schedule->monsterType), 0));
}

} // namespace yondel
