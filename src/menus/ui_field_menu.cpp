#include "menus/ui_field_menu.h"

#include "engine/log.h"

namespace yondel {

void UIFieldMenu::CreateFailureAutoSellNotification() { NOT_BUILT_YET(); }

} // namespace yondel
