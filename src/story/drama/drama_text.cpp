/*
 * Cuts the raw text of drama rows at its angle brackets into commands or choices, and prepares the
 * text that is displayed. A piece that begins with a slash is a command; a choice begins with a
 * number.
 */
#include "story/drama/drama_text.h"

#include "ui/widget/ui_text_analysis.h"

#include "engine/log.h"
#include "engine/numbers.h"
#include "engine/text.h"

#include <algorithm>

namespace yondel {

std::string DramaText(const DramaData& row)
{
    return UITextAnalysis::Analysis(
        row.text, UITextAnalysis::OptionalArgs{.uintValue = static_cast<std::uint32_t>(row.code), .boolValue = true});
}

std::vector<std::string_view> CommandWords(std::string_view text)
{
    auto words = Split(text, "<>");
    std::erase_if(words, [](std::string_view word) { return !word.starts_with('/'); });
    return words;
}

bool HasSkipText(std::string_view text)
{
    return std::ranges::any_of(CommandWords(text), [](auto word) { return word.starts_with("/skip_text"); });
}

std::vector<DramaChoice> AnalysisQuestionParam(std::string_view text)
{
    std::string expanded(text);
    // The name tags contain brackets and a slash themselves, so they are replaced before the split
    // below could tear them apart.
    for (int digit = 0; digit <= 9; ++digit)
        if (const std::string name = Format("</avatar_name${0}>", digit); expanded.find(name) != std::string::npos)
            expanded = Replace(expanded, name, UITextAnalysis::Analysis(name));

    std::vector<DramaChoice> choices;
    for (const std::string_view piece : Split(expanded, "<>")) {
        if (piece.empty()) continue;
        // Only the first slash divides, so "2/Red/Blue" becomes branch 2 with the text "Red/Blue".
        const std::size_t slash = piece.find('/');
        const auto index = Parse<std::int32_t>(piece.substr(0, slash));
        if (index && slash != std::string_view::npos)
            choices.push_back({*index, std::string(piece.substr(slash + 1))});
        else
            Log(LogKind::Warning, Format("A drama's choice is malformed: {0}", piece));
    }
    return choices;
}

} // namespace yondel
