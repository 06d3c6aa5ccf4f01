/*
 * Checks what the inventory model answers about the items, money and characters it holds. The
 * tests fill the tables of `master` first, because the answers depend on both the table rows and
 * the owned items. Where owned items matter, they then come in through Update, SetStacks or
 * SetCharacters, and the questions follow. The static lookups for evolution time and deletion
 * warnings get their subject as an argument instead.
 */
#include "core/remaining_time_control.h"
#include "items/testing/inventory_test.h"
#include "player/user_flag_model.h"

namespace yondel {
namespace {

using ItemLookupsTest = InventoryTest;

TEST_F(ItemLookupsTest, CountsItemsOfEveryKindByCode)
{
    // Owning a costume is read from a flag bit, not from a stack. Both rows use flagIndex 3 and
    // just bit 63 gets set, so `owned` counts 1 and `costume`, with bit 1, counts 0. Bit 63 would
    // be lost if its mask were made from a 32-bit value.
    const std::uint64_t costume = Code(enum_item_code_token::costume, 1),
                        owned = Code(enum_item_code_token::costume, 2);
    master.Set(
        &YondelDatabase::GameSettings, {{"FLAG_CATEGORY_PREMIUM_COSTUME", master.Rows<std::string_view>({"11", "1"})}});
    master.Set(&YondelDatabase::CostumeTable,
        {{costume, {.flagIndex = 3, .flagBitCount = 1}}, {owned, {.flagIndex = 3, .flagBitCount = 63}}});
    UserFlagModel::GetCategory(UserFlagKey::CategoryPremiumCostume).UpdateBit(3, 63, true);

    std::vector<stack_item_struct> stacks;
    // Kind 63 gives the code 63'000'000'000, which needs 64 bits, so `kind` must not become a
    // plain int.
    for (const std::uint64_t kind : {1, 2, 3, 4, 5, 8, 12, 14, 17, 18, 62, 63})
        stacks.push_back({kind * 1'000'000'000, 9});
    // 4'294'967'280 lies above the signed 32-bit maximum of 2'147'483'647, so this stack shows
    // whether counts stay unsigned all the way.
    stacks.push_back({10'000'000'000, 0xffff'fff0});
    // Characters and parts are counted by entry: two serials with kind 60 give 2. In `another`,
    // the entries without a count are worth one each, so kind 22 gives 2, while the entry with
    // count 7 gives 7 for code 5.
    Update({.flag = 0x2e,
        .stackitem = {.stackitems = stacks},
        .character = {.characters = {{.serial = 1, .code = 60'000'000'000}, {.serial = 2, .code = 60'000'000'000}}},
        .yondelparts = {.parts = {{.serial = 1, .code = 21'000'000'000}}},
        .another = {.items = {{.serial = 1, .itemcode = 20'000'000'000}, {.serial = 2, .itemcode = 22'000'000'000},
                        {.serial = 3, .itemcode = 22'000'000'000}, {.serial = 4, .itemcode = 5, .count = 7}}}});
    std::string counts;
    // Zero counts are left out, so a kind counted by mistake appears as an extra entry. Kind 12 is
    // stacked above but missing from the expected text: its stack counts as none.
    for (std::uint64_t kind = 0; kind < 64; ++kind)
        if (const std::uint32_t count = Inventory().GetPossessionCount(kind * 1'000'000'000))
            counts += Format("{0}:{1} ", kind, count);
    EXPECT_EQ(counts, "1:9 2:9 3:9 4:9 5:9 8:9 10:4294967280 14:9 17:9 18:9 20:1 21:1 22:2 60:2 62:9 63:9 ");
    EXPECT_EQ(Inventory().GetPossessionCount(5), 7u);
    EXPECT_EQ(Inventory().GetPossessionCount(costume), 0u);
    EXPECT_EQ(Inventory().GetPossessionCount(owned), 1u);
}

TEST_F(ItemLookupsTest, ComparesAmountsOfMoneyWithoutOverflow)
{
    using Currency = ItemInventoryModel::CurrencyType;
    // The limit is the largest 32-bit value. With 4'000'000'000 owned, selling for 294'967'295
    // reaches it exactly and is allowed; one more would wrap to 0 in 32 bits and seem to be far
    // below the limit.
    master.Set(&YondelDatabase::GameSettings, {{"DEFAULT_LIMIT_GOLD", master.Rows<std::string_view>({"4294967295"})}});
    const std::uint64_t gold = Code(enum_item_code_token::gold, 0), honor = Code(enum_item_code_token::pointitem, 1);
    SetStacks({{gold, 4'000'000'000}, {honor, 5}, {Code(enum_item_code_token::pointitem, 10), 6}});
    const ItemInventoryModel& inventory = Inventory();
    EXPECT_TRUE(inventory.IsSellable(294'967'295));
    EXPECT_FALSE(inventory.IsSellable(294'967'296)); // the sum doesn't fit into 32 bits
    EXPECT_TRUE(inventory.HasEnoughGold(4'000'000'000));
    // Cut to 32 bits this price would be 1 and look affordable, so the comparison has to be made
    // in 64 bits.
    EXPECT_FALSE(inventory.HasEnoughGold(0x1'0000'0001));
    EXPECT_EQ(inventory.GetCurrecyCount(Currency::Gold), 4'000'000'000u);
    EXPECT_EQ(inventory.GetCurrecyCount(Currency::Colosseum), 5u);
    EXPECT_EQ(inventory.GetCurrecyCount(Currency::War), 6u);
    EXPECT_EQ(inventory.GetCurrecyCount(Currency::Guild), 0u);
    // Owning exactly the required amount is enough, and the list passes when its entries are all
    // covered.
    EXPECT_TRUE(inventory.HasEnoughItem({{honor, 5}, {gold, 1}}));
    EXPECT_FALSE(inventory.HasEnoughItem({{honor, 6}}));
}

TEST_F(ItemLookupsTest, ComputesHowManyTimeSavingItemsCompleteAnEvolution)
{
    // The number of items is the time left divided by 600 seconds, rounded up: 590 needs 1, 610
    // needs 2 and 1790 needs 3.
    master.Set(&YondelDatabase::GameSettings, {{"EVOLUTION_SHORTENING_TIME", master.Rows<std::string_view>({"600"})}});
    ServerClock::GetInstance().Set(1'000'000);
    const struct {
        std::int64_t secondsLeft;
        std::uint32_t items;
    } cases[] = {{-100, 0}, {590, 1}, {610, 2}, {1790, 3}};
    for (const auto& [secondsLeft, items] : cases) {
        RemainingTimeControl countdown;
        // The clock counts milliseconds, hence the factor 1000. For -100 the end is 900'000, which
        // is before now; an unsigned subtraction would turn that into a huge wait instead of 0
        // items.
        countdown.RecvTime = GameTime(static_cast<std::uint64_t>(1'000'000 + secondsLeft * 1000));
        EXPECT_EQ(ItemInventoryModel::GetShorteningItemCount(countdown), items) << secondsLeft;
    }
}

TEST_F(ItemLookupsTest, ListsItemsByGroupAndEffectAndEquipmentBySlot)
{
    const std::uint64_t hero = Code(enum_item_code_token::character, 1);
    const auto stack = [](std::uint64_t number) { return Code(enum_item_code_token::stack, number); };
    const auto equipment = [](std::uint64_t number) { return Code(enum_item_code_token::equipment, number); };
    // `index` runs against the order of the codes, so the group list {2, 1} proves that it sorts
    // by index. Item 3 belongs to the group too, but its stack is 0 and it drops out.
    master.Set(&YondelDatabase::StackedItemTable,
        {{stack(1), {.effectType = 100, .effectParam = 3, .index = 2, .groupId = 4}},
            {stack(2), {.effectType = 100, .effectParam = 4, .index = 1, .groupId = 4}},
            {stack(3), {.effectType = 100, .groupId = 4}}});
    // Items 1 and 2 fit slot 1 of the hero, item 3 fits another slot, and item 4 belongs to base
    // character 80 instead of 70, so it must not be offered in either equipment list.
    master.Set(&YondelDatabase::ItemTable,
        {{equipment(1), {.code = equipment(1), .equipSlot = 1, .equipBaseCharacterCode = 70}},
            {equipment(2), {.code = equipment(2), .equipSlot = 1, .equipBaseCharacterCode = 70}},
            {equipment(3), {.code = equipment(3), .equipSlot = 0, .equipBaseCharacterCode = 70}},
            {equipment(4), {.code = equipment(4), .equipSlot = 1, .equipBaseCharacterCode = 80}}});
    master.Set(&YondelDatabase::CharacterTable, {{hero, {.code = hero, .baseCharacterCode = 70}}});
    SetStacks({{stack(1), 1}, {stack(2), 1}, {stack(3), 0}, {equipment(1), 1}, {equipment(2), 1}, {equipment(3), 1},
        {equipment(4), 1}});
    SetCharacters({{.serial = 1,
        .code = hero,
        .equipment = {{.itemcode = equipment(3)}, {.itemcode = equipment(1), .limitbreakcount = 2}}}});
    const auto codes = [](const auto& items) {
        std::vector<std::uint64_t> numbers;
        for (const auto& item : items) numbers.push_back(DataUtility::CutToken(item->ItemCode));
        return numbers;
    };
    using Codes = std::vector<std::uint64_t>;
    const ItemInventoryModel& inventory = Inventory();
    // The extra parentheses keep the comma inside the braces from splitting the macro's arguments.
    EXPECT_EQ(codes(inventory.GetStackItemInventoryInfoListByGroupId(4)), (Codes{2, 1}));
    EXPECT_EQ(codes(ItemInventoryModel::UseingAccessoryProtectionItems(2)), (Codes{1, 2}));
    EXPECT_EQ(codes(ItemInventoryModel::UseingAccessoryProtectionItems(4)), Codes{1});
    const auto wearer = inventory.GetCharacterFromSerial(1);
    EXPECT_EQ(codes(inventory.GetCharacterSelectableEquipment(*wearer, 1, false)), (Codes{1, 2}));
    // With `true` the worn item 1 is left out. The auxiliary list below takes items of both slots
    // and keeps the worn ones.
    EXPECT_EQ(codes(inventory.GetCharacterSelectableEquipment(*wearer, 1, true)), Codes{2});
    EXPECT_EQ(codes(inventory.GetCharacterSelectableAuxiliaryEquipment(*wearer)), (Codes{1, 2, 3}));
    // The level of a worn item comes from its limitbreakcount. A slot beyond the two worn items
    // gives an empty result.
    EXPECT_EQ(ItemInventoryModel::GetCharacterEquipedItem(*wearer, 1)->Level, 2u);
    EXPECT_FALSE(ItemInventoryModel::GetCharacterEquipedItem(*wearer, 2));
}

TEST_F(ItemLookupsTest, WarnsBeforeValuableCharactersAreRemoved)
{
    const std::uint64_t plain = Code(enum_item_code_token::monster, 1), rare = Code(enum_item_code_token::monster, 2);
    master.Set(
        &YondelDatabase::CharacterTable, {{plain, {.rarity = 2,
                                                      .skill = master.One(CharacterData::Skill{.defaultSkillCode = 11,
                                                          .activeSkillCodeList = master.Rows<std::uint64_t>({21})}),
                                                      .defaultSlot1EquipItem = 5}},
                                             {rare, {.rarity = 3}}});
    // Matches the table row of `plain` in item, default skill and active skill, and has no growth,
    // so it gives no warning. The cases below start from a fresh copy, so one change can't hide
    // behind another.
    const characterinformation_struct untouched{.code = plain,
        .level = {.level = 1},
        .equipment = {{.itemcode = 5}, {}},
        .defaultskill = 11,
        .activeskill = {21}};
    const auto isWarned = [&](auto change) {
        characterinformation_struct character = untouched;
        change(character);
        return ItemInventoryModel::IsWarnDeleting(CharacterInventoryInfo(character));
    };
    EXPECT_FALSE(isWarned([](auto&) {}));
    EXPECT_TRUE(isWarned([&](auto& character) { character.code = rare; }));
    EXPECT_TRUE(isWarned([](auto& character) { character.level.level = 2; }));
    EXPECT_TRUE(isWarned([](auto& character) { character.level.limitbreakcount = 1; }));
    EXPECT_TRUE(isWarned([](auto& character) { character.individualvalue.magic_attack = 1; }));
    EXPECT_TRUE(isWarned([](auto& character) { character.equipment[1].aux_equipment = {{}}; }));
    // The first number is 0 on purpose: a value further back in `extra` must be noticed as well.
    EXPECT_TRUE(isWarned([](auto& character) { character.equipment[0].openslot.extra = {0, 8}; }));
    EXPECT_TRUE(isWarned([](auto& character) { character.equipment[0].itemcode = 6; }));
    EXPECT_TRUE(isWarned([](auto& character) { character.equipment[0].limitbreakcount = 1; }));
    EXPECT_TRUE(isWarned([](auto& character) { character.activeskill = {22}; }));
}

} // namespace
} // namespace yondel
