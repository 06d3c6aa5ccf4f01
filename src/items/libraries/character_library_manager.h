#pragma once
#include "items/libraries/character_library_model.h"
#include "net/hearing.h"

#include "engine/event.h"

namespace yondel {

class CharacterInventoryInfo;

/// Keeps the library as the server and the inventory tell of it, and carries the players' reviews.
class CharacterLibraryManager : public ManagerBase<CharacterLibraryManager>, public Hearing {
public:
    using Entries = CharacterLibraryModel::Entries;

    void InitializeManager();
    void FinalizeManager();

    // Both ask the server what the player knows.
    void InitializeCharacterLibrary() { UpdateCharacterLibrary(); }
    void UpdateCharacterLibrary();

    /// Meanwhile what the player gets is opened at once, and what the server opens is told.
    void EnableObservingItemInventory();
    void DisableObservingItemInventory() { observation.reset(); }
    /// These characters of the player have changed, or are new.
    void UpdateLibraryDataStatus(
        const std::vector<CharacterInventoryInfo*>& updated, const std::vector<CharacterInventoryInfo*>& added);
    Event<const Entries&> OnChangeCharacterLibraryStatus;

    CharacterLibraryModel LibraryModel;
    /// None for a character without an entry.
    std::optional<CharacterLibraryData> FindCharacter(std::uint64_t baseCharacterCode) const
    {
        return LibraryModel.FindLibraryDataByBaseCode(baseCharacterCode);
    }
    /// By the code of what it is about.
    std::optional<CharacterLibraryData> GetCharacterLibrary(std::uint64_t code) const
    {
        return LibraryModel.GetCharacterLibrary(code);
    }
    /// Of the heroes.
    Entries GetCharacterLibraryDatasBySpecies(CharacterLibraryModel::Species species) const;
    /// Whether the player has ever had it.
    bool IsOpen(std::uint64_t characterCode) const;
    /// Whether he knows what this form looks like.
    bool IsOpenedRarity(const CharacterData& data) const;

    // These answer as an empty library does while there is none.
    static bool HasAnyOpenedRarity(std::uint64_t baseCharacterCode);
    static Entries EntriesOf(CharacterLibraryModel::LibraryCategory category);
    /// Of the equipment that was made for this character, in the order of the item table.
    static Entries GetCharacterEquipmentLibraryData(std::uint64_t baseCharacterCode);

    // Reviews.
    static void LoadReview(std::uint64_t code, std::uint32_t count);
    static void SubmitReview(std::uint64_t code, const std::string& review);
    static void SubmitRating(std::uint32_t reviewId, int score);
    /// Deletes the review.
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
