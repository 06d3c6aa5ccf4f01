#pragma once
#include "ui/window/window_base.h"

#include <map>

namespace yondel {

/// Items that came back with what was taken off.
class UIRuneReductionWindow : public WindowBase {
public:
    void Setup(const std::map<std::uint64_t, std::uint32_t>& countsByItemCode);
};

} // namespace yondel
