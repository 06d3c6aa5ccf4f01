#include "menus/notices/ui_field_notification.h"

#include "core/object_helpers.h"
#include "menus/notices/field_notification_model.h"
#include "ui/widgets.h"

namespace yondel {

void UIFieldNotification::OnAppear()
{
    Hear<&UIFieldNotification::ShowWaitingLines>(FieldNotificationModel::Get().OnNotificationUpdate);
    ShowWaitingLines();
}

void UIFieldNotification::ShowWaitingLines()
{
    if (showing.Done()) showing = StartRoutine(ShowLines());
}

Routine UIFieldNotification::ShowLines()
{
    for (;;) {
        co_await NextFrame(); // RemoveNotificationByText can remove a line until then
        if (IsHidden(object) && !FieldNotificationModel::Get().NotificationList().empty()) continue;
        const auto text = FieldNotificationModel::Get().Pop();
        if (!text) break;
        notificationText->SetText(*text);
        notificationWindow->SetActive(true);
        // After a conversation or a window that hides the field, the line would be out of date.
        co_await WaitAtMost(notificationDisplayTime, [this] { return IsHidden(object); });
        Hide();
    }
}

void UIFieldNotification::Hide() { UIUtility::SetActive(notificationWindow, false); }

} // namespace yondel
