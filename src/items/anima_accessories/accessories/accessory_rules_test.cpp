/*
 * Checks three rules for accessories: when a composition may exceed an effect's limit, how
 * experience turns into a level, and in which order accessories are listed. The fixture fills
 * small master tables, and Ring builds accessories from a few numbers, so each expectation can be
 * worked out by hand from the rows. The tests then call the composition, entry and sort code
 * directly and compare plain values or slot ids.
 */
#include "items/anima_accessories/accessories/accessory_rules.h"
#include "items/anima_accessories/accessory_sort_model.h"
#include "items/filters/inventory_filter_model.h"
#include "items/inventory_windows/inventory_entry.h"
#include "items/testing/inventory_test.h"

namespace yondel {

namespace {

constexpr std::uint32_t might = 1, guard = 2;

class AccessoryRulesTest : public InventoryTest {
protected:
    AccessoryRulesTest()
    {
        using Data = YondelDatabasePartial;
        // Code and rarity are equal in each row, so the one number given to Ring can stand for
        // both.
        master.Set(&Data::AccessoryEquipmentTable,
            {{1, {.code = 1, .rarity = 1, .maxLevel = 9}}, {2, {.code = 2, .rarity = 2, .maxLevel = 9}}});
        master.Set(&Data::AccessoryLevelTable, {{1, {1, 0}}, {2, {2, 100}}});
        master.Set(&Data::AccessoryAbilityTable, {{might, {.code = might,
                                                              .effectType = 101,
                                                              .filterType = 1,
                                                              .filterParameter = 1,
                                                              .filterOffenseAndDefense = 1,
                                                              .group_id = 1}},
                                                     {guard, {.code = guard,
                                                                 .effectType = 103,
                                                                 .filterType = 1,
                                                                 .filterParameter = 1,
                                                                 .filterOffenseAndDefense = 2,
                                                                 .group_id = 2}}});
        // Effects 101 (might) and 103 (guard) may each add up to 10; the sums in the tests are
        // chosen around that number.
        master.Set(&Data::AccessoryAbilityLimitTable, {{101, 10}, {103, 10}});
    }
    static Shared<AccessoryInventoryInfo> Ring(std::uint32_t slotId, std::uint64_t rarity,
        std::vector<accessory_ability_struct> abilities, std::uint32_t exp = 0)
    {
        return std::make_shared<AccessoryInventoryInfo>(
            accessory_item_struct{slotId, rarity, exp, 0, 0, std::move(abilities)});
    }
};

TEST_F(AccessoryRulesTest, TheLimitWarningCountsOnlyAsManyAbilitiesAsTheBaseAccessoryHas)
{
    const auto mayBeOver = [](const std::vector<accessory_ability_struct>& base,
                               const std::vector<accessory_ability_struct>& material) {
        return AccessoryCompositionModel::ContainsOverLimitCombination(*Ring(1, 2, base), *Ring(2, 2, material));
    };
    EXPECT_FALSE(mayBeOver({{might, 6}}, {{might, 6}}));
    // Two places can both be filled with might: 6 + 6 = 12, above 10. In the case before there is
    // one place, so 6 is the most.
    EXPECT_TRUE(mayBeOver({{guard, 9}, {might, 6}}, {{might, 6}}));
    // The best two might values give 5 + 5 = 10, which reaches the limit but doesn't pass it.
    // Counting all three would give 14.
    EXPECT_FALSE(mayBeOver({{guard, 9}, {might, 5}}, {{might, 5}, {might, 4}}));
}

TEST_F(AccessoryRulesTest, ExperienceNeverRaisesAnAccessoryAboveItsMaximumLevel)
{
    // 250 experience is enough for level 12, but the equipment row with code 1 has maxLevel 9.
    master.Set(&YondelDatabasePartial::AccessoryLevelTable, {{9, {9, 100}}, {12, {12, 200}}});
    EXPECT_EQ(InventoryEntry(Ring(1, 1, {}, 250)).Level(), 9u);
}

TEST_F(AccessoryRulesTest, AccessoriesAreSortedByKeyOrByHowWellTheyFitTheFilter)
{
    using enum AccessorySortModel::Key;
    using Ids = std::vector<std::uint32_t>;
    const AccessoryInfos rings{Ring(3, 1, {{might, 9}, {guard, 5}}, 100), Ring(4, 1, {{might, 1}}),
        Ring(1, 2, {{guard, 5}}), Ring(2, 1, {{guard, 8}})};
    // Rarity puts the highest rarity first, while the Desc keys put the lowest value first. Ties
    // keep the input order, as 3, 4, 2 show under Rarity.
    for (const auto& [key, ids] : {std::pair{Default, Ids{1, 2, 3, 4}}, {Rarity, {1, 3, 4, 2}},
             {RarityDesc, {3, 4, 2, 1}}, {LevelDesc, {4, 1, 2, 3}}}) {
        AccessoryInfos sorted = rings;
        AccessorySortModel::Sort(sorted, key);
        EXPECT_EQ(SlotIdsOf(sorted), ids) << int(key);
    }
    InventoryFilterModel::Get().Accessory.OffenseAndDefenseFilter = 2;
    AccessoryInfos sorted = rings;
    AccessorySortModel::FilterSort(sorted);
    // Only guard matches filter 2, so ring 3's might 9 doesn't help it. Rings 1 and 3 tie at guard
    // 5, yet 1 comes first against the input order. Ring 4 has no match and goes last.
    EXPECT_EQ(SlotIdsOf(sorted), (Ids{2, 1, 3, 4}));
}

} // namespace

} // namespace yondel
