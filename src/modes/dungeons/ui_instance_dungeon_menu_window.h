#pragma once
#include "ui/window/window_base.h"

namespace yondel {

class UIInstanceDungeonMenuWindow : public WindowBase {
public:
    void Setup(std::uint32_t code);
};

} // namespace yondel
