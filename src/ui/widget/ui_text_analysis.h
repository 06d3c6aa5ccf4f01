#pragma once
#include "core/text/text_analysis.h"
#include "core/yondel_behaviour.h"

#include "engine/ui/ui_label.h"

namespace yondel {

/// The commands inside texts that are shown, as in "Bring 3 </item_name$5> to </npc_name$8>". Texts that tell a time
/// have to be expanded again to go on.
struct UITextAnalysis {
    using OptionalArgs = TextAnalysis::OptionalArgs;
    static std::string Analysis(
        std::string_view text, const OptionalArgs& args, const TextAnalysis::CommandHandler& handler);
    static std::string Analysis(std::string_view text, const TextAnalysis::CommandHandler& handler)
    {
        return Analysis(text, {}, handler);
    }
    static std::string Analysis(std::string_view text, const OptionalArgs& args = {})
    {
        return Analysis(text, args, AnalysisCommand);
    }
    /// What one command stands for; unknown ones stay as they are.
    static std::string AnalysisCommand(std::string_view word, const OptionalArgs& args);
    static std::string AnalysisCommandInstanceDungeon(std::string_view word, const OptionalArgs& args);

    /// At most so many UTF-16 units, the last of them "…" when something is left out. Below 1: no limit.
    static std::string LengthLimit(std::string_view text, int limit);
};

/// A label whose texts may have commands.
class UILabelAnalysis : public YondelBehaviour {
public:
    void Setup(UILabel* label);
    static std::string OnUILabelRequestChangeLabel(const std::string& text) { return UITextAnalysis::Analysis(text); }

    void OnCreate() override;

private:
    Field<Ref<UILabel>> targetUILabel{"targetUILabel"};
};

} // namespace yondel
