#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Uses the standard alphabet, padded with "=", on one line.
std::string ToBase64(std::string_view bytes);
/// None when the text isn't valid. White space is ignored.
std::optional<std::string> FromBase64(std::string_view text);

} // namespace engine
