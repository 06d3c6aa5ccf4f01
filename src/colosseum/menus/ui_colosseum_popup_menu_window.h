#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The ways into the colosseum.
class UIColosseumPopupMenuWindow : public WindowBase {
public:
    Event<WindowBase&> OnWindowTransition;
};

} // namespace yondel
