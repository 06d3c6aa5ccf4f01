/*
 * Checks which heroes, materials, accessories and equipment the inventory filters let through. The
 * first test fixes the bit of each master data value by calling the static mask functions on bare
 * numbers, and its table explains the masks used further down. Tests that need master data fill a
 * TestMaster with a few records first, then build objects on top of it and ask the filters. The
 * equipment test also works on the shared model that Get returns.
 */
#include "items/filters/inventory_filter_model.h"

#include "items/libraries/character_library_model.h"
#include "masterdata/testing/test_master.h"
#include "protocol/structs.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Filters = InventoryFilterModel;

TEST(InventoryFilterTest, EachAttributeRoleRaceAndRarityHasItsBitInTheFilterMasks)
{
    // For each value of the master data, from 0 on: the one bit that lets it through.
    const struct {
        // Attribute value 1 has bit 3, for example, so mask 8 lets it through and the other
        // single-bit masks leave it out. An entry of 31 means that none of the bits 0 to 30 lets
        // the value through.
        std::function<bool(std::int32_t mask, int value)> isLeftOut;
        std::vector<int> bits;
    } cases[] = {
        {&Filters::IsFilteringAttribute, {31, 3, 1, 0, 2, 5, 4, 6, 31}},
        {[](std::int32_t mask, int value) { return Filters::IsFilteringRole(mask, static_cast<std::uint32_t>(value)); },
            {1, 2, 3, 4, 0, 5, 6, 7, 8, 31}},
        {&Filters::IsFilteringRace, {31, 0, 3, 2, 1, 5, 4, 6, 31, 31, 31, 31, 31, 31, 31, 31, 31, 31, 31, 31, 7, 7}},
        {&Filters::IsFilteringRarity, {31, 0, 1, 2, 3, 4, 5, 6}},
        {&Filters::IsFilteringPartsCategory, {31, 0, 1, 2, 3, 4, 31}},
        {[](std::int32_t mask, int slot) {
             return Filters::IsFilteringWeaponType(mask, static_cast<std::uint32_t>(slot));
         },
            {0, 1}},
    };
    for (const auto& [isLeftOut, bits] : cases) {
        for (int value = 0; std::cmp_less(value, bits.size()); ++value) {
            EXPECT_FALSE(isLeftOut(0, value));
            for (int bit = 0; bit < 32; ++bit)
                EXPECT_EQ(
                    isLeftOut(static_cast<std::int32_t>(Bit(bit)), value), bit != bits[static_cast<std::size_t>(value)])
                    << &bits - &cases[0].bits << " " << value << " " << bit;
        }
    }
}

TEST(InventoryFilterTest, AHeroPassesOnlyIfAllChosenFiltersMatch)
{
    TestMaster master;
    const std::uint64_t code = 60'000'000'001;
    const auto hero = [&](CharacterData data) {
        // The table is replaced on each call, so every hero below is tested before the next one is
        // made.
        master.Set(&YondelDatabase::CharacterTable, {{code, data}});
        return CharacterInventoryInfo(characterinformation_struct{.serial = 1, .code = code});
    };
    const CharacterData elf{.gender = GENDER::FEMALE,
        .species = 2,
        .rarity = 6,
        .skill = master.One(CharacterData::Skill{.leaderSkillCode = 9}),
        .attribute = 3,
        .roll = 4};
    Filters::CharacterFilter filter;
    // By the table of the first test, species 2 is bit 3, rarity 6 is bit 5, and both attribute 3
    // and role 4 are bit 0, so the elf matches each mask.
    filter.RaceFilter = 1 << 3;
    filter.RarityFilter = 1 << 5;
    filter.AttributeFilter = 1 | 2;
    filter.RoleFilter = 1;
    filter.GenderFilter = 2;
    filter.LeaderSkillFilter = 9;
    EXPECT_TRUE(filter.Passes(hero(elf)));
    // Each change spoils one criterion of a fresh copy. Rarity 7, for instance, is bit 6, while
    // the mask holds only bit 5; without a skill there is no leader skill code to match 9.
    for (const auto change :
        std::initializer_list<void (*)(CharacterData&)>{[](CharacterData& data) { data.species = 3; },
            [](CharacterData& data) { data.rarity = 7; }, [](CharacterData& data) { data.attribute = 4; },
            [](CharacterData& data) { data.roll = 0; }, [](CharacterData& data) { data.gender = GENDER::UNDECIDED; },
            [](CharacterData& data) { data.skill = nullptr; }}) {
        CharacterData other = elf;
        change(other);
        EXPECT_FALSE(filter.Passes(hero(other)));
    }
    filter = {};
    filter.AbnormalConditionResistanceFilter = {1001};
    EXPECT_FALSE(filter.Passes(hero(elf)));
}

TEST(InventoryFilterTest, TheHeroFilterIsRestoredAfterAnotherWindowHasUsedIt)
{
    Filters::CharacterFilter filter;
    EXPECT_FALSE(filter.IsFiltering());
    filter.RaceFilter = 0b101;
    filter.NameFilter = "Ada";
    filter.AbnormalConditionAttackFilter = {5};
    const auto before = filter.Duplicate();
    EXPECT_TRUE(filter.Equal(*before));
    filter.QuickSaveAll();
    filter.ClearFilter();
    filter.IconDisp = Filters::eIconDisp::Party;
    // The icon display is not a criterion, so changing it does not count as filtering, yet the
    // quick save restores it too.
    EXPECT_FALSE(filter.IsFiltering());
    filter.LoadQuickSaved();
    EXPECT_EQ(filter.IconDisp, Filters::eIconDisp::Attribute);
    EXPECT_EQ(filter.NameFilter, "Ada");
    EXPECT_EQ(filter.AbnormalConditionAttackFilter, std::vector<std::uint32_t>{5});
    EXPECT_FALSE(filter.Equal(*before)); // it counts as changed, so that windows fill their lists again
    // Dwarf is bit 2, so releasing it turns 0b101 into 0b001 and keeps the other race.
    filter.ReleaseSpecificFilter(Filters::eRaceFilter::Dwarf);
    EXPECT_EQ(filter.RaceFilter, 1);
}

TEST(InventoryFilterTest, FiltersMaterialsBySubcategoryAndRarity)
{
    TestMaster master;
    const auto material = [](std::int32_t category, std::uint32_t section, std::uint32_t type) {
        return StackItem{.rarity = 2, .materialType = type, .sectionCode = section, .materialCategory = category};
    };
    const StackItem ore = material(1, 8, 4), wood = material(1, 5, 6), claw = material(2, 8, 1);
    master.Set(&YondelDatabase::StackedItemTable, {{1, ore}, {2, wood}, {3, material(1, 8, 7)}, {4, claw}});
    // Built after the table is set, because the choices come from its records. Category 1 has
    // three records but two choices, one per section, with section 5 before section 8.
    Filters::MaterialFilter filter;
    auto& field = filter.FilterCategories.at(1);
    ASSERT_EQ(field.CategoryList.size(), 2u);
    EXPECT_EQ(field.CategoryList[0].SectionCode, 5u);
    EXPECT_EQ(field.CategoryList[1].MaterialType, 4u);
    EXPECT_FALSE(filter.IsFiltering());

    const auto before = filter.Duplicate();
    field.SelectFilter(5);
    EXPECT_FALSE(filter.Equal(*before));
    EXPECT_TRUE(filter.IsFiltering());
    // Wood is in the chosen section 5. The claw passes because category 2 was not touched, and
    // section 99 because the list has no choice for it.
    EXPECT_TRUE(filter.Passes(wood) && filter.Passes(claw) && filter.Passes(material(1, 99, 0)));
    EXPECT_FALSE(filter.Passes(ore));
    // Choosing nothing differs from an unused filter: it still filters and stops the wood, while
    // ClearFilter lets everything through again.
    field.AllOff();
    EXPECT_TRUE(filter.IsFiltering());
    EXPECT_FALSE(filter.Passes(wood));
    filter.ClearFilter();
    EXPECT_TRUE(filter.Equal(*before));
    filter.RarityFilter = 1;
    EXPECT_FALSE(filter.Passes(claw));
}

TEST(InventoryFilterTest, FiltersAccessoriesByAbility)
{
    TestMaster master;
    master.Set(&YondelDatabasePartial::AccessoryAbilityTable,
        {{1, {.filterType = 1, .filterParameter = 1}}, {2, {.filterType = 10, .filterParameter = 2}}});
    const auto accessory = [](std::initializer_list<std::uint32_t> abilities) {
        accessory_item_struct item{.inventoryslotid = 1, .itemcode = 16'000'000'001};
        for (const std::uint32_t ability : abilities) item.effects.push_back({.accessoryabilitycode = ability});
        return Shared<AccessoryInventoryInfo>::Make(item);
    };
    const AccessoryInfos all{accessory({1, 2}), accessory({2}), accessory({})};
    using Filter = Filters::AccessoryFilter;
    const struct {
        // A pointer to member lets each row name the one mask that it sets. The expected chunk has
        // bit filterType - 1: ability 1 with type 1 gives 1, and ability 2 with type 10 gives 512.
        // The parameter mask stays out of the chunk but still narrows both lists. Without any
        // filter, even the accessory that has no abilities is kept.
        std::int32_t Filter::* mask;
        std::int32_t value;
        std::int32_t chunk;
        std::size_t accessories, abilities;
    } cases[] = {
        {&Filter::RarityFilter, 0, 0, 3, 2},
        {&Filter::AbilityTypeFilter, 1, 1, 1, 1},
        {&Filter::AbilityTypeFilter, 2, 2, 0, 0},
        {&Filter::AttributeTypeFilter, 1, 8, 0, 0},
        {&Filter::CharacteristicFilter, 1, 512, 2, 1},
        {&Filter::ParameterFilter, 2, 0, 2, 1},
    };
    for (const auto& [mask, value, chunk, accessories, abilities] : cases) {
        Filter filter;
        filter.*mask = value;
        EXPECT_EQ(filter.CreateChankFilter(), chunk);
        EXPECT_EQ(Filters::FilterAccessoryAbility(filter, all).size(), accessories) << chunk;
        EXPECT_EQ(Filters::FilterAccessoryAbilities(filter, all[0]->Abilities).size(), abilities) << chunk;
    }
    Filter originAndCut;
    // Moved up three places like the 1 in the table above, bit 6 lands on bit 9, where
    // characteristic bit 0 lands as well. The result stays 512 and is not the sum, 1024.
    originAndCut.AttributeTypeFilter = 1 << 6;
    originAndCut.CharacteristicFilter = 1;
    EXPECT_EQ(originAndCut.CreateChankFilter(), 512);
}

TEST(InventoryFilterTest, FiltersEquipmentInListsShopsAndTheLibrary)
{
    TestMaster master;
    const ArmorParam armor;
    const ItemData sword{.rarity = 3, .baseParam = &armor, .equipSlot = 1, .species = 2};
    Filters& filters = Filters::Get();
    // The model is shared, so its equipment filter is reset before use.
    filters.Equipment = {};
    EXPECT_TRUE(filters.Equipment.Passes(sword));
    // Mask 1 holds only bit 0, whereas the sword's slot 1 is bit 1.
    filters.Equipment.EquipTypeFilter = 1;
    EXPECT_FALSE(filters.Equipment.Passes(sword));

    Filters::PremiumShopFilter shop;
    // A null pointer stands for goods that are not equipment; they pass until OtherFilter is set.
    EXPECT_TRUE(shop.Passes(nullptr));
    shop.OtherFilter = 1;
    EXPECT_FALSE(shop.Passes(nullptr));
    EXPECT_TRUE(shop.Passes(&sword));

    Filters::LibraryEquipmentFilter library;
    library.AcquisitionFilter = true;
    CharacterLibraryData entry{.Status = LibraryDataStatus::Close, .Data = sword};
    // Here true means that the entry stays in the list, the reverse of the static IsFiltering
    // functions in the first test, where true means left out.
    EXPECT_FALSE(library.IsFilteringLibData(entry));
    entry.Status = LibraryDataStatus::Open;
    EXPECT_TRUE(library.IsFilteringLibData(entry));
    library.BaseEquipmentFilter.RaceFilter = 1;
    EXPECT_FALSE(library.IsFilteringLibData(entry));

    EXPECT_EQ(filters.GetFilterByType(Filters::FilterType::Equipment), &filters.Equipment);
    // The pointer leads to the stored filter itself, so the equip type set above still counts.
    EXPECT_TRUE(filters.GetFilterByType(Filters::FilterType::Equipment)->IsFiltering());
}

} // namespace
} // namespace yondel
