#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The ways into the character window.
class UICharacterPopupMenuWindow : public WindowBase {
public:
    Event<WindowBase&> OnWindowTransition;
};

} // namespace yondel
