/*
 * Plays the introduction of a war battle, in which both opponents slide in, stay for a while and
 * slide out again. Setup fills the two panels, which puts them at their outer positions, and
 * starts the coroutine Production, which fades the window and closes it at the end.
 */
#include "battle/formations/versus/ui_war_battle_start.h"

#include "items/icons/ui_item_data_icon.h"
#include "modes/shared/ranking_list.h"
#include "modes/war_models.h"
#include "ui/widgets.h"

namespace yondel {

void UIWarBattleStartPlayerInfo::SetPlayerInfo(const WarGroupInfo& group, const WarModelPlayerInfo& player)
{
    UIUtility::SetSprite(speciesBannerSprite, WarModel::GetWarSpeciesBannerSpriteName(group.Species));
    speciesBannerLabel->SetText(group.Name);
    speciesBannerLabel->SetEffectColor(WarModel::GetWarSpeciesBannerLabelEffectColor(group.Species));
    playerIcon->SetupOnlyIcon(player.Icon);
    UIUtility::SetLabelText(playerRankingLabel, WarModel::GetRankingString(player.Ranking));
    ShowPlayersName(playerNameLabel, player.PlayerName);
    Slide(false, 0);
}

void UIWarBattleStartPlayerInfo::Slide(bool comesIn, float seconds)
{
    // The offset slideWay is the outer position and 0 the inner one: with -1200 a panel comes in
    // from x = -1200 to x = 0.
    TweenPosition::Begin(*slider, seconds, {comesIn ? 0.f : float(slideWay), 0, 0}).easing = Easing::EaseOut;
}

void UIWarBattleStart::Setup(float productionRemainingTime)
{
    // An earlier run is stopped before anything else, since it would go on moving the panels and
    // close the window.
    productionRoutine.Stop();
    const WarModel& war = WarModel::Get();
    if (!war.BattleAllyPlayer || !war.BattleEnemyPlayer) return Close();
    playerInfo->SetPlayerInfo(war.AllyGroup, *war.BattleAllyPlayer);
    enemyInfo->SetPlayerInfo(war.EnemyGroup, *war.BattleEnemyPlayer);
    productionRoutine = StartRoutine(Production(productionRemainingTime));
}

Routine UIWarBattleStart::Production(float productionRemainingTime)
{
    constexpr float tweenSeconds = 0.3f;
    const auto slide = [this](bool comeIn) {
        playerInfo->Slide(comeIn, tweenSeconds);
        enemyInfo->Slide(comeIn, tweenSeconds);
    };
    object.Need<TweenAlpha>().SetValue(0);
    TweenAlpha::Begin(object, tweenSeconds, 1);
    // With 2 seconds left, the fade takes 0.3 and the panels get the other 1.7. With 0.2 left, the
    // wait is 0.2 and the panels never slide in. The closing fade adds 0.3 seconds in both cases.
    co_await Seconds(std::min(productionRemainingTime, tweenSeconds));
    if (productionRemainingTime > tweenSeconds) {
        slide(true);
        co_await Seconds(productionRemainingTime - tweenSeconds);
    }
    slide(false);
    TweenAlpha::Begin(object, tweenSeconds, 0);
    co_await Seconds(tweenSeconds);
    Close();
}

} // namespace yondel
