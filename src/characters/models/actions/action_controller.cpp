/*
 * Plays a character's actions on two tracks: the main one, which also drives the model's motion,
 * and the direct one, which has rows but no motion. Starting an action looks it up in the shared
 * list, puts it on its track and rewinds that track. After that, the update advances the time of
 * both tracks, hands the rows that have come due to the row player, and then loops or stops the
 * main action. Both tracks stand still unless the state is PLAY, so pausing, hit stops and
 * stopping work mainly by changing the state.
 */
#include "characters/models/actions/action_controller.h"

#include "battle/battle_manager.h"
#include "battle/conditions/condition_controller.h"
#include "characters/models/actions/action_data_loader.h"
#include "characters/models/actions/action_row_player.h"
#include "characters/models/actions/motion_controller.h"
#include "core/settings/game_config.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/yondel_object_data.h"
#include "resources/resources_path.h"

#include "engine/animation/animation_player.h"
#include "engine/scene.h"

namespace yondel {

namespace {

// Nothing here removes duplicates: if two wanted actions share a motion, its ID is appended twice.
void AppendMotionIds(MotionIds& motions, std::string_view path, const auto& isWanted)
{
    ActionDatas actions;
    ActionDataLoader::LoadCSVActionObject(path, actions, ActionData::EveryVariation);
    for (const auto& action : actions)
        if (isWanted(action->actionID)) motions.push_back(action->motionID);
}

} // namespace

ActionController::ActionController() : rows(std::make_unique<ActionRowPlayer>(*this)) {}
// Defined here because the header only declares ActionRowPlayer, and the unique_ptr needs the
// complete type to delete it.
ActionController::~ActionController() = default;

YondelObjectData* ActionController::ObjectData() const
{
    // As long as the reference is empty, each call searches again. Other methods call ObjectData()
    // first and then use the member directly, so they depend on this line having filled it.
    if (!objectData) objectData = object.Get<YondelObjectData>();
    return objectData.Get();
}

MotionController* ActionController::MotionCtrl() const
{
    // Once a model has been attached by hand, the object's own controller is no longer searched
    // for. An attached null therefore stays null.
    if (!motionCtrl && !isMotionCtrlAttached) motionCtrl = object.Get<MotionController>();
    return motionCtrl.Get();
}

void ActionController::LoadActionFile(std::string_view filename)
{
    // Going through AttachActionList also sets the variation code, which the next line passes to
    // the loader.
    if (!actionList) AttachActionList(SharedActions::Make());
    ActionDataLoader::LoadCSVActionObject(filename, *actionList, actionVariationCode);
}

void ActionController::AttachActionList(SharedActions list)
{
    actionList = std::move(list);
    SetupVariationCode();
}

void ActionController::SetupVariationCode()
{
    // Without object data or a person row, the earlier code stays.
    if (const YondelObjectData* data = ObjectData())
        if (const auto person = data->PersonData()) SetVariationCode(person->code);
}

void ActionController::SetVariationCode(std::uint32_t personCode)
{
    actionVariationCode = ActionDataLoader::ConvPersonCodeToActionVariation(personCode);
}

// The first match in the list wins. An entry for every variation that stands before one for this
// character's variation therefore hides it.
Shared<ActionData> ActionController::FindActionData(std::uint32_t actionID) const
{
    if (!actionList) return nullptr;
    for (const auto& action : *actionList)
        if (action->actionID == actionID &&
            (action->variation == ActionData::EveryVariation || action->variation == actionVariationCode))
            return action;
    return nullptr;
}

bool ActionController::IsIncludeTargetType(ACTIONDATA_TYPE type, const std::optional<ActionIds>& actionIdList) const
{
    return actionList && std::ranges::any_of(*actionList, [&](const auto& action) {
        const std::uint32_t id = action->actionID;
        // No list means that every action counts, while an empty list matches nothing. ID 0 is not
        // matched through a list even if the list contains it.
        return (!actionIdList || (id != 0 && std::ranges::count(*actionIdList, id) > 0)) &&
               std::ranges::any_of(action->list_action, [&](const auto& row) { return row->type == type; });
    });
}

bool ActionController::IsItMotionToUseInObjectData(std::uint32_t id) const
{
    const YondelObjectData* data = ObjectData();
    return data && (id == data->IdleActionID || id == data->MoveActionID || id == data->RotationActionID);
}

void ActionController::AttachAnimationController(const Ref<MotionController>& other)
{
    // Compared before the flag is set, because MotionCtrl() may still have to find the object's
    // own controller, which it stops doing afterwards. Attaching the same model again thus keeps
    // its effects and doesn't repeat the first direct action.
    const bool isSame = other == MotionCtrl();
    isMotionCtrlAttached = true;
    if (isSame) return;
    motionCtrl = other;
    if (motionCtrl && ObjectData()) motionCtrl->UseFineMotion = objectData->UseFineAction;
    rows->EndSlotEffects();
    // The new model gets the rows of the first direct action with the next StartAction.
    IsExecFirstDirectAction = false;
}

MotionIds ActionController::GetMotionFromActionList(std::optional<LOAD_TYPE> category, const ActionFilter& filter) const
{
    MotionIds motions;
    if (!actionList) return motions;
    const bool usesFine = ObjectData() && objectData->UseFineAction;
    for (const auto& action : *actionList) {
        const std::uint32_t id = action->actionID;
        // The first direct action is left out because ExecFirstDirectAction plays its rows and not
        // its motion.
        if (id == FirstDirectActionCode || (!usesFine && ActionCategory::IsMoveFineMotion(id))) continue;
        // The object's own idle, move and rotation actions pass whatever the category. With
        // MoveActionID 550, a request for FIELD_PLAYER also returns the motion of action 550.
        if (category && !ActionCategory::IsLoadAction(*category, id) && !IsItMotionToUseInObjectData(id)) continue;
        if (!filter || filter(*action)) motions.push_back(action->motionID);
    }
    return motions;
}

void ActionController::LoadMotionFromActionList(std::optional<LOAD_TYPE> category, const ActionFilter& filter)
{
    if (!MotionCtrl()) return;
    for (const MOTION_ID id : GetMotionFromActionList(category, filter)) motionCtrl->RegisterMotion(id);
}

void ActionController::LoadMotionFromActionList(const ActionIds& actionIds)
{
    for (const std::uint32_t id : actionIds) LoadMotionFromID(id);
}

void ActionController::LoadMotionFromID(std::uint32_t actionId)
{
    const auto action = FindActionData(actionId);
    if (action && MotionCtrl()) motionCtrl->RegisterMotion(action->motionID);
}

float ActionController::GetMotionTime(std::uint32_t actionID) const
{
    const auto action = FindActionData(actionID);
    return action && MotionCtrl() ? motionCtrl->GetMotionTime(action->motionID) : 0;
}

void ActionController::ForceReflectNowMotion()
{
    // Before an action has been set, the first one in the list stands in for it, so that a new
    // model gets a pose.
    const auto action = main.action ? main.action : actionList && !actionList->empty() ? actionList->front() : nullptr;
    if (!action || !MotionCtrl()) return;
    motionCtrl->SetLoop(action->motionID, action->isLoop);
    motionCtrl->InstantPlayMotion(action->motionID, 0, GetPlayActionSpeedRate());
}

MotionIds ActionController::GetMotionIds(std::string_view actionDataFilePath, std::uint32_t actionId)
{
    MotionIds motions;
    AppendMotionIds(motions, actionDataFilePath, [&](std::uint32_t id) { return id == actionId; });
    return motions;
}

MotionIds ActionController::GetMotionIds(
    const std::vector<std::string>& actionDataFilePaths, LOAD_TYPE loadType, const ActionIds& additiveActionIds)
{
    MotionIds motions;
    for (const std::string& path : actionDataFilePaths)
        AppendMotionIds(motions, path, [&](std::uint32_t id) {
            return ActionCategory::IsLoadAction(loadType, id) || std::ranges::count(additiveActionIds, id) > 0;
        });
    return motions;
}

MotionIds ActionController::GetDramaMotionIds(std::string_view actionDataFilePath, std::uint32_t actionId)
{
    const MotionIds own = GetMotionIds(actionDataFilePath, actionId);
    return own.empty() ? GetMotionIds(ResourcesPath::CommonDramaActionPath, actionId) : own;
}

// Without an action there are no flags, so FireRows has nothing to do. The new run number tells a
// FireRows loop that is still on the stack to stop.
void ActionController::Track::Rewind()
{
    elapsedTime = 0;
    fired.assign(action ? action->list_action.size() : 0, false);
    ++run;
}

// An unknown ID leaves the track as it was. Otherwise the elapsed time and the flags of the first
// rows are kept: flags {true, true} become {true, true, false} for an action with three rows. To
// play the action from its beginning, Rewind must follow, as in StartAction and StartDirectAction.
bool ActionController::Set(Track& track, std::uint32_t actionID)
{
    const auto action = FindActionData(actionID);
    if (!action) return false;
    track.action = action;
    track.fired.resize(action->list_action.size());
    ++track.run;
    for (const auto& row : action->list_action) rows->Prepare(*row);
    return true;
}

bool ActionController::SetAction(std::uint32_t actionID) { return Set(main, actionID); }

bool ActionController::SetDirectAction(std::uint32_t actionID) { return Set(direct, actionID); }

bool ActionController::StartAction(std::uint32_t actionID)
{
    if (!SetAction(actionID)) {
        StopAction();
        return false;
    }
    // Without a model the main action has been replaced, but the state, the end time and the
    // playing ID stay as they were.
    if (!MotionCtrl()) return false;
    ExecFirstDirectAction();
    playingActionSpeedRate = GetPlayActionSpeedRate();
    motionCtrl->SetLoop(main.action->motionID, main.action->isLoop);
    motionCtrl->RequestMotion(main.action->motionID, playingActionSpeedRate);
    actionTime = EndTimeOf(*main.action);
    rows->EndPopEffects(EffectPlayType::DeleteActionEnd);
    rows->RemoveMaterialColors();
    // Needed even when no hit stop is running: through RestartAction this sets the state to PLAY,
    // without which the update would not advance the new action.
    ResetHitStop();
    main.Rewind();
    playActionID = actionID;
    return true;
}

void ActionController::ExecFirstDirectAction()
{
    // The flag is set before the rows are played, so a row whose trigger starts another action
    // doesn't run them again. The rows play at once, whatever their delay.
    if (std::exchange(IsExecFirstDirectAction, true)) return;
    if (const auto first = FindActionData(FirstDirectActionCode))
        for (const auto& row : first->list_action) PlayData(row);
}

// Needs a model, which StartAction has checked. A lifetime from the file wins over the clip, even
// a lifetime of 0. Without a clip the result is 0, so the action ends in its first update in which
// time passes.
std::optional<float> ActionController::EndTimeOf(const ActionData& action) const
{
    if (action.lifeTime) return action.lifeTime;
    const AnimationState* motion = motionCtrl->GetAnimationState(action.motionID);
    if (!motion) return 0;
    // If only the action says that the motion loops, each round ends the action's, so that its sounds come again.
    if (motion->clip->wrap == Wrap::Loop || motion->clip->wrap == Wrap::PingPong) return std::nullopt;
    return motion->Length();
}

bool ActionController::StartDirectAction(std::uint32_t actionID)
{
    if (!SetDirectAction(actionID)) return false;
    direct.Rewind();
    // Both tracks share one row player, so these two calls are not limited to the direct action.
    rows->EndPopEffects();
    rows->RemoveMaterialColors();
    onActionEnd();
    return true;
}

// The factors multiply: a playSpeedRate of 1.5 and an AttackSpeedMultiplier of 2 give an attack a
// rate of 3, if no condition or battle time scale changes it. Without object data, the action's
// own rate is returned before the battle time scale is considered.
float ActionController::GetPlayActionSpeedRate() const
{
    if (!main.action) return 1;
    float rate = main.action->playSpeedRate;
    const YondelObjectData* data = ObjectData();
    if (!data) return rate;
    const std::uint32_t id = main.action->actionID;
    const ConditionController* conditions = data->ConditionCtrl.Get();
    if (ActionCategory::IsMoveAction(id)) rate *= data->MoveSpeedMultiplier * (conditions ? conditions->MoveSpeed : 1);
    if (ActionCategory::IsAttackAction(id))
        rate *= data->AttackSpeedMultiplier * (conditions ? conditions->AttackSpeed : 1);
    if (ActionCategory::IsBattleMotion(id)) rate *= BattleManager::TimeScale();
    return rate;
}

void ActionController::OnUpdate()
{
    if (state == ACTIONSTATE::PLAY && main.action) UpdateAction();
    // Runs after the rows, so a hit stop that one of them requests freezes the motion in the same
    // frame.
    OnHitstopUpdate();
}

void ActionController::UpdateAction()
{
    const float speed = GetPlayActionSpeedRate();
    // Time is counted in the action's own seconds. At speed 2, a frame of 0.02 seconds advances it
    // by 0.04, so a row with a delay of 0.28 plays after 0.14 real seconds.
    const float elapsed = speed * object.GetScene().time.delta;
    const bool isNewSpeed = speed != playingActionSpeedRate;
    main.elapsedTime += elapsed;
    if (isNewSpeed && MotionCtrl()) motionCtrl->ChangeAnimationSpeed(speed);
    const unsigned run = main.run;
    FireRows(main, false);
    rows->Update(elapsed, isNewSpeed ? std::optional(speed) : std::nullopt);
    if (main.run == run) { // else a row has started another action
        playingActionSpeedRate = speed;
        // The rows were fired first, so one that comes due in the last frame still plays before
        // the end. Without an end time, the action runs until something else stops or replaces it.
        const bool hasEnded = actionTime && *actionTime < main.elapsedTime;
        if (hasEnded && main.action->isLoop)
            LoopBackAction();
        else if (hasEnded)
            StopAction();
    }
    // The direct track runs at the main action's speed. It also advances when a row has just
    // replaced the main action.
    direct.elapsedTime += elapsed;
    FireRows(direct, false);
}

void ActionController::PlayAction(bool isForce) { FireRows(main, isForce); }

void ActionController::FireRows(Track& track, bool isForce)
{
    // A row may start another action on this track, which replaces both the action and the flags.
    // The loop then stops instead of going on with the new action's rows in the middle.
    const unsigned run = track.run;
    for (std::size_t i = 0; i < track.fired.size() && track.run == run; ++i) {
        if (!isForce && (track.fired[i] || track.elapsedTime < track.action->list_action[i]->delayTime)) continue;
        // Set before playing: afterwards, the flag at this index might belong to another action.
        track.fired[i] = true;
        // The copied pointer keeps the row alive while it plays, even if the track lets go of its
        // action meanwhile.
        PlayData(std::shared_ptr(track.action->list_action[i]));
    }
}

void ActionController::PlayData(const std::shared_ptr<ActionDataBase>& data) { rows->Play(data); }

bool ActionController::LoopBackAction()
{
    if (!MotionCtrl()) return false;
    main.elapsedTime = 0;
    // Rows that depend on the main action keep their flag and so play once, not once a round. A
    // looping effect would otherwise pile up, while a trigger is meant to repeat.
    for (std::size_t i = 0; i < main.fired.size(); ++i)
        if (!main.action->list_action[i]->IsDependentOnMainAction()) main.fired[i] = false;
    state = ACTIONSTATE::PLAY;
    return true;
}

void ActionController::StopAction()
{
    // Set before listeners are told, so that one of them can start the next action without its
    // PLAY state being overwritten.
    state = ACTIONSTATE::END;
    rows->EndPopEffects();
    rows->RemoveMaterialColors();
    onActionEnd();
}

void ActionController::PauseAction()
{
    // The elapsed time and the flags are untouched, so RestartAction goes on from the same point.
    state = ACTIONSTATE::PAUSE;
    onActionEnd();
    if (MotionCtrl()) motionCtrl->PauseMotion();
}

void ActionController::RestartAction()
{
    state = ACTIONSTATE::PLAY;
    if (MotionCtrl()) motionCtrl->RestartMotion();
}

void ActionController::RequestHitStop(float waitTime)
{
    // The freeze itself begins in OnHitstopUpdate. A new request during a freeze replaces the
    // remaining time and doesn't add to it.
    isRequestHitStop = true;
    state = ACTIONSTATE::HITSTOP;
    hitstopTime = waitTime;
}

void ActionController::ResetHitStop()
{
    isRequestHitStop = false;
    hitstopTime = 0;
    RestartAction();
    rows->PausePopEffects(false);
}

void ActionController::OnHitstopUpdate()
{
    // If the action was stopped after the request, freezing its motion now would be permanent.
    const bool begins = std::exchange(isRequestHitStop, false);
    if (state != ACTIONSTATE::HITSTOP) return;
    // The first pass only freezes; the countdown starts with the next update and ignores the
    // action's speed. A wait of 0.1 with steps of 0.04 leaves 0.06, 0.02 and -0.02, so it ends at
    // the third step.
    if (begins) {
        if (MotionCtrl()) motionCtrl->PauseMotion();
        rows->PausePopEffects(true);
    } else if ((hitstopTime -= object.GetScene().time.smoothDelta) <= 0) {
        ResetHitStop();
    }
}

void ActionController::Restart()
{
    state = ACTIONSTATE::END;
    playActionID = 0;
    actionTime.reset();
    for (Track* track : {&main, &direct}) {
        // Cleared before Rewind, which then empties the flags. No end is reported to listeners.
        track->action = nullptr;
        track->Rewind();
    }
    IsExecFirstDirectAction = false;
}

void ActionController::RemoveActionEffect() { rows->EndAllEffects(); }

bool ActionController::IsNowPlayingMotion(MOTION_ID id) const
{
    return MotionCtrl() && motionCtrl->IsNowPlayingMotion(id);
}

bool ActionController::ShouldApplyCharacterFace() const
{
    const YondelObjectData* data = ObjectData();
    if (!data) return true;
    if (data->IsDramaCharacter) return false;
    // A reaction keeps the action's face off unless the game config allows it. Drama characters
    // have been ruled out above, and an object without data gets the face.
    const bool reacts = data->StateCtrl && data->StateCtrl->GetActiveState() == OBJECT_STATE::REACTION;
    return !reacts || Config::GetGameConfig().IsReactionWithFacial;
}

} // namespace yondel
