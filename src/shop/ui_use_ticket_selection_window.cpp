/*
 * Defines how the two ticket windows are set up: one takes a title for an area or a dungeon, the
 * other a pair of callbacks.
 */
#include "shop/ui_use_ticket_selection_window.h"

#include "engine/log.h"

namespace yondel {

void UIUseTicketSelectionWindow::SetUp(std::uint32_t, int, const std::string&) { NOT_BUILT_YET(); }
void UIUseMultiTicketSelectionWindow::SetUp(
    std::uint32_t, std::function<void(stack_item_struct)>, std::function<void()>)
{
    NOT_BUILT_YET();
}

void UIUseTicketSelectionWindow::SetUpForInstanceDungeon(std::uint32_t, const std::string&, bool) { NOT_BUILT_YET(); }

} // namespace yondel
