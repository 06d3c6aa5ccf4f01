/*
 * Checks which table rows become requestable items, and how the request limits of a material, a
 * rune and a crystal follow the inventory.
 */
#include "items/inventory/item_inventory_model.h"
#include "protocol/items.h"
#include "social/guild/support/guild_item_support_data.h"
#include "social/guild/testing/guild_stage.h"

namespace yondel {
namespace {

using GuildItemSupportTest = GuildStage;

TEST_F(GuildItemSupportTest, ThePlayerRequestsNoMoreThanFitsIntoTheInventory)
{
    constexpr std::uint64_t leaf = 2'000'000'001, rune = 5'000'000'001, crystal = 11'000'000'000;
    Data().Settings({{"DEFAULT_LIMIT_MATERIAL_WAREHOUSE", "10"}, {"DEFAULT_LIMIT_CRYSTAL", "100"}});
    Data().Set(&YondelDatabase::StackedItemTable, {{leaf, {.id = leaf, .category = StackItem::Category::Material}},
                                                      {rune, {.id = rune}}, {crystal, {.id = crystal}}});
    // The row for `leaf + 1` has no item in the item table, so it must vanish. The rune needs
    // level 2 and is the locked one.
    Data().Set(&YondelDatabase::GuildItemRequestTable,
        {{.groupId = 1, .stackedItemCode = leaf, .maxRequest = 8}, {.groupId = 1, .stackedItemCode = leaf + 1},
            {.groupId = 2, .stackedItemCode = rune, .unlockLevel = 2, .maxRequest = 8},
            {.groupId = 3, .stackedItemCode = crystal, .maxRequest = 50}});
    ItemInventoryModel::Get().OnSetupReceiver();
    const GuildItemList items = GuildItemSupportData::All();
    ASSERT_EQ(items.size(), 3u) << "an unknown item is left out";
    EXPECT_TRUE(items[0].IsUnlocked && !items[1].IsUnlocked);
    // With 6 leaves, 10 - 6 leaves room for 4; 12 exceed the limit and give 0, not a wrapped
    // number. The crystals have room for 100 - 70 = 30, and the rune keeps its 8.
    for (const auto [owned, most] : {std::pair(6u, 4u), {12, 0}}) {
        Receive(A2C_update_inventory{{.flag = 2, .stackitem = {.stackitems = {{leaf, owned}, {crystal, 70}}}}});
        EXPECT_EQ(std::tuple(items[0].MaxItemRequest(), items[1].MaxItemRequest(), items[2].MaxItemRequest()),
            std::tuple(most, 8u, 30u));
    }
}

} // namespace
} // namespace yondel
