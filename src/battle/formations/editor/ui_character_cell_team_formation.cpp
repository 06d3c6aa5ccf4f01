/*
 * Displays one entry of the team list, either a character or the remove button, and switches
 * between the two as the cell is set up again. Both setups begin with a common reset and then add
 * what their kind needs. The status functions all end in ShowStatus, which rewrites the captions,
 * mask and Selectable together, so that nothing of the previous status remains.
 */
#include "battle/formations/editor/ui_character_cell_team_formation.h"

#include "characters/character_inventory_info.h"
#include "colosseum/teams/colosseum_regulation_utility.h"
#include "colosseum/teams/deck_cost.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

UICharacterCellTeamFormation::UICharacterCellTeamFormation() = default;

void UICharacterCellTeamFormation::Setup(
    const Character& info, bool teamIcon, std::uint64_t regulationId, std::uint32_t additionalCost)
{
    // The reset comes first, as it hides the HP and masks left by the previous content.
    ShowSpecialRemoveObject(false);
    UICharacterCellLarge::Setup(info, teamIcon);
    ChangeCostUpState(additionalCost);
    // A regulation of 0 means none, and the check also keeps CharacterInfo() from being
    // dereferenced; any other id needs a character.
    ShowBuffMask(regulationId != 0 && ColosseumRegulationUtility::IsBuffTake(regulationId, *CharacterInfo()));
    ActiveAbstentionEffectObject(
        regulationId != 0 && !ColosseumRegulationUtility::IsSafeRegulation(regulationId, *CharacterInfo()));
}

void UICharacterCellTeamFormation::SetupRemoveButton()
{
    ShowSpecialRemoveObject(true);
    ShowAsUnowned();
    ClearBadge();
    // The shared reset doesn't cover this effect, so it is cleared here.
    ActiveAbstentionEffectObject(false);
}

void UICharacterCellTeamFormation::ShowSpecialRemoveObject(bool show)
{
    MyCellType = show ? CellType::Remove : CellType::Character;
    SetActive(specialRemoveObject, show);
    SetActive(characterObject, !show);
    HideHp();
    ShowNoHpMask(false);
    ShowJoinTowerMask(false);
    ShowEventStamina({});
    NormalStatus();
}

bool UICharacterCellTeamFormation::IsMonster() const { return CharacterInfo() && CharacterInfo()->IsMonster(); }

void UICharacterCellTeamFormation::ChangeColosseumType()
{
    HideHp();
    SetStaminaBar(false);
    ShowLowStaminaObject(false);
    SetActive(costObject, true);
    if (itemDataIcon) itemDataIcon->ShowLevel(true);
}

void UICharacterCellTeamFormation::ChangeCostUpState(std::uint32_t additionalCost)
{
    const auto data = CharacterInfo() ? CharacterInfo()->Data() : nullptr;
    // Without a character the cost is worked out from an empty record.
    UIUtility::SetLabelText(costNumberLabel, std::to_string(RaisedColosseumCost(OrEmpty(data), additionalCost)));
    SetActive(costUpContainer, additionalCost != 0);
}

void UICharacterCellTeamFormation::ActiveAbstentionEffectObject(bool active, const std::string& text)
{
    SetActive(abstentionEffectObject, active);
    // The front label appears only if the effect is active and there is a text; the default empty
    // text turns it off.
    SetupFrontLabel(active && !text.empty(), text);
}

void UICharacterCellTeamFormation::ShowEventStamina(const std::optional<FormationCharacterHpData::EnigmaUse>& use)
{
    SetActive(eventStaminaLabel, use.has_value());
    if (use)
        SetTextKey(eventStaminaLabel, "DIC_ENIGMA_FORMATION_JOIN_LIMIT_COUNT_FORMAT", use->RemainingUseCount(),
            use->LimitUsedCount);
}

void UICharacterCellTeamFormation::ShowStatus(const Ref<SceneObject>& caption, bool isDimmed)
{
    Selectable = true;
    UIUtility::SetActiveObjects({replaceLabel, removeLabel, cancelLabel}, false);
    SetActive(caption, true);
    // The stamina warnings give way to a caption and return when there is none, including in the
    // disabled status.
    SetActive(staminaWarnings, !caption);
    SetupDisabledMask(isDimmed);
    ShowStyleChange(false);
    SetTextKey(specialRemoveLabel, "DIC_CMN_REMOVE");
}

void UICharacterCellTeamFormation::CancelStatus()
{
    if (MyCellType == CellType::Character) return ShowStatus(cancelLabel, false);
    NormalStatus();
    // Must follow NormalStatus, which sets this label back to the remove text.
    SetTextKey(specialRemoveLabel, "DIC_CMN_CANCEL");
}

void UICharacterCellTeamFormation::NotSelectStatus()
{
    DisabledStatus();
    // Must come after DisabledStatus, because ShowStatus makes the cell selectable again.
    Selectable = false;
}

} // namespace yondel
