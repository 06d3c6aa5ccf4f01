#include "ui/widget/drag_handle.h"

#include "engine/ui/ui_screen.h"

namespace yondel {

void UIDragHandle::OnDrag(Vec2 delta)
{
    if (target) target->SetLocalPosition(target->LocalPosition() + Vec3(delta * ScreenOf(*this).UnitsPerPixel(), 0));
}

} // namespace yondel
