#pragma once
#include "items/inventory/requirement_records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// An effect with the time that is left of it.
class UIShowUsingItemCell : public YondelBehaviour {
public:
    void SetUp(const UsingItemInfo& info);
    void UpdateRemainingTime();

private:
    Field<Ref<UILabel>> itemNameText{"itemNameText"}, remainingTime{"remainingTime"};

    std::uint64_t expiredSeconds = 0;
};

/// The items whose effects the player had when he opened it.
class UIShowUsingItemWindow : public FieldWindow {
public:
    void Setup();
    /// What ends first comes first.
    static std::vector<UsingItemInfo> GetUsingItemInfos();

private:
    Routine UpdateRemainingTime();

    Field<Ref<UIGrid>> itemCellGrid{"itemCellGrid"};
    Field<Template<UIShowUsingItemCell>> itemCell{"itemCell"};
    Field<Ref<UILabel>> unusingItemRoot{"unusingItemRoot"};

    CellList<UIShowUsingItemCell> cells;
    Running countdown;
};

} // namespace yondel
