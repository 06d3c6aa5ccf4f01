#include "menus/level_up/ui_level_up.h"

#include "engine/log.h"

namespace yondel {

void UILevelUp::SetUp(const Shared<CharacterInventoryInfo>&, bool) { NOT_BUILT_YET(); }
void UILevelUp::ResetCellsCount() { NOT_BUILT_YET(); }

} // namespace yondel
