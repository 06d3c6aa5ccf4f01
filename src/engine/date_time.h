#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The time between two instants.
struct TimeSpan {
    std::int64_t milliseconds = 0;

    constexpr double TotalSeconds() const { return static_cast<double>(milliseconds) / 1000; }
    constexpr double TotalMinutes() const { return TotalSeconds() / 60; }
    constexpr double TotalHours() const { return TotalSeconds() / 3600; }
    constexpr double TotalDays() const { return TotalSeconds() / 86400; }
    // The parts that a countdown shows: whole days, and the remaining hours, minutes and seconds.
    constexpr std::int64_t Days() const { return milliseconds / 86'400'000; }
    constexpr int Hours() const { return static_cast<int>(milliseconds / 3'600'000 % 24); }
    constexpr int Minutes() const { return static_cast<int>(milliseconds / 60'000 % 60); }
    constexpr int Seconds() const { return static_cast<int>(milliseconds / 1000 % 60); }

    friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;
    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.milliseconds + b.milliseconds}; }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.milliseconds - b.milliseconds}; }
};

/// An instant, independent of time zones. Calendar converts it to the date and time of a zone.
struct DateTime {
    std::int64_t milliseconds = 0; // since 1970-01-01 00:00 UTC

    friend constexpr auto operator<=>(DateTime, DateTime) = default;
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return {a.milliseconds - b.milliseconds}; }
    friend constexpr DateTime operator+(DateTime a, TimeSpan b) { return {a.milliseconds + b.milliseconds}; }
    friend constexpr DateTime operator-(DateTime a, TimeSpan b) { return {a.milliseconds - b.milliseconds}; }
};

enum class Zone { Utc, Local, Japan };

/// A date and time as the clocks of a time zone show them.
struct Calendar {
    int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    int dayOfWeek = 4; // 0 is Sunday; ignored by Instant

    Calendar() = default;
    Calendar(int year, int month, int day, int hour = 0, int minute = 0, int second = 0)
        : year(year), month(month), day(day), hour(hour), minute(minute), second(second)
    {
    }
    Calendar(DateTime instant, Zone zone);
    /// Days and hours beyond their range count on into the next month or day.
    DateTime Instant(Zone zone) const;

    /// Whether these numbers are a real date and time.
    bool Exists() const;

    /// Writes the date and time in this pattern: "yyyy/MM/dd HH:mm:ss", or a part of it in any order.
    std::string Text(std::string_view pattern) const;
    /// None when the text doesn't fit the pattern or names no real date.
    static std::optional<Calendar> Parse(std::string_view text, std::string_view pattern);
};

} // namespace engine
