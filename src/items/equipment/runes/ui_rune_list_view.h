#pragma once
#include "items/icons/ui_item_count_list.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

/// How many of each rune the player has; grey those of which he has none.
class UIRuneListView : public YondelBehaviour {
public:
    /// From its start.
    void Setup();
    void UpdateCount();

private:
    Field<Ref<CarouselTableView>> grid{"grid"};
    Field<Template<UIItemCountListCell>> itemTemplate{"itemTemplate"};

    CarouselList<UIItemCountListCell, Row<StackItem>> items;
};

} // namespace yondel
