/*
 * Checks when anima can be converted into a character, and that a conversion is announced to
 * listeners. The master data holds an obtainable hero, one that the player already has, an avatar
 * and a monster, all of rarity 4, so that each refusal has a single cause. The last part sends a
 * real request through the test server and reads the code that the event carries.
 */
#include "items/testing/inventory_test.h"

namespace yondel {
namespace {

using AnimaInventoryTest = InventoryTest;

TEST_F(AnimaInventoryTest, EnoughAnimaCanBeConvertedIntoACharacterThatThePlayerLacks)
{
    const std::uint64_t heroCode = Code(enum_item_code_token::character, 1);
    // The hero characters use this person; the one with an empty PersonTableData counts as an
    // avatar.
    const auto wholeModel = master.One(PersonTableData{.defaultAllModel = 1});
    const auto character = [&](std::uint64_t code, std::uint64_t base, Row<PersonTableData> person) {
        return masterdata::Entry<std::uint64_t, CharacterData>{
            code, {.code = code, .baseCharacterCode = base, .rarity = 4, .personData = person}};
    };
    master.Set(&YondelDatabase::CharacterTable,
        {character(heroCode, 100, wholeModel), character(heroCode + 1, 200, wholeModel),
            character(heroCode + 2, 300, master.One(PersonTableData{})),
            character(Code(enum_item_code_token::monster, 1), 400, wholeModel)});
    // Sets the threshold for rarity 4 at 30, so 30 anima are enough and 29 are not.
    master.Set(&YondelDatabase::LotteryAnimaConvRateTable, {{4, {.rarity = 4, .animaToCharacterCount = 30}}});
    SetCharacters({{.serial = 1, .code = heroCode + 1}});
    // Sends the count as a server message first, so a second call for the same base code
    // overwrites the former count.
    const auto canBecome = [&](std::uint64_t baseCode, std::uint32_t count) {
        const std::uint64_t anima = ItemInventoryModel::GetAnimaCode(baseCode);
        Send(A2C_request_animalist{{{anima, count}}});
        return Inventory().CanConvertAnimaToCharacter(Inventory().GetAnimaInfo(anima));
    };
    EXPECT_TRUE(canBecome(100, 30));
    EXPECT_FALSE(canBecome(100, 29));
    EXPECT_FALSE(canBecome(200, 30)); // the player has this character already
    EXPECT_FALSE(canBecome(300, 30)); // an avatar
    EXPECT_FALSE(canBecome(400, 30)); // a monster
    EXPECT_FALSE(canBecome(500, 30)); // an unknown character
    EXPECT_FALSE(Inventory().CanConvertAnimaToCharacter({}));

    // Stays 0 unless a successful conversion is announced.
    std::uint64_t created = 0;
    Inventory().CreatedAnimaToCharacter.Add(
        *this, [&](bool success, std::uint64_t code) { created = success ? code : 0; });
    // The server echoes the anima code where the character code belongs. The expected value is
    // thus the anima offset 62'000'000'000 plus the base code 100.
    server.On<C2A_request_conv_anima_to_character>(
        [&](const auto& request) { server.Send(A2C_response_anima_to_character{0, request.animacode}); });
    ItemInventoryModel::RequestAnimaToCharacter(*Inventory().GetAnimaInfo(ItemInventoryModel::GetAnimaCode(100)));
    server.Exchange();
    EXPECT_EQ(created, 62'000'000'100u);
}

} // namespace
} // namespace yondel
