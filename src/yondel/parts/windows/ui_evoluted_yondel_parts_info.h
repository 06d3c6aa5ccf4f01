#pragma once
#include "ui/window/field_window.h"
#include "yondel/parts/windows/item_sheet.h"

namespace yondel {

/// A part or a facility that has evolved.
class UIEvolutedYondelPartsInfo final : public FieldWindow, EvolutionSheet {
public:
    /// Of a part as it was before, but of a facility as it is now.
    void Set(std::uint64_t itemCode);
    std::uint64_t ItemCode = 0;
};

} // namespace yondel
