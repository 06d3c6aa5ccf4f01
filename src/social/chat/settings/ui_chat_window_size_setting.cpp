#include "social/chat/settings/ui_chat_window_size_setting.h"

#include "social/chat/ui_chat_window.h"
#include "ui/widget/drag_handle.h"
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
    if (panelRegion) KeepInside(*panelRegion, *sizeDragObject, corner);
}

void UIChatWindowSizeSetting::OnClickOk()
{
    // At the next start, a place of 0 means that the player has chosen none. So the window stays off the very edge.
    const Vec3 at = transform.LocalPosition();
    chatWindow->SetWindowPosition(
        std::max(at.x, 1.0f), std::min(at.y, -1.0f), backgroundSprite->Width(), backgroundSprite->Height());
}
void UIChatWindowSizeSetting::OnClickCancel() { chatWindow->SetWindowPositionClose(); }

} // namespace yondel
