/*
 * Defines both functions through NOT_BUILT_YET, with the Default key as SortKey's value.
 */
#include "items/character_sort_button.h"

#include "engine/log.h"

namespace yondel {

void CharacterSortButton::Initialize() { NOT_BUILT_YET(); }
CharacterSorting::InventorySortKey CharacterSortButton::SortKey() const
{
    NOT_BUILT_YET(CharacterSorting::InventorySortKey::Default);
}

} // namespace yondel
