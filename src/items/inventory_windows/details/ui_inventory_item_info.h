#pragma once
#include "core/shared.h"
#include "items/inventory/item_inventory_info.h"
#include "ui/window/window_base.h"

namespace yondel {

/// One item, of which the player sells as many as he chooses.
class UIInventoryItemInfo : public WindowBase {
public:
    void SetUp(const Shared<StackItemInventoryInfo>& entry, bool isUsable, std::uint32_t count);
};

} // namespace yondel
