#pragma once
#include "items/icons/ui_item_count_list.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

/// Lists how many of each rune the player has. Runes with a count of 0 are grey.
class UIRuneListView : public YondelBehaviour {
public:
    /// Fills the list and scrolls to its start.
    void Setup();
    void UpdateCount();

private:
    Field<Ref<CarouselTableView>> grid{"grid"};
    Field<Template<UIItemCountListCell>> itemTemplate{"itemTemplate"};

    CarouselList<UIItemCountListCell, Row<StackItem>> items;
};

} // namespace yondel
