/*
 * Fills one line of a skill's description, and the status effect icons within it, from prepared
 * parameter data.
 */
#include "items/skills/ui_skill_parameter_cell.h"

#include "battle/hud/gauges/condition_icons.h"
#include "ui/widgets.h"

namespace yondel {

UISkillParameterIconGridCell::UISkillParameterIconGridCell() = default;

void UISkillParameterIconGridCell::SetUp(const DetailIconData& icon)
{
    if (iconCell) iconCell->Set(icon.Icon);
    UIUtility::SetLabelText(nameLabel, icon.Name);
    // An effect time of 0 leaves the label empty.
    UIUtility::SetLabelText(
        effectTimeLabel, icon.EffectTime != 0 ? TextOf("DIC_SKILL_PARAM_CONDITIONTIME_FORMAT", icon.EffectTime) : "");
    // The number appears from 2 stacks on: 2 gives "2", while 1 gives an empty text.
    UIUtility::SetLabelText(effectStackLabel, icon.EffectStack >= 2 ? std::to_string(icon.EffectStack) : "");
}

void UISkillParameterCell::SetUp(const SkillParameterBase& parameter)
{
    UIUtility::SetSprite(parameterTitleIcon, parameter.SpriteName);
    UIUtility::SetLabelText(parameterTitleLabel, parameter.Title);
    UIUtility::SetLabelText(parameterDetailLabel, parameter.Detail);
    onTap = parameter.OnTap;
    // Only a line with an action shows its button. As the action is replaced on each SetUp, a
    // reused cell can't keep an old one.
    UIUtility::SetActive(parameterButton, bool(onTap));
    UIUtility::SetLabelText(summonTypeText, parameter.SummonTypeText);
    icons.Fill(parameterIconTable, parameterIconCell, parameter.DetailIcons, &UISkillParameterIconGridCell::SetUp);
}

} // namespace yondel
