#pragma once
#include <string>
#include <string_view>

namespace engine {

/// The SHA-256 of the bytes, in lower-case hexadecimal digits.
std::string Sha256Text(std::string_view bytes);
/// The MD5, only for comparing with checksums that others have computed. It is not secure.
std::string Md5Text(std::string_view bytes);

} // namespace engine
