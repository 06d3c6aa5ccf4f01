/*
 * Defines SetUp, which leaves its item, mode and count unread.
 */
#include "social/guild/ui_guild_item_support_detail_window.h"

#include "engine/log.h"

namespace yondel {

void UIGuildItemSupportDetailWindow::SetUp(const IYondelItemData&, Mode, std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
