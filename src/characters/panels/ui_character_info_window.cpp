/*
 * Fills three separate displays of a character from its inventory record or its master data. The
 * info window combines both sources, rebuilds its stat rows on each call and keeps a single skill
 * panel that it sets up again for the next character. The confirm window starts from a character
 * code and looks up the texts itself. The stats view copies numbers into labels and keeps nothing.
 */
#include "characters/panels/ui_character_info_window.h"

#include "battle/formations/battle_power_utility.h"
#include "characters/cells/ui_height_type_icon.h"
#include "characters/character_display.h"
#include "characters/stats/ability_info.h"
#include "colosseum/teams/ui_colosseum_team_formation_cell.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/skills/ui_skill_info.h"
#include "masterdata/helpers/character_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetLabelText;

void UICharacterInfoWindow::OnCreate() { AddSwipeSound(statsScroll); }

void UICharacterInfoWindow::SetCharacter(const Shared<CharacterInventoryInfo>& characterInfo, bool isMasterName)
{
    // A character without master data is read as an empty record, so the labels and icons below
    // still get values.
    const CharacterData& data = OrEmpty(characterInfo->Data());
    if (characterCell) characterCell->SetUp(characterInfo);
    SetLabelText(nameLabel, isMasterName ? std::string(data.name) : characterInfo->Name);
    SetLabelText(bpLabel, std::to_string(BattlePowerUtility::GetCharacterBattlePower(*characterInfo)));
    roleIcon->SetRoll(UIRollIcon::Roll(data.roll));
    elementIcon->SetAttribute(data.attribute);
    heightTypeIcon->SetHeightType(UIHeightTypeIcon::HeightType(data.heightType));
    ShowResistIcons(resistIcons, data);
    rows.Fill({basicStatsTable, abilityBasicInfo}, *characterInfo, AbilityRows::AllItems());
    SetUpSkillInfo(characterInfo);
    // The slot number advances with the icons: the right one shows slot 0 and the left one slot 1.
    // Changing the order of the list changes which item appears where.
    std::uint8_t slot = 0;
    for (const Ref<UIItemDataIcon>& icon : {equipIconRight, equipIconLeft}) {
        const auto worn = ItemInventoryModel::GetCharacterEquipedItem(*characterInfo, slot++);
        // An empty slot, or an item without master data, hides the icon, so nothing stays visible
        // from the character shown before.
        UIUtility::SetActive(icon, worn && worn->Data());
        if (icon && worn && worn->Data()) icon->Setup(worn->Data());
    }
}

void UICharacterInfoWindow::SetUpSkillInfo(const Shared<CharacterInventoryInfo>& character)
{
    if (!skillInfoParentObj || !skillInfoBase) return;
    // The panel is created on the first call and reused. The callback is added in here so that it
    // is registered once, and before SetUp so that the first set-up triggers it too.
    if (!skillInfo) {
        skillInfo = UIUtility::InstantiateGetComponent(skillInfoParentObj, skillInfoBase);
        skillInfo->OnSetUpComplete.Add<&UISkillInfo::DisableUpgradeButtons>(*skillInfo);
    }
    skillInfo->SetUp(character, false, false, false); // set up every time, as equipment may change the skills
}

void UICharacterInfoWindow::OnClickClose()
{
    // Ignores further clicks while the closing animation runs, so Close isn't called twice for one
    // opening.
    if (IsOpen() && !isDuringCloseAnimation()) Close();
}

void UICharacterDetailConfirmWindow::Setup(std::uint64_t code)
{
    const auto data = CharacterTableHelper::GetCharacterData(code);
    // Introductions are filed under the base character code, so the forms of a character share one
    // text. An unknown code leads to empty records for the labels and a hidden icon.
    const auto introduction = data ? Find(Master().IntroductionTable, data->baseCharacterCode) : nullptr;
    SetLabelText(nameLabel, std::string(OrEmpty(data).name));
    SetLabelText(descriptionLabel, std::string(OrEmpty(introduction).colosseumOperation));
    // A long text may have been scrolled before, so the next one starts from the scroll view's
    // reset position.
    if (scrollView) scrollView->ResetPosition();
    UIUtility::SetActive(icon, bool(data));
    if (icon && data) icon->Setup(data);
}

void UIUserInformationCharacterStats::SetUp(const CharacterInventoryInfo& character)
{
    const CharacterParameterInfo& stats = character.ParameterInfo();
    SetLabelText(levelLabel, Format("Lv.{0}", character.Level));
    SetLabelText(hpLabel, std::to_string(stats.Hp));
    SetLabelText(physicalAttackLabel, std::to_string(stats.PhysicsAttack));
    SetLabelText(physicalDefenseLabel, std::to_string(stats.PhysicsDefense));
    SetLabelText(magicAttackLabel, std::to_string(stats.MagicAttack));
    SetLabelText(magicDefenseLabel, std::to_string(stats.MagicDefense));
}

} // namespace yondel
