/*
 * Gives every method of the window a body made of NOT_BUILT_YET alone, so the arguments go unused.
 * Where a method returns something, the macro is handed the value: true in CanSwitchAdvancedMode,
 * an empty ConcatSerial in WaitSelectItem.
 */
#include "items/ui_inventory_window_base.h"

#include "core/object_helpers.h"
#include "engine/log.h"

namespace yondel {

bool UIInventoryWindowBase::CanSwitchAdvancedMode(InventoryTabType) { NOT_BUILT_YET(true); }
void UIInventoryWindowBase::Setup(InventoryWindowCategory, bool, bool) { NOT_BUILT_YET(); }
void UIInventoryWindowBase::ToggleTab(InventoryTabType, bool) { NOT_BUILT_YET(); }
void UIInventoryWindowBase::ToggleToOthersTab() { NOT_BUILT_YET(); }
void UIInventoryWindowBase::ShowOnlySpecifiedTab(const std::vector<InventoryTabType>&) { NOT_BUILT_YET(); }
void UIInventoryWindowBase::ShowInventoryByTab(InventoryTabType) { NOT_BUILT_YET(); }
Routine UIInventoryWindowBase::WaitSelectItem(std::uint64_t) { NOT_BUILT_YET(ConcatSerial({})); }

} // namespace yondel
