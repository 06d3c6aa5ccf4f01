/*
 * Fills the cells of a worn item and its places from the models, and gives each place a click
 * handler that knows its index.
 */
#include "items/equipment/auxiliary/ui_auxiliary_equipment_cells.h"

#include "items/icons/ui_item_data_icon.h"
#include "ui/widgets.h"

namespace yondel {

void UIAuxiliaryEquipmentIndexCell::Setup(const AuxiliaryEquipmentIndexModel& model, std::function<void()> onSelect)
{
    onSelectIndex = std::move(onSelect);
    UIUtility::SetActive(activeSymbol, !model.IsLock());
    UIUtility::SetActive(deactiveSymbol, model.IsLock());
    // A locked place counts as empty, so its icon is hidden too.
    UIUtility::SetActive(icon, !model.IsEmpty());
    if (!model.IsEmpty()) icon->Show(model.ItemData());
}

void UIAuxiliaryEquipmentSlotCell::Setup(
    Row<ItemData> worn, const AuxiliaryEquipmentSlotModel& model, const SelectIndexEventHandler& onSelectIndex)
{
    UIUtility::SetLabelText(wornNameLabel, std::string(OrEmpty(worn).name));
    std::uint32_t index = 0;
    indexCells.Refill(indexCellsRoot, indexCellTemplate, model.Indexes,
        [&](UIAuxiliaryEquipmentIndexCell& cell, const AuxiliaryEquipmentIndexModel& place) {
            // The handler and the current index are copied into the cell, so each cell keeps its
            // own number after the counter moves on.
            cell.Setup(place, std::bind_front(onSelectIndex, index++));
        });
}

void UIAuxiliaryEquipmentSlotCell::SetSelectingIndex(std::optional<std::uint32_t> selectIndex)
{
    // A number never equals an empty optional, so passing none clears the mark on all cells.
    for (std::uint32_t index = 0; const auto& cell : indexCells) cell->SetSelecting(index++ == selectIndex);
}

} // namespace yondel
