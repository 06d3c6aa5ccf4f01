/*
 * Draws one deck slot on top of the base character cell: SetUp fills in the name and frames and
 * clears the marks, then ShowStatus may set a mark. An empty slot gets a blank name and no frame.
 */
#include "colosseum/teams/ui_colosseum_team_formation_cell.h"

#include "characters/character_inventory_info.h"
#include "colosseum/teams/deck_edit.h"
#include "modes/shared/ranking_list.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

UIColosseumTeamFormationCell::UIColosseumTeamFormationCell() = default;

void UIColosseumTeamFormationCell::SetUp(
    const Character& character, std::uint64_t regulationId, std::uint32_t additionalCost)
{
    UIColosseumCharacterCell::SetUp(character, regulationId, additionalCost);
    ShowPlayersName(characterName, character ? character->Name : "");
    SetActive(mercenaryFrame, character && character->IsMercenary());
    SetActive(legendFrame, character && OrEmpty(character->Data()).isLegendCharacter);
    // Clears the mark of the slot's earlier content, so callers set a mark after SetUp. None
    // matches none of the comparisons in ShowStatus and hides all six objects.
    ShowStatus(SlotMark::None);
}

void UIColosseumTeamFormationCell::ShowStatus(SlotMark mark)
{
    SetActive(disabledMask, mark == SlotMark::Disabled);
    SetActive(joinLabel, mark == SlotMark::Join);
    SetActive(replaceLabel, mark == SlotMark::Replace);
    SetActive(moveLabel, mark == SlotMark::Move);
    SetActive(cancelLabel, mark == SlotMark::Cancel);
    SetActive(removeLabel, mark == SlotMark::Remove);
}

} // namespace yondel
