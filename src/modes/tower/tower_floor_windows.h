#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// How far the player has come in a tower.
struct TowerStructData {
    Row<TowerFloorData> FloorData;
    std::vector<float> EnemyHpRateList;
};

/// The enemies of a floor.
class UITowerFloorDetailWindow : public WindowBase {
public:
    void SetUp(Row<TowerFloorData> floorData, const std::vector<float>& enemyHpRateList);
};

class UITowerRestrictedFloorDetailWindow : public WindowBase {
public:
    void SetUp(Row<TowerFloorData> floorData, const std::vector<float>& enemyHpRateList);
};

} // namespace yondel
