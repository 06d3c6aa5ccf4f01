/*
 * Fills a window with one cell for each visible world and reports the world the player picks
 * through OnSelectionWorld. Tapping a cell only marks it; the confirm button or the back key then
 * reports it and closes the window.
 */
#include "boot/title/ui_world_list.h"

#include "boot/account/account_model.h"
#include "boot/title/world_list_model.h"
#include "core/widget_utility.h"

namespace yondel {

void UIWorldList::Open()
{
    WindowBase::Open();
    if (defaultFilterToggle) defaultFilterToggle->SetValue(true);
    CreateWorldList();
}

void UIWorldList::CreateWorldList()
{
    std::vector<World> worlds;
    for (const World* world : WorldListModel::Get().VisibleWorlds()) worlds.push_back(*world);
    // A single world is reported at once and the window closes again. With no world the window
    // stays open and the cells and buttons keep their state.
    if (worlds.size() < 2) {
        if (!worlds.empty()) InvokeSelectionWorld(worlds.front());
        return;
    }
    // Has to be cleared before Fill, because Setup may mark the cell of the last chosen world
    // while the cells are still being filled.
    selectedItem = nullptr;
    items.Fill(worldListGrid, worldListItemPrefab, worlds, [this](UIWorldListItem& cell, const World& world) {
        cell.Setup(world, [this](UIWorldListItem& chosen) { UpdateSelectedCell(chosen); });
    });
    // At first the world that was chosen last is selected. Only another world has to be confirmed.
    UIUtility::EnableButton(confirmButton, false);
    // Leaving without a choice is possible only if a world was chosen earlier.
    UIUtility::EnableButton(closeButton, AccountModel::Get().SelectedWorldId().has_value());
}

void UIWorldList::UpdateSelectedCell(UIWorldListItem& cell)
{
    if (selectedItem) selectedItem->SetIsSelected(false);
    cell.SetIsSelected(true);
    selectedItem = &cell;
    UIUtility::EnableButton(confirmButton, !cell.IsLastLogined());
}

void UIWorldList::InvokeSelectionWorld(const World& world)
{
    const World chosen = world; // a copy: closing the window destroys the cells, which hold `world`
    OnSelectionWorld(chosen);
    Close();
}

void UIWorldList::OnClickConfirm()
{
    if (selectedItem) InvokeSelectionWorld(selectedItem->worldInfo());
}

void UIWorldList::OnClickBackButton()
{
    // A marked cell counts as the choice here even while the confirm button is disabled for it.
    if (selectedItem)
        OnClickConfirm();
    else
        Close();
}

// Hiding a cell doesn't unmark it, so a world that is filtered out can still be confirmed.
void UIWorldList::FilterCells(std::optional<Status> status)
{
    for (const auto& cell : items) UIUtility::SetActive(cell, !status || cell->StatusInfo() == *status);
    if (worldListGrid) items.ShowFromStart(*worldListGrid);
}

} // namespace yondel
