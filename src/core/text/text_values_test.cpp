/*
 * Pins down how data fields and text commands are read, above all for empty, unreadable and
 * out-of-range input. The cases call the helpers directly, and the log test listens to the
 * engine's log to see what ReadingPlace adds.
 */
#include "core/text/string_parse_helper.h"
#include "core/text/text_analysis.h"

#include "engine/enum_names.h"
#include "engine/log.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {
using namespace StringParseHelper;

TEST(StringParseHelper, ReadsUnreadableNumbersAsZeroAndEmptyFieldsAsTheDefault)
{
    EXPECT_EQ(Read_int(""), 0);
    EXPECT_EQ(Read_int("abc"), 0);
    // One more than the largest 32-bit integer counts as unreadable; it neither wraps nor stops at
    // the limit.
    EXPECT_EQ(Read_int("2147483648"), 0);
    EXPECT_EQ(Read_int(" +12 "), 12);
    EXPECT_EQ(Read_byte("256"), 0);
    EXPECT_EQ(Read_ulong("18446744073709551615"), UINT64_MAX);
    EXPECT_EQ(Read_float("-1.5e2"), -150.0f);
    EXPECT_EQ(Read_uint("", 7), 7u);
    EXPECT_EQ(Read_uint("abc", 7), 0u) << "the default is for empty fields only";
    EXPECT_TRUE(Read_intbool("", true));
    // The field isn't empty, so the default doesn't apply: "abc" reads as 0, which is false.
    EXPECT_FALSE(Read_intbool("abc", true));
    EXPECT_TRUE(Read_intbool("2"));
    EXPECT_EQ(Read_Nullableint(""), std::nullopt);
    EXPECT_EQ(Read_Nullableint("abc"), 0);
    // Goes through ReadExactly, which keeps the failure as none, whereas ReadNullable above turns
    // it into 0.
    EXPECT_EQ(Read_Nullableshort("abc"), std::nullopt);
}

TEST(StringParseHelper, LogsTheFileAndLineOfAnUnreadableNumber)
{
    std::string logged;
    const int listener = AddLogListener([&](LogKind, std::string_view text) { logged += text; });
    Read_int("abc");
    // No ReadingPlace exists yet, so Complain stays silent.
    EXPECT_EQ(logged, "");
    ReadingPlace place("actions/12.txt");
    // The line count starts at 0, so the first NextLine makes it 1, as the expected entry shows.
    place.NextLine();
    Read_int("abc");
    EXPECT_EQ(logged, "actions/12.txt:1: unreadable number: abc");
    // The listener holds a reference to `logged` and must be gone before that string is.
    RemoveLogListener(listener);
}

TEST(StringParseHelper, ReadsDates)
{
    const auto text = [](std::optional<DateTime> date) {
        return date ? Calendar(*date, Zone::Utc).Text("yyyy-MM-dd HH:mm:ss") : "none";
    };
    EXPECT_EQ(text(Read_DateTime("")), "none");
    EXPECT_EQ(text(Read_DateTime("abc")), "1970-01-01 00:00:00");
    EXPECT_EQ(text(Read_DateTime("4102444800")), "2100-01-01 00:00:00");
    // The largest 64-bit number is clamped to the last day before it is turned into milliseconds.
    EXPECT_EQ(text(Read_DateTime("9223372036854775807")), "9999-12-31 00:00:00");
    EXPECT_EQ(Read_CSVDateTime("2020/1/5 9:30")->Text("yyyyMMddHHmmss"), "20200105093000");
    EXPECT_EQ(Read_CSVDateTime("2020-12-31T23:59:58")->Text("yyyyMMddHHmmss"), "20201231235958");
    // In order: no text, no number, a day that doesn't exist, too few pieces, and an hour that
    // doesn't exist.
    for (const char* wrong : {"", "soon", "2020/2/30", "2020/1", "2020/1/1 25:00"})
        EXPECT_FALSE(Read_CSVDateTime(wrong)) << wrong;
    EXPECT_THROW(Read_DateTimeExact("2020/01/01", "yyyyMMddHHmm"), Error);
}

enum class Light { Flat, Skybox };
constexpr EnumName<Light> lightNames[] = {{Light::Flat, "Flat"}, {Light::Skybox, "Skybox"}};
// Read_EnumFromString finds this overload through the namespace of Light, so it has to stand in
// the same namespace as the enumeration.
bool ReadName(std::string_view name, Light& light) { return FindName(lightNames, name, light); }

TEST(StringParseHelper, ReadsEscapedLineBreaksAndEnumNamesInAnyCase)
{
    EXPECT_EQ(Read_Text("a\\nb\\t"), "a\nb\\t");
    EXPECT_EQ(Read_EnumFromString("sKYBOX", Light::Flat), Light::Skybox);
    // The trailing space is not trimmed, so no name matches and the default is returned.
    EXPECT_EQ(Read_EnumFromString("Skybox ", Light::Flat), Light::Flat);
}

TEST(TextAnalysis, ReplacesCommandsInTextsAndParsesTheirArguments)
{
    // Appends uintValue, which is 0 here, directly to the word. That is why "$5" shows up as "$50"
    // in the expected text.
    const auto handler = [](std::string_view word, const TextAnalysis::OptionalArgs& args) {
        return "{" + std::string(word) + std::to_string(args.uintValue) + "}";
    };
    const struct {
        std::string text, expected;
    } cases[] = {
        {"", ""},
        {"a/b", "a/b"},
        {"Take </item_name$5> now", "Take {/item_name$50} now"},
        {"/x<y>", "{/x0}y"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(TextAnalysis::Analysis(text, {}, handler), expected);
    EXPECT_EQ(TextAnalysis::GetArgs("/item_name"), std::nullopt);
    EXPECT_EQ(TextAnalysis::GetArgs("/str$KEY$a$b"), "KEY");
    EXPECT_EQ(TextAnalysis::ParseArgs_int("/avatar_name$-3", 0), -3);
    // Unlike Read_uint, an unreadable argument gives the default, not 0.
    EXPECT_EQ(TextAnalysis::ParseArgs_uint("/npc_name$x", 4), 4u);
    // The braces come from the word itself and must not be taken for a placeholder.
    EXPECT_EQ(TextAnalysis::CreateAddWord("{1}", "[FF0000]", true), " [c][FF0000]{1}[-][/c] ");
}

} // namespace
} // namespace yondel
