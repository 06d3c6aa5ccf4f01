/*
 * Checks YaJson against fixed texts in both directions, and Zipper by round trips and by archives
 * damaged on purpose. The tables run in loops that print the input or the name of the case on
 * failure.
 */
#include "core/text/ya_json.h"
#include "core/text/zipper.h"

#include "engine/base64.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using namespace std::string_literals;

YaJson::Bytes Bytes(std::string_view bytes) { return {bytes.begin(), bytes.end()}; }

TEST(YaJson, DecodesOneValueAndReturnsTheRest)
{
    // The numbers mark the borders between kinds. 18446744073709551615 is the largest unsigned
    // 64-bit value, and one more turns into a double. An exponent counts only after a fraction, so
    // "1e5" yields 1 and leaves "e5".
    const struct {
        std::string text;
        decltype(YaJson::Value::data) value;
        std::string rest;
    } cases[] = {
        {" 42", std::int64_t{42}, ""},
        {"+7,", std::int64_t{7}, ","},
        {"18446744073709551615", UINT64_MAX, ""},
        {"18446744073709551616", 18446744073709551616.0, ""},
        {"1.5e3", 1500.0, ""},
        {"1.5e", 1.5, "e"},
        {"1e5", std::int64_t{1}, "e5"},
        {"truex", true, "x"},
        {"null", {}, ""},
        {"\"a\\x00\\u00e9\\ud83d\\ude00\\n\"]", Bytes("a\0é😀\n"s), "]"},
    };
    for (const auto& [text, value, rest] : cases) {
        const auto [decoded, left] = YaJson::Decode(text);
        // Equal encodings show equal values. The index check below adds the kind, so that an
        // integer can't pass for a double.
        EXPECT_EQ(YaJson::EncodeValue(decoded), YaJson::EncodeValue({value})) << text;
        EXPECT_EQ(decoded.data.index(), value.index()) << text;
        EXPECT_EQ(left, rest) << text;
    }
    EXPECT_EQ(YaJson::Encode(YaJson::Decode(" [ 1 , [] , [ null ] ] ").first), "[1,[],[null]]");
    // The 100,000 open brackets check that deep nesting ends in an Error and not in a stack
    // overflow.
    for (const std::string& wrong : {""s, "  "s, "{}"s, "[1 2]"s, "[1"s, "[1,]"s, "\"a"s, "\"\\q\""s, "\"\\x0\""s,
             "\"\\ud83d\""s, std::string(100000, '[')})
        EXPECT_THROW(YaJson::Decode(wrong), Error) << wrong.substr(0, 9);
}

TEST(YaJson, EncodesValues)
{
    // Text keeps control characters and é as they are and escapes the quote, whereas Bytes are
    // written as \x escapes here.
    const YaJson::Value list{YaJson::Array{{std::int64_t{1}}, {"a\"/\x01é"s}, {true}, {}, {Bytes("\0\xFF"s)}}};
    EXPECT_EQ(YaJson::Encode(list), "[1,\"a\\\"/\x01é\",true,null,\"\\x00\\xff\"]");
    EXPECT_EQ(YaJson::Encode({YaJson::Object{{{"k"s}, {2.5}}}}), "{\"k\":2.5}");
    // Encode refuses a bare number at the top, though EncodeValue accepts one, as the decoding
    // test shows.
    EXPECT_THROW(YaJson::Encode({2.5}), Error);
    EXPECT_EQ(YaJson::ToUTF8(0x7FFFFFFF), "\xFD\xBF\xBF\xBF\xBF\xBF");
    EXPECT_EQ(YaJson::BitRange(0xABCD, 4, 8), 0xBCu);
}

TEST(Zipper, PacksTextsAndDetectsDamage)
{
    for (const std::string& text : {""s, "{\"a\":1}"s, std::string(1'000'000, 'x')})
        EXPECT_EQ(Zipper::UnzipString(Zipper::ZipString(text)), text);
    // Each character outside ASCII comes back as one question mark.
    EXPECT_EQ(Zipper::UnzipString(Zipper::ZipString("caf\u00e9 \u4e0d\u660e")), "caf? ??");
    // The cases below treat the first four bytes as the length, low byte first. Replacing the
    // first one announces 2 or 9 bytes for the 5 of "hello".
    const std::string good = *FromBase64(Zipper::ZipString("hello"));
    const struct {
        const char* what;
        std::string bytes;
    } cases[] = {
        {"cut", good.substr(0, good.size() - 5)},
        {"header only", good.substr(0, 4)},
        {"longer than announced", "\x02"s + good.substr(1)},
        {"shorter than announced", "\x09"s + good.substr(1)},
        {"negative length", "\xFF\xFF\xFF\xFF"s + good.substr(4)},
        {"altered", good.substr(0, 12) + "!" + good.substr(13)},
    };
    for (const auto& [what, bytes] : cases) EXPECT_THROW(Zipper::UnzipString(ToBase64(bytes)), Error) << what;
    EXPECT_THROW(Zipper::UnzipString("***"), Error);
}

} // namespace
} // namespace yondel
