/*
 * Fills one cell of a deck with a card's icon, its raised cost and its regulation marks, or turns
 * it into an empty slot.
 */
#include "colosseum/teams/ui_colosseum_character_cell.h"

#include "characters/character_inventory_info.h"
#include "colosseum/teams/colosseum_regulation_utility.h"
#include "colosseum/teams/deck_cost.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

UIColosseumCharacterCell::UIColosseumCharacterCell() = default;

void UIColosseumCharacterCell::SetUp(
    const Character& character, std::uint64_t regulationId, std::uint32_t additionalCost)
{
    // A character without master data is shown as an empty slot, too.
    const auto data = character ? character->Data() : nullptr;
    SetActive(backGround, !data);
    SetActive(icon, bool(data));
    SetActive(costSprite, bool(data));
    SetActive(costUpContainer, data && additionalCost != 0);
    SetActive(buggEffectObject, data && ColosseumRegulationUtility::IsBuffTake(regulationId, *character));
    // Every part is switched before the early return below, so a cell that is used again doesn't
    // keep the marks of its previous card. `data` is tested first because it also proves that
    // `character` isn't null.
    SetActive(abstentionEffectObject, data && !ColosseumRegulationUtility::IsSafeRegulation(regulationId, *character));
    if (!data) return;
    icon->Show(data, {.level = character->Level});
    UIUtility::SetLabelText(costLabel, std::to_string(RaisedColosseumCost(*data, additionalCost)));
}

} // namespace yondel
