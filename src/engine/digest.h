#pragma once
#include <string>
#include <string_view>

namespace engine {

/// In lower-case hexadecimal digits.
std::string Sha256Text(std::string_view bytes);
/// Only to compare with what others have computed; it protects nothing.
std::string Md5Text(std::string_view bytes);

} // namespace engine
