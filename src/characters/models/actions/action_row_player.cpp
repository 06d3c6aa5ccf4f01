/*
 * Carries out single rows of an action: effects, sounds, camera moves, faces, colours, triggers
 * and talk. Play picks the function by the type of the row. Effects take a longer way, as they are
 * handed over through a callback: RequestEffect stores where the effect belongs, Place puts it
 * there and Keep files it in one of three lists by its play type. Update drops effects that are
 * over or have lost their action, and the End functions stop the rest. The owner supplies the
 * character's data, motion and current action.
 */
#include "characters/models/actions/action_row_player.h"

#include "battle/camera/battle_camera_control.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/rig/character_face_controller.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/field_scene.h"
#include "field/objects/field_object_data.h"
#include "field/presentation/camera_effect_component.h"
#include "field/presentation/hit_ground_info.h"
#include "field/presentation/shake_effect_component.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/effect_table_helper.h"
#include "social/talk/real_time_talk_manager.h"

#include "engine/scene_object.h"

namespace yondel {

namespace {

// Acts on CAMERA_VIBRATION alone; rows with HIT_CAMERA_VIBRATION do nothing here.
void Vibrate(const EventData& row)
{
    if (row.eventType != ACTION_EVENTDATA_TYPE::CAMERA_VIBRATION) return;
    if (CameraEffectComponent* camera = CameraUtil::FindCameraEffectComponent()) camera->StartVibration(row.eventID);
}

} // namespace

/// Where to place an effect, stored when the effect was requested.
struct ActionRowPlayer::Placing {
    // May be gone by the time the effect arrives, so Place tests it first.
    Ref<SceneObject> model;
    Ref<Transform> linkTarget;
    Vec3 baseAngles;
    float scale;
};

// Effects are reused, so the same object may by now play for somebody else. The count stored on
// arrival tells them apart: if it was 3 and the effect now says 4, the result is null, as for an
// effect that is dormant or deleted.
EffectController* ActionRowPlayer::ActionEffect::Ctrl() const
{
    const bool isOurs =
        effect && effect->RecycleCount() == recycleCount && !effect->IsDormancy() && !effect->IsDeleted();
    return isOurs ? effect.Get() : nullptr;
}

// Does nothing if the effect is over or reused. Without a trigger number the effect goes dormant
// at once. With one, it stops looping and gets its trigger now, so that it can play its ending
// instead of vanishing.
void ActionRowPlayer::ActionEffect::End() const
{
    EffectController* ctrl = Ctrl();
    if (!ctrl) return;
    if (!ctrl->IsSetTriggerNumber()) return ctrl->OnDormancy();
    ctrl->SetLoop(false);
    ctrl->KickTrigger(1);
    ctrl->SetTriggerNumber(0); // the trigger's own time may still come, and would begin another ending
}

void ActionRowPlayer::Prepare(ActionDataBase& row) const
{
    // Overwrites whatever an earlier run of the action left in delayTime.
    row.delayTime = row.startTime;
    if (row.type != ACTIONDATA_TYPE::CAMERA_EFFECT) return;
    const YondelObjectData* data = owner.ObjectData();
    const auto& scene = FieldScene::GetInstance();
    // The camera is prepared for the player's own character only, and not in colosseum or yondel
    // battles. Without a scene it is still prepared, whereas PlayCamera requires one.
    if (!data || !data->IsSelf() || (scene && (scene->IsColosseumScene() || scene->IsYondelBattleScene()))) return;
    if (BattleCameraControl* camera = BattleCameraControl::Current())
        camera->PreparationSkillCameraAnimatio(*data, static_cast<ActionCameraEffectData&>(row));
}

void ActionRowPlayer::Play(const std::shared_ptr<ActionDataBase>& row)
{
    switch (row->type) {
    case ACTIONDATA_TYPE::EFFECT:
        // Passes on shared ownership, because the row is needed again when the effect arrives, and
        // the action may have ended by then.
        if (AllowsEffects()) RequestEffect(std::static_pointer_cast<DrawEffectData>(row));
        return;
    case ACTIONDATA_TYPE::SE:
        return PlaySe(static_cast<SeData&>(*row));
    case ACTIONDATA_TYPE::EVENT:
        return Vibrate(static_cast<EventData&>(*row));
    case ACTIONDATA_TYPE::TRIGGER: {
        const auto& trigger = static_cast<TriggerData&>(*row);
        return owner.onTrigger(trigger.triggerType, trigger.param);
    }
    case ACTIONDATA_TYPE::CAMERA_EFFECT:
        if (AllowsEffects()) PlayCamera(static_cast<ActionCameraEffectData&>(*row));
        return;
    case ACTIONDATA_TYPE::REAL_TIME_TALK:
        if (YondelObjectData* data = owner.ObjectData(); data && data->IsBattleData())
            RealTimeTalkManager::Request(static_cast<ActionRealTimeTalkData&>(*row).kind, *data, false);
        return;
    case ACTIONDATA_TYPE::CHARACTER_FACE:
        return PlayFace(static_cast<ActionCharacterFaceData&>(*row));
    case ACTIONDATA_TYPE::MATERIAL_COLOR:
        return PlayMaterialColor(static_cast<ActionMaterialColorData&>(*row));
    }
}

// Only friend players in battle can be denied effects, by a setting of the game. A character
// without data is allowed them. Camera rows obey the same check.
bool ActionRowPlayer::AllowsEffects() const
{
    const YondelObjectData* data = owner.ObjectData();
    const bool isFriend = data && data->IsBattleData() && data->IsFriendPlayer();
    return !isFriend || Config::GetGameConfig().BattleAnotherPlayerEffect;
}

// Effects and bones belong to the model that the motion controller moves; without a controller,
// the owner's object stands in for it.
SceneObject& ActionRowPlayer::Model() const
{
    MotionController* motion = owner.MotionCtrl();
    return motion ? motion->object : owner.object;
}

/// When the player's own character starts to run, the effect depends on the ground.
int ActionRowPlayer::EffectIdOf(const DrawEffectData& row) const
{
    const YondelObjectData* data = owner.ObjectData();
    // A character without data counts as one of the others.
    if (!data || !data->IsSelf()) return static_cast<int>(row.othersEffectID);
    const MotionController* motion = owner.MotionCtrl();
    // Without a motion, F_IDLE stands in, which is outside the range tested below.
    const MOTION_ID now = motion ? motion->NowMotionID().value_or(F_IDLE) : F_IDLE;
    // Needs both the action and the motion, since F_RUN goes on after its starting motions. The
    // range relies on MOTION_ID listing F_RUN_S_L1 to F_RUN_S_R3 in one run. Where the ground is
    // unknown, the row's own effect is used.
    const bool startsToRun =
        owner.main.action && owner.main.action->actionID == ACTION_ID::F_RUN && now >= F_RUN_S_L1 && now <= F_RUN_S_R3;
    if (startsToRun && data->GroundInfo && data->GroundInfo->groundAttributeTableInfo())
        return static_cast<int>(data->GroundInfo->groundAttributeTableInfo()->runningEffect);
    return static_cast<int>(row.selfEffectID);
}

float ActionRowPlayer::ScaleOf(const DrawEffectData& row) const
{
    const YondelObjectData* data = owner.ObjectData();
    // A scale of 0.5 is taken as it is. Below 0 the number only selects a scale: -1 or -0.5 gives
    // FxScale, -2 the scale of the distant model.
    if (!data || row.scale >= 0) return row.scale;
    return row.scale >= -1 ? data->FxScale : data->DistantModelFxScale.value_or(row.scale);
}

void ActionRowPlayer::RequestEffect(std::shared_ptr<const DrawEffectData> row)
{
    const int id = EffectIdOf(*row);
    EffectRootController* root = EffectRootController::FindEffectRoot();
    // An id of 0 means that this character shows no effect for the row.
    if (id == 0 || !root) return;
    if (const auto slot = SlotEffectList.find(row->PlayType); slot != SlotEffectList.end()) {
        if (EffectController* held = slot->second.Ctrl()) {
            // The slot already plays this effect, so it goes on without a restart.
            if (slot->second.EffectId == id) return;
            held->OnDormancy();
        }
        // The old entry has to go even if its effect is over: Keep doesn't overwrite a filled
        // slot, and would put the new effect to sleep instead.
        SlotEffectList.erase(slot);
    }
    SceneObject& model = Model();
    YondelObjectData* data = owner.ObjectData();
    // The bone, angles and scale are fixed now, so later changes of the character don't alter them
    // before the effect arrives.
    const Placing placing{&model, row->GetLinkTargetObject(model), owner.transform.LocalAngles(), ScaleOf(*row)};
    // Remembers the action that asked for the effect, since another may be running on arrival.
    // Update compares the two.
    const auto onArrival = [this, row, placing, id, action = owner.main.action](EffectController* effect) {
        if (!effect) return;
        if (!Place(*effect, *row, placing)) return effect->OnDormancy();
        Keep({effect, effect->RecycleCount(), id, row->triggerInvocationTime, action, row->PlayType});
    };
    // A stand-alone effect never loops, whatever its row says, because only EndAllEffects would
    // stop it. The speeds multiply: 2 in the row and an action rate of 1.5 give 3.
    root->CreateTransformEffectToController({.id = id,
                                                .loop = row->loop && !row->IsStandAlone(),
                                                .triggerInvocationTime = row->triggerInvocationTime,
                                                .triggerNumber = row->triggerNumber,
                                                .playSpeed = row->playSpeed * owner.playingActionSpeedRate},
        {&model.transform, data ? data->Height : 0, placing.scale, data}, {owner, onArrival});
}

// Returns false if the model is gone; the caller then puts the effect to sleep.
bool ActionRowPlayer::Place(EffectController& effect, const DrawEffectData& row, const Placing& placing) const
{
    if (!placing.model) return false;
    Vec3 baseAngles = placing.baseAngles;
    const auto& follower = effect.myTransformCtrl;
    if (!placing.linkTarget) {
        // Without a bone, the offset starts from where the owner stands on arrival, though the
        // angles date from the request.
        effect.transform.SetLocalPosition(owner.transform.WorldPoint(row.offsetPosition));
    } else if (follower && follower->positionType == EffectTransformController::PositionType::BoneInput) {
        // Such a controller finds the position from the bone's name, so the effect is neither
        // attached to the bone nor moved here.
        follower->targetBoneName = row.linkTargetName;
    } else {
        effect.transform.SetParent(placing.linkTarget.Get());
        effect.transform.SetLocalPosition(row.offsetPosition);
        // A child turns with its bone already, and the character's angles would be added twice.
        // With a character at 90 degrees and an offset of 30, a free effect gets 120 and an
        // attached one 30.
        baseAngles = Vec3(0);
    }
    effect.transform.SetLocalAngles(baseAngles + row.offsetRotation);
    effect.transform.SetLocalScale(Vec3(placing.scale));
    return true;
}

// Sorts by number: StandAlone has its own list, Normal and DeleteActionEnd are below 100 and
// become pop effects, and the rest are slots.
void ActionRowPlayer::Keep(const ActionEffect& effect)
{
    if (effect.PlayType == EffectPlayType::StandAlone) {
        effect.effect->isSelfDestruct = true;
        StandaloneEffectList.push_back(effect);
    } else if (effect.PlayType < EffectPlayType::Slot_100) {
        PopEffectList.push_back(effect);
    } else if (!SlotEffectList.try_emplace(effect.PlayType, effect).second) {
        // Two requests for one slot can be under way at once, as the slot is filled only on
        // arrival. The first to arrive keeps it.
        effect.effect->OnDormancy();
    }
}

void ActionRowPlayer::Update(float elapsed, std::optional<float> newSpeed)
{
    // Runs backwards, so that erasing an entry moves only those already visited.
    for (std::size_t i = PopEffectList.size(); i-- > 0;) {
        ActionEffect& pop = PopEffectList[i];
        EffectController* effect = pop.Ctrl();
        // Counts down to the trigger. With 0.5 at the start and a new action after 0.3, 0.2 is
        // left and the effect is ended below. If the new action comes after 0.6, the time is
        // already negative and the effect plays on.
        pop.TriggerInvocationTime -= elapsed;
        if (effect && newSpeed && pop.LinkedActionData)
            effect->SetPlaySpeed(*newSpeed * pop.LinkedActionData->playSpeedRate);
        // If another action has replaced this one before the effect's trigger time, the trigger will never come.
        const bool isOrphan = pop.TriggerInvocationTime >= 0 && pop.LinkedActionData != owner.main.action;
        if (effect && !isOrphan) continue;
        // Entries whose effect is over leave the list as well, but there is nothing left to stop
        // for them.
        PopEffectList.erase(PopEffectList.begin() + static_cast<std::ptrdiff_t>(i));
        if (!effect) continue;
        effect->SetLoop(false);
        effect->OnDormancy();
    }
    // Only forgets stand-alone effects that are over. Slots aren't tidied here; RequestEffect does
    // that when it next uses one.
    std::erase_if(StandaloneEffectList, [](const ActionEffect& effect) { return !effect.Ctrl(); });
}

// Slot and stand-alone effects play on during a pause.
void ActionRowPlayer::PausePopEffects(bool pause)
{
    for (const ActionEffect& pop : PopEffectList) {
        EffectController* effect = pop.Ctrl();
        if (!effect) continue;
        if (pause)
            effect->Pause();
        else
            effect->Restart();
    }
}

void ActionRowPlayer::EndPopEffects(std::optional<EffectPlayType> playType)
{
    // The list is emptied first, so that effects of other play types can be put back while the old
    // entries are walked through. Without a play type, all of them end.
    for (ActionEffect& pop : std::exchange(PopEffectList, {})) {
        if (playType && pop.PlayType != playType)
            PopEffectList.push_back(std::move(pop));
        else
            pop.End();
    }
}

void ActionRowPlayer::EndSlotEffects()
{
    for (const auto& [slot, effect] : std::exchange(SlotEffectList, {})) effect.End();
}

// Stand-alone effects outlive their action, and nothing else here ends them early.
void ActionRowPlayer::EndAllEffects()
{
    EndPopEffects();
    EndSlotEffects();
    for (const ActionEffect& effect : std::exchange(StandaloneEffectList, {})) effect.End();
}

void ActionRowPlayer::PlaySe(const SeData& row) const
{
    // Without a bone name, or if the model has no object of that name, the sound plays at the
    // owner's own object.
    const SceneObject* place =
        row.linkTargetName.empty() ? nullptr : Utility::FindSceneObject(Model(), row.linkTargetName);
    SoundManager::OneShotSE(row.seID, (place ? place : &owner.object)->transform.Position(), owner.object.name,
        row.volume, row.pitch, row.enableListener);
}

void ActionRowPlayer::PlayCamera(const ActionCameraEffectData& row) const
{
    // The shake comes before the checks below, so it works for any character that may show
    // effects, while the skill camera is kept for the player's own character and mobs. Code 0
    // means no shake.
    if (row.CameraEffectCode != 0) {
        const auto shake = ShakeCameraHelper::GetShakeCameraRowData(row.CameraEffectCode);
        ShakeEffectComponent* shaker = CameraUtil::GetShakeEffectComponent();
        if (shake && shaker) shaker->StartEffect(shake, Vec3(0));
    }
    YondelObjectData* data = owner.ObjectData();
    const auto& scene = FieldScene::GetInstance();
    if (!data || !(data->IsSelf() || data->IsMob())) return;
    if (!scene || scene->InternalState() == FieldScene::InternalStateType::ColosseumScene) return;
    if (BattleCameraControl* camera = BattleCameraControl::Current()) camera->StartSkillCameraAnimation(*data, row);
}

void ActionRowPlayer::PlayFace(const ActionCharacterFaceData& row) const
{
    const YondelObjectData* data = owner.ObjectData();
    if (!data || !data->FaceCtrl || !owner.ShouldApplyCharacterFace()) return;
    // Only field objects carry a FacePatternPersonCode; for others the cast gives null and 0 is
    // passed.
    const auto* inField = dynamic_cast<const FieldObjectData*>(data);
    data->FaceCtrl->Add(
        row.tableCode, row.timeLimit, row.baceCharacterCode, inField ? inField->FacePatternPersonCode : 0);
}

void ActionRowPlayer::PlayMaterialColor(const ActionMaterialColorData& row)
{
    const YondelObjectData* data = owner.ObjectData();
    if (!data || !data->ColorCtrl) return;
    // timeLimit counts from the start of the action, but the controller is given the time that
    // remains: a limit of 1.25 on a row that starts at 0.5 gives 0.75. A limit of 0 gives no end.
    data->ColorCtrl->Add(
        row.tableCode, row.timeLimit > 0 ? std::optional(row.timeLimit - row.startTime) : std::nullopt);
    auto& codes = ActivedLoopMaterialColorCodeList;
    // Lists a code once even if several rows use it, so it is deleted once.
    if (row.isDeleteTogetherActionEnd && std::ranges::find(codes, row.tableCode) == codes.end())
        codes.push_back(row.tableCode);
}

// Takes back only the colours whose rows tie them to the end of the action; the others stay until
// their own time is up.
void ActionRowPlayer::RemoveMaterialColors()
{
    const YondelObjectData* data = owner.ObjectData();
    if (!data || !data->ColorCtrl) return;
    for (const int code : ActivedLoopMaterialColorCodeList) data->ColorCtrl->Delete(code);
    ActivedLoopMaterialColorCodeList.clear();
}

} // namespace yondel
