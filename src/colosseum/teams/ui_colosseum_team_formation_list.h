#pragma once
#include "colosseum/menus/menu_type.h"
#include "colosseum/teams/ui_colosseum_team_formation_cell.h"
#include "ui/layout/cell_list.h"

namespace yondel {

struct ColosseumFormationTeam;

/// The slots of one deck. Who counts as the same character is told in deck_cost.h.
class UIColosseumTeamFormationList : public YondelBehaviour {
public:
    UIColosseumTeamFormationList(); // where the classes of its widgets are known
    void SetUp(const ColosseumFormationTeam& team, std::uint64_t regulationId, ColosseumMenuType type);
    void CleanUp() { cells.Clear(); }
    int GetTableColumnNum() const;

    /// With the serial of its character, or 0.
    Event<int /*index*/, std::uint32_t> OnClickSlotEvent;
    CellList<UIColosseumTeamFormationCell> cells;

private:
    Field<Ref<UITable>> formationTable{"formationTable"};
    Field<Template<UIColosseumTeamFormationCell>> formationCellBase{"formationCellBase"};
};

} // namespace yondel
