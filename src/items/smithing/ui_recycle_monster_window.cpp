/*
 * Both methods leave their arguments unused and consist of NOT_BUILT_YET alone.
 */
#include "items/smithing/ui_recycle_monster_window.h"

#include "engine/log.h"

namespace yondel {

void UIRecycleMonsterWindow::SetUp(Row<YondelFacilityData>, std::uint32_t) { NOT_BUILT_YET(); }
void UIRecycleMonsterWindow::SetActiveCharacter(std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
