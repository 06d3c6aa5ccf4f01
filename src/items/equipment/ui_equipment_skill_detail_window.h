#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The skills that a piece of equipment gives.
class UIEquipmentSkillDetailWindow : public WindowBase {
public:
    void SetUp(std::uint64_t itemCode);
};

} // namespace yondel
