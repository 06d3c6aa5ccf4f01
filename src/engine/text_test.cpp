/*
 * Checks UTF-16 counting and cutting, the repair of invalid UTF-8, and number formatting through
 * the public functions, the last two with tables of inputs and expected results.
 */
#include "engine/text.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Text, CountsAndCutsByUtf16Units)
{
    // The characters take 1, 1, 1, 2 and 1 UTF-16 units but 1, 2, 3, 4 and 1 bytes, so counting
    // bytes by mistake would show.
    const std::string text = "aé猫😀b";
    EXPECT_EQ(Utf16Length(text), 6u);
    EXPECT_EQ(Utf16Cut(text, 3), "aé猫");
    EXPECT_EQ(Utf16Cut(text, 4), "aé猫") << "a character that doesn't fit is left out as a whole";
    EXPECT_EQ(Utf16Cut(text, 5), "aé猫😀");
    EXPECT_EQ(Utf16Cut(text, 99), text);
}

TEST(Text, ReplacesInvalidUtf8)
{
    const std::string bad = "\uFFFD";
    // The rows that start with 猫 and go on with ED or E0 have the bit pattern of two three-byte
    // characters. Only the check for those two lead bytes keeps them off the quick path for valid
    // text.
    const struct {
        std::string bytes, text;
    } cases[] = {
        {"ok é猫😀", "ok é猫😀"},
        {"\xC3", bad},                     // cut off
        {"\xE7\x8C|", bad + "|"},          // cut off in the middle of a text
        {"\xC0\xAF", bad + bad},           // an overlong form of a slash
        {"\xED\xA0\x80", bad + bad + bad}, // half a surrogate pair
        {"猫\xED\xA0\x80猫猫", "猫" + bad + bad + bad + "猫猫"},
        {"猫\xE0\x80\x80猫猫", "猫" + bad + bad + bad + "猫猫"},
        {"\xF5\x80", bad + bad},
        {"\xF4\x90\x80\x80", bad + bad + bad + bad},
    };
    for (const auto& [bytes, text] : cases) EXPECT_EQ(ValidText(bytes), text);
}

TEST(Text, FormatFillsInPlaceholdersAndFormatsNumbers)
{
    // The rows also cover the edges: halves that round up, a minus that vanishes with -0.2,
    // INT64_MIN, and placeholders that stay because no argument fits.
    const struct {
        std::string result, expected;
    } cases[] = {
        {Format("{1} of {0}", 7, "Bob"), "Bob of 7"},
        {Format("{0:d3}/{0:D1}/{1:d2}", 7, -5), "007/7/-05"},
        {Format("{0:#,0} {0:N0} {1:#,0}", 1234567, -999), "1,234,567 1,234,567 -999"},
        {Format("{0:f1} {0:0.00} {0:0.##} {1:n1}", 2.5, 1234.56f), "2.5 2.50 2.5 1,234.6"},
        {Format("{0:f0} {1:f1} {2:f0}", 0.5, 0.25, -0.2), "1 0.3 0"},
        {Format("{0} {1} {2}", 0.1f, 0.1, INT64_MIN), "0.1 0.1 -9223372036854775808"},
        {Format("{0} {1} {2} {3}", 100000.0f, 0.0001, 0.0, 20'000'000.0), "100000 0.0001 0 20000000"},
        {Format("{0} {1} {2}", 1.1f + 1.1f + 1.1f, 8.1f + 2.3f, 0.1 + 0.2), "3.3 10.4 0.3"},
        {Format("{0:00}:{1:00}", 5, std::uint64_t{12}), "05:12"},
        {Format("{{0}} {3} {x} {", 1), "{0} {3} {x} {"},
    };
    for (const auto& [result, expected] : cases) EXPECT_EQ(result, expected);
}

} // namespace
} // namespace engine
