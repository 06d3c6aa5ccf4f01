/*
 * Defines the static Show, whose whole body is NOT_BUILT_YET.
 */
#include "menus/notices/ui_achievement_notification_window.h"

#include "engine/log.h"

namespace yondel {

void UIAchievementNotificationWindow::Show() { NOT_BUILT_YET(); }

} // namespace yondel
