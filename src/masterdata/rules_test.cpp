/*
 * Checks the rules of single rows, their conversion to items and the serializer against values
 * worked out by hand. The rows are built in place and point to arrays and other rows, so those are
 * local variables declared before them. The serializer tests first fix the number of each listed
 * type, then read and write values by such numbers.
 */
#include "masterdata/item_data.h"
#include "masterdata/serializer.h"

#include "engine/error.h"

#include <gtest/gtest.h>

namespace masterdata {
namespace {

TEST(MasterDataRules, MonsterStatusGrowsWithTheLevel)
{
    const std::int32_t status[] = {1000, 100, -3, INT32_MAX};
    const float growth[] = {1, 1.5f, 1, 4, 1};
    // Four status values meet five growth factors, so the fifth status has a factor but no value.
    const MobData mob{.status = {status, 4}, .buildUpStatus = {growth, 5}};
    EXPECT_EQ(mob.GetStatusValue(MOB_STATUS::MAX_HP, 0.005f), 1005);
    EXPECT_EQ(mob.GetStatusValue(MOB_STATUS::ATK, 0.2f), 180);
    EXPECT_EQ(mob.GetStatusValue(MOB_STATUS::MATK, 0.1666f), -3);
    // The exact product is eight times INT32_MAX and has to stop at the limit.
    EXPECT_EQ(mob.GetStatusValue(MOB_STATUS::DEF, 1), INT32_MAX);
    EXPECT_EQ(mob.GetStatusValue(MOB_STATUS::MDEF, 1), 0); // the monster has no MDEF value
    EXPECT_EQ(MobData{}.Icon().code, IconData::EmptyIconCode);
}

TEST(MasterDataRules, EquipmentRatesMultiplyStats)
{
    // def_rate is left out, so the expected DEF relies on its default of 1 as well as on float
    // rounding.
    const ArmorParam param{.atk = 100,
        .matk = 25,
        .def = 16'777'217,
        .atk_rate = 1.5f,
        .matk_rate = 2.12f,
        .damage_rate = 0.75f,
        .gave_damage_rate = 1.9f};
    EXPECT_EQ(param.Get(STATUS::ATK), 150);
    EXPECT_EQ(param.Get(STATUS::MATK), 53);
    EXPECT_EQ(param.Get(STATUS::DEF), 16'777'216);
    EXPECT_EQ(param.Get(STATUS::DAMAGE_RATE), 0);
    EXPECT_EQ(param.Get(STATUS::GAVE_DAMAGE_RATE), 1);
    // The number 6 has no case in Get.
    EXPECT_EQ(param.Get(STATUS{6}), 0);
}

TEST(MasterDataRules, WeatherIsBlendedBetweenTwoSamples)
{
    const WeatherData evening{.hour = 20, .fogMode = WeatherFogMode::Exponential, .fogColorRed = 255, .bloomPower = 1};
    const WeatherData night{.hour = 4, .fogColorRed = 0, .bloomPower = 3};
    const WeatherData atHalfPastOne = evening.Lerp(night, 1, 30);
    EXPECT_FLOAT_EQ(atHalfPastOne.bloomPower, 1 + 2 * 0.6875f);
    EXPECT_EQ(atHalfPastOne.fogColorRed, 79);
    EXPECT_EQ(atHalfPastOne.fogMode, WeatherFogMode::Exponential);
    // Both samples have the same hour, which leaves no span to divide by.
    EXPECT_EQ(evening.Lerp(evening, 3, 0).fogColorRed, 255);
    // Noon is past the later sample, so the blend stays at that one.
    EXPECT_EQ(evening.Lerp(night, 12, 0).fogColorRed, 0);
}

TEST(MasterDataRules, CountsTheProgressStillNeededForTheNextWeeklyMissionLevel)
{
    const WeeklyMissionQuestData level{.upperValue = 10};
    // The level is passed at 11, seven steps from 4.
    EXPECT_EQ(level.GetUntilNextQuestValue(4), 7u);
    EXPECT_EQ(level.GetUntilNextQuestValue(20), 0u);
}

TEST(MasterDataRules, RowsOfManyTablesConvertToItems)
{
    const IconData icon{.type = 1, .code = 5};
    const PersonTableData person{.animaDescription = "of the sea", .animaIcon = &icon};
    const CharacterData hero{.code = 7, .baseCharacterCode = 3, .name = "Nia", .rarity = 4, .personData = &person};
    // The largest code would show if a conversion narrowed it to a signed number.
    const ShopTabLineUpItemData offer{.shopItemCode = UINT32_MAX, .unsellable = true};

    const IYondelItemData item = Row(&hero);
    EXPECT_EQ(item.Code, 7u);
    EXPECT_EQ(item.Icon.code, IconData::EmptyIconCode); // the person has no icon
    EXPECT_EQ(item.As<CharacterData>(), Row(&hero));
    EXPECT_FALSE(item.As<ItemData>());
    // The library goes by baseCharacterCode, not by the character's own code.
    EXPECT_EQ(ILibraryData(hero).LibraryCode, 3u);

    // An anima takes its name from the character, its icon and description from the person, and
    // its code from the second value. It doesn't count as a CharacterData item although it refers
    // to one.
    const IYondelItemData anima = CharacterAnimaData{&hero, 99};
    EXPECT_EQ(anima.Code, 99u);
    EXPECT_EQ(anima.Name, "Nia");
    EXPECT_EQ(anima.Icon.code, 5u);
    EXPECT_EQ(anima.Description, "of the sea");
    EXPECT_FALSE(anima.As<CharacterData>());
    EXPECT_EQ(anima.AsAnima()->characterTableData, Row(&hero));

    EXPECT_EQ(IYondelItemData(offer).Code, UINT32_MAX);
    EXPECT_FALSE(IYondelItemData(offer).Sellable);
    // A null row converts to an item that tests as false.
    EXPECT_FALSE(IYondelItemData(Row<ItemData>()));
}

// Spares the tests the nested Entry type. Calls with two template arguments still need parentheses
// of their own inside EXPECT_EQ, because the macro would split them at the comma.
template <class K, class V> int KeyOfEntry() { return YondelDataSerializer::GetKeyImpl<Entry<K, V>>(); }

// The numbers are written out, so a shift in the numbering fails here instead of going unnoticed.
TEST(YondelDataSerializer, EachTypeHasItsFixedNumber)
{
    using Key = YondelDataSerializer;
    EXPECT_EQ(Key::GetKeyImpl<YondelDatabase>(), 10);
    EXPECT_EQ(Key::GetKeyImpl<YondelDatabasePartial2>(), 419);
    EXPECT_EQ(Key::GetKeyImpl<IosBillingData>(), 73);
    EXPECT_EQ(Key::GetKeyImpl<GuildMissionConditionTotalPoint>(), 247);
    EXPECT_EQ(Key::GetKeyImpl<GuildMissionAchievedRewardData>(), 376);
    EXPECT_EQ(Key::GetKeyImpl<IYondelItemData>(), 94);
    EXPECT_EQ((KeyOfEntry<std::uint64_t, CharacterData>()), 424);
    EXPECT_EQ((KeyOfEntry<std::int32_t, List<DramaData>>()), 433);
    EXPECT_EQ((KeyOfEntry<std::int32_t, CompositionGoldCostRateData>()), 439);
    EXPECT_EQ((KeyOfEntry<std::string_view, std::string_view>()), 444);
    EXPECT_EQ(Key::GetKeyImpl<WeatherFogMode>(), 529);
    EXPECT_EQ((KeyOfEntry<std::string_view, float>()), 530);
    EXPECT_EQ((KeyOfEntry<CharacterRole, std::uint32_t>()), 633);
    EXPECT_EQ((KeyOfEntry<std::uint32_t, List<EquipmentEffectTableData>>()), 656);
    // Entries have numbers, but this table type has none, which is reported as -1.
    EXPECT_EQ((Key::GetKeyImpl<Table<std::string_view, std::string_view>>()), -1);
}

TEST(YondelDataSerializer, ReadsAndWritesSingleValuesByTypeKey)
{
    using Serializer = YondelDataSerializer;
    using Setting = Entry<std::int32_t, std::uint32_t>;
    const std::string bytes("\x08\x05\x10\x07", 4);
    const AnyValue first = Serializer::Deserialize(KeyOfEntry<std::int32_t, std::uint32_t>(), {}, bytes);
    // A mismatch has to end the test, because the next line casts the untyped pointer to Setting.
    ASSERT_EQ(first.type, &typeOf<Setting>);
    EXPECT_EQ(static_cast<const Setting*>(first.value.get())->value, 7u);
    EXPECT_EQ(Serializer::Serialize(Serializer::GetKeyImpl(*first.type), first), bytes);
    // Deserialize starts from the given value and doesn't change it.
    const AnyValue second = Serializer::Deserialize(Serializer::GetKeyImpl(*first.type), first, bytes.substr(2));
    EXPECT_EQ(static_cast<const Setting*>(second.value.get())->key, 5);

    // The key of a base record also reads derived ones; the bytes tell which.
    const AnyValue product = Serializer::Deserialize(73, {}, std::string("\xA2\x06\x00", 3));
    EXPECT_EQ(product.type, &typeOf<IosBillingData>);
    // Empty bytes don't tell which record to create, so this is an error.
    EXPECT_THROW(Serializer::Deserialize(73, {}, ""), engine::Error);
    EXPECT_THROW(Serializer::Deserialize(13, first, ""), engine::Error);
    // An unassigned number gives a value without a type and doesn't throw.
    EXPECT_FALSE(Serializer::Deserialize(657, {}, "").type);
}

} // namespace
} // namespace masterdata
