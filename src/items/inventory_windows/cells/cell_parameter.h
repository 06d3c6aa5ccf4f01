#pragma once
#include "items/inventory_windows/inventory_entry.h"

namespace yondel {

/// What a row of the standard inventory window shows and offers.
struct CellParameter {
    /// `disabled` is ignored while the player picks materials for a synthesis: then the recipe decides.
    static CellParameter Of(const InventoryEntry& entry, bool disabled = false);

    std::optional<std::uint32_t> Count{}, Level{};
    bool Disabled = false;
    bool IsYondelItem = false; // has a build button instead of a use button
    bool equipLimit = false;   // the yondel has no free slot for this part
    bool isUseButton = false, isUseMergeItemButton = false;
    bool isSellButton = false, isSellable = true;
};

} // namespace yondel
