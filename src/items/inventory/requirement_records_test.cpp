/*
 * Checks that a requirement follows the inventory, and that a limit chooses the lower rarities of
 * a material.
 */
#include "items/inventory/requirement_records.h"

#include "items/testing/inventory_test.h"

namespace yondel {
namespace {

using RequirementRecordsTest = InventoryTest;

TEST_F(RequirementRecordsTest, ARequirementIsMetOnceThePlayerHasTheItems)
{
    const std::uint64_t ore = Code(enum_item_code_token::material, 1);
    const RequirementItemModel requirement(ItemCountData{.code = ore, .count = 2});
    EXPECT_FALSE(requirement.IsAchived());
    SetStacks({{ore, 2}});
    EXPECT_TRUE(requirement.IsAchived());
    // The same object must turn unmet again, because it stores no possession count.
    SetStacks({{ore, 1}});
    EXPECT_FALSE(requirement.IsAchived());
}

TEST_F(RequirementRecordsTest, ThePlayerChoosesAllRaritiesOfAMaterialUpToALimit)
{
    // The third row has no material type 5, so its rarity 4 must not appear.
    master.Set(&YondelDatabase::StackedItemTable,
        {{1, {.rarity = 3, .materialType = 5}}, {2, {.rarity = 1, .materialType = 5}}, {3, {.rarity = 4}}});
    MaterialTypeRarityInfo info(5);
    using Rarities = std::map<std::uint32_t, bool>;
    EXPECT_EQ(info.RarityInfoDict, (Rarities{{1, true}, {3, true}}));
    EXPECT_EQ(info.CurrentRarity, 3u);
    // No item has rarity 2, so 1 stays chosen and 3 is dropped.
    info.SetupRarity(2);
    EXPECT_EQ(info.RarityInfoDict, (Rarities{{1, true}, {3, false}}));
}

} // namespace
} // namespace yondel
