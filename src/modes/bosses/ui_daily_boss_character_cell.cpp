#include "modes/bosses/ui_daily_boss_character_cell.h"

#include "engine/log.h"

namespace yondel {

void UIDailyBossCharacterCell::SetUp(const Shared<CharacterInventoryInfo>&) { NOT_BUILT_YET(); }

} // namespace yondel
