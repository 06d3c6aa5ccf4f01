/*
 * Joins the master data of a base and an extra board with the server's open flags into one list of
 * slots, and answers questions about that list. The constructor adds the slots and then caches the
 * stats and awakening count of the open ones. Any code that changes a slot's `open` must call
 * `UpdateArmorParam` afterwards, as `OpenSlots` does, or those sums go stale. The search for slots
 * that can be opened works on the same list and changes nothing in the board.
 */
#include "items/equipment/equipment_board_info.h"

#include "items/equipment/board_effects.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/derived.h"
#include "masterdata/helpers/campaign_table_helper.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"

#include <set>
#include <unordered_map>

namespace yondel {
namespace {

using Slot = EquipmentBoardSlotInfo;

// An index, because each computation of a battle power looks up the effects of all slots of all worn equipment.
using Effects = std::unordered_map<std::uint32_t, Row<EquipmentBoardEffectData>>;
// The key is the code of the effect row, which slots refer to, and not its `effectCode`, which
// names the kind of effect. `emplace` keeps the first row of a repeated key. The index refers to
// the rows in the helper's list instead of copying them, so that list has to outlive it.
const Derived<Effects> effectsByCode{[] {
    Effects effects;
    for (const auto& row : EquipmentBoardTableHelper::GetEquipmentBoardEffectDataList())
        effects.emplace(row.equipmentBoardCode, &row);
    return effects;
}};

const ItemData::Enhancement& EnhancementOf(std::uint64_t itemCode)
{
    return *OrEmpty(ItemTableHelper::GetItem(itemCode)).enhance;
}

/// Searches depth first from the centre and visits each slot once, from the parent that reaches it first.
struct SlotSearch {
    const BoardSlots& slots;
    bool exclusionSpecialRune, checkInventory;
    std::uint32_t priceRate;
    std::set<std::uint32_t> searchedSlotCodes{};
    BoardSlots results{};

    void FindAvailableSlot(std::uint32_t parentCode)
    {
        for (const Slot& slot : slots) {
            // The order of these tests matters. Only a child of this parent may be marked as
            // searched, or slots elsewhere on the board would be lost. Marking comes before
            // `Choose`, so a refused slot isn't tried again through another parent, and parents
            // that form a loop can't recurse forever. Open slots are walked through without
            // entering the results.
            if (slot.HangsFrom(parentCode) && searchedSlotCodes.insert(slot.slotCode).second &&
                (slot.open || Choose(slot)))
                FindAvailableSlot(slot.slotCode);
        }
    }

    bool Choose(const Slot& slot)
    {
        // The effect is there for every slot that gets here: `AddSlots` skips rows without one,
        // and the centre has no parents, so the search never visits it as a child.
        const EquipmentBoardEffectData& effect = *slot.equipmentBoardEffectData;
        if (effect.IsAwakeningType() || (exclusionSpecialRune && effect.IsSpecialType())) return false;
        // Added before the check, so that the player must be able to pay for this slot together
        // with all those chosen before it. If not, it is taken out again and the search goes on
        // with its siblings, which may be cheaper.
        results.push_back(slot);
        if (!checkInventory || IsEquipableSlots()) return true;
        results.pop_back();
        return false;
    }

    bool IsEquipableSlots() const
    {
        const auto& inventory = ItemInventoryModel::Get();
        // The rate applies once to the summed price, not to each slot.
        return inventory.GetGoldAmount() >= CampaignTableHelper::GetRateAppliedValue(PriceOf(results), priceRate) &&
               inventory.HasEnoughItem(MaterialsOf(results));
    }
};

} // namespace

bool Slot::HangsFrom(std::uint32_t parentCode) const { return std::ranges::count(Parents(), parentCode) != 0; }

ArmorParam Slot::GetArmorParam() const
{
    const auto effect = equipmentBoardEffectData;
    return effect ? BoardEffect::Of(effect->effectCode).Bonus(effect->effectValue) : ArmorParam();
}

// Counted apart from the stats, because the awakening entry in the effect table sets no field of
// `ArmorParam`.
std::uint32_t Slot::GetAwakeCount() const
{
    const auto effect = equipmentBoardEffectData;
    return effect && effect->effectCode == BoardEffect::awakening ? TruncateTo<std::uint32_t>(effect->effectValue) : 0;
}

std::uint64_t PriceOf(const BoardSlots& slots)
{
    std::uint64_t price = 0;
    for (const Slot& slot : slots) price += OrEmpty(slot.equipmentBoardData).itemUpgradePrice;
    return price;
}

std::vector<ItemCountData> MaterialsOf(const BoardSlots& slots)
{
    std::vector<ItemCountData> materials;
    for (const Slot& slot : slots) {
        for (const MaterialItem& item : OrEmpty(slot.equipmentBoardData).materialItemList) {
            // Code 0 marks an entry that holds no material.
            if (item.materialItemCode == 0) continue;
            // A linear search keeps the order of first need: 2 of A, 1 of B and 3 of A become 5 of
            // A and 1 of B.
            const auto known = std::ranges::find(materials, item.materialItemCode, &ItemCountData::code);
            if (known == materials.end())
                materials.push_back({item.materialItemCode, item.materialCount});
            else
                known->count += item.materialCount;
        }
    }
    return materials;
}

EquipmentBoardInfo::EquipmentBoardInfo(std::uint32_t baseBoardCode, std::uint32_t extraBoardCode,
    std::uint32_t recommendation, std::vector<std::uint64_t> openslot, std::vector<std::uint64_t> extraslot)
    : baseBoardCode(baseBoardCode), extraBoardCode(extraBoardCode), recommendation(recommendation),
      openslot(std::move(openslot)), extraslot(std::move(extraslot))
{
    // The centre is already in `slots` from its member initializer, so it stays first. The
    // parameters were moved from above; `AddSlots` reads the members of the same names.
    AddSlots(baseBoardCode);
    AddSlots(extraBoardCode);
    UpdateArmorParam();
}

// The base board and the recommendation come from the item's master data, the extra board and the
// flags from what the server sent.
EquipmentBoardInfo::EquipmentBoardInfo(const equip_item_struct& worn)
    : EquipmentBoardInfo(EnhancementOf(worn.itemcode).equipmentBoardCode, worn.boardcode,
          EnhancementOf(worn.itemcode).recommendation, worn.openslot.normal, worn.openslot.extra)
{
}

// When two rows have the same slot code, the first one counts.
void EquipmentBoardInfo::AddSlots(std::uint32_t boardCode)
{
    const Effects& effects = *effectsByCode;
    for (const auto row : EquipmentBoardTableHelper::GetEquipmentBoardData(boardCode)) {
        const auto effect = effects.find(row->effectCode);
        // The check covers slots of both boards and the centre, so the base board wins over the
        // extra one and a row with slot code 0 is dropped. Rows whose effect is unknown are left
        // out too.
        if (effect != effects.end() && !GetEquipmentBoardSlotInfo(row->slotCode))
            slots.push_back({row->slotCode, row, effect->second, IsOpen(openslot, extraslot, *row)});
    }
}

void EquipmentBoardInfo::UpdateArmorParam()
{
    // Starts from nothing, so that repeated calls don't add the same slots twice.
    bonus = {};
    awakeCount = 0;
    for (const Slot& slot : slots) {
        if (!slot.open) continue;
        bonus = ItemTableHelper::AddArmorParam(bonus, slot.GetArmorParam());
        awakeCount += slot.GetAwakeCount();
    }
}

// The result points into `slots`, so it must not outlive the board.
const Slot* EquipmentBoardInfo::GetEquipmentBoardSlotInfo(std::uint32_t slotCode) const
{
    const auto found = std::ranges::find(slots, slotCode, &Slot::slotCode);
    return found != slots.end() ? &*found : nullptr;
}

BoardSlots EquipmentBoardInfo::SlotsOf(std::span<const std::uint32_t> slotCodes) const
{
    BoardSlots found;
    for (const std::uint32_t code : slotCodes)
        if (const Slot* slot = GetEquipmentBoardSlotInfo(code)) found.push_back(*slot);
    return found;
}

BoardSlots EquipmentBoardInfo::ClosedSlots() const
{
    BoardSlots closed = slots;
    std::erase_if(closed, [](const Slot& slot) { return slot.open; });
    return closed;
}

bool EquipmentBoardInfo::IsOpen(
    std::span<const std::uint64_t> openslot, std::span<const std::uint64_t> extraslot, const EquipmentBoardData& row)
{
    const auto words = row.slotCategory == 0 ? openslot : extraslot;
    // A word that the server didn't send counts as closed. Bit positions may run on across words:
    // 127 % 64 = 63 tests the highest bit of the word that `saveSlot` names.
    return row.saveSlot < words.size() && (words[row.saveSlot] >> row.saveBitPosition % 64 & 1) != 0;
}

bool EquipmentBoardInfo::IsSlotOpen(std::uint32_t slotCode) const
{
    const Slot* slot = GetEquipmentBoardSlotInfo(slotCode);
    return slot && slot->open;
}

bool EquipmentBoardInfo::IsOpenAnySlot() const
{
    const auto hasBits = [](std::uint64_t word) { return word != 0; };
    return std::ranges::any_of(openslot, hasBits) || std::ranges::any_of(extraslot, hasBits);
}

std::uint32_t EquipmentBoardInfo::GetOpenedSlotNum() const
{
    // The centre is always open, so the count is at least 1 and taking it off can't wrap below 0.
    return static_cast<std::uint32_t>(std::ranges::count_if(slots, &Slot::open) - 1);
}

// Takes the code of one effect row, not the kind of effect; two rows of the same kind are told
// apart.
bool EquipmentBoardInfo::HasOpenEffect(std::uint32_t equipmentBoardCode) const
{
    return std::ranges::any_of(slots, [=](const Slot& slot) {
        const auto effect = slot.equipmentBoardEffectData;
        return slot.open && effect && effect->equipmentBoardCode == equipmentBoardCode;
    });
}

void EquipmentBoardInfo::OpenSlots(std::span<const std::uint32_t> slotCodes)
{
    // Only ever opens slots. The flag words stay as the server sent them, so `IsOpenAnySlot`
    // doesn't see a preview.
    for (Slot& slot : slots) slot.open = slot.open || std::ranges::count(slotCodes, slot.slotCode) != 0;
    UpdateArmorParam();
}

BoardSlots EquipmentBoardInfo::GetAvailableSlot(
    bool exclusionSpecialRune, bool checkInventory, std::uint32_t priceRate) const
{
    SlotSearch search{slots, exclusionSpecialRune, checkInventory, priceRate};
    search.FindAvailableSlot(Slot::center);
    // `results` is a member of a local, which a return doesn't move by itself; without the move
    // the list would be copied.
    return std::move(search.results);
}

std::uint32_t EquipmentBoardInfo::GetAvailableSlotNum() const
{
    return static_cast<std::uint32_t>(GetAvailableSlot(false, false).size());
}

} // namespace yondel
