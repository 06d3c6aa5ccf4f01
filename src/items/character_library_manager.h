#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "items/character_library_model.h"

namespace yondel {

/// All characters that the player has met.
class CharacterLibraryManager : public ManagerBase<CharacterLibraryManager> {
public:
    void InitializeManager();
    void FinalizeManager();
    void InitializeCharacterLibrary();
    /// The player's characters have changed.
    void UpdateLibraryDataStatus();
    /// None for a character without an entry.
    std::optional<CharacterLibraryData> FindCharacter(std::uint64_t baseCharacterCode) const;
    /// Whether the player has ever had it.
    bool IsOpen(std::uint64_t characterCode) const;
    void UpdateCharacterLibrary();
    void EnableObservingItemInventory();
    void DisableObservingItemInventory();
    Event<const std::vector<CharacterLibraryData>&> OnChangeCharacterLibraryStatus;
    static void SubmitRating(std::uint32_t reviewId, int score);
    bool IsOpenedRarity(const CharacterData& data) const;
    /// By the code of what it is about.
    std::optional<CharacterLibraryData> GetCharacterLibrary(std::uint64_t code) const;
    /// Of the equipment that was made for this character, in the order of the item table.
    static std::vector<CharacterLibraryData> GetCharacterEquipmentLibraryData(std::uint64_t baseCharacterCode);
    std::vector<CharacterLibraryData> GetCharacterLibraryDatasBySpecies(CharacterLibraryModel::Species species) const;
};

} // namespace yondel
