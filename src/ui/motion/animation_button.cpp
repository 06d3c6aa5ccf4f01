/*
 * Adds reactions on the button's own transform to the base class's press and release handling, and
 * can destroy the object afterwards.
 */
#include "ui/motion/animation_button.h"

#include "engine/scene.h"

namespace yondel {

void AnimationButton::OnStart()
{
    VirtualButton::OnStart();
    FindAnimations(object);
}

void AnimationButton::OnButtonDown()
{
    VirtualButton::OnButtonDown();
    // Returning here skips the destruction as well, so `ButtonDownDie` needs `UseDownAnim`.
    if (!UseDownAnim) return;
    ReactToPress(transform);
    if (ButtonDownDie) object.GetScene().Destroy(&object);
}

void AnimationButton::OnButtonUp()
{
    VirtualButton::OnButtonUp();
    if (!UseUpAnim) return;
    ReactToRelease(transform);
    if (ButtonUpDie) object.GetScene().Destroy(&object);
}

} // namespace yondel
