/*
 * Keeps a widget above its target by projecting the target's position onto the UI at each late
 * update, and hides it while target or camera is missing.
 */
#include "yondel/parts/ui_yondel_object_parts_info.h"

#include "core/ui_utility.h"
#include "ui/layout/active_3d_ui_root.h"

namespace yondel {

void UIYondelObjectPartsInfo::SetTemporarilyHide(bool hide)
{
    if (std::exchange(temporarilyHide, hide) != hide) UpdateCharacter();
}

void UIYondelObjectPartsInfo::SetOffSet(float x, float y)
{
    uiOffsetX = x;
    uiOffsetY = y;
}

void UIYondelObjectPartsInfo::UpdateCharacter()
{
    const bool isShown = !temporarilyHide && TargetObject && TargetCamera;
    UIUtility::SetActive(displayRoot, isShown);
    if (!isShown) return;
    const Vec3 above = TargetObject->Position() + upAxis * UIHeight;
    transform.SetPosition(Active3DUIRoot::ConvertPosition3Dto2D(TargetCamera.Get(), above, 0));
    // The offsets are added after the projection, so they are UI distances and don't depend on the
    // camera.
    const Vec3 seen = transform.LocalPosition();
    transform.SetLocalPosition(
        Active3DUIRoot::ClampToScreenHeight({seen.x + uiOffsetX, seen.y + uiOffsetY, 0}, clampOffsetY));
}

} // namespace yondel
