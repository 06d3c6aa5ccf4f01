#pragma once
#include <string>
#include <string_view>

namespace yondel {

/// A shortened secret for the screen: different secrets can be told apart, but not used.
inline std::string Masked(std::string_view secret)
{
    constexpr std::size_t seen = 4, hidden = 12;
    if (secret.empty()) return {};
    return "****" + std::string(secret.size() >= seen + hidden ? secret.substr(secret.size() - seen) : "");
}

} // namespace yondel
