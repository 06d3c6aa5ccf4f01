/*
 * Encrypts and decrypts texts under a key derived from the deployment's password and salt. Both
 * directions share Transform, where a flag selects the direction: encryption turns its result into
 * Base64, decryption turns its input back into bytes first. A failure in any step ends in an
 * Error, and no partial output is returned.
 */
#include "core/platform/crypt.h"

#include "core/common.h"
#include "core/platform/deployment.h"

#include "engine/base64.h"

#include <openssl/evp.h>

namespace yondel {
namespace {

// The gate and the client derive the same key and initialization vector for every text.
constexpr int keyBytes = 32;
constexpr int vectorBytes = 16;
constexpr int rounds = 1000;

std::string Transform(std::string_view input, bool encrypt)
{
    const std::string password = Deployment::Get("tokenCipher.password");
    const std::string salt = Deployment::Get("tokenCipher.salt");
    // One derivation fills both parts: bytes 0 to 31 are the key, bytes 32 to 47 the
    // initialization vector.
    unsigned char derived[keyBytes + vectorBytes];
    // A missing password reads as an empty text and stops here, before any key is derived.
    const bool isDerived =
        !password.empty() && PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()),
                                 reinterpret_cast<const unsigned char*>(salt.data()), static_cast<int>(salt.size()),
                                 rounds, sizeof derived, derived) == 1;
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(
        EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes, so one block more than the input is enough: 12 bytes become 16,
    // and 16 become 32.
    std::string output(input.size() + vectorBytes, '\0');
    auto* out = reinterpret_cast<unsigned char*>(output.data());
    int length = 0;
    int rest = 0;
    // The order matters: the final step writes behind the `length` bytes of the update. When
    // decrypting, it fails if the input isn't made of whole blocks or its padding is wrong.
    const bool isDone =
        isDerived &&
        EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, derived, derived + keyBytes, encrypt) == 1 &&
        EVP_CipherUpdate(context.get(), out, &length, reinterpret_cast<const unsigned char*>(input.data()),
            static_cast<int>(input.size())) == 1 &&
        EVP_CipherFinal_ex(context.get(), out + length, &rest) == 1;
    if (!isDone)
        throw Error(ErrorKind::Format, "the tokenCipher of the deployment settings doesn't fit an encrypted text");
    output.resize(static_cast<std::size_t>(length + rest));
    return output;
}

} // namespace

std::string Crypt::EncryptString(std::string_view sourceString) { return ToBase64(Transform(sourceString, true)); }

std::string Crypt::DecryptString(std::string_view sourceString)
{
    const std::optional<std::string> bytes = FromBase64(sourceString);
    if (!bytes) throw Error(ErrorKind::Format, "an encrypted text is not valid Base64");
    return Transform(*bytes, false);
}

} // namespace yondel
