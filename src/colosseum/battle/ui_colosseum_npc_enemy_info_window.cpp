/*
 * Lists the characters of an opponent's team in cells, below its battle points, using temporary
 * inventory entries built from the master data.
 */
#include "colosseum/battle/ui_colosseum_npc_enemy_info_window.h"

#include "battle/formations/editor/ui_character_cell_team_formation.h"
#include "characters/character_inventory_info.h"
#include "colosseum/teams/deck_cost.h"
#include "core/widget_utility.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "protocol/structs.h"
#include "ui/widgets.h"

namespace yondel {

UIColosseumNpcEnemyInfoWindow::UIColosseumNpcEnemyInfoWindow() = default;

void UIColosseumNpcEnemyInfoWindow::SetUp(Row<ColosseumNpcData> npc)
{
    UIUtility::SetLabelText(bpLabel, std::to_string(OrEmpty(npc).battlePoint));
    const auto members = ColosseumCharacterReplaceTableHelper::GetTeamCharacters(OrEmpty(npc).teamId);
    enemyCellList.Fill(table, cellTemplate, members, [&](UICharacterCellTeamFormation& cell, const auto& member) {
        // The team table gives only a code and a level, so the other fields of the record keep
        // their defaults.
        const auto character = Shared<CharacterInventoryInfo>::Make(
            characterinformation_struct{.code = member->characterCode, .level = {.level = member->level}});
        // The count includes the character itself: three copies give 2. Raising 0 to 1 first keeps
        // the unsigned subtraction from wrapping.
        cell.Setup(character, false, 0, std::max(GetNumSameCharacter(character, members, false), 1u) - 1);
        cell.ChangeColosseumType();
    });
}

} // namespace yondel
