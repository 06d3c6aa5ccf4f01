#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "protocol/structs.h"
#include "ui/forward.h"

namespace yondel {

class UICharacterCellSmall;
class UIQuestMemories;

/// The reward chest of a week: not enough wins yet, ready, or already taken.
class MemoriesChest {
protected:
    /// Returns whether the player has won often enough in that week.
    bool ShowChest(const BattleMemoriesDifficultyTableData& difficulty, const battle_memories_struct* week);

private:
    Field<Ref<SceneObject>> objTreasureClose{"objTreasureClose"}, objTreasureWait{"objTreasureWait"},
        objTreasureOpen{"objTreasureOpen"};
};

class UIQuestMemoriesTabCell : public YondelBehaviour, private MemoriesChest {
public:
    /// Shows the level of difficulty that comes at this place, counted from 0, when all are sorted by priority. If
    /// there is none, hides the cell.
    void Setup(std::size_t place);
    int Priority() const { return myPriority; }
    void SetupAfterConnection(const battle_memories_struct* week);
    Row<BattleMemoriesDifficultyTableData> GetDifficultyData() const { return diffcultyData; }
    Field<Ref<UIToggle>> toggle{"toggle"};

private:
    Field<Ref<SceneObject>> objClearMark{"objClearMark"};
    Field<Ref<UILabel>> labelDifficulty{"labelDifficulty"};
    Field<int> myPriority{"myPriority"};
    Row<BattleMemoriesDifficultyTableData> diffcultyData;
};

/// A past battle that the player can fight again.
class UiQuestMemoriesCell : public YondelBehaviour {
public:
    void Setup(
        UIQuestMemories& parent, const BattleMemoriesTableData& data, const BattleMemoriesDifficultyTableData& difData);
    void OnClickBattle();
    void OnClickNonActive();

private:
    void ShowEnemies(const BattleTableData& battle);

    Field<Ref<SceneObject>> objActive{"objActive"}, objNonActive{"objNonActive"}, objLimitBattle{"objLimitBattle"};
    Field<Ref<UILabel>> labelTitle{"labelTitle"}, labelBattlePower{"labelBattlePower"};
    Field<std::vector<Ref<UICharacterCellSmall>>> characterCells{"characterCells"};
    Handlers<&UiQuestMemoriesCell::OnClickBattle, &UiQuestMemoriesCell::OnClickNonActive> handlers;
    Ref<UIQuestMemories> parentList;
    Row<BattleMemoriesTableData> memoriesData;
};

} // namespace yondel
