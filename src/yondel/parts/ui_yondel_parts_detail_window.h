#pragma once
#include "core/shared.h"
#include "ui/window/window_base.h"
#include "yondel/parts/yondel_inventory_info.h"

namespace yondel {

/// Beside the grid of the advanced inventory.
class UIYondelPartsDetailWindow : public WindowBase {
public:
    void Initialize(const Shared<YondelPartsInventoryInfo>& part);
};

} // namespace yondel
