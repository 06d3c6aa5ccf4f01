#pragma once
#include <string>
#include <string_view>

namespace yondel {

/// The cipher that the gate server uses for the tokens in its world list: AES-256-CBC, as Base64. The password and the
/// salt are the deployment's "tokenCipher.password" and "tokenCipher.salt", and must be the gate's.
namespace Crypt {
std::string EncryptString(std::string_view sourceString);
/// Throws when the text wasn't encrypted by the gate. The error doesn't say why.
std::string DecryptString(std::string_view sourceString);
} // namespace Crypt

} // namespace yondel
