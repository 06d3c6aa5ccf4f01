#pragma once
#include "core/common.h"
#include "engine/component.h"
#include <functional>

namespace yondel {

/// Something that comes again each day or week, and that the player has not tried this time.
struct ContentReminder {
    std::string_view textKey;
    void (*goTo)();
};

namespace ContentReminders {

/// Asks the server what he has tried, and tells of what is due, for as long as the owner is active. The device
/// remembers when each is due again.
void Start(Component& owner, const std::function<void(const ContentReminder&)>& tell);

// Times of the servers; days begin in their zone.
/// The next beginning of this hour on this day of the week, of which Sunday is 0.
std::uint64_t FindNextDate(std::uint64_t now, int weekday, int hour);
std::uint64_t FindNextDay(std::uint64_t now);

} // namespace ContentReminders

} // namespace yondel
