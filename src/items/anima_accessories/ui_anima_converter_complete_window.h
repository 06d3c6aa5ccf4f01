#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// What came out of a conversion.
class UIAnimaConverterCompleteWindow : public WindowBase {
public:
    /// Of a yondel part.
    void SetUpDismantle(std::uint64_t itemCode, std::uint32_t getCount);
};

} // namespace yondel
