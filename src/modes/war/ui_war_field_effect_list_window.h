#pragma once
#include "modes/war/ui_war_field_effect_list_cell.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The enemy's defenders, each with the effect that falls with him.
class UIWarFieldEffectListWindow : public FieldWindow {
public:
    UIWarFieldEffectListWindow(); // where the classes of its widgets are known
    void Setup();

private:
    Field<Ref<UITable>> uiGrid{"uiGrid"};
    Field<Template<WarDefenderCell>> cellTemplate{"cellTemplate"};
    CellList<WarDefenderCell> cellList;
};

} // namespace yondel
