#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/forward.h"

#include <span>
#include <vector>

namespace yondel {

/// A place for a rune. The centre of a board is one without rows, always open.
struct EquipmentBoardSlotInfo {
    static constexpr std::uint32_t center = 0;

    std::uint32_t slotCode = center;
    Row<EquipmentBoardData> equipmentBoardData{};
    Row<EquipmentBoardEffectData> equipmentBoardEffectData{};
    bool open = true;

    List<std::uint32_t> Parents() const { return OrEmpty(equipmentBoardData).parentSlotCodeList; }
    bool HangsFrom(std::uint32_t parentCode) const;
    // What it gives while it is open.
    ArmorParam GetArmorParam() const;
    std::uint32_t GetAwakeCount() const;
};

using BoardSlots = std::vector<EquipmentBoardSlotInfo>;

/// The gold that opens them, without any reduction.
std::uint64_t PriceOf(const BoardSlots& slots);
/// The runes that open them, each kind once, in the order in which the kinds first come up.
std::vector<ItemCountData> MaterialsOf(const BoardSlots& slots);

/// The board of runes on a piece of equipment, as it was when this was made: slots that hang from a centre.
class EquipmentBoardInfo {
public:
    /// The servers keep a bit for each slot: those of category 0 in `openslot`, the others in `extraslot`.
    EquipmentBoardInfo(std::uint32_t baseBoardCode, std::uint32_t extraBoardCode, std::uint32_t recommendation,
        std::vector<std::uint64_t> openslot, std::vector<std::uint64_t> extraslot);
    explicit EquipmentBoardInfo(const equip_item_struct& worn);

    std::uint32_t baseBoardCode, extraBoardCode;
    std::uint32_t recommendation; // the way that the centre points; 0: none

    /// The centre, then the slots of the base board and those of the extra one, each by rising code.
    const BoardSlots& Slots() const { return slots; }
    /// None for a code that isn't on the board.
    const EquipmentBoardSlotInfo* GetEquipmentBoardSlotInfo(std::uint32_t slotCode) const;
    /// Those of these codes that are on the board.
    BoardSlots SlotsOf(std::span<const std::uint32_t> slotCodes) const;
    BoardSlots ClosedSlots() const;

    static bool IsOpen(std::span<const std::uint64_t> openslot, std::span<const std::uint64_t> extraslot,
        const EquipmentBoardData& row);
    bool IsSlotOpen(std::uint32_t slotCode) const;
    bool IsOpenAnySlot() const;
    /// Without the centre.
    std::uint32_t GetOpenedSlotNum() const;
    bool HasOpenEffect(std::uint32_t equipmentBoardCode) const;
    /// For showing what they would give.
    void OpenSlots(std::span<const std::uint32_t> slotCodes);

    // Of all open slots.
    const ArmorParam& armorParam() const { return bonus; }
    std::uint32_t AwakeCount() const { return awakeCount; }

    /// The closed slots that can be opened one after the other, parents first. Awakening slots bar the way, and so may
    /// special ones. With `checkInventory` only as many as the player can pay at this percentage of their price.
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
