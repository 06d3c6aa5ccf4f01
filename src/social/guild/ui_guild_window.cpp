#include "social/guild/ui_guild_window.h"

#include "engine/log.h"

namespace yondel {

void UIGuildWindow::ToggleToSearch() { NOT_BUILT_YET(); }

void UIGuildWindow::ToggleToInfo() { NOT_BUILT_YET(); }
void UIGuildWindow::OpenGuildMissionInfoWindow() { NOT_BUILT_YET(); }

} // namespace yondel
