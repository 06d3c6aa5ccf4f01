#include "modes/raids/ui_raid_boss_list_menu.h"

#include "engine/log.h"

namespace yondel {

void UIRaidBossListMenu::CallTabWeekly() { NOT_BUILT_YET(); }

} // namespace yondel
