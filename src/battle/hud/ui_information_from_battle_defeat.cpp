/*
 * Entry point for showing defeat advice; Show only invokes NOT_BUILT_YET.
 */
#include "battle/hud/ui_information_from_battle_defeat.h"

#include "engine/log.h"

namespace yondel {

void UIInformationFromBattleDefeat::Show() { NOT_BUILT_YET(); }

} // namespace yondel
