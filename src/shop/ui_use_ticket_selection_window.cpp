#include "shop/ui_use_ticket_selection_window.h"

#include "engine/log.h"

namespace yondel {

void UIUseTicketSelectionWindow::SetUpForInstanceDungeon(std::uint32_t, const std::string&, bool) { NOT_BUILT_YET(); }

} // namespace yondel
