/*
 * Two tutorials about the inventory, which share one route: open the window, switch to the tab for
 * other items and find the cell of a configured item. The first stops at showing the cell. The
 * second goes on to use the item, through its detail window, a possible second confirmation and
 * the result dialog. Both turn the menu tutorials off before they begin.
 */
#include "menus/tutorials/ui_tutorial_script.h"

#include "core/object_helpers.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/cells/ui_inventory_item_cell.h"
#include "items/inventory_windows/details/ui_consumable_item_detail.h"
#include "items/inventory_windows/ui_inventory_window.h"
#include "net/answers.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

/// Shows where to sell items that are only worth gold. Sells nothing.
class UITutorialSellGold final : public UITutorialScript {
    // Without the item there would be no cell to show, so the tutorial doesn't begin.
    bool CanBegin() override { return bool(ItemInventoryModel::Get().GetInventoryInfoByItemCode(sellItemCode)); }

    Routine Script() override
    {
        CloseIfOpen({WindowIndex::DungeonResultWindow});
        DisableMenuTutorials();
        co_await Pause();
        co_await Talk(0, 0);
        const auto inventory = co_await OpenInventory("DIC_TUTORIAL_SELL_GOLD_10", "DIC_TUTORIAL_SELL_GOLD_20");
        // The script switches the tab itself here, whereas UITutorialKibidango lets the player tap
        // it first.
        inventory->ToggleTab(InventoryTabs::InventoryTabType::Others);
        const auto cell = co_await FindItem(inventory, sellItemCode);
        Show(cell);
        co_await Seconds(2 * WaitSecond);
        Exhibit(cell);
        co_await Talk(1);
    }

    Field<std::uint64_t> sellItemCode{"sellItemCode", 2000130001};
};

/// The player uses the dumpling with which monsters are caught.
class UITutorialKibidango final : public UITutorialScript {
    Routine Script() override
    {
        constexpr auto tab = InventoryTabs::InventoryTabType::Others;
        DisableMenuTutorials();
        // Set before the inventory opens, so that the list is built with this item code known, and
        // bound to the time the tutorial is open.
        InventoryLists::TemporarilyPickupStackItemCode.Set(WhileOpen(), std::uint64_t{kibidangoItemCode});
        const auto inventory =
            co_await OpenInventory("DIC_TUTORIAL_YONDEL_KIBIDANGO_10", "DIC_TUTORIAL_YONDEL_KIBIDANGO_20");
        co_await Spotlight(inventory->GetInventoryTab(tab), "DIC_TUTORIAL_YONDEL_KIBIDANGO_30");
        inventory->ToggleTab(tab);
        const auto cell = co_await FindItem(inventory, kibidangoItemCode);
        co_await SpotlightIn(cell, cell->GetUseItemButton(), "DIC_TUTORIAL_YONDEL_KIBIDANGO_40");
        cell->OnClickUseItem();
        co_await UseItem();
        WindowManager::ShowFieldMenu();
        co_await Talk(0, 0);
    }

    // Follows the detail window from its first button to its end. It returns normally with or
    // without a result, so Script can go on to the field menu and the last drama.
    Routine UseItem()
    {
        const auto detail = co_await WaitFor<UIConsumableItemDetail>();
        co_await Spotlight(detail->GetYesButton());
        detail->OnClickOk();
        co_await Pause();
        // Not every item's effect needs a second confirmation.
        if (detail->GetConfirmYesButton()->object.Active()) {
            co_await Spotlight(detail->GetConfirmYesButton());
            detail->OnClickConfirmYes();
            co_await Pause();
        }
        const Ref<UIConsumableItemUseResult> result = detail->GetResultDialog();
        // The result comes with the server's reply. An item without a result closes its window.
        co_await WaitAtMost(answerTimeLimit, [=] { return !detail->IsOpen() || result->IsOpen(); });
        // Either the window has closed without a result or the time limit has passed. In both
        // cases there is no dialog whose button could be tapped.
        if (!result->IsOpen()) co_return;
        co_await Spotlight(result->GetCloseButton());
        result->OnClickClose();
    }

    Field<std::uint64_t> kibidangoItemCode{"kibidangoItemCode", 4000002001};
};

void RegisterInventoryTutorials()
{
    RegisterFor<UITutorialSellGold>(WindowIndex::TutorialSellGold);
    RegisterFor<UITutorialKibidango>(WindowIndex::TutorialKibidango);
}

} // namespace yondel
