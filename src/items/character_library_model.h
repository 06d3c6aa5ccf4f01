#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"

namespace yondel {

enum class LibraryDataStatus { Unknown, Close, Open, Undefined };

/// What the player knows of an entry of the library.
struct CharacterLibraryData {
    LibraryDataStatus Status = LibraryDataStatus::Unknown;
    Row<masterdata::LibraryData> LibraryData;
    ILibraryData Data;              // what the entry is about
    std::uint32_t OpenedRarity = 0; // the highest that he has had
};

/// The library: characters, equipment and materials that the player has come across.
class CharacterLibraryModel {
public:
    /// In any rarity.
    static bool HasAnyOpenedRarity(std::uint64_t characterCode);
    enum class Species {
        Unknown,
        Human,
        Elf,
        Dwarf,
        Ork,
        LizzardMan,
        Gessy,
        Ancient,
        BeastMin = 20,
        BeastMax = 44,
    };
    enum class LibraryCategory { None, Hero, Beast, Npc, Equipment, Material, Boss, YondelParts };
};

} // namespace yondel
