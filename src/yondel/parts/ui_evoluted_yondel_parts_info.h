#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// A part or facility that has evolved.
class UIEvolutedYondelPartsInfo : public WindowBase {
public:
    void Set(std::uint64_t itemCode);
};

} // namespace yondel
