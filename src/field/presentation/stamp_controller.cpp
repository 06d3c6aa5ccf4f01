/*
 * Animates the local scale of an object between its size at creation and a multiple of it.
 * Starting or ending a selection stores a `change`, which OnUpdate plays and then drops.
 * ResetScale cancels it and restores the size at once.
 */
#include "field/presentation/stamp_controller.h"

#include "core/ui_utility.h"

#include "engine/scene.h"

namespace yondel {

void ScaleChanger::StartChangeScale()
{
    if (initial) change = Change{*initial, *initial * float(targetScale)};
}

void ScaleChanger::EndChangeScale()
{
    if (initial) change = Change{transform.LocalScale(), *initial};
}

void ScaleChanger::ResetScale()
{
    change.reset();
    if (initial) transform.SetLocalScale(*initial);
}

void ScaleChanger::OnUpdate()
{
    if (!change) return;
    change->time += object.GetScene().time.delta;
    // The minimum avoids a division by 0. After 0.05 of 0.2 seconds the share is 0.25.
    const float share = change->time / std::max<float>(endTime, 0.0001f);
    transform.SetLocalScale(Lerp(change->from, change->to, share));
    if (share >= 1) change.reset();
}

void StampController::OnCreate()
{
    // Records the initial scale, without which the methods that change the scale do nothing.
    ScaleChanger::OnCreate();
    UIUtility::SetActive(selectingTextObject, false);
}

void StampController::Select()
{
    StartChangeScale();
    UIUtility::SetActive(selectingTextObject, true);
}

void StampController::Deselect()
{
    EndChangeScale();
    UIUtility::SetActive(selectingTextObject, false);
}

void StampController::ResetState()
{
    ResetScale();
    UIUtility::SetActive(selectingTextObject, false);
}

} // namespace yondel
