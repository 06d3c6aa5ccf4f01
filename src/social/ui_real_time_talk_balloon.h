#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// A line that somebody says beside the game.
class UIRealTimeTalkBalloon : public WindowBase {
public:
    static void Request(
        const std::string& text, const IconData& icon, bool closesOnClick, std::function<void()> onClosed);
};

} // namespace yondel
