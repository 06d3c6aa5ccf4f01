#pragma once
#include <charconv>
#include <cmath>
#include <cstdint>
#include <limits>
#include <optional>
#include <string_view>
#include <type_traits>

namespace engine {

/// Drops the fraction; what the type can't hold becomes its nearest value, not-a-number becomes 0.
template <class To> constexpr To TruncateTo(double value)
{
    if (value != value) return To{};
    if (value <= static_cast<double>(std::numeric_limits<To>::min())) return std::numeric_limits<To>::min();
    if (value >= static_cast<double>(std::numeric_limits<To>::max())) return std::numeric_limits<To>::max();
    return static_cast<To>(value);
}

/// Rounds to the nearest whole number; halves go to the even one.
inline double RoundHalfEven(double value)
{
    const double rounded = std::round(value);
    return std::fabs(value - std::trunc(value)) == 0.5 ? 2.0 * std::round(value / 2.0) : rounded;
}

/// The whole part of a computed value. A value that a rounding error has put just below a whole number counts as that
/// number.
template <class To> To WholePart(float value) { return TruncateTo<To>(RoundHalfEven(double{value} * 100000) / 100000); }

constexpr std::uint32_t Bit(int number) { return 1u << (static_cast<unsigned>(number) & 31u); }

/// The whole text as a number: white space around it and one sign are allowed, anything else is none.
template <class T> std::optional<T> Parse(std::string_view text)
{
    constexpr std::string_view space = " \t\r\n\v\f";
    const auto first = text.find_first_not_of(space);
    if (first == std::string_view::npos) return std::nullopt;
    text = text.substr(first, text.find_last_not_of(space) - first + 1);
    if (text.front() == '+') {
        text.remove_prefix(1);
        if (!text.empty() && text.front() == '-') return std::nullopt;
    }
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;
    return value;
}

} // namespace engine
