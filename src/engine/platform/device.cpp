/*
 * Cleans an address, lets only four schemes pass and hands the rest of the work to the system's
 * Open. The scheme is checked on the cleaned text, which is also the text that is opened.
 */
#include "engine/platform/device.h"

#include "engine/log.h"

#include <algorithm>

namespace engine {

namespace {
/// As browsers read it: without control characters and outer spaces, and with "%20" for every other space.
std::string Cleaned(std::string_view address)
{
    std::string clean;
    std::size_t spaces = 0;
    for (const char c : address) {
        if (c == ' ') ++spaces;
        if (static_cast<unsigned char>(c) <= ' ' || c == 0x7f) continue;
        // Spaces are held back until a visible character follows, so " a b " becomes "a%20b".
        for (; spaces > 0; --spaces)
            if (!clean.empty()) clean += "%20";
        clean += c;
    }
    return clean;
}
} // namespace

bool Device::OpenUrl(const std::string& given)
{
    const std::string address = Cleaned(given);
    constexpr std::string_view schemes[] = {"https", "http", "mailto", "market"};
    std::string scheme = address.substr(0, address.find(':'));
    std::ranges::transform(
        scheme, scheme.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
    // Without a colon, substr returns the whole address, so equal sizes mean that there is no
    // scheme.
    if (scheme.size() == address.size() || std::ranges::find(schemes, scheme) == std::end(schemes)) {
        Log(LogKind::Warning, "an address was not opened: no web page, mail or store page");
        return false;
    }
    if (HasBrowser()) return Open(address);
    onBrowserMissing();
    return false;
}

} // namespace engine
