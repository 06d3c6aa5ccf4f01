#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The ways into the colosseum.
class UIColosseumPopupMenuWindow : public WindowBase {
public:
    void SetupWarReward(bool isGetReward);
    Event<WindowBase&> OnWindowTransition;
};

} // namespace yondel
