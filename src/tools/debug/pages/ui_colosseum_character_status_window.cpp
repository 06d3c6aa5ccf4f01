/*
 * Rebuilds the list of a battle's characters each time the window appears, is reloaded or has its
 * type or filter changed. Display is the single place where the list is made: it calls RowsOf for
 * each team the filter lets through, puts a name row above each, and fills the grid of the current
 * type.
 */
#include "tools/debug/pages/ui_colosseum_character_status_window.h"

#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/hud/ui_colosseum_battle_main_online.h"
#include "colosseum/hud/ui_colosseum_timer_controller_online.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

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

// Collects either the team's characters that exist on the map or the cards of its deck. Without a
// battle the result is empty. The rows hold pointers to the battle's data, not copies, so they are
// made anew for each Display.
UIColosseumCharacterStatusWindow::Rows UIColosseumCharacterStatusWindow::RowsOf(std::uint32_t team) const
{
    constexpr std::uint32_t cardsOfDeck = 10;
    Rows rows;
    const ColosseumBattle* battle = ColosseumBattle::Current();
    if (!battle) return rows;
    if (showsInstances) {
        for (const BattleObjectData* unit : ColosseumInventoryController::CreatedCharacters())
            if (const auto* character = dynamic_cast<const ColosseumObjectData*>(unit);
                character && character->TeamId == team)
                rows.push_back({.character = character});
    } else {
        // Slots count from 1 to 10, and a slot without a card is skipped.
        for (std::uint32_t slot = 1; slot <= cardsOfDeck; ++slot)
            if (const auto* card = battle->RootInventoryController.GetCharacterInfo(team, slot))
                rows.push_back({.character = card});
    }
    return rows;
}

/// Lists the player's team first, each team below its name.
void UIColosseumCharacterStatusWindow::Display()
{
    UIUtility::SetActive(deckTypeRootObject, !showsInstances);
    UIUtility::SetActive(instanceTypeRootObject, showsInstances);
    if (const auto* screen = WindowManager::GetWindow<UIColosseumBattleMainOnline>())
        gameTimerLabel->SetText(screen->GetTimerControl().NowGameTimeString());
    // The teams are numbered 1 and 2, so 3 - own is the other one: 3 - 2 = 1 and 3 - 1 = 2.
    const std::uint32_t own = ColosseumManager::IsMyTeammate(2) ? 2 : 1;
    Rows shown;
    const auto add = [&](const char* name, std::uint32_t team) {
        // The name row is added even if the team turns out to have no characters.
        shown.push_back({.teamName = name});
        const Rows rows = RowsOf(team);
        shown.insert(shown.end(), rows.begin(), rows.end());
    };
    if (filter != DisplayFilter::EnemyTeam) add("味方", own);
    if (filter != DisplayFilter::MyTeam) add("敵", 3 - own);
    if (showsInstances)
        instanceCells.Fill(instanceTypeGrid, instanceTypeCellPrefab, shown, &UIColosseumCharacterCellBase::Setup);
    else
        deckCells.Fill(deckTypeGrid, deckTypeCellPrefab, shown, &UIColosseumCharacterCellBase::Setup);
}

} // namespace yondel
