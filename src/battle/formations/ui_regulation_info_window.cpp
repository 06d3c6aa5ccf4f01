/*
 * Defines the set-up of the enemy information window outside its header.
 */
#include "battle/formations/ui_regulation_info_window.h"

#include "engine/log.h"

namespace yondel {

void UIRegulationInfoWindow::SetUp(Row<BattleTableData>, const std::string&, bool) { NOT_BUILT_YET(); }

} // namespace yondel
