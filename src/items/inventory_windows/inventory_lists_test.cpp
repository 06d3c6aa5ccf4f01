/*
 * Checks which entries a tab lists and in what order. The fixture puts stacked items with chosen
 * rarities, indexes and counts into the master data and the inventory, and `Listed` turns what
 * `EntriesOf` returns into codes or serials to compare. The tests change shared models and static
 * settings step by step, so an expectation depends on the lines before it in the same test.
 */
#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/filters/inventory_filter_model.h"
#include "items/inventory/character_sorting.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/inventory_entry.h"
#include "items/inventory_windows/inventory_lists.h"
#include "items/inventory_windows/inventory_tabs.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/testing/item_stage.h"
#include "protocol/items.h"
#include "ui/window/window_manager.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace yondel {
namespace {

using TabType = InventoryTabs::InventoryTabType;
using SortKey = CharacterSorting::InventorySortKey;
using Codes = std::vector<std::uint64_t>;

constexpr std::uint64_t a = 2'000'000'001, b = 2'000'000'002, c = 2'000'000'003, gone = 2'000'000'004,
                        rune = 5'000'000'001;

struct InventoryListsTest : ItemStage {
    InventoryListsTest()
    {
        constexpr auto material = StackItem::Category::Material;
        // The indexes run against the codes: sorting by index gives c, b, a. The equal rarity of a
        // and c leaves their order under a rarity key to the index.
        master.Set(&YondelDatabase::StackedItemTable,
            {{a, {.id = a, .rarity = 1, .category = material, .index = 3, .groupId = 7}},
                {b, {.id = b, .rarity = 3, .category = material, .index = 2, .groupId = 8}},
                {c, {.id = c, .rarity = 1, .category = material, .index = 1, .groupId = 7}},
                {gone, {.id = gone, .category = material}},
                {rune, {.id = rune, .rarity = 1, .category = StackItem::Category::Rune}}});
        // `gone` has master data but a count of 0, so it must not be listed.
        Own({{a, 5}, {b, 1}, {c, 9}, {gone, 0}, {rune, 4}});
    }
    ~InventoryListsTest() override
    {
        // The callbacks are static and no inventory closes here to reset them, so they would leak
        // into the next test.
        InventoryLists::TemporarilyFilterAction = InventoryLists::TemporarilyDefaultSortAction = nullptr;
    }

    static Codes Listed(SortKey key, TabType tab = TabType::Materials)
    {
        Codes codes;
        // Accessories share one item code, so they are told apart by serial; stacked items have
        // serial 0 and yield their code.
        for (const InventoryEntry& entry : InventoryLists::EntriesOf(tab, key))
            codes.push_back(entry->Serial != 0 ? entry->Serial : entry.Code());
        return codes;
    }
};

TEST_F(InventoryListsTest, StackedItemsAreSortedByKeyAndThenByIndex)
{
    // Materials don't support Level, so that key gives the default order.
    const std::pair<SortKey, Codes> cases[] = {{SortKey::Default, {c, b, a}}, {SortKey::Level, {c, b, a}},
        {SortKey::Rarity, {b, c, a}}, {SortKey::RarityDesc, {c, a, b}}, {SortKey::Count, {c, a, b}},
        {SortKey::CountDesc, {b, a, c}}};
    for (const auto& [key, codes] : cases) EXPECT_EQ(Listed(key), codes) << static_cast<int>(key);

    // Bit 2 stands for rarity 3, which leaves b. The rune has rarity 1 and stays, since this
    // filter belongs to the materials.
    InventoryFilterModel::Get().Material.RarityFilter = 0b100;
    EXPECT_EQ(Listed(SortKey::Default), Codes{b});
    EXPECT_EQ(Listed(SortKey::Default, TabType::Rune), Codes{rune});
    // The materials count 5 + 1 + 9 = 15 although the list passed in is empty, so a filter doesn't
    // lower the number.
    EXPECT_EQ(InventoryLists::FullnessOf(TabType::Materials, {}).now, 15u);
}

TEST_F(InventoryListsTest, ATemporaryOrderAppliesOnlyToTheDefaultSortKey)
{
    InventoryLists::TemporarilyDefaultSortAction = [](StackItemInfos& items) {
        std::ranges::rotate(items, items.begin() + 1);
    };
    // Rotating a, b, c gives b, c, a, so the callback receives the items before they are sorted by
    // index.
    EXPECT_EQ(Listed(SortKey::Default), (Codes{b, c, a}));
    InventoryLists::TemporarilyPickupStackItemCode.Set(*WindowManager::GetInstance(), c);
    EXPECT_EQ(Listed(SortKey::Default), (Codes{c, a, b}));

    SynthesisModel& synthesis = SynthesisModel::Get();
    synthesis.IsInventorySynthesisMode = true;
    synthesis.SynthesisGroupId = 7;
    synthesis.ItemSynthesisItemCodes = {c};
    // Group 7 puts a and c before b, and c follows a because it is already chosen for the
    // synthesis.
    EXPECT_EQ(Listed(SortKey::Default), (Codes{a, c, b}));
    synthesis.IsFirstMaterialCellSelecting.Set(*WindowManager::GetInstance(), true);
    synthesis.EquipmentsRarityGroupId = {8};
    // While the first material is selected, group 8 counts instead, which moves b to the front.
    EXPECT_EQ(Listed(SortKey::Default), (Codes{b, a, c}));

    InventoryLists::TemporarilyFilterAction = [](StackItemInfos& items) { items.pop_back(); };
    // The filter callback works with any key, unlike the order: it drops c, and the counts 5 and 1
    // give a, b.
    EXPECT_EQ(Listed(SortKey::Count), (Codes{a, b}));
}

TEST_F(InventoryListsTest, AccessoriesAreSortedBySlotOrAgeWithPossibleMaterialsFirst)
{
    constexpr std::uint64_t ring = 16'000'000'001;
    Receive(A2C_update_inventory{{.flag = ItemInventoryModel::Accessories,
        .accessory = {.accessories = {{.inventoryslotid = 2, .itemcode = ring, .favorite = 1, .geted_at = 30},
                          {.inventoryslotid = 3, .itemcode = ring, .geted_at = 10},
                          {.inventoryslotid = 1, .itemcode = ring, .geted_at = 20}}}}});
    EXPECT_EQ(Listed(SortKey::Default, TabType::Accessory), (Codes{1, 2, 3}));
    // The times 10, 20 and 30 belong to serials 3, 1 and 2, so the oldest comes first.
    EXPECT_EQ(Listed(SortKey::GetedAt, TabType::Accessory), (Codes{3, 1, 2}));
    AccessorySynthesisModel::Get().IsSynthesisMode = true;
    AccessorySynthesisModel::Get().Materials = {ItemInventoryModel::Get().AccessoryInventoryDic().Find(3)};
    EXPECT_EQ(Listed(SortKey::Default, TabType::Accessory), (Codes{1, 2, 3}));
}

} // namespace

} // namespace yondel
