/*
 * SetUp takes a floor row and only invokes NOT_BUILT_YET.
 */
#include "modes/tower/ui_tower_reward_grid.h"

#include "engine/log.h"

namespace yondel {

void UITowerRewardGrid::SetUp(Row<TowerFloorData>) { NOT_BUILT_YET(); }

} // namespace yondel
