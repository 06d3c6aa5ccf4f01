/*
 * Formats a moment in local time with the pattern that a fixed table holds for the game's region.
 * Format gets the same seven values for each pattern, which picks what it needs by index.
 */
#include "core/text/date_text.h"

#include "core/settings/game_settings_helper.h"

#include "engine/text.h"

#include <algorithm>

namespace yondel {

std::string DateText(DateTime date)
{
    // The patterns get: {0} year, {1} month, {2} day, {3} hour, {4} minute, {5} hour on a 12-hour clock, {6} "AM" or
    // "PM".
    struct Culture {
        std::string_view name, pattern, am, pm;
    };
    constexpr Culture cultures[] = {
        {"ja-JP", "{0}/{1:d2}/{2:d2} {3}:{4:d2}"}, {"en-US", "{1}/{2}/{0} {5}:{4:d2} {6}", "AM", "PM"},
        {"en-GB", "{2:d2}/{1:d2}/{0} {3:d2}:{4:d2}"}, {"ko-KR", "{0}-{1:d2}-{2:d2} {6} {5}:{4:d2}", "오전", "오후"},
        {"zh-TW", "{0}/{1}/{2} {6} {5:d2}:{4:d2}", "上午", "下午"}, {"zh-CN", "{0}/{1}/{2} {3}:{4:d2}"},
        {"", "{1:d2}/{2:d2}/{0} {3:d2}:{4:d2}"}, // all other regions
    };
    const std::string name = GameSettingsHelper::GameCultureCharacterSetting;
    // The entry with the empty name matches any region. It must stay last, so that it doesn't hide
    // others and the search always finds something to dereference.
    const Culture& culture =
        *std::ranges::find_if(cultures, [&](const Culture& one) { return one.name == name || one.name.empty(); });
    const Calendar shown(date, Zone::Local);
    // Hour 0 gives 11 % 12 + 1 = 12, and hour 13 gives 24 % 12 + 1 = 1.
    return Format(culture.pattern, shown.year, shown.month, shown.day, shown.hour, shown.minute,
        (shown.hour + 11) % 12 + 1, shown.hour < 12 ? culture.am : culture.pm);
}

} // namespace yondel
