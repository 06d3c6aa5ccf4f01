#pragma once
#include "items/inventory/item_inventory_info.h"

#include <vector>

namespace yondel {

struct AccessoryInventoryAbilityModel;
/// Abilities that share the limits of their effects. Earlier ones use up a limit first.
using AccessoryAbilities = std::vector<const AccessoryInventoryAbilityModel*>;

/// One ability of an accessory.
struct AccessoryInventoryAbilityModel {
    std::uint32_t Code = 0;
    float EffectValue = 0;
    std::uint32_t Index = 0; // position among the accessory's abilities
    std::uint32_t accessoryLevel = 0;

    Row<AccessoryAbilityData> Data() const;
    std::uint32_t EffectType() const { return OrEmpty(Data()).effectType; }
    /// The accessory's level from which the ability works. An index that the master data lack is never unlocked.
    std::uint32_t UnlockLevel() const;
    bool IsUnlocked() const { return accessoryLevel >= UnlockLevel(); }
    static bool IsOverLimit(const AccessoryAbilities& abilities, std::uint32_t targetEffectType);
};

/// The sum of one effect, and its limit: what exceeds the limit doesn't count.
struct AccessoryAbilityTotalEffectModel {
    std::uint32_t Type = 0;
    float Value = 0;

    std::string AbilityName() const;
    float LimitValue() const;
    bool IsOverLimit() const { return Value > LimitValue(); }
};

struct AccessoryAbilityTotalEffectCalculationModel {
    /// One entry for each effect that the master data allow for abilities, also when its sum is 0.
    static std::vector<AccessoryAbilityTotalEffectModel> GetAbilityTotalEffectModels(
        const AccessoryAbilities& abilities);
    /// The part of the ability's value that counts, after the abilities before it have used up some of the limit.
    static float GetAvailableEffectValue(
        const AccessoryAbilities& populationAbilities, const AccessoryInventoryAbilityModel& targetAbility);
};

/// An accessory that the player owns, as the server last sent it. Each change makes a new record.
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
