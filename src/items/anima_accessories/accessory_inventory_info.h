#pragma once
#include "items/inventory/item_inventory_info.h"

#include <vector>

namespace yondel {

/// One ability of an accessory.
struct AccessoryInventoryAbilityModel {
    std::uint32_t Code = 0;
    float EffectValue = 0;
    std::uint32_t Index = 0; // among the accessory's abilities
    Row<AccessoryAbilityData> Data() const;
};

/// An accessory that the player owns, as the server last told of it. A changed one is a new record.
class AccessoryInventoryInfo final : public ItemInventoryInfo {
public:
    explicit AccessoryInventoryInfo(const accessory_item_struct& item);

    std::uint32_t InventorySlotId() const { return Serial; }
    std::uint64_t GetedAt;
    bool favorite;
    std::uint32_t Exp;
    std::vector<AccessoryInventoryAbilityModel> Abilities;
    Row<AccessoryEquipmentData> Data() const;
};

} // namespace yondel
