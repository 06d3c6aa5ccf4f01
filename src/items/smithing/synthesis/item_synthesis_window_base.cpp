/*
 * Keeps the materials of a synthesis in `picks` and redraws the cells, the total and the confirm
 * button from them. Touching a filled cell empties it, while touching an empty one closes the
 * window and opens the inventory. `picks` survives this, so TakePicked can add the material with
 * which the player returns. `isPicking` tells OnDisappear that the window closes only for a pick,
 * and `awaitsPick` tells TakePicked that a further material is expected.
 */
#include "items/smithing/synthesis/item_synthesis_window_base.h"

#include "boot/show_inventory.h"
#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/spending/count_picker.h"
#include "items/spending/owned_count.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include <ranges>

namespace yondel {

using Base = ItemSynthesisWindowBase;
using UIUtility::SetActive;

namespace {

UIInventoryWindowBase* OpenInventory()
{
    return dynamic_cast<UIInventoryWindowBase*>(WindowManager::GetOpenedInventoryWindow());
}

} // namespace

void UIItemSynthesisMaterialCell::Show(const MaterialPicks::Pick& pick, std::uint32_t limit,
    std::function<void()> onTouch, std::function<void(std::uint32_t)> onUseCount)
{
    OnTouchIcon = std::move(onTouch);
    SetActive(disableMask, !OnTouchIcon);
    // Code 0 marks an empty cell.
    SetActive(baseIcon, pick.code == 0);
    SetActive(countsRoot, pick.code != 0);
    if (pick.code == 0)
        itemIcon->Clear();
    else
        itemIcon->Show(pick.code);
    possessionNumLabel->SetText(std::to_string(pick.owned));
    // A call with the count already shown is dropped, because `onUseCount` redraws the window and
    // so sets up this picker again.
    useCount->Setup({.most = limit}, pick.used, [this, shown = pick.used, onUseCount = std::move(onUseCount)] {
        if (useCount->Count() != shown) onUseCount(useCount->Count());
    });
}

void SynthesisMaterialsWindow::DrawMaterials(std::size_t editableCells)
{
    materialCells.Refill(materialTable, materialCellPrefab, std::views::iota(std::size_t{0}, picks.cells.size()),
        [&](UIItemSynthesisMaterialCell& cell, std::size_t place) {
            const std::function<void()> onTouch = [this, place] { OnTouchMaterialIcon(place); };
            cell.Show(picks.cells[place], picks.Limit(place), place < editableCells ? onTouch : nullptr,
                [this, place](std::uint32_t count) {
                    picks.Use(place, count);
                    Draw();
                });
        });
    // A need of 0 is passed as 1, so that a total of 0 is still below it. The other label shows
    // the real need.
    ShowOwnedCount(currentMaterialNumLabel, picks.Total(), std::max(picks.need, 1u), requireMaterialNumLabel->Color());
    SetTextKey(requireMaterialNumLabel, "DIC_CMN_MAX_FORMAT", picks.need);
}

void Base::OnAppear()
{
    HideWhileOpen({WindowIndex::PackItemDetailWindow, WindowIndex::PurchaseConfirmDialog1});
    const auto recount = [this] {
        picks.Recount();
        Draw();
    };
    Hear(ItemInventoryModel::Get().OnInventoryUpdated, recount);
    // The picks may date from before the window was closed, so they are recounted at once and not
    // only at the next update.
    recount();
}

void Base::OnDisappear()
{
    // Closing for a pick keeps `opener` for the return. The exchange resets the flag, so the next
    // closing counts as leaving.
    if (!std::exchange(isPicking, false)) opener.reset();
}

void Base::Draw()
{
    // Trimming comes first, so that the cells and the button reflect the trimmed picks.
    picks.Trim();
    DrawMaterials();
    confirmButton->SetEnabled(picks.IsEnough());
}

void Base::ClearAll()
{
    // `opener` is left alone here, because ClearClose still reads it after this call.
    picks = {.cells = std::vector<MaterialPicks::Pick>(cellCount)};
    selectingCostCell = 0;
    prevInventoryTabTypeCache.reset();
    awaitsPick = false;
}

void Base::ClearClose(bool forceCloseInventory)
{
    ClearAll();
    // This has to happen before the window closes, since OnDisappear resets `opener`.
    if (opener) previousWindow = *opener;
    SynthesisModel::Get().EndInventorySynthesisMode();
    if (OpenInventory() || previousWindow == WindowIndex::YondelFacilityEdit ||
        previousWindow == WindowIndex::InventoryWindow)
        previousWindow.reset();
    if (forceCloseInventory) WindowBase::CloseWnd(OpenInventory());
    FieldWindow::OnClickClose();
}

bool Base::TakePicked(std::uint64_t itemCode)
{
    // The exchange ends the wait even if the item is no material. An item that is already among
    // the picks isn't put in twice, but still counts as taken.
    if (!std::exchange(awaitsPick, false) || !IsMaterial(itemCode)) return false;
    if (!picks.Contains(itemCode)) picks.Put(selectingCostCell, itemCode);
    Draw();
    return true;
}

// With no previous window, emplace still sets the outer optional and leaves the inner one empty,
// which stands for the field.
void Base::RememberOpener(std::optional<WindowIndex> prevWindow)
{
    // If the player left the last synthesis while picking materials in the inventory, `opener` is still set. A
    // synthesis that the player opens at the facility is always a new one.
    if (!opener || prevWindow == WindowIndex::YondelFacilityEdit) opener.emplace(prevWindow);
}

bool Base::EnsureMaterials(const MaterialPicks::Items& materials)
{
    if (!OwnsAll(materials)) Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
    return OwnsAll(materials);
}

void Base::OnTouchMaterialIcon(std::size_t cell)
{
    // An empty cell reacts only while materials are still lacking.
    if (picks.cells.at(cell).code == 0) {
        if (!picks.IsEnough()) PickInInventory(cell);
        return;
    }
    picks.cells[cell] = {};
    if (!picks.HasAny()) {
        ClearAll();
        SynthesisModel::Get().EndInventorySynthesisMode();
    }
    // This follows ClearAll, which would otherwise erase the remembered tab.
    if (const auto* inventory = OpenInventory()) prevInventoryTabTypeCache = inventory->CurrentTabType();
    Draw();
}

void Base::PickInInventory(std::size_t cell)
{
    SynthesisModel::Get().CurrentItemSynthesisWindow = ThisWindowIndex;
    selectingCostCell = cell;
    // With no material chosen yet the wait stays off, so TakePicked refuses the first item and
    // leaves it to its caller.
    awaitsPick = picks.Total() != 0;
    const auto startPicking = [this](UIInventoryWindowBase& inventory) {
        if (picks.HasAny())
            SynthesisModel::Get().StartInventorySynthesisMode(inventory, PickingGroup(), picks.Codes());
        else if (!TabsOfFirstMaterial().empty() && !AccessorySynthesisModel::Get().IsSynthesisMode)
            inventory.ShowOnlySpecifiedTab(TabsOfFirstMaterial());
    };
    // Must be set before Close, or OnDisappear would forget the opener.
    isPicking = true;
    Close();
    // An inventory that is already open is switched to picking directly. Otherwise it is opened on
    // the remembered tab, which is used once, or on the home tab.
    if (auto* inventory = OpenInventory(); inventory && picks.HasAny()) return startPicking(*inventory);
    ShowInventory({.category = InventoryTabs::InventoryWindowCategory::Others,
        .type = std::exchange(prevInventoryTabTypeCache, {}).value_or(HomeTab()),
        .onInventoryOpen = WhileAlive(*this, startPicking)});
}

} // namespace yondel
