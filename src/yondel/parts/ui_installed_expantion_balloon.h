/*
 * Declares a timed balloon and the label that draws one of its lines. SetUp turns the ContentsLine
 * entries into labels in the table, and a static list shared by the balloons lets a new one hide
 * others of its group.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UIInstalledExpantionBaloonLabel;

/// Lists the combined effects of the facilities for a while.
class UIInstalledExpantionBalloon : public YondelBehaviour {
public:
    enum class LineType { Empty, Title, TotalLabel, ItemLabel };
    // rightStr is shown only for TotalLabel and ItemLabel lines.
    struct ContentsLine {
        LineType type{};
        std::string leftStr{}, rightStr{};
    };
    UIInstalledExpantionBalloon();

    /// Hides other balloons of the same group, unless the group is 0.
    void SetUp(const std::string& title, const std::vector<ContentsLine>& lines, std::uint32_t toggleGroupId);
    void HideBalloonImmediately() { object.SetActive(false); }
    std::uint32_t BalloonToggleGroupId = 0;

private:
    void OnDisable() override;
    Routine ShowBalloon();

    // Holds only balloons with a nonzero group; OnDisable takes them out again.
    static inline std::vector<Ref<UIInstalledExpantionBalloon>> playingBalloonList;
    Field<Ref<UILabel>> titleLable{"titleLable"};
    Field<Ref<UITable>> table{"table"};
    Field<Template<UIInstalledExpantionBaloonLabel>> itemLabelBase{"itemLabelBase"};
    CellList<UIInstalledExpantionBaloonLabel> labels;
    // Kept so that OnDisable can stop a routine that is still waiting.
    Running showBalloon;
};

class UIInstalledExpantionBaloonLabel : public YondelBehaviour {
public:
    void SetUp(const UIInstalledExpantionBalloon::ContentsLine& line);

private:
    Field<Ref<UILabel>> headingLabel{"headingLabel"}, leftLabel{"leftLabel"}, rightLabel{"rightLabel"};
};

} // namespace yondel
