#include "modes/raids/field/ui_raid_battle_feed_window.h"

#include "engine/log.h"

namespace yondel {

void UIRaidBattleFeedWindow::Setup() { NOT_BUILT_YET(); }

} // namespace yondel
