/*
 * Defines Show, which leaves both of its arguments unnamed and unread.
 */
#include "social/guild/ui_guild_detail_window.h"

#include "engine/log.h"

namespace yondel {

void UIGuildDetailWindow::Show(std::uint32_t, std::optional<WindowIndex>) { NOT_BUILT_YET(); }

} // namespace yondel
