#pragma once
#include "items/inventory/item_inventory_model.h"
#include "items/inventory/requirement_records.h"

#include "engine/routine.h"

// Each item that a character wears has a row of places (called indexes) for auxiliary equipment, which adds a share of
// its own stats. These models show a character as it was when they were made.
namespace yondel {

struct AuxiliaryEquipmentIndexModel {
    std::optional<std::uint64_t> ItemCode; // none: the place is locked; 0: it is empty

    bool IsLock() const { return !ItemCode; }
    bool IsEmpty() const { return ItemCode.value_or(0) == 0; }
    Row<masterdata::ItemData> ItemData() const;
    /// The stats that the item adds; none for an empty place.
    std::optional<ArmorParam> AuxiliaryArmorParam() const;
};

struct AuxiliaryEquipmentSlotModel {
    explicit AuxiliaryEquipmentSlotModel(const std::vector<aux_equipment_item_struct>& unlocked);

    /// The places for auxiliary equipment. A game setting defines their number, and the player unlocks them in order.
    std::vector<AuxiliaryEquipmentIndexModel> Indexes;
    std::uint32_t UnlockedSlotsTotalNum() const;
    std::optional<std::uint32_t> ShouldUnlockIndex() const;
};

/// The result that the server sent, or success if only the inventory shows the change; none when neither has arrived.
using AuxiliaryRequest = RoutineOf<std::optional<std::uint32_t>>;

/// The price of the next place for auxiliary equipment in an equipment slot.
class AuxiliaryEquipmentUnlockIndexModel {
public:
    AuxiliaryEquipmentUnlockIndexModel(std::uint32_t characterSerial, std::uint32_t slot, List<ItemCountData> costs);

    std::vector<RequirementItemModel> CostItems;
    std::uint64_t CostGold = 0;
    bool IsUnlockableIgnoreGold() const { return std::ranges::all_of(CostItems, &RequirementItemModel::IsAchived); }
    AuxiliaryRequest Request() const;

private:
    std::uint32_t characterSerial, slot;
};

class AuxiliaryEquipmentModel {
public:
    explicit AuxiliaryEquipmentModel(Shared<CharacterInventoryInfo> character);

    Shared<CharacterInventoryInfo> character;
    std::vector<AuxiliaryEquipmentSlotModel> SlotModels; // in the order of the worn equipment

    /// None when all places for auxiliary equipment are unlocked, or when the master data name no price.
    std::optional<AuxiliaryEquipmentUnlockIndexModel> CreateUnlockIndexModel(std::uint32_t slot) const;
    std::optional<ArmorParam> GetCurrentEquipmentAuxiliaryArmorParam(std::uint32_t slot, std::uint32_t index) const
    {
        return SlotModels.at(slot).Indexes.at(index).AuxiliaryArmorParam();
    }
    /// The equipment that the character could use as auxiliary equipment, for one slot or for any.
    EquipmentInfos GetSelectableEquipment(std::optional<std::uint32_t> slot = {}) const;
    /// Item code 0 empties the place.
    AuxiliaryRequest RequestChangeEquipment(std::uint32_t slot, std::uint32_t index, std::uint64_t itemCode) const;
};

} // namespace yondel
