#pragma once
#include <string>
#include <string_view>

namespace yondel {

/// A secret as a screen may show it: two of them can be told apart, and neither can be used.
inline std::string Masked(std::string_view secret)
{
    constexpr std::size_t seen = 4, hidden = 12;
    if (secret.empty()) return {};
    return "****" + std::string(secret.size() >= seen + hidden ? secret.substr(secret.size() - seen) : "");
}

} // namespace yondel
