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

/// The camera of a party's battle. It looks at a point that the player drags about or that follows his heroes by
/// itself; in a raid it circles the boss. Clips take it over for the opening and for some skills.
class BattleCameraControl final : public CameraControl {
public:
    explicit BattleCameraControl(SceneObject& cameraObject);
    /// None while another one has the camera.
    static BattleCameraControl* Current();

    void OnUpdate() override;
    void LoadCameraData(const CameraAttributeHolder& attr) override;
    void InitializeCameraPosition() override;
    void AttachInputControlEvent() override;
    void DetachInputControlEvent() override;
    void AttachCollider(SphereCollider* ball) override;
    void DetachCollider() override;
    void FinalizeCameraControl() override;
    /// Hides those whom a clip flies through.
    void OnContactEnter(Collider& other) override;

    void ResetControllParameters();
    /// With player 0 those of the first one's player.
    void InitializeCameraFocusTargetCharacters(
        const std::vector<BattleObjectData*>& characters, std::uint32_t playerId);

    /// Half the map's width and depth.
    Vec2 MovableRange{0};
    bool IsAutoPositioning = true;
    Ref<SceneObject> AutoTrackingTarget;
    /// After the player has aimed; unless it has been felled meanwhile.
    void TrackAgain(const Ref<SceneObject>& target);
    float DraggedIntervalTime = 0; // until it moves by itself again
    bool IsPinching() const { return pinch.IsRecent(); }
    /// Scrolls toward the edge of the viewport that this point is near.
    void MoveTargetWithViewportPointEdge(Vec2 point);
    bool IsUseSkillRangeMove = false; // a skill that is aimed does that

    /// Without a name, the flight that fits the map.
    void RunOpeningAnimation(const std::string& clipName);
    std::string GetFieldOverviewAnimationName() const;
    bool IsAnimationRunning = false;
    /// Once; also when there is no clip.
    Event<> OnOpeningAnimationFinishing;

    /// Chooses between the heavy and the light clip of a skill, and starts the row when that one does.
    void PreparationSkillCameraAnimatio(const YondelObjectData& owner, ActionCameraEffectData& row);
    void StartSkillCameraAnimation(YondelObjectData& owner, const ActionCameraEffectData& row);
    void StopCameraAnimation(const std::string& clipName);
    // No skill takes the camera while one is aimed, or while a hero is selected.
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

    /// False when there is no such clip.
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
