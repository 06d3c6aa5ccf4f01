#pragma once
#include "items/inventory/accessory_inventory.h"

namespace yondel {

/// Rules for the use of the accessory factory.
struct AccessoryHelper {
    static bool IsInstalledFacility();
    static bool IsSatisfiedFacilityLevel(std::int32_t rarity);
    static bool ValidateFacilityFunction(const AccessoryInventoryInfo& accessory, bool isShowDialog);
    /// Whether the player is asked before an accessory of this rarity is used up.
    static bool ShouldRarityWarning(std::int32_t rarity);
    /// The inventory's current record of this accessory; none when the player no longer has it.
    static Shared<AccessoryInventoryInfo> Current(const AccessoryInventoryInfo& accessory);
    /// Whether the player still has the accessory and hasn't marked it as a favourite.
    static bool IsSpare(const Shared<AccessoryInventoryInfo>& accessory);
};

inline std::int32_t RarityOf(const AccessoryInventoryInfo& accessory) { return OrEmpty(accessory.Data()).rarity; }
std::vector<std::uint32_t> SlotIdsOf(const AccessoryInfos& accessories);
/// Adds the percent sign when the ability's effect is a rate.
std::string AddSuffixValueLabel(const AccessoryInventoryAbilityModel& ability, const std::string& value);

/// The accessory that results when these materials are used up.
struct AccessoryEnhanceModel {
    const AccessoryInventoryInfo& BaseAccessory;
    const AccessoryInfos& Materials;

    std::uint32_t EnhancedTotalExp() const;
    std::uint32_t EnhancedLevel() const;
    bool IsMaxLevel() const { return EnhancedLevel() >= OrEmpty(BaseAccessory.Data()).maxLevel; }
    float EnhancedExpProgressRate() const;
    std::uint64_t CostGold() const;
    bool IsEnhanceableIgnoreGold() const;
};

struct AccessoryCompositionModel {
    static std::uint32_t CostGold(const AccessoryInventoryInfo& base);
    static bool IsSelectableMaterial(const AccessoryInventoryInfo& base, const AccessoryInventoryInfo& material);
    /// Whether the result, which has as many abilities as the base, could exceed the limit of an effect.
    static bool ContainsOverLimitCombination(
        const AccessoryInventoryInfo& base, const AccessoryInventoryInfo& material);
};

} // namespace yondel
