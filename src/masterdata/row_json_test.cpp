/*
 * Checks the conversion from JSON by writing binary files and reading them back, and checks that
 * wrong input is refused with the path of the wrong member.
 */
#include "masterdata/row_json.h"

#include "engine/error.h"
#include "masterdata/reader.h"

#include <gtest/gtest.h>

namespace masterdata {
namespace {

using engine::Json;

TEST(MasterDataAsText, IsConvertedToFilesThatTheClientReads)
{
    // MobTable is written as a list of keys and values, the other tables as objects by key. The
    // "7" of StringTable has to stay text, while the "3" of MapFlagTable has to become a number.
    const Json text = Json::Parse(R"({
        "GameSettings": { "BENCHMARK_ENABLED": ["0"] },
        "MobTable": [ { "key": 5, "value": { "code": 5, "name": "Wolf" } } ],
        "CharacterTable": { "60102000203": { "code": 60102000203, "gender": 2 } },
        "StringTable": { "DIC_OK": "はい", "7": "seven" },
        "PartialData": { "MapFlagTable": { "3": [ { "flagIndex": 4 } ] } } })");
    const auto database = ReadFile<YondelDatabase>(FileFromJson<YondelDatabase>(text));
    EXPECT_EQ(database->GameSettings.Find("BENCHMARK_ENABLED")->front(), "0");
    EXPECT_EQ(database->MobTable.Find(5)->name, "Wolf");
    EXPECT_EQ(database->CharacterTable.Find(60102000203)->gender, GENDER(2));
    EXPECT_EQ(*database->StringTable.Find("DIC_OK"), "はい");
    EXPECT_EQ(*database->StringTable.Find("7"), "seven");
    EXPECT_EQ(database->PartialData->MapFlagTable.Find(3)->size(), 1u);

    using Texts = Table<std::string_view, std::string_view>;
    // A table as the root has no member name of its own, so FileFromJson wraps it in "content".
    EXPECT_EQ(*ReadFile<Texts>(FileFromJson<Texts>(Json::Parse(R"({"A": "b"})")))->Find("A"), "b");
}

TEST(MasterDataAsText, ErrorsNameTheInvalidMember)
{
    // One mistake each: a misspelt member, a text, a negative number and a fraction as code, a key
    // that is no number, a number for a table, a list for the root and an unknown enumeration
    // name.
    for (const char* wrong :
        {R"({"MobTabel": {}})", R"({"MobTable": {"5": {"code": "x"}}})", R"({"MobTable": {"5": {"code": -1}}})",
            R"({"MobTable": {"5": {"code": 0.5}}})", R"({"MobTable": {"x": {}}})", R"({"MobTable": 3})", R"([])",
            R"({"CharacterTable": {"1": {"gender": "MALLE"}}})"})
        EXPECT_THROW(FileFromJson<YondelDatabase>(Json::Parse(wrong)), engine::Error) << wrong;
    const auto complaint = [](const char* text) {
        try {
            FileFromJson<YondelDatabase>(Json::Parse(text));
            return std::string();
        } catch (const engine::Error& error) {
            return std::string(error.what());
        }
    };
    EXPECT_EQ(complaint(R"({"MobTable": {"5": {"name": 3}}})"), "master data.MobTable[5].name: a text is expected");
    // The equal keys aren't neighbours, so comparing with the previous key alone would miss them.
    for (const char* twice :
        {R"({"MobTable": {"5": {}, "6": {}, "5": {}}})", R"({"MobTable": [{"key": 5}, {"key": 6}, {"key": 5}]})"})
        EXPECT_NE(complaint(twice).find("the key 5 occurs twice"), std::string::npos) << complaint(twice);
}

} // namespace
} // namespace masterdata
