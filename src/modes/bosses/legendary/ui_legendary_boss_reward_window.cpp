/*
 * Shows the player's score and a ladder of reward steps at once, and fills in the rank when the
 * reply arrives. StepsOf builds the ladder from the reward table and the score passed in.
 */
#include "modes/bosses/legendary/ui_legendary_boss_reward_window.h"

#include "masterdata/helpers/boss_table_helper.h"
#include "modes/bosses/daily_boss_manager.h"
#include "modes/bosses/ui_boss_ranking_panel.h"
#include "modes/shared/reward_ladder.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

/// The rewards for the scores against this boss, highest score first.
std::vector<RewardStep> StepsOf(std::uint32_t bossCode, std::uint32_t damagePoint)
{
    std::vector<RewardStep> steps;
    for (const auto tier :
        SortedBy<std::greater<>>(LegendaryBossTableHelper::GetAchievedRewardDatas(GameTime::UnixTimeNow(), bossCode),
            &LegendaryBossAchiRewardData::score))
        steps.push_back({.title = TextOf("DIC_LEGENDARYBOSSMENU_SCORE_FORMAT", tier->score),
            .items = Rewards::Of(tier->itemCodes, tier->itemCounts),
            .isCleared = tier->score <= damagePoint});
    // The steps run from high to low, so the one before the first cleared step is the next goal.
    // With steps 300, 200, 100 and 150 points, 200 is marked. With 50 points find_if gives end()
    // and 100 is marked; with 300 points, or no steps, nothing is.
    if (const auto best = std::ranges::find_if(steps, &RewardStep::isCleared); best != steps.begin())
        std::prev(best)->isCurrent = true;
    return steps;
}

} // namespace

void UILegendaryBossRewardWindow::InitializeOpen(std::uint32_t bossCode, std::uint32_t damagePoint, bool isAreaBoss)
{
    UIUtility::SetActive(rankWidgetObject, !isAreaBoss);
    rankLabel->SetText({});
    SetTextKey(scoreLabel, "DIC_DAILYBOSSMENU_SCORE_FORMAT", damagePoint);
    ladder->Show(StepsOf(bossCode, damagePoint));
    // The callback ignores the list and reads only the player's own team, so the range {1, 1} is
    // enough.
    DailyBossManager::GetInstance()->rankings.RequestLegendaryTeams(bossCode, {1, 1},
        WhileAlive(
            WhileOpen(), [this](const std::vector<BossRankings::Team>&, const std::optional<BossRankings::Team>& own) {
                SetTextKey(rankLabel, own ? bossRankingStyle.rankKey : bossRankingStyle.noRankKey, own ? own->Rank : 0);
            }));
}

} // namespace yondel
