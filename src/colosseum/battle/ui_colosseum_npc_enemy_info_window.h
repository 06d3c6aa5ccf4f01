#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICharacterCellTeamFormation;

/// Shows the deck of a computer-controlled opponent before the battle.
class UIColosseumNpcEnemyInfoWindow final : public FieldWindow {
public:
    UIColosseumNpcEnemyInfoWindow(); // defined where its widgets' classes are complete
    void SetUp(Row<ColosseumNpcData> npc);

private:
    Field<Ref<UILabel>> bpLabel{"bpLabel"};
    Field<Ref<UITable>> table{"table"};
    Field<Template<UICharacterCellTeamFormation>> cellTemplate{"cellTemplate"};
    CellList<UICharacterCellTeamFormation> enemyCellList;
};

} // namespace yondel
