/*
 * Shows passive skills in three nested views. The boss cell hands the codes of a boss's defeat to
 * the passive info, which chooses one change and has a buff cell draw the skill itself. Set
 * reports whether it found something to show, and its callers use that result to decide on
 * visibility.
 */
#include "modes/enigma/field/passive_cells.h"

#include "masterdata/helpers/skill_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

void UIEnigmaBuffCell::Setup(std::uint32_t passiveCode)
{
    const auto skill = PassiveSkillTableHelper::GetPassiveSkillData(passiveCode);
    // Set on each call, so a cell that was hidden for an unknown code appears again when it gets a
    // known one.
    object.SetActive(skill != nullptr);
    if (!skill) return;
    buffIcon->Set(OrEmpty(skill->icon));
    buffNameLabel->SetText(std::string(skill->name));
    buffNameLabel->SetColor(skill->isBuff ? buffTextColor : debuffTextColor);
    SetActive(arrowUp, skill->isBuff);
    SetActive(arrowDown, !skill->isBuff);
}

bool UIEnigmaPassiveInfo::Set(const PassiveCodeData& codes)
{
    struct Change {
        std::uint32_t code;
        bool isAlly, isActivate;
        std::string_view title;
    };
    // The order of the rows is the priority: allies before enemies, and activation before removal.
    // With codes 0, 12, 0 and 30, code 12 is shown as a removal from allies.
    const Change changes[] = {{codes.allyActivateCode, true, true, "DIC_ENIGMA_ALLY_ACTIVATE_PASSIVE"},
        {codes.allyRemoveCode, true, false, "DIC_ENIGMA_ALLY_REMOVE_PASSIVE"},
        {codes.enemyActivateCode, false, true, "DIC_ENIGMA_ENEMY_ACTIVATE_PASSIVE"},
        {codes.enemyRemoveCode, false, false, "DIC_ENIGMA_ENEMY_REMOVE_PASSIVE"}};
    // The code itself serves as the condition, so the first row that isn't 0 is found.
    const Change* change = std::ranges::find_if(changes, &Change::code);
    const auto skill =
        change == std::end(changes) ? nullptr : PassiveSkillTableHelper::GetPassiveSkillData(change->code);
    // Also reached if the master data lacks the chosen code. The widgets then keep their former
    // content, so the caller has to hide the view.
    if (!skill) return false;
    passive->Setup(change->code);
    SetTextKey(passiveTitleLabel, change->title);
    SetActive(targetAllyIconObj, change->isAlly);
    SetActive(targetEnemyIconObj, !change->isAlly);
    SetActive(passiveActivateIconObj, change->isActivate);
    // Only a removal is coloured by the kind of skill that is lost; an activation has the default
    // colour.
    passiveBackGroundSprite->SetColor(change->isActivate ? defaultSpriteColor
                                      : skill->isBuff    ? buffSpriteColor
                                                         : debuffSpriteColor);
    return true;
}

void UIEnigmaMediumBossInfoCell::SetUp(const FieldEnigmaBossData& boss)
{
    UIUtility::SetSprite(numberSprite, boss.MediumBossSpriteName(), true);
    UIUtility::SetProgressBarValue(bossHpBar, boss.CurrentHpRate());
    // Remembered because the effect is shown later, on a call to SetActiveBuffRoot. It is false if
    // the cell has no passive view at all.
    hasPassive = passiveInfo && passiveInfo->Set(boss.PassiveCodesOnDefeat());
    SetActiveBuffRoot(false);
}

// A request to show the effect does nothing visible for a boss whose defeat changes no passive
// skill.
void UIEnigmaMediumBossInfoCell::SetActiveBuffRoot(bool isActive) { SetActive(passiveInfo, isActive && hasPassive); }

} // namespace yondel
