#include "colosseum/menus/guild_colosseum_windows.h"

#include "engine/log.h"

namespace yondel {

void UIGuildColosseumMenuWindow::initialize(std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
