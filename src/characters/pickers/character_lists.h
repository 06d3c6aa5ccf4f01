#pragma once
#include "items/inventory/character_inventory.h"
#include "items/inventory/character_sorting.h"

namespace yondel {

// What lists of characters show.

CharacterInfos CharactersOf(const CharacterList& list);
/// Of a hero with several styles only the one in use.
CharacterInfos InventoryToCurrentStyleCharacterList(const CharacterList& list);
/// Keyed by their places.
CharacterList ListOf(const CharacterInfos& characters);
/// The player's own that pass his filter.
CharacterList FilteredCharacters(CharacterSorting::InventorySortKey key = CharacterSorting::InventorySortKey::Default,
    CharacterSorting::InventorySortType type = {});
inline InventoryFilterModel::CharacterFilter& CharacterFilter() { return InventoryFilterModel::Get().Character; }

} // namespace yondel
