#include "battle/hud/ui_battle_join_window.h"

#include "engine/log.h"

namespace yondel {

void UIBattleJoinWindow::Show(bool, bool) { NOT_BUILT_YET(); }

} // namespace yondel
