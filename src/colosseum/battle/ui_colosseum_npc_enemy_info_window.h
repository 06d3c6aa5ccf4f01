#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICharacterCellTeamFormation;

/// The deck of a computer's player, before the battle against him.
class UIColosseumNpcEnemyInfoWindow final : public FieldWindow {
public:
    UIColosseumNpcEnemyInfoWindow(); // where the classes of its widgets are known
    void SetUp(Row<ColosseumNpcData> npc);

private:
    Field<Ref<UILabel>> bpLabel{"bpLabel"};
    Field<Ref<UITable>> table{"table"};
    Field<Template<UICharacterCellTeamFormation>> cellTemplate{"cellTemplate"};
    CellList<UICharacterCellTeamFormation> enemyCellList;
};

} // namespace yondel
