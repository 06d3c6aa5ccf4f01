#pragma once
#include "core/text/text_analysis.h"
#include "core/yondel_behaviour.h"

#include "engine/ui/ui_label.h"

namespace yondel {

/// Expands the commands in texts for the player, as in "Bring 3 </item_name$5> to </npc_name$8>". A text with a
/// remaining time must be expanded again to update it.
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
    /// Returns the text for one command; unknown commands stay as they are.
    static std::string AnalysisCommand(std::string_view word, const OptionalArgs& args);
    static std::string AnalysisCommandInstanceDungeon(std::string_view word, const OptionalArgs& args);

    /// Cuts the text to this many UTF-16 units, the last of them "…". Below 1 there is no limit.
    static std::string LengthLimit(std::string_view text, int limit);
};

/// Expands the commands in a label's texts.
class UILabelAnalysis : public YondelBehaviour {
public:
    void Setup(UILabel* label);
    static std::string OnUILabelRequestChangeLabel(const std::string& text) { return UITextAnalysis::Analysis(text); }

    void OnCreate() override;

private:
    Field<Ref<UILabel>> targetUILabel{"targetUILabel"};
};

} // namespace yondel
