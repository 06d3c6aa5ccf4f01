/*
 * Fills the list cells that show past battles of a war. A battle cell writes the time and passes
 * each side to a player cell, which merges its three groups of fighters into one row of character
 * cells. Whether a side attacked or defended is told by the presence of a deck number.
 */
#include "modes/war/history/war_history_cells.h"

#include "battle/formations/battle_formation_team.h"
#include "core/game_time.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/character_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

UIWarHistoryListCharacterCell::UIWarHistoryListCharacterCell() = default;
UIWarHistoryListPlayerCell::UIWarHistoryListPlayerCell() = default;
UIWarHistoryListCell::UIWarHistoryListCell() = default;

void UIWarHistoryListCharacterCell::Set(const Fighter& fighter)
{
    const war_character_struct& character = fighter.character;
    // Both filters are set on every call, so a refilled cell loses its former mark. A survivor
    // shows neither.
    SetActive(deadFilterObject, fighter.fate == Fate::DeadBefore);
    SetActive(killFilterObject, fighter.fate == Fate::Killed);
    icon->Show(IYondelItemData(CharacterTableHelper::GetCharacterData(character.character_code, character.gender)),
        {.level = character.level});
    UIUtility::SetProgressBarValue(hpBar, character.hprate);
}

void UIWarHistoryListPlayerCell::Set(
    const war_battle_log_player_information_struct& player, bool isWin, std::optional<std::uint32_t> deckNumber)
{
    ShowPlayersName(playerNameLabel, player.name);
    SetActive(winObjectRoot, isWin);
    SetActive(loseObjectRoot, !isWin);
    SetActive(attackObjectRoot, !deckNumber);
    SetActive(defenseObjectRoot, deckNumber.has_value());
    attackerScoreLabel->SetText(std::to_string(player.score));
    defenseDeckNumberLabel->SetText(std::to_string(deckNumber.value_or(0)));

    using Cell = UIWarHistoryListCharacterCell;
    std::vector<Cell::Fighter> fighters;
    // This order decides who is lost to the limit below: survivors go first, then those killed in
    // this battle.
    for (const auto& one : player.already_dead) fighters.push_back({one, Cell::Fate::DeadBefore});
    for (const auto& one : player.dead) fighters.push_back({one, Cell::Fate::Killed});
    for (const auto& one : player.live) fighters.push_back({one, Cell::Fate::Alive});
    // The minimum means that this can only shorten the list, never pad it. With a limit of 5, say,
    // 2 + 3 + 1 fighters would lose the one survivor.
    fighters.resize(std::min<std::size_t>(fighters.size(), BattleFormationTeam::NORMAL_BATTLE_FORMATION_MAX_SLOT));
    characterCells.Fill(characterCellGrid, characterTemplate, fighters, &Cell::Set);
}

void UIWarHistoryListCell::Set(const war_battle_log_struct& log)
{
    timeLabel->SetText(Calendar(UnixTime::Convert(log.datetime), Zone::Local).Text("yyyy/MM/dd HH:mm:ss"));
    // Only result 0 is a win for the attacker. Any other value counts for the defender, so exactly
    // one side is shown as the winner.
    leftPlayerCell->Set(log.attacker, log.result == 0, {});
    rightPlayerCell->Set(log.defender, log.result != 0, log.defender_deck_id);
}

} // namespace yondel
