/*
 * Checks Json and the record conversion mostly by comparing whole dumped texts, which covers
 * order, number format and escaping at once. The record tests write a Setting, read it back and
 * write it again, then read a text with members missing or of the wrong kind.
 */
#include "engine/error.h"
#include "engine/json_record.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Json, DumpsTheParsedTextUnchangedAndReadsMissingValuesAsDefaults)
{
    // The first number fits just the unsigned alternative, and "b" before "a" shows that members
    // aren't sorted.
    const std::string text = R"({"b":18446744073709551615,"a":[-1,2.5,true,null],"t":"é\n\"","e":{},"f":[]})";
    const Json json = Json::Parse(text);
    EXPECT_EQ(json.Dump(), text);
    EXPECT_EQ(json["b"].Unsigned(), UINT64_MAX);
    // UINT64_MAX doesn't fit a signed number, so the default comes back.
    EXPECT_EQ(json["b"].Int(-7), -7);
    EXPECT_EQ(json["a"].Items()[1].Int(), 2);
    EXPECT_EQ(json["missing"]["deeper"].Text("none"), "none");
}

TEST(Json, AnErrorNamesTheParsedFile)
{
    // A trailing comma, text after the value, no text at all, and nesting far beyond the limit of
    // 200.
    for (const std::string& broken :
        {std::string("{\"a\":\n 1,}"), std::string("[1] 2"), std::string(""), std::string(100000, '[')}) {
        try {
            Json::Parse(broken, "window.json");
            // Reached when Parse didn't throw. The text is cut to 20 characters because one case
            // has 100000.
            ADD_FAILURE() << broken.substr(0, 20);
        } catch (const Error& error) {
            EXPECT_EQ(error.kind, ErrorKind::Format);
            EXPECT_NE(std::string(error.what()).find("window.json"), std::string::npos);
        }
    }
}

enum class Size { Small = 3, Large = 7 };
struct Word {
    std::string Message = "default";
    bool Active = false;
    void Fields(auto& f) { f("Message", Message), f("Active", Active); }
};
struct Setting {
    std::vector<Word> Words;
    Size size = Size::Small;
    float scale = 1;
    std::uint8_t small = 5;
    std::uint64_t code = 0;
    std::string bits;
    // Left out of Fields, so a 3 here can come just from AfterReading, which counts the characters
    // of "101".
    int read = 0;
    void Fields(auto& f)
    {
        f("Words", Words), f("size", size), f("scale", scale), f("small", small), f("code", code), f("bits", bits);
    }
    void BeforeWriting() { bits = "101"; }
    void AfterReading() { read = static_cast<int>(bits.size()); }
};

TEST(JsonRecord, RoundTripsAndKeepsDefaultsForMissingAndInvalidMembers)
{
    Setting setting{.Words = {{"hé", true}, {}}, .size = Size::Large, .scale = 0.1f, .code = UINT64_MAX};
    const std::string text = ToJson(setting).Dump();
    EXPECT_EQ(text, R"({"Words":[{"Message":"hé","Active":true},{"Message":"default","Active":false}],"size":7,)"
                    R"("scale":0.1,"small":5,"code":18446744073709551615,"bits":"101"})");
    const auto back = FromJson<Setting>(Json::Parse(text));
    EXPECT_EQ(ToJson(back).Dump(), text);
    EXPECT_EQ(back.read, 3);
    // The 5 is no record and becomes a default Word, 256 doesn't fit small, "x" is no number, and
    // "extra" is ignored.
    const auto odd =
        FromJson<Setting>(Json::Parse(R"({"Words":[{"Active":true},5],"small":256,"size":"x","extra":1})"));
    EXPECT_EQ(ToJson(odd).Dump(),
        R"({"Words":[{"Message":"default","Active":true},{"Message":"default","Active":false}],)"
        R"("size":3,"scale":1.0,"small":5,"code":0,"bits":"101"})");
}

} // namespace
} // namespace engine
