#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Lets the player put the timers of the feed in order.
class UIFeedOrderOptionWindow : public WindowBase {
public:
    static void OpenFeedOrderOptionWindow();
};

} // namespace yondel
