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
        std::uint32_t battleCode = 0; // whose rules make some weaker or stronger
        bool isReadOnly = false;
    };

    UITeamFormationList(); // where the classes of its widgets are known
    /// Slots that have just been filled announce what they give.
    void SetUp(const BattleFormationTeam& team, const Look& look);
    /// With the slot's index.
    Event<int> OnClickSlotEvent;
    void ShowMarks(const std::function<SlotMark(const BattleFormationSlot&)>& markOf);
    /// None for a slot that the team doesn't have.
    UITeamFormationCell* Cell(int index) const;

private:
    UITeamFormationCell& MakeCell(std::size_t index);

    Field<Ref<SceneObject>> cellRoot{"cellRoot"};
    Field<Template<UITeamFormationCell>> formationCellBase{"formationCellBase"};
    Field<float> formationEffectDelayTimeAddValue{"formationEffectDelayTimeAddValue", 1};

    std::array<Ref<UITeamFormationCell>, BattleFormationTeam::NORMAL_BATTLE_FORMATION_MAX_SLOT> cells;
};

/// Moves the cells in this root, which lies in the middle of its parent, to that middle, and shrinks them to fit there.
void CenterCells(Transform& root, Vec2 cellSize);

} // namespace yondel
