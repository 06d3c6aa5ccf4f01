/*
 * Turns touches into walking and steering. A tap is cast as a ray into the map and leads to a
 * character, a warp post or a point on the ground. A drag passes through two stages: the press
 * sets `finger`, and leaving the dead zone creates `steering`, which Update turns into a new move
 * request at a fixed interval. In photo mode the same drag moves the photo camera. The marker of a
 * destination lives until the character arrives or the marker is replaced or deleted. The
 * FieldManager methods at the end only pass calls on.
 */
#include "field/objects/manager/field_input.h"

#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/ground.h"
#include "field/objects/manager/field_notice.h"
#include "field/objects/manager/field_touches.h"
#include "field/objects/remote_object_controller.h"
#include "input_sound/input/input_control.h"
#include "menus/photo/ui_sns_photo_mode_window.h"
#include "modes/fishing/fishing_mode.h"
#include "story/cutscene_manager.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"
#include "engine/device_clock.h"
#include "engine/input/raw_input.h"
#include "engine/screen.h"
#include "engine/ui/touch.h"

namespace yondel {
namespace {

constexpr float fullSpeed = 1.25f; // speed factor of a move by tap, and the maximum of a drag
constexpr TimeSpan DOUBLE_TAP_INTERVAL_MAX{300};
constexpr const char *stopOverSetKey = "DIC_MENU_NOTIFICATION_AUTOMOVE_STOP_OVER_SET",
                     *abortKey = "DIC_MENU_NOTIFICATION_AUTOMOVE_ABORT";

// Photo mode needs drags to move its camera, so it allows them even if the setting for swipes is
// off.
bool MaySwipe() { return Config::GetGameConfig().IsSwipeFieldMove || UISnsPhotoModeWindow::IsPhotoMode(); }

int CurrentTouchId()
{
    const Touch* touch = TouchInput::Get().Current();
    return touch ? touch->id : 0;
}

void PlayOnce(int effect, Vec3 place)
{
    if (EffectRootController* effects = EffectRootController::FindEffectRoot())
        effects->CreateEffectToController({.id = effect, .pos = place});
}

/// Converts a direction on the screen, where up means `ahead`, to one in the world.
Vec3 InTheWorld(Vec2 onScreen, Vec3 ahead) { return ahead * onScreen.y + Vec3(ahead.z, 0, -ahead.x) * onScreen.x; }

/// A character's collider is on its own object, or on one two levels below it.
FieldObjectData* CharacterOf(const SceneObject& collider)
{
    if (auto* own = collider.Get<FieldObjectData>()) return own;
    const Transform* parent = collider.transform.Parent();
    return parent && parent->Parent() ? parent->Parent()->object.Get<FieldObjectData>() : nullptr;
}

// Compares addresses, so a collider on a child of the post's object doesn't count as the post.
bool IsWarpPost(const SceneObject& tapped)
{
    const auto& blocks = BlockManager::GetInstance();
    return blocks && std::ranges::any_of(blocks->ActiveEventLocationList, [&](const auto& location) {
        return location->locationType == enum_event_type::warppost && location->rectInfo.gameObj == &tapped;
    });
}

} // namespace

void FieldInput::Listen()
{
    if (!BeginHearing()) return;
    isCutscenePlaying = false;
    InputControl& screen = InputControl::makeInstance();
    // The cutscene flag is checked here and not in OnScreenTapped, so it holds back only the taps
    // that come from InputControl. Presses, drags and pinches are still handled during a cutscene.
    Hear(screen.ScreenTapped, [this](SceneObject* ui, Vec2 position) {
        if (!isCutscenePlaying) OnScreenTapped(ui, position);
    });
    Hear<&FieldInput::OnScreenPressed>(screen.ScreenPressed);
    Hear(screen.ScreenDragged, [this](SceneObject*, SceneObject*, Vec2, Vec2 position) { OnScreenDragged(position); });
    Hear<&FieldInput::OnPinched>(screen.ScreenPinched);
    if (const auto& cutscenes = CutsceneManager::GetInstance()) {
        Hear(cutscenes->StartCutsceneEvent, [this] { isCutscenePlaying = true; });
        Hear(cutscenes->EndCutsceneEvent, [this] { isCutscenePlaying = false; });
    }
}

void FieldInput::StopListening()
{
    EndHearing();
    ResetDrag(false);
}

// Taps: the player walks to a place or a character.

void FieldInput::OnScreenTapped(SceneObject* ui, Vec2 position)
{
    using namespace LayerUtility;
    if (!field.Self || !field.Self->IsEnable) return;
    if (field.IsInFishingMode) {
        if (!ui) FishingMode::OnTapInFishMode(position);
        return;
    }
    if (IsDirectMove() || UISnsPhotoModeWindow::IsPhotoMode()) return;
    // Comes before the check of `ui`, so that a tap on a window resets the idle time too.
    field.ResetIdleTime();
    const engine::Camera* camera = CameraUtil::FindMainCamera();
    if (ui || !camera) return;
    const auto hit = BlockManager::MoveRaycast(
        *field.Self, field.Self->Position(), camera->RayThrough(position), endless, Enemy.Mask | Friend.Mask);
    if (!hit) return;
    SceneObject* tapped = hit->collider ? &hit->collider->object : nullptr;
    if (tapped && (tapped->layer == Enemy.Layer || tapped->layer == Friend.Layer))
        TapObject(*tapped, hit->point);
    else if (Config::GetGameConfig().IsPcTapMove)
        TapGround(hit->point, hit->firstHitPoint);
}

// If the two points differ, an extra effect marks the first hit, while the walk and the marker use
// `point`.
void FieldInput::TapGround(Vec3 point, Vec3 firstHitPoint)
{
    if (!Near(point, firstHitPoint)) PlayOnce(EffectID::FieldMoveRayGuard, firstHitPoint);
    const auto path = AutoMoveModel::Get().IsAutoMoving() ? ChangeAutoMove(point) : std::vector{point};
    if (path.empty()) return;
    // The request goes first, because ShowMarker does nothing for a character that has arrived.
    field.SendObjectMoveRequest(*field.Self, path, fullSpeed);
    ShowMarker(point);
    PlayOnce(EffectID::FieldMoveTargetInstance, point);
}

// One tap sets a stopover, and a second within 300 ms aborts the automatic walk. After a tap at
// 1000 ms, one at 1200 ms aborts, while one at 1400 ms asks for another route and starts a new
// interval. An empty result means that no route was found, and TapGround then sends no request.
// After an abort the path is just the tapped point.
std::vector<Vec3> FieldInput::ChangeAutoMove(Vec3 point)
{
    AutoMoveModel& model = AutoMoveModel::Get();
    if (!stopOverTapTime || DeviceUptime() - *stopOverTapTime > DOUBLE_TAP_INTERVAL_MAX) {
        stopOverTapTime = DeviceUptime();
        const bool isOnAWay = model.RequestRouteChange(point);
        RenewFieldNotice(isOnAWay ? stopOverSetKey : "DIC_MENU_NOTIFICATION_AUTOMOVE_ROUTE_NOT_FOUND");
        return isOnAWay ? model.PointList : std::vector<Vec3>();
    }
    model.Clear(true);
    model.SetAutoQuestId(std::nullopt);
    model.CancelHabitatAutoMove();
    RemoveFieldNotice(stopOverSetKey);
    AddFieldNotice(abortKey);
    if (const auto& autopilot = AutopilotManager::GetInstance(); autopilot && autopilot->IsAutopilotActive())
        autopilot->DeactivateAutopilot();
    return {point};
}

void FieldInput::TapObject(SceneObject& tapped, Vec3 point)
{
    FieldObjectData* character = CharacterOf(tapped);
    if (!character || !character->IsYondel()) DeleteMarker();
    if (character)
        return tapped.layer == LayerUtility::Enemy.Layer ? field.touches->Approach(*character)
                                                         : field.touches->Greet(*character);
    const bool isPost = IsWarpPost(tapped);
    // For a post the goal is its own position, not the point where the ray met it.
    AutoMoveModel::Get().RequestAutoMove(isPost ? tapped.transform.Position() : point, false);
    if (isPost) field.OnFocusedYondelPost();
}

// Deleting the old marker first leaves one marker and one subscription to onMoveArrived, however
// often the destination changes.
void FieldInput::ShowMarker(Vec3 point)
{
    DeleteMarker();
    EffectRootController* effects = EffectRootController::FindEffectRoot();
    if (!effects || !field.Self || !field.Self->RemoteCtrl || field.Self->RemoteCtrl->isArrived()) return;
    effects->CreateEffectToController(
        {.id = EffectID::FieldMoveTargetMarker, .loop = true, .pos = point}, marker.Expect());
    field.Self->RemoteCtrl->onMoveArrived.Add<&FieldInput::DeleteMarker>(*this);
}

void FieldInput::DeleteMarker()
{
    marker.Release();
    if (field.Self && field.Self->RemoteCtrl) field.Self->RemoteCtrl->onMoveArrived.RemoveAll(*this);
}

// Drags: the player steers the character.

bool FieldInput::IsOwnTouch() const { return finger && finger->id == CurrentTouchId(); }

bool FieldInput::EntersPhotoMode(const SceneObject* ui) const
{
    const auto& scene = FieldScene::GetInstance();
    const auto fingers = std::ssize(Scene::Current().Service<RawInput>().Touches());
    return !ui && Config::GetGameConfig().IsThreePointPhoto && fingers == field.ManagerInfo.PhotoModeTouchCount &&
           !WindowManager::IsActivedMenu() && !UIDrama::IsDramaModeAndUIActived() &&
           !WindowManager::IsActiveWindow(WindowIndex::TutorialFieldMenu) && !(scene && scene->IsOnLoginProcess) &&
           !field.IsInFishingMode;
}

void FieldInput::OnScreenPressed(SceneObject* ui, bool pressed, Vec2 position)
{
    // Lifting the finger always ends the steering, even if a window has opened meanwhile.
    if (!pressed && IsOwnTouch()) ResetDrag(true);
    if (EntersPhotoMode(ui)) return UISnsPhotoModeWindow::EnterPhotoMode();
    if (!MaySwipe() || WindowManager::IsActiveWindow(WindowIndex::FishingWindow)) return;
    // The first finger to come down on the left half steers; on a screen 1920 wide that means x
    // below 960. Its id is kept to tell it from other fingers.
    if (pressed && !ui && !finger && position.x < ScreenSize().x / 2) finger = Finger{CurrentTouchId(), position};
}

// The drag gives a direction and a strength from 0 to 1, and the power is capped at 1.25. If
// DirectMoveInputAreaMax were 200 and the coefficient 2, a drag of 100 would give strength 0.5 and
// power 1, and one of 200 would give power 1.25 instead of 2.
void FieldInput::OnScreenDragged(Vec2 position)
{
    if (!MaySwipe() || !IsOwnTouch()) return;
    const AttachFieldManagerInfo& tuning = field.ManagerInfo;
    const Vec2 way = position - finger->start;
    const float strength = std::min(glm::length(way) / tuning.DirectMoveInputAreaMax, 1.0f);
    field.OnDirectMove(false, finger->start, Normalized(way), strength);
    // Back in the dead zone the steering ends but the finger stays, so the same drag can start it
    // again.
    if (glm::length(way) < tuning.DirectMovePlayAreaSize) return StopSteering();
    // An existing steering is changed in place, which keeps its timer and last view. A new one
    // starts with a timer of 0, so the next Update moves at once.
    if (!steering) steering = Steering{};
    steering->direction = Normalized(way);
    steering->power = std::min(strength * GameSettingsHelper::FieldDirectMovePowerCoef, fullSpeed);
}

/// A second finger means that the player turns or zooms the camera, unless the first one is steering already.
void FieldInput::OnPinched()
{
    if (finger && !steering) return ResetDrag(false);
    if (const Touch* touch = TouchInput::Get().Current(); touch && steering) OnScreenDragged(touch->position);
}

// StopSteering has to run before the resets, since it does nothing once `steering` is empty.
void FieldInput::ResetDrag(bool isStop)
{
    if (isStop) StopSteering();
    steering.reset();
    finger.reset();
    field.OnDirectMove(true, Vec2(0), Vec2(0), 0);
}

void FieldInput::Update(float delta)
{
    if (!finger || !MaySwipe()) return;
    if (WindowManager::IsActivedMenu() && !UISnsPhotoModeWindow::IsPhotoMode()) ResetDrag(false);
    if (!steering) return;
    field.ResetIdleTime();
    steering->untilNextMove -= delta;
    if (steering->untilNextMove > 0) return;
    steering->untilNextMove = field.ManagerInfo.DirectMoveUpdateInterval;
    Steer();
}

void FieldInput::Steer()
{
    const Camera* camera = CameraUtil::FindMainCamera();
    if (!camera || !field.Self || !field.Self->IsEnable) return;
    if (SceneObject* photoCamera = UISnsPhotoModeWindow::IsPhotoMode() ? UISnsPhotoModeWindow::ObjSnsCamera() : nullptr)
        return PhotoMove(*photoCamera, camera->transform.Forward());

    const Vec3 place = field.Self->Position(), view = Normalized(Horizontal(place - camera->transform.Position()));
    Vec2 direction = steering->direction;
    // When the character runs towards the camera and passes it, the view flips and the same drag
    // would send it back. Say the drag is (0, -1) and the view (0, 0, 1): it walks along (0, 0,
    // -1). Once past, the view is (0, 0, -1), the dot product is negative, and the mirrored y of 1
    // gives (0, 0, -1) again. Dragging up ends the mirroring. The last view starts as zero, so the
    // first step can't trigger it.
    if (glm::dot(view, std::exchange(steering->lastView, view)) < 0)
        steering->isMirrored = !steering->isMirrored;
    else if (direction.y > 0)
        steering->isMirrored = false;
    if (steering->isMirrored) direction.y = std::abs(direction.y);
    const float power = steering->power;

    if (AutoMoveModel::Get().IsAutoMoving()) {
        field.SelfMoveStop(false);
        AddFieldNotice(abortKey);
    }
    AutoMoveModel::Get().CancelHabitatAutoMove();
    // The goal lies DirectMoveRange away and is renewed at each interval, so it moves along with
    // the character.
    field.SendObjectMoveRequest(
        *field.Self, {place + InTheWorld(direction, view) * field.ManagerInfo.DirectMoveRange}, power);
}

/// Ends the steering: the character takes a last step to the ground just ahead.
void FieldInput::StopSteering()
{
    if (!std::exchange(steering, std::nullopt)) return;
    if (!field.Self || !field.Self->IsEnable || UISnsPhotoModeWindow::IsPhotoMode()) return;
    SelfPlayerFieldData& self = *field.Self;
    // The ray runs from the head towards the foot level one step ahead, and 1.4 times as far. With
    // a height of 2 and a step of 1, that point is 2.24 away and the ray 3.13 long, so it finds
    // ground down to 0.8 below the feet.
    const Vec3 head = self.Position() + upAxis * self.Height, ahead = self.Position() + self.transform.Forward();
    constexpr float leeway = 1.4f; // for a gentle slope or a low step
    const auto hit = BlockManager::MoveRaycast(
        self, self.Position(), {head, Normalized(ahead - head)}, glm::distance(head, ahead) * leeway);
    if (AutoMoveModel::Get().IsAutoMoving()) field.SelfMoveStop(false);
    // At the edge of a cliff or of the map there is no ground just ahead, and the last destination is far beyond the
    // edge, so the character must stop.
    field.SendObjectMoveRequest(self, {hit ? hit->point : self.Position()}, fullSpeed);
}

// Moves the camera one step per interval, not per frame. A sphere dropped from above the new place
// finds the ground there. If the step isn't free, the camera is shifted by a share of the step in
// the other direction, so it doesn't stick to an obstacle.
void FieldInput::PhotoMove(SceneObject& photoCamera, Vec3 cameraForward)
{
    const AttachFieldManagerInfo& tuning = field.ManagerInfo;
    const auto cast = [&](Vec3 from, Vec3 direction, float length) {
        return PhysicsOf(photoCamera.GetScene())
            .Sphere(from, tuning.PhotoModeMoveCollision, direction, length, LayerUtility::MapCollision);
    };
    const Vec3 place = photoCamera.transform.Position();
    const Vec3 step =
        InTheWorld(steering->direction, Horizontal(cameraForward)) * (steering->power * tuning.PhotoModeMoveSpeed);
    const auto ground = cast(place + step + upAxis * tuning.PhotoModeMoveHeight, -upAxis, endless);
    // `ground` must be tested first, as the other two conditions read its point.
    // PhotoModeMoveLength is compared with a squared distance, so 25 would allow 5 units.
    const bool isFree = ground &&
                        SquaredDistance(field.Self->Position(), ground->point) <= tuning.PhotoModeMoveLength &&
                        !cast({place.x, ground->point.y + 0.1f, place.z}, Normalized(step), glm::length(step));
    photoCamera.transform.SetPosition(isFree ? ground->point : place - step * tuning.PhotoModeMoveBack);
}

void FieldManager::InitializeInteractive() { input->Listen(); }
void FieldManager::FinalizeInteractive() { input->StopListening(); }
void FieldManager::OnScreenTapped(SceneObject* ui, Vec2 position) { input->OnScreenTapped(ui, position); }
void FieldManager::ResetDraggedMoveInfo(bool isStop) { input->ResetDrag(isStop); }
bool FieldManager::IsDirectMove() const { return input->IsDirectMove(); }
void FieldManager::ShowMoveTargetMarkerEffect(Vec3 point) { input->ShowMarker(point); }
void FieldManager::DeleteMoveTargetMarkerEffect() { input->DeleteMarker(); }

} // namespace yondel
