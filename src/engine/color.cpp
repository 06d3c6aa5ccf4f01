/*
 * Turns a colour name or a hexadecimal notation into a Color by rewriting each accepted form as
 * eight hex digits, red first and alpha last.
 */
#include "engine/color.h"

#include "engine/text.h"

#include <charconv>

namespace engine {

std::optional<Color> Color::Parse(std::string_view text)
{
    constexpr std::pair<std::string_view, std::string_view> names[] = {{"red", "#ff0000"}, {"cyan", "#00ffff"},
        {"blue", "#0000ff"}, {"darkblue", "#0000a0"}, {"lightblue", "#add8e6"}, {"purple", "#800080"},
        {"yellow", "#ffff00"}, {"lime", "#00ff00"}, {"fuchsia", "#ff00ff"}, {"magenta", "#ff00ff"},
        {"white", "#ffffff"}, {"silver", "#c0c0c0"}, {"grey", "#808080"}, {"gray", "#808080"}, {"black", "#000000"},
        {"orange", "#ffa500"}, {"brown", "#a52a2a"}, {"maroon", "#800000"}, {"green", "#008000"}, {"olive", "#808000"},
        {"navy", "#000080"}, {"teal", "#008080"}, {"aqua", "#00ffff"}};
    for (const auto& [name, color] : names) {
        // After a match, text holds a "#" form that equals no name, so the remaining comparisons
        // change nothing.
        if (EqualIgnoringCase(text, name)) text = color;
    }
    if (!text.starts_with('#')) return std::nullopt;
    text.remove_prefix(1);
    std::string digits;
    for (const char digit : text) digits.append(text.size() <= 4 ? 2 : 1, digit); // #f80 is #ff8800
    // Without alpha the colour is opaque.
    if (digits.size() == 6) digits += "ff";
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    // "#12" doubles to only four digits and fails on size; "#12345g" has the size once alpha is
    // added, but from_chars stops at the g, before the end.
    if (digits.size() != 8 || error != std::errc{} || end != digits.data() + digits.size()) return std::nullopt;
    const auto part = [&](int shift) { return static_cast<unsigned char>(value >> shift); };
    return OfBytes(part(24), part(16), part(8), part(0));
}

} // namespace engine
