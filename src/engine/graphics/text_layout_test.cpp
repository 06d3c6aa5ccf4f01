/*
 * Checks how a text becomes letters on lines: markup is read into coloured runs, lines are broken,
 * and a text too long for its box is shrunk, wrapped or truncated. Most tests build a TextLayout
 * from a text, a style and a box, then compare its lines, as Broken writes them, or its font size
 * and extent. The tests share no state, so their order doesn't matter.
 */
#include "engine/graphics/text_layout.h"
#include "engine/text.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Markup, ColoursNestAndUnknownTagsArePlainText)
{
    // Gives eight runs: one for each letter from a to g, and a last one for "[x] [". A [-] goes
    // back to the colour before it, so d is red again, like b.
    const MarkedText marked =
        ReadMarkup("a[FF0000]b[00ff0080]c[-]d[-][c][0000FF]e[-][/c][u]f[/u][url=5,7]g[/url][x] [");
    EXPECT_EQ(marked.text, "abcdefg[x] [");
    const Color red{1, 0, 0, 1}, blue{0, 0, 1, 1};
    ASSERT_EQ(marked.runs.size(), 8u);
    EXPECT_EQ(marked.runs[1].color, red);
    EXPECT_EQ(marked.runs[2].color, (Color{0, 1, 0, 128 / 255.0f}));
    EXPECT_EQ(marked.runs[3].color, red);
    EXPECT_TRUE(marked.runs[4].color == blue && marked.runs[4].untinted);
    EXPECT_TRUE(marked.runs[5].underlined && !marked.runs[5].untinted);
    EXPECT_EQ(marked.runs[6].color, Color{});
    EXPECT_EQ(marked.runs[7].end, marked.text.size());
}

/// The lines of the text, separated by "|".
std::string Broken(const TextLayout& layout)
{
    std::string lines;
    for (const TextLayout::Line& line : layout.Lines()) {
        // An empty first line leaves no trace here, since the separator is only written after some
        // text. A line break counts as a letter of the line that it ends.
        if (!lines.empty()) lines += '|';
        for (auto i = line.first; i < line.end; ++i) AppendCharacter(lines, layout.Letters()[i].code);
    }
    return lines;
}

TEST(TextLayout, BreaksLinesByTheRulesOfJapaneseAndEnglish)
{
    struct Case {
        const char* text;
        float width; // width of the box, in letters
        int maxLines;
        const char* lines;
    };
    // In the second case three letters would fit, but the full stop would then begin the next
    // line, so う moves down with it. In the last case the single allowed line shows the line break
    // as a space.
    const Case cases[] = {
        {"あいうえおかき", 3, 0, "あいう|えおか|き"},
        {"あいう。えお", 3, 0, "あい|う。え|お"},     // a full stop never begins a line
        {"あい「うえ」お", 3, 0, "あい|「う|え」お"}, // an opening bracket never ends a line
        {"最大の％増", 3, 0, "最大|の％増"},
        {"ﾊﾞﾝｶﾞ", 2, 0, "ﾊﾞﾝ|ｶﾞ"}, // the mark of a voiced sound stays with its letter
        {"strong hero", 4, 0, "strong |hero"},
        {"unbreakable", 3, 0, "unbre|akabl|e"},
        {"a\n\nb\n", 9, 0, "a\n|\n|b\n|"},
        {"あいうえお", 2, 2, "あい|うえ"},
        {"あい\nうえお", 4, 1, "あい う"},
    };
    for (const Case& one : cases) {
        const TextStyle style{.size = 20, .overflow = TextOverflow::GrowHeight, .maxLines = one.maxLines};
        EXPECT_EQ(Broken(TextLayout(one.text, style, {one.width * 20, 0})), one.lines);
    }
}

TEST(TextLayout, TheOverflowModeShrinksTruncatesOrExtendsATextThatIsTooLong)
{
    const std::string text = "The yondel travels on. ヨンデルは旅を続ける。";
    TextStyle style{.size = 30};
    const Vec2 box{200, 60};

    const TextLayout shrunk(text, style, box);
    EXPECT_TRUE(shrunk.Size().x <= 200.1f && shrunk.Size().y <= 63);
    EXPECT_LT(shrunk.FontSize(), 30);
    EXPECT_GT(shrunk.FontSize(), 12);
    // Nothing was dropped: the only extra bytes are the separators, one fewer than the lines.
    EXPECT_EQ(Broken(shrunk).size(), text.size() + shrunk.LineCount() - 1);

    style.overflow = TextOverflow::Clamp;
    const TextLayout clamped(text, style, box);
    EXPECT_EQ(clamped.FontSize(), 30);
    // Two lines of 30 with a gap of 6 need 66, but the box is 60 high.
    EXPECT_EQ(clamped.LineCount(), 1);

    style.overflow = TextOverflow::GrowHeight;
    const TextLayout high(text, style, box);
    EXPECT_GE(high.LineCount(), 3);
    EXPECT_FLOAT_EQ(high.Size().y, high.LineCount() * 30 + (high.LineCount() - 1) * 6);

    style.overflow = TextOverflow::Grow;
    const TextLayout wide(text, style, box);
    EXPECT_EQ(wide.LineCount(), 1);
    EXPECT_GT(wide.Size().x, 500);
}

TEST(TextLayout, ACaptionIsTruncatedBeforeItsLettersGetTooSmallToRead)
{
    const auto fitted = [](const char* text, bool markup = true) {
        return TextLayout(text, {.size = 27, .markup = markup}, {120, 35});
    };
    // Two lines of size 18 need at least 36, more than the box's 35, so wrapping can't save a long
    // caption.
    EXPECT_EQ(Broken(fitted("Meadow")), "Meadow");
    const TextLayout cut = fitted("The road to Greenhollow Meadow");
    EXPECT_TRUE(Broken(cut).starts_with("The road") && Broken(cut).ends_with("...")) << Broken(cut);
    EXPECT_LE(cut.Size().x, 120);
    EXPECT_GE(cut.FontSize(), 18);
    EXPECT_TRUE(Broken(fitted("155,000,000,000,000,000 of 999")).ends_with("999"));
    EXPECT_TRUE(Broken(fitted("what is typed is seen to its end", false)).ends_with("end"));
    EXPECT_GE(fitted("緋色の魔女アレクサンドリア1世の娘").FontSize(), 18) << "a name with a digit is no number";
    // The dots replace the middle here, because the value at the end has to stay readable.
    const std::string effect = Broken(fitted("Resistance to sorcery +5%"));
    EXPECT_TRUE(effect.starts_with("Resis") && effect.ends_with("...+5%")) << effect;
}

TEST(TextLayout, AnEllipsisIsInTheMiddleOfTheLineOnlyInJapaneseTexts)
{
    // One Japanese letter anywhere keeps the character for the whole text, even next to "HP", and
    // so does a text of nothing but ellipses. Otherwise each becomes three full stops.
    const std::pair<const char*, const char*> texts[] = {{"Wait… or go……", "Wait... or go......"},
        {"…and then?", "...and then?"}, {"待って…", "待って…"}, {"そうか。\n……HP…", "そうか。\n|……HP…"}, {"……", "……"}};
    for (const auto& [text, shown] : texts)
        EXPECT_EQ(Broken(TextLayout(text, {.overflow = TextOverflow::Grow}, {})), shown);
}

TEST(TextLayout, AOneLineTextThatIsMuchTooLongWrapsIfItsBoxIsHighEnough)
{
    // At the full size two lines take 66 of the 76, so wrapping costs less size than squeezing a
    // long text into one line, in spite of maxLines.
    const auto layOut = [](const char* text) { return TextLayout(text, {.size = 30, .maxLines = 1}, {200, 76}); };
    const TextLayout nearlyFits = layOut("Receive them now"), isLong = layOut("Receive all that is there now");
    EXPECT_EQ(Broken(nearlyFits), "Receive them now");
    EXPECT_LT(nearlyFits.FontSize(), 30);
    EXPECT_GT(isLong.LineCount(), 1);
    EXPECT_GT(isLong.FontSize(), 20);
    EXPECT_EQ(layOut("155,000,000 / 155,000,000").LineCount(), 1);
    EXPECT_EQ(Broken(layOut("Level up\nx10")), "Level up\n|x10");
}

TEST(TextLayout, OneLongWordDoesntMakeAWholeTextSmall)
{
    // These 72 letters have no space, so they must be broken inside the word to keep the size at
    // 18 or more.
    const std::string address = "example.org/" + std::string(60, 'w');
    const TextLayout text("Read more at " + address + " today", {.size = 27}, {370, 200});
    EXPECT_GE(text.FontSize(), 18);
    EXPECT_LE(text.Size().x, 370.1f);
}

TEST(TextLayout, EmojiAreShownWithoutJoinersAndSkinColours)
{
    const TextLayout text(
        "おめでとう🎉👍🏽❤️🥺👨‍👩‍👧", {.overflow = TextOverflow::Grow}, {});
    // Five kana, the party popper, the thumb, the heart, the pleading face and three family
    // members make 12.
    EXPECT_EQ(text.CharacterCount(), 12) << "skin colours and joiners are left out";
    for (const TextLayout::Letter& letter : text.Letters())
        EXPECT_NE(letter.character.glyph, 0u) << std::uint32_t(letter.code);
}

TEST(TextLayout, TheCaretGoesToTheCharacterUnderTheFinger)
{
    const TextStyle style{
        .size = 20, .align = TextAlign::Center, .overflow = TextOverflow::GrowHeight, .markup = false};
    const TextLayout layout("あいうえお\nab", style, {80, 0});
    // Kana take three bytes each, so お starts at 12, the line break is byte 15, and a and b are 16
    // and 17. 18 is the end of the text.
    for (const std::size_t byte : {0, 3, 6, 9, 12, 16, 17, 18}) {
        const Vec2 caret = layout.CaretAt(byte);
        EXPECT_EQ(layout.ByteAt(caret + Vec2{1, 5}), byte) << byte;
    }
    // Points outside of the text go to the nearest end; y grows upwards, so -500 is below the last
    // line.
    EXPECT_EQ(layout.ByteAt({-50, 50}), 0u);
    EXPECT_EQ(layout.ByteAt({500, -500}), 18u);
}

} // namespace
} // namespace engine
