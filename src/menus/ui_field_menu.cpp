/*
 * Gives the static calls of the field menu their bodies, which go straight to NOT_BUILT_YET. The
 * parameters have no names because nothing here reads them. The calls share no state and need no
 * order, and a caller needs no UIFieldMenu object to make them.
 */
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
void UIFieldMenu::SetQuestObjective(const std::string&) { NOT_BUILT_YET(); }
void UIFieldMenu::RegisterDungeonResult(const masterdata::StackItem&, std::uint32_t) { NOT_BUILT_YET(); }
void UIFieldMenu::PushMaterialNotification(const masterdata::StackItem&, std::uint32_t, std::uint32_t)
{
    NOT_BUILT_YET();
}
void UIFieldMenu::CreateFailureMaterialNotification() { NOT_BUILT_YET(); }
void UIFieldMenu::OnEnigmaCharacterNotAvailable() { NOT_BUILT_YET(); }

} // namespace yondel
