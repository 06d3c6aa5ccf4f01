#pragma once
#include "core/shared.h"
#include "items/anima_accessories/anima_inventory_info.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Beside the grid of the advanced inventory.
class UIAnimaDetailWindow : public WindowBase {
public:
    void Setup(const Shared<AnimaInventoryInfo>& anima);
};

} // namespace yondel
