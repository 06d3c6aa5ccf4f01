/*
 * Accepts a request for a balloon and uses none of its arguments.
 */
#include "social/ui_real_time_talk_balloon.h"

#include "engine/log.h"

namespace yondel {

void UIRealTimeTalkBalloon::Request(const std::string&, const IconData&, bool, std::function<void()>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
