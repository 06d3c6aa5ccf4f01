#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// Shows the lines of FieldNotificationModel, whether or not another notice plays. While its window is hidden, the
/// lines wait, or another window shows them.
class UIFieldNotification final : public UIView {
    void OnCreate() override { Hide(); }
    void OnAppear() override;
    void OnDisappear() override { Hide(); }
    void ShowWaitingLines();
    Routine ShowLines();
    void Hide();

    Field<Ref<SceneObject>> notificationWindow{"notificationWindow"};
    Field<Ref<UILabel>> notificationText{"notificationText"};
    Field<float> notificationDisplayTime{"notificationDisplayTime", 2};
    Running showing;
};

} // namespace yondel
