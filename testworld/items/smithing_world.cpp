/*
 * Plays the server's part for forging, merging and recycling, on top of the purse that holds the
 * player's items. The smithy has a single job, which the push starts, shortening brings forward,
 * and collecting or cancelling clears; its entry in the feeds is changed along with it. Merges
 * keep no state: they take the costs and give the product at once. Handlers that answer through
 * the purse return false from their callback when they can't do what was asked.
 */
#include "testworld/items/smithing_world.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "protocol/items.h"
#include "testworld/clock.h"
#include "testworld/items/equipment_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/social/feed_world.h"

namespace yondel {

namespace {

using Sample = SampleSmithing;
using Costs = std::vector<stack_item_struct>;

const Purse::Stock stock([](Purse& purse) {
    for (const auto& [code, count] : Costs{{Sample::tin, 9}, {Sample::steel, 5}, {Sample::goatHorn, 6},
             {Sample::drakeHorn, 2}, {Sample::riverSand, 23}, {Sample::duneSand, 4}, {Sample::hammer, 1},
             {Sample::hastePotion, 3}, {Sample::smithsBrew, 2}})
        purse.Give(code, count);
    // The item code follows from the serial: 5801 would give 22'000'580'101. The product is
    // computed in 32 bits before the sum widens it, so a serial must stay below 42.9 million.
    for (const std::uint32_t serial : Sample::facilities)
        purse.Put(item_struct{.serial = serial, .itemcode = 22'000'000'001ull + serial * 100, .count = 1});
});

/// The smith makes a River Sword in a minute, sand always gives a glass bead, and every merge of equipment gives the
/// item of a success.
class SmithingWorld : public WorldPiece {
public:
    explicit SmithingWorld(TestWorld& in) : WorldPiece(in)
    {
        AnswerSmithy();
        AnswerSyntheses();
        world.On<C2A_request_recyclemonster>([this](const auto& request) {
            Wallet().Answer(A2C_response_recyclemonster{}, [&](auto& reply) {
                const auto monster = Wallet().Character(request.characterserial);
                // The last two digits of the code are the rarity and the rest names the kind:
                // 1'234'503 gives rarity 3 and kind 12'345. The 0 for an unknown monster is never
                // used for a price, because the next check stops first.
                const auto rarity = static_cast<std::uint32_t>(monster ? monster->code % 100 : 0);
                if (!monster || !Wallet().Take({{Purse::gold, YondelMonsterRecycleTableHelper::GetPrice(rarity)}}))
                    return false;
                reply.anima = {ItemInventoryModel::GetAnimaCode(monster->code / 100),
                    YondelMonsterRecycleTableHelper::GetAnima(rarity)};
                Wallet().Give(reply.anima.itemcode, reply.anima.count);
                // The monster goes last, after the gold has been taken, so a player who can't pay
                // keeps it.
                return Wallet().Remove({monster->code, monster->serial});
            });
        });
    }

    // The feed number is kept together with the job, because without it the job's entry couldn't
    // be moved or removed later.
    void Keep(Memory& memory) override { memory.Keep("smithy", job.productqueue, job.startat, job.endat, feed); }

private:
    void AnswerSmithy()
    {
        world.On<C2A_request_active_equipment_product>([this](const auto&) { world.area.Send(job); });
        world.On<C2A_request_push_equipment_product_queue>([this](const auto& request) {
            Wallet().Answer(A2C_response_push_equipment_product_queue{}, [&](auto& reply) {
                const auto pay = [this](const auto& slot) { return Wallet().Take(slot.stackitems); };
                // An end other than 0 means that a job is running. This is checked first, so a
                // second push takes no materials.
                if (job.endat != 0 || !std::ranges::all_of(request.product_queue, pay)) return false;
                // A minute for a slot, in milliseconds: two slots end 120'000 after the start.
                job = {request.product_queue, Now(), Now() + 60'000 * request.product_queue.size()};
                reply = {0, job.startat, job.endat, request.campaingcode, job.productqueue};
                feed = Feeds().Add(enum_feed_type::equip_product, {.started_at = job.startat, .expired_at = job.endat});
                return true;
            });
        });
        world.On<C2A_request_get_equipment_product>([this](const auto&) {
            Wallet().Answer(A2C_response_get_equipment_product{}, [this](auto& reply) {
                // The exchange clears the job and hands over its queue in one step, so the same
                // job can't be collected twice. Without a job the queue is empty, no sword is
                // given and the callback returns false.
                reply.equipment.assign(std::exchange(job, {}).productqueue.size(), SampleEquipment::riverSword);
                Feeds().Remove(feed);
                for (const std::uint64_t code : reply.equipment) Wallet().Give(code, 1);
                return !reply.equipment.empty();
            });
        });
        world.On<C2A_request_equipment_product_shortening>([this](const auto& request) {
            Wallet().Answer(A2C_response_equipment_product_shortening{0, job.startat, job.endat, request.stackitems},
                [&](auto& reply) {
                    const auto end = Wallet().Shorten(job.endat, request.stackitems);
                    if (!end) return false;
                    // The reply was filled with the old end, so the job, the reply and the feed
                    // all get the new one here and stay in agreement.
                    Feeds().EndAt(feed, job.endat = reply.endat = *end);
                    return true;
                });
        });
        world.On<C2A_request_cancel_equipment_product>([this](const auto&) {
            Wallet().Answer(A2C_response_cancel_equipment_product{}, [this](auto&) {
                Feeds().Remove(feed);
                // Clears the job and uses its former end to tell whether there was one to cancel.
                return std::exchange(job, {}).endat != 0;
            });
        });
    }

    void AnswerSyntheses()
    {
        world.On<C2A_request_recycleitem>([this](const auto& request) {
            A2C_response_recycleitem reply;
            // Each recipe gets a result of its own, in the order of the request, so one may fail
            // while others succeed.
            for (const auto& [group, materials] : request.recipes)
                reply.results.push_back(Merge(group, materials, ProductOf(group)));
            world.area.Send(reply);
        });
        world.On<C2A_request_recycle_equipment>([this](const auto& request) {
            // The request names no recipe, so the group that sets the price is found backwards
            // from the item wanted for a success.
            const std::uint64_t group = StackedItemConvertTableHelper::GetIngoingId(
                OrEmpty(ItemTableHelper::GetItem(request.success_itemcode)).groupId);
            world.area.Send(
                A2C_response_recycleitem{{Merge(group, request.equipment_items, request.success_itemcode)}});
        });
    }

    // Goes from the recipe's group to the group of its products and takes the first item there, so
    // the result is the same each time.
    static std::uint64_t ProductOf(std::uint64_t group)
    {
        const std::uint64_t products = StackedItemConvertTableHelper::GetOutgoingId(group);
        return OrEmpty(First(Master().StackedItemTable, Is(&StackItem::groupId, products))).id;
    }

    // Takes the costs by value, because the gold is added to them. The reply then lists the gold
    // among what was spent.
    synthesis_result_struct Merge(std::uint64_t group, Costs costs, std::uint64_t product)
    {
        costs.push_back({Purse::gold, StackedItemConvertTableHelper::GetPrice(group)});
        // Comes before anything is taken, so a refused merge leaves the wallet as it was.
        if (Wallet().refusal != 0) return {Wallet().refusal};
        if (!Wallet().Take(costs)) return {enum_result_state::error_less_item};
        Wallet().Give(product, 1);
        return {enum_result_state::success, costs, {{product, 1}}};
    }

    Purse& Wallet() { return world.Piece<Purse>(); }
    FeedWorld& Feeds() { return world.Piece<FeedWorld>(); }

    std::uint32_t feed = 0; // the job's entry in the feeds
    // Also serves as the reply that tells the client about the job. An end of 0 stands for no job.
    A2C_response_active_equipment_product job;
};

const WorldPiece::Joins<SmithingWorld> joins;

} // namespace

} // namespace yondel
