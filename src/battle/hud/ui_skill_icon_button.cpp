/*
 * Shows one skill, active or passive, and reports taps and presses with the master data row behind
 * it. SetUp looks in one table according to isActiveSkill, so at most one of the two stored rows
 * is set, and the handlers pick their callback by that.
 */
#include "battle/hud/ui_skill_icon_button.h"

#include "battle/hud/hud_utility.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "masterdata/lookup.h"
#include "ui/widgets.h"

namespace yondel {

void UISkillIconButton::SetUp(std::uint64_t skillCode, Ref<UIScrollView> scrollView, bool isActiveSkill, bool locked)
{
    if (scrollView) object.Need<UIDragForwarder>().scrollView = scrollView;
    const auto active = isActiveSkill ? SkillTableHelper::GetSkillData(skillCode) : nullptr;
    const auto passive =
        isActiveSkill ? nullptr : PassiveSkillTableHelper::GetPassiveSkillData(static_cast<std::uint32_t>(skillCode));
    if (!active && !passive) return;
    // Both rows are replaced together, so a button that changes from active to passive drops its
    // old row.
    skillData = active;
    passiveSkillData = passive;
    skillIcon->Set(IconOf(active ? active->icon : passive->icon));
    // A passive skill leaves `active` null and is shown with level 1; an active skill of level 5
    // shows 5.
    SetTextKey(skillLevelLabel, "DIC_PARAM_LEVEL_FORMAT", std::max<std::uint32_t>(OrEmpty(active).level, 1));
    UIUtility::SetActive(LockedFilter, locked);
}
void UISkillIconButton::OnSelectSkill()
{
    if (skillData) SafeInvoke(onSkillIconSelected, skillData);
    if (passiveSkillData) SafeInvoke(onPassiveSkillIconSelected, passiveSkillData);
}
void UISkillIconButton::OnPress(bool pressed)
{
    if (skillData) SafeInvoke(onPressedSkillIcon, pressed, skillData, transform.Position());
    if (passiveSkillData) SafeInvoke(onPressedPassiveSkillIcon, pressed, passiveSkillData, transform.Position());
}

} // namespace yondel
