#pragma once
#include "items/inventory/character_inventory.h"
#include "items/inventory/character_sorting.h"

namespace yondel {

// Functions that put together the contents of character lists.

CharacterInfos CharactersOf(const CharacterList& list);
/// Lists the characters; of a hero with several styles, only the current one.
CharacterInfos InventoryToCurrentStyleCharacterList(const CharacterList& list);
/// Converts the characters to a list with their positions as keys.
CharacterList ListOf(const CharacterInfos& characters);
/// The player's characters that pass the filter.
CharacterList FilteredCharacters(CharacterSorting::InventorySortKey key = CharacterSorting::InventorySortKey::Default,
    CharacterSorting::InventorySortType type = {});
inline InventoryFilterModel::CharacterFilter& CharacterFilter() { return InventoryFilterModel::Get().Character; }

} // namespace yondel
