/*
 * Lets the player move a part between bones, turn it in steps or tap a new place for it. It never
 * touches the part itself: positions and angles leave through the two callbacks. Begin gathers the
 * bones and marks them, and End undoes this. Button presses only change a target rotation, which
 * the frame update then approaches.
 */
#include "yondel/lobby/loadout/part_placement.h"

#include "core/easing.h"
#include "core/names.h"
#include "core/ui_utility.h"
#include "input_sound/input/input_control.h"
#include "ui/widgets.h"
#include "yondel/lobby/loadout/loadout_yondel.h"

#include "engine/physics/physics.h"

namespace yondel {

using Placement = UIYondelBattlePartPlacement;

void Placement::OnCreate()
{
    axes.Connect(*this, axisTypeButtons, [this](Axis axis) {
        // The index of a button group is the axis it turns: choosing Y shows entry 1 and hides the
        // others.
        for (std::size_t i = 0; i < rotationButtons.size(); ++i)
            UIUtility::SetActive(rotationButtons[i], Axis(i) == axis);
    });
}

void Placement::Begin(const UIYondelBattleEquipLoadCharacter& yondel, Camera& viewCamera, Vec3 rotation)
{
    // Drops the marks and bones of an earlier yondel and leaves manual mode, so Begin can be
    // called again without End.
    End();
    UIUtility::SetActive(&object, true);
    camera = &viewCamera;
    // Both are set, so that nothing turns until a button is pressed.
    targetViewPartRotation = currentViewPartRotation = rotation;
    for (const auto& [mount, bone] : yondel.BonePosDict) {
        if (int(mount) < firstTouchPoint || !bone) continue;
        bones[int(mount)] = bone;
        UIYondelBattleTouchPoint& point = defaultTouchPointTemplate.Make(&touchPointRoot->transform);
        point.TargetObject = bone;
        point.TargetCamera = camera;
        touchPoints.emplace_back(&point.object);
    }
    axes.Select(Axis::Y);
    ShowDefaultSlotPosPoint(true);
}

void Placement::End()
{
    // Must come before the marks are deleted, as it shows them again. It also stops listening for
    // taps.
    if (isManualPartEditModeOn) ActiveManualEditorMode(false);
    UIUtility::DeleteObjects(touchPoints);
    bones.clear();
    UIUtility::SetActive(&object, false);
}

void Placement::ActiveManualEditorMode(bool open)
{
    isManualPartEditModeOn = open;
    auto& tapped = InputControl::makeInstance().ScreenTapped;
    // Removed in both cases, so that opening twice can't make one tap count twice.
    tapped.RemoveAll(*this);
    if (open) {
        tapped.Add<&Placement::OnTapped>(*this);
        targetViewPartRotation = currentViewPartRotation = forwardAxis;
        // Reported here because the frame update stays silent while both rotations are equal.
        SafeInvoke(onRerotateViewPart, currentViewPartRotation);
    }
    UIUtility::SetActive(manualEditModeTapArea, open);
    UIUtility::SetActive(manualMark, open);
    ShowDefaultSlotPosPoint(!open);
}

void Placement::ShowDefaultSlotPosPoint(bool open)
{
    // From 13, the next step gives 14, which wraps to 4, the first touch point.
    currentTouchPointSlotPos = lastTouchPoint;
    UIUtility::SetActive(defaultTouchPointBtnRootObj, open);
    UIUtility::SetActiveObjects(touchPoints, open);
}

void Placement::GoToTouchPoint(int slotPos)
{
    currentTouchPointSlotPos = slotPos > lastTouchPoint    ? firstTouchPoint
                               : slotPos < firstTouchPoint ? lastTouchPoint
                                                           : slotPos;
    // If the model lacks this bone, the part stays put, but the next press goes on from here.
    if (const auto& bone = bones[currentTouchPointSlotPos]) SafeInvoke(onRepositionViewPart, bone->Position());
}

void Placement::TurnPart(Vec3 axis)
{
    // Presses add up even during a turn: three at 15 degrees move the target by 45.
    targetViewPartRotation += axis * float(viewPartRoationRange);
    viewPartRotationTimeStep = 0;
}

void Placement::OnUpdate()
{
    if (currentViewPartRotation == targetViewPartRotation) return;
    const float seconds = object.GetScene().time.delta;
    currentViewPartRotation =
        Lerp(currentViewPartRotation, targetViewPartRotation, ShareIn(seconds, viewPartRotationTimeStep));
    // Starts at 0 after a press and grows by the speed per second. At 0.5, it reaches its limit of
    // 1 after two seconds.
    viewPartRotationTimeStep = std::min(viewPartRotationTimeStep + viewPartRotationSpeed * seconds, 1.0f);
    SafeInvoke(onRerotateViewPart, currentViewPartRotation);
}

void Placement::OnTapped(SceneObject* touched, Vec2 screenPos)
{
    if (!touched || touched != manualEditModeTapArea.Get() || !camera) return;
    const Ray ray = camera->RayThrough(screenPos);
    // A tap that misses the model changes nothing.
    if (const auto hit = PhysicsOf(object.GetScene()).Ray(ray.from, ray.direction, endless, LayerUtility::UiModel.Mask))
        SafeInvoke(onRepositionViewPart, hit->point);
}

} // namespace yondel
