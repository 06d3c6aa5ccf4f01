/*
 * Sends Setup and both changes to the list to NOT_BUILT_YET; no item code is kept here.
 */
#include "shop/ui_sell_many_window.h"

#include "items/inventory_windows/ui_advanced_inventory_window.h"

#include "engine/log.h"

namespace yondel {

void UISellManyWindow::Setup(UIAdvancedInventoryWindow&) { NOT_BUILT_YET(); }
void UISellManyWindow::AddToList(std::uint64_t) { NOT_BUILT_YET(); }
void UISellManyWindow::DiscardFromList(std::uint64_t) { NOT_BUILT_YET(); }

} // namespace yondel
