/*
 * Shows the rank and scores of a season beside a ladder of score rewards. Setup sorts the reward
 * table by score and compares each step with the player's total. The finished steps go to the
 * ladder with the highest score first.
 */
#include "modes/arena/ui_arena_reward_window.h"

#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"
#include "modes/arena/arena_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIArenaRewardWindow::OnAppear()
{
    using Part = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow, WindowIndex::ArenaTopMenu,
        {WindowIndex::FieldMenu, Part::HideFieldUIElements}, {WindowIndex::FieldMenu, Part::ForceCloseFieldMenuBar}});
}

void UIArenaRewardWindow::Setup(const ArenaInfo& season)
{
    if (season.IsEmpty()) return Close();
    const std::uint64_t total = season.SelfTotalScore();
    rankLabel->SetText(ArenaModel::GetRankString(season.SelfRankInfo.Rank));
    attackScoreLabel->SetText(std::to_string(season.SelfAttackScore));
    defenseScoreLabel->SetText(std::to_string(season.SelfDefenseScore));
    totalScoreLabel->SetText(std::to_string(total));

    // The map sorts the steps by score, which upper_bound needs. If two rows share a score, the
    // first one stays.
    std::map<std::uint64_t, std::uint64_t> rewards;
    for (const auto& [score, code] : Master().PartialData->ArenaScoreRewardTable) rewards.emplace(score, code);
    // Finds the first score above the total. With steps at 100, 200 and 300 and a total of 200,
    // the first two are cleared and 300 is current. Past the last step none is current.
    const auto next = rewards.upper_bound(total);
    std::vector<RewardStep> steps;
    for (const auto& [score, code] : rewards)
        steps.push_back({.title = TextOf("DIC_COLOSSEUMMENU_RANKCELL_POINT", score),
            .items = Rewards::FirstDrawOf(code),
            .isCurrent = next != rewards.end() && next->first == score,
            .isCleared = total >= score});
    std::ranges::reverse(steps);
    ladder->Show(std::move(steps));
}

} // namespace yondel
