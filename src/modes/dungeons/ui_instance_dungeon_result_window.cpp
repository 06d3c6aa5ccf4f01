/*
 * Turns item counts keyed by item code into one cell per item, sorted by falling rarity.
 */
#include "modes/dungeons/ui_instance_dungeon_result_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

void UIInstanceDungeonResultItemCell::Setup(const std::pair<IYondelItemData, std::uint32_t>& itemWithCount)
{
    const auto& [item, count] = itemWithCount;
    itemIcon->Show(item);
    labelName->SetText(std::string(item.Name));
    labelNum->SetText(std::to_string(count));
}

void UIInstanceDungeonResultWindow::Setup(
    const std::map<std::uint64_t, std::uint32_t>& countsByItemCode, const std::string& title)
{
    labelTitle->SetText(title);
    std::vector<std::pair<IYondelItemData, std::uint32_t>> items;
    // A code without item data is skipped, so the list can be shorter than the map.
    for (const auto& [code, count] : countsByItemCode)
        if (const IYondelItemData item = ItemTableHelper::GetItemData(code, true)) items.emplace_back(item, count);
    // Being stable, the sort keeps equal rarities in code order: codes 10, 20, 30 with rarities 1,
    // 3, 3 give 20, 30, 10.
    std::ranges::stable_sort(items, std::greater(), [](const auto& entry) { return entry.first.Rarity; });
    cells.Fill(grid, cellPrefab, items, &UIInstanceDungeonResultItemCell::Setup);
}

} // namespace yondel
