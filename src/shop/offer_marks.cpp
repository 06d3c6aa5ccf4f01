/*
 * Turns the time left of a sale into a text in the largest unit above zero.
 */
#include "shop/offer_marks.h"

#include "core/common.h"
#include "masterdata/helpers/string_table_helper.h"

#include <algorithm>

namespace yondel {

std::string RemainingSaleTimeText(TimeSpan left)
{
    // A sale that is already over counts as zero and gets the minutes text.
    left = std::max(left, TimeSpan{});
    const char* key = left.Days() > 0    ? "DIC_SHOP_REMAIN_TIME_FORMAT_DAYS"
                      : left.Hours() > 0 ? "DIC_SHOP_REMAIN_TIME_FORMAT_HOURS"
                                         : "DIC_SHOP_REMAIN_TIME_FORMAT_MINUTES";
    return TextOf(key, left.Days(), left.Hours(), left.Minutes());
}

} // namespace yondel
