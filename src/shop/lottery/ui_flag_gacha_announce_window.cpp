/*
 * Both SetUp overloads, for a lottery pack and for a shop item, only invoke NOT_BUILT_YET.
 */
#include "shop/lottery/ui_flag_gacha_announce_window.h"

#include "engine/log.h"

namespace yondel {

void UIFlagGachaAnnounceWindow::SetUp(const preparation_lottery_pack&, std::function<void()>) { NOT_BUILT_YET(); }
void UIFlagGachaAnnounceWindow::SetUp(Row<ShopTabLineUpItemData>, std::uint32_t, std::function<void()>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
