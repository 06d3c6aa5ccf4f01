/*
 * Defines the library manager's member functions, each with a single NOT_BUILT_YET statement as
 * its body. Where a function has a result, the statement names the value: false for the yes-or-no
 * questions, an empty optional for a single entry and an empty list for a group. The bodies use no
 * arguments, which is why the parameters are unnamed, and they don't raise
 * OnChangeCharacterLibraryStatus.
 */
#include "items/character_library_manager.h"

#include "engine/log.h"

namespace yondel {

void CharacterLibraryManager::InitializeManager() { NOT_BUILT_YET(); }
bool CharacterLibraryManager::IsOpen(std::uint64_t) const { NOT_BUILT_YET(false); }
void CharacterLibraryManager::FinalizeManager() { NOT_BUILT_YET(); }
void CharacterLibraryManager::InitializeCharacterLibrary() { NOT_BUILT_YET(); }

std::optional<CharacterLibraryData> CharacterLibraryManager::FindCharacter(std::uint64_t) const { NOT_BUILT_YET({}); }
void CharacterLibraryManager::UpdateCharacterLibrary() { NOT_BUILT_YET(); }
void CharacterLibraryManager::EnableObservingItemInventory() { NOT_BUILT_YET(); }
void CharacterLibraryManager::DisableObservingItemInventory() { NOT_BUILT_YET(); }
void CharacterLibraryManager::SubmitRating(std::uint32_t, int) { NOT_BUILT_YET(); }
void CharacterLibraryManager::UpdateLibraryDataStatus() { NOT_BUILT_YET(); }

bool CharacterLibraryManager::IsOpenedRarity(const CharacterData&) const { NOT_BUILT_YET(false); }
std::optional<CharacterLibraryData> CharacterLibraryManager::GetCharacterLibrary(std::uint64_t) const
{
    // The same empty optional as in FindCharacter, spelled out.
    NOT_BUILT_YET(std::nullopt);
}
std::vector<CharacterLibraryData> CharacterLibraryManager::GetCharacterLibraryDatasBySpecies(
    CharacterLibraryModel::Species) const
{
    NOT_BUILT_YET({});
}
std::vector<CharacterLibraryData> CharacterLibraryManager::GetCharacterEquipmentLibraryData(std::uint64_t)
{
    NOT_BUILT_YET({});
}

} // namespace yondel
