/*
 * Keeps one entry for each accepted row of the library table and tracks how much of it the player
 * knows. Entries stay in table order in a vector, and two maps lead to their places: the server's
 * states arrive by serial, the player's own finds by code. A server state is taken only if it
 * ranks above the present one, so a repeated reply changes nothing. Initialize has to run first,
 * since it builds the entries and the maps.
 */
#include "items/libraries/character_library_model.h"

#include "masterdata/database_asset.h"
#include "masterdata/lookup.h"
#include "protocol/structs.h"

#include "engine/log.h"
#include "engine/text.h"

namespace yondel {

using enum LibraryDataStatus;

namespace {

// Keeps the three fields that describe an opened entry in step. Rarity and Data are left to the
// caller.
void OpenAt(CharacterLibraryData& entry, std::uint32_t rarity)
{
    entry.Status = Open;
    entry.OpenedRarity = rarity;
    entry.HasAnyOpenedRarity = true;
}

} // namespace

// Starts from an empty model, so calling it again forgets what the server and the inventory have
// reported.
void CharacterLibraryModel::Initialize()
{
    *this = {};
    ForEach(Master().CharacterTable,
        [this](const CharacterData& form) { formsByBaseCode[form.baseCharacterCode].push_back(&form); });
    for (const LibraryData& row : Master().LibraryTable) {
        // entries.size() is the place that the new entry will get, so it is read before
        // emplace_back. For a duplicate serial the first row keeps its place and the later one is
        // dropped.
        if (!placeBySerial.emplace(row.serial, entries.size()).second) {
            Log(LogKind::Error,
                Format("CharacterLibrary: シリアルが重複しているためスキップされます. serial {0}", row.serial));
            continue;
        }
        // If two rows share a code, the lookup by code stays with the first; the later entry is
        // still reached by serial and by category.
        placeByCode.emplace(row.code, entries.size());
        CharacterLibraryData& entry = entries.emplace_back(CharacterLibraryData{.LibraryData = &row});
        // Rarity is still 0 here, which selects the first form in the table for a character.
        entry.Data = GetMasterData(entry);
    }
}

ILibraryData CharacterLibraryModel::GetMasterData(const CharacterLibraryData& entry) const
{
    switch (entry.Category()) {
    case LibraryCategory::Npc:
        return Find(Master().FieldNpcTable, entry.Code());
    case LibraryCategory::Equipment:
        return Find(Master().ItemTable, entry.Code());
    case LibraryCategory::Material:
        return Find(Master().StackedItemTable, entry.Code());
    case LibraryCategory::Hero:
    case LibraryCategory::Beast:
    case LibraryCategory::Boss:
        if (const auto forms = formsByBaseCode.find(entry.Code()); forms != formsByBaseCode.end())
            for (const auto form : forms->second)
                if (entry.Rarity == 0 || std::cmp_equal(form->rarity, entry.Rarity)) return form;
        // Reached when the code has no forms or none at the entry's rarity; Apply then falls back
        // to Unknown.
        return {};
    default:
        Log(LogKind::Error, Format("library entry {0} has an unknown category", entry.LibraryData->serial));
        return {};
    }
}

// A block holds the states of 32 consecutive serials at one rarity. With index 2, state 5 belongs
// to serial 2 * 32 + 5 = 69 and sits in bits 10 and 11, so a value of 2048 gives 2, which is Open.
CharacterLibraryModel::Entries CharacterLibraryModel::Refresh(const std::vector<directory_bitfield_struct>& blocks)
{
    constexpr std::uint64_t statesPerBlock = 32; // two bits for each state, starting with the lowest
    std::vector<std::size_t> opened;
    for (const directory_bitfield_struct& block : blocks) {
        for (std::uint64_t state = 0; state < statesPerBlock; ++state) {
            const auto status = static_cast<LibraryDataStatus>(block.value >> 2 * state & 3);
            const auto place = placeBySerial.find(block.index * statesPerBlock + state);
            // Apply comes before the duplicate check, because several blocks can concern one entry
            // at different rarities and each has to be applied.
            if (place != placeBySerial.end() && Apply(entries[place->second], block.rarity, status) &&
                std::ranges::find(opened, place->second) == opened.end())
                opened.push_back(place->second);
        }
    }
    // The copies are made after all blocks, so they carry the final state.
    Entries result;
    for (const std::size_t place : opened) result.push_back(entries[place]);
    return result;
}

bool CharacterLibraryModel::Apply(CharacterLibraryData& entry, std::uint32_t rarity, LibraryDataStatus status) const
{
    // For a hero or beast a state without a rarity is ignored; other categories accept 0.
    if (status == Unknown || (rarity == 0 && (entry.IsHero() || entry.IsMonster()))) return false;
    // Pairs compare by rarity first, then by status: after Open at rarity 3, Close at rarity 4 is
    // taken, while Close at 3 is not. OpenedRarity then stays 3.
    if (std::pair(rarity, status) <= std::pair(entry.Rarity, entry.Status)) return false;
    entry.Rarity = rarity;
    // GetMasterData picks the form by Rarity, so this has to follow the assignment above.
    entry.Data = GetMasterData(entry);
    entry.Status = entry.Data ? status : Unknown;
    if (entry.Status == Open) OpenAt(entry, rarity);
    return entry.Status == Open;
}

// The pointer leads into the vector and is valid only until Initialize rebuilds it.
CharacterLibraryData* CharacterLibraryModel::WithCode(std::uint64_t code)
{
    const auto place = placeByCode.find(code);
    return place == placeByCode.end() ? nullptr : &entries[place->second];
}

std::optional<CharacterLibraryData> CharacterLibraryModel::OpenCharacter(const CharacterData& character)
{
    CharacterLibraryData* entry = WithCode(character.baseCharacterCode);
    // A rarity that the player has already had, or a lower one, changes nothing.
    if (!entry || std::cmp_less_equal(character.rarity, entry->OpenedRarity)) return std::nullopt;
    OpenAt(*entry, static_cast<std::uint32_t>(character.rarity));
    // If the server has already shown a higher form, Rarity and Data stay with that one.
    entry->Rarity = std::max(entry->Rarity, entry->OpenedRarity);
    entry->Data = GetMasterData(*entry);
    return *entry;
}

std::optional<CharacterLibraryData> CharacterLibraryModel::OpenItem(std::uint64_t code)
{
    CharacterLibraryData* entry = WithCode(code);
    // Only an Unknown entry changes, so receiving the item again returns nothing.
    if (!entry || !entry->Data || entry->Status != Unknown) return std::nullopt;
    entry->Status = Open;
    return *entry;
}

CharacterLibraryModel::Entries CharacterLibraryModel::GetCharacterLibrary(LibraryCategory category) const
{
    Entries found;
    for (const CharacterLibraryData& entry : entries)
        if (entry.Category() == category) found.push_back(entry);
    return found;
}

std::optional<CharacterLibraryData> CharacterLibraryModel::GetCharacterLibrary(std::uint64_t code) const
{
    const auto place = placeByCode.find(code);
    return place == placeByCode.end() ? std::nullopt : std::optional(entries[place->second]);
}

std::optional<CharacterLibraryData> CharacterLibraryModel::FindLibraryDataByBaseCode(std::uint64_t baseCode) const
{
    const auto entry = GetCharacterLibrary(baseCode);
    return entry && entry->Data ? entry : std::nullopt;
}

LibraryDataStatus CharacterLibraryModel::GetStatus(const CharacterData& character) const
{
    const auto entry = FindLibraryDataByBaseCode(character.baseCharacterCode);
    // A form below the highest known one counts as Open: at Rarity 5 with status Close, a
    // character of rarity 4 gives Open and one of rarity 5 gives Close.
    return !entry ? Unknown : std::cmp_less(character.rarity, entry->Rarity) ? Open : entry->Status;
}

} // namespace yondel
