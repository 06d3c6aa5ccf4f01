#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// What a part of the yondel does.
class UIYondelPartsExteriorInfo : public WindowBase {
public:
    void Set(std::uint64_t itemCode, bool isEquip);
    /// One that the player owns, and can make stronger.
    void SetReinforce(std::uint32_t serial, bool isEquip);
};

} // namespace yondel
