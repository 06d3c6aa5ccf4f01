#pragma once
#include "characters/character_inventory_info.h"
#include "items/libraries/character_library_model.h"

namespace yondel {

/// The forms (rarities) in which the library shows a hero, a monster or a boss. Sorted by rarity.
struct LibraryForms {
    using Character = Shared<CharacterInventoryInfo>;

    /// The forms that the player can select, each at its highest level.
    std::vector<Character> listed;
    /// The forms whose stats the player can look at.
    std::vector<Character> all;
    /// The form that is shown first; none if `listed` is empty.
    Character initial;

    /// `targetRarity`: the form that is shown first for a monster; 0 for the highest that the player knows.
    static LibraryForms Of(const CharacterLibraryData& entry, std::int32_t targetRarity);
};

} // namespace yondel
