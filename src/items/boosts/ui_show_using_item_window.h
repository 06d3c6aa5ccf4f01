#pragma once
#include "items/inventory/requirement_records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// An active effect and its remaining time.
class UIShowUsingItemCell : public YondelBehaviour {
public:
    void SetUp(const UsingItemInfo& info);
    void UpdateRemainingTime();

private:
    Field<Ref<UILabel>> itemNameText{"itemNameText"}, remainingTime{"remainingTime"};

    std::uint64_t expiredSeconds = 0;
};

/// Lists the items whose effects were active when the window was opened.
class UIShowUsingItemWindow : public FieldWindow {
public:
    void Setup();
    /// Sorted by the time at which they end; those without an end come last.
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
