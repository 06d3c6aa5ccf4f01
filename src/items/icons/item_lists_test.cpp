/*
 * Tests the item lists and windows from the outside: they are filled with a few owned items,
 * tapped, and judged by the texts they show and the callbacks they make. The fixture puts the same
 * three stack items into the inventory for each test.
 */
#include "items/icons/item_select_lists.h"
#include "items/icons/ui_item_count_list.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/icons/ui_item_select_window.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "items/inventory/item_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "items/testing/item_stage.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/item_data.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

constexpr std::uint64_t herb = 2'000'000'001, ore = 2'000'000'002, fang = 2'000'000'003;

struct MultiList : UIItemMultiSelectList<StackItemInventoryInfo> {};

struct ItemListsTest : ItemStage {
    // Fang has a record with a count of 0, so a test can tell a known item from one that the
    // player really has.
    ItemListsTest() { Own({{herb, 1}, {ore, 2}, {fang, 0}}); }
};

TEST_F(ItemListsTest, PickedItemsAreNumberedInTheOrderOfPicking)
{
    auto& list = Open<MultiList>();
    const auto item = [](std::uint64_t code) { return ItemInventoryModel::Get().FindStackItem(code); };
    // At most two items may be picked, and herb can't be dropped once it is picked.
    list.Setup(
        {item(herb), item(ore), item(fang)}, 2, {}, [](const auto& picked) { return picked.Data->ItemCode != herb; });
    Frames(3);
    const auto cells = list.object.Below<UIItemMultiSelectListCell<StackItemInventoryInfo>>();
    ASSERT_EQ(cells.size(), 3u);
    // Fang becomes 1 and herb 2; ore is refused because the limit is reached. The labels are read
    // in list order, so herb's 2 comes before fang's 1.
    for (const std::size_t place : {2, 0, 1}) cells[place]->OnClickSelectButton();
    EXPECT_EQ(Texts("selectNumber"), "2, 1");
    // Herb stays because the validator refuses its removal. Dropping fang then moves herb up to 1
    // and frees a place for ore, which becomes 2.
    for (const std::size_t place : {0, 2, 1}) cells[place]->OnClickSelectButton();
    EXPECT_EQ(Texts("selectNumber"), "1, 2");
    EXPECT_EQ(list.SelectingItems(), (std::vector{item(herb), item(ore)}));
}

TEST_F(ItemListsTest, TheSelectWindowListsOwnedItemsAndRemovesItsListenersWhenItCloses)
{
    std::vector<std::uint64_t> picked;
    // The second round adds no listener. One left over from the first would add ore to `picked`
    // again.
    for (const bool listens : {true, false}) {
        auto& window = Open<UIItemSelectWindow>();
        window.Setup({ItemTableHelper::GetItemData(fang, true), ItemTableHelper::GetItemData(ore, true)});
        if (listens)
            window.OnSelectItemNotify.Add(window, [&](const IYondelItemData& item) { picked.push_back(item.Code); });
        Frames();
        EXPECT_EQ(Texts("possessionCountLabel"), "2");
        Tap("OnClickSelect");
        EXPECT_FALSE(window.IsOpen());
    }
    EXPECT_EQ(picked, std::vector{ore});
}

TEST_F(ItemListsTest, AReusedCellReportsItsNewCount)
{
    std::uint32_t tapped = 0;
    auto& list = Open<UIItemCountList>();
    list.Setup({{herb, 1}, {ore, 2}});
    // The second call has fewer items, another count and a tap action that the first lacked, so a
    // cell that kept old state would show or report the wrong thing.
    list.Setup({{herb, 7}}, [&](const ItemCountData& item) { tapped = item.count; });
    Frames();
    Tap("OnIconClick");
    EXPECT_EQ(Texts("countLabel"), "7");
    EXPECT_EQ(tapped, 7u);
}

TEST_F(ItemListsTest, AGiftOfAnimaShowsTheNumberOfGiftsTodayAndTheDailyLimit)
{
    master.Set(&YondelDatabase::StringTable, {{"DIC_YONDEL_FACILITY_GET_ANIMA_MESSAGE_FORMAT", "{0} of {1}"}});
    WindowManager::PerformedToCreateAndWindow<UISimpleGetItemWindow>(
        [](auto& window) { window.Play({{ore, 5}, {herb, 3}}, "Gift", 4, true); });
    Frames(5);
    // The 4 given to Play fills {0}, wrapped in colour tags.
    EXPECT_EQ(Text("descriptionLabel"), "[c][FFCC33]4[-][/c] of 10");
    EXPECT_EQ(Texts("receiveCount"), "×5, ×3");
}

} // namespace

} // namespace yondel
