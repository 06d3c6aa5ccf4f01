#include "tools/debug/pages/ui_colosseum_character_status_window.h"

#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/colosseum_manager.h"
#include "ui/widgets.h"

namespace yondel {

void UIColosseumCharacterStatusWindow::OnChangeDisplayType(int instances)
{
    showsInstances = instances != 0;
    Display();
}

void UIColosseumCharacterStatusWindow::OnChangeDisplayFilter(int newFilter)
{
    filter = DisplayFilter(newFilter);
    Display();
}

/// The own team first.
void UIColosseumCharacterStatusWindow::Display()
{
    constexpr std::uint32_t teams = 2, cardsOfDeck = 10;
    UIUtility::SetActive(deckTypeRootObject, !showsInstances);
    UIUtility::SetActive(instanceTypeRootObject, showsInstances);
    const auto& colosseum = ColosseumManager::GetInstance();
    std::vector<const ColosseumObjectData*> shown;
    const std::uint32_t own = colosseum && colosseum->IDAndFlag.TeamID == teams ? teams : 1;
    for (const std::uint32_t team : {own, 1 + teams - own}) {
        if (!colosseum || !colosseum->Battle ||
            filter == (team == own ? DisplayFilter::EnemyTeam : DisplayFilter::MyTeam))
            continue;
        if (showsInstances) {
            for (const BattleObjectData* unit : ColosseumInventoryController::CreatedCharacters())
                if (const auto* character = dynamic_cast<const ColosseumObjectData*>(unit);
                    character && character->TeamId == team)
                    shown.push_back(character);
        } else {
            for (std::uint32_t slot = 1; slot <= cardsOfDeck; ++slot)
                if (const auto* card = colosseum->Battle->RootInventoryController.GetCharacterInfo(team, slot))
                    shown.push_back(card);
        }
    }
    const auto setUp = [](UIColosseumCharacterCellBase& cell, const ColosseumObjectData* data) { cell.Setup(*data); };
    if (showsInstances)
        instanceCells.Fill(instanceTypeGrid, instanceTypeCellPrefab, shown, setUp);
    else
        deckCells.Fill(deckTypeGrid, deckTypeCellPrefab, shown, setUp);
}

} // namespace yondel
