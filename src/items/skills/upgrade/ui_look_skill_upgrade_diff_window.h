#pragma once
#include "items/skills/ui_skill_detail_window_base.h"

namespace yondel {

/// Shows what the next enhancement by anima would make of a passive skill.
class UILookSkillUpgradeDiffWindow : public UISkillDetailWindowBase {
public:
    /// `skillData` already includes the enhancements that the skill has now.
    void Setup(Row<PassiveSkillData> skillData, const SkillContainer& skillContainer);

private:
    Field<Ref<UILabel>> currentLevelLabel{"currentLevelLabel"}, nextLevelLabel{"nextLevelLabel"},
        nextInfoLabel{"nextPassvieSkillInfoLabel"};
};

} // namespace yondel
