/*
 * Reads and writes UTF-8 character by character, measures and cuts it in UTF-16 units, and fills
 * numbers into patterns. Code that needs whole characters walks a string_view with TakeCharacter,
 * which shortens the view as it reads; splitting, replacing and comparing work on plain bytes.
 * FormatAll finds the placeholders and hands the part after the colon to FormatArgument::Write.
 * That turns a number into unsigned decimal digits, which NumberStyle then pads, trims and groups
 * before it puts the sign back.
 */
#include "engine/text.h"

#include "engine/numbers.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstdio>
#include <cstring>

namespace engine {

char32_t TakeCharacter(std::string_view& text)
{
    const auto first = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    if (first < 0x80) return first;
    // Two-byte forms start at C2; F4 is the last lead byte that stays within Unicode.
    const int following = first < 0xC2 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : first < 0xF5 ? 3 : 0;
    // Only the lead byte is gone by now, so each stray byte after it is read again and gets a
    // replacement character of its own.
    if (following == 0) return replacementCharacter;
    // The mask keeps the payload of the lead byte: 5, 4 or 3 bits. For E7 8C AB it leaves 7, and
    // the loop makes 0x1CC and then 0x732B of it.
    char32_t character = first & (0x3F >> following);
    for (int i = 0; i < following; ++i) {
        // At the end of the text the 0 fails the continuation test below, so a character that is
        // cut off reads as invalid.
        const unsigned next = text.empty() ? 0 : static_cast<unsigned char>(text.front());
        // The first continuation byte decides whether a form is overlong (after E0 and F0), a
        // surrogate (after ED) or beyond 10FFFF (after F4).
        const bool tooLow = i == 0 && ((first == 0xE0 && next < 0xA0) || (first == 0xF0 && next < 0x90));
        const bool tooHigh = i == 0 && ((first == 0xED && next > 0x9F) || (first == 0xF4 && next > 0x8F));
        // The offending byte stays in the text, because it may start the next character: E7 8C
        // followed by "|" gives one replacement character and then the "|".
        if ((next & 0xC0) != 0x80 || tooLow || tooHigh) return replacementCharacter;
        character = character << 6 | (next & 0x3F);
        text.remove_prefix(1);
    }
    return character;
}

void AppendCharacter(std::string& text, char32_t character)
{
    // Surrogates and values beyond Unicode have no valid UTF-8 form, so they are swapped before
    // any byte is written.
    if (character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) character = replacementCharacter;
    if (character < 0x80) {
        text += static_cast<char>(character);
        return;
    }
    const int following = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    // The shift yields the lead marks C0, E0 or F0. For U+00E9 that is C0 | 3 = C3, and the loop
    // adds 80 | 29 = A9.
    text += static_cast<char>((0xFF << (7 - following) & 0xFF) | character >> (6 * following));
    for (int i = following - 1; i >= 0; --i) text += static_cast<char>(0x80 | (character >> (6 * i) & 0x3F));
}

static bool IsValidText(std::string_view text)
{
    // Most texts are runs of one-byte characters or of three-byte ones, so eight of the former or two of the latter are
    // checked at once.
    using Eight = std::array<unsigned char, 8>;
    constexpr auto highBits = std::bit_cast<std::uint64_t>(Eight{128, 128, 128, 128, 128, 128, 128, 128});
    constexpr auto kinds = std::bit_cast<std::uint64_t>(Eight{0xF0, 0xC0, 0xC0, 0xF0, 0xC0, 0xC0});
    constexpr auto twoOfThree = std::bit_cast<std::uint64_t>(Eight{0xE0, 0x80, 0x80, 0xE0, 0x80, 0x80});
    // After E0 and ED only a part of the usual second bytes is valid.
    constexpr auto isPlain = [](char first) { return 0xDFFE >> (first & 15) & 1; };
    while (!text.empty()) {
        // Starting from the high bits makes both quick tests fail when fewer than 6 bytes are
        // left. With 6 or 7 the last two bytes keep their high bit, so 8 bytes are never removed
        // from a shorter text.
        std::uint64_t eight = highBits;
        if (text.size() >= 8)
            std::memcpy(&eight, text.data(), 8);
        else if (text.size() >= 6)
            std::memcpy(&eight, text.data(), 6);
        if ((eight & highBits) == 0)
            text.remove_prefix(8);
        else if ((eight & kinds) == twoOfThree && (isPlain(text[0]) & isPlain(text[3])) != 0)
            text.remove_prefix(6);
        else if (static_cast<signed char>(text[0]) >= 0)
            text.remove_prefix(1);
        else {
            std::string_view rest = text; // a copy, so that `text` itself stays in registers
            // A correctly written U+FFFD can end up here too. ValidText then takes its slow path
            // and rebuilds the same bytes, so only time is lost.
            if (TakeCharacter(rest) == replacementCharacter) return false;
            text = rest;
        }
    }
    return true;
}

std::string ValidText(std::string_view bytes)
{
    if (IsValidText(bytes)) return std::string(bytes);
    std::string text;
    // This is a first estimate, not a limit: one invalid byte grows into the three bytes of the
    // replacement character.
    text.reserve(bytes.size());
    while (!bytes.empty()) AppendCharacter(text, TakeCharacter(bytes));
    return text;
}

std::size_t Utf16Length(std::string_view text)
{
    std::size_t units = 0;
    while (!text.empty()) units += TakeCharacter(text) > 0xFFFF ? 2 : 1;
    return units;
}

std::string_view Utf16Cut(std::string_view text, std::size_t units)
{
    std::string_view rest = text;
    while (!rest.empty()) {
        std::string_view after = rest;
        const std::size_t taken = TakeCharacter(after) > 0xFFFF ? 2 : 1;
        // `rest` moves on only when the whole character fits, so a surrogate pair is never halved.
        // With one unit left, a character above FFFF ends the loop.
        if (taken > units) break;
        units -= taken;
        rest = after;
    }
    return text.substr(0, text.size() - rest.size());
}

std::vector<std::string_view> Split(std::string_view text, std::string_view separators)
{
    std::vector<std::string_view> pieces;
    for (;;) {
        const auto end = text.find_first_of(separators);
        // An `end` of npos takes all that remains, so an empty text still gives one empty piece.
        // The pieces point into the caller's bytes and are valid only as long as those are.
        pieces.push_back(text.substr(0, end));
        if (end == std::string_view::npos) return pieces;
        text.remove_prefix(end + 1);
    }
}

std::string Replace(std::string_view text, std::string_view what, std::string_view with)
{
    std::string result;
    for (;;) {
        // An empty `what` would be found at the front again and again without shortening the text,
        // so it counts as not found.
        const auto found = what.empty() ? std::string_view::npos : text.find(what);
        result += text.substr(0, found);
        if (found == std::string_view::npos) return result;
        result += with;
        // The search goes on behind the match in the source, never in the inserted text, so
        // replacing "a" with "aa" ends.
        text.remove_prefix(found + what.size());
    }
}

bool EqualIgnoringCase(std::string_view a, std::string_view b)
{
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + ('a' - 'A')) : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

namespace {
/// How a number is written: "d3", "f1" and "n0" are short for a row of digits such as "000", "0.0" and "#,0".
struct NumberStyle {
    std::size_t digits = 1;
    int leastDecimals = 0, mostDecimals = 0;
    bool thousands = false;

    explicit NumberStyle(std::string_view style)
    {
        // Setting this bit turns "D" into "d" and leaves "0", "#", "," and "." as they are. The
        // style must not be empty; FormatArgument::Write returns before it gets here with an empty
        // one.
        const char kind = static_cast<char>(style.front() | ' ');
        const auto count = Parse<int>(style.substr(1));
        if (kind == 'd') {
            digits = static_cast<std::size_t>(std::clamp(count.value_or(1), 1, 99));
        } else if (kind == 'f' || kind == 'n') {
            leastDecimals = mostDecimals = std::clamp(count.value_or(2), 0, 15);
            thousands = kind == 'n';
        } else {
            const auto point = std::min(style.find('.'), style.size());
            // `after` begins with the point itself. "#,0.##" thus gives one digit, thousands, no
            // required decimal and at most two.
            const std::string_view before = style.substr(0, point), after = style.substr(point);
            digits = static_cast<std::size_t>(std::ranges::count(before, '0'));
            thousands = before.find(',') != std::string_view::npos;
            leastDecimals = static_cast<int>(std::ranges::count(after, '0'));
            mostDecimals = leastDecimals + static_cast<int>(std::ranges::count(after, '#'));
        }
    }

    std::string Write(std::string number, bool negative) const
    {
        const auto point = std::min(number.find('.'), number.size());
        std::string whole = number.substr(0, point), decimals = number.substr(point);
        // The 1 stands for the point, which is part of `decimals`: with "0.##", ".50" becomes
        // ".5", and ".00" shrinks to a lone point that the next step drops.
        while (decimals.size() > static_cast<std::size_t>(leastDecimals) + 1 && decimals.ends_with('0'))
            decimals.pop_back();
        if (decimals == ".") decimals.clear();
        if (whole.size() < digits) whole.insert(0, digits - whole.size(), '0');
        if (thousands) {
            // Going from the right keeps the places further left valid after each insertion:
            // 1234567 becomes 1234,567 and then 1,234,567.
            for (auto place = whole.size(); place > 3; place -= 3) whole.insert(place - 3, 1, ',');
        }
        // Decided on the finished digits, so that -0.2 without decimals is written as "0" and not
        // as "-0".
        const bool zero = (whole + decimals).find_first_not_of("0.,") == std::string::npos;
        return (negative && !zero ? "-" : "") + whole + decimals;
    }
};

/// The number without its last digits, in which computed numbers show their rounding errors; with an exponent only
/// where there would be many zeros.
template <class T> std::string Shortest(T value)
{
    constexpr int decimals = std::is_same_v<T, float> ? 6 : 14; // significant decimals, with one digit before the point
    constexpr T largest = std::is_same_v<T, float> ? T(1e7) : T(1e15);
    char buffer[64];
    if (std::isfinite(value)) {
        const auto written =
            std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::scientific, decimals);
        // Reading the rounded digits back gives the nearest value with a short form: 0.1 + 0.2
        // becomes 3.00000000000000e-01 and then 0.3.
        std::from_chars(buffer, written.ptr, value);
    }
    const T size = std::abs(value);
    const bool isUsual = size >= T(0.0001) && size < largest;
    return {buffer, isUsual ? std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed).ptr
                            : std::to_chars(buffer, buffer + sizeof buffer, value).ptr};
}
} // namespace

std::string FormatArgument::Write(std::string_view style) const
{
    const bool isReal = kind == Kind::Float || kind == Kind::Double;
    if (kind == Kind::Text) return std::string(text);
    if (isReal && (style.empty() || !std::isfinite(real)))
        return kind == Kind::Float ? Shortest(static_cast<float>(real)) : Shortest(real);
    const bool negative = isReal ? real < 0 : kind == Kind::Signed && static_cast<std::int64_t>(whole) < 0;
    // The negation is unsigned and wraps, so even INT64_MIN gives its right magnitude,
    // 9223372036854775808.
    const std::string plain = std::to_string(negative ? -whole : whole);
    if (style.empty()) return (negative ? "-" : "") + plain;
    const NumberStyle form(style);
    if (!isReal)
        return form.Write(
            form.leastDecimals > 0 ? plain + "." + std::string(form.leastDecimals, '0') : plain, negative);
    // Halves go up, away from zero, where printf would go by the last binary digit.
    const double scale = std::pow(10.0, form.mostDecimals);
    // With one decimal, 0.25 becomes 2.5, then 3, then 0.3. Larger numbers skip this, as their
    // scaled value would near the size where a double has no room for fractions.
    const double rounded =
        std::fabs(real) < 1e15 / scale ? std::round(std::fabs(real) * scale) / scale : std::fabs(real);
    char buffer[400];
    std::snprintf(buffer, sizeof buffer, "%.*f", form.mostDecimals, rounded);
    return form.Write(buffer, negative);
}

std::string FormatAll(std::string_view pattern, const FormatArgument* arguments, std::size_t count)
{
    std::string result;
    while (!pattern.empty()) {
        const auto brace = std::min(pattern.find_first_of("{}"), pattern.size());
        result += pattern.substr(0, brace);
        pattern.remove_prefix(brace);
        if (pattern.empty()) break;
        if (pattern.size() > 1 && pattern[1] == pattern[0]) { // doubled: the brace itself
            result += pattern[0];
            pattern.remove_prefix(2);
            continue;
        }
        const auto end = pattern.find('}');
        // Without a closing brace only the single brace is taken as the item. It has no index, so
        // it is copied as it is and the loop still moves on.
        const std::string_view item = pattern.substr(0, end == std::string_view::npos ? 1 : end + 1);
        const std::string_view inside = item.size() > 2 ? item.substr(1, item.size() - 2) : std::string_view();
        const auto colon = std::min(inside.find(':'), inside.size());
        const auto index = Parse<std::size_t>(inside.substr(0, colon));
        // For "{0:d3}" the index is 0 and the style "d3". Without a colon the inner std::min keeps
        // substr within range and the style is empty.
        if (index && *index < count)
            result += arguments[*index].Write(inside.substr(std::min(colon + 1, inside.size())));
        else
            result += item;
        pattern.remove_prefix(item.size());
    }
    return result;
}

} // namespace engine
