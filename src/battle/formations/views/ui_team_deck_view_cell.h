#pragma once
#include "battle/formations/edit_mode.h"
#include "battle/formations/views/team_summary.h"
#include "battle/formations/views/ui_team_formation_cell.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// A team in small, for the menus of arena and war. It has what a UITeamDeckViewCellSetting would, from the start: its
/// cells are there when Setup returns, so nobody waits for an OnLoaded.
class UITeamDeckViewCell : public YondelBehaviour, private TeamSummary {
public:
    UITeamDeckViewCell(); // where the classes of its widgets are known

    /// Without a team all are defeated. A power of 0 is computed.
    void Setup(const BattleFormationTeam* newTeam, TeamEditMode mode, const std::optional<FormationHpList>& hpList = {},
        std::uint32_t bp = 0);
    void SetupAsEmpty();
    void Clear();
    /// For its owner.
    std::uint32_t Index = 0;

    bool IsEmpty() const { return isEmpty; }
    bool IsDefeated() const { return !isEmpty && !team; }
    const std::optional<BattleFormationTeam>& GetTeam() const { return team; }
    /// Of those whose HP it was told.
    int GetCharacterAlive() const { return aliveCount; }
    const CellList<UITeamFormationCell>& GetAllCells() const { return cells; }

private:
    void ShowSlot(UITeamFormationCell& cell, const BattleFormationSlot& slot, TeamEditMode mode,
        const FormationCharacterHpData* record);

    Field<Ref<SceneObject>> emptySprite{"emptySprite"}, normalRoot{"normalRoot"}, allDeafeatedRoot{"allDeafeatedRoot"};
    Field<Ref<UITable>> uiGrid{"uiGrid"};
    Field<Template<UITeamFormationCell>> cellTemplate{"cellTemplate"};

    CellList<UITeamFormationCell> cells;
    std::optional<BattleFormationTeam> team;
    int aliveCount = 0;
    bool isEmpty = true;
};

} // namespace yondel
