/*
 * Fills a window with one cell for each offered item that the player owns, and reports the one
 * that is selected. A tap goes from the cell's OnSelectNotify to OnSelectCell, which tells the
 * window's listeners and then closes it.
 */
#include "items/icons/ui_item_select_window.h"

#include "core/ui_utility.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/widgets.h"

#include "engine/field_types.h"

namespace yondel {

void UIItemSelectCell::Setup(const IYondelItemData& item)
{
    // Kept because a later tap passes this item to the listeners.
    itemData = item;
    itemIcon->Show(item);
    nameLabel->SetText(std::string(item.Name));
    descriptionLabel->SetText(std::string(item.Description));
    possessionCountLabel->SetText(std::to_string(ItemInventoryModel::Get().GetPossessionCount(item.Code)));
}

void UIItemSelectWindow::Setup(std::vector<IYondelItemData> dataList, const std::string& descriptionMessage)
{
    descriptionLabel->SetText(
        descriptionMessage.empty() ? TextOf("DIC_ITEM_SELECT_WINDOW_DESCRIPTION") : descriptionMessage);
    // Filtering comes before the check for an empty list, so the placeholder also appears when
    // items were offered but none is owned.
    std::erase_if(dataList, [](const IYondelItemData& item) { return !ItemInventoryModel::Get().HasItem(item.Code); });
    UIUtility::SetActive(unExistItemRoot, dataList.empty());
    cells.Fill(cellTable, cellTemplate, dataList, [this](UIItemSelectCell& cell, const IYondelItemData& item) {
        cell.Setup(item);
        cell.OnSelectNotify.SetOnly(*this, [this](const IYondelItemData& chosen) { OnSelectCell(chosen); });
    });
}

void UIItemSelectWindow::OnSelectCell(const IYondelItemData& item)
{
    // Must come before Close, which removes the listeners.
    OnSelectItemNotify(item);
    Close();
}

void UIItemSelectWindow::Close()
{
    cells.Clear();
    OnSelectItemNotify.Clear();
    FieldWindow::Close();
}

} // namespace yondel
