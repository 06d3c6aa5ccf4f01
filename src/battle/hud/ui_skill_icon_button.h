#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/ui/touch.h"

namespace yondel {

/// The icon and level of a skill.
class UISkillIconButton : public YondelBehaviour, public TouchListener {
public:
    /// Does nothing when the master data has no such skill.
    void SetUp(std::uint64_t skillCode, Ref<UIScrollView> scrollView, bool isActiveSkill, bool locked);
    void OnSelectSkill();
    void OnPress(bool pressed) override;
    UIIcon* GetSkillIcon() const { return skillIcon.Get(); }

    int No = 0;
    std::function<void(Row<SkillData>)> onSkillIconSelected;
    std::function<void(Row<PassiveSkillData>)> onPassiveSkillIconSelected;
    // Called when the icon is pressed (true) or released (false), with the skill and the button's position.
    std::function<void(bool, Row<SkillData>, Vec3)> onPressedSkillIcon;
    std::function<void(bool, Row<PassiveSkillData>, Vec3)> onPressedPassiveSkillIcon;

private:
    Field<Ref<UIIcon>> skillIcon{"skillIcon"};
    Field<Ref<UILabel>> skillLevelLabel{"skillLevelLabel"};
    Field<Ref<SceneObject>> LockedFilter{"LockedFilter"};
    Handlers<&UISkillIconButton::OnSelectSkill> handlers;
    Row<SkillData> skillData;
    Row<PassiveSkillData> passiveSkillData;
};

} // namespace yondel
