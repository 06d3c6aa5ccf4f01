/*
 * SetUp consists of NOT_BUILT_YET alone; its character stays unread.
 */
#include "colosseum/menus/ui_colosseum_team_formation_cell.h"

#include "engine/log.h"

namespace yondel {

void UIColosseumTeamFormationCell::SetUp(const Shared<CharacterInventoryInfo>&) { NOT_BUILT_YET(); }

} // namespace yondel
