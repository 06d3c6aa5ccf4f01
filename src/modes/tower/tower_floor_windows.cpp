#include "modes/tower/tower_floor_windows.h"

#include "engine/log.h"

namespace yondel {

void UITowerFloorDetailWindow::SetUp(Row<TowerFloorData>, const std::vector<float>&) { NOT_BUILT_YET(); }
void UITowerRestrictedFloorDetailWindow::SetUp(Row<TowerFloorData>, const std::vector<float>&) { NOT_BUILT_YET(); }

} // namespace yondel
