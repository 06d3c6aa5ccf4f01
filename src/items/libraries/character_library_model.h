#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"
#include "protocol/structs_forward.h"

#include <map>
#include <optional>

namespace yondel {

enum class LibraryDataStatus { Unknown, Close, Open, Undefined };

struct CharacterLibraryData;

/// The library of characters, equipment and materials, and what the player knows about each. Returned entries are
/// copies.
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
    /// The numbers are those of the server's enum_dictionary_category.
    enum class LibraryCategory { None, Hero, Beast, Npc, Equipment, Material, Boss, YondelParts };

    /// Creates all entries of the master data; the player knows none of them yet.
    void Initialize();
    /// Applies the states that the server has sent. Returns the entries that have become open.
    Entries Refresh(const std::vector<directory_bitfield_struct>& blocks);
    // Opens the entry of a character or item that the player has received, before the server reports it. Returns the
    // entry if it has changed.
    std::optional<CharacterLibraryData> OpenCharacter(const CharacterData& character);
    std::optional<CharacterLibraryData> OpenItem(std::uint64_t code);

    /// In the order of the library table.
    Entries GetCharacterLibrary(LibraryCategory category) const;
    /// The entry about the character or item with this code.
    std::optional<CharacterLibraryData> GetCharacterLibrary(std::uint64_t code) const;
    /// The entry with this base code; none if the master data lack what the entry is about.
    std::optional<CharacterLibraryData> FindLibraryDataByBaseCode(std::uint64_t baseCode) const;
    LibraryDataStatus GetStatus(const CharacterData& character) const;

private:
    CharacterLibraryData* WithCode(std::uint64_t code);
    /// Applies a state from the server. Returns true if the entry is open now.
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
    ILibraryData Data;              // the row that the entry is about; for a character its form at `Rarity`
    std::uint32_t OpenedRarity = 0; // the highest rarity that the player has had
    std::uint32_t Rarity = 0;       // the highest rarity that the player knows
    bool HasAnyOpenedRarity = false;

    std::uint64_t Code() const { return OrEmpty(LibraryData).code; }
    auto Category() const { return CharacterLibraryModel::LibraryCategory(OrEmpty(LibraryData).category); }
    bool IsHero() const { return Category() == CharacterLibraryModel::LibraryCategory::Hero; }
    bool IsMonster() const { return Category() == CharacterLibraryModel::LibraryCategory::Beast; }
};

} // namespace yondel
