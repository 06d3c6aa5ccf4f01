/*
 * Computes SHA-256 and MD5 through OpenSSL's one-call digest function and writes the result as
 * hexadecimal text; a failure throws instead of returning an empty string.
 */
#include "engine/digest.h"

#include "engine/error.h"

#include <openssl/evp.h>

namespace engine {
namespace {

std::string Digest(const EVP_MD* kind, std::string_view bytes)
{
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest, &length, kind, nullptr))
        throw Error(ErrorKind::None, "the digest can't be computed");
    std::string text;
    for (unsigned i = 0; i < length; ++i) {
        // The high half comes first: byte 0xa5 gives "a5".
        text += "0123456789abcdef"[digest[i] >> 4];
        text += "0123456789abcdef"[digest[i] & 15];
    }
    return text;
}

} // namespace

std::string Sha256Text(std::string_view bytes) { return Digest(EVP_sha256(), bytes); }
std::string Md5Text(std::string_view bytes) { return Digest(EVP_md5(), bytes); }

} // namespace engine
