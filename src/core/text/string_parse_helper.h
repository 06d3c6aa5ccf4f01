#pragma once
#include "core/common.h"
#include "core/text/reading_place.h"

#include "engine/date_time.h"
#include "engine/numbers.h"

namespace yondel {

/// Converts fields of data files. An empty field results in the default. For most types an unreadable field results in
/// 0 and, where a ReadingPlace names the file, in a log entry.
namespace StringParseHelper {

template <class T> std::optional<T> ReadExactly(std::string_view line)
{
    if (line.empty()) return std::nullopt;
    const std::optional<T> value = Parse<T>(line);
    if (!value) ReadingPlace::Complain("unreadable number", line);
    return value;
}
template <class T> T Read(std::string_view line, T defaultValue = {})
{
    return line.empty() ? defaultValue : ReadExactly<T>(line).value_or(T{});
}
template <class T> std::optional<T> ReadNullable(std::string_view line)
{
    return line.empty() ? std::nullopt : std::optional<T>(Read<T>(line));
}

inline std::uint8_t Read_byte(std::string_view line) { return Read<std::uint8_t>(line); }
inline std::int16_t Read_short(std::string_view line) { return Read<std::int16_t>(line); }
inline std::uint16_t Read_ushort(std::string_view line) { return Read<std::uint16_t>(line); }
inline std::int32_t Read_int(std::string_view line) { return Read<std::int32_t>(line); }
inline std::uint32_t Read_uint(std::string_view line, std::uint32_t defaultValue = 0)
{
    return Read(line, defaultValue);
}
inline std::int64_t Read_long(std::string_view line) { return Read<std::int64_t>(line); }
inline std::uint64_t Read_ulong(std::string_view line) { return Read<std::uint64_t>(line); }
inline float Read_float(std::string_view line) { return Read<float>(line); }
inline double Read_double(std::string_view line) { return Read<double>(line); }
inline bool Read_intbool(std::string_view line, bool defaultValue = false)
{
    return line.empty() ? defaultValue : Read_int(line) != 0;
}

// For these two types an unreadable field results in none, for the others in 0.
inline std::optional<std::uint8_t> Read_Nullablebyte(std::string_view line) { return ReadExactly<std::uint8_t>(line); }
inline std::optional<std::int16_t> Read_Nullableshort(std::string_view line) { return ReadExactly<std::int16_t>(line); }
inline std::optional<std::int32_t> Read_Nullableint(std::string_view line) { return ReadNullable<std::int32_t>(line); }
inline std::optional<std::uint32_t> Read_Nullableuint(std::string_view line)
{
    return ReadNullable<std::uint32_t>(line);
}
inline std::optional<std::int64_t> Read_Nullablelong(std::string_view line) { return ReadNullable<std::int64_t>(line); }
inline std::optional<std::uint64_t> Read_Nullableulong(std::string_view line)
{
    return ReadNullable<std::uint64_t>(line);
}
inline std::optional<float> Read_Nullablefloat(std::string_view line) { return ReadNullable<float>(line); }
inline std::optional<bool> Read_Nullableintbool(std::string_view line)
{
    return line.empty() ? std::nullopt : std::optional(Read_int(line) != 0);
}

/// Reads a time in Unix seconds.
std::optional<DateTime> Read_DateTime(std::string_view line);
/// A date as in "2020/1/5 9:30", with "-" or "/", with or without the time.
std::optional<Calendar> Read_CSVDateTime(std::string_view line);
/// Throws when the text doesn't have this format.
Calendar Read_DateTimeExact(std::string_view line, std::string_view format);
/// Turns each "\n" that is written as two characters into a line break.
std::string Read_Text(std::string_view line);

/// Finds the enumeration's member with this name, as ReadName knows it. Ignores upper and lower case.
template <class T> T Read_EnumFromString(std::string_view value, T defaultValue)
{
    T member{};
    return !value.empty() && ReadName(value, member) ? member : defaultValue;
}

} // namespace StringParseHelper
} // namespace yondel
