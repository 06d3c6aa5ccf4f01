/*
 * Moves a target with the player's drag, converting pixels to units, and then pushes it back if
 * the handle's widget has left the region.
 */
#include "ui/widget/drag_handle.h"

#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_widget.h"

namespace yondel {

void UIDragHandle::OnDrag(Vec2 delta)
{
    if (!target) return;
    target->SetLocalPosition(target->LocalPosition() + Vec3(delta * ScreenOf(*this).UnitsPerPixel(), 0));
    if (region) KeepInside(*region, object.Need<UIWidget>(), *target);
}

void KeepInside(const UIPanel& region, const UIWidget& frame, Transform& moved)
{
    // The correction is measured in the panel's space, so the position is converted there, shifted
    // and converted back.
    const Vec2 way = region.WayInside(frame.RectIn(region.transform));
    if (way == Vec2(0)) return;
    const Vec3 inside = region.transform.LocalPoint(moved.Position()) + Vec3(way, 0);
    moved.SetPosition(region.transform.WorldPoint(inside));
}

} // namespace yondel
