#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Pages about an event.
class UIEventInfoWindow : public WindowBase {
public:
    void Setup(std::uint32_t eventCode);
    void OnClose();
    /// From 2 on its buttons act.
    int initializeState = 0;
};

} // namespace yondel
