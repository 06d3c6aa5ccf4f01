#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The conditions that an enemy resists.
class UIConditionResistWindow : public WindowBase {
public:
    void SetUp(Row<MobData> mobData, bool showStatus, std::uint32_t level);
};

} // namespace yondel
