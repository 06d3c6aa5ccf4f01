#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Shows a facility or a part that has just been bought; Present ends when the player has closed it.
class UIPurchaseYondelPartsInfo : public WindowBase {
public:
    static Routine Present(WindowIndex window, std::uint64_t itemCode);
};

} // namespace yondel
