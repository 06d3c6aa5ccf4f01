/*
 * Turns fields of data files into dates and display text. The number work is left to the templates
 * of the header, so an unreadable time goes through Read_long and becomes 0, while the calendar
 * readers answer with none or an exception.
 */
#include "core/text/string_parse_helper.h"

#include "engine/text.h"

#include <algorithm>

namespace yondel::StringParseHelper {

std::optional<DateTime> Read_DateTime(std::string_view line)
{
    if (line.empty()) return std::nullopt;
    // The limit is in seconds and applies before the multiplication by 1000, which could otherwise
    // overflow for a huge field.
    const std::int64_t latest = Calendar(9999, 12, 31).Instant(Zone::Utc).milliseconds / 1000;
    return DateTime{std::clamp(Read_long(line), -latest, latest) * 1000};
}

std::optional<Calendar> Read_CSVDateTime(std::string_view line)
{
    int numbers[6]{1970, 1, 1};
    const auto pieces = Split(line, "/- T:");
    // Four pieces would be an hour without minutes. With three, the time stays at the zeros of
    // `numbers`.
    if (pieces.size() != 3 && pieces.size() != 5 && pieces.size() != 6) return std::nullopt;
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        const auto number = Parse<int>(pieces[i]);
        if (!number) return std::nullopt;
        numbers[i] = *number;
    }
    const Calendar calendar(numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5]);
    return calendar.Exists() ? std::optional(calendar) : std::nullopt;
}

Calendar Read_DateTimeExact(std::string_view line, std::string_view format)
{
    if (const auto calendar = Calendar::Parse(line, format)) return *calendar;
    throw Error(ErrorKind::Format, Format("'{0}' is not a date in the format {1}", line, format));
}

std::string Read_Text(std::string_view line) { return Replace(line, "\\n", "\n"); }

} // namespace yondel::StringParseHelper
