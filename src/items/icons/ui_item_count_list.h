#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// An item's picture with its count below. Grey when the count is 0.
class UIItemCountListCell : public YondelBehaviour {
public:
    using Action = std::function<void(const ItemCountData&)>;

    /// Without `onIconClick` the cell takes no taps.
    void Setup(const ItemCountData& item, Action onIconClick);
    void OnIconClick() { SafeInvoke(onIconClickAction, itemCountData); }

private:
    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<UILabel>> countLabel{"countLabel"};
    Field<Ref<UIButton>> button{"button"};
    Handlers<&UIItemCountListCell::OnIconClick> handlers;

    ItemCountData itemCountData;
    Action onIconClickAction;
};

/// A row of items with their counts.
class UIItemCountList : public YondelBehaviour {
public:
    void Setup(const std::vector<ItemCountData>& orderedData, const UIItemCountListCell::Action& onIconClick = {});

private:
    Field<Ref<UIGrid>> grid{"grid"};
    Field<Template<UIItemCountListCell>> cellTemplate{"cellTemplate"};

    CellList<UIItemCountListCell> cells;
};

} // namespace yondel
