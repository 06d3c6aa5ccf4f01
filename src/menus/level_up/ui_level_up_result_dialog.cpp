/*
 * Fills one result window from the states before and after a gain, either of a character or of the
 * yondel. Both setups use the same widgets, send the levels through `ShowLevels` and leave the
 * stats to `statChanges`. Each also sets `isCharacterLevelUp`, which decides on closing whether
 * the field menu checks its tutorial.
 */
#include "menus/level_up/ui_level_up_result_dialog.h"

#include "characters/cells/character_cells.h"
#include "characters/character_inventory_info.h"
#include "characters/growth/stat_changes.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/level_up/experience.h"
#include "ui/widgets.h"

namespace yondel {

void UILevelUpResultDialog::SetUp(
    const Shared<CharacterInventoryInfo>& before, const Shared<CharacterInventoryInfo>& after, bool isInParty)
{
    isCharacterLevelUp = true;
    characterCell->Setup(after, isInParty);
    characterCell->ShowStamina(false);
    characterCell->ShowNameLabel(false);
    characterCell->ShowElementIcon(true);
    beforeMaxLevelLabel->SetText(std::to_string(before->MaxLevel()));
    afterMaxLevelLabel->SetText(std::to_string(after->MaxLevel()));
    nameLabel->SetText(before->Name);
    // Widened to 64 bits before the subtraction, so that 32-bit values can't wrap; from 300 to
    // 1,000 the label reads "+ 700".
    expGot->SetText("+ " + std::to_string(std::int64_t{after->Expericence} - before->Expericence));
    // The gauge belongs to the level reached, so its bounds come from the later state.
    const CharacterExpData& level = OrEmpty(after->ParameterInfo().ExpData());
    UIUtility::SetActive(characterOnly, true);
    expGauge->SetValue(GaugeFraction(after->Expericence, level.totalExp, level.requiredExp));
    ShowLevels(before->Level, after->Level);
    statChanges->SetUp(*after, before->ParameterInfo(), after->ParameterInfo());
}

void UILevelUpResultDialog::SetUpYondel(const IconData& iconData, const std::string& name,
    const YondelLevelTableData& before, const YondelLevelTableData& after, std::uint32_t addExp)
{
    isCharacterLevelUp = false;
    characterCell->SetUpIconData(iconData, name);
    // The same cell also serves characters, so a badge left from one has to go.
    characterCell->ClearBadge();
    characterCell->ShowElementIcon(false);
    nameLabel->SetText(name);
    expGot->SetText(std::to_string(addExp));
    UIUtility::SetActive(characterOnly, false);
    ShowLevels(before.level, after.level);
    statChanges->SetUp(before, after);
}

void UILevelUpResultDialog::ShowLevels(std::uint32_t before, std::uint32_t after)
{
    // The last argument is true only for a real rise: 10 to 11 gives true, 10 to 10 false.
    levelRow->SetUp(TextOf("DIC_LEVEL_UP_RESULT_LEVEL"), std::to_string(before), std::to_string(after), after > before);
}

void UILevelUpResultDialog::OnClickClose()
{
    // Without a field menu, or after a gain of the yondel, the window just closes.
    if (UIFieldMenu* menu = UIFieldMenu::Current(); menu && isCharacterLevelUp) menu->CheckTutorialEvolutionLevel();
    Close();
}

} // namespace yondel
