#pragma once
#include "core/yondel_behaviour.h"
#include "items/inventory/character_sorting.h"

#include "engine/event.h"

namespace yondel {

/// By what lists of characters are sorted; the device remembers it.
class CharacterSortButton : public YondelBehaviour {
public:
    void Initialize();
    CharacterSorting::InventorySortKey SortKey() const;
    Event<> OnChange;
};

} // namespace yondel
