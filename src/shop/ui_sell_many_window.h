#pragma once
#include "ui/window/window_base.h"

namespace yondel {

class UIAdvancedInventoryWindow;

/// What the player has ticked in the inventory, to be sold together.
class UISellManyWindow : public WindowBase {
public:
    void Setup(UIAdvancedInventoryWindow& inventoryWindow);
    void AddToList(std::uint64_t itemCode);
    void DiscardFromList(std::uint64_t itemCode);
};

} // namespace yondel
