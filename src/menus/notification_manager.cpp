/*
 * Defines the members of UINotificationManager, each with NOT_BUILT_YET as its whole body; Add
 * leaves its parameters unnamed.
 */
#include "menus/notification_manager.h"

#include "engine/log.h"

namespace yondel {

void UINotificationManager::InitializeManager() { NOT_BUILT_YET(); }
void UINotificationManager::FinalizeManager() { NOT_BUILT_YET(); }
void UINotificationManager::Add(NotificationType, std::function<void(Finish)>, std::function<void()>)
{
    NOT_BUILT_YET();
}
void UINotificationManager::Clear() { NOT_BUILT_YET(); }

} // namespace yondel
