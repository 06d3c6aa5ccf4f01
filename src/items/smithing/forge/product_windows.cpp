/*
 * Shows what the smithy can make and what it has finished. A position cell keeps the producible
 * items for a piece that the hero wears and hands them to the equipment list, which groups them by
 * rarity and shows two of each group. The completion window turns item codes into cells, and a tap
 * on one fills and opens the detail panel.
 */
#include "items/smithing/forge/product_windows.h"

#include "characters/character_inventory_info.h"
#include "engine/log.h"
#include "items/equipment/equipment_inventory_info.h"
#include "items/equipment/lists/ui_equip_cell.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

// Needs at least two pieces, or at() throws; Initialize drops shorter groups before it fills the
// cells. Further pieces aren't shown.
void UIProvidableEquipmentCell::Setup(const std::vector<Row<ItemData>>& pieces)
{
    itemName0->SetText(std::string(pieces.at(0)->name));
    icon0->Show(pieces.at(0));
    itemName1->SetText(std::string(pieces.at(1)->name));
    icon1->Show(pieces.at(1));
}

void UIProvidableEquipmentsWindow::Show(const std::vector<Row<ItemData>>& items, std::optional<WindowIndex> from)
{
    WindowManager::CreateAndOpen<UIProvidableEquipmentsWindow>(
        [items](auto& window) { window.Initialize(items); }, from);
}

void UIProvidableEquipmentsWindow::Initialize(const std::vector<Row<ItemData>>& items)
{
    constexpr int highestRarity = 6;
    std::vector<std::vector<Row<ItemData>>> byRarity(highestRarity);
    // Rarity 4 goes to index 3. Rarities outside 1 to 6 are skipped, which keeps the index within
    // byRarity, and items of one rarity keep their order from the list.
    for (const Row<ItemData> item : items)
        if (item->rarity >= 1 && item->rarity <= highestRarity) byRarity[std::size_t(item->rarity - 1)].push_back(item);
    std::erase_if(byRarity, [](const auto& pieces) { return pieces.size() < 2; });
    cells.Fill(createdListTable, uiProvidableEquipmentCell, byRarity, &UIProvidableEquipmentCell::Setup);
    ClosePreviousWindow();
}

bool UIEquipSmithingSelectPositionCell::Setup(
    const Shared<CharacterInventoryInfo>& hero, const EquipSmithingCharacterPositionInfo& positionInfo)
{
    for (const auto& worn : hero->EquipmentInventoryInfos()) {
        // Empty slots are skipped. The first worn piece that is also in the producible list wins,
        // and without one the caller hides the cell.
        if (!worn || std::ranges::count(positionInfo.ProducibleItemList, worn->Data()) == 0) continue;
        producible = positionInfo.ProducibleItemList;
        equipCell->SetUp(worn, hero, 0);
        return true;
    }
    return false;
}

void UIEquipSmithingSelectPositionCell::OnClickOpenProvidableEquipmentsList()
{
    UIProvidableEquipmentsWindow::Show(producible, WindowIndex::EquipSmithingSelectPositionWindow);
}

void UIEquipSmithingSelectPositionWindow::Setup(
    const Shared<CharacterInventoryInfo>& hero, const std::vector<EquipSmithingCharacterPositionInfo>& positionInfos)
{
    characterIcon->Show(hero->Data());
    // cells and positionInfos are read with the same index, so a differing size ends the setup
    // here, with the cells unchanged and the previous window not closed.
    if (cells.size() != positionInfos.size() || hero->EquipmentInventoryInfos().size() != positionInfos.size()) return;
    for (std::size_t place = 0; place < cells.size(); ++place)
        UIUtility::SetActive(cells[place], cells[place]->Setup(hero, positionInfos[place]));
    ClosePreviousWindow();
}

void UIEquipSmithingCompleteItemCell::Setup(const ItemData& item, std::function<void()> onClick)
{
    itemIcon->Show(item);
    clicked = std::move(onClick);
}

using Complete = UIEquipSmithingCompleteWindow;

void Complete::Show(const std::vector<std::uint64_t>& itemCodes)
{
    WindowManager::CreateAndOpen<&Complete::Setup>(itemCodes);
}

void Complete::Setup(const std::vector<std::uint64_t>& itemCodes)
{
    std::vector<Row<ItemData>> items;
    for (const std::uint64_t code : itemCodes) {
        if (const auto item = ItemTableHelper::GetItem(code))
            items.push_back(item);
        else
            Log(LogKind::Warning, Format("the smithy has made {0}, which isn't equipment", code));
    }
    // The click handler copies the row handle, because items is gone by the time of a tap.
    cellList.Fill(cellTable, cellPrefab, items, [this](UIEquipSmithingCompleteItemCell& cell, Row<ItemData> item) {
        cell.Setup(*item, [this, item] { OpenDetail(*item); });
    });
}

void Complete::OpenDetail(const ItemData& item)
{
    UIUtility::SetActive(detailRoot, true);
    uiIcon->Show(item);
    equipmentNameLabel->SetText(std::string(item.name));
    defaultAwakeLevelLabel->SetText(std::to_string(item.defaultAwakeLevel));
    const std::pair<Ref<UILabel>, STATUS> stats[] = {{atkLabel, STATUS::ATK}, {mAtkLabel, STATUS::MATK},
        {defLabel, STATUS::DEF}, {mDefLabel, STATUS::MDEF}, {vitLabel, STATUS::MAX_HP}, {agiLabel, STATUS::AGI},
        {intelligenceLabel, STATUS::INT}, {hitLabel, STATUS::HIT}};
    for (const auto& [label, stat] : stats) label->SetText(std::to_string(item.baseParam->Get(stat)));
}

void Complete::OnDisappear()
{
    // Hides the detail panel, so that the next opening starts with the list alone.
    OnClickDetailConFirm();
    cellList.Clear();
}

} // namespace yondel
