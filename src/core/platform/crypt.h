#pragma once
#include <string>
#include <string_view>

namespace yondel {

/// The cipher that the gate server uses for the tokens in its world list: AES-256-CBC, as Base64. The password and the
/// salt are the deployment's "tokenCipher.password" and "tokenCipher.salt", and must be the gate's.
namespace Crypt {
std::string EncryptString(std::string_view sourceString);
/// Throws when it isn't one of the gate's tokens; the text of the error says nothing about why.
std::string DecryptString(std::string_view sourceString);
} // namespace Crypt

} // namespace yondel
