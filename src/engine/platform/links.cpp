/*
 * Filters links by length, characters and beginning, then gives them to the listener or, while
 * there is none, keeps the latest one for the next Listen.
 */
#include "engine/platform/links.h"

#include "engine/log.h"

#include <algorithm>
#include <utility>

namespace engine {

void Links::Listen(std::function<void(const std::string&)> newListener)
{
    listener = std::move(newListener);
    if (!listener || !kept) return;
    // Emptied before the call, so that a listener that calls Listen again doesn't get the link
    // twice.
    const std::string address = *std::exchange(kept, std::nullopt);
    listener(address);
}

void Links::Arrive(const std::string& address)
{
    const bool isPrintable = std::ranges::all_of(address, [](char c) { return c > ' ' && c < 0x7f; });
    const bool isOurs =
        std::ranges::any_of(accepted, [&](const std::string& start) { return address.starts_with(start); });
    if (address.size() > 2048 || !isPrintable || !isOurs) {
        Log(LogKind::Warning, "a link from outside was dropped");
    } else if (const auto current = listener) {
        current(address);
    } else {
        kept = address;
    }
}

} // namespace engine
