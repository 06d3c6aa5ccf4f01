/*
 * Takes a battle's FinishState; Show does nothing but invoke NOT_BUILT_YET.
 */
#include "battle/hud/ui_battle_finish.h"

#include "engine/log.h"

namespace yondel {

void UIBattleFinish::Show(FinishState) { NOT_BUILT_YET(); }

} // namespace yondel
