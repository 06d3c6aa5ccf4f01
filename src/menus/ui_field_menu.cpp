#include "menus/ui_field_menu.h"

#include "engine/log.h"

namespace yondel {

void UIFieldMenu::CreateFailureAutoSellNotification() { NOT_BUILT_YET(); }
void UIFieldMenu::HideChatMessages() { NOT_BUILT_YET(); }
void UIFieldMenu::ClearChatMessages() { NOT_BUILT_YET(); }
void UIFieldMenu::OpenClosedMenuBar() { NOT_BUILT_YET(); }
void UIFieldMenu::ClearQuestObjective() { NOT_BUILT_YET(); }
void UIFieldMenu::StartFieldSightNotification(const std::string&) { NOT_BUILT_YET(); }
void UIFieldMenu::ResetFieldStasisMessage() { NOT_BUILT_YET(); }

} // namespace yondel
