/*
 * Fills the icon of a skill and the label of a skill category. The cell's SetUp looks up a record
 * and keeps it, and OnSelectSkill later hands that record to a handler, so a tap reports nothing
 * before SetUp.
 */
#include "items/skills/skill_icons.h"

#include "masterdata/helpers/skill_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

void UISkillIconCell::SetUp(std::uint64_t skillCode, const Look& look)
{
    UIUtility::SetActive(skillLevelLabel, !look.hideLevel);
    // At least one of the two rows is reset on each call, so a reused cell doesn't report a former
    // skill of the other kind.
    skillData = look.isActiveSkill ? SkillTableHelper::GetSkillData(skillCode) : nullptr;
    passiveSkillData = look.isActiveSkill
                           ? nullptr
                           : PassiveSkillTableHelper::GetPassiveSkillData(static_cast<std::uint32_t>(skillCode));
    // For an unknown code both rows are null by now, but level, lock and enhancement stay as they
    // were.
    if (!skillData && !passiveSkillData) return;
    skillIcon->Set(OrEmpty(skillData ? skillData->icon : passiveSkillData->icon));
    SetTextKey(skillLevelLabel, "DIC_PARAM_LEVEL_FORMAT", SkillTableHelper::GetSkillLevel(skillCode));
    UIUtility::SetActive(lockedFilter, look.locked);
    SetEnhancedIcon(look.isActiveSkill, look.isNormalSkill, look.enhancedTimes);
}

void UISkillIconCell::SetEnhancedIcon(bool isActive, bool isNormal, std::int32_t enhancedTimes)
{
    if (!enhancedIcon || !enhancedTimesLabel) return;
    // Passive is tested before normal, so isNormal has no effect on a passive skill.
    UIUtility::SetSprite(enhancedIcon, enhancedTimes <= 0 ? ""
                                       : !isActive        ? "skillicon_passive"
                                       : isNormal         ? "skillicon_normal"
                                                          : "skillicon_active");
    enhancedTimesLabel->SetText(std::to_string(enhancedTimes));
}

void UISkillIconCell::OnSelectSkill()
{
    if (skillData) SafeInvoke(onSkillIconSelected, *skillData);
    if (passiveSkillData) SafeInvoke(onPassiveSkillIconSelected, *passiveSkillData);
}

void SkillCategoryIcon::SetUp(SkillCategory category)
{
    using enum SkillCategory;
    // None has no case of its own and is labelled like Ancient.
    SetTextKey(iconLabel, category == Normal    ? "DIC_SKILL_NORMAL"
                          : category == Active  ? "DIC_SKILL_ACTIVE"
                          : category == Passive ? "DIC_SKILL_PASSIVE"
                                                : "DIC_SKILL_ANCIENT");
    // Passive, Ancient and None share the last colour.
    UIUtility::SetLabelColor(iconLabel, category == Normal   ? autoSkillColor
                                        : category == Active ? activeSkillColor
                                                             : passiveSkillColor);
}

} // namespace yondel
