/*
 * Plays clips on the battle camera: the opening view of the field and the cameras of skills. Both
 * share one animation player and one routine, which waits for the clip's end and then hands the
 * camera back. A skill's camera takes two calls: the preparation chooses the heavy or light clip
 * and its delay, and the start plays it if nothing forbids it. While UseSkill is set, fighters
 * touched by the camera's collider are hidden until the skill's clip is finished.
 */
#include "battle/battle_object_data.h"
#include "battle/camera/battle_camera_control.h"
#include "characters/models/actions/action_data.h"
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "core/names.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/states/skill_action.h"

#include "engine/data_asset.h"
#include "engine/physics/physics.h"

namespace yondel {
namespace {

/// None unless the owner is using a skill.
SkillAction* SkillOf(const YondelObjectData& owner)
{
    const auto& states = owner.StateCtrl;
    return states && states->GetActiveState() == OBJECT_STATE::SP_ATK_REMOTE ? states->ObjectStateSkillCache.get()
                                                                             : nullptr;
}

CharaMaterialControl* MaterialsOf(const BattleObjectData* fighter)
{
    return fighter && fighter->IsEnable && fighter->ColorCtrl ? fighter->ColorCtrl->Ctrl() : nullptr;
}

} // namespace

bool BattleCameraControl::PlayClip(const std::string& name)
{
    if (!animation) animation = &gameObject->Add<AnimationPlayer>();
    if (!animation->Has(name)) {
        const auto clip = AssetAs<AnimationClip>(LoadAsset(Format("Camera/{0}.anim", name)));
        if (!clip) return false;
        animation->Add(clip, name);
    }
    return animation->Play(name);
}

void BattleCameraControl::Run(Routine routine)
{
    // The earlier wait must end first, or it could finish the clip that starts now.
    animationRoutine.Stop();
    animationRoutine = gameObject->Need<CameraComponent>().StartRoutine(std::move(routine));
}

std::string BattleCameraControl::GetFieldOverviewAnimationName() const
{
    // MovableRange holds half the field, so this is the full depth rounded up: 35 picks the clip
    // for 35, while 35.5 becomes 36 and picks 40.
    const float depth = std::ceil(MovableRange.y * 2);
    return Format("BattleFieldOverview{0}", depth >= 36 ? 40 : depth >= 31 ? 35 : 30);
}

void BattleCameraControl::RunOpeningAnimation(const std::string& clipName)
{
    // a cutscene has taken over the screen
    if (!gameObject->Active()) return std::exchange(OnOpeningAnimationFinishing, {})();
    // OnUpdate tests UseSkill before IsAnimationRunning, so a skill left running would keep
    // steering the camera during the opening.
    if (UseSkill) FinishSkillAnimation();
    IsAnimationRunning = true;
    EnableInteractive = false;
    Run(Opening(clipName.empty() ? GetFieldOverviewAnimationName() : clipName));
}

Routine BattleCameraControl::Opening(std::string name)
{
    if (PlayClip(name))
        co_await Until([&] { return !animation || !animation->Playing(name); });
    else
        Log(LogKind::Warning, "there is no camera clip " + name);
    FinishOpening();
}

// The flags and the rig are restored before the callback runs, so it finds the camera back under
// normal control. Taking the callback out first makes it run only once.
void BattleCameraControl::FinishOpening()
{
    IsAnimationRunning = false;
    EnableInteractive = true;
    ResetRig();
    InitializeCameraPosition();
    std::exchange(OnOpeningAnimationFinishing, {})();
}

void BattleCameraControl::PreparationSkillCameraAnimatio(const YondelObjectData& owner, ActionCameraEffectData& row)
{
    constexpr int UseHeavySkillPer = 50;
    SkillAction* skill = SkillOf(owner);
    if (!skill) return;
    // The choice is made once per skill, and later rows of the same skill reuse it. With both
    // codes set outside a raid, a draw of 49 gives the heavy clip and 50 the light one; without a
    // light code the choice is heavy.
    if (!std::exchange(skill->IsPlayingActionCameraInitialize, true))
        skill->IsHeavyActionCamera =
            row.LightSkillAnimationCode == 0 ||
            (!isUseRaidCamera && row.HeavySkillAnimationCode != 0 && UIUtility::Random(0, 99) < UseHeavySkillPer);
    row.delayTime = skill->IsHeavyActionCamera ? row.startTime : row.LightSkillAnimationStartTime;
}

void BattleCameraControl::StartSkillCameraAnimation(YondelObjectData& owner, const ActionCameraEffectData& row)
{
    const SkillAction* skill = SkillOf(owner);
    if (!skill || Config::GetGameConfig().IsDontUseSkillCamera || !IsAutoPositioning) return;
    if (IsAnimationDisabled || IsAnimationDisabledFromTarget || IsAnimationRunning || UseSkill) return;
    if (!gameObject->Active()) return; // a cutscene has switched the camera off: nothing would end the clip
    // Without a light code the preparation has chosen the heavy clip, which the raid camera
    // doesn't play.
    if (isUseRaidCamera && row.LightSkillAnimationCode == 0) return;
    const bool isHeavy = skill->IsHeavyActionCamera;
    const std::uint32_t code = isHeavy ? row.HeavySkillAnimationCode : row.LightSkillAnimationCode;
    const std::string name = Format("{0:D4}", code);
    // The clip must start before UseSkill is set, because a missing clip starts no routine that
    // would clear the flag.
    if (code == 0 || !PlayClip(name)) return;

    UseSkill = true;
    if (collider) collider->SetEnabled(true);
    // A heavy clip moves the whole camera around the skill's user; a light one sways the camera that follows them.
    if (!isHeavy) {
        relativeSkillCameraTrans = &owner.transform;
    } else if (CameraRootTransform) {
        CameraUtil::PlaceCameraRoot(*CameraRootTransform, owner.Position(), TurnAbout(upAxis, owner.Yaw()));
    }
    Run(SkillAnimation(name, isHeavy ? row.HeavySkillAnimationPlaySeconds : row.LightSkillAnimationPlaySeconds));
}

Routine BattleCameraControl::SkillAnimation(std::string name, float playSeconds)
{
    // A play time of 0 lets the clip run to its end, while 1.5 cuts it once its own time reaches
    // 1.5 seconds.
    co_await Until([&] {
        return !animation || !animation->Playing(name) ||
               (playSeconds > 0 && animation->State(name)->time >= playSeconds);
    });
    FinishSkillAnimation();
}

void BattleCameraControl::StopCameraAnimation(const std::string&)
{
    // An opening needs this step too, as it stops the shared routine and player.
    // IsAnimationRunning stays set, so the next check still ends the opening and runs its
    // callback.
    if (UseSkill || IsAnimationRunning) FinishSkillAnimation();
    // EmptyTargetObject is gone when the scene is being destroyed; then nothing is left to finish.
    if (IsAnimationRunning && EmptyTargetObject) FinishOpening();
}

void BattleCameraControl::FinishSkillAnimation()
{
    animationRoutine.Stop();
    for (const auto& fighter : std::exchange(InvisibleCharacter, {}))
        if (CharaMaterialControl* materials = MaterialsOf(fighter.Get())) materials->SetVisible(true);
    if (animation) animation->Stop();
    ResetRig();
    if (raidObjcetData) CameraTargetMoveTo = GetCameraLookPosition(0);
    DetachCollider();
    relativeSkillCameraTrans = nullptr;
    UseSkill = false;
}

void BattleCameraControl::ResetRig()
{
    // A heavy clip has moved the root to the skill's user, and a clip leaves the joint where it
    // stopped; without the reset the normal camera would start displaced.
    if (CameraRootTransform) CameraUtil::PlaceCameraRoot(*CameraRootTransform, Vec3(0), noTurn);
    if (!animationJointTrans) return;
    animationJointTrans->SetLocalPosition(Vec3(0));
    animationJointTrans->SetLocalRotation(noTurn);
}

void BattleCameraControl::CorrectAnimationPosition()
{
    const Vec3 at = Position();
    if (!CameraRootTransform || MovableRange == Vec2(0)) return;
    // Outside the field the whole rig makes a quarter turn about the vertical axis: with a range
    // of 10, a camera at x = -12 turns by 90 degrees and one at 12 by -90.
    if (std::abs(at.x) > MovableRange.x || std::abs(at.z) > MovableRange.y)
        CameraRootTransform->SetRotation(
            TurnAbout(upAxis, at.x < 0 ? 90.0f : -90.0f) * CameraRootTransform->Rotation());
}

void BattleCameraControl::CorrectRelativeAnimationPosition()
{
    if (!animationJointTrans) return;
    Vec3 at = animationJointTrans->Position();
    at.y = std::min(at.y, Attribute.HeightLimit);
    if (MovableRange != Vec2(0)) {
        // The joint may leave the target's range by the largest camera distance: a range of 10 and
        // a DepthMax of 8 allow 18 to each side. With a zero range only the height is capped.
        const Vec2 limit = MovableRange + Attribute.DepthMax;
        at = {glm::clamp(at.x, -limit.x, limit.x), at.y, glm::clamp(at.z, -limit.y, limit.y)};
    }
    animationJointTrans->SetPosition(at);
}

void BattleCameraControl::OnContactEnter(Collider& other)
{
    if (!UseSkill || (Bit(other.object.layer) & LayerUtility::BattleCameraLayerMask) == 0) return;
    auto* fighter = other.object.Get<BattleObjectData>();
    if (CharaMaterialControl* materials = MaterialsOf(fighter)) {
        materials->SetVisible(false);
        // Remembered so that FinishSkillAnimation can show the fighter again.
        InvisibleCharacter.emplace_back(fighter);
    }
}

} // namespace yondel
