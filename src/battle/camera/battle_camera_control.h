#pragma once
#include "battle/camera/attach_battle_camera_actor.h"
#include "battle/camera/battle_camera_focus.h"
#include "field/camera/camera_control.h"
#include "field/camera/camera_rig.h"

#include "engine/animation/animation_player.h"
#include "engine/event.h"
#include "engine/routine.h"

namespace yondel {

class YondelObjectData;
struct ActionCameraEffectData;

/// The camera of a party's battle. It looks at a point that the player drags or that follows the player's heroes; in a
/// raid it circles the boss. Camera clips take over for the opening and for some skills.
class BattleCameraControl final : public CameraControl {
public:
    explicit BattleCameraControl(SceneObject& cameraObject);
    /// None while another camera is in use.
    static BattleCameraControl* Current();

    void OnUpdate() override;
    void LoadCameraData(const CameraAttributeHolder& attr) override;
    void InitializeCameraPosition() override;
    void AttachInputControlEvent() override;
    void DetachInputControlEvent() override;
    void AttachCollider(SphereCollider* ball) override;
    void DetachCollider() override;
    void FinalizeCameraControl() override;
    /// Hides fighters that a camera clip flies through.
    void OnContactEnter(Collider& other) override;

    void ResetControllParameters();
    /// With player id 0, the owner of the first character is used.
    void InitializeCameraFocusTargetCharacters(
        const std::vector<BattleObjectData*>& characters, std::uint32_t playerId);

    /// Half the map's width and half its depth.
    Vec2 MovableRange{0};
    bool IsAutoPositioning = true;
    Ref<SceneObject> AutoTrackingTarget;
    /// Restores the tracking after the player has aimed, unless the target has gone back to the pool meanwhile.
    void TrackAgain(const Ref<SceneObject>& target);
    float DraggedIntervalTime = 0; // seconds until the camera moves by itself again
    bool IsPinching() const { return pinch.IsRecent(); }
    /// Scrolls toward an edge of the viewport when the point is closer to it than `scrollingEdge`.
    void MoveTargetWithViewportPointEdge(Vec2 point);
    static constexpr float scrollingEdge = 0.2f; // share of the viewport
    bool IsUseSkillRangeMove = false;            // the camera is scrolling because a skill is being aimed

    /// Without a name, the opening clip that fits the map is played.
    void RunOpeningAnimation(const std::string& clipName);
    std::string GetFieldOverviewAnimationName() const;
    bool IsAnimationRunning = false;
    /// Raised when the opening ends, even if there is no clip for it. Its subscribers are then removed.
    Event<> OnOpeningAnimationFinishing;

    /// Chooses the heavy or the light clip of a skill, and sets the delay in `row` to the time at which that clip
    /// starts.
    void PreparationSkillCameraAnimatio(const YondelObjectData& owner, ActionCameraEffectData& row);
    void StartSkillCameraAnimation(YondelObjectData& owner, const ActionCameraEffectData& row);
    void StopCameraAnimation(const std::string& clipName);
    // Set while a skill is being aimed, and while a hero is selected: no skill clip may start then.
    bool IsAnimationDisabled = false, IsAnimationDisabledFromTarget = false;

private:
    Transform& Target() const { return EmptyTargetObject->transform; }
    Vec3 GetCameraPositionToTarget(Vec3 target) const;
    Vec3 GetCameraLookPosition(float deltaTime);
    Vec3 ShiftedToViewer(std::optional<Vec3> point) const;
    void ChooseGoal(float deltaTime);
    void UpdateHorizontalRaid();
    void UpdateMomentumScroll(float deltaTime);
    void BasedAutoUpdate(float deltaTime);

    void OnPressed(SceneObject* ui, bool pressed, Vec2 position);
    void OnDragged(SceneObject* startUi, SceneObject* hoverUi, Vec2 delta, Vec2 position);
    void OnDraggedMouseRightButton(SceneObject* startUi, SceneObject* hoverUi, Vec2 delta, Vec2 position);
    void OnDragEnd();
    void OnPinched(SceneObject* ui, Vec2 first, Vec2 second);
    void OnScrolled(SceneObject* ui, float amount);
    void UpdateDragPosition(Vec2 dragged);
    void UpdateHorizontalAngle(float angle);

    /// False when the clip doesn't exist.
    bool PlayClip(const std::string& name);
    void Run(Routine routine);
    Routine Opening(std::string name);
    void FinishOpening();
    Routine SkillAnimation(std::string name, float playSeconds);
    void FinishSkillAnimation();
    void CorrectAnimationPosition();
    void CorrectRelativeAnimationPosition();
    void ResetRig();

    Ref<Transform> CameraRootTransform, animationJointTrans;
    Ref<SceneObject> EmptyTargetObject;
    Ref<SphereCollider> collider;
    Ref<AnimationPlayer> animation;
    Running animationRoutine;
    Ref<Transform> relativeSkillCameraTrans;
    std::vector<Ref<BattleObjectData>> InvisibleCharacter;

    BattleCameraFocus focus;
    AttachBattleCameraActor autoCameraActor;
    Vec3 CameraTargetMoveTo{0};
    float moveHorizontalAngle = 0, spacePlayDelayTime = 0;
    bool isUseRaidCamera = false;
    Ref<BattleObjectData> raidObjcetData;
    float raidSkillCameraTime = 0;

    PinchZoom pinch;
    std::optional<float> LastPinchedAngle;
    std::uint64_t LastDraggedFrameCount = 0;
    Vec3 MomentumScrollDelta{0};
    float MomentumScrollDuration = 0;
    bool IsMomentumScrolling = false, IsRotating = false;
};

} // namespace yondel
