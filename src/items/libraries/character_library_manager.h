#pragma once
#include "items/libraries/character_library_model.h"
#include "net/hearing.h"

#include "engine/event.h"

namespace yondel {

class CharacterInventoryInfo;

/// Keeps the library up to date with the server and the inventory, and sends requests for players' reviews.
class CharacterLibraryManager : public ManagerBase<CharacterLibraryManager>, public Hearing {
public:
    using Entries = CharacterLibraryModel::Entries;

    void InitializeManager();
    void FinalizeManager();

    // Requests the library entries that the player knows.
    void InitializeCharacterLibrary() { UpdateCharacterLibrary(); }
    void UpdateCharacterLibrary();

    /// From now on, items that the player receives open their library entries at once, and
    /// OnChangeCharacterLibraryStatus is raised.
    void EnableObservingItemInventory();
    void DisableObservingItemInventory() { observation.reset(); }
    /// Opens the entries of these characters of the player.
    void UpdateLibraryDataStatus(
        const std::vector<CharacterInventoryInfo*>& updated, const std::vector<CharacterInventoryInfo*>& added);
    Event<const Entries&> OnChangeCharacterLibraryStatus;

    CharacterLibraryModel LibraryModel;
    /// None if the character has no entry.
    std::optional<CharacterLibraryData> FindCharacter(std::uint64_t baseCharacterCode) const
    {
        return LibraryModel.FindLibraryDataByBaseCode(baseCharacterCode);
    }
    /// The entry about the character or item with this code.
    std::optional<CharacterLibraryData> GetCharacterLibrary(std::uint64_t code) const
    {
        return LibraryModel.GetCharacterLibrary(code);
    }
    /// The library entries of all heroes of one species.
    Entries GetCharacterLibraryDatasBySpecies(CharacterLibraryModel::Species species) const;
    /// Whether the player has had the character at this rarity, or knows it at a higher one.
    bool IsOpen(std::uint64_t characterCode) const;
    /// Whether the player knows what the character looks like at this rarity.
    bool IsOpenedRarity(const CharacterData& data) const;

    // These functions also work while there is no manager: the library is empty then.
    static bool HasAnyOpenedRarity(std::uint64_t baseCharacterCode);
    static Entries EntriesOf(CharacterLibraryModel::LibraryCategory category);
    /// The entries of the equipment for this character, in the order of the item table.
    static Entries GetCharacterEquipmentLibraryData(std::uint64_t baseCharacterCode);

    // Reviews of heroes and items, written by players.
    static void LoadReview(std::uint64_t code, std::uint32_t count);
    static void SubmitReview(std::uint64_t code, const std::string& review);
    static void SubmitRating(std::uint32_t reviewId, int score);
    /// Deletes the player's own review.
    static void RetractRating(std::uint32_t reviewId);
    Event<std::uint64_t /*code*/, const std::vector<dictionary_review_struct>&> OnReviewLoaded;
    Event<std::uint32_t /*result*/> OnReviewSubmissionFailed, OnRatingSubmissionFailed;

private:
    template <class Item> void OpenItems(const std::vector<Item*>& updated, const std::vector<Item*>& added);
    void TellOpened(const Entries& opened);

    struct Observation : Tracked {};
    std::optional<Observation> observation;
};

} // namespace yondel
