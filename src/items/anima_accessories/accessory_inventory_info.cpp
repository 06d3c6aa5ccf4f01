/*
 * Works out what an accessory's abilities are worth: which are unlocked at its level, what each
 * effect sums to, and how much of a value still counts under the effect's limit. The constructor
 * copies the server's record and stores the accessory's level in each ability, so that an ability
 * can tell by itself whether it is unlocked. The sums take the list they are given without
 * checking for locked abilities; UnlockedAbilities makes a list without them.
 */
#include "items/anima_accessories/accessory_inventory_info.h"

#include "masterdata/database_asset.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/types.h"
#include "protocol/structs.h"

#include <algorithm>
#include <cmath>

namespace yondel {
namespace {

/// The sum of one effect over the abilities that come before `before`, or over all.
AccessoryAbilityTotalEffectModel TotalOf(
    const AccessoryAbilities& abilities, std::uint32_t type, const AccessoryInventoryAbilityModel* before = nullptr)
{
    AccessoryAbilityTotalEffectModel total{type};
    for (const auto* ability : abilities) {
        // Compares addresses, not contents. An ability that isn't an element of the list itself,
        // such as a copy, ends nothing, and the whole list is summed.
        if (ability == before) break;
        if (ability->EffectType() == type) total.Value += ability->EffectValue;
    }
    // Without rounding, effects that just reach the limit often exceed it: 1.1 + 7.3 + 1.6 > 10.
    total.Value = static_cast<float>(std::round(double{total.Value} * 10000) / 10000);
    return total;
}

} // namespace

Row<AccessoryAbilityData> AccessoryInventoryAbilityModel::Data() const
{
    return Find(AccessoryAbilityTableHelper::Table(), Code);
}

std::uint32_t AccessoryInventoryAbilityModel::UnlockLevel() const
{
    const auto levels = Master().PartialData->AccessorySlotUnlockTable;
    return Index < levels.size() ? levels[Index] : UINT32_MAX;
}

bool AccessoryInventoryAbilityModel::IsOverLimit(const AccessoryAbilities& abilities, std::uint32_t targetEffectType)
{
    return TotalOf(abilities, targetEffectType).IsOverLimit();
}

std::string AccessoryAbilityTotalEffectModel::AbilityName() const
{
    return AccessoryAbilityTableHelper::GetAbilityName(Type);
}

float AccessoryAbilityTotalEffectModel::LimitValue() const
{
    return AccessoryAbilityLimitTableHelper::GetLimitValue(Type);
}

std::vector<AccessoryAbilityTotalEffectModel> AccessoryAbilityTotalEffectCalculationModel::GetAbilityTotalEffectModels(
    const AccessoryAbilities& abilities)
{
    std::vector<AccessoryAbilityTotalEffectModel> totals;
    for (const std::uint32_t type : AccessoryAbilityTableHelper::GetAvailableEffectTypes())
        totals.push_back(TotalOf(abilities, type));
    return totals;
}

float AccessoryAbilityTotalEffectCalculationModel::GetAvailableEffectValue(
    const AccessoryAbilities& populationAbilities, const AccessoryInventoryAbilityModel& targetAbility)
{
    if (!targetAbility.IsUnlocked()) return 0;
    const auto before = TotalOf(populationAbilities, targetAbility.EffectType(), &targetAbility);
    const float left = before.LimitValue() - before.Value;
    // With a limit of 10, 8 used up before and a value of 5, 2 remain and 2 is returned. The test
    // for `left > 0` also keeps the upper bound of the clamp from falling below the lower one,
    // which std::clamp doesn't allow.
    return left > 0 ? std::clamp(targetAbility.EffectValue, 0.0f, left) : 0;
}

AccessoryInventoryInfo::AccessoryInventoryInfo(const accessory_item_struct& item)
    : ItemInventoryInfo(item.inventoryslotid, item.itemcode), GetedAt(item.geted_at), favorite(item.favorite != 0),
      Exp(item.experience)
{
    const std::uint32_t level = Level();
    Abilities.reserve(item.effects.size());
    for (const accessory_ability_struct& ability : item.effects) {
        // Empty entries are skipped and Index counts only the kept ones: codes 7, 0, 9 give the
        // indexes 0 and 1. UnlockLevel looks up the level by this index.
        if (ability.accessoryabilitycode != 0)
            Abilities.push_back({ability.accessoryabilitycode, ability.effectvalue,
                static_cast<std::uint32_t>(Abilities.size()), level});
    }
}

bool AccessoryInventoryInfo::IsMaxLevel() const
{
    return AccessoryLevelHelper::GetLevel(Exp) >= OrEmpty(Data()).maxLevel;
}

Row<AccessoryEquipmentData> AccessoryInventoryInfo::Data() const
{
    return AccessoryEquipmentTableHelper::GetItem(ItemCode);
}

std::uint32_t AccessoryInventoryInfo::Level() const
{
    // The experience may stand for more than this accessory allows: level 35 with a maximum of 30
    // gives 30.
    return std::min(OrEmpty(AccessoryLevelHelper::GetLevelData(Exp)).level, OrEmpty(Data()).maxLevel);
}

AccessoryAbilities AccessoryInventoryInfo::UnlockedAbilities() const
{
    AccessoryAbilities unlocked;
    for (const AccessoryInventoryAbilityModel& ability : Abilities)
        if (ability.IsUnlocked()) unlocked.push_back(&ability);
    // The pointers lead into Abilities, so they hold only as long as this record lives and the
    // vector isn't changed.
    return unlocked;
}

} // namespace yondel
