#pragma once
#include "modes/war/ui_war_field_effect_list_cell.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Lists the enemy's defenders, each with the effect that belongs to them.
class UIWarFieldEffectListWindow : public FieldWindow {
public:
    UIWarFieldEffectListWindow(); // defined where its widgets' classes are complete
    void Setup();

private:
    Field<Ref<UITable>> uiGrid{"uiGrid"};
    Field<Template<WarDefenderCell>> cellTemplate{"cellTemplate"};
    CellList<WarDefenderCell> cellList;
};

} // namespace yondel
