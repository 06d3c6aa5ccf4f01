/*
 * Plays the server's part for worn equipment: swapping it, breaking its limit, opening and
 * clearing its board, and filling auxiliary places. Requests that alter equipment end in Change,
 * which finds the wearer, lets the handler edit one equipment slot and its reply, and stores the
 * wearer only if the handler reports success. Opening board slots first goes through Open, which
 * works out the path, the price and possible errors before anything is changed. Items and gold are
 * taken from and given to the purse, which also holds the characters.
 */
#include "testworld/items/equipment_world.h"

#include "items/equipment/equipment_board_info.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/items.h"
#include "testworld/items/purse.h"

namespace yondel {
namespace {

using Sample = SampleEquipment;
using Costs = std::vector<stack_item_struct>;
using SlotCodes = std::vector<std::uint32_t>;

const Purse::Stock stock([](Purse& purse) {
    purse.Give(Sample::riverSword, 3);
    purse.Give(Sample::stormEdge, 2);
    purse.Give(Sample::tempestBrand, 1);
    purse.Give(Sample::tideRing, 2);
    purse.Give(Sample::wardingSeal, 2);
    // Facilities are put in as whole items because they need fixed serials, by which tests can
    // refer to them.
    purse.Put(item_struct{.serial = Sample::runeTable, .itemcode = 22'000'550'101, .count = 1});
    purse.Put(item_struct{.serial = Sample::trainingForge, .itemcode = 22'200'180'001, .count = 1});
});

Costs AsCosts(const auto& items)
{
    Costs costs;
    for (const ItemCountData& item : items) costs.push_back({item.code, item.count});
    return costs;
}

/// Adds this slot to the path, and the closed slots that lead to it.
void AddPath(EquipmentBoardInfo& board, std::uint32_t code, SlotCodes& path)
{
    const auto* slot = board.GetEquipmentBoardSlotInfo(code);
    // An open slot ends the recursion. It also keeps a slot from being added twice when several
    // targets share a part of their path.
    if (!slot || slot->open) return;
    // One open parent is enough to reach a slot. Otherwise the way leads through the first parent,
    // which is added before its child: if only the centre is open and slot 2 hangs on slot 1,
    // asking for 2 gives the path 1, 2.
    if (std::ranges::none_of(slot->Parents(), [&](std::uint32_t parent) { return board.IsSlotOpen(parent); }))
        AddPath(board, slot->Parents()[0], path);
    path.push_back(code);
    // Marks the path as open on the working board, so that the next target starts from it.
    board.OpenSlots(path);
}

// Records a slot as one bit in the equipment's saved words: saveSlot selects the word and
// saveBitPosition the bit. With saveSlot 1 and position 3, opening sets the value 8 in the second
// word, and closing clears just that bit.
void SetOpen(equip_item_struct& worn, std::uint32_t code, bool isOpen)
{
    const auto row = EquipmentBoardInfo(worn).GetEquipmentBoardSlotInfo(code)->equipmentBoardData;
    if (!row) return; // the board's centre has no row
    auto& words = row->slotCategory == 0 ? worn.openslot.normal : worn.openslot.extra;
    // Only ever grows the list. An empty list and saveSlot 2 give three words, the new ones zero,
    // meaning closed.
    words.resize(std::max<std::size_t>(words.size(), row->saveSlot + 1));
    // The one is 64 bits wide, since shifting a plain int by 32 or more would be undefined.
    const std::uint64_t bit = std::uint64_t{1} << row->saveBitPosition;
    isOpen ? words[row->saveSlot] |= bit : words[row->saveSlot] &= ~bit;
}

/// Lets characters change and improve their equipment. Every limit break succeeds, and removed runes return to the
/// player.
class EquipmentWorld : public WorldPiece {
public:
    explicit EquipmentWorld(TestWorld& in) : WorldPiece(in)
    {
        AnswerChanges();
        AnswerBoards();
        AnswerAuxiliaries();
    }

private:
    void AnswerChanges()
    {
        world.On<C2A_request_character_equipment>([this](const auto& request) {
            const auto& [serial, slot, code] = request;
            Change(serial, slot, A2C_response_character_equipment{0, serial, slot, code}, [&](auto& worn, auto& reply) {
                // Payment comes first, so that a missing item leaves the worn one and its runes as
                // they are.
                if (!Wallet().Take({{code, 1}})) return false;
                // The runes have to come out while worn still describes the former item, because
                // TakeOut builds the board from it.
                reply.returnitem = TakeOut(worn, EquipmentBoardSlotInfo::center);
                Wallet().Give(std::exchange(worn.itemcode, code), 1);
                return true;
            });
        });
        world.On<C2A_request_equipment_limitbreak_with_item>([this](const auto& request) {
            Change(request.characterserial, request.slot,
                A2C_response_equipment_limitbreak_with_item{0, request.characterserial, request.slot},
                [&](auto& worn, auto&) {
                    // The row belongs to the count before the increment: the first limit break
                    // uses row 0 and leaves a count of 1.
                    const auto step = Master().EquipmentLimitBreakRate[worn.limitbreakcount++];
                    // Gold and one item are taken together. An option item is used up in place of
                    // the cost item, which the player then keeps.
                    return Wallet().Take({{Purse::gold, static_cast<std::uint32_t>(step.goldCost)},
                        {request.optionitem != 0 ? request.optionitem : request.costitem, 1}});
                });
        });
    }

    void AnswerBoards()
    {
        world.On<C2A_request_equipment_board_new>(
            [this](const auto& request) { Open<A2C_response_equipment_board_new>(request, {request.board_slot}); });
        world.On<C2A_request_equipment_board_multiple>(
            [this](const auto& request) { Open<A2C_response_equipment_board_multiple>(request, request.board_slot); });
        world.On<C2A_request_remove_rune>([this](const auto& request) {
            const auto& [serial, slot] = request;
            Change(serial, slot, A2C_request_remove_rune{0, serial, slot}, [&](auto& worn, auto& reply) {
                // Starting from the centre closes every slot that depends on it, which empties the
                // board.
                reply.runes = TakeOut(worn, EquipmentBoardSlotInfo::center);
                return true;
            });
        });
        world.On<C2A_request_equipment_board_remove>([this](const auto& request) {
            const auto& [serial, slot, code] = request;
            Change(serial, slot, A2C_response_equipment_board_remove{0, serial, slot}, [&](auto& worn, auto& reply) {
                reply.runes = TakeOut(worn, code);
                // Copied after TakeOut, so the reply shows the board with the slots already
                // closed.
                reply.open_slot = worn.openslot;
                return true;
            });
        });
    }

    void AnswerAuxiliaries()
    {
        world.On<C2A_request_change_aux_equipment>([this](const auto& request) {
            const auto& [serial, slot, index, code] = request;
            Change(
                serial, slot, A2C_response_change_aux_equipment{0, serial, slot, index, code}, [&](auto& worn, auto&) {
                    // Code 0 empties the place, so there is nothing to take for it.
                    if (code != 0 && !Wallet().Take({{code, 1}})) return false;
                    // A place that was empty held code 0, and then nothing goes back to the purse.
                    if (const auto former = std::exchange(worn.aux_equipment.at(index).itemcode, code))
                        Wallet().Give(former, 1);
                    return true;
                });
        });
        world.On<C2A_request_unlock_aux_equipment>([this](const auto& request) {
            const auto& [serial, slot] = request;
            Change(serial, slot, A2C_response_unlock_aux_equipment{0, serial, slot}, [&](auto& worn, auto&) {
                // The row is the number of places before the new one is added: going from one
                // place to two costs row 1. Reading it after emplace_back would charge for the
                // next place.
                const auto costs = Master().PartialData->AuxiliaryEquipmentCostTable[worn.aux_equipment.size()].costs;
                worn.aux_equipment.emplace_back();
                return Wallet().Take(AsCosts(costs));
            });
        });
    }

    // Answers a request to open slots, as a trial or for real. The reply lists the slots on the
    // path in the order in which they open, and the price covers all of them.
    template <class Reply> void Open(const auto& request, const SlotCodes& targets)
    {
        const auto wearer = Wallet().Character(request.characterserial);
        if (!wearer) return;
        const equip_item_struct& before = wearer->equipment.at(request.equipslot);
        // A working board: AddPath opens slots on it, while the worn equipment stays unchanged
        // until payment.
        EquipmentBoardInfo board(before);
        Reply answer{.characterserial = request.characterserial,
            .equipslot = request.equipslot,
            .update_level = before.limitbreakcount};
        for (const std::uint32_t code : targets) AddPath(board, code, answer.update_slots);

        const BoardSlots slots = board.SlotsOf(answer.update_slots);
        Costs costs = AsCosts(MaterialsOf(slots));
        const auto gold = static_cast<std::uint32_t>(PriceOf(slots));
        // The count already includes the awakenings on the new path. With a default level of 1 and
        // no limit break, a path that brings it to 2 is refused. This check precedes those for
        // materials and gold, so its error is the one reported when several apply.
        if (board.AwakeCount() > ItemTableHelper::GetItem(before.itemcode)->defaultAwakeLevel + before.limitbreakcount)
            answer.result = enum_result_state::error_equipmentboard_limited_level;
        else if (std::ranges::any_of(
                     costs, [&](const auto& cost) { return Wallet().Count(cost.itemcode) < cost.count; }))
            answer.result = enum_result_state::error_equipmentboard_notenough_material;
        else if (Wallet().Count(Purse::gold) < gold)
            answer.result = enum_result_state::error_equipmentboard_notenough_gold;
        // A dry run gets the path and any error without paying, and a real request that cannot be
        // met ends here too.
        if (request.dry_run || answer.result != enum_result_state::success) return world.area.Send(answer);

        // Gold joins the costs only now; earlier, a lack of it would have been reported as missing
        // material.
        costs.push_back({Purse::gold, gold});
        Change(request.characterserial, request.equipslot, answer, [&](auto& worn, Reply& reply) {
            // Repeats on the worn equipment what was so far opened only on the working board.
            for (const std::uint32_t code : reply.update_slots) SetOpen(worn, code, true);
            reply.open_slot = worn.openslot;
            return Wallet().Take(costs);
        });
    }

    /// Closes this slot and those that no other open slot leads to, and gives their runes back.
    Costs TakeOut(equip_item_struct& worn, std::uint32_t code)
    {
        const EquipmentBoardInfo board(worn);
        BoardSlots closed;
        // The slot being closed is excluded by its code, because the centre has no saved bit that
        // SetOpen could clear. For other parents the board is built anew, since the one above
        // still shows the state before the loop.
        const auto staysOpen = [&](std::uint32_t parent) {
            return parent != code && EquipmentBoardInfo(worn).IsSlotOpen(parent);
        };
        // Closing spreads from parent to child, so the slots have to be listed with parents first:
        // a child visited earlier would still find its parent open.
        for (const EquipmentBoardSlotInfo& slot : board.Slots()) {
            if (!slot.open || (slot.slotCode != code && std::ranges::any_of(slot.Parents(), staysOpen))) continue;
            SetOpen(worn, slot.slotCode, false);
            closed.push_back(slot);
        }
        // Priced from the slots that were really closed, so runes return just for those.
        const Costs runes = AsCosts(MaterialsOf(closed));
        for (const auto& [rune, count] : runes) Wallet().Give(rune, count);
        return runes;
    }

    // Runs one change on the equipment in the given slot. An unknown serial gets no answer at all.
    // The handler's result decides whether the wearer is put back into the purse, and is passed on
    // to Answer.
    template <class Reply, class How> void Change(std::uint32_t serial, std::uint32_t slot, Reply answer, How change)
    {
        auto wearer = Wallet().Character(serial);
        if (!wearer) return;
        Wallet().Answer(answer, [&](Reply& reply) {
            const bool isPaid = change(wearer->equipment.at(slot), reply);
            if (isPaid) Wallet().Put(*wearer);
            return isPaid;
        });
    }

    Purse& Wallet() { return world.Piece<Purse>(); }
};

const WorldPiece::Joins<EquipmentWorld> joins;

} // namespace
} // namespace yondel
