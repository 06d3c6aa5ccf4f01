#pragma once
#include "battle/formations/edit_mode.h"
#include "battle/formations/views/ui_team_formation_cell.h"

#include "engine/event.h"

namespace yondel {

/// A team on the grid of its formation.
class UITeamFormationList : public YondelBehaviour {
public:
    struct Look {
        TeamEditMode mode = TeamEditMode::Normal;
        std::optional<FormationHpList> hpList;
        std::uint32_t battleCode = 0; // the battle whose regulation makes some characters weaker or stronger
        bool isReadOnly = false;
    };

    UITeamFormationList(); // defined where the classes of its widgets are complete
    /// Slots that have just been filled announce their effect.
    void SetUp(const BattleFormationTeam& team, const Look& look);
    /// Carries the index of the tapped slot.
    Event<int> OnClickSlotEvent;
    void ShowMarks(const std::function<SlotMark(const BattleFormationSlot&)>& markOf);
    /// None when the team has no such slot.
    UITeamFormationCell* Cell(int index) const;

private:
    UITeamFormationCell& MakeCell(std::size_t index);

    Field<Ref<SceneObject>> cellRoot{"cellRoot"};
    Field<Template<UITeamFormationCell>> formationCellBase{"formationCellBase"};
    Field<float> formationEffectDelayTimeAddValue{"formationEffectDelayTimeAddValue", 1};

    std::array<Ref<UITeamFormationCell>, BattleFormationTeam::NORMAL_BATTLE_FORMATION_MAX_SLOT> cells;
};

/// Centers the cells of `root` in its parent, and shrinks them to fit.
void CenterCells(Transform& root, Vec2 cellSize);

} // namespace yondel
