#include "engine/graphics/text_layout.h"

#include "engine/text.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr float lineGap = 0.2f; // between lines, as a share of their height
constexpr float air = 3;        // space above the letters of the first line; a text also fits a box that lacks it
constexpr int leastSize = 18;   // size of the smallest letters that can still be read: 1.1 mm on a phone
constexpr float leastShareOfLine = 0.7f; // a one-line text shrinks to this share of its size before it wraps

bool IsSpace(char32_t code) { return code == ' ' || code == '\t' || code == 0x3000; }

bool IsDigit(char32_t code) { return code >= '0' && code <= '9'; }

/// Whether a character only joins emoji or changes their look or skin colour, which the fonts here can't show.
bool ChangesEmoji(char32_t code)
{
    return code == 0x200D || (code >= 0xFE00 && code < 0xFE10) || (code >= 0x1F3FB && code < 0x1F400);
}

/// Japanese and Chinese are written without spaces: a line may end after any of their characters.
bool IsEastAsian(char32_t code)
{
    return (code >= 0x2E80 && code < 0xA000) || (code >= 0xF900 && code < 0xFB00) ||
           (code >= 0xFF00 && code < 0xFFF0) || (code >= 0x20000 && code < 0x40000);
}

/// Whether "…" stands for three dots on the line in this text. The font draws it in the middle of the line, where only
/// Japanese and Chinese have it. A text of nothing else is shown as it is.
bool HasLowDots(std::string_view text)
{
    bool hasOthers = false;
    while (!text.empty()) {
        const char32_t code = TakeCharacter(text);
        if (IsEastAsian(code)) return false;
        hasOthers = hasOthers || code != U'…';
    }
    return hasOthers;
}

bool MayEndBetween(char32_t before, char32_t after)
{
    constexpr std::u32string_view neverFirst =
        U"、。，．・：；？！」』）】〕〉》”’ー〜～々ゝゞぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ…％,.:;?!)]}%"
        U"｡､｣･ｧｨｩｪｫｬｭｮｯｰﾞﾟ"; // half as wide
    constexpr std::u32string_view neverLast = U"「『（【〔〈《“‘([{｢";
    if (IsSpace(after)) return false;
    if (IsSpace(before)) return true;
    if (!IsEastAsian(before) && !IsEastAsian(after)) return before == '-';
    return neverFirst.find(after) == std::u32string_view::npos && neverLast.find(before) == std::u32string_view::npos;
}

/// The length of a number at the end of a text, with its unit: of "+5 %" and of "8世".
std::ptrdiff_t LengthOfLastNumber(const std::vector<TextLayout::Letter>& letters)
{
    constexpr std::ptrdiff_t longestUnit = 2;
    const auto belongs = [](const TextLayout::Letter& letter) {
        return IsDigit(letter.code) || std::u32string_view(U"+-.,:/").find(letter.code) != std::u32string_view::npos;
    };
    const auto number =
        std::find_if(letters.rbegin(), letters.rend(), [](auto& letter) { return IsDigit(letter.code); });
    if (number == letters.rend() || number - letters.rbegin() > longestUnit) return 0;
    return std::find_if_not(number, letters.rend(), belongs) - letters.rbegin();
}

} // namespace

TextLayout::TextLayout(std::string_view source, const TextStyle& style, Vec2 box)
    : font(style.font ? style.font : Font::Standard())
{
    if (style.markup)
        marked = ReadMarkup(source);
    else
        marked = {std::string(source), {{source.size()}}};
    const auto add = [this, hasLowDots = HasLowDots(marked.text)](char32_t code, std::uint32_t byte) {
        const bool isSplit = code == U'…' && hasLowDots;
        if (isSplit) code = U'.';
        letters.insert(letters.end(), isSplit ? 3 : 1, {code, byte, code < ' ' ? Font::Character{} : font->Find(code)});
    };
    letters.reserve(marked.text.size());
    for (std::string_view rest = marked.text; !rest.empty();) {
        const auto byte = static_cast<std::uint32_t>(marked.text.size() - rest.size());
        char32_t code = TakeCharacter(rest);
        if (code == '\r' || ChangesEmoji(code)) continue;
        if (code == '\n' && style.maxLines == 1 && style.overflow != TextOverflow::Shrink) code = ' ';
        add(code, byte);
    }

    TextStyle used = style;
    if (style.maxLines == 1 && std::ranges::count(letters, U'\n', &Letter::code) > 0) used.maxLines = 0;
    if (Arrange(style.size, used, box) || style.overflow != TextOverflow::Shrink) return;
    // Takes the largest whole size that fits, or else `least`; returns whether the text fits.
    const auto shrinkTo = [&](int least) {
        int tooLarge = static_cast<int>(std::ceil(style.size)), fits = std::min(least, tooLarge);
        while (tooLarge - fits > 1) {
            const int middle = (fits + tooLarge) / 2;
            (Arrange(static_cast<float>(middle), used, box) ? fits : tooLarge) = middle;
        }
        return Arrange(static_cast<float>(fits), used, box);
    };
    const auto digits = std::ranges::count_if(letters, IsDigit, &Letter::code);
    const bool isNumber = 3 * digits >= static_cast<std::ptrdiff_t>(letters.size());
    // A one-line text that would get much smaller wraps instead, where its box has room for a second line.
    if (used.maxLines == 1 && !isNumber && box.y + air >= leastSize * (2 + lineGap)) {
        if (shrinkTo(std::max(leastSize, static_cast<int>(style.size * leastShareOfLine)))) return;
        used.maxLines = 0;
        if (Arrange(style.size, used, box)) return;
    }
    // A caption that would get too small to be read is cut off instead: at its end or, if it ends in a number, before
    // that number. Numbers, longer texts and what is being typed (without markup) stay whole.
    const bool isCaption = style.markup && box.y < 3 * leastSize && !isNumber;
    if (shrinkTo(isCaption ? leastSize : 1) || !isCaption) return;
    const float size = fontSize;
    const Vec2 room(box.x, std::max(box.y, size));
    const std::vector<Letter> whole = letters;
    const auto end = whole.end() - LengthOfLastNumber(whole);
    const auto keep = [&](std::ptrdiff_t count) {
        while (count > 0 && IsSpace(whole[count - 1].code)) --count;
        letters.assign(whole.begin(), whole.begin() + count);
        add(U'…', whole[count].byte);
        letters.insert(letters.end(), end, whole.end());
        return Arrange(size, used, room);
    };
    std::ptrdiff_t kept = 0, tooMany = end - whole.begin();
    while (tooMany - kept > 1) {
        const std::ptrdiff_t middle = (kept + tooMany) / 2;
        (keep(middle) ? kept : tooMany) = middle;
    }
    keep(kept);
}

/// Breaks the text into lines and places its letters in one size. False when the box can't hold it in that size.
bool TextLayout::Arrange(float letterSize, const TextStyle& style, Vec2 box)
{
    constexpr float tolerance = 0.01f;
    const bool freely = style.overflow == TextOverflow::Grow;
    const bool shrinks = style.overflow == TextOverflow::Shrink;
    const bool oneLine = style.maxLines == 1;
    const float room = freely || (oneLine && shrinks) ? std::numeric_limits<float>::infinity() : box.x + tolerance;
    const float shrunk = style.size > 0 ? letterSize / style.size : 1;
    const Vec2 spacing = style.spacing * shrunk;
    const float pitch = letterSize * (1 + lineGap) + spacing.y;
    bool fits = true;

    fontSize = letterSize;
    lines.clear();
    size = {0, 0};
    const auto count = static_cast<std::uint32_t>(letters.size());
    const auto endLine = [&](std::uint32_t first, std::uint32_t end) {
        // Spaces at the end take no room.
        std::uint32_t last = end;
        while (last > first && (IsSpace(letters[last - 1].code) || letters[last - 1].code == '\n')) --last;
        const float width = last == first ? 0 : letters[last - 1].x + letters[last - 1].character.advance * letterSize;
        lines.push_back({first, end, width, 0, -static_cast<float>(lines.size()) * pitch});
        size.x = std::max(size.x, width);
    };

    std::uint32_t first = 0, lastChance = 0;
    float x = 0;
    for (std::uint32_t i = 0; i < count; ++i) {
        Letter& letter = letters[i];
        if (i > first && !oneLine && MayEndBetween(letters[i - 1].code, letter.code)) lastChance = i;
        const float advance = letter.character.advance * letterSize;
        if (x + advance > room && i > first && !IsSpace(letter.code) && letter.code != '\n') {
            if (lastChance <= first) {
                // A break inside of a word counts as fitting only at the smallest readable size, in a box for
                // sentences. If it never did, one endless word would shrink the whole text until nobody can read it.
                const bool holdsSentences = box.x >= 8 * leastSize && box.y >= 3 * leastSize;
                fits = fits && letterSize <= leastSize && holdsSentences && !IsDigit(letters[i - 1].code) &&
                       !IsDigit(letter.code);
                lastChance = i;
            }
            endLine(first, lastChance);
            first = i = lastChance;
            x = 0;
        }
        letters[i].x = x;
        x += letters[i].character.advance * letterSize + spacing.x;
        if (letters[i].code == '\n') {
            endLine(first, i + 1);
            first = i + 1;
            x = 0;
        }
    }
    if (first < count || (count > 0 && letters.back().code == '\n')) endLine(first, count);

    std::size_t most = style.maxLines > 0 ? static_cast<std::size_t>(style.maxLines) : lines.size();
    if (style.overflow == TextOverflow::Clamp) {
        while (most > 1 && letterSize + static_cast<float>(most - 1) * pitch > box.y + tolerance) --most;
    }
    if (lines.size() > most) {
        fits = false;
        // A text that may still shrink keeps all its letters: it is arranged again in a smaller size.
        if (!shrinks) {
            letters.resize(lines[most].first);
            lines.resize(most);
        }
    }
    if (!lines.empty()) size.y = letterSize - lines.back().top;
    const float width = freely ? size.x : box.x;
    for (Line& line : lines)
        line.left =
            style.align == TextAlign::Left ? 0 : (width - line.width) * (style.align == TextAlign::Center ? 0.5f : 1);
    return fits && size.x <= box.x + tolerance && size.y <= box.y + air;
}

Vec2 TextLayout::CaretAt(std::size_t byte) const
{
    if (lines.empty()) return {0, -fontSize};
    const auto letter = std::ranges::lower_bound(letters, byte, {}, &Letter::byte);
    const auto number = static_cast<std::uint32_t>(letter - letters.begin());
    const Line* line = &lines.back();
    while (line != lines.data() && number < line->first) --line;
    float x = letter == letters.end() ? 0 : letter->x;
    if (letter == letters.end() && line->end > line->first)
        x = letters.back().x + letters.back().character.advance * fontSize;
    return {line->left + x, line->top - fontSize};
}

std::size_t TextLayout::ByteAt(Vec2 point) const
{
    if (lines.empty()) return 0;
    const Line* line = lines.data();
    while (line != &lines.back() && point.y < line[1].top) ++line;
    for (std::uint32_t i = line->first; i < line->end; ++i) {
        if (letters[i].code == '\n') return letters[i].byte;
        if (point.x < line->left + letters[i].x + letters[i].character.advance * fontSize / 2) return letters[i].byte;
    }
    return line == &lines.back() ? marked.text.size() : letters[line->end - 1].byte;
}

} // namespace engine
