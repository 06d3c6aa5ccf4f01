/*
 * Moves a camera over the board's model and turns taps into requests for slots. The input handlers
 * shift the looked-at object and set the zoom to reach, while OnUpdate eases the field of view,
 * brings the object back within its limits and places the camera behind it. SetUp supplies the
 * camera and the object; without them, a tap, a drag or an update has no effect. Input arrives
 * once AttachInputControlEvent has been called.
 */
#include "items/equipment/board/equipment_board_camera_component.h"

#include "core/easing.h"
#include "core/names.h"
#include "input_sound/input/input_control.h"
#include "items/equipment/board/ui_equipment_board.h"
#include "items/equipment/board/ui_equipment_board_info.h"
#include "items/equipment/worn_equipment.h"
#include "masterdata/helpers/translated.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"

namespace yondel {
namespace {

using BoardCamera = EquipmentBoardCameraComponent;
constexpr auto infoPanel = WindowIndex::EquipmentBoardInfo;

bool TakesTouchesItself(const SceneObject* touched)
{
    // A button or a drag forwarder under the finger handles the touch, so the board must not react
    // to it as well.
    return touched && (touched->Get<UIButton>() || touched->Get<UIDragForwarder>());
}

} // namespace

void BoardCamera::SetUp(Camera& viewCamera, SceneObject& lookedAt, Shared<EquipmentInventoryInfo> equipment)
{
    ViewCamera = &viewCamera;
    cameraTargetObject = &lookedAt;
    EquipInfo = std::move(equipment);
    Depth = 8;
    // Both values are set together, so the view starts at 30 degrees instead of zooming there.
    viewCamera.fieldOfView = FieldOfViewSetTo = 30;
    viewCamera.transform.SetLocalPosition({0, 40, 0});
    viewCamera.transform.SetLocalAngles({90, -90, 0});
}

void BoardCamera::AttachInputControlEvent()
{
    // Detaching first keeps a second call from registering the handlers twice, which would double
    // each drag step.
    DetachInputControlEvent();
    InputControl& input = InputControl::makeInstance();
    input.ScreenPressed.Add<&BoardCamera::OnPressed>(*this);
    input.ScreenDragged.Add(*this, [this](SceneObject* start, SceneObject*, Vec2, Vec2 at) { OnDragged(start, at); });
    input.ScreenDragEnd.Add<&BoardCamera::OnDragEnd>(*this);
    input.ScreenPinched.Add(*this, [this](SceneObject*, Vec2 a, Vec2 b) { OnPinched(glm::distance(a, b)); });
    input.ScreenScrolled.Add(*this, [this](SceneObject*, float amount) { UpdateCameraFOV(amount); });
}

void BoardCamera::DetachInputControlEvent()
{
    InputControl& input = InputControl::makeInstance();
    const auto detach = [this](auto&... events) { (events.RemoveAll(*this), ...); };
    detach(input.ScreenPressed, input.ScreenDragged, input.ScreenDragEnd, input.ScreenPinched, input.ScreenScrolled);
}

void BoardCamera::OnPressed(SceneObject* touched, bool isDown, Vec2 point)
{
    constexpr std::string_view prefix = "Slot_";
    // The press down just stores where a drag would begin; a slot is picked on release.
    if (isDown) PressStartPosition = point;
    if (isDown || !ViewCamera || TakesTouchesItself(touched) ||
        WindowManager::IsActiveWindow(WindowIndex::ChatWindow) ||
        WindowManager::IsActiveWindow(WindowIndex::EquipmentBoardConfirmDialog))
        return;
    const Ray ray = ViewCamera->RayThrough(point);
    const auto hit =
        object.GetScene().Service<Physics>().Ray(ray.from, ray.direction, endless, LayerUtility::UiModel.Mask);
    if (!hit) return;
    // A hit on something other than a slot also clears the pick, so KeepInfoOpen fills the panel
    // with the equipment when it next opens it. A ray that hits nothing leaves the pick as it was.
    SlotCode = 0;
    const std::string& name = hit->collider->object.name;
    if (name.find(prefix) == std::string::npos) return;
    if (const auto code = Parse<std::uint32_t>(Replace(name, prefix, ""))) Pick(*code);
}

void BoardCamera::Pick(std::uint32_t code)
{
    auto* panel = WindowManager::GetWindow<UIEquipmentBoardInfo>(infoPanel);
    auto* board = WindowManager::GetWindow<UIEquipmentBoard>();
    const auto* slot = EquipInfo->equipmentBoardInfo->GetEquipmentBoardSlotInfo(code);
    if (!slot) return;
    if (slot->open) {
        if (panel) panel->Setup(EquipInfo);
        if (code != EquipmentBoardSlotInfo::center)
            CommonDialogManager::Open_Ok(Translated("既に強化済みのスロットです"));
    } else if (const auto wearer = EquipInfo->CharacterInfo(); wearer && panel && board) {
        SlotCode = code;
        board->SendEquipmentBoardRequest(
            code, true, OrEmpty(EquipmentCampaignFor(*wearer, CampaignType::RuneBoard)).Code);
    }
}

void BoardCamera::OnDragged(SceneObject* start, Vec2 point)
{
    constexpr float HorizontalMoveSpeedRatio = 6;
    if (!cameraTargetObject || TakesTouchesItself(start)) return;
    IsDragging = true;
    // While the panel is open, a drag step closes it and stores no position. The first step that
    // moves the view is therefore measured from where the press began.
    if (WindowManager::IsActiveWindow(infoPanel)) return WindowManager::Close(infoPanel);
    // The factor grows with the depth, so a distant view moves faster. At depth 8 it is 8 / 4 * 6
    // = 12: a step of 10 to the right moves the object by -120 along z.
    const Vec2 way = (point - LastDragPosition.value_or(PressStartPosition)) * (Depth / 4 * HorizontalMoveSpeedRatio);
    LastDragPosition = point;
    Transform& target = cameraTargetObject->transform;
    target.SetPosition(target.Position() + Vec3(way.y, 0, -way.x));
}

void BoardCamera::OnDragEnd()
{
    // Without this reset, the first step of the next gesture would jump by the gap between the two
    // gestures.
    LastDragPosition.reset();
    LastPinchedDistance = 0;
    IsDragging = false;
}

void BoardCamera::OnPinched(float distance)
{
    const float before = std::exchange(LastPinchedDistance, distance);
    // Zero means that no pinch is under way, so the first event just gives the distance to compare
    // with. From 100 to 200 the amount is then 1, which takes the depth from 8 to 7.
    if (before == 0) return;
    const float amount = (distance - before) * 0.01f;
    Depth = std::clamp(Depth - amount, DepthMin, DepthMax);
    UpdateCameraFOV(amount);
}

void BoardCamera::UpdateCameraFOV(float amount)
{
    // The 46 degrees between the limits are spread over 14.4 units of depth, about 3.19 degrees
    // for each. Scrolling comes here directly and leaves the depth alone.
    constexpr float degreesPerDepth = (FieldOfViewMax - FieldOfViewMin) / (DepthMax - DepthMin);
    if (ViewCamera)
        FieldOfViewSetTo =
            std::clamp(ViewCamera->fieldOfView - degreesPerDepth * amount, FieldOfViewMin, FieldOfViewMax);
}

void BoardCamera::OnUpdate()
{
    constexpr float ZoomLerpSpeed = 0.88f;
    if (!cameraTargetObject || !ViewCamera) return;
    KeepInfoOpen();
    ViewCamera->fieldOfView =
        Lerp<float>(ViewCamera->fieldOfView, FieldOfViewSetTo, ShareIn(object.GetScene().time.delta, ZoomLerpSpeed));
    UpdatePosition();
}

void BoardCamera::KeepInfoOpen()
{
    // The panel stays closed during a drag and comes back in the first update after it.
    if (IsDragging || WindowManager::IsActiveWindow(infoPanel)) return;
    WindowManager::CreateAndOpen<UIEquipmentBoardInfo>(WhileAlive(*this, [this](UIEquipmentBoardInfo& panel) {
        panel.SetMaxLevelLabel(static_cast<std::uint32_t>(OrEmpty(EquipInfo->Data()).enhance->maxLv));
        if (SlotCode == 0) panel.Setup(EquipInfo);
    }));
}

// The player can drag the view beyond its limits; it then glides back.
void BoardCamera::UpdatePosition()
{
    constexpr float PositionLerpSpeed = 0.05f;
    Transform& target = cameraTargetObject->transform;
    const Vec3 point = target.Position();
    // During a drag the object may leave the limits, and just the nearest allowed point is
    // remembered. If z is -120, the object glides back to -29.4 after the drag.
    if (IsDragging)
        CameraTargetMoveTo = {std::clamp(point.x, -40.6f, 41.6f), point.y, std::clamp(point.z, -29.4f, 45.4f)};
    else
        target.SetPosition(Lerp(point, CameraTargetMoveTo, ShareIn(object.GetScene().time.delta, PositionLerpSpeed)));
    transform.SetPosition(target.Position() - forwardAxis * Depth);
}

void BoardCamera::OnDisable() { WindowManager::Close({infoPanel, WindowIndex::EquipmentBoardConfirmDialog}); }

} // namespace yondel
