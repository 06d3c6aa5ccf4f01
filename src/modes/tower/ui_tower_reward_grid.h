#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

/// What a floor of a tower gives.
class UITowerRewardGrid final : public YondelBehaviour {
public:
    void SetUp(Row<TowerFloorData> floor);
};

} // namespace yondel
