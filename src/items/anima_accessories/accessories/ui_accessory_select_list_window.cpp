/*
 * Lists the player's accessories and reports the chosen one to the caller by its inventory slot
 * id. SetTableData fills the table and clears the selection, Select moves the frame and switches
 * the equip button, and both equipping and taking off end in Choose, which closes the window and
 * runs the callback. The table is filled again when an accessory is deleted from the inventory.
 */
#include "items/anima_accessories/accessories/ui_accessory_select_list_window.h"

#include "items/anima_accessories/accessories/accessory_views.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory/requirement_records.h"
#include "items/spending/requirement_cells.h"
#include "masterdata/database_asset.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"

namespace yondel {

using Window = UIAccessorySelectListWindow;

void UIAccessorySelectListCell::Setup(
    const Shared<AccessoryInventoryInfo>& accessory, bool isSelected, std::function<void()> onSelected)
{
    infoView->Setup(accessory);
    UIUtility::SetActive(frameWidget, isSelected);
    OnSelected = std::move(onSelected);
}

void Window::OnAppear()
{
    AccessoryPickerWindow::OnAppear();
    HideWhileOpen({{WindowIndex::CharacterWindow, CharacterWindowTemporarilyHideInfo::HideFilterButton},
        {WindowIndex::CharacterWindow, CharacterWindowTemporarilyHideInfo::HideSortButton}});
    // A deleted accessory must not stay in the table or remain selected, and SetTableData takes
    // care of both.
    Hear<&This::SetTableData>(ItemInventoryModel::Get().OnDeleteAccessoryInventoryInfo);
}

void Window::Setup(bool isReleasable, std::function<void(std::uint32_t)> onChosen)
{
    onSelected = std::move(onChosen);
    // Taking off makes sense only if the place holds an accessory, which the caller knows.
    releaseButton->SetEnabled(isReleasable);
    SetTableData();
}

void Window::SetTableData()
{
    // Starts without a selection, because the accessory selected before may no longer be owned.
    // The equip button is disabled along with it.
    Select(nullptr);
    cells.Fill(tableView, cellPrefab, Arranged(AllOwned()),
        [this](UIAccessorySelectListCell& cell, const Accessory& accessory) {
            // The comparison with `selected` decides the frame whenever a cell is set up, so
            // Select only has to refresh the cells.
            cell.Setup(accessory, accessory == selected, [this, accessory] { Select(accessory); });
        });
}

void Window::Select(const Accessory& accessory)
{
    selected = accessory;
    equipButton->SetEnabled(bool(selected));
    cells.Refresh();
}

void Window::OnClickEquipButton()
{
    if (selected) Choose(selected->InventorySlotId());
}

void Window::Choose(std::uint32_t inventorySlotId)
{
    Close();
    SafeInvoke(onSelected, inventorySlotId);
}

void UIAccessoryReleaseConfirmWindow::Setup(std::int32_t rarity, std::function<void()> onConfirmed)
{
    confirmed = std::move(onConfirmed);
    std::vector<RequirementItemModel> costs;
    for (const ItemCountData& cost : FindOrEmpty(Master().PartialData->AccessoryReleaseCostTable, rarity))
        costs.emplace_back(cost);
    cells.Fill(costItemGrid, costItemPrefab, costs, [](UIRequirementItemCell& cell, const RequirementItemModel& cost) {
        cell.SetUp(cost.ItemData, cost.PossessionCount(), cost.RequireCount, false);
    });
    confirmButton->SetEnabled(std::ranges::all_of(costs, &RequirementItemModel::IsAchived));
}

void UIAccessoryReleaseConfirmWindow::OnConfirmButtonClicked()
{
    SafeInvoke(confirmed);
    Close();
}

} // namespace yondel
