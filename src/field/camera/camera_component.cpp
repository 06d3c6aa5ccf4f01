/*
 * Chooses the control that moves the main camera, and passes targets, contacts and frame updates
 * on to it. A map's settings decide the type: the field control is made once and reused, and the
 * others are made anew. During an event scene the chosen control is put aside in
 * BeforeEventControl, while the scene's own control stays in use. The root component switches
 * between the normal and the event camera objects, and leaves at most one of them active.
 */
#include "field/camera/camera_component.h"

#include "battle/camera/battle_camera_control.h"
#include "core/object_helpers.h"
#include "field/camera/field_camera_control.h"
#include "field/camera/rail_camera_control.h"
#include "field/map/block_manager.h"
#include "masterdata/helpers/world_table_helper.h"
#include "story/event_scenes/event_scene_camera_control.h"
#include "yondel/battle/camera/yondel_battle_camera_control.h"

namespace yondel {

using ControlType = CameraAttributeHolder::CameraControlType;

void CameraComponent::AttachCameraControl(CameraAttributeHolder attr)
{
    const bool isInEvent = GetCameraControl<EventSceneCameraControl>() != nullptr;
    if (attr.IsBattleMode && !isInEvent) attr.ControlType = ControlType::Battle;
    if (isInEvent) {
        Control->LoadCameraData(attr);
    } else {
        // The field control is excluded first: FieldControl owns it too, so its count is always at
        // least 2, and it must outlive the map. For another control, a count of 1 means that
        // nobody else needs it, so it is finalized.
        if (Control != FieldControl && Control.use_count() > 1)
            Control = nullptr; // isn't detached: an event scene still holds this control, and will restore it
        else if (Control != FieldControl)
            DetachCameraControl();
        // The field control isn't finalized, so its input and collider must be detached by hand,
        // or it would go on reacting beside the new control.
        if (FieldControl && attr.ControlType != ControlType::Field) {
            FieldControl->DetachInputControlEvent();
            FieldControl->DetachCollider();
        }
    }
    // During an event scene, Control must stay the scene's own, so the new control goes where it
    // waits for the scene's end.
    auto& place = isInEvent ? BeforeEventControl : Control;
    place = ControlFor(attr.ControlType);
    place->LoadCameraData(attr);
    Stop = attr.ControlType == ControlType::Battle; // a battle's camera stands still until the fighters are loaded
}

std::shared_ptr<CameraControl> CameraComponent::ControlFor(ControlType type)
{
    // Returns before the common part below, so a rail control gets neither the collider nor the
    // input from here.
    if (type == ControlType::Rail) {
        const auto rail = std::make_shared<RailCameraControl>(object);
        if (const auto& blocks = BlockManager::GetInstance())
            rail->SetMapInfo(OrEmpty(MapTableHelper::Get(blocks->NowAreaID)));
        return rail;
    }
    std::shared_ptr<CameraControl> control;
    if (type == ControlType::Battle) {
        control = std::make_shared<BattleCameraControl>(object);
    } else if (type == ControlType::YondelBattle) {
        control = std::make_shared<YondelBattleCameraControl>(object);
    } else {
        if (!FieldControl) FieldControl = std::make_shared<FieldCameraControl>(object);
        control = FieldControl;
    }
    // Control still holds the old value here, because the caller assigns the result later. The two
    // are equal when the field control is in use and stays so: it is attached already, and
    // attaching it again would double its input.
    if (control != Control) {
        control->AttachCollider(cameraCollider.Get());
        if (type != ControlType::Battle) control->AttachInputControlEvent(); // battles attach the input themselves
    }
    return control;
}

void CameraComponent::DetachCameraControl()
{
    // Emptied before finalizing, so code that runs meanwhile finds no control, and a second call
    // does nothing.
    if (const auto control = std::exchange(Control, nullptr)) control->FinalizeCameraControl();
}

void CameraComponent::SetTargetObject(SceneObject* target)
{
    if (Control) Control->SetTargetObject(target);
}

void CameraComponent::SetDirectAttribute(const CameraDirectAttributeHolder& attr)
{
    if (Control) Control->DirectCameraData = attr;
}

void CameraComponent::SetTargetOffset(Vec3 offset)
{
    if (Control) Control->CameraTargetPositionOffset = offset;
}

Vec3 CameraComponent::GetCameraTargetPosition() const { return Control ? Control->GetCameraTargetPosition() : Vec3(0); }

void CameraComponent::AttachSecondaryTargetObject(SceneObject& target)
{
    if (Control && !Control->SecondaryTargetObject) Control->SecondaryTargetObject = &target;
}

void CameraComponent::DetachSecondaryTargetObject(const SceneObject& target)
{
    // An object whose attachment was ignored, because another one held the place, can't remove
    // that other one.
    if (Control && Control->SecondaryTargetObject == &target) DetachForceSecondaryTargetObject();
}

void CameraComponent::DetachForceSecondaryTargetObject()
{
    if (Control) Control->SecondaryTargetObject = nullptr;
}

void CameraComponent::StopCameraAnimation(const std::string& clipName)
{
    // The cast gives null for any other control, so OnDisable can call this whatever control is in
    // use.
    if (auto* battle = GetCameraControl<BattleCameraControl>()) battle->StopCameraAnimation(clipName);
}

void CameraComponent::OnLateUpdate()
{
    // The local copy keeps the control alive if its own update replaces Control.
    if (const auto control = Control; control && !Stop) control->OnUpdate();
}

void CameraComponent::OnContactEnter(Collider& other)
{
    if (Control) Control->OnContactEnter(other);
}

void CameraComponent::OnContactStay(Collider& other)
{
    if (Control) Control->OnContactStay(other);
}

void CameraComponent::OnContactExit(Collider& other)
{
    if (Control) Control->OnContactExit(other);
}

EventCameraComponent* CameraRootComponent::EventCameraRoot() const
{
    // Null if either the object or its component is missing, so SwitchEventCamera can test for
    // both at once.
    return eventCameraRoot ? eventCameraRoot->Get<EventCameraComponent>() : nullptr;
}

void CameraRootComponent::Activate()
{
    if (NormalCameraRoot) NormalCameraRoot->object.SetActive(true);
    if (eventCameraRoot) eventCameraRoot->SetActive(false);
}

void CameraRootComponent::Deactivate()
{
    if (NormalCameraRoot) NormalCameraRoot->object.SetActive(false);
    if (eventCameraRoot) eventCameraRoot->SetActive(false);
}

void CameraRootComponent::SwitchEventCamera(bool isSwitch)
{
    // Without both cameras nothing is switched, since turning one off could leave no camera
    // active.
    if (!NormalCameraRoot || !EventCameraRoot()) return;
    NormalCameraRoot->object.SetActive(!isSwitch);
    SetActiveForChildren(&NormalCameraRoot->object, !isSwitch);
    eventCameraRoot->SetActive(isSwitch);
    SetActiveForChildren(eventCameraRoot, isSwitch);
    if (isSwitch) EventCameraRoot()->SyncMainCamera(*NormalCameraRoot);
}

} // namespace yondel
