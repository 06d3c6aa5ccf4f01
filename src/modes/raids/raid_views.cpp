/*
 * Holds the entry points of the boss's label and the battle confirmation, whose bodies consist of
 * NOT_BUILT_YET.
 */
#include "modes/raids/raid_views.h"

#include "engine/log.h"

namespace yondel {

void UIFieldRaidCharacterInfo::Follow(float, Vec3) { NOT_BUILT_YET(); }
void UIRaidBattleConfirmWindow::Show(FieldObjectData&) { NOT_BUILT_YET(); }

} // namespace yondel
