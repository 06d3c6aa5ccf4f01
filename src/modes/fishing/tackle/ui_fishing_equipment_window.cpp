/*
 * Fills the tackle window with the rod and bait in use and a list of the player's other items of
 * the current tab. The window itself stores just the tab; the choice of tackle lives in
 * FishingMode. A tap on a cell writes the item's code there, then runs the callback, which
 * rebuilds the window from FishingMode and afterwards tells the opener.
 */
#include "modes/fishing/tackle/ui_fishing_equipment_window.h"

#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/fishing_table_helper.h"
#include "modes/fishing/fishing_mode.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

// Walks the whole table and keeps the rows the player owns, except the one in use. If codes 1, 2
// and 3 are owned and 2 is in use, 1 and 3 come back. inUse may be null, as it is when no bait is
// set.
template <class Table, class Data> std::vector<IYondelItemData> OthersOwned(const Table& table, Row<Data> inUse)
{
    std::vector<IYondelItemData> items;
    for (const auto& [code, row] : table)
        if (code != OrEmpty(inUse).code && ItemInventoryModel::Get().HasItem(code)) items.emplace_back(row);
    return items;
}

} // namespace

void UIFishingEquipmentCell::Setup(const IYondelItemData& item, bool isBait, std::function<void()> onChange)
{
    code = item.Code;
    showsBait = isBait;
    changeEquipmentAction = std::move(onChange);
    labelName->SetText(std::string(item.Name));
    labelInfo->SetText(std::string(item.Description));
    icon->Show(item,
        {.possessionCount = isBait ? std::optional(ItemInventoryModel::Get().GetPossessionCount(code)) : std::nullopt});
    SetActive(rodMark, !isBait);
    SetActive(baitMark, isBait);
}

void UIFishingEquipmentCell::OnClickEquipment()
{
    // The new code must be stored before the callback runs, since Refresh reads the tackle in use
    // back from FishingMode.
    if (showsBait)
        FishingMode::UpdateFishingBaitCode(code);
    else
        FishingMode::UpdateFishingRodCode(code);
    SafeInvoke(std::function(changeEquipmentAction)); // a copy, since the callback sets up this cell anew
}

void UIFishingEquipmentWindow::SetUp(EquipmentType type, std::function<void()> onChange)
{
    equipmentType = type;
    changeEquipmentAction = std::move(onChange);
    Refresh();
}

void UIFishingEquipmentWindow::ChangeTab(EquipmentType type)
{
    // exchange stores the new tab and returns the old one, so a tap on the current tab rebuilds
    // nothing.
    if (std::exchange(equipmentType, type) != type) Refresh();
}

void UIFishingEquipmentWindow::Refresh()
{
    // Refreshes first, so the opener is told when this window already shows the new choice.
    const auto onChangeEquipment = [this] {
        Refresh();
        SafeInvoke(changeEquipmentAction);
    };
    const auto rod = FishingMode::GetFishRodTableData();
    const auto bait = FishingMode::GetFishBaitTableData();
    SetActive(equipmentCellRod, bool(rod));
    SetActive(equipmentCellBait, bool(bait));
    SetActive(objNotItemBait, !bait);
    if (rod) equipmentCellRod->Setup(rod, false, onChangeEquipment);
    if (bait) equipmentCellBait->Setup(bait, true, onChangeEquipment);

    const bool isBait = equipmentType == EquipmentType::Bait;
    SetTextKey(labelEquipmentTitle, isBait ? "DIC_FISHING_EQUIPMENT_TITLE_BAIT" : "DIC_FISHING_EQUIPMENT_TITLE_ROD");
    SetActive(objLightEquipmentRod, !isBait);
    SetActive(objLightEquipmentBait, isBait);
    const auto items = isBait ? OthersOwned(FishingTableHelper::GetFishBaitTable(), bait)
                              : OthersOwned(FishingTableHelper::GetFishRodTable(), rod);
    SetActive(objNotItemLeft, items.empty());
    cells.Fill(table, cellBase, items, [&](UIFishingEquipmentCell& cell, const IYondelItemData& item) {
        cell.Setup(item, isBait, onChangeEquipment);
    });
}

void UIFishingEquipmentWindow::OnClickClose()
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    Close();
}

} // namespace yondel
