#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The standard alphabet, padded with "=", on one line.
std::string ToBase64(std::string_view bytes);
/// None when the text is anything else; white space in it doesn't count.
std::optional<std::string> FromBase64(std::string_view text);

} // namespace engine
