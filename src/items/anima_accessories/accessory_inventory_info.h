#pragma once
#include "items/inventory/item_inventory_info.h"

#include <vector>

namespace yondel {

struct AccessoryInventoryAbilityModel;
/// Abilities that share their limits, in the order in which they fill them.
using AccessoryAbilities = std::vector<const AccessoryInventoryAbilityModel*>;

/// One ability of an accessory.
struct AccessoryInventoryAbilityModel {
    std::uint32_t Code = 0;
    float EffectValue = 0;
    std::uint32_t Index = 0; // among the accessory's abilities
    std::uint32_t accessoryLevel = 0;

    Row<AccessoryAbilityData> Data() const;
    std::uint32_t EffectType() const { return OrEmpty(Data()).effectType; }
    /// Of the accessory. A place that the master data lack is never unlocked.
    std::uint32_t UnlockLevel() const;
    bool IsUnlocked() const { return accessoryLevel >= UnlockLevel(); }
    static bool IsOverLimit(const AccessoryAbilities& abilities, std::uint32_t targetEffectType);
};

/// The sum of one effect, of which only so much counts.
struct AccessoryAbilityTotalEffectModel {
    std::uint32_t Type = 0;
    float Value = 0;

    std::string AbilityName() const;
    float LimitValue() const;
    bool IsOverLimit() const { return Value > LimitValue(); }
};

struct AccessoryAbilityTotalEffectCalculationModel {
    /// One for each effect that any ability can have.
    static std::vector<AccessoryAbilityTotalEffectModel> GetAbilityTotalEffectModels(
        const AccessoryAbilities& abilities);
    /// What those before it have left of the limit.
    static float GetAvailableEffectValue(
        const AccessoryAbilities& populationAbilities, const AccessoryInventoryAbilityModel& targetAbility);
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
    bool IsMaxLevel() const;
    std::uint32_t Level() const;
    AccessoryAbilities UnlockedAbilities() const;
};

} // namespace yondel
