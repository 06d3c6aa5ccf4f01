/*
 * Lists a dungeon's boss battles, with the enemies of each one's first wave. The window turns the
 * battle codes into rows, and each cell fills its character icons and takes its title from the
 * leader. The cell keeps the battle and that name for the regulation window opened by a tap.
 */
#include "modes/dungeons/ui_instance_dungeon_enemy_list_window.h"

#include "battle/formations/regulation/ui_regulation_info_window.h"
#include "characters/cells/character_cells.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIInstanceDungeonEnemyListCell::SetUp(Row<BattleTableData> battle)
{
    battleData = battle;
    enemyName.clear();
    std::vector<Row<BattleWaveTableData>> wave;
    if (!battle->waveGroups.empty()) wave = BattleWaveTableHelper::GetBattleWaveDataEnemyList(battle->waveGroups[0]);
    for (std::size_t i = 0; i < characterCells.size(); ++i) {
        // The layout's cells set the maximum: surplus cells are hidden, and enemies beyond the
        // last cell aren't shown.
        const auto mob =
            i < wave.size() ? MobTableHelper::GetMobData(static_cast<std::uint32_t>(wave[i]->code)) : nullptr;
        UIUtility::SetActive(characterCells[i], mob != nullptr);
        if (!mob) continue;
        const bool isLeader = wave[i]->attribute == 1 || wave[i]->attribute == 3;
        characterCells[i]->SetUpEnemy(*mob, isLeader);
        // With several leaders the last one shown gives the name; with none it stays empty.
        if (isLeader) enemyName = mob->name;
    }
    enemyNameLabel->SetText(enemyName);
}

void UIInstanceDungeonEnemyListCell::OnClickBattleInfo()
{
    if (battleData) WindowManager::CreateAndOpen<&UIRegulationInfoWindow::SetUp>(battleData, enemyName, true);
}

void UIInstanceDungeonEnemyListWindow::Setup(Row<InstanceDungeonData> dungeon)
{
    std::vector<Row<BattleTableData>> battles;
    // A code of 0 is an unused slot and gives no row.
    for (const std::uint32_t code : dungeon->bossBattleCodes)
        if (code != 0) battles.push_back(&OrEmpty(Find(Master().BattleTable, code)));
    cells.Fill(enemyListTableView, enemyListCellPrefab, battles, &UIInstanceDungeonEnemyListCell::SetUp);
}

} // namespace yondel
