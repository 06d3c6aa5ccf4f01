/*
 * Leads a player through a scripted battle as a chain of phases. ReuqestChangePhase enters a phase
 * and runs its one-time actions, usually a drama, while OnUpdate compares the state of the battle
 * with the goal of the current phase and requests the next one. Where a phase ends with a drama or
 * a question instead, the callback given to PlayDrama or the answer in AskForPractice moves on.
 * isTalking stops OnUpdate from the moment a drama is requested until it has ended, so a goal
 * reached early counts only afterwards. Initialize ties the first phase to the start of the round
 * and picks the two goals.
 */
#include "yondel/hud/yondel_battle_tutorial_manager.h"

#include "core/ui_utility.h"
#include "field/effects/attached/move_line_effect_controller.h"
#include "player/surroundings.h"
#include "story/ui_drama.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/notices/battle_notices.h"
#include "yondel/hud/small_widgets.h"
#include "yondel/hud/yondel_battle_field_menu.h"

namespace yondel {
namespace {

using Self = YondelBattleTutorialManager;
using Phase = Self::BFTutorialPhase;

constexpr int introduceDramaId = 30001, interactiveDaramId = 30002, guideToMovePositionDramaId = 30003,
              guideToConquestAreaDramaId = 30004, caputeringConquestAreaDramaId = 30005, freeDramaId = 30006;
// Compared with the straight distance from moveSartPos. From (0, 0, 0), the point (3, 0, 4) is
// exactly 5 away and not yet enough, while (3, 0, 5) is.
constexpr float practiceDistance = 5;

// Dereferences the instance without a check, so call it only while a battle exists. SetLine and
// OnUpdate fetch the instance themselves because they must cope with its absence.
YondelBattleManager& Battle() { return *YondelBattleManager::GetInstance(); }
YondelBattleFieldMenu* Hud() { return WindowManager::GetWindow<YondelBattleFieldMenu>(); }

// Does nothing while the HUD isn't open, as does ShowControls.
void ShowHud(bool show)
{
    if (YondelBattleFieldMenu* hud = Hud()) hud->TemporirityDisplay(show);
}
void ShowControls(bool show)
{
    YondelBattleFieldMenu* hud = Hud();
    if (!hud) return;
    if (show)
        hud->TutorialCtrl().ActiveCopy();
    else
        hud->TutorialCtrl().HideCopy();
}

} // namespace

// After UnInitializeManager the next call creates a new object in Standby, so no phase or goal is
// carried over from the previous battle.
Self& Self::GetInstance()
{
    if (!instance) instance = &Scene::Current().Create("YondelBattleTutorialManagerRoot").Add<Self>();
    return *instance;
}

void Self::UnInitializeManager()
{
    if (!instance) return;
    SetLine({});
    instance->DeleteThisObject();
    // Cleared before the drama is closed: should closing it run the callback from Talk, the
    // callback finds no instance and returns without touching the battle.
    instance = nullptr;
    if (WindowManager::IsActiveWindow(WindowIndex::Drama)) WindowManager::Close(WindowIndex::Drama);
}

void Self::Initialize()
{
    YondelBattleManager& battle = Battle();
    battle.onRoundStart.SetOnly(*this, [this] { ReuqestChangePhase(Phase::FirstDrama); });
    if (YondelBattleFieldMenu* hud = Hud()) hud->GetRealTimeHelpMsgController().object.SetActive(false);
    // The first location of this type is the goal of the drive. If there is none,
    // moveTargetEventLocation is left unset and OnUpdate passes GuidingToMoveStop as soon as its
    // drama has ended. A missing conquest area is skipped in the same way.
    const auto goal = std::ranges::find(
        battle.eventLocationList, enum_event_type::effect, [](const auto& location) { return location->locationType; });
    if (goal != battle.eventLocationList.end()) moveTargetEventLocation = *goal;
    if (!battle.conquestAreas.empty()) targetConquestArea = battle.conquestAreas.front();
}

void Self::ReuqestChangePhase(Phase phase)
{
    // Stored before the actions run, so that they and their callbacks already see the new phase.
    // The order of phases isn't checked here; it follows from the callers alone.
    CurrentPhase = phase;
    YondelBattleManager& battle = Battle();
    switch (phase) {
    case Phase::FirstDrama:
        ShowControls(false);
        return PlayDrama(introduceDramaId, 0, [this] { AskForPractice(); });
    case Phase::Interactive:
        // Interactive lasts only as long as its drama. The controls appear once InteractiveWaiting
        // has begun and the starting point is noted.
        return PlayDrama(interactiveDaramId, 1, [this] {
            ReuqestChangePhase(Phase::InteractiveWaiting);
            ShowControls(true);
        });
    case Phase::InteractiveWaiting:
        battle.AddInteractivePauseTargets(YondelBattleSpecialSysTarget::Tutorial, false);
        // The practice is measured from where the player stands now, so movement before this phase
        // doesn't count.
        moveSartPos = battle.SelfBattleData()->Position();
        return;
    case Phase::GuidingToMoveStop:
        // The controls are still shown if the player comes from the practice. After skipping it
        // they are already hidden.
        ShowControls(false);
        if (moveTargetEventLocation && moveTargetEventLocation->rectInfo.gameObj)
            SetLine(moveTargetEventLocation->rectInfo.gameObj->transform.Position());
        return PlayDrama(guideToMovePositionDramaId, 0);
    case Phase::GuidingToConquestArea:
        if (targetConquestArea) {
            SetLine(targetConquestArea->Position);
            battle.SelfBattleCharacter->BattleCharacterController->LookAtTarget(targetConquestArea->Position);
        }
        return PlayDrama(guideToConquestAreaDramaId, 0);
    case Phase::CaputeringConquestAreaWaitingDrama:
        // The drama has a phase of its own, and the wait for ownership of the area begins in the
        // callback at its end.
        return PlayDrama(
            caputeringConquestAreaDramaId, 0, [this] { ReuqestChangePhase(Phase::CaputeringConquestArea); });
    case Phase::Free:
        SetLine({});
        return PlayDrama(freeDramaId, 0);
    case Phase::Standby:
    case Phase::CaputeringConquestArea:
        return;
    }
}

// CurrentPhase remains FirstDrama while the question is open, and OnUpdate does nothing in that
// phase, so only an answer continues the tutorial.
void Self::AskForPractice()
{
    Battle().AddShowCursorWindow(WindowIndex::YondelBattleFieldMenu, true);
    // The end of the first drama has just lifted the pause, so it is set again for the question.
    // Either answer leads to another drama, and the end of that one lifts it.
    Battle().AddInteractivePauseTargets(YondelBattleSpecialSysTarget::Tutorial, true);
    const auto goOn = [this](Phase phase) {
        return WhileAlive(*this, [this, phase] {
            ReuqestChangePhase(phase);
            Battle().AddShowCursorWindow(WindowIndex::YondelBattleFieldMenu, false);
        });
    };
    AskYesNo("DIC_Qvx_TUTORIAL_ASK_SKIP_INTERACTIVE",
        Answers{.yes = goOn(Phase::Interactive), .no = goOn(Phase::GuidingToMoveStop)});
}

void Self::PlayDrama(int id, int row, Action onEnd)
{
    // Set here and not in Talk, which may first wait for the loading screen; otherwise OnUpdate
    // could leave the phase before its drama has begun.
    isTalking = true;
    ShowHud(false);
    Battle().AddInteractivePauseTargets(YondelBattleSpecialSysTarget::Tutorial, true);
    StartRoutine(Talk(id, row, std::move(onEnd)));
}

Routine Self::Talk(int id, int row, Action onEnd)
{
    // the server may have shown the loading screen
    co_await Until([] { return !Surroundings::IsLoadingScreenShown(); });
    UIDrama::Play(id, row, WhileAlive(*this, [this, onEnd = std::move(onEnd)] {
        if (!instance) return; // the battle has ended meanwhile
        // The flag, the pause and the HUD are restored before onEnd runs, because onEnd may change
        // them again: AskForPractice pauses once more, and lifting the pause after it would undo
        // that.
        isTalking = false;
        YondelBattleManager& battle = Battle();
        battle.AddInteractivePauseTargets(YondelBattleSpecialSysTarget::Tutorial, false);
        battle.ResetRotationDragging();
        battle.ResetMoveDragging();
        ShowHud(true);
        if (onEnd) onEnd();
    }));
}

// Returns quietly without a battle or without the player's data in it, which lets
// UnInitializeManager call it at any time. The effect controller is fetched on first use and then
// kept in the player's battle data.
void Self::SetLine(std::optional<Vec3> goal)
{
    const auto& battle = YondelBattleManager::GetInstance();
    YondelBattleBattleData* own = battle ? battle->SelfBattleData() : nullptr;
    if (!own) return;
    constexpr auto route = MoveLineEffectController::UseType::TutorialMove;
    if (!own->MoveLineEffectCtrl) own->MoveLineEffectCtrl = &own->object.Need<MoveLineEffectController>();
    if (goal)
        own->MoveLineEffectCtrl->Set(route, {*goal}, true);
    else
        own->MoveLineEffectCtrl->Clear(route);
}

void Self::OnUpdate()
{
    const auto& battle = YondelBattleManager::GetInstance();
    const YondelBattleBattleData* own = battle ? battle->SelfBattleData() : nullptr;
    if (!own || isTalking) return;
    const auto goOnWhen = [this](bool isDone, Phase next) {
        if (isDone) ReuqestChangePhase(next);
    };
    switch (CurrentPhase) {
    case Phase::InteractiveWaiting:
        return goOnWhen(glm::distance(moveSartPos, own->Position()) > practiceDistance, Phase::GuidingToMoveStop);
    case Phase::GuidingToMoveStop:
        // The goal counts as reached when its location is no longer active.
        return goOnWhen(
            !moveTargetEventLocation || !moveTargetEventLocation->rectInfo.isActive, Phase::GuidingToConquestArea);
    case Phase::GuidingToConquestArea:
        // Ownership is checked besides invasion because the area may be taken while the drama is
        // still running. In that case the check in CaputeringConquestArea is met too, and the
        // remaining dramas follow without further waiting.
        return goOnWhen(!targetConquestArea || targetConquestArea->InvaderTeamId != 0 ||
                            targetConquestArea->OwnerTeamId == battle->SelfTeamID,
            Phase::CaputeringConquestAreaWaitingDrama);
    case Phase::CaputeringConquestArea:
        return goOnWhen(!targetConquestArea || targetConquestArea->OwnerTeamId == battle->SelfTeamID, Phase::Free);
    default:
        return;
    }
}

} // namespace yondel
