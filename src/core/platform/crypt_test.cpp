/*
 * Checks the cipher against known results in both directions, its errors for damaged input and for
 * a missing password, and that the deployment settings keep secrets out of the log. The settings
 * are shared by the whole process, so each test parses its own.
 */
#include "core/common.h"
#include "core/platform/crypt.h"
#include "core/platform/deployment.h"

#include "engine/log.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

constexpr std::string_view madeUp = R"({"tokenCipher": {
    "password": "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZab", "salt": "abcd1あいうえおかきく"}})";

TEST(Crypt, EncryptsAndDecryptsLikeTheGateServer)
{
    Deployment::Parse(madeUp);
    // Encrypted by another implementation with the same password and salt.
    const std::pair<std::string, std::string> cases[] = {
        {"token-日本", "n16WRo96fwrcMf42WDtsgA=="}, {"", "UsmGIbX1PxkdECjiZC/d2w=="}};
    // Padding makes a whole block even of the empty text, so its encrypted form isn't empty.
    for (const auto& [plain, enciphered] : cases) {
        EXPECT_EQ(Crypt::EncryptString(plain), enciphered);
        EXPECT_EQ(Crypt::DecryptString(enciphered), plain);
    }
    // In order: no bytes at all, Base64 without its padding, a character outside the alphabet, 15
    // bytes instead of a whole block, and a whole block that doesn't decrypt to valid padding.
    for (const char* damaged :
        {"", "n16WRo96fwrcMf42WDtsgA", "n16WRo96fwrcMf42WDt*gA==", "n16WRo96fwrcMf42WDts", "AAAAAAAAAAAAAAAAAAAAAA=="})
        EXPECT_THROW(Crypt::DecryptString(damaged), Error) << damaged;
    Deployment::Parse("{}");
    EXPECT_THROW(Crypt::EncryptString("a"), Error) << "without a password";
}

TEST(Deployment, LogsNoSecrets)
{
    std::string logged;
    const int listener = AddLogListener([&](LogKind, std::string_view text) { logged += text; });
    // The missing comma makes the parser fail right beside the password, where an error text might
    // quote it.
    Deployment::Parse(R"({"tokenCipher": {"password": "s3cret" "salt"}})");
    Deployment::Load("/nowhere/deployment.json");
    RemoveLogListener(listener);
    EXPECT_NE(logged, "");
    EXPECT_EQ(logged.find("s3cret"), std::string::npos);
    EXPECT_EQ(Deployment::Get("tokenCipher.password"), "");
}

} // namespace
} // namespace yondel
