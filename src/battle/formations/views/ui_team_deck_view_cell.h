#pragma once
#include "battle/formations/edit_mode.h"
#include "battle/formations/views/team_summary.h"
#include "battle/formations/views/ui_team_formation_cell.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// A small view of a team for the menus of arena and war. All its cells exist when Setup returns.
class UITeamDeckViewCell : public YondelBehaviour, private TeamSummary {
public:
    UITeamDeckViewCell(); // defined where the classes of its widgets are complete

    /// Without a team, all members are shown as defeated. If `bp` is 0, the battle power is computed.
    void Setup(const BattleFormationTeam* newTeam, TeamEditMode mode, const std::optional<FormationHpList>& hpList = {},
        std::uint32_t bp = 0);
    void SetupAsEmpty();
    void Clear();
    /// Not used by the cell itself; the owner can store its index here.
    std::uint32_t Index = 0;

    bool IsEmpty() const { return isEmpty; }
    bool IsDefeated() const { return !isEmpty && !team; }
    const std::optional<BattleFormationTeam>& GetTeam() const { return team; }
    /// The number of living members according to `hpList`.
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
