/*
 * Moves the camera of the colosseum around a point on the map. `target` is the point looked at
 * now, and CameraTargetMoveTo is the one it eases towards. Drags and the glide after them push
 * `target` directly, and OnUpdate then copies it back, so that the easing doesn't undo the push.
 * Each of the three views keeps a position and a depth in cameraParam, saved on leaving the view.
 * The constructor fills in the positions, but the depths come with LoadCameraData.
 */
#include "colosseum/battle/colosseum_camera_control.h"

#include "core/easing.h"
#include "core/settings/game_settings_helper.h"
#include "field/camera/camera_rig.h"
#include "field/camera/camera_util.h"
#include "field/map/block_manager.h"
#include "input_sound/input/input_control.h"
#include "masterdata/helpers/world_table_helper.h"

#include "engine/camera.h"
#include "engine/scene.h"

namespace yondel {

namespace {

float Setting(std::string_view key, std::string_view defaultValue)
{
    return GameSettingsHelper::Read_Num<float>(key, 0, defaultValue);
}

} // namespace

ColosseumCameraControl::ColosseumCameraControl(SceneObject& cameraObject, std::uint32_t teamId)
    : CameraControl(cameraObject), cameraType(teamId == 2 ? CameraType::EnemyCamera : CameraType::PlayerCamera),
      isSecondTeam(teamId == 2), colosseumAngle(Setting("COLOSSEUM_ANGLE", "30")),
      colosseumTopViewAngle(Setting("COLOSSEUM_TOPVIEW_ANGLE", "90")),
      colosseumTopViewPosY(Setting("COLOSSEUM_TOPVIEW_POS_Y", "8")),
      horizontalLongitudinalSpeedRatio(Setting("COLOSSEUM_HORIZONTAL_LONGITUDINAL_SPEED_RATIO", "1.5")),
      inertialMovementSpeed(Setting("COLOSSEUM_INERTIAL_MOVEMENT_SPEED", "3"))
{
    const Vec3 side{Setting("COLOSSEUM_POS_X", "0"), Setting("COLOSSEUM_POS_Y", "0"), Setting("COLOSSEUM_POS_Z", "13")};
    const Vec3 above{
        Setting("COLOSSEUM_TOPVIEW_POS_X", "0"), colosseumTopViewPosY, Setting("COLOSSEUM_TOPVIEW_POS_Z", "0")};
    // The order must match CameraType, whose values serve as indices. With the default settings
    // team 1's view starts at z = -13, team 2's at 13, and the one from above at the middle.
    cameraParam = {{{side * Vec3(1, 1, -1)}, {side}, {above}}};
    target.y = side.y;
    if (const auto& blocks = BlockManager::GetInstance()) {
        const MapInfo& map = OrEmpty(MapTableHelper::Get(blocks->NowAreaID));
        // A map of 40 by 60 lets the target go 20 and 30 from the middle. Without a BlockManager
        // the range stays zero, which OnUpdate takes as no limit.
        MovableRange = Vec2(map.battlemapSizeX, map.battlemapSizeY) / 2.0f;
    }
    AttachInputControlEvent();
}

ColosseumCameraControl* ColosseumCameraControl::Current()
{
    return dynamic_cast<ColosseumCameraControl*>(CameraUtil::GetCameraControl());
}

void ColosseumCameraControl::LoadCameraData(const CameraAttributeHolder& attr)
{
    LoadCommonData(attr);
    // The colosseum's own limits are set after the common data, so that they are the ones that
    // remain.
    Attribute.DepthMax = Setting("COLOSSEUM_DEPTH_MAX", "10");
    Attribute.DepthMin = Setting("COLOSSEUM_DEPTH_MIN", "3");
    for (ColosseumCameraParam& view : cameraParam) view.CameraDepth = Depth;
    HorizontalAngle = isSecondTeam ? 180 : 0;
    VerticalAngle = colosseumAngle;
    ResetPositionAndDepth();
}

// The depth changes at once, but `target` is left alone: OnUpdate brings it to the new position
// gradually.
void ColosseumCameraControl::ResetPositionAndDepth()
{
    const ColosseumCameraParam& view = cameraParam[static_cast<std::size_t>(cameraType)];
    CameraTargetMoveTo = view.CamerasTransform;
    Depth = view.CameraDepth;
    MomentumScrollDuration = 0;
    InitializeCameraPosition();
}

void ColosseumCameraControl::ChangeCameraType()
{
    const auto present = static_cast<std::size_t>(cameraType);
    // Saved before cameraType changes, since the next visit to this view starts from it. The views
    // follow each other as 0, 1, 2 and 0 again.
    cameraParam[present] = {CameraTargetMoveTo, Depth};
    cameraType = static_cast<CameraType>((present + 1) % cameraParam.size());
    const bool isTop = cameraType == CameraType::TopView;
    // From above, the player's own side stays at the bottom of the screen, whichever side view
    // came before. Both angles must be set before ResetPositionAndDepth, which places the camera
    // by them.
    HorizontalAngle = (isTop ? isSecondTeam : cameraType == CameraType::EnemyCamera) ? 180 : 0;
    VerticalAngle = isTop ? colosseumTopViewAngle : colosseumAngle;
    ResetPositionAndDepth();
}

void ColosseumCameraControl::InitializeCameraPosition()
{
    // Straight down there is no horizontal distance to derive a height from, so the height is a
    // fixed part plus the depth: 8 + 5 = 13 by default at depth 5. A top view at another angle is
    // placed like the side views.
    const bool looksDown = cameraType == CameraType::TopView && std::abs(colosseumTopViewAngle - 90) < 0.01f;
    const float height = looksDown ? colosseumTopViewPosY + Depth : CalcHeight(VerticalAngle, Depth);
    Vec3 position = looksDown ? target : target - DirectionOfYaw(HorizontalAngle) * Depth;
    position.y = height > Attribute.HeightLimit ? Attribute.HeightLimit : target.y + height;
    PlaceInRoot(position, GetLookAtPosition(target));
    // Looking straight down at a point leaves the heading open, so the rotation is set explicitly,
    // after PlaceInRoot has placed the camera.
    if (looksDown) CachedTransform->SetLocalRotation(Turn({90, HorizontalAngle, 0}));
}

void ColosseumCameraControl::OnUpdate()
{
    // Counted down before the check of IsMove, so that the pause after a pinch also ends while the
    // camera stands still.
    PinchedDuration = std::max(0.0f, PinchedDuration - gameObject->GetScene().time.realDelta);
    if (!IsMove) return;

    const bool isPushed = IsDragging || MomentumScrollDuration > 0;
    if (!isPushed) target = Lerp(target, CameraTargetMoveTo, ShareOfFrame(Attribute.PositionLerpSpeed));
    if (isPushed && !IsDragging) UpdateMomentumScroll();
    if (MovableRange != Vec2(0)) {
        target.x = glm::clamp(target.x, -MovableRange.x, MovableRange.x);
        target.z = glm::clamp(target.z, -MovableRange.y, MovableRange.y);
    }
    // Copied after the clamping, so the easing starts from a point within the map. `isPushed` was
    // determined before the glide's time was reduced, so its last frame is copied too.
    if (isPushed) CameraTargetMoveTo = target;
    InitializeCameraPosition();
}

void ColosseumCameraControl::UpdateMomentumScroll()
{
    constexpr float friction = 0.11f;
    // With the default speed of 3, the factor is 0.89 * 3 = 2.67.
    target += Glide(MomentumScrollDelta, friction, FrameSeconds()) * ((1 - friction) * inertialMovementSpeed);
    MomentumScrollDuration -= FramesIn(FrameSeconds()) * gameObject->GetScene().time.fixedDelta;
}

void ColosseumCameraControl::AttachInputControlEvent()
{
    using Self = ColosseumCameraControl;
    // Prevents the handlers from being added twice when this is called again after the
    // constructor's call.
    DetachInputControlEvent();
    InputControl& input = InputControl::makeInstance();
    input.ScreenPressed.Add<&Self::OnPressed>(*this);
    input.ScreenDragged.Add<&Self::OnDragged>(*this);
    input.ScreenDragEnd.Add<&Self::OnDragEnd>(*this);
    input.ScreenPinched.Add<&Self::OnPinched>(*this);
    input.ScreenScrolled.Add<&Self::OnScrolled>(*this);
}

void ColosseumCameraControl::DetachInputControlEvent()
{
    const auto leave = [this](auto&... events) { (events.RemoveAll(*this), ...); };
    if (InputControl* input = InputControl::GetInstance())
        leave(input->ScreenPressed, input->ScreenDragged, input->ScreenDragEnd, input->ScreenPinched,
            input->ScreenScrolled);
}

void ColosseumCameraControl::OnPressed(SceneObject* ui, bool pressed, Vec2)
{
    // A press on the map stops the glide, as if the finger held the map; a press on the interface
    // lets it go on.
    if (!ui && pressed && TakesInput()) MomentumScrollDuration = 0;
}

void ColosseumCameraControl::OnDragged(SceneObject* startUi, SceneObject*, Vec2 delta, Vec2)
{
    if (startUi || !TakesInput() || PinchedDuration > 0 || !MainCamera) return;
    IsDragging = true;
    // Measured in halves of the screen's height, so that a drag moves the view equally far on all screens.
    const Vec2 way = -delta * 2.0f / MainCamera->PixelSize().y;
    // Turned by the view's heading, so that a drag follows the finger from either side. The way
    // grows with the depth: at depth 8 it is twice that at depth 4.
    const Vec3 move = TurnAbout(upAxis, HorizontalAngle) * Vec3(way.x, 0, way.y * horizontalLongitudinalSpeedRatio) *
                      (Depth / 4 * Attribute.HorizontalMoveSpeedRatio);
    target += move;
    const Vec3 speed = DragSpeed(move, FrameSeconds());
    // Compares the squared speed: a threshold of 0.04 is passed above a speed of 0.2. Slower drags
    // move the target but leave the glide and its frame number untouched.
    if (glm::dot(speed, speed) <= Attribute.MomentumScrollThreshold) return;
    LastDraggedFrameCount = gameObject->GetScene().time.frame;
    MomentumScrollDelta = speed * Attribute.MoveLerpSpeed;
    MomentumScrollDuration = Lerp(Attribute.MomentumScrollDurationMin, Attribute.MomentumScrollDurationMax,
        glm::length(speed) * Attribute.MomentumScrollThreshold);
}

void ColosseumCameraControl::OnDragEnd()
{
    IsDragging = false;
    firstPinchedDistance.reset();
    // The glide needs a recent fast drag: after one in frame 100, letting go in frame 102 keeps
    // it, and in frame 103 stops it.
    if (gameObject->GetScene().time.frame - LastDraggedFrameCount > 2 || PinchedDuration > 0)
        MomentumScrollDuration = 0;
}

/// Keeps zooming for as long as the fingers are further apart, or closer together, than when the pinch began.
void ColosseumCameraControl::OnPinched(SceneObject*, Vec2 first, Vec2 second)
{
    if (!TakesInput()) return;
    // Renewed by each pinch event. For 0.3 seconds after the last one, drags are ignored, so a
    // finger that is lifted later doesn't shift the view.
    PinchedDuration = 0.3f;
    const float distance = glm::distance(first, second);
    if (!firstPinchedDistance) firstPinchedDistance = distance;
    // Fingers 60 further apart than at the start zoom by 0.6 with every event. The starting
    // distance is kept until OnDragEnd clears it.
    Zoom((distance - *firstPinchedDistance) * 0.01f);
}

void ColosseumCameraControl::OnScrolled(SceneObject*, float amount)
{
    if (TakesInput()) Zoom(amount);
}

void ColosseumCameraControl::Zoom(float amount)
{
    UpdateCameraDistance(amount);
    UpdateCameraFOV(amount);
}

} // namespace yondel
