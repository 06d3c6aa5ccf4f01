/*
 * Lets the player pick amounts of gold items, shows what they would bring and sells them. Each
 * cell reports changes to ShowSum, which adds up all cells afresh, so no running total has to be
 * kept. A sale first passes ConfirmOverflow, then sends one request per chosen item. OnSold counts
 * the replies down and, after the last one, closes the window or reports a refusal and refills the
 * list.
 */
#include "items/spending/ui_sell_gold_item_window.h"

#include "boot/common_dialog_template.h"
#include "core/ui_utility.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/item_sale.h"
#include "items/spending/ui_level_up_material_info_cell.h"
#include "masterdata/database_asset.h"
#include "protocol/enums.h"
#include "shop/ui_purchase_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/sound/hearing.h"

namespace yondel {
namespace {

/// All gold items, including those of which the player has none.
StackItemInfos GoldItems()
{
    StackItemInfos items;
    for (const auto& [code, row] : Master().StackedItemTable) {
        if (!ItemSale::IsGoldItem(code)) continue;
        const auto owned = ItemInventoryModel::Get().FindStackItem(code);
        // With no entry found, one is made from the master row so that the cell still has an item
        // to show.
        items.push_back(owned ? owned : Shared<StackItemInventoryInfo>::Make(row));
    }
    return items;
}

} // namespace

void UISellGoldItemWindow::OpenSellGoldItemWindow(std::uint64_t missingGold)
{
    WindowManager::CreateAndOpen<&UISellGoldItemWindow::Setup>(missingGold);
}

void UISellGoldItemWindow::OnAppear()
{
    // With no replies expected, OnSold ignores results until SellItems has sent something.
    unanswered = 0;
    Hear<&UISellGoldItemWindow::OnSold>(ItemInventoryModel::Get().OnRecvSellItem);
}

void UISellGoldItemWindow::Setup(std::uint64_t requiredGold)
{
    SetTextKey(requiredGoldLabel, "DIC_SELL_GOLD_ITEM_REQUIRED_FORMAT", requiredGold);
    ShowItems();
}

void UISellGoldItemWindow::ShowItems()
{
    cells.Fill(table, cellTemplate, GoldItems(), [this](UILevelUpMaterialInfoCell& cell, const auto& item) {
        // Set before SetUp, which already calls it once.
        cell.onUpdateMaterialCount = [this](const StackItem&, std::uint32_t) { ShowSum(); };
        cell.SetUp(item);
        cell.ItemIcon().ShowCollider(false);
    });
    // Needed for an empty list, where no cell calls back.
    ShowSum();
}

std::uint64_t UISellGoldItemWindow::GoldSum() const
{
    std::uint64_t sum = 0;
    for (const auto& cell : cells) sum += ItemSale::PriceOf(cell->Item()->Data(), cell->CurrCount());
    return sum;
}

void UISellGoldItemWindow::ShowSum()
{
    const std::uint64_t sum = GoldSum();
    sellGoldLabel->SetText(std::to_string(sum));
    sellGoldButton->SetEnabled(sum != 0);
    UIUtility::SetActive(limitWarningLabel, ItemSale::Overflow(sum) != 0);
}

void UISellGoldItemWindow::OnClickSell()
{
    ItemSale::ConfirmOverflow(GoldSum(), WhileAlive(WhileOpen(), [this] { SellItems(); }));
}

void UISellGoldItemWindow::SellItems()
{
    unanswered = 0;
    refusal.reset();
    // Counts of 3, 0 and 2 send two requests and leave unanswered at 2.
    for (const auto& cell : cells) {
        if (cell->CurrCount() == 0) continue;
        ItemInventoryModel::SendSellItem(*cell->Item(), cell->CurrCount());
        ++unanswered;
    }
}

void UISellGoldItemWindow::OnSold(std::uint32_t result)
{
    if (unanswered == 0) return; // the reply to a request of another window
    // A later success doesn't clear a refusal. If the first of two replies refuses and the second
    // succeeds, the window stays open and tells the player.
    if (result != enum_result_state::success) refusal = result;
    if (--unanswered > 0) return;
    if (!refusal) return Close();
    // When the dialog closes, the inventory shows which items were sold.
    CommonDialogTemplate::TellRefusal(*refusal, WhileAlive(WhileOpen(), [this] { ShowItems(); }));
}

void UISellGoldItemWindow::OnClickBuyGold()
{
    UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Gold, true, {}, false);
}

} // namespace yondel
