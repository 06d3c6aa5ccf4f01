#pragma once
#include "characters/character_inventory_info.h"
#include "items/libraries/character_library_model.h"

namespace yondel {

/// The forms in which the library shows a hero, a monster or a boss, by rising rarity.
struct LibraryForms {
    using Character = Shared<CharacterInventoryInfo>;

    /// The player can choose among these; each is at its highest level.
    std::vector<Character> listed;
    /// Whose values he can try out.
    std::vector<Character> all;
    /// The one to begin with; none when nothing is listed.
    Character initial;

    /// `targetRarity` asks for a monster's initial form; 0 for the best that the player knows.
    static LibraryForms Of(const CharacterLibraryData& entry, std::int32_t targetRarity);
};

} // namespace yondel
