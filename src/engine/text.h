#pragma once
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

constexpr char32_t replacementCharacter = 0xFFFD;

/// Removes the first character of a text that isn't empty and returns it. Invalid UTF-8 reads as the replacement
/// character.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);
/// A text from outside, with invalid UTF-8 replaced by the replacement character.
std::string ValidText(std::string_view bytes);

/// The length as the servers and the input fields count it: in UTF-16 units.
std::size_t Utf16Length(std::string_view text);
/// The longest beginning of the text that takes at most this many UTF-16 units.
std::string_view Utf16Cut(std::string_view text, std::size_t units);

/// The pieces between these characters, empty ones included; at least one.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators);
std::string Replace(std::string_view text, std::string_view what, std::string_view with);
/// Compares names in data: only the letters a to z have a case.
bool EqualIgnoringCase(std::string_view a, std::string_view b);

/// A number or text that goes into a pattern.
class FormatArgument {
public:
    template <std::integral T> FormatArgument(T value)
        : kind(std::is_signed_v<T> ? Kind::Signed : Kind::Unsigned), whole(static_cast<std::uint64_t>(value))
    {
    }
    FormatArgument(float value) : kind(Kind::Float), real(value) {}
    FormatArgument(double value) : kind(Kind::Double), real(value) {}
    FormatArgument(const char* value) : kind(Kind::Text), text(value) {}
    FormatArgument(std::string_view value) : kind(Kind::Text), text(value) {}
    FormatArgument(const std::string& value) : kind(Kind::Text), text(value) {}

private:
    friend std::string FormatAll(std::string_view pattern, const FormatArgument* arguments, std::size_t count);
    std::string Write(std::string_view style) const;
    enum class Kind { Signed, Unsigned, Float, Double, Text } kind;
    std::uint64_t whole = 0;
    double real = 0;
    std::string_view text;
};
std::string FormatAll(std::string_view pattern, const FormatArgument* arguments, std::size_t count);

/// Fills in a text of the string table: {0} is the first argument, {0:d3} has at least 3 digits, {0:f1} one decimal,
/// {0:#,0} and {0:n0} separate the thousands. A placeholder without an argument stays as it is.
template <class... A> std::string Format(std::string_view pattern, const A&... arguments)
{
    const FormatArgument all[] = {FormatArgument(arguments)..., FormatArgument(0)};
    return FormatAll(pattern, all, sizeof...(A));
}

} // namespace engine
