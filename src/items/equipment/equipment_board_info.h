#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs_forward.h"

#include <span>
#include <vector>

namespace yondel {

/// A slot for a rune. The centre of the board has no rows of master data and is always open.
struct EquipmentBoardSlotInfo {
    static constexpr std::uint32_t center = 0;

    std::uint32_t slotCode = center;
    Row<EquipmentBoardData> equipmentBoardData{};
    Row<EquipmentBoardEffectData> equipmentBoardEffectData{};
    bool open = true;

    List<std::uint32_t> Parents() const { return OrEmpty(equipmentBoardData).parentSlotCodeList; }
    bool HangsFrom(std::uint32_t parentCode) const;
    // The stats that the slot adds when it is open.
    ArmorParam GetArmorParam() const;
    std::uint32_t GetAwakeCount() const;
};

using BoardSlots = std::vector<EquipmentBoardSlotInfo>;

/// The gold that it costs to open these slots, without discounts.
std::uint64_t PriceOf(const BoardSlots& slots);
/// The runes that it takes to open these slots, summed up by kind, in the order in which the slots need them.
std::vector<ItemCountData> MaterialsOf(const BoardSlots& slots);

/// The rune board of a piece of equipment, as it was when this object was made: slots that hang from a centre or from
/// each other.
class EquipmentBoardInfo {
public:
    /// The server sends one bit for each slot: in `openslot` for slots of category 0, in `extraslot` for the others.
    EquipmentBoardInfo(std::uint32_t baseBoardCode, std::uint32_t extraBoardCode, std::uint32_t recommendation,
        std::vector<std::uint64_t> openslot, std::vector<std::uint64_t> extraslot);
    explicit EquipmentBoardInfo(const equip_item_struct& worn);

    std::uint32_t baseBoardCode, extraBoardCode;
    std::uint32_t recommendation; // the number of the centre's arrow; 0 for none

    /// The centre, then the slots of the base board, then those of the extra board.
    const BoardSlots& Slots() const { return slots; }
    /// None for a code that isn't on the board.
    const EquipmentBoardSlotInfo* GetEquipmentBoardSlotInfo(std::uint32_t slotCode) const;
    /// Leaves out codes that aren't on the board.
    BoardSlots SlotsOf(std::span<const std::uint32_t> slotCodes) const;
    BoardSlots ClosedSlots() const;

    static bool IsOpen(std::span<const std::uint64_t> openslot, std::span<const std::uint64_t> extraslot,
        const EquipmentBoardData& row);
    bool IsSlotOpen(std::uint32_t slotCode) const;
    bool IsOpenAnySlot() const;
    /// Doesn't count the centre.
    std::uint32_t GetOpenedSlotNum() const;
    bool HasOpenEffect(std::uint32_t equipmentBoardCode) const;
    /// Marks slots as open in this copy of the board, to preview their effects.
    void OpenSlots(std::span<const std::uint32_t> slotCodes);

    // The sum over all open slots.
    const ArmorParam& armorParam() const { return bonus; }
    std::uint32_t AwakeCount() const { return awakeCount; }

    /// The closed slots that can be opened one after the other, parents first. Leaves out awakening slots, special ones
    /// with `exclusionSpecialRune`, and slots that can be reached only through these. With `checkInventory` only those
    /// that the player can pay when slots cost `priceRate` percent.
    BoardSlots GetAvailableSlot(bool exclusionSpecialRune, bool checkInventory, std::uint32_t priceRate = 100) const;
    std::uint32_t GetAvailableSlotNum() const;

private:
    void AddSlots(std::uint32_t boardCode);
    void UpdateArmorParam();

    std::vector<std::uint64_t> openslot, extraslot;
    BoardSlots slots{EquipmentBoardSlotInfo{}};
    ArmorParam bonus;
    std::uint32_t awakeCount = 0;
};

} // namespace yondel
