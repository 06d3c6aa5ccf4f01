/*
 * Turns the reward rows of a season into steps and shows them in a window with one tab for the
 * guild and one for the player. Rows are looked up by the mission's reward codes, sorted, and
 * marked as cleared or current. Setup builds both step lists before it selects a tab, whose
 * callback hands the matching list to the ladder.
 */
#include "social/guild/missions/guild_mission_rewards.h"

#include "masterdata/helpers/guild_table_helper.h"
#include "social/guild/guild_model.h"
#include "social/guild/missions/guild_mission_pictures.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {
namespace {

// Marking the current step needs ascending thresholds: it is the first uncleared step, either at
// the start or right after a cleared one. With 100 points and rows for 1000, 100 and 500, the
// result is 100 cleared, 500 current, 1000 neither.
template <class Reward>
std::vector<RewardStep> StepsOf(List<Reward> rewards, Row<GuildMissionData> mission, std::uint32_t points)
{
    const auto threshold = [](Row<Reward> reward) { return OrEmpty(reward->condition).totalPoint; };
    auto rows = All(rewards);
    std::ranges::stable_sort(rows, {}, threshold);
    std::vector<RewardStep> steps;
    for (const auto row : rows) {
        const bool isCleared = points >= threshold(row);
        steps.push_back({.title = TextOf("DIC_GUILD_MISSION_REWARD_PERSONAL_POINT_CONDITION", threshold(row)),
            .items = Rewards::Of(row->items),
            .isCurrent = !isCleared && (steps.empty() || steps.back().isCleared),
            .isCleared = isCleared,
            .pointItemCode = mission->itemCode});
    }
    return steps;
}

/// Highest first. Outside of the season no step is marked as current.
std::vector<RewardStep> AsLadder(std::vector<RewardStep> steps, Row<GuildMissionData> mission)
{
    // The steps are already marked here, so reversing them doesn't change which one is current.
    std::ranges::reverse(steps);
    for (RewardStep& step : steps) step.isCurrent &= GuildMissionSeasonTableExtensions::IsOpened(mission);
    return steps;
}

} // namespace

bool GuildMissionRewards::IsRankingMission(Row<GuildMissionData> mission)
{
    return mission->GetGuildMissionType() == GuildMissionData::GuildMissionType::Ranking;
}

std::vector<RewardStep> GuildMissionRewards::ForRank(Row<GuildMissionData> mission, std::uint32_t rank)
{
    constexpr RankBandTexts texts{"DIC_GUILD_MISSION_REWARD_GUILD_RANKING_CONDITION_SINGLE",
        "DIC_GUILD_MISSION_REWARD_GUILD_RANKING_CONDITION_RANGE"};
    auto rows = All(FindOrEmpty(Master().GuildMissionSeasonRewardTable, mission->rewardCodeGuild));
    // A smaller number is a better rank, so ascending upper bounds put the best band first.
    std::ranges::stable_sort(rows, {}, [](const auto row) { return OrEmpty(row->condition).upper; });
    std::vector<RewardStep> steps;
    for (const auto row : rows)
        steps.push_back(
            texts.Step(OrEmpty(row->condition).upper, OrEmpty(row->condition).lower, rank, Rewards::Of(row->items)));
    return steps;
}

std::vector<RewardStep> GuildMissionRewards::ForGuildPoints(Row<GuildMissionData> mission, std::uint32_t points)
{
    return StepsOf(FindOrEmpty(Master().PartialData->GuildMissionAchievedRewardTable, mission->rewardCodeAchieved),
        mission, points);
}

std::vector<RewardStep> GuildMissionRewards::ForOwnPoints(Row<GuildMissionData> mission, std::uint32_t points)
{
    return StepsOf(FindOrEmpty(Master().GuildMissionPersonalRewardTable, mission->rewardCodePerson), mission, points);
}

void UIGuildMissionRewardWindow::OnCreate()
{
    // The callback reads the step lists when a tab is selected, so Setup can fill them later.
    tabs.Connect(*this, {guildRewardTab, personalRewardTab},
        [this](Tab tab) { rewardList->Show(tab == Tab::Guild ? guildSteps : personalSteps); });
}

void UIGuildMissionRewardWindow::Setup(
    Row<GuildMissionData> mission, std::uint32_t guildPoint, std::uint32_t guildRank, std::uint32_t personalPoint)
{
    using namespace GuildMissionRewards;
    // Steps for ranks bypass AsLadder: they are sorted best first already, and their mark doesn't
    // depend on the season being open.
    guildSteps = IsRankingMission(mission) ? ForRank(mission, guildRank)
                                           : AsLadder(ForGuildPoints(mission, guildPoint), mission);
    personalSteps = AsLadder(ForOwnPoints(mission, personalPoint), mission);
    UIUtility::SetActive(guildRankLabel, IsRankingMission(mission));
    // Rank 0 means unranked. It also decides how the guild's points are shown, while the player's
    // points go by their own value.
    guildRankLabel->SetText(GuildModel::GetRankingText(guildRank == 0, guildRank));
    guildAcquiredPointLabel->SetText(GuildModel::GetPointText(guildRank == 0, guildPoint));
    personalAcquiredPointLabel->SetText(GuildModel::GetPointText(personalPoint == 0, personalPoint));
    for (const auto& icon : pointIcons) GuildMissionSeasonTableExtensions::SetItemIcon(mission, *icon);
    // This comes last because the tab's callback shows the lists built above.
    tabs.Select(tabs.Current());
}

} // namespace yondel
