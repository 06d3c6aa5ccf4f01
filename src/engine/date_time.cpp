/*
 * Converts between instants in milliseconds and calendar dates in UTC, local time or Japan's, and
 * writes and reads dates by pattern. Text and Parse walk the pattern alike: a known field name
 * stands for a number of fixed width, any other character for itself. Parse relies on Exists,
 * which sends the date through Instant and back to see whether it changes.
 */
#include "engine/date_time.h"

#include "engine/text.h"

#include <algorithm>
#include <ctime>

namespace engine {
namespace {
// Japan keeps no summer time, so a fixed shift around the UTC functions is enough.
constexpr std::int64_t japanOffset = 9 * 3600;

struct PatternField {
    std::string_view name;
    int Calendar::* value;
};
constexpr PatternField patternFields[] = {
    {"yyyy", &Calendar::year},
    {"MM", &Calendar::month},
    {"dd", &Calendar::day},
    {"HH", &Calendar::hour},
    {"mm", &Calendar::minute},
    {"ss", &Calendar::second},
};
// Case matters: "MM" is the month and "mm" the minute.
const PatternField* FieldAt(std::string_view pattern)
{
    for (const PatternField& field : patternFields)
        if (pattern.starts_with(field.name)) return &field;
    return nullptr;
}
} // namespace

Calendar::Calendar(DateTime instant, Zone zone)
{
    // Division rounds towards zero, but the second must be rounded down: -1 ms gives 0 - 1 = -1,
    // which is 23:59:59 on the day before 1970, while -1000 ms has no remainder and stays -1.
    std::int64_t seconds = instant.milliseconds / 1000 - (instant.milliseconds % 1000 < 0 ? 1 : 0);
    if (zone == Zone::Japan) seconds += japanOffset;
    const std::time_t time = seconds;
    std::tm fields{};
    if (zone == Zone::Local)
        localtime_r(&time, &fields);
    else
        gmtime_r(&time, &fields);
    *this = {fields.tm_year + 1900, fields.tm_mon + 1, fields.tm_mday, fields.tm_hour, fields.tm_min, fields.tm_sec};
    // Must follow the assignment above, which resets dayOfWeek to its default.
    dayOfWeek = fields.tm_wday;
}

DateTime Calendar::Instant(Zone zone) const
{
    std::tm fields{};
    fields.tm_year = std::clamp(year, 0, 9999) - 1900; // peers may send any number
    // The lower bound keeps the subtraction from overflowing for the smallest int.
    fields.tm_mon = std::max(month, -9999) - 1;
    fields.tm_mday = day;
    fields.tm_hour = hour;
    fields.tm_min = minute;
    fields.tm_sec = second;
    // A negative value lets mktime work out whether summer time applies on that date.
    fields.tm_isdst = -1;
    std::int64_t seconds = zone == Zone::Local ? std::mktime(&fields) : timegm(&fields);
    if (zone == Zone::Japan) seconds -= japanOffset;
    return {seconds * 1000};
}

bool Calendar::Exists() const
{
    // Instant carries excess over, so 30 February 2020 comes back as 1 March and the comparison
    // fails.
    const Calendar real(Instant(Zone::Utc), Zone::Utc);
    return real.month == month && real.day == day && real.hour == hour && real.minute == minute &&
           real.second == second;
}

std::string Calendar::Text(std::string_view pattern) const
{
    std::string text;
    while (!pattern.empty()) {
        const PatternField* field = FieldAt(pattern);
        text += field ? Format(field->name == "yyyy" ? "{0:d4}" : "{0:d2}", this->*field->value)
                      : std::string(1, pattern.front());
        pattern.remove_prefix(field ? field->name.size() : 1);
    }
    return text;
}

// Fields that the pattern lacks keep their defaults: "13:05" read as "HH:mm" is 13:05:00 on 1
// January 1970.
std::optional<Calendar> Calendar::Parse(std::string_view text, std::string_view pattern)
{
    Calendar calendar;
    while (!pattern.empty()) {
        const PatternField* field = FieldAt(pattern);
        const std::size_t length = field ? field->name.size() : 1;
        // Widths are exact, so a month of one digit needs its leading zero.
        if (text.size() < length) return std::nullopt;
        if (field) {
            int value = 0;
            for (const char digit : text.substr(0, length)) {
                if (digit < '0' || digit > '9') return std::nullopt;
                value = value * 10 + (digit - '0');
            }
            calendar.*field->value = value;
        } else if (text.front() != pattern.front()) {
            return std::nullopt;
        }
        text.remove_prefix(length);
        pattern.remove_prefix(length);
    }
    if (!text.empty() || !calendar.Exists()) return std::nullopt;
    return Calendar(calendar.Instant(Zone::Utc), Zone::Utc); // computes the day of the week
}

} // namespace engine
