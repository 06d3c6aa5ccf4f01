/*
 * Runs the screen on which a battle is fought or replayed. Initialize shows one of two layouts,
 * prepares the live hand or the replay's decks to match, and then listens to the battle for broken
 * towers and for the result. The result hides the controls and starts the countdown of the end
 * message. Stopping the time and surrendering are requests sent to the server from here.
 */
#include "colosseum/hud/ui_colosseum_battle_main_online.h"

#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/hud/battle_signs.h"
#include "colosseum/hud/replay_controls.h"
#include "colosseum/hud/ui_colosseum_battle_end_message.h"
#include "colosseum/hud/ui_colosseum_cards_controller.h"
#include "colosseum/hud/ui_colosseum_elixir_gauge_online.h"
#include "colosseum/hud/ui_colosseum_player_info.h"
#include "colosseum/hud/ui_colosseum_timer_controller_online.h"
#include "core/platform/developer_build.h"
#include "core/ui_utility.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "protocol/colosseum.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Self = UIColosseumBattleMainOnline;

Self::UIColosseumBattleMainOnline() = default;

UIColosseumCardsController& Self::GetCardsController() const { return *colosseumCardsController; }
const UIColosseumTimerControllerOnline& Self::GetTimerControl() const { return *colosseumTimerControllerOnline; }

void Self::OnCreate()
{
    if constexpr (isDeveloperBuild) UIUtility::Instantiate(&object, "Layouts/UIDebugColosseumMenu");
}

void Self::Initialize()
{
    ColosseumBattle& battle = ColosseumBattle::Get();
    replayUIRootObject->SetActive(battle.IsReplay());
    coloseumUIRootObject->SetActive(!battle.IsReplay());
    playerInfo->SetInfo(true, false);
    enemyInfo->SetInfo(false, false);
    crisisNotification->InitializeUI();
    // All three gauges are hooked up in both modes, and before the timer's own Initialize, so a
    // boost raised from there on already reaches them.
    for (const auto* gauge : {&colosseumElixirGaugeOnline, &replayPlayerGauge, &replayEnemyGauge})
        colosseumTimerControllerOnline->OnBoost.Add<&UIColosseumElixirGaugeOnline::StartTween>(**gauge);
    colosseumTimerControllerOnline->Initialize();
    if (battle.IsReplay())
        InitializeReplay();
    else
        InitializeLive();

    Hear<&Self::OnBreakTower>(battle.OnBreakTower);
    Hear<&Self::OnBattleResult>(battle.OnBattleResult);
    // The result may have come before this screen could listen for it, so a stored one is handled
    // at once. If the event follows as well, CountDownStart ignores the second call.
    if (battle.IDAndFlag.Result) OnBattleResult();
}

void Self::InitializeReplay()
{
    const ColosseumIDAndFlag& state = ColosseumBattle::Get().IDAndFlag;
    fadeUI->Initialize();
    replayDecks->Initialize();
    replayPlayerGauge->InitializeUI(state.TeamID);
    replayEnemyGauge->InitializeUI(state.GetEnemyTeamID());
}

void Self::InitializeLive()
{
    const ColosseumIDAndFlag& state = ColosseumBattle::Get().IDAndFlag;
    colosseumCardsController->Initialize(*colosseumTimerControllerOnline);
    colosseumElixirGaugeOnline->InitializeUI(state.TeamID);
    // Other types of battle are ready at this point; the tutorial also needs its window of
    // explanations.
    if (state.ColosseumType() != enum_colosseum_type::tutorial) return;
    WindowManager::PerformedToCreateAndWindow<UITutorialControl>(
        [](UITutorialControl& tutorials) {
            tutorials.RequestColosseumTutorial(UITutorialControl::TutorialType::Colosseum, {});
        },
        WindowIndex::TutorialControl);
}

void Self::OnBreakTower()
{
    const ColosseumIDAndFlag& state = ColosseumBattle::Get().IDAndFlag;
    playerInfo->UpdateTowerBrakeScore(state.PlayerScore);
    enemyInfo->UpdateTowerBrakeScore(state.EnemyScore);
}

void Self::OnBattleResult()
{
    HiddenUI();
    colosseumBattleEndMessage->CountDownStart();
}

void Self::HiddenUI()
{
    Hide3DUIWhileOpen();
    UIUtility::SetActiveObjects(hiddenObjectList, false);
    replayUIRootObject->SetActive(false);
    coloseumUIRootObject->SetActive(false);
    colosseumTimerControllerOnline->RequestStopTimer();
}

void Self::StopTime(bool isStop)
{
    // The server and the local timer are told together, so that neither runs on while the other
    // stands still.
    Sender().Send(C2B_request_colosseum_time_stop{isStop});
    if (isStop)
        colosseumTimerControllerOnline->RequestStopTimer();
    else
        colosseumTimerControllerOnline->RequestPlayTimer();
}

void Self::RetireColosseum()
{
    menuObject->SetActive(false);
    // This only asks to surrender. The controls are hidden when OnBattleResult fires, as at any
    // other end of a battle.
    Sender().Send(C2B_request_colosseum_surrender{});
}

void Self::OnClickLeaveReplay() { ColosseumManager::GetInstance()->OnRequestFinishingColosseum(false); }

} // namespace yondel
