/*
 * Presents the state of AccessorySynthesisModel and passes the player's taps back to it. Material
 * cells add or remove entries in the model, and its refresh event leads to RefreshAll, which
 * redraws materials, possible results, counts and cost. Confirming asks first and then lets the
 * model send the request; the answer arrives as an event that opens the result dialog. The window
 * keeps no materials of its own, so closing it has to reset the model.
 */
#include "items/anima_accessories/accessories/ui_accessory_synthesis_window.h"

#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/anima_accessories/accessories/ui_accessory_composition_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/owned_count.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include <ranges>

namespace yondel {

using Window = UIAccessorySynthesisWindow;

namespace {

AccessorySynthesisModel& Synthesis() { return AccessorySynthesisModel::Get(); }
IYondelItemData CostItem() { return ItemTableHelper::GetStackItem(Synthesis().RecycleData().costCode); }

} // namespace

void UIAccessorySynthesisMaterialCell::Setup(std::size_t place)
{
    Index = place;
    // A place beyond the end of the materials and a place with an empty entry look the same: both
    // show the add mark.
    item = place < Synthesis().Materials.size() ? Synthesis().Materials[place] : nullptr;
    UIUtility::SetActive(addMark, !item);
    UIUtility::SetActive(countsRoot, bool(item));
    if (!item) return itemIcon->Clear();
    itemIcon->Show(item->Data(), {.level = item->Level()});
    posessionNumLabel->SetText(std::to_string(ItemInventoryModel::Get().GetPossessionCount(item->ItemCode)));
}

void UIAccessorySynthesisMaterialCell::OnClickCell()
{
    if (item)
        Synthesis().RemoveMaterial(Index);
    else
        Synthesis().OpenInventoryWindow(Index);
}

void Window::OnAppear()
{
    Hear<&Window::RefreshAll>(Synthesis().OnRefresh);
    // Owned counts and the cost item can change without a change in the model, so the inventory is
    // watched too.
    Hear<&Window::RefreshAll>(ItemInventoryModel::Get().OnInventoryUpdated);
    Hear(Synthesis().OnRcvAccessorySynthesis, [](const accessory_item_struct& made) {
        // `made` is captured by value, since the event's reference need not last until the dialog
        // is set up.
        WindowManager::CreateAndOpen<UIAccessorySynthesisResultDialog>(
            [made](auto& dialog) { dialog.Setup(Shared<AccessoryInventoryInfo>::Make(made)); });
    });
    RefreshAll();
}

void Window::Setup(const Shared<AccessoryInventoryInfo>& accessory) { Synthesis().AddMaterial(accessory); }

void Window::RefreshAll()
{
    const AccessoryRecyleData& rule = Synthesis().RecycleData();
    // A rule with a srcCount of 0 still gives one place, so that a first material can be added. A
    // srcCount of 5 gives places 0 to 4.
    materialCells.Refill(materialTable, materialCellPrefab, std::views::iota(0u, std::max(rule.srcCount, 1u)),
        &UIAccessorySynthesisMaterialCell::Setup);
    destCells.Refill(destItemTable, baseDestCell, Synthesis().DestAccessories(),
        [](UIItemDataIcon& icon, Row<AccessoryEquipmentData> row) { icon.Show(row, {.level = 1}); });
    SetTextKey(requireNumLabel, "DIC_CMN_MAX_FORMAT", rule.srcCount);
    ShowOwnedCount(currencyNumLabel, static_cast<std::uint32_t>(Synthesis().Chosen().size()), rule.srcCount,
        requireNumLabel->Color());
    if (CostItem())
        priceIcon->Show(CostItem());
    else
        priceIcon->Clear();
    priceLabel->SetText(std::to_string(rule.costCount));
    priceLabel->SetColor(Synthesis().HasCostItem() ? currencyLabel->Color() : lackColor);
    currencyLabel->SetText(std::to_string(ItemInventoryModel::Get().GetPossessionCount(rule.costCode)));
    // Enough materials do not suffice: the cost item must be there as well.
    confirmButton->SetEnabled(Synthesis().IsEnabledSynthesis() && Synthesis().HasCostItem());
}

void Window::OnClickConfirm()
{
    Ask(
        "DIC_ITEM_CONFIRM_CONSUME", [shown = Synthesis().Chosen()] { Synthesis().SendRequestAccessoryRecycle(shown); },
        CostItem().Name);
}

void Window::OnClickClose()
{
    // The model outlives the window, and without the reset its materials would still be there at
    // the next opening.
    Synthesis().Reset();
    Close();
}

} // namespace yondel
