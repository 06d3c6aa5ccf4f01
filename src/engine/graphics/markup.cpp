/*
 * Splits text with marks in square brackets into plain text and runs of equal style. ReadMarkup
 * goes through the source once and keeps a stack of colours and two switches; each mark it knows
 * closes the current run before it changes them.
 */
#include "engine/graphics/text_layout.h"

#include <charconv>
#include <optional>

namespace engine {
namespace {

std::optional<Color> ReadColor(std::string_view digits)
{
    // Six digits mean an opaque colour, eight include alpha: "ff8000" becomes ff8000ff. Every
    // character must be a hexadecimal digit.
    if (digits.size() != 6 && digits.size() != 8) return std::nullopt;
    std::uint32_t number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number, 16);
    if (error != std::errc{} || end != digits.data() + digits.size()) return std::nullopt;
    if (digits.size() == 6) number = number << 8 | 0xff;
    const auto share = [&](int bits) { return static_cast<float>(number >> bits & 0xff) / 255; };
    return Color{share(24), share(16), share(8), share(0)};
}

} // namespace

MarkedText ReadMarkup(std::string_view source)
{
    MarkedText result;
    result.text.reserve(source.size());
    std::vector<Color> colors;
    bool untinted = false, underlined = false;
    // A run stores only its end and begins where the one before ended; without new text none is
    // added. "a[ff0000]b[-]c" gives "abc" with runs ending at 1, 2 and 3.
    const auto endRun = [&] {
        const std::size_t begin = result.runs.empty() ? 0 : result.runs.back().end;
        if (result.text.size() > begin)
            result.runs.push_back({result.text.size(), colors.empty() ? Color{} : colors.back(),
                untinted && !colors.empty(), underlined});
    };
    while (!source.empty()) {
        const std::size_t open = source.find('[');
        result.text += source.substr(0, open);
        if (open == std::string_view::npos) break;
        source.remove_prefix(open);
        const std::size_t close = source.find(']');
        const std::string_view mark = close == std::string_view::npos ? "" : source.substr(1, close - 1);
        const std::optional<Color> color = ReadColor(mark);
        const bool isLink = mark.starts_with("url=") || mark == "/url";
        if (!color && !isLink && mark != "-" && mark != "c" && mark != "/c" && mark != "u" && mark != "/u") {
            // An unknown mark is text. Only its bracket is consumed, so in "[x[u]" the "[u]" is
            // still found.
            result.text += '[';
            source.remove_prefix(1);
            continue;
        }
        endRun();
        if (color) colors.push_back(*color);
        // Returns to the colour before; a surplus "[-]" does nothing.
        if (mark == "-" && !colors.empty()) colors.pop_back();
        if (mark == "c" || mark == "/c") untinted = mark == "c";
        if (mark == "u" || mark == "/u") underlined = mark == "u";
        source.remove_prefix(close + 1);
    }
    endRun();
    return result;
}

std::string WithoutMarkup(std::string_view source) { return ReadMarkup(source).text; }

} // namespace engine
