#pragma once
#include "core/common.h"

namespace yondel {

/// What the smith has finished.
class UIEquipSmithingCompleteWindow {
public:
    static void Show(const std::vector<std::uint64_t>& itemCodes);
};

} // namespace yondel
