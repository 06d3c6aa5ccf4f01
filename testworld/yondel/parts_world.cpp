/*
 * Answers the player's requests to wear, upgrade, merge, dismantle and mark parts, and to upgrade
 * facilities. The constructor registers one handler per request; the items themselves sit in the
 * Purse, while this class holds what is worn and which feed entry belongs to which serial. An
 * upgrade runs in two stages: Evolve takes the payment and writes an end time on the item, and
 * Collect swaps the item's code once that time has passed. Item edits go through ChangeItem, and
 * TellYondel must follow whatever alters the worn list or the code of a worn part.
 */
#include "testworld/yondel/parts_world.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/shop/shop_world.h"
#include "testworld/social/feed_world.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

using World = PartsWorld;

// Serials must differ across parts and facilities, because ChangeItem searches by serial alone.
// The plates take 4711 to 4715; with eleven of them the last would get 4721, which is the forge's.
const Purse::Stock stock([](Purse& purse) {
    purse.Put(yondel_parts_struct{.serial = World::cannon, .code = World::cannonCode});
    purse.Put(item_struct{.serial = World::forge, .itemcode = 22'000'470'101, .count = 1});
    for (std::uint32_t i = 0; i < World::plates; ++i)
        purse.Put(yondel_parts_struct{.serial = World::firstPlate + i, .code = World::plateCode});
});

const WorldPiece::Joins<PartsWorld> joins;

// A next of 0 means that there is nothing to upgrade to, and Evolve stops there.
struct Evolution {
    std::uint64_t next = 0, seconds = 0;
    std::uint32_t costCode = 0;
};

Evolution EvolutionOf(std::uint64_t code)
{
    // Generic because part rows and facility rows are different types with the same three field
    // names.
    const auto of = [](const auto& row) {
        return Evolution{row.evolutionCode, row.evolutionTime, row.evolutionCostCode};
    };
    const auto part = YondelPartsTableHelper::GetItem(code);
    return part ? of(*part) : of(OrEmpty(YondelFacilityTableHelper::GetItem(code)));
}

// These overloads let Collect change the code of either item type in one generic lambda, though
// the field names differ.
std::uint64_t& CodeOf(yondel_parts_struct& part) { return part.code; }
std::uint64_t& CodeOf(item_struct& facility) { return facility.itemcode; }

void AddTo(inventory_struct& inventory, const yondel_parts_struct& part)
{
    // The bit is set together with the entry; or-ing it in keeps what the other overload set, so a
    // list with both kinds ends up with 8 + 32 = 40.
    inventory.flag |= 8;
    inventory.yondelparts.parts.push_back(part);
}

void AddTo(inventory_struct& inventory, const item_struct& facility)
{
    inventory.flag |= 32;
    inventory.another.items.push_back(facility);
}

} // namespace

World::PartsWorld(TestWorld& in) : WorldPiece(in)
{
    AnswerWearing();
    AnswerEvolutions();
    world.On<C2A_request_recycle_yondelparts>([this](const auto& request) { Merge(request); });
    world.On<C2A_request_dismantle_yondelparts>([this](const auto& request) {
        Purse& purse = world.Piece<Purse>();
        const yondel_parts_struct& part = request.yondel_parts_datas.at(0);
        const YondelPartsData& data = OrEmpty(YondelPartsTableHelper::GetItem(part.code));
        // The callback captures locals by reference, so it must run before Answer returns.
        purse.Answer(
            A2C_response_dismantle_yondelparts{0, {data.dismantlingCode}, {data.dismantlingQuantity}}, [&](auto&) {
                // Removal comes first, so a part that the purse can't remove yields no products.
                if (!purse.Remove({part.code, part.serial})) return false;
                // The reply names one code with a quantity, but the purse gets separate parts: a
                // quantity of 3 means three entries, each with its own serial.
                for (std::uint32_t i = 0; i < data.dismantlingQuantity; ++i)
                    purse.Put(yondel_parts_struct{.serial = purse.NewSerial(), .code = data.dismantlingCode});
                return true;
            });
    });
    world.On<C2A_request_set_yondel_parts_favorite>([this](const auto& request) {
        world.Piece<Purse>().Answer(
            A2C_response_set_yondel_parts_favorite{.serial = request.serial, .mode = request.mode}, [&](auto&) {
                return ChangeItem(request.serial, [&](auto& item) {
                    // ChangeItem compiles this lambda for parts and for facilities; the check
                    // drops the assignment for a type without the field.
                    if constexpr (requires { item.favorite; }) item.favorite = request.mode;
                });
            });
    });
}

void World::Describe(A2C_area_initialize& start) { start.self.yondelinfo.equipparts = worn; }

void World::Keep(Memory& memory) { memory.Keep("parts", worn, feeds); }

void World::WearCannon()
{
    // Replaces the whole list. Serial and code match the stocked cannon, so TellYondel can find it
    // in the purse by serial.
    worn = {{.code = cannonCode,
        .serial = cannon,
        .movable = 1,
        .grid = {.direction = {0, 0, 0, 1}, .position = {0, -0.1f, 0.2f}, .bone = "S01"}}};
}

void World::OnEnter()
{
    // The inventory lists parts only after their tutorial.
    constexpr std::uint64_t tutorials = 2, exterior = 47;
    world.area.Send(A2C_request_flag{.flagcategory = tutorials, .flags = {{.index = exterior, .value = 1}}});
}

template <class Change> bool World::ChangeItem(std::uint32_t serial, Change change)
{
    Purse& purse = world.Piece<Purse>();
    // Takes the list by value, so Put can alter the purse without disturbing the loop. The change
    // is made to a copy and would be lost without the Put.
    const auto changeAmong = [&](auto items) {
        for (auto& item : items) {
            if (item.serial != serial) continue;
            change(item);
            purse.Put(item);
            return true;
        }
        return false;
    };
    // Parts are searched first, and facilities only if no part has the serial.
    return changeAmong(purse.Owned().yondelparts.parts) || changeAmong(purse.Owned().another.items);
}

// Changes only the item passed in; storing it is left to ChangeItem, within which both callers
// run. The serial's entry in feeds stays until the next Evolve overwrites it.
template <class Item> void World::EndWork(Item& item)
{
    item.evolution_expird_at = 0;
    world.Piece<FeedWorld>().Remove(feeds[item.serial]);
}

void World::TellYondel()
{
    const auto& owned = world.Piece<Purse>().Owned().yondelparts.parts;
    // A worn entry has its own copy of the code, which is outdated once the part has been upgraded
    // under the same serial. Entries not found in the purse keep their code.
    for (equip_yondel_parts_struct& part : worn)
        if (const auto found = std::ranges::find(owned, part.serial, &yondel_parts_struct::serial);
            found != owned.end())
            part.code = found->code;
    // A reference, so the remembered area is updated along with the message.
    field_self_playerinformation_struct& self = world.lastArea.self;
    self.yondelinfo.equipparts = worn;
    world.area.Send(A2C_update_self_yondel{self.displayinfo.blockobject.baseinformatin.objectid, self.yondelinfo});
}

void World::AnswerWearing()
{
    world.On<C2A_request_set_yondel_parts>([this](const auto& request) {
        for (const auto& [attach, part] : request.parts) {
            // Erasing first keeps a part from being listed twice when it is moved; with an attach
            // of 0 it just comes off.
            std::erase_if(worn, [&](const auto& one) { return one.serial == part.serial; });
            if (attach != 0) worn.push_back(part);
        }
        world.area.Send(A2C_response_set_yondel_parts{.parts = request.parts});
        TellYondel();
    });
    world.On<C2A_request_set_yondel_parts_invisibleflag>([this](const auto& request) {
        for (equip_yondel_parts_struct& part : worn)
            if (part.serial == request.item_serial) part.invisible = request.invisible;
        TellYondel();
    });
    world.On<C2A_request_equip_yondel_exterior>([this](const auto& request) {
        worn = request.parts;
        TellYondel();
    });
}

void World::AnswerEvolutions()
{
    world.On<C2A_request_evolution>([this](const auto& request) { Evolve(request); });
    world.On<C2A_request_evolution_usestone>(
        [this](const auto& request) { Evolve({request.itemcode, request.serialcode, request.campaigncode}, true); });
    world.On<C2A_request_check_evolution>([this](const auto& request) {
        // Only the first entry is looked at. An empty list still reaches Collect, so a reply goes
        // out.
        Collect(request.items.empty() ? evolution_item_struct{} : request.items.front());
    });
    world.On<C2A_request_stackeditem_shortening_evolution>([this](const auto& request) {
        Purse& purse = world.Piece<Purse>();
        purse.Answer(A2C_response_stackeditem_shortening_evolution{0, request.code, request.serial, request.costs},
            [&](auto& reply) {
                // Stays empty if the serial is unknown or Shorten refuses. ChangeItem's own result
                // wouldn't do, as it is true for any item found.
                std::optional<std::uint64_t> end;
                ChangeItem(request.serial, [&](auto& item) {
                    end = purse.Shorten(item.evolution_expird_at, request.costs);
                    if (!end) return;
                    // Item, reply and feed entry get the same end time and so stay in step.
                    item.evolution_expird_at = reply.lastexpiredat = *end;
                    world.Piece<FeedWorld>().EndAt(feeds[request.serial], *end);
                });
                return end.has_value();
            });
    });
    world.On<C2A_request_cancel_evolution>([this](const auto& request) {
        world.Piece<Purse>().Answer(A2C_response_cancel_evolution{0, request.itemcode, request.serialcode},
            [&](auto&) { return ChangeItem(request.serialcode, [&](auto& item) { EndWork(item); }); });
    });
}

void World::Evolve(const C2A_request_evolution& request, bool paysInStones)
{
    const Evolution evolution = EvolutionOf(request.itemcode);
    if (evolution.next == 0) return; // CharactersWorld answers for characters
    Purse& purse = world.Piece<Purse>();
    std::vector<stack_item_struct> cost;
    std::uint32_t stones = 0;
    for (const EvolutionCostData& row : EvolutionCostTableHelper::GetEvolutionCostItems(evolution.costCode)) {
        // With stones, the player pays what they own and stones cover the rest: for 10 needed, 4
        // owned and a price of 1.5, paid is 4 and 6 * 1.5 = 9 stones are added. Without stones,
        // paid is the full count and this adds 0.
        const std::uint32_t paid = paysInStones ? std::min(row.count, purse.Count(row.itemCode)) : row.count;
        cost.push_back({row.itemCode, paid});
        const float price = StackedItemTableHelper::GetItemStonePrice(row.itemCode);
        // Rounds up per row, so two rows worth 0.5 each cost 2 stones, not 1.
        stones += TruncateTo<std::uint32_t>(std::ceil(price * static_cast<float>(row.count - paid)));
    }
    // The table gives seconds and the clock counts milliseconds: 90 seconds add 90,000.
    const std::uint64_t end = Now() + evolution.seconds * 1000;
    purse.Answer(A2C_response_evolution{.itemcode = request.itemcode,
                     .serialcode = request.serialcode,
                     .evolutionstarted = Now(),
                     .evolutionexpired = end},
        [&](auto&) {
            // If the stones can't be paid, no materials are taken, and the upgrade starts only
            // after both succeed.
            if (!world.Piece<ShopWorld>().Pay(Purse::stone, stones) || !purse.Take(cost)) return false;
            const auto type = YondelPartsTableHelper::GetItem(request.itemcode)
                                  ? enum_feed_type::strength_yondel_parts
                                  : enum_feed_type::strength_yondel_facility;
            // Filed under the serial, so that shortening, cancelling and collecting can find the
            // entry again.
            feeds[request.serialcode] = world.Piece<FeedWorld>().Add(
                type, {.serial = request.serialcode, .code = request.itemcode, .expired_at = end});
            return ChangeItem(request.serialcode, [&](auto& item) { item.evolution_expird_at = end; });
        });
}

void World::Collect(const evolution_item_struct& asked)
{
    A2C_response_check_evolution reply;
    ChangeItem(asked.serial, [&](auto& item) {
        // 0 means no upgrade is running. An end time equal to Now() already counts as finished.
        if (item.evolution_expird_at == 0 || item.evolution_expird_at > Now()) return;
        EndWork(item);
        CodeOf(item) = EvolutionOf(CodeOf(item)).next;
        // Added after the changes, so the reply shows the new code and a cleared end time.
        AddTo(reply.evolutionitems, item);
    });
    // Only the facility overload of AddTo fills this list, so a finished part doesn't count as the
    // deed.
    if (!reply.evolutionitems.another.items.empty()) world.Piece<RewardsWorld>().OnDeed(RewardsWorld::facilityBuiltUp);
    world.area.Send(reply);
    TellYondel();
}

void World::Merge(const C2A_request_recycle_yondelparts& request)
{
    Purse& purse = world.Piece<Purse>();
    // The first material alone decides the group and with it the price; at() throws if the list is
    // empty.
    const auto group = OrEmpty(YondelPartsTableHelper::GetItem(request.targetitems.at(0).itemcode)).groupId;
    // A refusal set on the purse takes precedence over the chosen synthesisResult.
    synthesis_result_struct result{.result = purse.refusal != 0 ? purse.refusal : synthesisResult};
    if (purse.refusal == 0 && purse.Take({{Purse::gold, YondelPartsConvertTableHelper::GetPrice(group)}})) {
        // The materials are used up whatever the outcome; a result other than success yields the
        // failure item instead.
        for (const serial_item_struct& material : request.targetitems) purse.Remove(material);
        const auto code =
            result.result == enum_result_state::success ? request.success_itemcode : request.failure_itemcode;
        purse.Put(yondel_parts_struct{.serial = purse.NewSerial(), .code = code});
        result.product_items = {{code, 1}};
    } else if (purse.refusal == 0) {
        // Reached when the gold can't be taken; the materials are still in the purse then.
        result.result = enum_result_state::error_less_cost;
    }
    world.area.Send(A2C_response_recycleitem{{result}});
}

} // namespace yondel
