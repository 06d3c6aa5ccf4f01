/*
 * Defines the set-up entry point of the window, which leaves its menu argument unused.
 */
#include "shop/lottery/ui_lottery_unlock_window.h"

#include "engine/log.h"

namespace yondel {

void UILotteryUnlockWindow::SetUp(UIFieldMenu&) { NOT_BUILT_YET(); }

} // namespace yondel
