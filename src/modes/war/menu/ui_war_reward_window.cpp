/*
 * Shows the player's record and ranks in the war, and a ladder of rewards for the selected tab.
 * OnCreate connects the tabs, and OnAppear rewrites the standings from WarModel and selects the
 * current tab again. Selecting a tab leads to StepsOf, which turns the rows of one reward table
 * into steps for the ladder.
 */
#include "modes/war/menu/ui_war_reward_window.h"

#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"
#include "modes/war_models.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

constexpr RankBandTexts bands{"DIC_WAR_MENU_RANKING_FORMAT", "DIC_WAR_MENU_RANKING_FORMAT_2"};
constexpr std::string_view notReady = "DIC_WAR_MENU_RANKING_READY";

// Without WarData the rank label gets the notReady text. With it, rank 0 means that no rank was
// found, and another rank is put into the text for a single rank. The score appears only in that
// last case: rank 0 with a score of 1200 leaves it empty.
void ShowStanding(
    const Ref<UILabel>& rankLabel, std::uint32_t rank, const Ref<UILabel>& scoreLabel, std::uint64_t score)
{
    const bool hasWar = bool(WarModel::Get().WarData);
    SetTextKey(rankLabel, !hasWar ? notReady : rank != 0 ? bands.singleKey : "DIC_WAR_MENU_RANKING_NOTFOUND", rank);
    scoreLabel->SetText(hasWar && rank != 0 ? std::to_string(score) : "");
}

} // namespace

void UIWarRewardWindow::OnCreate()
{
    tabs.Connect(
        *this, {groupTab, playerTab, speciesTab}, [this](Category category) { ladder->Show(StepsOf(category)); });
}

void UIWarRewardWindow::OnAppear()
{
    using Part = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow, WindowIndex::WarMenuWindow,
        {WindowIndex::FieldMenu, Part::HideFieldUIElements}, {WindowIndex::FieldMenu, Part::ForceCloseFieldMenuBar}});
    const WarModel& war = WarModel::Get();
    recordLabel->SetText(
        war.WarData ? WarModel::GetBattleRecordString2(war.SelfWinCount, war.SelfLoseCount) : TextOf(notReady));
    ShowStanding(rankingLabel, war.SelfRanking, scoreLabel, war.SelfScore);
    ShowStanding(powerRankingLabel, war.SpeciesRanking, powerScoreLabel, war.SpeciesRankingScore);
    speciesIcon->SetRace(UIRaceIcon::Race(war.WarData ? war.AllyGroup.Species : WarSpecies::None));
    // The tab is already current, but selecting it again builds the ladder from the model's
    // present data.
    tabs.Select(tabs.Current());
}

std::vector<RewardStep> UIWarRewardWindow::StepsOf(Category category)
{
    const WarModel& war = WarModel::Get();
    // The reward codes below are read through WarData, so this check must come first.
    if (!war.WarData) return {};
    const auto& tables = *Master().PartialData;
    std::vector<RewardStep> steps;
    switch (category) {
    case Category::Group:
        // The highest win count comes first. The last value marks only an exact match: with 3
        // wins, the row for 3 is marked and the rows for 2 and 4 are not.
        for (const auto row :
            SortedBy<std::greater<>>(All(FindOrEmpty(tables.WarWinRewardTable, war.WarData->winRewardCode)),
                &WarWinRewardTableData::winCount))
            steps.push_back({TextOf("DIC_WAR_MENU_REWARD_WIN_COUNT_FORMAT", row->winCount),
                Rewards::FirstDrawOf(row->rewardItemCode), row->winCount == war.SelfWinCount});
        break;
    case Category::Player:
        for (const auto row : SortedBy(All(FindOrEmpty(tables.WarOrderRewardTable, war.WarData->orderRewardCode)),
                 &WarOrderRewardTableData::rankUpper))
            steps.push_back(
                bands.Step(row->rankUpper, row->rankLower, war.SelfRanking, Rewards::FirstDrawOf(row->rewardItemCode)));
        break;
    case Category::Species:
        // A row holds a single rank here, so it is passed as both ends of the band.
        for (const auto row :
            SortedBy(All(FindOrEmpty(tables.WarSpeciesRewardTable, war.WarData->speciesOrderRewardCode)),
                &WarSpeciesRewardTableData::speciesOrder))
            steps.push_back(bands.Step(
                row->speciesOrder, row->speciesOrder, war.SpeciesRanking, Rewards::FirstDrawOf(row->rewardItemCode)));
        break;
    }
    return steps;
}

} // namespace yondel
