/*
 * PlayDailyRoulette only invokes NOT_BUILT_YET and uses none of its three arguments.
 */
#include "shop/lottery/ui_lottery_result.h"

#include "engine/log.h"

namespace yondel {

void UILotteryResult::PlayDailyRoulette(
    const A2C_response_get_timeunit_lottery_pack&, const std::string&, std::function<void()>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
