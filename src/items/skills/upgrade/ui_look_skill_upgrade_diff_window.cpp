/*
 * Fills a window that sets a passive skill beside its evolved form: the base window shows the
 * present skill, the labels add both levels and the next description.
 */
#include "items/skills/upgrade/ui_look_skill_upgrade_diff_window.h"

#include "ui/widgets.h"

namespace yondel {

void UILookSkillUpgradeDiffWindow::Setup(Row<PassiveSkillData> skillData, const SkillContainer& skillContainer)
{
    const AnySkill skill(skillData);
    UpdateSkillInfoDisplay(skill, Category::Passive, skillContainer.animaEnhancedTimes);
    currentLevelLabel->SetText(std::to_string(skill.Level()));
    nextLevelLabel->SetText(std::to_string(skill.Level() + 1));
    nextInfoLabel->SetText(skill.Evolved().Description());
}

} // namespace yondel
