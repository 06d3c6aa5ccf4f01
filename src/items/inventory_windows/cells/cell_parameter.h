#pragma once
#include "items/inventory_windows/inventory_entry.h"

namespace yondel {

/// What a row of the standard inventory offers for its entry.
struct CellParameter {
    /// As the game stands now. While a synthesis has the player pick its materials, that decides what is disabled.
    static CellParameter Of(const InventoryEntry& entry, bool disabled = false);

    std::optional<std::uint32_t> Count{}, Level{};
    bool Disabled = false;
    bool IsYondelItem = false; // it is built, not used
    bool equipLimit = false;   // the yondel has no slot left for it
    bool isUseButton = false, isUseMergeItemButton = false;
    bool isSellButton = false, isSellable = true;
};

} // namespace yondel
