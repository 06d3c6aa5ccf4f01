#pragma once
#include "items/skills/ui_skill_detail_window_base.h"

namespace yondel {

/// What anima would make of a passive skill.
class UILookSkillUpgradeDiffWindow : public UISkillDetailWindowBase {
public:
    /// The skill as anima has made it so far.
    void Setup(Row<PassiveSkillData> skillData, const SkillContainer& skillContainer);

private:
    Field<Ref<UILabel>> currentLevelLabel{"currentLevelLabel"}, nextLevelLabel{"nextLevelLabel"},
        nextInfoLabel{"nextPassvieSkillInfoLabel"};
};

} // namespace yondel
