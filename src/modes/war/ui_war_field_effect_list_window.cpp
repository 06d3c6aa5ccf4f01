/*
 * Fills the list with the enemy's defenders by ascending display number, looking up each one's
 * effect by defender id.
 */
#include "modes/war/ui_war_field_effect_list_window.h"

#include "modes/war_models.h"
#include "ui/widgets.h"

namespace yondel {

UIWarFieldEffectListWindow::UIWarFieldEffectListWindow() = default;

void UIWarFieldEffectListWindow::Setup()
{
    // A copy, so that sorting leaves the order of the model's own list alone.
    auto players = WarModel::Get().EnemyGroupPlayerList;
    std::ranges::stable_sort(players, {}, &WarModelPlayerInfo::FieldMapDisplayID);
    cellList.Fill(uiGrid, cellTemplate, players, [](WarDefenderCell& cell, const WarModelEnemyPlayerInfo& player) {
        cell.SetupEnemyInfo(player, WarModel::Get().GetFieldEffectInfo(player.DefensePlayerId), player.IsDefeated());
    });
}

} // namespace yondel
