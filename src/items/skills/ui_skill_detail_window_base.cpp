/*
 * Fills the widgets that the skill windows share, with the category deciding part of the icon's
 * look.
 */
#include "items/skills/ui_skill_detail_window_base.h"

#include "ui/widgets.h"

namespace yondel {

void UISkillDetailWindowBase::UpdateSkillInfoDisplay(
    const AnySkill& skill, Category category, std::int32_t enhancedTimes)
{
    skillNameLabel->SetText(skill.Name());
    skillDescriptionLabel->SetText(skill.Description());
    skillCategoryIcon->SetUp(category);
    // The count of enhancements goes to the icon alone; the name and description come from `skill`
    // as it was passed in.
    skillIconCell->SetUp(skill.Code(), {.isActiveSkill = bool(skill.active),
                                           .isNormalSkill = category == Category::Normal,
                                           .enhancedTimes = enhancedTimes,
                                           .hideLevel = category == Category::Ancient});
}

} // namespace yondel
