#pragma once
#include "colosseum/menus/menu_type.h"
#include "colosseum/teams/ui_colosseum_team_formation_cell.h"
#include "ui/layout/cell_list.h"

namespace yondel {

struct ColosseumFormationTeam;

/// The slots of one deck. See deck_cost.h for which characters count as the same.
class UIColosseumTeamFormationList : public YondelBehaviour {
public:
    UIColosseumTeamFormationList(); // defined where its widgets' classes are complete
    void SetUp(const ColosseumFormationTeam& team, std::uint64_t regulationId, ColosseumMenuType type);
    void CleanUp() { cells.Clear(); }
    int GetTableColumnNum() const;

    /// Passes the serial of the slot's character, or 0.
    Event<int /*index*/, std::uint32_t> OnClickSlotEvent;
    CellList<UIColosseumTeamFormationCell> cells;

private:
    Field<Ref<UITable>> formationTable{"formationTable"};
    Field<Template<UIColosseumTeamFormationCell>> formationCellBase{"formationCellBase"};
};

} // namespace yondel
