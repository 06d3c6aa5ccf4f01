#include "social/chat/settings/ui_chat_window_size_setting.h"

#include "social/chat/ui_chat_window.h"
#include "ui/widgets.h"

namespace yondel {

void UIChatWindowSizeSetting::SetUp(UIChatWindow& window, float x, float y, int width, int height)
{
    chatWindow = &window;
    transform.SetLocalPosition({x, y, 0});
    sizeDragObject->transform.SetLocalPosition({width, -height, 0});
}

void UIChatWindowSizeSetting::OnUpdate()
{
    Transform& corner = sizeDragObject->transform;
    const Vec3 at = corner.LocalPosition();
    corner.SetLocalPosition(
        {std::max(at.x, float(int(minWindowWidth))), std::min(at.y, -float(int(minWindowHeight))), at.z});
    if (!panelRegion) return;
    const Vec2 way = panelRegion->WayInside(sizeDragObject->RectIn(panelRegion->transform));
    if (way == Vec2(0)) return;
    const Vec3 inside = panelRegion->transform.LocalPoint(corner.Position()) + Vec3(way, 0);
    corner.SetPosition(panelRegion->transform.WorldPoint(inside));
}

void UIChatWindowSizeSetting::OnClickOk()
{
    const Vec3 at = transform.LocalPosition();
    chatWindow->SetWindowPosition(at.x, at.y, backgroundSprite->Width(), backgroundSprite->Height());
}
void UIChatWindowSizeSetting::OnClickCancel() { chatWindow->SetWindowPositionClose(); }

} // namespace yondel
