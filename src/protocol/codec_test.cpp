/*
 * Pins down the wire format by comparing the codec with hex written by hand, in both directions.
 * Written passes a value through a fresh Writer, ReadFrom passes bytes through a fresh Reader, and
 * ErrorOf reduces a failed read to the kind of its error. Whole frames go through Encode and
 * Decode instead, which add and skip the header and the command id. The last test covers
 * NetworkDataList, which needs no codec. No test leaves state behind for another.
 */
#include "protocol/battle.h"
#include "protocol/data_list.h"
#include "protocol/field.h"
#include "protocol/frame.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "protocol/struct_codecs.h"

#include "engine/error.h"

#include <gtest/gtest.h>

#include <limits>

namespace protocol {
namespace {
using engine::ErrorKind;
using Bytes = std::vector<std::uint8_t>;

// A space moves on by one character and anything else by two, so spaces may stand only between
// whole bytes: "91 cf" gives 0x91 and 0xcf.
Bytes FromHex(std::string_view text)
{
    Bytes bytes;
    for (std::size_t i = 0; i < text.size(); i += text[i] == ' ' ? 1 : 2) {
        if (text[i] != ' ')
            bytes.push_back(static_cast<std::uint8_t>(std::stoi(std::string(text.substr(i, 2)), nullptr, 16)));
    }
    return bytes;
}

// The result is a copy, since Bytes() is a view into the writer, which ends with this function.
template <class T> Bytes Written(const T& value)
{
    Writer out;
    Write(out, value);
    const auto bytes = out.Bytes();
    return {bytes.begin(), bytes.end()};
}

template <class T> T ReadFrom(const Bytes& bytes)
{
    Reader in(bytes);
    T value{};
    Read(in, value);
    return value;
}
template <class T> T ReadFrom(std::string_view hex) { return ReadFrom<T>(FromHex(hex)); }

// Without an error the test fails through ADD_FAILURE, whatever kind the caller expects; the
// returned value is only a filler. Exceptions of other types pass through.
template <class F> ErrorKind KindOf(F action)
{
    try {
        action();
    } catch (const engine::Error& error) {
        return error.kind;
    }
    ADD_FAILURE() << "no error";
    return {};
}
template <class T> ErrorKind ErrorOf(std::string_view hex)
{
    return KindOf([&] { ReadFrom<T>(hex); });
}

TEST(Codec, EncodesFramesAsTheServersExpect)
{
    // The length counts what follows the eight header bytes: 91 cf, eight bytes of id and 91 00
    // make 12, which a client writes as 0c000000.
    EXPECT_EQ(Encode(C2A_request_gametime{}), FromHex("0c000000 00000000 91cf 00f0ff5eae751a7d 91 00"));
    EXPECT_EQ(Encode(C2A_request_setbitflag{.category = 1, .index = 2, .bitcount = 3, .flag = true}),
        FromHex("0f000000 00000000 91cf 0186479137b3f4fa 94 01 02 03 c3"));
    EXPECT_EQ(
        Encode(C2A_battle_request_use_skill{.objectid = 7, .skillcode = 5, .targetid = 9, .targetpos = {1.5f, 0, -2}}),
        FromHex("1f000000 00000000 91cf 066ee54a2101dc29 95 07 05 09 93 ca3fc00000 ca00000000 cac0000000 c2"));
    // 17 and 23 appear as 11 and 17, their hex digits.
    EXPECT_EQ(Encode(C2A_request_battle_invite_monster{.answer = 1, .discharge = {17, 23}}),
        FromHex("0f000000 00000000 91cf 0a61dcc16f4bb677 92 01 92 11 17"));
    // Servers write the length in the opposite byte order.
    EXPECT_EQ(Encode(A2C_pong{.value = 1, .servertime = 1ull << 32}),
        FromHex("00000015 00000000 91cf 0b46e036e35610e0 92 01 cf0000000100000000"));
}

TEST(Codec, WritesEachTypeInItsOwnEncoding)
{
    const auto text = [](std::size_t size) { return std::string(size, 'x'); };
    // Keeps only the front of a long encoding, enough for its length prefix and, for text, the
    // first character 78. The size must not exceed that of the encoding, or resize would add
    // zeros.
    const auto start = [](Bytes bytes, std::size_t size) { return bytes.resize(size), bytes; };
    using u32 = std::uint32_t;
    using i32 = std::int32_t;
    using i64 = std::int64_t;
    // The values lie on both sides of the limits between encodings. Signed types stay with the
    // signed forms: 128 is cc80 as u32, but as i32 it exceeds a signed byte and becomes d10080.
    // Text of 32 bytes goes straight to da with a two-byte length.
    const std::pair<Bytes, const char*> cases[] = {
        {Written(u32{127}), "7f"},
        {Written(u32{128}), "cc80"},
        {Written(u32{256}), "cd0100"},
        {Written(u32{65536}), "ce00010000"},
        {Written(std::uint64_t{4294967296}), "cf0000000100000000"},
        {Written(i32{-1}), "ff"},
        {Written(i32{-32}), "e0"},
        {Written(i32{-33}), "d0df"},
        {Written(i32{127}), "7f"},
        {Written(i32{128}), "d10080"},
        {Written(i32{32768}), "d200008000"},
        {Written(i64{2147483648}), "d30000000080000000"},
        {Written(i64{-2147483648}), "d280000000"},
        {Written(1.0f), "ca3f800000"},
        {Written(true), "c3"},
        {Written(text(0)), "a0"},
        {start(Written(text(31)), 2), "bf78"},
        {start(Written(text(32)), 4), "da002078"},
        {start(Written(text(65536)), 6), "db0001000078"},
        {Written(enum_evolution_type::type{300}), "d1012c"},
        {Written(worldserver_information_struct{.worldid = 1, .port = 2}), "9301a002"},
        {Written(enigma_passive_information_struct{.ally_passive_code = {7, 9}}), "92920709 90"},
        {start(Written(enigma_passive_information_struct{.ally_passive_code = std::vector<u32>(15)}), 2), "929f"},
        {start(Written(enigma_passive_information_struct{.ally_passive_code = std::vector<u32>(16)}), 4), "92dc0010"},
    };
    for (const auto& [written, hex] : cases) EXPECT_EQ(written, FromHex(hex)) << hex;
}

TEST(Codec, ReadsNumbersOfAnyEncodingThatFit)
{
    const auto number = []<class T>(T value, std::initializer_list<const char*> forms) {
        for (const char* hex : forms) EXPECT_EQ(ReadFrom<T>(hex), value) << hex;
    };
    number(std::uint32_t{0}, {"00", "c0", "c2", "d000", "cb0000000000000000"});
    number(std::uint32_t{1},
        {"01", "c3", "cc01", "cd0001", "ce00000001", "cf0000000000000001", "d200000001", "ca3f800000"});
    // Halves go to the even neighbour. The two cases belong together: cutting off the fraction
    // would turn 3.5 into 3, and rounding halves up would turn 2.5 into 3.
    number(std::uint32_t{2}, {"ca40200000"}); // the float 2.5
    number(std::uint32_t{4}, {"ca40600000"}); // the float 3.5
    number(std::uint32_t{4294967295}, {"ceffffffff", "d300000000ffffffff", "cb41efffffffe00000"});
    number(std::int32_t{-2}, {"fe", "d0fe", "d1fffe", "d2fffffffe", "d3fffffffffffffffe", "cac0000000"});
    number(std::numeric_limits<std::int64_t>::min(), {"d38000000000000000", "cbc3e0000000000000"});
    number(3.0f, {"03", "ca40400000", "cb4008000000000000"});
    // The last form is the float 0.5. It counts as true because it isn't zero; rounding it to an
    // integer first would make it false.
    number(true, {"c3", "02", "ff", "ca3f000000"});
    number(false, {"c2", "c0", "00"});
    EXPECT_EQ(int{ReadFrom<enum_evolution_type::type>("07")}, 7) << "a value without a name is kept";

    // These are -1, 2^32, 2^32 - 0.5, NaN and infinity. The third is below the limit but rounds up
    // to 2^32, so the range must hold for the rounded value.
    for (const char* hex : {"ff", "cf0000000100000000", "cb41effffffff00000", "cbfff8000000000000", "ca7f800000"})
        EXPECT_EQ(ErrorOf<std::uint32_t>(hex), ErrorKind::Overflow) << hex;
    EXPECT_EQ(ErrorOf<std::int64_t>("cf8000000000000000"), ErrorKind::Overflow);
    EXPECT_EQ(ErrorOf<std::int64_t>("cb43e0000000000000"), ErrorKind::Overflow);
    EXPECT_EQ(ErrorOf<enum_evolution_type::type>("ce80000000"), ErrorKind::Overflow);
}

TEST(Codec, ReportsTheKindOfErrorForInvalidValues)
{
    for (const char* hex : {"a161", "90", "80"}) EXPECT_EQ(ErrorOf<std::uint32_t>(hex), ErrorKind::WrongType) << hex;
    for (const char* hex : {"01", "c2", "90", "ca00000000"})
        EXPECT_EQ(ErrorOf<std::string>(hex), ErrorKind::WrongType) << hex;
    for (const char* hex : {"01", "a0", "83010101010101"})
        EXPECT_EQ(ErrorOf<stack_item_struct>(hex), ErrorKind::WrongType) << hex;
    // None is the kind of an error that is thrown here, not the lack of one. Numbers read nil as
    // 0, but text and structs refuse it.
    EXPECT_EQ(ErrorOf<std::string>("c0"), ErrorKind::None);
    EXPECT_EQ(ErrorOf<stack_item_struct>("c0"), ErrorKind::None);
    // c400, d900 and d40000 are complete values in MessagePack, yet they count as a bad format
    // here and not as a wrong type.
    for (const char* hex : {"", "c1", "c400", "d900", "d40000", "cd01", "ce010101"})
        EXPECT_EQ(ErrorOf<std::uint32_t>(hex), ErrorKind::Format) << hex;
    for (const char* hex : {"d90161", "a261", "dbffffffff61"})
        EXPECT_EQ(ErrorOf<std::string>(hex), ErrorKind::Format) << hex;
    EXPECT_EQ(ReadFrom<std::string>("a361ff62"), "a\uFFFDb") << "not valid UTF-8";
}

TEST(Codec, IgnoresAdditionalFieldsAndRejectsMissingOnes)
{
    const auto place = ReadFrom<vector3_direction_struct>("95 ca3fc00000 00 fe 5a a178");
    EXPECT_EQ(place.x, 1.5f);
    EXPECT_EQ(place.z, -2.0f);
    EXPECT_EQ(place.direction, 90u);
    // Three items for four fields: the bytes are well-formed, so the kind differs from that of
    // cut-off data.
    EXPECT_EQ(ErrorOf<vector3_direction_struct>("93 ca3fc00000 00 fe"), ErrorKind::OutOfRange);

    // Fields that the client ignores contain values of every encoding. What follows them must still be read.
    const auto recipe = ReadFrom<synthesis_recipe_struct>("92 05 92 dc001a 01 02"
                                                          "7f ff c0 c2 c3 ca00000000 cb0000000000000000"
                                                          "cc01 cd0101 ce01010101 cf0101010101010101"
                                                          "d001 d10101 d201010101 d30101010101010101"
                                                          "a161 da000161 db0000000161 9101 dc000101 dd0000000101"
                                                          "810102 de00010102 df000000010102"
                                                          "92 03 04");
    // dc001a announces 26 items, of which two are fields and 24 are skipped. The next item is
    // found at 92 03 04 only if each of the 24 was skipped by its exact length.
    ASSERT_EQ(recipe.material_items.size(), 2u);
    EXPECT_EQ(recipe.material_items[1].itemcode, 3u);

    // The third item is ignored, but it opens a million arrays inside each other. Skipping it with
    // one call per level could exhaust the stack. The chain lacks its innermost value until 90, an
    // empty array, is added.
    Bytes nested = FromHex("93 01 02");
    nested.insert(nested.end(), 1'000'000, 0x91);
    EXPECT_EQ(KindOf([&] { ReadFrom<stack_item_struct>(nested); }), ErrorKind::Format);
    nested.push_back(0x90);
    EXPECT_EQ(ReadFrom<stack_item_struct>(nested).count, 2u);
}

TEST(Codec, ReadsALargeMessageAndRejectsEveryCutOffPart)
{
    const characterinformation_struct hero{
        .serial = 7, .name = "旅人", .avatar = {1, 1ull << 40}, .equipment = {{}, {}}};
    A2C_response_inventory message;
    message.inventory.character.characters = {hero, {}, hero};
    message.inventory.stackitem.stackitems.resize(20, {62'000'000'000, 300});
    const Bytes frame = Encode(message);
    EXPECT_EQ(Encode(Decode<A2C_response_inventory>(frame)), frame);
    // Decode doesn't compare the header's length with the frame, so the cut must be noticed
    // elsewhere: below 18 bytes by Arguments, from there on by the reader.
    for (std::size_t size = 0; size < frame.size(); ++size) {
        const Bytes piece(frame.begin(), frame.begin() + static_cast<std::ptrdiff_t>(size));
        EXPECT_EQ(KindOf([&] { Decode<A2C_response_inventory>(piece); }), ErrorKind::Format) << size;
    }
    // Counts for which no memory would suffice.
    for (const char* hex : {"92 ddffffffff 01", "92 90 ddffffffff", "93 90 90 ddffffffff", "93 90 90 dfffffffff"})
        EXPECT_EQ(ErrorOf<enigma_passive_information_struct>(hex), ErrorKind::Format) << hex;
    // The nil in the first place is reached and reported before the lack of all the other
    // announced items.
    EXPECT_EQ(ErrorOf<character_inventory_struct>("93 01 01 ddffffffff c0"), ErrorKind::None);
}

TEST(NetworkDataList, RemovesAllItemsWithTheGivenIndex)
{
    NetworkDataList<std::string> list;
    const std::pair<std::uint32_t, const char*> items[] = {{7, "a"}, {3, "b"}, {7, "c"}, {9, "d"}};
    for (const auto& [index, element] : items) list.Add(index, element);
    // Removes the first and the third item, so "b" and "d" both move forward. The index 8 matches
    // nothing and must change nothing.
    list.Remove(7);
    list.Remove(8);
    EXPECT_EQ(list.GetArray(), (std::vector<std::string>{"b", "d"}));
    list.Clear();
    EXPECT_EQ(list.Count(), 0u);
}
} // namespace
} // namespace protocol
