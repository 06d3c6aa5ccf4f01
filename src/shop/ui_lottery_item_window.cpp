/*
 * Meets Setup with NOT_BUILT_YET alone; the ticket and the items stay unread.
 */
#include "shop/ui_lottery_item_window.h"

#include "engine/log.h"

namespace yondel {

void UILotteryItemWindow::Setup(const IYondelItemData&, const std::vector<bought_lottery_pack_item>&, std::uint32_t)
{
    NOT_BUILT_YET();
}

} // namespace yondel
