/*
 * Finds, replaces or removes forbidden words and characters in what players type. The searches
 * that ignore case work on a folded copy of the text and on word lists folded in the same way,
 * which are cached and follow the master data. Since folding can change the length of a character
 * in bytes, the copy remembers where its bytes came from, and replacements are made in the
 * original text. AnalysisNGWord works without folding, on the exact bytes.
 */
#include "masterdata/helpers/ngword_table_helper.h"

#include "masterdata/derived.h"

#include "engine/text.h"
#include "engine/ui/ui_input.h"

#include <unicode/uchar.h>

namespace yondel {
namespace {

constexpr std::string_view webErrorCharacters = ";&%";

/// A text in folded case, with the place in the original text of each byte.
struct Folded {
    explicit Folded(std::string_view original)
    {
        for (std::string_view rest = original; !rest.empty();) {
            // This must be computed before TakeCharacter shortens `rest`, as it is the offset at
            // which the current character begins.
            const std::size_t start = original.size() - rest.size();
            AppendCharacter(text,
                static_cast<char32_t>(u_foldCase(static_cast<UChar32>(TakeCharacter(rest)), U_FOLD_CASE_DEFAULT)));
            // Gives all bytes just appended the same origin. An "Ä" at offset 3 folds to the two
            // bytes of "ä", and both get 3.
            origin.resize(text.size(), start);
        }
        // One more entry for the end, so that a match that reaches the end of the text also has an
        // end position.
        origin.push_back(original.size());
    }
    std::string text;
    std::vector<std::size_t> origin;
};

template <class T> std::vector<std::string> FoldedWords(const List<T>& rows)
{
    std::vector<std::string> words;
    for (const T& row : rows) {
        // An empty word would be found at every position, and the loop in ReplaceNGWord would
        // never advance past it.
        if (!row.Word.empty()) words.push_back(Folded(row.Word).text);
    }
    return words;
}

} // namespace

std::string NgwordTableHelper::AnalysisNGWord(std::string_view word)
{
    std::string text(word);
    for (const NgwordData& row : Master().NgwordTable) {
        // Words are applied in table order to the current text, so a replacement can itself
        // contain or complete a later word.
        if (!row.Word.empty() && text.find(row.Word) != std::string::npos)
            text = Replace(text, row.Word, row.ReplaceWord);
    }
    return text;
}

std::string NgwordTableHelper::ReplaceNGWord(std::string_view word, std::string_view replace)
{
    static const Derived<std::vector<std::string>> words{[] { return FoldedWords(Master().NgwordTable); }};
    std::string text(word);
    Folded folded(text);
    for (const std::string& ngWord : *words) {
        std::size_t found = folded.text.find(ngWord);
        if (found == std::string::npos) continue;
        std::string masked;
        std::size_t from = 0;
        // Copies the text between matches and puts `replace` in place of each match. For "Bad bad"
        // with "bad" and "#", the matches at 0 and 4 move `from` to 3 and then 7, which gives "#
        // #".
        for (; found != std::string::npos; found = folded.text.find(ngWord, found + ngWord.size())) {
            masked.append(text, from, folded.origin[found] - from).append(replace);
            from = folded.origin[found + ngWord.size()];
        }
        text = masked.append(text, from);
        // The offsets belong to the old text, so the new one has to be folded again before the
        // next word is searched.
        folded = Folded(text);
    }
    return text;
}

bool NgwordTableHelper::IsNameContainNGWord(std::string_view word)
{
    static const Derived<std::vector<std::string>> words{[] { return FoldedWords(Master().NameNgwordTable); }};
    const Folded name(word);
    return std::ranges::any_of(
        *words, [&](const std::string& ngWord) { return name.text.find(ngWord) != std::string::npos; });
}

void NgwordTableHelper::OnUpdateNameField(UIInput& input)
{
    std::u32string name;
    for (std::string_view rest = input.Value(); !rest.empty();) {
        const char32_t character = TakeCharacter(rest);
        // Spaces, ideographic spaces and line breaks are dropped wherever they stand, also inside
        // a name.
        if (character < 0x10000 && std::u32string_view(U"\r\n \u3000").find(character) == std::u32string_view::npos)
            name += character;
    }
    // Other white space, such as U+2003, is trimmed at the ends but stays inside. Trimming comes
    // after the filter, because a dropped emoji at the end may leave such a space behind it as the
    // last character.
    const auto isSpace = [](char32_t character) { return u_isUWhiteSpace(static_cast<UChar32>(character)) != 0; };
    while (!name.empty() && isSpace(name.back())) name.pop_back();
    name.erase(name.begin(), std::ranges::find_if_not(name, isSpace));
    std::string text;
    for (const char32_t character : name) AppendCharacter(text, character);
    // A name that is already valid is not written back to the field.
    if (text != input.Value()) input.SetValue(text);
}

bool NgwordTableHelper::CheckWebErrorWord(std::string_view word)
{
    return word.find_first_of(webErrorCharacters) != std::string_view::npos;
}

std::string NgwordTableHelper::AnalysisWebErrorWord(std::string_view word)
{
    std::string text(word);
    std::erase_if(text, [](char character) { return webErrorCharacters.find(character) != std::string_view::npos; });
    return text;
}

} // namespace yondel
