/*
 * Feeds the library model from two sides: server replies set states in bulk, and inventory events
 * open single entries as soon as the player receives something. Both paths end in TellOpened, so
 * listeners hear about newly opened entries in one way. InitializeManager has to fill the model
 * before a reply or an inventory event can find an entry. The static lookups go through the
 * instance and answer as if the library were empty while there is none.
 */
#include "items/libraries/character_library_manager.h"

#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/quests.h"

namespace yondel {

void CharacterLibraryManager::InitializeManager()
{
    LibraryModel.Initialize();
    // The model is already filled here, so lookups work even if hearing doesn't begin.
    if (!BeginHearing()) return;
    Hear<A2C_response_dictionaries>([this](const auto& reply) {
        const Entries opened = LibraryModel.Refresh(reply.open);
        // The model takes the reply either way, but listeners are told only while the inventory is
        // observed. Entries from a reply that arrives before that open silently.
        if (observation) TellOpened(opened);
    });
    Hear<A2C_response_dictionary_review>([this](const auto& reply) { OnReviewLoaded(reply.code, reply.reviews); });
    // Only a non-zero result raises an event; a successful submission stays silent. The same holds
    // for ratings below.
    Hear<A2C_response_write_dictionary_review>([this](const auto& reply) {
        if (reply.result != 0) OnReviewSubmissionFailed(reply.result);
    });
    Hear<A2C_response_dictionary_review_score>([this](const auto& reply) {
        if (reply.result != 0) OnRatingSubmissionFailed(reply.result);
    });
}

void CharacterLibraryManager::FinalizeManager()
{
    DisableObservingItemInventory();
    EndHearing();
}

void CharacterLibraryManager::UpdateCharacterLibrary() { Sender().Send(C2A_request_dictionaries{}); }

void CharacterLibraryManager::EnableObservingItemInventory()
{
    // A repeated call keeps the existing observation and its handlers.
    if (observation) return;
    // Owner of the handlers added below; DisableObservingItemInventory destroys it.
    const Tracked& owner = observation.emplace();
    ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const auto openItems = [this](const auto&, const auto& updated, const auto& added) { OpenItems(updated, added); };
    inventory.OnUpdateCharacterInventoryInfo.Add(owner,
        [this](const auto&, const auto& updated, const auto& added) { UpdateLibraryDataStatus(updated, added); });
    inventory.OnUpdateStackItemInventoryInfo.Add(owner, openItems);
    inventory.OnUpdateOtherItemInventoryInfo.Add(owner, openItems);
    // This event carries a single item that may be null, so it is wrapped in a list of one, with
    // nothing in the list of added items.
    inventory.OnUpdateEquipmentInventoryInfo.Add(owner, [this](const auto&, const auto& equipment) {
        if (equipment) OpenItems(std::vector{equipment.get()}, {});
    });
}

void CharacterLibraryManager::UpdateLibraryDataStatus(
    const std::vector<CharacterInventoryInfo*>& updated, const std::vector<CharacterInventoryInfo*>& added)
{
    // The same character in both lists gives one entry, because OpenCharacter returns nothing for
    // a rarity that is no higher than the one already opened.
    Entries opened;
    for (const auto* characters : {&updated, &added})
        for (const CharacterInventoryInfo* character : *characters)
            if (const auto entry = LibraryModel.OpenCharacter(OrEmpty(character->Data()))) opened.push_back(*entry);
    TellOpened(opened);
}

template <class Item>
void CharacterLibraryManager::OpenItems(const std::vector<Item*>& updated, const std::vector<Item*>& added)
{
    // OpenItem answers only for an entry that was still Unknown, so a stack whose count merely
    // changes doesn't raise the event again.
    Entries opened;
    for (const auto* items : {&updated, &added})
        for (const Item* item : *items)
            if (const auto entry = LibraryModel.OpenItem(item->ItemCode)) opened.push_back(*entry);
    TellOpened(opened);
}

void CharacterLibraryManager::TellOpened(const Entries& opened)
{
    if (!opened.empty()) OnChangeCharacterLibraryStatus(opened);
}

CharacterLibraryManager::Entries CharacterLibraryManager::GetCharacterLibraryDatasBySpecies(
    CharacterLibraryModel::Species species) const
{
    Entries heroes = LibraryModel.GetCharacterLibrary(CharacterLibraryModel::LibraryCategory::Hero);
    // The species number is compared directly with the section code, so Elf matches 2. An entry
    // without a master row belongs to no species and is dropped.
    std::erase_if(heroes, [=](const CharacterLibraryData& hero) {
        return !hero.Data || hero.Data.LibrarySectionCode != static_cast<std::uint32_t>(species);
    });
    return heroes;
}

bool CharacterLibraryManager::IsOpen(std::uint64_t characterCode) const
{
    const auto character = CharacterTableHelper::GetCharacterData(characterCode);
    // A character without a library entry has the status Unknown and so isn't open.
    return character && LibraryModel.GetStatus(*character) == LibraryDataStatus::Open;
}

bool CharacterLibraryManager::IsOpenedRarity(const CharacterData& data) const
{
    // Close is enough here, unlike in IsOpen: an entry known at rarity 5 gives true for 5 and
    // below, and false for 6.
    const auto entry = FindCharacter(data.baseCharacterCode);
    return entry && (entry->Status == LibraryDataStatus::Open || entry->Status == LibraryDataStatus::Close) &&
           std::cmp_greater_equal(entry->Rarity, data.rarity);
}

bool CharacterLibraryManager::HasAnyOpenedRarity(std::uint64_t baseCharacterCode)
{
    const auto entry = GetInstance() ? GetInstance()->GetCharacterLibrary(baseCharacterCode) : std::nullopt;
    return entry && entry->HasAnyOpenedRarity;
}

CharacterLibraryManager::Entries CharacterLibraryManager::EntriesOf(CharacterLibraryModel::LibraryCategory category)
{
    return GetInstance() ? GetInstance()->LibraryModel.GetCharacterLibrary(category) : Entries();
}

CharacterLibraryManager::Entries CharacterLibraryManager::GetCharacterEquipmentLibraryData(
    std::uint64_t baseCharacterCode)
{
    Entries found;
    if (!GetInstance()) return found;
    // Items without a library entry are left out, so the result can be shorter than the list of
    // equippable items.
    for (const auto item : ItemTableHelper::GetCharacterEquippableItems(baseCharacterCode))
        if (const auto entry = GetInstance()->GetCharacterLibrary(item->code)) found.push_back(*entry);
    return found;
}

void CharacterLibraryManager::LoadReview(std::uint64_t code, std::uint32_t count)
{
    // The reviews arrive later through OnReviewLoaded together with their code, by which a
    // listener can tell what they are about.
    Sender().Send(C2A_request_dictionary_review{.code = code, .recordnum = count});
}

void CharacterLibraryManager::SubmitReview(std::uint64_t code, const std::string& review)
{
    Sender().Send(C2A_request_write_dictionary_review{.code = code, .review = review});
}

void CharacterLibraryManager::SubmitRating(std::uint32_t reviewId, int score)
{
    // Takes the id of a review, not the code of a hero or item.
    Sender().Send(C2A_request_dictionary_review_score{.id = reviewId, .score = score});
}

void CharacterLibraryManager::RetractRating(std::uint32_t reviewId)
{
    Sender().Send(C2A_request_dictionary_review_delete{.id = reviewId});
}

} // namespace yondel
