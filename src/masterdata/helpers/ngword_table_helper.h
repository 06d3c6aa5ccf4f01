#pragma once
#include <string>
#include <string_view>

namespace engine {
class UIInput;
}

namespace yondel {

/// Words that players may not use.
struct NgwordTableHelper {
    /// With the replacement that the data has for each.
    static std::string AnalysisNGWord(std::string_view word);
    /// All masked, in whatever case they are written.
    static std::string ReplaceNGWord(std::string_view word, std::string_view replace);
    static bool IsNameContainNGWord(std::string_view word);

    /// Takes out of the field what a name can't have: spaces, line breaks, emoji.
    static void OnUpdateNameField(engine::UIInput& input);

    // The characters ; & and %.
    static bool CheckWebErrorWord(std::string_view word);
    static std::string AnalysisWebErrorWord(std::string_view word);
};

} // namespace yondel
