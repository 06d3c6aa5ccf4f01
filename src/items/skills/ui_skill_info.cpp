/*
 * Builds the skill list of one character and opens the upgrade or detail window for the skill that
 * the player picks. SetUp gathers the learnt and the locked skills into rows, fills a cell from
 * each and connects the cell's callbacks. Those callbacks read characterInfo when they run, so it
 * has to match the cells on screen.
 */
#include "items/skills/ui_skill_info.h"

#include "characters/character_display.h"
#include "items/skills/character_skills.h"
#include "items/skills/ui_skill_detail_window.h"
#include "items/skills/ui_skill_info_cell.h"
#include "items/skills/upgrade/ui_skill_upgrade_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

UISkillInfo::UISkillInfo() = default;

void UISkillInfo::OnCreate() { AddSwipeSound(skillInfoScroll); }

void UISkillInfo::SetUp(
    const Shared<CharacterInventoryInfo>& character, bool canUpgrade, bool isLibrary, bool isOperability)
{
    // The exchange stores the new character and yields the old one. The cells are dropped only if
    // the two differ; otherwise they are refilled.
    if (std::exchange(characterInfo, character) != character) skillInfoCells.Clear();
    // A character of the library has no skills of its own; its initial skills aren't marked as locked.
    const bool isUnowned = character->Skill.defaultSkillCode == 0 && character->Skill.activeSkillCodeList.empty();
    std::vector<std::pair<SkillContainer, bool /*locked*/>> rows;
    for (const SkillContainer& skill : CharacterSkills::GetSkillContainerList(*character, character->Skill))
        rows.emplace_back(skill, false);
    // The loop works on a copy, since the library changes the skill codes before the row is
    // stored.
    for (SkillContainer skill : CharacterSkills::Locked(*character)) {
        if (isLibrary) CharacterSkills::SetOpenedHighRankSkillCode(OrEmpty(character->Data()), skill);
        rows.emplace_back(skill, !isUnowned);
    }
    skillInfoCells.Refill(skillInfoTable, skillInfoCell, rows, [&](UISkillInfoCell& cell, const auto& row) {
        const auto& [skill, locked] = row;
        cell.SetUp(skill, {locked, canUpgrade, isOperability, character->Serial,
                              CharacterSkills::GetEquipmentData(skill.code, *character)});
        cell.onSkillIconSelected = std::bind_front(&UISkillInfo::OpenSkillUpgradeWindow, this);
        cell.onSkillDetail = [this, isLibrary](const AnySkill& asked, const SkillContainer& container) {
            OpenSkillDetailWindow(asked, container, isLibrary);
        };
    });
    // This has to follow the refill: the rows of an unowned character aren't locked, so each
    // cell's SetUp may have turned its button on.
    if (isUnowned) DisableUpgradeButtons();
    OnSetUpComplete();
}

void UISkillInfo::DisableUpgradeButtons()
{
    for (const auto& cell : skillInfoCells) cell->HideUpgradeButton();
}

void UISkillInfo::OpenSkillUpgradeWindow(const AnySkill& skill, const SkillContainer& container) const
{
    // The level here is without the anima enhancements, so these don't use up the upgrade limit.
    // The upgrade window receives their number separately.
    if (skill.Level() >= skill.UpgradeLimit()) return Tell("DIC_SKILL_ERROR_REACH_MAX_LEVEL");
    WindowManager::CreateAndOpen<&UISkillUpgradeWindow::SetUpSkill>(
        skill, characterInfo->Serial, container.animaEnhancedTimes);
}

void UISkillInfo::OpenSkillDetailWindow(const AnySkill& skill, const SkillContainer& container, bool isLibrary) const
{
    UISkillDetailWindow::Show(skill, characterInfo, isLibrary, container);
}

} // namespace yondel
