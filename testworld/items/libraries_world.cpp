/*
 * Answers the client's library requests: which entries are open, and what players wrote about
 * them. The open entries are worked out afresh from the Purse at every request, so they follow
 * what the player owns at that moment. The reviews are a list in this object that the handlers
 * read, extend, score and shorten, so a change shows in the next answer that carries them.
 */
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/library_table_helper.h"
#include "protocol/quests.h"
#include "testworld/items/purse.h"

namespace yondel {

namespace {

/// The library has entries for all that the player owns, and a few reviews, the same for every entry.
class LibrariesWorld : public WorldPiece {
public:
    explicit LibrariesWorld(TestWorld& world) : WorldPiece(world)
    {
        world.On<C2A_request_dictionaries>([this](const auto&) { TellStates(); });
        world.On<C2A_request_dictionary_review>([this](const auto& request) {
            // The constructor's parameter hides the member of the same name and isn't captured,
            // hence this->world.
            this->world.area.Send(A2C_response_dictionary_review{request.code, reviews});
        });
        world.On<C2A_request_write_dictionary_review>([this](const auto& request) {
            // New reviews go to the front, so the newest is listed first. The first one written
            // gets id 3.
            reviews.insert(reviews.begin(),
                {.id = ++lastId, .accountid = self, .reviewer = this->world.Visitor().name, .review = request.review});
            this->world.area.Send(A2C_response_write_dictionary_review{});
        });
        world.On<C2A_request_dictionary_review_score>([this](const auto& request) {
            // The others gain 0. An unknown id changes nothing and is still answered.
            for (auto& review : reviews) review.score += review.id == request.id ? request.score : 0;
            this->world.area.Send(A2C_response_dictionary_review_score{});
        });
        world.On<C2A_request_dictionary_review_delete>([this](const auto& request) {
            // The account must match too, so the player can't delete the reviews of accounts 7 and
            // 8.
            std::erase_if(
                reviews, [&](const auto& review) { return review.id == request.id && review.accountid == self; });
        });
    }

private:
    static constexpr std::uint32_t self = 1;

    void TellStates()
    {
        const Purse& purse = world.Piece<Purse>();
        A2C_response_dictionaries reply;
        for (const LibraryData& row : LibraryTableHelper::GetAll()) {
            // A state takes two bits, so a 64-bit word holds 32 entries. Serial 35 lies in word 1,
            // shifted by 35 % 32 * 2 = 6 bits. Records for the same word are sent separately, not
            // merged.
            const auto tell = [&](std::int32_t rarity, std::uint64_t state) {
                reply.open.push_back(
                    {static_cast<std::uint32_t>(rarity), row.serial / 32, state << row.serial % 32 * 2});
            };
            // A hero owned in several rarities opens the entry once for each of them, as the row
            // has only the base code.
            for (const auto& owned : purse.Owned().character.characters)
                if (const auto data = CharacterTableHelper::GetCharacterData(owned.code);
                    data && data->baseCharacterCode == row.code)
                    tell(data->rarity, enum_dictionary_status::unlock);
            // These entries have no rarity and use 0. Count knows only stacked items, so it adds
            // nothing for characters.
            if (row.category == enum_dictionary_category::vip || purse.Count(row.code) > 0)
                tell(0, enum_dictionary_status::unlock);
        }
        world.area.Send(reply);
    }

    std::vector<dictionary_review_struct> reviews{{.id = 1,
                                                      .accountid = 7,
                                                      .reviewer = "Odo",
                                                      .review = "Carried me through the first ten floors of the tower.",
                                                      .score = 12},
        {.id = 2,
            .accountid = 8,
            .reviewer = "Pia",
            .review = "Needs a healer close by, but worth every leaf.",
            .score = 3}};
    // Must be no lower than the highest id above, or new reviews would share an id with old ones.
    std::uint32_t lastId = 2;
};

const WorldPiece::Joins<LibrariesWorld> joins;

} // namespace

} // namespace yondel
