#include "engine/platform/device.h"

#include "engine/log.h"

#include <algorithm>

namespace engine {

bool Device::OpenUrl(const std::string& address)
{
    constexpr std::string_view schemes[] = {"https", "http", "mailto", "market"};
    std::string scheme = address.substr(0, address.find(':'));
    std::ranges::transform(
        scheme, scheme.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
    const bool isClean =
        std::ranges::none_of(address, [](char c) { return static_cast<unsigned char>(c) <= ' ' || c == 0x7f; });
    if (scheme.size() == address.size() || !isClean || std::ranges::find(schemes, scheme) == std::end(schemes)) {
        Log(LogKind::Warning, "an address was not opened: no web page, mail or store page");
        return false;
    }
    if (HasBrowser()) return Open(address);
    onBrowserMissing();
    return false;
}

} // namespace engine
