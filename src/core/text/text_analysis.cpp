/*
 * Splits a text at angle brackets and lets the caller's handler replace the pieces that begin with
 * a slash. The other functions read a command's argument or build coloured words for the result.
 */
#include "core/text/text_analysis.h"

#include "engine/text.h"

namespace yondel::TextAnalysis {

std::string Analysis(std::string_view text, const OptionalArgs& args, const CommandHandler& handler)
{
    std::string result;
    // Both brackets are plain separators and needn't pair up: "/x<y>" gives the command "/x" and
    // the text "y".
    for (const std::string_view piece : Split(text, "<>")) {
        if (piece.starts_with('/'))
            result += handler(piece, args);
        else
            result += piece;
    }
    return result;
}

bool IsContainAnalysisCommandChars(std::string_view text) { return text.find_first_of("<>") != std::string_view::npos; }

// The result is a view, so the text behind `word` must outlive it.
std::optional<std::string_view> GetArgs(std::string_view word)
{
    const auto pieces = Split(word, "$");
    return pieces.size() > 1 ? std::optional(pieces[1]) : std::nullopt;
}

std::string ParseArgs_string(std::string_view word, std::string_view defaultValue)
{
    return std::string(GetArgs(word).value_or(defaultValue));
}

std::string CreateAddWord(std::string_view word, std::string_view color, bool addSpace)
{
    return Format("{2}[c]{1}{0}[-][/c]{2}", word, color, addSpace ? " " : "");
}

std::string CreateAddWord(std::string_view word) { return Format(" {0} ", word); }

std::string StringToAnalysisItemName(std::string_view itemName, bool addSpace)
{
    return CreateAddWord(itemName, "[00AB00]", addSpace);
}

} // namespace yondel::TextAnalysis
