/*
 * Collects ticked items in a list, shows what they would bring, and sells them one by one after a
 * confirmation. The list window turns its cells into SellData and passes them to the confirm
 * window, which sorts them and runs Sell as a coroutine. SellOne sends one request and waits for
 * its answer before the next goes out. Throughout the sale the confirm window reports back to its
 * owner, which passes the state on to the inventory window and clears the list at the end.
 */
#include "shop/item_use/ui_sell_many_window.h"

#include "core/object_helpers.h"
#include "core/scope_exit.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/cells/sell_many_cells.h"
#include "items/inventory_windows/ui_advanced_inventory_window.h"
#include "items/spending/item_sale.h"
#include "net/answers.h"
#include "net/message_handlers.h"
#include "net/network_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/waiting.h"

#include <algorithm>

namespace yondel {

namespace {

/// The inventory's record of the items to sell; none if the player no longer has that many.
Shared<ItemInventoryInfo> RecordFor(const UISellManyWindow::SellData& sale)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const std::uint64_t code = sale.data.Code;
    // The count is checked against the present stock, since items may have gone after the list was
    // made.
    if (inventory.GetPossessionCount(code) < sale.count) return nullptr;
    if (DataUtility::ToCodeToken(code) == enum_item_code_token::equipment) return inventory.FindEquipment(code);
    return inventory.FindStackItem(code);
}

} // namespace

void UISellManyWindow::Setup(UIAdvancedInventoryWindow& inventory) { inventoryWindow = &inventory; }

void UISellManyWindow::OnAppear()
{
    HideWhileOpen({WindowIndex::FieldMenu});
    ClearAll();
}

void UISellManyWindow::OnDisappear() { UIUtility::SetActive(confirmWindow, false); }

void UISellManyWindow::ClearAll()
{
    UIUtility::ClearTableContents(cellList, nullptr);
    OnUpdateList();
    cellScrollView->ResetPosition();
    SetSellProcess(false);
}

void UISellManyWindow::AddToList(std::uint64_t itemCode)
{
    UISellManyCell& cell = cellTemplate.Make(&cellTable->transform);
    cellList.emplace_back(&cell);
    // The cell gets the price update as its callback, which leaves the table's layout and scroll
    // position alone.
    cell.Setup(itemCode, [this] { UpdateSellPriceStatus(); });
    OnUpdateList();
}

void UISellManyWindow::DiscardFromList(std::uint64_t itemCode)
{
    const auto found = std::ranges::find_if(cellList, [=](const auto& cell) { return cell->ItemCode == itemCode; });
    if (found == cellList.end()) return;
    // The object is deleted while the list still refers to it, because erase drops that reference.
    UIUtility::DeleteObject(&(*found)->object);
    cellList.erase(found);
    OnUpdateList();
    cellScrollView->ResetPosition();
}

void UISellManyWindow::OnUpdateList()
{
    UIUtility::SetActive(noSellItemDescriptionObject, cellList.empty());
    cellTable->Reposition();
    cellScrollView->FollowContent();
    UpdateSellPriceStatus();
}

void UISellManyWindow::UpdateSellPriceStatus()
{
    std::uint64_t total = 0;
    for (const auto& cell : cellList) total += cell->SellPrice();
    // Too much gold only changes the colour and shows a note. The button stays usable, and the
    // confirm window raises the matter again through ConfirmOverflow.
    const bool isGoldOverFlow = !ItemInventoryModel::Get().IsSellable(total);
    totalSellPriceLabel->SetText(std::to_string(total));
    totalSellPriceLabel->SetColor(isGoldOverFlow ? sellLabelLimitWarningColor : sellLabelNormalColor);
    UIUtility::SetActive(overLimitDescriptionObject, isGoldOverFlow);
    sellConfirmButton->SetEnabled(
        std::ranges::any_of(cellList, [](const auto& cell) { return cell->ItemSellCount() > 0; }));
}

void UISellManyWindow::OnClickSell()
{
    std::vector<SellData> sellList;
    // Cells set to 0 stay in the list but aren't sold.
    for (const auto& cell : cellList)
        if (cell->ItemSellCount() > 0) sellList.push_back({cell->ItemData, cell->ItemSellCount()});
    if (sellList.empty()) return;
    // Made on the first sale and reused afterwards, so Setup has to replace the whole state of the
    // previous one.
    if (!confirmWindow) confirmWindow = &confirmTemplate.Make(&transform);
    confirmWindow->Open();
    confirmWindow->Setup(std::move(sellList), *this);
}

void UISellManyWindow::SetSellProcess(bool isUnderWay)
{
    if (inventoryWindow) inventoryWindow->IsSellManyProcess = isUnderWay;
}

void UISellManyWindow::OnCompleteSellProcess()
{
    ClearAll();
    if (inventoryWindow) inventoryWindow->ManuallyDeselectAll();
    ItemInventoryModel::Get().Refresh(); // the last sale may have raised no inventory event
}

void UISellManyConfirmWindow::Setup(std::vector<SellData> sellList, UISellManyWindow& owner)
{
    sellManyWindow = &owner;
    sortedSellList = std::move(sellList);
    std::ranges::stable_sort(sortedSellList, {}, [](const SellData& sale) {
        // Sorts by kind of item, then rarity from high to low, then code. Negation reverses the
        // rarity: 5 becomes -5 and comes before -3.
        return std::tuple(DataUtility::ToCodeToken(sale.data.Code), -std::int64_t{sale.data.Rarity}, sale.data.Code);
    });
    const auto isValuable = [](const SellData& sale) { return ItemInventoryModel::IsWarnDeleting(sale.data); };
    cells.Fill(table, cellTemplate, sortedSellList,
        [&](UISellManyConfirmCell& cell, const SellData& sale) { cell.Setup(sale.data, isValuable(sale)); });
    UIUtility::SetActive(warningVisibleObject, std::ranges::any_of(sortedSellList, isValuable));
    sellPriceLabel->SetText(std::to_string(TotalPrice()));
    sellPriceLabel->SetColor(
        ItemInventoryModel::Get().IsSellable(TotalPrice()) ? normalSellPriceLabelColor : overflowSellPriceLabelColor);
}

std::uint64_t UISellManyConfirmWindow::TotalPrice() const
{
    std::uint64_t total = 0;
    for (const SellData& sale : sortedSellList) total += ItemSale::PriceOf(sale.data, sale.count);
    return total;
}

void UISellManyConfirmWindow::OnClickConfirm()
{
    ItemSale::ConfirmOverflow(TotalPrice(), WhileAlive(WhileOpen(), [this] {
        // A sale that is still running isn't started again, so repeated confirmations can't send
        // the same items twice.
        if (selling.Done()) selling = StartRoutine(Sell());
    }));
}

Routine UISellManyConfirmWindow::Sell()
{
    const Waiting waiting;
    // Ends the selling state however the coroutine ends. The owner is copied into the guard, so
    // the guard needn't read this window's members.
    const ScopeExit end([owner = sellManyWindow] {
        if (owner) owner->SetSellProcess(false);
    });
    for (std::size_t next = 0; next < sortedSellList.size(); ++next) {
        // The flag is set for every sale but the last: with three items it is true, true, false.
        // The inventory window can thus refresh on the final sale rather than after each one.
        sellManyWindow->SetSellProcess(next + 1 < sortedSellList.size());
        // Without an answer the remaining items aren't sent, but the completion below still clears
        // the list and refreshes the inventory.
        if (!co_await SellOne(sortedSellList[next])) break;
    }
    sellManyWindow->OnCompleteSellProcess();
    Close();
}

// The sale is taken by value so that the coroutine keeps its own copy while it waits.
RoutineOf<bool> UISellManyConfirmWindow::SellOne(SellData sale)
{
    if (!NetworkManager::ExistSender()) co_return false;
    const auto record = RecordFor(sale);
    if (!record) {
        Tell("PACKAGESELL_ERRORDIALOG");
        // An item that is no longer there is reported and skipped; true lets Sell go on with the
        // next.
        co_return true;
    }
    std::optional<std::uint32_t> result;
    // Declared after result and so destroyed before it, as the handler writes to result by
    // reference.
    const MessageListener listener;
    // Added before the request is sent, so the answer can't arrive unheard.
    ItemInventoryModel::Get().OnRecvSellItem.Add(listener, [&result](std::uint32_t told) { result = told; });
    ItemInventoryModel::SendSellItem(*record, sale.count);
    // SendSellItem tells the player when the server doesn't answer.
    co_await WaitAtMost(answerTimeLimit, [&] { return result || !NetworkManager::ExistSender(); });
    if (result && result != enum_result_state::success) Tell("PACKAGESELL_ERRORDIALOG");
    // A refusal by the server also counts as an answer, so Sell goes on after it. False means the
    // wait ended with no result, through the time limit or a lost connection.
    co_return result.has_value();
}

} // namespace yondel
