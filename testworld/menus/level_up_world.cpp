/*
 * Plays the server's part when a character uses experience items. It puts two kinds of them into
 * the purse's stock and answers the client's request through the purse, with Feed deciding whether
 * the use succeeds. Feed works out experience and price from the master data, takes items and gold
 * together and then trains the character.
 */
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/items.h"
#include "testworld/items/purse.h"
#include "testworld/test_world.h"

namespace yondel {
namespace {

const Purse::Stock stock([](Purse& purse) {
    purse.Give(2'000'610'001, 12);
    purse.Give(2'000'610'002, 4);
});

/// Lets characters use experience items.
class LevelUpWorld : public WorldPiece {
public:
    explicit LevelUpWorld(TestWorld& world) : WorldPiece(world)
    {
        world.On<C2A_request_use_character_experience_item>([this](const auto& request) {
            this->world.template Piece<Purse>().Answer(
                A2C_response_use_character_experience_item{.serial = request.serial},
                [&](auto&) { return Feed(request.serial, request.experienceitems); });
        });
    }

private:
    // Takes the items by value because the gold is added to them as one more stack. Returning
    // false, for an unknown serial or a purse that can't pay, leaves the character untrained.
    bool Feed(std::uint32_t serial, std::vector<stack_item_struct> items)
    {
        Purse& purse = world.Piece<Purse>();
        const auto& owned = purse.Owned().character.characters;
        const auto found = std::ranges::find(owned, serial, &characterinformation_struct::serial);
        if (found == owned.end()) return false;
        // A copy, so that nothing below depends on the iterator into the purse's list once Take
        // and Train change the purse.
        const characterinformation_struct character = *found;
        const CharacterData& data = OrEmpty(CharacterTableHelper::GetCharacterData(character.code));
        // The price depends on the character's rarity and is charged per item: two items cost
        // twice this, whatever experience they give.
        const auto price = static_cast<std::uint32_t>(
            OrEmpty(CompositionGoldCostRateTableHelper::GetCompositionGoldCostRateData(data.rarity)).cost);
        stack_item_struct gold{Purse::gold, 0};
        std::uint32_t experience = 0;
        for (const auto& [code, count] : items) {
            experience += static_cast<std::uint32_t>(OrEmpty(ItemTableHelper::GetStackItem(code)).effectParam) * count;
            gold.count += price * count;
        }
        items.push_back(gold);
        // Items and gold go in a single call, so there is no separate payment to undo when one of
        // them is short.
        if (!purse.Take(items)) return false;
        purse.Train(character, experience);
        return true;
    }
};
const WorldPiece::Joins<LevelUpWorld> joins;

} // namespace

} // namespace yondel
