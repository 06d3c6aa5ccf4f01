#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The lotteries of the yondel.
class UILotteryWindow : public WindowBase {
public:
    static void OpenYondelLotteryWindow(bool selectsLottery, std::uint64_t lotteryCode);
};

} // namespace yondel
