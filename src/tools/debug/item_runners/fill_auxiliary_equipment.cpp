/*
 * Unlocks the places for auxiliary equipment and fills them with an item of the wanted rarity. The
 * unlocking costs are added up once from the table and serve for each slot of each character.
 * FillAuxiliaryEquipment requests these costs and enough copies of a matching item, and FillSlot
 * then works through the places one by one.
 */
#include "items/equipment/auxiliary/auxiliary_equipment_model.h"
#include "items/equipment/equipment_inventory_info.h"
#include "masterdata/helpers/item_table_helper.h"
#include "tools/debug/item_runners/equipment_choice.h"

namespace yondel {

namespace {

struct Costs {
    std::uint64_t gold = 0;
    std::map<std::uint64_t, std::uint64_t> items;
};

/// The cost of unlocking all places for auxiliary equipment in one slot.
Costs SumOfCosts(const List<AuxiliaryEquipmentCostData>& rows)
{
    Costs sum;
    // Gold goes into one total and other items are added up by code, so two rows with 3 and 5 of
    // the same item give 8.
    for (const AuxiliaryEquipmentCostData& row : rows)
        for (const ItemCountData& cost : row.costs)
            (DataUtility::IsGold(cost.code) ? sum.gold : sum.items[cost.code]) += cost.count;
    return sum;
}

RoutineOf<bool> FillSlot(
    GrowthRun& run, Shared<CharacterInventoryInfo> character, std::uint32_t slot, std::uint64_t item)
{
    const std::size_t places = AuxiliaryEquipmentModel(character).SlotModels[slot].Indexes.size();
    for (std::uint32_t place = 0; place < places; ++place) {
        const AuxiliaryEquipmentModel model(character); // made anew, since each reply changes the character
        const std::string step = Format("{0}/{1}/{2}", character->Serial, slot, place);
        if (model.SlotModels[slot].Indexes[place].IsLock()) {
            // Without an unlock model the slot ends without a note, whereas a request that fails
            // is noted first.
            const auto unlock = model.CreateUnlockIndexModel(slot);
            if (!unlock || !run.Note("unlock " + step, co_await unlock->Request())) co_return false;
        }
        if (!run.Note("equip " + step, co_await model.RequestChangeEquipment(slot, place, item))) co_return false;
    }
    co_return true;
}

} // namespace

RoutineOf<std::string> FillAuxiliaryEquipment(GrowthRun& run, std::int32_t targetRarity)
{
    // enough for ten places in a slot, and one that the character may already wear
    constexpr std::uint32_t copies = 11;
    const auto& costTable = Master().PartialData->AuxiliaryEquipmentCostTable;
    const Costs costs = SumOfCosts(costTable);
    // Only one slot's gold must fit into the storage, as gold is requested again for each slot.
    if (ItemInventoryModel::GoldLimit() < costs.gold) co_return "ゴールドの上限が低すぎます";

    for (const auto& character : run.characters) {
        // The sum covers one slot, so it is multiplied by the number of own slots: 30 of an item
        // become 60.
        for (const auto& [code, count] : costs.items) co_await run.Need(code, count * ownSlots);
        const auto data = character->Data();
        const std::size_t slots = AuxiliaryEquipmentModel(character).SlotModels.size();
        // A character without data gets no pass through this loop.
        for (std::uint32_t slot = 0; data && slot < slots; ++slot) {
            const auto items = ItemTableHelper::GetCharacterEquippableItems(data->baseCharacterCode, slot);
            // Both sides may differ in signedness, so they are compared by value; a negative
            // target then matches no unsigned rarity.
            const auto item = std::ranges::find_if(items, [&](const Row<ItemData>& row) {
                return std::cmp_equal(row->rarity, targetRarity) && std::cmp_equal(row->equipSlot, slot);
            });
            if (item == items.end()) {
                run.NoteFailure(std::string(data->name) + "の補助装備は失敗しました");
                continue;
            }
            const std::uint64_t code = (*item)->code;
            // If the copies or the gold can't be had, the slot stays as it is and the next one
            // follows.
            if (co_await run.Need(code, copies) && co_await run.NeedGold(costs.gold))
                co_await FillSlot(run, character, slot, code);
        }
    }
    co_return run.Closing("装備完了しました");
}

} // namespace yondel
