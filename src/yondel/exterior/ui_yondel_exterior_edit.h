#pragma once
#include "core/shared.h"
#include "items/inventory/item_inventory_info.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Where the player gives his yondel a body, a cover and parts.
class UIYondelExteriorEdit : public WindowBase {
public:
    void AddYondelBody(const Shared<ItemInventoryInfo>& item);
    void ChangeYondelCover(const Shared<ItemInventoryInfo>& item);
    Routine AddYondelParts(Shared<ItemInventoryInfo> item, Ref<WindowBase> opener);
};

} // namespace yondel
