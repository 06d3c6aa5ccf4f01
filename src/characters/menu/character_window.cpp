#include "characters/menu/character_window.h"

#include "engine/log.h"

namespace yondel {

void CharacterWindow::ToggleToStatsTab() { NOT_BUILT_YET(); }
void CharacterWindow::ToggleToEquipmentInfoTab(bool) { NOT_BUILT_YET(); }
void CharacterWindow::SetEnableLibrarySwitchButton(bool) { NOT_BUILT_YET(); }
void CharacterWindow::ShowInstanceDungeonFieldFormation() { NOT_BUILT_YET(); }
void CharacterWindow::ShowWarAttackFormation() { NOT_BUILT_YET(); }

} // namespace yondel
