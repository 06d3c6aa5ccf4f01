/*
 * Turns a tower's season and floor rewards into two lists of steps, and lets two tabs choose which
 * list the ladder shows. SetUp refills both lists before it selects a tab, because the tab
 * callback reads them.
 */
#include "modes/tower/ui_tower_reward_window.h"

#include "masterdata/helpers/boss_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

void UITowerRewardWindow::OnCreate()
{
    // The toggles follow the order of RewardKind, so selectViewToggle stands for Season.
    tabs.Connect(*this, {selectViewToggle, floorViewToggle},
        [this](RewardKind kind) { ladder->Show(kind == RewardKind::Season ? seasonSteps : floorSteps); });
}

void UITowerRewardWindow::SetUp(std::uint32_t towerCode, std::uint32_t currentRank, std::uint64_t currentScore,
    std::optional<std::uint32_t> currentFloor)
{
    constexpr RankBandTexts bands{"DIC_TOWERMENU_RANKING_FORMAT", "DIC_TOWERMENU_RANKING_RANGE_FORMAT"};
    seasonSteps.clear();
    for (const auto band :
        SortedBy(All(TowerTableHelper::GetSeasonRewardData(towerCode)), &TowerSeasonRewardData::upperRank))
        seasonSteps.push_back(
            bands.Step(band->upperRank, band->lowerRank, currentRank, Rewards::Of(band->rewardItems)));

    // The highest floor comes first; the label for the current floor relies on that below.
    const auto floors =
        SortedBy<std::greater<>>(TowerTableHelper::GetAllFloorRewardData(towerCode), &TowerFloorRewardData::floor);
    floorSteps.clear();
    // With a currentFloor of 5, floor 4 is cleared, 5 is current and 6 is neither. Without a
    // currentFloor every floor is cleared and none is current.
    for (const auto reward : floors)
        floorSteps.push_back({.title = TextOf("DIC_TOWERMENU_FLOOR_NUMBER_FORMAT", reward->floor),
            .items = Rewards::Of(reward->rewardItems),
            .isCurrent = reward->floor == currentFloor,
            .isCleared = !currentFloor || reward->floor < *currentFloor});

    const bool hasSeason = !seasonSteps.empty();
    SetTextKey(
        headLineLabel, "DIC_TOWERMENU_REWARD_WINDOW_TITLE", OrEmpty(TowerTableHelper::GetTowerData(towerCode)).name);
    UIUtility::SetActive(currentScoreRoot, hasSeason);
    SetTextKey(currentRankLabel, currentRank != 0 ? bands.singleKey : "DIC_TOWERMENU_RANKING_NO_POINT", currentRank);
    SetTextKey(currentScoreLabel, "DIC_TOWERMENU_SCORE_FORMAT", currentScore);
    // A cleared tower shows its highest rewarded floor, or 0 if no floor has rewards.
    SetTextKey(currentFloorLabel, "DIC_TOWERMENU_FLOOR_NUMBER_FORMAT",
        currentFloor.value_or(floors.empty() ? 0 : floors.front()->floor));
    // Without season steps the Season toggle gets hidden, so the Floor tab is forced.
    tabs.Select(hasSeason ? tabs.Current() : RewardKind::Floor);
    UIUtility::SetActive(selectViewToggle, hasSeason);
}

} // namespace yondel
