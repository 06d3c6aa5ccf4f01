/*
 * Lists up to three kinds of items from a dungeon and fits the window to the number of rows. SetUp
 * drops unknown items, sorts the rest and closes the window if nothing is left; otherwise Arrange
 * places the rows.
 */
#include "menus/level_up/ui_dungeon_result_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

#include <ranges>

namespace yondel {
namespace {

constexpr std::int32_t experienceDungeon = 2, goldDungeon = 3;

void MoveTo(Transform& transform, int y)
{
    const Vec3 at = transform.LocalPosition();
    transform.SetLocalPosition({at.x, static_cast<float>(y), at.z});
}

} // namespace

void UIDungeonResultWindow::SetUp(std::int32_t dungeonType, std::uint64_t lastTime, const Items& getItemLists)
{
    if (dungeonType == goldDungeon) SetTextKey(titleLabel, "DIC_RESULT_DUNGEON_GET_GOLD");
    if (dungeonType == experienceDungeon) SetTextKey(titleLabel, "DIC_RESULT_DUNGEON_GET_EXP");
    // 3725 seconds become 1, 2 and 5.
    SetTextKey(timeLabel, "DIC_RESULT_DUNGEON_TIME", lastTime / 3600, lastTime / 60 % 60, lastTime % 60);

    // The limit applies before the lookup, so an unknown code still uses up one of the three
    // places.
    std::vector<std::pair<Row<StackItem>, std::uint32_t>> shown;
    for (const auto& [code, count] : getItemLists | std::views::take(MAX_LIST))
        if (const auto item = ItemTableHelper::GetStackItem(code)) shown.emplace_back(item, count);
    if (shown.empty()) return Close();
    // Items with the same index stay in the order in which they were picked up.
    std::ranges::stable_sort(shown, {}, [](const auto& entry) { return entry.first->index; });
    for (std::size_t i = 0; i < itemViews.size(); ++i) {
        itemViews[i]->SetActive(i < shown.size());
        if (i >= shown.size()) continue;
        itemIcons[i]->SetupOnlyIcon(OrEmpty(shown[i].first->icon));
        nameLabels[i]->SetText(std::string(shown[i].first->name));
        countLabels[i]->SetText(std::to_string(shown[i].second));
    }
    Arrange(shown.size());
}

// Needs 1 to MAX_LIST rows, since rowCount - 1 is an index; SetUp sees to both ends.
void UIDungeonResultWindow::Arrange(std::size_t rowCount)
{
    constexpr int firstRowY[MAX_LIST] = {26, 146, 226}, rim = 50;
    const int height = windowFirstHeight - (rowCount < MAX_LIST ? cellHeight : 0);
    windowSprite->SetHeight(height);
    MoveTo(titleLabel->transform, height / 2 - rim);
    MoveTo(closeButton->transform, rim + 10 - height / 2);
    // Starts one cell too high, because the loop subtracts before it places. Two rows lie at 146
    // and -40, and the time at -173.
    int y = firstRowY[rowCount - 1] + cellHeight;
    for (std::size_t i = 0; i < rowCount; ++i) MoveTo(itemViews.at(i)->transform, y -= cellHeight);
    MoveTo(timeLabel->transform, y - timeHeight);
}

} // namespace yondel
