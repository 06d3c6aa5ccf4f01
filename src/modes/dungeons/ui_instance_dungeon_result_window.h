/*
 * Declares the result window and its cell; the window's Setup builds the cells from a template and
 * fills each through the cell's own Setup.
 */
#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

#include <map>

namespace yondel {

class UIInstanceDungeonResultItemCell : public Component {
public:
    void Setup(const std::pair<IYondelItemData, std::uint32_t>& itemWithCount);

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> labelName{"labelName"}, labelNum{"labelNum"};
};

/// A titled list of received items, the rarest first.
class UIInstanceDungeonResultWindow : public FieldWindow {
public:
    // As the codes are map keys, an item gets at most one cell, which shows its whole count.
    void Setup(const std::map<std::uint64_t, std::uint32_t>& countsByItemCode, const std::string& title);

private:
    Field<Template<UIInstanceDungeonResultItemCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UILabel>> labelTitle{"labelTitle"};
    Field<Ref<UITable>> grid{"grid"};
    CellList<UIInstanceDungeonResultItemCell> cells;
};

} // namespace yondel
