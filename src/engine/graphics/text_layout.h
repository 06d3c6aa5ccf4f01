#pragma once
#include "engine/color.h"
#include "engine/graphics/draw_list.h"
#include "engine/graphics/font.h"

#include <limits>
#include <string>
#include <string_view>

namespace engine {

/// A part of a text whose letters look the same.
struct TextRun {
    std::size_t end = 0; // index of the byte where the next run begins
    Color color;
    bool untinted = false; // keeps its colour, whatever colour the label has
    bool underlined = false;
};
struct MarkedText {
    std::string text; // as the player reads it, without markup
    std::vector<TextRun> runs;
};
/// Reads the markup of a text: "[RRGGBB]" or "[RRGGBBAA]" colours up to "[-]"; between "[c]" and "[/c]" colours are
/// untinted; "[u]" to "[/u]" is underlined; "[url=...]" and "[/url]" are dropped. Anything else in brackets is text.
MarkedText ReadMarkup(std::string_view source);
std::string WithoutMarkup(std::string_view source);

enum class TextAlign { Left, Center, Right };
/// What happens to a text that its box can't hold.
enum class TextOverflow {
    Shrink,     // the letters get smaller; a caption is cut off before they can't be read
    Clamp,      // lines that have no room are left out
    Grow,       // the box gets the size of the text, which wraps only at its own line ends
    GrowHeight, // the text wraps at the box's width, the height follows
};

struct TextStyle {
    std::shared_ptr<Font> font; // none: the standard one
    float size = 24;            // height of a line
    Vec2 spacing{0, 0};         // added between letters and between lines
    TextAlign align = TextAlign::Left;
    TextOverflow overflow = TextOverflow::Shrink;
    int maxLines = 0; // 0: any number; with 1, a text wraps only if it would get much smaller otherwise
    bool markup = true;
};

/// A text broken into lines and placed. x grows to the right from the box's left edge, y upwards from the upper edge of
/// the first line, so that all text lies below 0.
class TextLayout {
public:
    TextLayout() = default;
    TextLayout(std::string_view source, const TextStyle& style, Vec2 box);

    /// The size of the text. With Grow and GrowHeight the box gets this size.
    Vec2 Size() const { return size; }
    /// The size of the letters: smaller than the style's when the text had to shrink.
    float FontSize() const { return fontSize; }
    int LineCount() const { return static_cast<int>(lines.size()); }
    /// The whole text without markup, even if only a part of it is shown.
    const std::string& Text() const { return marked.text; }
    /// The number of characters, for a typewriter that shows one after the other.
    int CharacterCount() const { return static_cast<int>(letters.size()); }

    /// Where the caret stands before the character at a byte of Text(): the lower end of its stroke.
    Vec2 CaretAt(std::size_t byte) const;
    /// The byte of Text() at which the caret is nearest to the point.
    std::size_t ByteAt(Vec2 point) const;

    struct Letter {
        char32_t code;
        std::uint32_t byte; // index in Text() of the first byte
        Font::Character character;
        float x = 0; // distance from the start of the line
    };
    struct Line {
        std::uint32_t first, end; // indices of letters
        float width, left, top;
    };
    const std::vector<Letter>& Letters() const { return letters; }
    const std::vector<Line>& Lines() const { return lines; }
    const std::vector<TextRun>& Runs() const { return marked.runs; }
    const std::shared_ptr<Font>& UsedFont() const { return font; }
    /// The distance from the top of a line to the feet of its letters.
    float Baseline() const { return fontSize * 0.86f; }

private:
    bool Arrange(float letterSize, const TextStyle& style, Vec2 box);

    MarkedText marked;
    std::shared_ptr<Font> font;
    std::vector<Letter> letters;
    std::vector<Line> lines;
    Vec2 size{0, 0};
    float fontSize = 0;
};

enum class TextEffect { None, Shadow, Outline, Outline8 };

struct TextLook {
    Color color;
    /// A gradient from the upper to the lower end of each line, multiplied by `color`.
    Color top, bottom;
    TextEffect effect = TextEffect::None;
    Color effectColor{0, 0, 0, 1};
    // offset of the shadow to the right and down; of an outline, the first number is the width
    Vec2 effectDistance{1, 1};
};

/// Draws a text whose box has its upper left corner at `origin` of the brush's placement; the brush's texture is not
/// used. Only the first `characters` are shown, and only what lies in `window`.
void DrawText(DrawList& list, const Brush& brush, const TextLayout& text, const TextLook& look, Vec2 origin,
    int characters = std::numeric_limits<int>::max(), const Rect* window = nullptr);

} // namespace engine
