#pragma once
#include "protocol/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// What a lottery has given.
class UILotteryResult : public WindowBase {
public:
    static void PlayDailyRoulette(
        const A2C_response_get_timeunit_lottery_pack& drawn, const std::string& title, std::function<void()> onClosed);
};

} // namespace yondel
