/*
 * Plays the server's part for selling items, using boost items and turning anima into characters,
 * and stocks the purse with goods. The constructor ties Sell, Use and Release to their requests.
 * They make their changes inside Purse::Answer, whose lambda returns false when the request can't
 * be met and ends before the reply is sent. Running boosts live in the world's last area
 * description, so Use, Update, Describe and Keep share one list, from which Update drops those
 * whose time is up.
 */
#include "items/inventory/item_inventory_model.h"
#include "items/spending/item_sale.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/enums.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/structs.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/story/quests_world.h"
#include "testworld/test_world.h"
#include "testworld/world_piece.h"

#include <algorithm>

namespace yondel {
namespace {

constexpr std::uint64_t Code(enum_item_code_token::type kind, std::uint64_t number)
{
    return DataUtility::TokenToCode(kind) + number;
}

/// Items of every kind and rarity.
const Purse::Stock stock([](Purse& purse) {
    using namespace enum_item_code_token;
    purse.Give(Purse::gold, 50'000);
    purse.Give(Purse::crystal, 1'200);
    purse.Give(Purse::stone, 300);
    for (std::uint32_t rarity = 1; rarity <= 6; ++rarity) {
        // Rarity 1 in section 4 gives 40 - 6 + 4 = 38 pieces under number 540'041, and rarity 6 in
        // section 1 gives 40 - 36 + 1 = 5. The sums are unsigned, so a seventh rarity would wrap
        // round: 40 - 42 + 1 is below zero.
        for (std::uint32_t section = 1; section <= 4; ++section)
            purse.Give(Code(material, 540'000 + section * 10 + rarity), 40 - rarity * 6 + section);
        purse.Give(Code(evolution, 540'000 + rarity), 14 - rarity * 2);
        purse.Give(Code(rune, 540'000 + rarity), 7 - rarity);
    }
    for (std::uint32_t number = 1; number <= 3; ++number) {
        purse.Give(Code(stack, 540'000 + number), 3);
        // Integer division from left to right gives 30, 7 and 3 pieces.
        purse.Give(Code(stack, 540'100 + number), 30 / number / number);
        purse.Give(Code(equipment, 540'000 + number), 4 - number);
    }
    purse.Give(Code(anima, 601'540'001), 60);
    // Things with a serial aren't counted, so they go through Put. They need a fresh serial,
    // because Put replaces a thing that has the same one.
    purse.Put(accessory_item_struct{
        .inventoryslotid = purse.NewSerial(), .itemcode = Code(accessory, 540'001), .effects = {{5702, 6}, {5703, 4}}});
    purse.Put(yondel_parts_struct{.serial = purse.NewSerial(), .code = Code(yondel_parts, 540'001)});
});

/// Lets the player sell items, use them, and make characters from anima.
class InventoryWorld : public WorldPiece {
public:
    explicit InventoryWorld(TestWorld& in) : WorldPiece(in)
    {
        world.On<C2A_request_sellitem>([this](const auto& request) { Sell(request); });
        world.On<C2A_request_use_stackeditem>([this](const auto& request) { Use(request); });
        world.On<C2A_request_conv_anima_to_character>([this](const auto& request) { Release(request.animacode); });
    }
    /// The player keeps all boosts but that of an elite dungeon, which DungeonWorld adds inside.
    void Describe(A2C_area_initialize& start) override
    {
        std::ranges::copy_if(Boosts(), std::back_inserter(start.self.boosts), [](const boost_struct& boost) {
            return boost.type != static_cast<std::uint32_t>(StackBoostItem::Boost::EliteDungeonExp);
        });
    }
    void Update() override
    {
        const auto hasEnded = [](const boost_struct& boost) { return boost.expired_at <= Now(); };
        // The client gets the whole remaining list, and only when a boost has ended, not at every
        // update.
        if (std::erase_if(Boosts(), hasEnded) > 0) world.area.Send(A2C_notify_update_boost{Boosts()});
    }
    void Keep(Memory& memory) override { memory.Keep("boosts", Boosts()); }

private:
    // Returns a reference, so that callers change the list in the area description itself.
    std::vector<boost_struct>& Boosts() { return world.lastArea.self.boosts; }

    // Sells stacks and single things in one go. If a stack is short, nothing is sold, because Take
    // comes before the first Remove.
    void Sell(const C2A_request_sellitem& request)
    {
        Purse& purse = world.Piece<Purse>();
        purse.Answer(A2C_response_sellitem{.state = request.state}, [&](auto&) {
            if (!purse.Take(request.stacklitems)) return false;
            // Read after Take, so that the sum starts from what is left. It has 64 bits, so that
            // the prices can't overflow before the cap below is applied.
            std::uint64_t gold = purse.Count(Purse::gold);
            std::uint32_t sold = 0;
            const auto pay = [&](std::uint64_t code, std::uint32_t count) {
                gold += ItemSale::PriceOf(ItemTableHelper::GetItemData(code), count);
                sold += count;
            };
            for (const auto& [code, count] : request.stacklitems) pay(code, count);
            for (const serial_item_struct& thing : request.serialitems)
                if (purse.Remove(thing)) pay(thing.itemcode, 1);
            // Set rather than Give, because the total is already complete and gold above the limit
            // is lost.
            purse.Set(Purse::gold,
                static_cast<std::uint32_t>(std::min<std::uint64_t>(gold, ItemInventoryModel::GoldLimit())));
            // Counts pieces, not kinds: a stack of three and one accessory make 4.
            world.Piece<QuestsWorld>().OnSale(sold);
            return true;
        });
    }

    void Use(const C2A_request_use_stackeditem& request)
    {
        const auto boost = StackedItemBoostTableHelper::GetStackBoostItem(request.itemcode);
        if (!boost) return; // other features' pieces answer for other items
        Purse& purse = world.Piece<Purse>();
        purse.Answer(A2C_response_use_stackeditem{.itemcode = request.itemcode, .count = request.count}, [&](auto&) {
            if (!purse.Take({{request.itemcode, request.count}})) return false;
            const auto type = static_cast<std::uint32_t>(boost->boostType);
            // One boost of a type runs at a time. A new one replaces the old and its remaining
            // time instead of adding to it.
            std::erase_if(Boosts(), [type](const boost_struct& running) { return running.type == type; });
            const std::uint64_t seconds = ItemTableHelper::GetStackItem(request.itemcode)->effectParam;
            Boosts().push_back({.type = type,
                .value = boost->effectValue,
                .expired_at = Now() + seconds * 1000,
                .from_item_code = request.itemcode});
            // Sent inside the lambda, so the client hears of the boost before it gets the reply.
            world.area.Send(A2C_notify_update_boost{Boosts()});
            return true;
        });
    }

    void Release(std::uint64_t animaCode)
    {
        Purse& purse = world.Piece<Purse>();
        purse.Answer(A2C_response_anima_to_character{}, [&](auto& reply) {
            const auto character = CharacterTableHelper::GetCharacterDataByAnimaCode(animaCode);
            if (!character) return false;
            const auto needed = ItemInventoryModel::NeedConvertAnimaToCharacter(
                animaCode, static_cast<std::uint32_t>(character->rarity));
            // The last step that can fail. The character is recruited only once the anima is paid.
            if (!purse.Take({{animaCode, needed}})) return false;
            reply.code = character->code;
            purse.Recruit(character->code);
            return true;
        });
    }
};
// Nothing else in this file names the class, so without this object it would go unused.
const WorldPiece::Joins<InventoryWorld> joins;

} // namespace

} // namespace yondel
