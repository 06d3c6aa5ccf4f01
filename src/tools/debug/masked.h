#pragma once
#include <string>
#include <string_view>

namespace yondel {

/// A secret as the screen shows it: asterisks, and the last four characters if it is long.
inline std::string Masked(std::string_view secret)
{
    constexpr std::size_t seen = 4, hidden = 12;
    if (secret.empty()) return {};
    return "****" + std::string(secret.size() >= seen + hidden ? secret.substr(secret.size() - seen) : "");
}

} // namespace yondel
