#pragma once
#include "core/shared.h"
#include "items/equipment/equipment_inventory_info.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Beside the grid of the advanced inventory.
class UIEquipmentDetailWindow : public WindowBase {
public:
    void Initialize(const Shared<EquipmentInventoryInfo>& equipment);
};

} // namespace yondel
