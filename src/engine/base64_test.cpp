/*
 * Checks both directions with zero, one and two padding characters and with bytes above 127, then
 * decoding with line breaks and the rejection of bad text.
 */
#include "engine/base64.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Base64, EncodesDecodesAndRejectsInvalidText)
{
    const struct {
        std::string bytes, text;
    } cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foob", "Zm9vYg=="}, {"\xFF\xFE\xFD", "//79"}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    EXPECT_EQ(FromBase64("Zm9v\r\nYg==\n"), "foob");
    // Covers incomplete groups, misplaced or surplus padding, text after padding, and a character
    // outside the alphabet.
    for (const char* wrong : {"Z", "Zg", "Zg=", "Zm9v=", "Z===", "Zg==Zg==", "Zg=a", "Zm9-", "Zg==="})
        EXPECT_FALSE(FromBase64(wrong)) << wrong;
}

} // namespace
} // namespace engine
