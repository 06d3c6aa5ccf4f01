/*
 * Steers the battle camera by moving a target over the field and placing the camera behind and
 * above it. Each frame OnUpdate turns towards the wanted angle, then either leaves the camera to a
 * running clip or chooses a goal, such as a tracked object, the raid's boss or the fighters in
 * focus, and BasedAutoUpdate moves the target there. The input handlers change the same target,
 * angles and timers. The constructor attaches these handlers and FinalizeCameraControl detaches
 * them.
 */
#include "battle/camera/battle_camera_control.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "core/settings/game_config.h"
#include "field/camera/camera_util.h"
#include "field/map/block_manager.h"
#include "input_sound/input/input_control.h"
#include "masterdata/helpers/world_table_helper.h"
#include "modes/war_models.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/scene.h"

namespace yondel {
namespace {

constexpr float RAID_SKILL_CAMERA_TIME = 0.5f;

} // namespace

BattleCameraControl::BattleCameraControl(SceneObject& cameraObject)
    : CameraControl(cameraObject), CameraRootTransform(cameraObject.transform.Parent()),
      animationJointTrans(cameraObject.transform.Find("AnimationJoint")),
      EmptyTargetObject(&cameraObject.GetScene().Create("BattleEmptyCameraTarget"))
{
    Target().SetParent(CameraRootTransform.Get(), false);
    ResetRig();
    SetTargetObject(EmptyTargetObject.Get());
    if (const auto& blocks = BlockManager::GetInstance()) {
        const MapInfo& map = OrEmpty(MapTableHelper::Get(blocks->NowAreaID));
        // Half the map's size, as positions count from the centre: 40 by 30 allows 20 and 15 to
        // each side. A zero range switches the clamping off.
        MovableRange = Vec2(map.battlemapSizeX, map.battlemapSizeY) / 2.0f;
    }
    IsAutoPositioning = Config::GetGameConfig().IsBattleAutoCamera;
    AttachInputControlEvent();
}

BattleCameraControl* BattleCameraControl::Current()
{
    return dynamic_cast<BattleCameraControl*>(CameraUtil::GetCameraControl());
}

// The skill's clip is finished first, while its player still exists, which also shows hidden
// fighters again. The opening's callback is dropped without a call.
void BattleCameraControl::FinalizeCameraControl()
{
    FinishSkillAnimation();
    if (animation) animation->object.GetScene().Destroy(animation.Get());
    DetachInputControlEvent();
    if (EmptyTargetObject) EmptyTargetObject->GetScene().Destroy(EmptyTargetObject.Get());
    IsAnimationRunning = false;
    OnOpeningAnimationFinishing.Clear();
}

void BattleCameraControl::AttachCollider(SphereCollider* ball)
{
    collider = ball;
    // The new collider starts disabled, and StartSkillCameraAnimation enables it for the length of
    // a clip.
    DetachCollider();
    if (collider) collider->contactOnly = true;
}

void BattleCameraControl::DetachCollider()
{
    if (collider) collider->SetEnabled(false);
}

void BattleCameraControl::LoadCameraData(const CameraAttributeHolder& attr)
{
    LoadCommonData(attr);
    VerticalAngle = attr.VerticalAngle;
    if (collider) collider->radius = attr.ColliderRadius;
    ResetControllParameters();
}

void BattleCameraControl::ResetControllParameters()
{
    FieldOfViewSetTo = FieldOfView();
    IsDragging = IsMomentumScrolling = false;
    MomentumScrollDelta = Vec3(0);
    autoCameraActor.InitializeActor();
    focus.DropFocus();
    raidSkillCameraTime = 0;
}

void BattleCameraControl::InitializeCameraFocusTargetCharacters(
    const std::vector<BattleObjectData*>& characters, std::uint32_t playerId)
{
    const auto& battle = BattleManager::GetInstance();
    const bool watchesYondels = !WarModel::Get().IsNowWarMode() && !(battle && battle->isArenaBattle());
    isUseRaidCamera = battle && battle->IsRaidBattle();
    raidObjcetData = nullptr;
    focus = {};
    for (BattleObjectData* fighter : characters) {
        // With an id of 0 the first fighter's player is taken: fighters of players 7, 7 and 9 give
        // the two of player 7.
        if (playerId == 0) playerId = fighter->PlayerID;
        // This comes before the player check, so a boss of another player is found too.
        if (isUseRaidCamera && fighter->IsBone) raidObjcetData = fighter;
        if (fighter->PlayerID != playerId) continue;
        if (fighter->IsYondel() && watchesYondels) focus.AddYondel(*fighter);
        if (BattleCameraFocus::IsFocusTargetableCharacter(*fighter)) focus.AddCharacter(*fighter);
    }
    // InitializeCameraPosition reads its goal from the target, so the target must be placed first.
    Target().SetLocalPosition(ShiftedToViewer(focus.Middle()));
    InitializeCameraPosition();
}

void BattleCameraControl::InitializeCameraPosition()
{
    CameraTargetMoveTo = Target().LocalPosition();
    autoCameraActor.InitializeActor();
    PlaceInRoot(GetCameraPositionToTarget(CameraTargetMoveTo), GetLookAtPosition(CameraTargetMoveTo));
}

Vec3 BattleCameraControl::GetCameraPositionToTarget(Vec3 target) const
{
    const float wanted = glm::clamp(Depth, Attribute.DepthMin, Attribute.DepthMax);
    // The zoom is taken off after the clamp, so the distance may fall below DepthMin. A Depth of
    // 20 with a DepthMax of 15 and an offset of 3 gives 12.
    const float distance = std::max(0.0f, wanted - autoCameraActor.ActorZoomOffset);
    Vec3 position = target - DirectionOfYaw(HorizontalAngle) * distance;
    position.y = std::min(position.y + CalcHeight(VerticalAngle, distance), Attribute.HeightLimit);
    // The raid camera climbs to its height limit with this timer: 0.25 of the 0.5 seconds is half
    // the way.
    position.y = Lerp(position.y, Attribute.HeightLimit, raidSkillCameraTime / RAID_SKILL_CAMERA_TIME);
    return position;
}

/// Moves the camera's goal a little towards the viewer, so that the point appears above the buttons at the bottom of
/// the screen. Without a point the goal stays unchanged.
Vec3 BattleCameraControl::ShiftedToViewer(std::optional<Vec3> point) const
{
    return point ? *point - forwardAxis * (0.2f * Depth) : CameraTargetMoveTo;
}

Vec3 BattleCameraControl::GetCameraLookPosition(float deltaTime)
{
    return ShiftedToViewer(focus.LookPosition(deltaTime, MovableRange / 3.0f, isUseRaidCamera));
}

void BattleCameraControl::OnUpdate()
{
    constexpr float HorizontalAngleMoveScale = 0.1f;
    const float deltaTime = gameObject->GetScene().time.delta;
    pinch.Update(deltaTime);
    if (!IsMove || !EmptyTargetObject) return;
    HorizontalAngle = LerpAngle(HorizontalAngle, moveHorizontalAngle, ShareOfFrame(HorizontalAngleMoveScale));
    // A heavy clip moves the camera by itself, and only its leaving the field is corrected. For a
    // light one the camera follows the skill's user, and the joint is limited last because it
    // moves with the camera.
    if (UseSkill) {
        if (!relativeSkillCameraTrans) return CorrectAnimationPosition();
        CameraTargetMoveTo = relativeSkillCameraTrans->Position();
        BasedAutoUpdate(deltaTime);
        return CorrectRelativeAnimationPosition();
    }
    if (IsAnimationRunning) return;
    if (const BattleObjectData* yondel = focus.FallenYondel()) {
        CameraTargetMoveTo = yondel->Position();
        UpdateHorizontalRaid();
    } else {
        ChooseGoal(deltaTime);
        if (IsAutoPositioning && !isUseRaidCamera && !IsAnimationDisabled && !IsAnimationDisabledFromTarget)
            autoCameraActor.UpdateActor(deltaTime);
    }
    BasedAutoUpdate(deltaTime);
}

void BattleCameraControl::ChooseGoal(float deltaTime)
{
    // The order is the priority: tracking, a glide, the boss without auto positioning, the rest
    // after a drag, then auto positioning. If none applies, the goal stays.
    if (AutoTrackingTarget) {
        CameraTargetMoveTo = AutoTrackingTarget->transform.Position();
    } else if (IsMomentumScrolling) {
        UpdateMomentumScroll(deltaTime);
    } else if (raidObjcetData && !IsAutoPositioning) {
        CameraTargetMoveTo = raidObjcetData->Position();
    } else if (DraggedIntervalTime > 0) {
        DraggedIntervalTime -= deltaTime;
    } else if (IsAutoPositioning) {
        // UpdateHorizontalRaid needs the fighters' look position to turn the view from them to the
        // boss; only then does the boss become the goal.
        CameraTargetMoveTo = GetCameraLookPosition(deltaTime);
        UpdateHorizontalRaid();
        if (raidObjcetData) CameraTargetMoveTo = raidObjcetData->Position();
    }
}

void BattleCameraControl::UpdateHorizontalRaid()
{
    const Vec3 toBoss = raidObjcetData ? raidObjcetData->Position() - CameraTargetMoveTo : Vec3(0);
    // Closer than 1 unit the direction to the boss would jump about, so the angle is kept, as it
    // is without a boss.
    if (glm::dot(toBoss, toBoss) >= 1) moveHorizontalAngle = YawOf(toBoss);
}

void BattleCameraControl::UpdateMomentumScroll(float deltaTime)
{
    constexpr float friction = 0.11f;
    if (IsDragging || IsRotating) return;
    const Vec3 way = Glide(MomentumScrollDelta, friction, FrameSeconds()) * (1 - friction);
    Target().SetLocalPosition(Target().LocalPosition() + way);
    // OnPressed sets the duration to 0, so the next update takes it below 0 and ends the glide.
    IsMomentumScrolling = (MomentumScrollDuration -= deltaTime) >= 0;
    CameraTargetMoveTo = Target().LocalPosition();
}

void BattleCameraControl::BasedAutoUpdate(float deltaTime)
{
    constexpr float ACTOR_SPACE_PLAY_LENGTH = 1, ACTOR_SPACE_PLAY_TIME = 1.5f;
    Vec3 target = Target().LocalPosition();
    if (IsDragging || IsMomentumScrolling) {
        CameraTargetMoveTo = target;
        autoCameraActor.StopActorZoom();
    } else {
        const bool isFar = glm::distance(target, CameraTargetMoveTo) > ACTOR_SPACE_PLAY_LENGTH;
        // The target starts to move when the goal is more than 1 unit away, and goes on for 1.5
        // seconds after coming within that distance. Smaller shifts leave it at rest, which lets
        // the idle zoom run.
        spacePlayDelayTime = isFar ? ACTOR_SPACE_PLAY_TIME : std::max(0.0f, spacePlayDelayTime - deltaTime);
        if (spacePlayDelayTime > 0) {
            target = Lerp(target, CameraTargetMoveTo, ShareOfFrame(Attribute.PositionLerpSpeed));
            autoCameraActor.StopActorZoom();
        }
    }
    if (MovableRange != Vec2(0)) {
        target.x = glm::clamp(target.x, -MovableRange.x, MovableRange.x);
        target.z = glm::clamp(target.z, -MovableRange.y, MovableRange.y);
    }
    // The timer rises only with the raid camera and IsUseSkillRangeMove and otherwise falls, so
    // the camera comes down as gradually as it went up.
    const float rise = isUseRaidCamera && IsUseSkillRangeMove ? deltaTime : -deltaTime;
    raidSkillCameraTime = glm::clamp(raidSkillCameraTime + rise, 0.0f, RAID_SKILL_CAMERA_TIME);
    Target().SetLocalPosition(target);
    PlaceInRoot(GetCameraPositionToTarget(target), GetLookAtPosition(target));
}

void BattleCameraControl::MoveTargetWithViewportPointEdge(Vec2 point)
{
    // If the edge were 0.1, a point at 0.05 would give -0.95, one at 0.95 would give 0.95, and one
    // between the edges gives 0 and doesn't push.
    const auto push = [](float at) { return at < scrollingEdge ? at - 1 : at > 1 - scrollingEdge ? at : 0; };
    CameraTargetMoveTo = Target().LocalPosition() + Vec3(push(point.x), 0, push(point.y)) * 2.0f;
    autoCameraActor.StopActorZoom();
}

void BattleCameraControl::AttachInputControlEvent()
{
    // Detaching first keeps a second attach from registering the handlers twice.
    DetachInputControlEvent();
    InputControl& input = InputControl::makeInstance();
    input.ScreenPressed.Add<&BattleCameraControl::OnPressed>(*this);
    input.ScreenDragged.Add<&BattleCameraControl::OnDragged>(*this);
    input.ScreenDraggedMouseRightButton.Add<&BattleCameraControl::OnDraggedMouseRightButton>(*this);
    input.ScreenDragEnd.Add<&BattleCameraControl::OnDragEnd>(*this);
    input.ScreenPinched.Add<&BattleCameraControl::OnPinched>(*this);
    input.ScreenScrolled.Add<&BattleCameraControl::OnScrolled>(*this);
    if (const auto& battle = BattleManager::GetInstance()) {
        battle->OnAddObject.Add(*this, [this](BattleObjectData& one) { focus.OnBattleCharacterAppear(one); });
        battle->OnDeleteObject.Add(*this, [this](BattleObjectData& one) {
            focus.OnBattleCharacterDisappear(one);
            // the pool may reuse the object for another fighter
            if (AutoTrackingTarget == &one.object) AutoTrackingTarget = nullptr;
        });
    }
}

void BattleCameraControl::TrackAgain(const Ref<SceneObject>& target)
{
    const auto* fighter = target ? target->Above<BattleObjectData>() : nullptr;
    // A target that is null, belongs to no fighter or is back in the pool leaves the present
    // tracking as it is.
    if (fighter && !fighter->IsInPool) AutoTrackingTarget = target;
}

void BattleCameraControl::DetachInputControlEvent()
{
    const auto leave = [this](auto&... events) { (events.RemoveAll(*this), ...); };
    if (InputControl* input = InputControl::GetInstance())
        leave(input->ScreenPressed, input->ScreenDragged, input->ScreenDraggedMouseRightButton, input->ScreenDragEnd,
            input->ScreenPinched, input->ScreenScrolled);
    if (const auto& battle = BattleManager::GetInstance()) leave(battle->OnAddObject, battle->OnDeleteObject);
}

void BattleCameraControl::OnPressed(SceneObject* ui, bool pressed, Vec2)
{
    if (EnableInteractive && !ui && pressed) MomentumScrollDuration = 0;
}

void BattleCameraControl::OnDragged(SceneObject* startUi, SceneObject*, Vec2 delta, Vec2)
{
    constexpr float restAfterDrag = 2, RaidRollSpeed = 12; // RaidRollSpeed: pixels per degree
    if (!EnableInteractive || startUi || IsPinching()) return;
    focus.DropFocus();
    DraggedIntervalTime = restAfterDrag;
    if (const auto& battle = BattleManager::GetInstance(); std::exchange(AutoTrackingTarget, nullptr) && battle)
        battle->UnfocusCharacter();
    // In a raid a drag turns the view instead of moving the target: 120 pixels make 10 degrees.
    if (raidObjcetData)
        moveHorizontalAngle = WrapAngle(moveHorizontalAngle + delta.x / RaidRollSpeed);
    else
        UpdateDragPosition(delta);
}

void BattleCameraControl::UpdateDragPosition(Vec2 dragged)
{
    IsDragging = true;
    if (!MainCamera) return;
    // Measured in halves of the screen's height, so that dragging feels the same on all screens.
    const Vec2 way = -dragged * 2.0f / MainCamera->PixelSize().y;
    // The target moves against the drag, so the field seems to follow the finger. Dragging 270
    // pixels on a screen 1080 high gives -0.5, and a Depth of 8 with a ratio of 1 makes that -1
    // unit.
    const Vec3 delta =
        TurnAbout(upAxis, HorizontalAngle) * Vec3(way.x, 0, way.y) * (Depth / 4 * Attribute.HorizontalMoveSpeedRatio);
    Target().SetLocalPosition(Target().LocalPosition() + delta);
    const Vec3 speed = DragSpeed(delta, FrameSeconds());
    if (glm::dot(speed, speed) <= Attribute.MomentumScrollThreshold) return;
    IsMomentumScrolling = true;
    LastDraggedFrameCount = gameObject->GetScene().time.frame;
    MomentumScrollDelta = speed * Attribute.MoveLerpSpeed;
    MomentumScrollDuration = Lerp(Attribute.MomentumScrollDurationMin, Attribute.MomentumScrollDurationMax,
        glm::length(speed) * Attribute.MomentumScrollThreshold);
}

void BattleCameraControl::OnDraggedMouseRightButton(SceneObject*, SceneObject*, Vec2 delta, Vec2)
{
    if (!EnableInteractive || IsPinching()) return;
    const float way = Config::GetGameConfig().IsReverseCameraOperationLR ? -delta.x : delta.x;
    UpdateHorizontalAngle(Attribute.HorizontalMoveSpeedRatio * way);
}

void BattleCameraControl::UpdateHorizontalAngle(float angle)
{
    // The first step of a gesture only marks it as a rotation; OnDragEnd clears the mark.
    if (!std::exchange(IsRotating, true)) return;
    const float goal = moveHorizontalAngle + angle;
    // Goals at or past the limit are dropped, not clamped: with a limit of 60, an angle of 58
    // takes a step of 1 but ignores one of 3. Goals less than 1 degree from 0 snap to 0.
    if (std::abs(goal) < static_cast<float>(Attribute.HorizontalAngleLimit))
        moveHorizontalAngle = std::abs(goal) < 1 ? 0 : goal;
}

void BattleCameraControl::OnPinched(SceneObject*, Vec2 first, Vec2 second)
{
    if (!EnableInteractive) return;
    const float angle = glm::degrees(std::atan2(second.y - first.y, second.x - first.x));
    // The first pinch has no last angle and so turns by 0. The difference takes the short way
    // round, so 179 to -179 counts as 2 degrees.
    const float turn = DeltaAngle(std::exchange(LastPinchedAngle, angle).value_or(angle), angle);
    if (std::abs(turn) > 0.5f) UpdateHorizontalAngle(turn);
    const auto spread = pinch.StepTo(first, second);
    // Spread steps of 1 or less are ignored, so that a mere turn of the fingers doesn't zoom; a
    // step of 50 passes on 0.5.
    if (!spread || std::abs(*spread) <= 1) return;
    autoCameraActor.StopActorZoom();
    UpdateCameraDistance(*spread * 0.01f);
}

void BattleCameraControl::OnDragEnd()
{
    IsRotating = IsDragging = false;
    pinch.End();
    LastPinchedAngle.reset();
    // A glide survives only if the last fast drag was at most 2 frames ago: after one at frame 100
    // it goes on for a release at 102, but not at 103.
    if (gameObject->GetScene().time.frame - LastDraggedFrameCount > 2 || IsPinching()) IsMomentumScrolling = false;
}

void BattleCameraControl::OnScrolled(SceneObject*, float amount)
{
    if (EnableInteractive) UpdateCameraDistance(amount);
}

} // namespace yondel
