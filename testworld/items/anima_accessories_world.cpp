/*
 * Plays the server's part for accessories and for the anima of heroes. The stock fills a purse
 * with the samples, and two world pieces register a handler for each request they serve. Most
 * handlers give Wallet().Answer a prepared reply and a function that makes the change; that
 * function returns false when the request has to fail, so costs are taken before anything is
 * handed out. All state is kept in the shared Purse, except for the converter's running job.
 */
#include "testworld/items/anima_accessories_world.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/items.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"

namespace yondel {

namespace {

using Sample = SampleAnima;
// Item codes of accessories are this number plus 1 to 8; plus 4 is the ring that a merge gives and
// isn't in the stock.
constexpr std::uint64_t rings = 16'000'570'000;
// Codes of the abilities, used in the effects below together with a value.
constexpr std::uint32_t might = 5701, guard = 5702, vigour = 5703;

// The fourth value marks a favourite. The fifth is a time, where a merge enters the present one;
// the numbers 1 to 10 here give each ring a different time.
const Purse::Stock stock([](Purse& purse) {
    purse.Put(accessory_item_struct{Sample::emberRing, rings + 1, 0, 0, 1, {{might, 8}, {guard, 4}, {vigour, 20}}});
    purse.Put(accessory_item_struct{Sample::secondEmberRing, rings + 1, 0, 0, 2, {{might, 9}, {vigour, 6}}});
    purse.Put(accessory_item_struct{Sample::mossRing, rings + 2, 0, 0, 3, {{guard, 3}}});
    purse.Put(accessory_item_struct{Sample::secondMossRing, rings + 2, 0, 0, 4, {{guard, 5}}});
    purse.Put(accessory_item_struct{Sample::shellRing, rings + 3, 0, 0, 5, {{vigour, 5}, {might, 2}}});
    // Has the same item code as the shell ring and differs in being a favourite.
    purse.Put(accessory_item_struct{Sample::keepsake, rings + 3, 0, 1, 6, {{vigour, 9}}});
    // Fills the slot ids right after the keepsake, 5717 to 5720, with a might of 2.5, 5, 7.5 and
    // 10.
    for (std::uint32_t place = 0; place < 4; ++place) // of rarities 1 and 4 to 6
        purse.Put(accessory_item_struct{Sample::keepsake + 1 + place, rings + 5 + place, 0, 0, 7 + place,
            {{might, 2.5f * (place + 1)}, {guard, 4}}});
    for (const std::uint64_t code : {Sample::keepingOil, Sample::solder, Sample::quill}) purse.Give(code, 2);
    purse.Give(Sample::humanAnima, 8);
    // The item code follows from the serial, so each facility has its own: the bench, 5701, gets
    // 22'000'570'101.
    for (const std::uint32_t serial : Sample::facilities)
        purse.Put(item_struct{.serial = serial, .itemcode = 22'000'000'001ull + serial * 100, .count = 1});
});

/// In a composed accessory the kept abilities replace its own first ones; a merge always gives a Dawn Ring.
class AccessoriesWorld : public WorldPiece {
public:
    // The handlers keep a pointer to this piece, so it has to live as long as they can be called.
    explicit AccessoriesWorld(TestWorld& in) : WorldPiece(in)
    {
        world.On<C2A_request_accessory_equipment>([this](const auto& request) { Equip(request); });
        world.On<C2A_request_accessory_enhancement>([this](const auto& request) { Enhance(request); });
        world.On<C2A_request_accessory_composite>([this](const auto& request) { Compose(request); });
        world.On<C2A_request_accessory_recycle>([this](const auto& request) {
            Wallet().Answer(A2C_response_accessory_recycle{}, [&](auto& reply) {
                // The solder is paid first: if there is none, the merge fails while all the rings
                // are still in the purse.
                if (!Wallet().Take({{Sample::solder, 1}})) return false;
                for (const std::uint32_t slotId : request.costinventoryslotids) TakeOut(slotId);
                // The assignment within the call gives the reply and the purse the same ring with
                // the same new serial.
                Wallet().Put(reply.accessory = {Wallet().NewSerial(), rings + 4, 0, 0, NowInSeconds(), {{might, 12}}});
                return true;
            });
        });
        world.On<C2A_request_favorite_inventory_accessory>([this](const auto& request) {
            Wallet().Answer(
                A2C_response_favorite_inventory_accessory{0, request.baseinventoryslotid, request.mode}, [&](auto&) {
                    // Owned gives a copy, so the new mark only counts once the accessory is put
                    // back.
                    auto accessory = Owned(request.baseinventoryslotid);
                    accessory.favorite = request.mode;
                    Wallet().Put(accessory);
                    return true;
                });
        });
    }

private:
    // Puts an accessory on and takes one off. An accessory is either in the purse or on a hero, so
    // it leaves one when it enters the other.
    void Equip(const C2A_request_accessory_equipment& request)
    {
        const auto& [serial, place, slotId] = request;
        Wallet().Answer(A2C_response_accessory_equipment{0, serial, place, slotId}, [&](auto&) {
            auto wearer = Wallet().Character(serial);
            // Places count from 1. Place 0 turns into a huge number in this comparison and is
            // refused like a place past the end.
            if (!wearer || place - 1 >= wearer->accessories.size()) return false;
            // The new accessory goes in and the former one comes out in a single step. Slot id 0
            // finds nothing, so TakeOut returns an empty accessory and the place is cleared; an
            // empty former one, with item code 0, isn't put into the purse.
            if (const auto before = std::exchange(wearer->accessories[place - 1], TakeOut(slotId));
                before.itemcode != 0)
                Wallet().Put(before);
            Wallet().Put(*wearer);
            return true;
        });
    }

    void Enhance(const C2A_request_accessory_enhancement& request)
    {
        Wallet().Answer(
            A2C_response_accessory_enhancement{.accessory = Owned(request.baseinventoryslotid)}, [&](auto& reply) {
                const auto count = static_cast<std::uint32_t>(request.elementinventoryslotids.size());
                // The price is per material and depends on the rarity of the ring being enhanced:
                // two materials cost twice its enhanceCostGold. It is paid before any material is
                // taken.
                if (!Wallet().Take({{Purse::gold, PricesOf(reply.accessory).enhanceCostGold * count}})) return false;
                // TakeOut removes the material and returns it, so its experience can still be
                // looked up by item code.
                for (const std::uint32_t slotId : request.elementinventoryslotids)
                    reply.accessory.experience += RowOf(TakeOut(slotId)).enhanceExp;
                Wallet().Put(reply.accessory);
                return true;
            });
    }

    void Compose(const C2A_request_accessory_composite& request)
    {
        Wallet().Answer(
            A2C_response_accessory_composite{.accessory = Owned(request.baseinventoryslotid)}, [&](auto& reply) {
                // Gold and keeping item go into one list, so that a single Take decides about
                // both.
                std::vector<stack_item_struct> cost{{Purse::gold, PricesOf(reply.accessory).compositionCostGold}};
                if (request.keep_ability_useitemcode != 0) cost.push_back({request.keep_ability_useitemcode, 1});
                if (!Wallet().Take(cost)) return false;
                // Abilities are read from the purse and written to the reply, so an earlier
                // replacement can't change what a later one reads. Keeping ability 0 of the second
                // Ember Ring and ability 2 of the ring itself turns the values 8, 4, 20 into 9,
                // 20, 20.
                for (std::size_t place = 0; const auto& [slotId, index] : request.keep_ability)
                    reply.accessory.effects.at(place++) = Owned(slotId).effects.at(index);
                // Has to come after the loop, which may still read abilities of this material from
                // the purse.
                TakeOut(request.elementinventoryslotid);
                Wallet().Put(reply.accessory);
                return true;
            });
    }

    // Returns a copy, and an empty accessory when no such slot is in the purse. Equip relies on
    // that for taking a ring off.
    accessory_item_struct Owned(std::uint32_t slotId)
    {
        const auto& all = Wallet().Owned().accessory.accessories;
        const auto found = std::ranges::find(all, slotId, &accessory_item_struct::inventoryslotid);
        return found == all.end() ? accessory_item_struct() : *found;
    }
    // The copy is made before the removal, so the caller still has the accessory after it has left
    // the purse.
    accessory_item_struct TakeOut(std::uint32_t slotId)
    {
        const accessory_item_struct accessory = Owned(slotId);
        Wallet().Remove({accessory.itemcode, slotId});
        return accessory;
    }
    // The accessory is only needed for its item code; the row belongs to the master data, so a
    // temporary can be passed.
    static const AccessoryEquipmentData& RowOf(const accessory_item_struct& accessory)
    {
        return OrEmpty(AccessoryEquipmentTableHelper::GetItem(accessory.itemcode));
    }
    // Prices hang on the rarity and not on the single accessory: the item code leads to its row,
    // and the rarity in there to the prices.
    static AccessoryRarityData PricesOf(const accessory_item_struct& accessory)
    {
        return FindOrEmpty(Master().PartialData->AccessoryRarityTable, RowOf(accessory).rarity);
    }
    Purse& Wallet() { return world.Piece<Purse>(); }
};

/// Opens nodes of the anima board ("checkpoints") at the costs in the master data. The anima converter always has the
/// same rates, and takes a minute.
class AnimaWorld : public WorldPiece {
public:
    explicit AnimaWorld(TestWorld& in) : WorldPiece(in)
    {
        AnswerBoards();
        AnswerConverter();
        // The costs are the ones the request lists, and the gain is one piece of the target.
        world.On<C2A_request_item_convert>([this](const auto& request) {
            Wallet().Answer(
                A2C_response_item_convert{0, enum_item_convert_success_type::normal, {{request.targetitem, 1}}},
                [&](auto&) { return Exchange(request.costs, {request.targetitem, 1}); });
        });
        world.On<C2A_request_use_stackeditem>([this](const auto& request) {
            const auto& [code, count, serial] = request;
            const auto hero = Wallet().Character(serial);
            // Only the human anima is served here; for another code or an unknown hero this
            // handler sends nothing.
            if (code != Sample::humanAnima || !hero) return;
            // Exchanges one for one: the hero's own anima are given in the same number as the
            // universal ones used.
            Wallet().Answer(A2C_response_use_stackeditem{0, code, count, serial},
                [&](auto&) { return Exchange({{code, count}}, {AnimaOf(*hero), count}); });
        });
    }

private:
    void AnswerBoards()
    {
        world.On<C2A_request_anima_enhance_open_checkpoint>([this](const auto& request) {
            Enhance<A2C_response_anima_enhance_open_checkpoint>(request.character_serial, [&](auto& hero) {
                // Checkpoints open in order, so the next code follows from how many are open: a
                // hero with none gets 1.
                const auto code = static_cast<std::uint32_t>(hero.anima_enhance_checkpoints.size() + 1);
                const auto row = AnimaEnhanceTableHelper::GetAnimaEnhanceData(
                    OrEmpty(CharacterTableHelper::GetCharacterData(hero.code)).animaEnhanceCode, code);
                // The checkpoint is added before the costs are known to be paid, but Enhance puts
                // the hero back only if this function returns true.
                hero.anima_enhance_checkpoints.push_back({code, request.passive_skill_code});
                // There is no row past the last checkpoint, so the request fails before anything
                // is taken.
                return row &&
                       Wallet().Take({{AnimaOf(hero), row->requireAnimaCost}, {Purse::gold, row->requireGoldCost}});
            });
        });
        world.On<C2A_request_anima_enhance_change_effect>([this](const auto& request) {
            Enhance<A2C_response_anima_enhance_change_effect>(request.character_serial, [&](auto& hero) {
                // Codes count from 1, the list from 0. Only a checkpoint that is already open can
                // be changed.
                hero.anima_enhance_checkpoints.at(request.checkpoint_code - 1).passive_skill_code =
                    request.new_passive_skill_code;
                return Wallet().Take({{Sample::quill, 1}});
            });
        });
    }

    // The common frame of both board requests: finds the hero, lets change alter it and pay, then
    // stores it and replies with the whole hero.
    template <class Reply, class Change> void Enhance(std::uint32_t serial, Change change)
    {
        auto hero = Wallet().Character(serial);
        // The refusal is tested first, so a refused request costs nothing. Whatever the reason,
        // the client gets the same error, and the value of refusal itself isn't passed on.
        if (Wallet().refusal != 0 || !hero || !change(*hero))
            return world.area.Send(Reply{{enum_result_state::error_animaenhance_not_enough_cost}});
        Wallet().Put(*hero);
        // Sends the changed inventory ahead of the reply, for tests of a client that learns the
        // result early.
        if (Wallet().updatesBeforeAnswer) Wallet().Update();
        world.area.Send(Reply{{enum_result_state::success, *hero}});
    }

    void AnswerConverter()
    {
        // Both requests for rates get the same list; they differ in the price, which is nothing
        // for the first and 5 stones for a renewal.
        const auto offer = [this](const std::vector<stack_item_struct>& price) {
            // In seconds: 90'600, or 25 hours and 10 minutes. The extra ten minutes keep a display
            // in full hours at 25 while a test runs.
            constexpr std::uint64_t lifetime = 25 * 3600 + 600;
            Wallet().Answer(
                A2C_response_anima_converter_candidate_list{0, Sample::converter, NowInSeconds() + lifetime, {1, 2}},
                [&](auto&) { return Wallet().Take(price); });
        };
        // The handlers outlive this method, so they hold copies of offer and not references to it.
        world.On<C2A_request_anima_converter_candidate_list>([offer](const auto&) { offer({}); });
        world.On<C2A_renew_anima_converter_candidate_list>([offer](const auto&) { offer({{Purse::stone, 5}}); });
        world.On<C2A_request_anima_converter_detail>([this](const auto&) { world.area.Send(job); });
        world.On<C2A_request_anima_converter_start>([this](const auto& request) {
            const auto& [serial, code, from, to] = request;
            const auto rate = ConvertAnimaTableHelper::Get(code);
            Wallet().Answer(
                A2C_response_anima_converter_start{0, serial, code, from, to, NowInSeconds(), NowInSeconds() + 60},
                [&](auto& reply) {
                    if (!rate || !Wallet().Take({{from, rate->beforeCount}})) return false;
                    // The times come from the reply, so a later request for the details gives the
                    // same start and end as the answer here.
                    job = {0, serial, reply.startat, reply.endat, to, rate->afterCount};
                    return true;
                });
        });
        world.On<C2A_request_anima_converter_take>([this](const auto& request) {
            // Has to be made before the job is cleared below, as the clearing wipes the code and
            // the count.
            const stack_item_struct anima{job.dst_animacode, static_cast<std::uint32_t>(job.dst_animacount)};
            // Clears the job and tests its former end time in one step. A second take finds an end
            // time of 0 and fails before any anima are given.
            Wallet().Answer(A2C_response_anima_converter_take{0, request.facilityserial, anima},
                [&](auto&) { return std::exchange(job, {}).endat != 0 && Exchange({}, anima); });
        });
    }

    // Nothing is given unless the whole cost could be taken. An empty cost makes it a gift, as
    // when converted anima are collected.
    bool Exchange(const std::vector<stack_item_struct>& cost, const stack_item_struct& gain)
    {
        if (!Wallet().Take(cost)) return false;
        Wallet().Give(gain.itemcode, gain.count);
        return true;
    }
    // The last two digits of the hero's code are dropped, so codes that differ only there share
    // one kind of anima.
    static std::uint64_t AnimaOf(const characterinformation_struct& hero)
    {
        return ItemInventoryModel::GetAnimaCode(hero.code / 100);
    }
    Purse& Wallet() { return world.Piece<Purse>(); }

    // The conversion under way: written by the start, sent as it stands for the details and
    // emptied when the anima are taken. There is only one, whichever facility asks.
    A2C_response_anima_converter_detail job;
};

// The pieces join the world through these objects; the classes aren't used anywhere else here.
const WorldPiece::Joins<AccessoriesWorld> accessoriesJoin;
const WorldPiece::Joins<AnimaWorld> animaJoin;

} // namespace

} // namespace yondel
