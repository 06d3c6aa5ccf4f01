#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace engine {
class Camera;
}

namespace yondel {

/// Saves energy: the game goes on behind this window without picture and sound.
class UIEnelgySavingWindow final : public WindowBase {
public:
    UIEnelgySavingWindow();
    WindowTag GetTags() const override { return WindowTag::AlWaysOpen; }
    void Setup();
    /// Call at the start of each battle while the window is open.
    void IncrementBattleCount();
    void OnClickClose() { Close(); }
    void OnClickChat();

private:
    void OnAppear() override;
    void OnDisappear() override;
    void OnUpdateChatNotification();

    Field<Ref<UINotificationBadgeController>> chatNotificationControler{"chatNotificationControler"};
    Field<Ref<UILabel>> labelBattleCount{"labelBattleCount"};
    Handlers<&UIEnelgySavingWindow::OnClickClose, &UIEnelgySavingWindow::OnClickChat> handlers;
    BackKey<&UIEnelgySavingWindow::OnClickClose> backKey;

    Ref<Camera> blindCamera;
    std::uint32_t saveCullingMask = 0;
    int battleCount = 0;
};

} // namespace yondel
