#include "shop/lottery/ui_lottery_window.h"

#include "engine/log.h"

namespace yondel {

void UILotteryWindow::OpenYondelLotteryWindow(bool, std::uint64_t) { NOT_BUILT_YET(); }

} // namespace yondel
