#pragma once
#include "ui/layout/icon.h"

namespace yondel {

/// How a character moves over the field.
class UIHeightTypeIcon : public TableIcon {
public:
    enum class HeightType : std::uint32_t { Ground, Flying, OverRiver, HeightTypeNum };
    /// Unknown types show as walking.
    void SetHeightType(HeightType heightType);
};

} // namespace yondel
