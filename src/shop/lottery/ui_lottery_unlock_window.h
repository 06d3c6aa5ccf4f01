#pragma once
#include "ui/window/window_base.h"

namespace yondel {

class UIFieldMenu;

/// Tells a new player that there are lotteries now.
class UILotteryUnlockWindow : public WindowBase {
public:
    void SetUp(UIFieldMenu& fieldMenu);
};

} // namespace yondel
