#pragma once
#include <string>
#include <string_view>

namespace engine {
class UIInput;
}

namespace yondel {

/// Words that are forbidden in player texts and names.
struct NgwordTableHelper {
    /// Replaces each word, in its exact case, by the replacement that the data has for it.
    static std::string AnalysisNGWord(std::string_view word);
    /// Replaces all words, in any case, by `replace`.
    static std::string ReplaceNGWord(std::string_view word, std::string_view replace);
    static bool IsNameContainNGWord(std::string_view word);

    /// Removes what a name can't contain: spaces, line breaks, and all characters from U+10000 on, such as emoji.
    static void OnUpdateNameField(engine::UIInput& input);

    // Find and remove the characters ; & and %.
    static bool CheckWebErrorWord(std::string_view word);
    static std::string AnalysisWebErrorWord(std::string_view word);
};

} // namespace yondel
