#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"
#include "protocol/forward.h"

#include <map>
#include <optional>

namespace yondel {

enum class LibraryDataStatus { Unknown, Close, Open, Undefined };

struct CharacterLibraryData;

/// The library: characters, equipment and materials that the player has come across. Its entries are handed out as
/// they are at that moment.
class CharacterLibraryModel {
public:
    using Entries = std::vector<CharacterLibraryData>;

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
    /// The servers' enum_dictionary_category has the same numbers.
    enum class LibraryCategory { None, Hero, Beast, Npc, Equipment, Material, Boss, YondelParts };

    /// All entries of the master data, unknown.
    void Initialize();
    /// Takes over what the server knows; answers the entries that this has opened.
    Entries Refresh(const std::vector<directory_bitfield_struct>& blocks);
    // The player has got it, and the server has not been asked since. Each answers the entry if it has changed.
    std::optional<CharacterLibraryData> OpenCharacter(const CharacterData& character);
    std::optional<CharacterLibraryData> OpenItem(std::uint64_t code);

    /// In the order of the table.
    Entries GetCharacterLibrary(LibraryCategory category) const;
    /// By the code of what it is about.
    std::optional<CharacterLibraryData> GetCharacterLibrary(std::uint64_t code) const;
    /// The same, but none for an entry about something that the master data lack.
    std::optional<CharacterLibraryData> FindLibraryDataByBaseCode(std::uint64_t baseCode) const;
    LibraryDataStatus GetStatus(const CharacterData& character) const;

private:
    CharacterLibraryData* WithCode(std::uint64_t code);
    /// Whether the entry is open by it.
    bool Apply(CharacterLibraryData& entry, std::uint32_t rarity, LibraryDataStatus status) const;
    ILibraryData GetMasterData(const CharacterLibraryData& entry) const;

    Entries entries;
    std::map<std::uint64_t, std::size_t> placeBySerial, placeByCode;
    std::map<std::uint64_t, std::vector<Row<CharacterData>>> formsByBaseCode;
};

/// What the player knows of an entry of the library.
struct CharacterLibraryData {
    LibraryDataStatus Status = LibraryDataStatus::Unknown;
    Row<masterdata::LibraryData> LibraryData;
    ILibraryData Data;              // what the entry is about; of a character the form of `Rarity`
    std::uint32_t OpenedRarity = 0; // the highest that he has had
    std::uint32_t Rarity = 0;       // the highest of which he knows
    bool HasAnyOpenedRarity = false;

    std::uint64_t Code() const { return OrEmpty(LibraryData).code; }
    auto Category() const { return CharacterLibraryModel::LibraryCategory(OrEmpty(LibraryData).category); }
    bool IsHero() const { return Category() == CharacterLibraryModel::LibraryCategory::Hero; }
    bool IsMonster() const { return Category() == CharacterLibraryModel::LibraryCategory::Beast; }
};

} // namespace yondel
