/*
 * Converts between keyed character lists and plain vectors, and fetches the player's sorted
 * characters from the inventory model.
 */
#include "characters/pickers/character_lists.h"

#include "items/inventory/item_inventory_model.h"

namespace yondel {

CharacterInfos CharactersOf(const CharacterList& list)
{
    CharacterInfos characters;
    characters.reserve(list.size());
    for (const auto& [key, character] : list) characters.push_back(character);
    return characters;
}

CharacterInfos InventoryToCurrentStyleCharacterList(const CharacterList& list)
{
    CharacterInfos characters = CharactersOf(list);
    // Works on the copy made above, so the caller's list keeps its other styles.
    std::erase_if(characters, [](const auto& character) { return !character->IsCurrentStyle; });
    return characters;
}

CharacterList ListOf(const CharacterInfos& characters)
{
    CharacterList list;
    // The size before an insertion is the next free key: three characters get the keys 0, 1 and 2,
    // in the order given.
    for (const auto& character : characters) list.emplace_back(static_cast<std::uint32_t>(list.size()), character);
    return list;
}

CharacterList FilteredCharacters(CharacterSorting::InventorySortKey key, CharacterSorting::InventorySortType type)
{
    return ItemInventoryModel::Get().SortedCharacterInventoryInfoDic(key, true, type);
}

} // namespace yondel
