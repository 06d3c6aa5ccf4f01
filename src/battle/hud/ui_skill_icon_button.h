#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// The picture and level of a skill.
class UISkillIconButton : public YondelBehaviour {
public:
    void SetUp(std::uint64_t skillCode, Ref<UIScrollView> scrollView, bool isActiveSkill, bool locked);
    std::function<void(Row<SkillData>)> onSkillIconSelected;
    std::function<void(Row<PassiveSkillData>)> onPassiveSkillIconSelected;
    // Down or up, and where the button is.
    std::function<void(bool, Row<SkillData>, Vec3)> onPressedSkillIcon;
    std::function<void(bool, Row<PassiveSkillData>, Vec3)> onPressedPassiveSkillIcon;
};

} // namespace yondel
