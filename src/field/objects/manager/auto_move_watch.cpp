/*
 * Supervises the automatic walk: each frame it looks for a stop-over, a lost target, arrival and
 * lack of progress, in that order. AutoMoveModel holds the route and target, while this class adds
 * the timers, the last checked place and the paused walk. Initialize has to come first, since it
 * loads the distances and intervals and subscribes to route changes. At a stop-over the walk
 * really ends, and a routine requests it anew after the pause.
 */
#include "field/objects/manager/auto_move_watch.h"

#include "core/settings/game_settings_helper.h"
#include "field/effects/attached/move_line_effect_controller.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/manager/field_notice.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/lookup.h"
#include "net/messages.h"
#include "player/surroundings.h"
#include "protocol/field.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

constexpr float arrivalDelayTime = 2;

void GiveUpHabitat(AutoMoveModel& model)
{
    model.CancelHabitatAutoMove();
    AddFieldNotice("DIC_MAP_AUTO_RECT_NONE");
}

void StartHabitatAutoMove(AutoMoveModel& model)
{
    const auto habitat = model.moveTargetInformation;
    // CheckAndRebootAutoMove calls this in every case, so having no habitat to walk to is normal
    // and gives no notice.
    if (!habitat) return;
    const auto block = Find(Master().BlockTable, habitat->blockCode);
    // An unknown block or a rect of 0 can't be requested from the server, so the plan is dropped
    // before anything is sent.
    if (habitat->rectId == 0 || !block) return GiveUpHabitat(model);
    Sender().Send(
        C2A_request_automove{.area_code = block->areaCode, .block_id = block->blockId, .rect_id = habitat->rectId});
}

/// Continues an automatic walk after a stop-over, as soon as no window is open.
Routine ContinueWalk(float pause, std::optional<std::uint32_t> quest, Vec3 target, bool notifies, std::uint64_t npcCode)
{
    co_await Seconds(pause);
    co_await Until([] { return !Surroundings::IsLoadingScreenShown(); });
    co_await WaitUIProcessController::WaitForNextProcessStart();
    // A walk for a quest restarts from the quest's ID; the target, the notification flag and the
    // NPC code matter only to the other branch.
    if (quest)
        AutoMoveModel::Get().OnQuestAutoMoveStart(*quest);
    else
        AutoMoveModel::Get().RequestAutoMove(target, notifies, npcCode);
}

} // namespace

void AutoMoveWatch::Initialize()
{
    reachingDistance = GameSettingsHelper::AutoMoveReachingDistance;
    stopOverReachingDistance = GameSettingsHelper::AutoMoveStopOverReachingDistance;
    leastProgress = GameSettingsHelper::AutoMovePositionUpdateCheckDistance;
    untilProgressCheck = progressInterval = GameSettingsHelper::AutoMovePositionUpdateCheckDefaultInterval;
    AutoMoveModel::Get().OnPointUpdate.Add<&AutoMoveWatch::OnAutoMoveUpdate>(*this);
}

void AutoMoveWatch::OnAutoMoveUpdate(AutoMoveModel& model)
{
    FindAutoMoveNpc(model);
    // A rise of the count, such as from 0 to 1, means the same walk got another search; a fall
    // back to 0 means a new one. The exchange comes before the early return, so the stored count
    // stays current while nobody walks.
    const bool isSearchedAgain = model.ResearchedCount > std::exchange(searches, model.ResearchedCount);
    if (!model.IsAutoMoving()) return;
    // Unlike the progress timer, this delay also restarts after a repeated search, which gives the
    // character time to set off.
    arrivalDelay = arrivalDelayTime;
    // After a new search the timers continue. If they restarted, a character at an obstacle would search for a route
    // forever.
    if (isSearchedAgain) return;
    untilProgressCheck = progressInterval;
    // With no place stored, the first progress check of a new route just records one and can't
    // report a standstill.
    lastCheckedPlace.reset();
}

void AutoMoveWatch::FindAutoMoveNpc(AutoMoveModel& model)
{
    constexpr float nearTheEnd = 3;
    FieldObjectData* target = model.TargetObject();
    if (!target && model.TargetNpcCode != 0 && model.TargetPoint) {
        for (const auto& [id, character] : field.CharacterList) {
            // The same NPC code may stand in several places, so the character must also be within
            // 3 units of the route's target.
            if (character && character->NpcCode() == model.TargetNpcCode &&
                glm::distance(character->Position(), *model.TargetPoint) <= nearTheEnd)
                target = character.Get();
        }
        model.SetTargetObject(target);
    }
    field.SetFocusedCharacter(target);
}

void AutoMoveWatch::Update(float delta)
{
    // Each step may end the walk, so each one checks again.
    AutoMoveModel& model = AutoMoveModel::Get();
    if (model.IsAutoMoving()) UpdateStopOverPoint(model);
    // While a touch is being sent, the remaining checks wait, but a stop-over is still noticed.
    if (field.IsSendBlockObjectTouch()) return;
    if (model.IsAutoMoving()) CheckTargetExistence(model);
    if (model.IsAutoMoving()) UpdateAutoMoveForTarget(model, delta);
    if (model.IsAutoMoving()) CheckProgress(model, delta);
}

void AutoMoveWatch::UpdateStopOverPoint(AutoMoveModel& model)
{
    SelfPlayerFieldData& self = *field.Self;
    if (!model.StopOverPoint || HorizontalDistance(self.Position(), *model.StopOverPoint) >= stopOverReachingDistance)
        return;
    RenewFieldNotice("DIC_MENU_NOTIFICATION_AUTOMOVE_STOP_OVER_ATTAINMENT");
    // These values are copied before SelfMoveStop, because the continuation must not depend on
    // what the model holds after the walk has ended.
    const Vec3 target = *model.TargetPoint;
    const bool notifies = model.NotifyOnStartEnd;
    const std::uint64_t npcCode = model.TargetNpcCode;
    const auto quest = model.autoQuestId();
    // The route stays visible during the pause.
    constexpr auto use = MoveLineEffectController::UseType::AutoMove;
    const auto line = self.MoveLineEffectCtrl ? self.MoveLineEffectCtrl->GetPoints(use) : std::span<const Vec3>();
    // The span points into the controller's own storage, so the points are copied before the stop
    // can change them. A route that isn't empty also proves that the controller exists.
    std::vector<Vec3> route(line.begin(), line.end());
    field.SelfMoveStop(false);
    if (!route.empty()) self.MoveLineEffectCtrl->Set(use, std::move(route), true);
    CancelPausedWalk();
    if (const auto& scene = FieldScene::GetInstance())
        pausedWalk = scene->StartInPlace(ContinueWalk(model.WaitSecondInStopOver, quest, target, notifies, npcCode));
}

void AutoMoveWatch::CancelPausedWalk()
{
    // With no walk pending, the line is left alone, as it may belong to a walk in progress.
    if (pausedWalk.Done()) return;
    pausedWalk.Stop();
    AutoMoveModel::ClearLineEffect();
}

void AutoMoveWatch::UpdateAutoMoveForTarget(AutoMoveModel& model, float delta)
{
    constexpr std::uint32_t talkOnArrival = 1007;
    const SelfPlayerFieldData& self = *field.Self;
    if (self.StateCtrl && self.StateCtrl->GetActiveState() == OBJECT_STATE::MOVE_REMOTE) {
        // While the character moves there is nothing to check. The zero makes the arrival check
        // run as soon as it stands still.
        arrivalDelay = 0;
        return;
    }
    if (arrivalDelay > 0) {
        arrivalDelay -= delta;
        return;
    }
    // Three cases end differently. Far from the point, the route is requested again; at a point
    // without a target object, the walk is complete; near the object, the check waits another two
    // seconds. With a reaching distance of 2, a character 0.5 from the point whose NPC has moved 5
    // away fits none of these and also requests a new route.
    if (HorizontalDistance(self.Position(), *model.TargetPoint) >= reachingDistance) {
        FindAutoMoveNpc(model);
    } else if (!model.TargetObject()) {
        model.Attainment();
        return RealTimeTalkManager::Request(OrEmpty(self.PersonData()).series, talkOnArrival);
    } else if (glm::distance(self.Position(), model.TargetObject()->Position()) < reachingDistance) {
        arrivalDelay = arrivalDelayTime;
        return;
    }
    model.RequestAgain();
}

void AutoMoveWatch::CheckProgress(AutoMoveModel& model, float delta)
{
    untilProgressCheck -= delta;
    if (untilProgressCheck > 0) return;
    untilProgressCheck = progressInterval;
    const Vec3 place = field.Self->Position();
    // The first standstill leads to a new search. If the character is stuck again after a repeated
    // search, the walk stops.
    if (lastCheckedPlace && glm::distance(*lastCheckedPlace, place) < leastProgress) {
        if (model.ResearchedCount != 0)
            field.SelfMoveStop(false);
        else
            model.RequestAgain();
    }
    lastCheckedPlace = place;
}

void AutoMoveWatch::CheckTargetExistence(const AutoMoveModel& model)
{
    // A walk to a mere point has no object to lose. An object that went back to the pool counts as
    // missing, even though the reference still exists.
    if (!model.TargetObjectSpecified || (model.TargetObject() && !model.TargetObject()->IsInPool)) return;
    AddFieldNotice("DIC_MENU_NOTIFICATION_AUTOMOVE_STOP_TARGET_MISSING");
    field.SelfMoveStop(false);
}

void AutoMoveWatch::CheckAndRebootAutoMove()
{
    AutoMoveModel& model = AutoMoveModel::Get();
    // A walk ends when the map changes: the same coordinates are another place there, often the way back.
    const auto& blocks = BlockManager::GetInstance();
    if (model.IsAutoMoving() && blocks && model.AreaMapCode != blocks->NowBlockMapID) model.Clear(true);
    // A quest determines its own route, so it is asked first. Otherwise the current walk is
    // checked at once, with a delta of 0 that uses up no waiting time.
    if (model.autoQuestId())
        model.CallAutoMoveAtQuest(false);
    else if (model.IsAutoMoving() && field.Self)
        UpdateAutoMoveForTarget(model, 0);
    StartHabitatAutoMove(model);
}

void AutoMoveWatch::OnFailedAutoMove()
{
    AutoMoveModel& model = AutoMoveModel::Get();
    if (model.IsReservedHabitatAutoMove()) GiveUpHabitat(model);
    // No quest and quest 0 are treated alike: the warp notice is left out.
    if (model.autoQuestId().value_or(0) == 0) return;
    model.NotifyOnce = false;
    AddFieldNotice("DIC_MAP_AUTO_WARP_NONE");
}

void FieldManager::OnTapExpandMap(Vec3 worldPos, bool closeMapIfReachable)
{
    AutoMoveModel::Get().RequestAutoMove(worldPos, true, 0, [closeMapIfReachable] {
        if (closeMapIfReachable) WindowManager::Close(WindowIndex::ExpandMap);
        // Without this, CheckAndRebootAutoMove would resume the old quest's walk after a change of
        // map instead of the tapped destination.
        AutoMoveModel::Get().SetAutoQuestId(std::nullopt);
    });
}

void FieldManager::AbortAutopilot()
{
    // The configuration is saved even if no autopilot is active, and before the deactivation can
    // affect the mode.
    AutopilotManager::SaveAutopilotModeConfig();
    if (const auto& autopilot = AutopilotManager::GetInstance(); autopilot && autopilot->IsAutopilotActive())
        autopilot->DeactivateAutopilot();
    SetFocusedCharacter(nullptr);
}

} // namespace yondel
