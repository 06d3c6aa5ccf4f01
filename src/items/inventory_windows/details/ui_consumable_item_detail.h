#pragma once
#include "core/shared.h"
#include "items/inventory/item_inventory_info.h"
#include "ui/window/window_base.h"

namespace yondel {

/// An item that can be used.
class UIConsumableItemDetail : public WindowBase {
public:
    Event<> OnItemUse;
    void SetItem(const Shared<StackItemInventoryInfo>& info);
    void OpenWindow(const WindowBase& opener);
};

} // namespace yondel
