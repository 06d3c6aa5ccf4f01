#pragma once
#include "items/skills/any_skill.h"
#include "items/skills/skill_icons.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Base of the windows about one skill. Shows its icon, name, category and description.
class UISkillDetailWindowBase : public FieldWindow {
protected:
    using Category = SkillCategoryIcon::SkillCategory;

    /// `skill` already includes the enhancements by anima.
    void UpdateSkillInfoDisplay(const AnySkill& skill, Category category, std::int32_t enhancedTimes);

private:
    Field<Ref<UILabel>> skillNameLabel{"skillNameLabel"}, skillDescriptionLabel{"skillDescriptionLabel"};
    Field<Ref<UISkillIconCell>> skillIconCell{"skillIconCell"};
    Field<Ref<SkillCategoryIcon>> skillCategoryIcon{"skillCategoryIcon"};
};

} // namespace yondel
