#pragma once
#include "core/common.h"
#include "engine/component.h"
#include <functional>

namespace yondel {

/// Content of which the yondel's guide reminds the player, and the way there.
struct ContentReminder {
    std::string_view textKey;
    void (*goTo)();
};

namespace ContentReminders {

/// While the owner is active, asks the server what the player has tried, and calls `tell` for content that is due. The
/// device stores when each reminder is due again.
void Start(Component& owner, const std::function<void(const ContentReminder&)>& tell);

// Both functions take and return server times; days begin in the servers' time zone.
/// The next time that it is `hour` o'clock on this weekday; Sunday is 0.
std::uint64_t FindNextDate(std::uint64_t now, int weekday, int hour);
std::uint64_t FindNextDay(std::uint64_t now);

} // namespace ContentReminders

} // namespace yondel
