#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/tabs.h"

namespace yondel {

class UICharacterCell;

/// The page of the library's detail window with the equipment for one character.
class UICharacterEquipmentLibrary : public YondelBehaviour {
public:
    /// Shows the main equipment first, unless the character is the same as last time.
    void Initialize(std::uint64_t characterCode);
    void OnCreate() override;

private:
    enum class Tab { Main, Sub };
    void Load(EQUIPPED_POSITION position);

    Field<std::vector<Ref<UIToggle>>> toggles{"toggles"};
    Field<Ref<UIGrid>> grid{"grid"};
    Field<Template<UICharacterCell>> cellTemplate{"cellTemplate"};

    Tabs<Tab> tabs;
    CellList<UICharacterCell> cells;
    std::uint64_t currentCode = 0;
};

} // namespace yondel
