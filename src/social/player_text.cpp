/*
 * Small, independent functions that cut or alter a player's text. Trimmed returns a view into the
 * caller's text, which must outlive it; the others return a new string.
 */
#include "social/player_text.h"

#include "masterdata/helpers/ngword_table_helper.h"

namespace yondel::PlayerText {

std::string_view Trimmed(std::string_view text)
{
    // Includes the wide space of East Asian keyboards.
    constexpr std::string_view spaces[] = {" ", "\t", "\r", "\n", "\v", "\f", "\u3000", "\u00a0"};
    // Repeats until a round removes nothing, as kinds of space can be mixed: in "\n a" the first
    // round takes the line break, the second the space.
    for (bool found = true; found;) {
        found = false;
        for (const std::string_view space : spaces) {
            if (text.starts_with(space)) text.remove_prefix(space.size()), found = true;
            if (text.ends_with(space)) text.remove_suffix(space.size()), found = true;
        }
    }
    return text;
}

std::string OneLine(std::string_view text)
{
    std::string line(text);
    // Breaks are removed, not replaced, so "a\nb" becomes "ab".
    std::erase_if(line, [](char c) { return c == '\n' || c == '\r'; });
    return line;
}

std::string Literal(std::string_view text)
{
    // Splits a tag such as "[-]" after its bracket, so the label no longer reads it as markup.
    return Replace(text, "[", "[\u200D"); // a joiner, which labels don't draw
}

std::string Masked(std::string_view text) { return NgwordTableHelper::ReplaceNGWord(text, "****"); }

std::string FirstLines(std::string_view text, int lines)
{
    std::size_t end = 0;
    // Moves the end past one line break per line, or to the end of the text if none is left. For
    // "a\nb\nc" and 2 lines it goes to 2, then 4; the last break is then cut, giving "a\nb". Zero
    // or fewer lines give an empty text.
    for (; lines > 0 && end < text.size(); --lines) end = std::min(text.find('\n', end), text.size() - 1) + 1;
    text = text.substr(0, end);
    if (lines == 0 && text.ends_with('\n')) text.remove_suffix(1);
    return std::string(text);
}

} // namespace yondel::PlayerText
