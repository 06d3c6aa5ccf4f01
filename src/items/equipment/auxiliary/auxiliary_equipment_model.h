#pragma once
#include "items/inventory/item_inventory_model.h"
#include "items/inventory/requirement_records.h"

#include "engine/routine.h"

// Beside each item that a character wears there is a row of places, called indexes, for further equipment, of whose
// stats a share is added. These models show a character as it was when they were made.
namespace yondel {

struct AuxiliaryEquipmentIndexModel {
    std::optional<std::uint64_t> ItemCode; // none: locked; 0: empty

    bool IsLock() const { return !ItemCode; }
    bool IsEmpty() const { return ItemCode.value_or(0) == 0; }
    Row<masterdata::ItemData> ItemData() const;
    /// None for an empty one.
    std::optional<ArmorParam> AuxiliaryArmorParam() const;
};

struct AuxiliaryEquipmentSlotModel {
    explicit AuxiliaryEquipmentSlotModel(const std::vector<aux_equipment_item_struct>& unlocked);

    /// As many as a game setting says; they are unlocked from the first on.
    std::vector<AuxiliaryEquipmentIndexModel> Indexes;
    std::uint32_t UnlockedSlotsTotalNum() const;
    std::optional<std::uint32_t> ShouldUnlockIndex() const;
};

/// The server's result, once the inventory shows a success; none when it hasn't answered.
using AuxiliaryRequest = RoutineOf<std::optional<std::uint32_t>>;

/// What the next index of a slot costs.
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
    std::vector<AuxiliaryEquipmentSlotModel> SlotModels; // in the order of what it wears

    /// None when all are unlocked, or the master data name no cost.
    std::optional<AuxiliaryEquipmentUnlockIndexModel> CreateUnlockIndexModel(std::uint32_t slot) const;
    std::optional<ArmorParam> GetCurrentEquipmentAuxiliaryArmorParam(std::uint32_t slot, std::uint32_t index) const
    {
        return SlotModels.at(slot).Indexes.at(index).AuxiliaryArmorParam();
    }
    /// For one slot, or for any.
    EquipmentInfos GetSelectableEquipment(std::optional<std::uint32_t> slot = {}) const;
    /// Code 0 takes out what is there.
    AuxiliaryRequest RequestChangeEquipment(std::uint32_t slot, std::uint32_t index, std::uint64_t itemCode) const;
};

} // namespace yondel
