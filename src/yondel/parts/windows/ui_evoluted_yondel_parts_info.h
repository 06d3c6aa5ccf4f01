#pragma once
#include "ui/window/field_window.h"
#include "yondel/parts/windows/item_sheet.h"

namespace yondel {

/// Shows a part or a facility that has been upgraded.
class UIEvolutedYondelPartsInfo final : public FieldWindow, EvolutionSheet {
public:
    /// For a part `itemCode` is its code before the upgrade, for a facility the code after it.
    void Set(std::uint64_t itemCode);
    std::uint64_t ItemCode = 0;
};

} // namespace yondel
