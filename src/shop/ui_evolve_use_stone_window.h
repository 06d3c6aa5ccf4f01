#pragma once
#include "items/spending/requirement_cells.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Offers to pay in stones what is lacking for the build-up of a facility.
class UIEvolveUseStoneWindow : public WindowBase {
public:
    void SetUp(const std::vector<ShortageItemData>& shortages, std::uint32_t shortageCrystalCount,
        std::function<void()> playEvolution);
};

} // namespace yondel
