/*
 * Tests reading and writing against each other: a database that is written and read again must be
 * equal, and fixed bytes must give the right values and be written as expected. Difference
 * compares two records by walking through the schema, and Check runs the examples given in hex.
 * Further tests cover dates, shared rows and damaged input, which has to end in an Error of the
 * right kind.
 */
#include "masterdata/reader.h"
#include "masterdata/testing/sample_database.h"
#include "masterdata/writer.h"

#include "engine/error.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>

namespace masterdata {
namespace {

using engine::Error;
using engine::ErrorKind;

/// Describes where two values of a type first differ; empty when they are equal.
std::string Difference(const Type& type, const std::byte* a, const std::byte* b);

// Builds a path from the outside in: a text that differs in field 1 of a record in field 3 gives
// "Outer 3, Inner 1, text".
std::string Difference(const RecordType& type, const std::byte* a, const std::byte* b)
{
    // The fields of a derived type don't include those of its base, which are compared first, at
    // the same address.
    std::string found = type.base ? Difference(*type.base, a, b) : "";
    for (const FieldType& field : type.fields) {
        if (!found.empty()) return found;
        found = Difference(*field.type, a + field.offset, b + field.offset);
        if (!found.empty()) found = std::string(type.name) + " " + std::to_string(field.number) + ", " + found;
    }
    return found;
}

// Rows are followed without a test for null, so they must be set on both sides.
std::string Difference(const Type& type, const std::byte* a, const std::byte* b)
{
    switch (type.kind) {
    case Kind::Text:
        // An absent text and an empty one are equal here; the TowerData example below tells them
        // apart.
        return Load<std::string_view>(a) == Load<std::string_view>(b) ? "" : "text";
    case Kind::Record:
        return Difference(*type.record, a, b);
    case Kind::Optional:
        return Difference(
            *type.element, static_cast<const std::byte*>(type.held(a)), static_cast<const std::byte*>(type.held(b)));
    case Kind::Row:
    case Kind::SharedRow:
        // The rows themselves are compared, as reading puts them at new addresses.
        return Difference(*type.element, Load<const std::byte*>(a), Load<const std::byte*>(b));
    case Kind::List:
    case Kind::Table: {
        // Tables are compared entry by entry in their order; the hash index isn't looked at.
        const auto x = Load<Span>(a), y = Load<Span>(b);
        if (x.count != y.count) return "count";
        std::string found;
        for (std::size_t i = 0; i < x.count && found.empty(); ++i)
            found = Difference(*type.element, static_cast<const std::byte*>(x.first) + i * type.element->size,
                static_cast<const std::byte*>(y.first) + i * type.element->size);
        return found;
    }
    default:
        // Dates end up here, too. Comparing bytes tells 0.0 from -0.0 and finds a NaN equal to
        // itself.
        return std::memcmp(a, b, type.size) == 0 ? "" : "number";
    }
}

TEST(MasterData, EveryMemberSurvivesWritingAndReading)
{
    SampleRows sample(1, 3, 2);
    const YondelDatabase& written = sample.Database();
    const auto read = ReadFile<YondelDatabase>(WriteFile(written));
    // Comparing with an empty text makes a failure print the path to the first difference.
    EXPECT_EQ(Difference(YondelDatabase::schema, reinterpret_cast<const std::byte*>(&written),
                  reinterpret_cast<const std::byte*>(read.get())),
        "");
}

std::string Bytes(std::string_view hex)
{
    std::string bytes;
    // Takes two digits and the blank after them. The last pair has no blank, hence the smaller
    // step.
    for (; hex.size() >= 2; hex.remove_prefix(std::min<std::size_t>(3, hex.size())))
        bytes += static_cast<char>(std::stoi(std::string(hex.substr(0, 2)), nullptr, 16));
    return bytes;
}

// A file in hex and a test for what is read from it. Unless `written` is set, writing must give
// the same bytes again.
template <class T> struct Example {
    const char* bytes;
    std::function<bool(const T&)> holds;
    const char* written = nullptr; // the bytes that writing gives, if they differ from those that were read
};

template <class T> void Check(std::initializer_list<Example<T>> examples)
{
    for (const Example<T>& example : examples) {
        SCOPED_TRACE(example.bytes);
        const auto read = ReadFile<T>(Bytes(example.bytes));
        EXPECT_TRUE(example.holds(*read));
        EXPECT_EQ(WriteFile(*read), Bytes(example.written ? example.written : example.bytes));
    }
}

// Also false when the lengths differ, so a list with surplus elements fails.
template <class T> bool Equal(const List<T>& list, std::initializer_list<T> values)
{
    return std::ranges::equal(list, values);
}

TEST(MasterData, ReadsAndWritesThePublishedFormat)
{
    using Partial = YondelDatabasePartial;
    // CA 3E is the tag 74 + 62 * 128 = 8010: field 1001 with a length, here 3 bytes. In it, C8 4A
    // is 9544, field 1193 as a plain number, and 05 is its value. The last example has an entry
    // without a value, which is written with an empty one.
    Check<YondelDatabase>({
        {"CA 3E 03 C8 4A 05", [](auto& d) { return Equal(d.PartialData->AccessorySlotUnlockTable, {5u}); }},
        {"9A 07 08 08 07 12 04 08 03 12 00",
            [](auto& d) { return d.ShopTabLineUpTable.Find(7)->Find(3)->shopCode == 0; }},
        {"BA 0B 07 08 05 10 00 10 AC 02",
            [](auto& d) { return Equal(*d.CharacterStoryActiveQuestTable.Find(5), {0u, 300u}); }},
        {"C2 07 02 08 00", [](auto& d) { return d.LotteryTable.Contains(0); }, "C2 07 04 08 00 12 00"},
    });
    // CA 4A and C8 4A are both field 1193, first as a packed block and then as a single number;
    // the writer gives each number its own tag. In the second example, 15 announces four bytes,
    // and 00 00 C0 3F is 1.5.
    Check<Partial>({
        {"CA 4A 03 01 02 03 C8 4A 04", [](auto& d) { return Equal(d.AccessorySlotUnlockTable, {1u, 2u, 3u, 4u}); },
            "C8 4A 01 C8 4A 02 C8 4A 03 C8 4A 04"},
        {"DA 46 07 08 02 15 00 00 C0 3F", [](auto& d) { return *d.AuxiliaryEquipmentRateTable.Find(2) == 1.5f; }},
        {"DA 46 10 08 FF FF FF FF FF FF FF FF FF 01 15 00 00 C0 3F",
            [](auto& d) { return *d.AuxiliaryEquipmentRateTable.Find(-1) == 1.5f; }},
        {"CA 51 04 08 07 10 03 CA 51 04 08 08 10 00", [](auto& d) { return *d.PlayVoiceOrderTable.Find(8) == 0; }},
        {"DA 64 08 08 01 12 04 08 02 10 03", [](auto& d) { return *d.QuestActiveTableForDrama.Find(1)->Find(2) == 3; }},
        // The value comes before the key; an unknown field; a list in two parts.
        {"DA 70 0B 10 00 08 04 1D 00 00 00 00 10 06",
            [](auto& d) { return Equal(*d.EnigmaPassiveTable.Find(4), {0u, 6u}); }, "DA 70 06 08 04 10 00 10 06"},
        // Entries of one table with another table's entry between them.
        {"E2 78 04 08 01 10 00 CA 51 04 08 07 10 03 E2 78 04 08 02 10 05",
            [](auto& d) { return *d.ArenaScoreRewardTable.Find(1) == 0 && *d.ArenaScoreRewardTable.Find(2) == 5; },
            "CA 51 04 08 07 10 03 E2 78 04 08 01 10 00 E2 78 04 08 02 10 05"},
    });
    // The number is 70 + 12 * 128 + 6 * 16384 = 99910, which the reader accepts only because the
    // enumeration declares it.
    Check<DailyAnnounceData>(
        {{"10 C6 8C 06", [](auto& d) { return d.type == DailyAnnounceData::AnnounceType::Error; }}});
    // -1 is written with all 64 bits and so takes ten bytes. When a number comes twice, the last
    // one counts, and it is written once.
    Check<BarrierData>({{"18 FF FF FF FF FF FF FF FF FF 01", [](auto& d) { return d.colorTableCode == -1; }},
        {"08 02 08 03", [](auto& d) { return d.code == 3; }, "08 03"}});
    // 19 is field 3 in the eight-byte form; the bytes are those of the double 1.0.
    Check<PaymentData>({{"19 00 00 00 00 00 00 F0 3F", [](auto& d) { return d.price == 1.0; }}});
    // An empty text that is present keeps a pointer that isn't null, so it is written again rather
    // than left out.
    Check<TowerData>({{"A2 01 00", [](auto& d) { return d.backgroundName.data() && d.backgroundName.empty(); }}});
    // E2 12 00 is field 300, the empty message of the derived type. It has to be there even
    // without content, both in the row and in its condition.
    Check<GuildMissionAchievedRewardData>({{"E2 12 00", [](auto& d) { return d.rewardCode == 0 && !d.condition; }},
        {"E2 12 00 12 03 E2 12 00", [](auto& d) { return d.condition->totalPoint == 0; }}});
    // The derived message, field 100, comes before the fields of the base, and the condition
    // contains one of its own with the values 1 and 10.
    Check<GuildMissionSeasonRewardData>({{"A2 06 00 08 07 12 07 A2 06 04 08 01 10 0A",
        [](auto& d) { return d.rewardCode == 7 && d.condition->upper == 1 && d.condition->lower == 10; }}});
    // A member whose default isn't 0 is also written when it is 0.
    Check<IconData>({{"", [](auto& d) { return d.code == 99999999; }, "10 FF C1 D7 2F"},
        {"10 00", [](auto& d) { return d.code == 0; }}});
    // A table as a whole file: each entry is field 1, with the key in field 1 and the value in
    // field 2. Lookup distinguishes upper and lower case.
    Check<Table<std::string_view, std::string_view>>({{"0A 08 0A 02 61 62 12 02 63 64",
        [](auto& texts) { return *texts.Find("ab") == "cd" && !texts.Find("AB"); }}});
}

TEST(MasterData, DatesAreWrittenInTheLargestExactUnit)
{
    const struct {
        std::int64_t ticks; // since 1970
        const char* body;
    } cases[] = {
        {0, ""},
        {Date::ticksPerDay, "08 02"},
        {-Date::ticksPerDay, "08 01"},
        {10'957 * Date::ticksPerDay, "08 9A AB 01"},
        {10'000'000, "08 02 10 03"},
        {15'000'000, "08 B8 17 10 04"},
        {1, "08 02 10 05"},
        {-Date::ticksAt1970, "08 01 10 0F"},
        {Date::lastTick - Date::ticksAt1970, "08 02 10 0F"},
    };
    // For example, 15,000,000 ticks are no multiple of the 10,000,000 in unit 3, so they are
    // written in unit 4 as 1500 times 10,000. With the sign in the lowest bit, 1500 becomes 3000,
    // the bytes B8 17.
    for (const auto& one : cases) {
        SCOPED_TRACE(one.body);
        const GuildMissionData row{.startTime = {one.ticks + Date::ticksAt1970}};
        const std::string bytes = WriteFile(row);
        const std::string body = Bytes(one.body);
        // 5A is field 11 with a length, which fits into one byte for these short bodies. Only the
        // beginning is compared, as other members may follow.
        EXPECT_EQ(bytes.substr(0, 2 + body.size()), "\x5A" + std::string(1, static_cast<char>(body.size())) + body);
        EXPECT_EQ(ReadFile<GuildMissionData>(bytes)->startTime, row.startTime);
    }
}

TEST(MasterData, SharedRowsAreWrittenAndReadOnce)
{
    const SkillActionData action{.code = 5};
    const SkillData::InvocationAction invocations[] = {{.skillActionData = &action}, {.skillActionData = &action}};
    const std::string bytes = WriteFile(SkillData{.skillActions = {invocations, 2}});
    // The first use holds the new key 1 (10 01) and the record (52 02 08 05); the second holds
    // just the reference to key 1 (08 01).
    EXPECT_EQ(bytes, Bytes("52 08 2A 06 10 01 52 02 08 05 52 04 2A 02 08 01"));
    const auto read = ReadFile<SkillData>(bytes);
    EXPECT_EQ(read->skillActions[0].skillActionData->code, 5u);
    // Compares addresses: equal contents alone would also pass if the row had been read twice.
    EXPECT_EQ(read->skillActions[0].skillActionData, read->skillActions[1].skillActionData);
}

TEST(MasterData, DamagedBytesAreRefused)
{
    // None means that nothing was thrown. Exceptions of other types aren't caught and fail the
    // test.
    const auto kindOf = [](const auto& read) {
        try {
            read();
        } catch (const Error& error) {
            return error.kind;
        }
        return ErrorKind::None;
    };
    const struct {
        ErrorKind kind;
        const char* bytes; // a damaged YondelDatabase
    } cases[] = {
        {ErrorKind::Format, "CA"},                                  // cut within a tag
        {ErrorKind::Format, "CA 3E 03 C8 4A"},                      // cut off within a message
        {ErrorKind::Format, "CA 3E 04 C8 4A 05 00 00"},             // field number 0
        {ErrorKind::Format, "CA 3E FF FF FF FF FF FF FF FF FF 01"}, // a length beyond all bytes
        {ErrorKind::Format, "0B 0B 0B"},                            // a group without an end
        {ErrorKind::Format, "0C"},                                  // the end of no group
        {ErrorKind::Overflow, "70 FF FF FF FF FF FF FF FF FF 7F"},  // MiniMapTable: more than 64 bits
        {ErrorKind::Overflow, "70 80 80 80 80 80 01"},              // more than 32 bits
        {ErrorKind::WrongType, "08 05"},                            // a number for an entry
        {ErrorKind::DuplicateKey, "8A 01 02 08 05 8A 01 02 08 05"}, // DramaTable: key 5 twice
        {ErrorKind::MissingKey, "CA 02 02 12 00"},                  // StringTable: no key
        {ErrorKind::WrongType, "AA 01 08 0A 01 61 12 03 08 01 00"}, // AndroidBillingTable: no derived record
        {ErrorKind::WrongType, "AA 01 08 0A 01 61 12 03 A2 06 00"}, // AndroidBillingTable: an iOS product
    };
    for (const auto& one : cases) {
        EXPECT_EQ(kindOf([&] { ReadFile<YondelDatabase>(Bytes(one.bytes)); }), one.kind) << one.bytes;
    }
    // 2 is no declared AnnounceType.
    EXPECT_EQ(kindOf([] { ReadFile<DailyAnnounceData>(Bytes("10 02")); }), ErrorKind::OutOfRange);
    // Field 13 is a Bool, for which 1 is the greatest number.
    EXPECT_EQ(kindOf([] { ReadFile<StackItem>(Bytes("68 02")); }), ErrorKind::Overflow);
    // Count 1 in unit 6, one beyond the last unit that has a length in ticks.
    EXPECT_EQ(kindOf([] { ReadFile<GuildMissionData>(Bytes("5A 04 08 02 10 06")); }), ErrorKind::OutOfRange);
    // The writer also checks enumerations, so it doesn't produce a file that the reader would
    // refuse for this value.
    EXPECT_EQ(kindOf([] { WriteFile(DailyAnnounceData{.type = DailyAnnounceData::AnnounceType{2}}); }),
        ErrorKind::OutOfRange);
}

/// Damaged bytes give an error or a database, but never a crash.
TEST(MasterData, DamagedBytesNeverCrash)
{
    EXPECT_TRUE(ReadFile<YondelDatabase>(Bytes("72 00"))->MiniMapTable.empty()); // an empty block of numbers
    SampleRows sample(7, 1, 1);
    const std::string good = WriteFile(sample.Database());
    // A fixed start gives the same damage in each run, so a failure can be repeated.
    std::uint32_t random = 1;
    for (int i = 0; i < 400; ++i) {
        std::string bytes = good;
        for (int changes = 0; changes < 3; ++changes) {
            random = random * 1664525 + 1013904223;
            // The low bits of such a generator repeat after few steps, so the position leaves out
            // the lowest four and the new byte comes from the top eight.
            bytes[(random >> 4) % bytes.size()] = static_cast<char>(random >> 24);
        }
        // Every fourth file is also cut short, at times to nothing, as the remainder can be 0.
        if (i % 4 == 0) bytes.resize((random >> 4) % bytes.size());
        // Either outcome is fine, since a change may hit a byte that still gives a valid file.
        // Exceptions other than Error fail the test.
        try {
            ReadFile<YondelDatabase>(bytes);
        } catch (const Error&) {
        }
    }
}

} // namespace
} // namespace masterdata
