/*
 * Declares the window that lists a dungeon's boss battles and the cell that shows one battle,
 * which remembers what it was given so that a later tap can open the details.
 */
#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICharacterCellSmall;

/// The enemies in the first wave of a battle.
class UIInstanceDungeonEnemyListCell : public YondelBehaviour {
public:
    void SetUp(Row<BattleTableData> battle);
    void OnClickBattleInfo();

private:
    // Their number limits how many enemies of the wave can be shown.
    Field<std::vector<Ref<UICharacterCellSmall>>> characterCells{"characterCells"};
    Field<Ref<UILabel>> enemyNameLabel{"enemyNameLabel"};
    Handlers<&UIInstanceDungeonEnemyListCell::OnClickBattleInfo> handlers;
    // Set by SetUp; a tap does nothing while it is empty.
    Row<BattleTableData> battleData;
    std::string enemyName;
};

/// Lists the battles against a dungeon's bosses.
class UIInstanceDungeonEnemyListWindow : public FieldWindow {
public:
    void Setup(Row<InstanceDungeonData> dungeon);

private:
    Field<Template<UIInstanceDungeonEnemyListCell>> enemyListCellPrefab{"enemyListCellPrefab"};
    Field<Ref<UITable>> enemyListTableView{"enemyListTableView"};
    CellList<UIInstanceDungeonEnemyListCell> cells;
};

} // namespace yondel
