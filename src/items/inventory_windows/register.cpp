/*
 * Registers the inventory windows and the components they are built from, in one call. Types that
 * belong to a window are registered together under that window's index, while the count display
 * and the cells for selling many items are registered as components without an index.
 */
#include "items/inventory_windows/register.h"

#include "items/anima_accessories/accessories/ui_accessory_detail_window.h"
#include "items/anima_accessories/anima/ui_anima_detail_window.h"
#include "items/equipment/ui_equipment_detail_window.h"
#include "items/filters/sort_buttons.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory_windows/cells/sell_many_cells.h"
#include "items/inventory_windows/cells/ui_advanced_inventory_item_cell.h"
#include "items/inventory_windows/cells/ui_inventory_cell_base.h"
#include "items/inventory_windows/cells/ui_inventory_count.h"
#include "items/inventory_windows/cells/ui_inventory_item_cell.h"
#include "items/inventory_windows/details/ui_consumable_item_detail.h"
#include "items/inventory_windows/details/ui_inventory_item_info.h"
#include "items/inventory_windows/details/ui_material_detail_window.h"
#include "items/inventory_windows/ui_advanced_inventory_window.h"
#include "items/inventory_windows/ui_inventory_window.h"
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "items/spending/count_picker.h"
#include "items/spending/ui_stack_item_count.h"
#include "menus/game_menu/yondel_detail_windows.h"
#include "menus/widgets/ui_menu_tutorial_button.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"
#include "ui/widgets.h"
#include "yondel/parts/windows/ui_yondel_parts_detail_window.h"

#include "engine/component.h"
#include "engine/physics/physics.h"
#include "engine/ui/ui_widget.h"

namespace yondel {

void RegisterInventoryWindows()
{
    // The cell type goes under the same index as the window that shows it. A new cell or view for
    // one of these windows belongs in the list of that window's call.
    RegisterFor<UIInventoryWindow, UIInventoryItemCell>(WindowIndex::InventoryWindow);
    RegisterFor<UIAdvancedInventoryWindow, UIAdvancedInventoryItemCell, UIMaterialDetailWindow>(
        WindowIndex::AdvancedInventoryWindow);
    RegisterFor<UIInventoryItemInfo>(WindowIndex::InventoryItemInfo);
    // The result of using an item has no index of its own but shares that of the item's detail
    // view.
    RegisterFor<UIConsumableItemDetail, UIConsumableItemUseResult>(WindowIndex::ConsumableItemInventory);
    RegisterComponent<UIInventoryCount>();
    RegisterComponent<UISellManyCell>();
    RegisterComponent<UISellManyConfirmCell>();
}

} // namespace yondel
