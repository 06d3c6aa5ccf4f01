/*
 * Registers the window for selling gold items and the two sale dialogs under their window indexes,
 * and the cells and counters for items without an index.
 */
#include "items/spending/register.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/spending/count_picker.h"
#include "items/spending/requirement_cells.h"
#include "items/spending/sale_dialogs.h"
#include "items/spending/ui_level_up_material_info_cell.h"
#include "items/spending/ui_recovery_item_select_cell.h"
#include "items/spending/ui_sell_gold_item_window.h"
#include "items/spending/ui_stack_item_count.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"
#include "ui/widgets.h"

#include "engine/component.h"
#include "engine/ui/ui_widget.h"

namespace yondel {

void RegisterSpendingWindows()
{
    // The cell and the count picker are listed along with the window, which has them in the rows
    // of its table.
    RegisterFor<UISellGoldItemWindow, UILevelUpMaterialInfoCell, CountPicker>(WindowIndex::SellGoldItemWindow);
    RegisterFor<UIConfirmSaleHighRealityItemDialog>(WindowIndex::ConfirmSaleHighRealityItemDialog);
    RegisterFor<UIConfirmSellGoldOverflowDialog>(WindowIndex::ConfirmSellGoldOverflowDialog);
    // These are parts of windows and not windows themselves, so they have no index.
    RegisterComponent<UIRequirementItemCell>();
    RegisterComponent<UIMaterialCell>();
    RegisterComponent<UIShortageItem>();
    RegisterComponent<UIStackItemCount>();
    RegisterComponent<UIRecoveryItemSelectCell>();
}

} // namespace yondel
