/*
 * Decides what the accessory factory allows and works out the results and prices of using up
 * accessories. The limits and prices come from the master data, the factory level and the owned
 * accessories from the player's models, and nothing here changes them. AccessoryEnhanceModel only
 * refers to its base and materials and calculates anew on each call, so both must outlive it and
 * later changes to the list count at once.
 */
#include "items/anima_accessories/accessories/accessory_rules.h"

#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "ui/dialog/notices.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

namespace {

// The price depends on the base's rarity alone, not on the materials. A rarity missing from the
// table gives an empty row.
AccessoryRarityData PricesOf(const AccessoryInventoryInfo& base)
{
    return FindOrEmpty(Master().PartialData->AccessoryRarityTable, RarityOf(base));
}

} // namespace

bool AccessoryHelper::IsInstalledFacility()
{
    return YondelFacilityInstallModel::Get().AccessoryFactoryLevel().has_value();
}

bool AccessoryHelper::IsSatisfiedFacilityLevel(std::int32_t rarity)
{
    const auto level = YondelFacilityInstallModel::Get().AccessoryFactoryLevel();
    // A factory of level 3 serves rarities up to 3. Without a factory there is no level, and the
    // answer is no for every rarity.
    return level && std::cmp_greater_equal(*level, rarity);
}

bool AccessoryHelper::ValidateFacilityFunction(const AccessoryInventoryInfo& accessory, bool isShowDialog)
{
    if (IsSatisfiedFacilityLevel(RarityOf(accessory))) return true;
    if (isShowDialog)
        Tell(IsInstalledFacility() ? "DIC_ACCESSORIES_FACILITY_FUNCTION_NOT_SATISFIED_LEVEL"
                                   : "DIC_ACCESSORIES_FACILITY_FUNCTION_NOT_INSTALLED");
    return false;
}

bool AccessoryHelper::ShouldRarityWarning(std::int32_t rarity)
{
    return std::cmp_greater_equal(rarity, GameSettingsHelper::AccessoryRemoveWarningRarity.Value());
}

Shared<AccessoryInventoryInfo> AccessoryHelper::Current(const AccessoryInventoryInfo& accessory)
{
    // The server gives the slot id of a removed accessory to the next one, so the slot id alone doesn't identify it.
    const auto current = ItemInventoryModel::Get().AccessoryInventoryDic().Find(accessory.Serial);
    // The time of receipt tells apart two accessories of the same item that had the same slot one
    // after the other.
    return current && current->ItemCode == accessory.ItemCode && current->GetedAt == accessory.GetedAt ? current
                                                                                                       : nullptr;
}

bool AccessoryHelper::IsSpare(const Shared<AccessoryInventoryInfo>& accessory)
{
    // The inventory is asked again, because the passed record may be older than the player's last
    // change of the favourite mark. The pointer must not be empty.
    const auto current = Current(*accessory);
    return current && !current->favorite;
}

std::vector<std::uint32_t> SlotIdsOf(const AccessoryInfos& accessories)
{
    std::vector<std::uint32_t> ids;
    for (const auto& accessory : accessories) ids.push_back(accessory->InventorySlotId());
    return ids;
}

std::string AddSuffixValueLabel(const AccessoryInventoryAbilityModel& ability, const std::string& value)
{
    // Effect types whose values are percentages: stats, attack and defence by attribute, resistances to status effects.
    constexpr std::pair<std::uint32_t, std::uint32_t> rates[] = {{100, 109}, {600, 611}, {700, 711}, {1001, 1998}};
    const std::uint32_t type = ability.EffectType();
    // Both ends of a range belong to it: 109 gets a percent sign, 110 and 1000 don't, 1001 does.
    const bool isRate =
        std::ranges::any_of(rates, [type](auto range) { return type >= range.first && type <= range.second; });
    return isRate ? TextOf("DIC_CMN_FORMAT_PERCENTAGE", value) : value;
}

std::uint32_t AccessoryEnhanceModel::EnhancedTotalExp() const
{
    std::uint32_t exp = BaseAccessory.Exp;
    // A material adds the fixed amount from its table row, whatever experience it has gathered: a
    // base with 500 and two materials worth 120 each make 740.
    for (const auto& material : Materials) exp += OrEmpty(material->Data()).enhanceExp;
    return exp;
}

std::uint32_t AccessoryEnhanceModel::EnhancedLevel() const
{
    // Experience beyond the highest level is cut off: enough for level 25 with a maximum of 20
    // gives 20.
    return std::min(AccessoryLevelHelper::GetLevel(EnhancedTotalExp()), OrEmpty(BaseAccessory.Data()).maxLevel);
}

float AccessoryEnhanceModel::EnhancedExpProgressRate() const
{
    // At the highest level the bar is full; the surplus would otherwise show as progress towards a
    // level that can't be reached.
    return IsMaxLevel() ? 1 : AccessoryLevelHelper::GetExpProgressRate(EnhancedTotalExp());
}

std::uint64_t AccessoryEnhanceModel::CostGold() const
{
    // Each material costs the same: four at 300 make 1200, and none costs nothing.
    return PricesOf(BaseAccessory).enhanceCostGold * Materials.size();
}

bool AccessoryEnhanceModel::IsEnhanceableIgnoreGold() const
{
    // Looks at the base's present level, not the resulting one, so materials that lift it to the
    // maximum are still accepted.
    return !BaseAccessory.IsMaxLevel() && !Materials.empty() &&
           AccessoryHelper::IsSatisfiedFacilityLevel(RarityOf(BaseAccessory));
}

std::uint32_t AccessoryCompositionModel::CostGold(const AccessoryInventoryInfo& base)
{
    return PricesOf(base).compositionCostGold;
}

bool AccessoryCompositionModel::IsSelectableMaterial(
    const AccessoryInventoryInfo& base, const AccessoryInventoryInfo& material)
{
    // A base of rarity 4 takes materials of rarity 4 and 3, but not 5 or 2.
    return RarityOf(material) == RarityOf(base) || RarityOf(material) + 1 == RarityOf(base);
}

bool AccessoryCompositionModel::ContainsOverLimitCombination(
    const AccessoryInventoryInfo& base, const AccessoryInventoryInfo& material)
{
    // The highest possible sum of an effect: that of the strongest abilities, as many as the base accessory has.
    std::vector<const AccessoryInventoryAbilityModel*> all;
    for (const auto* accessory : {&base, &material})
        for (const auto& ability : accessory->Abilities) all.push_back(&ability);
    return std::ranges::any_of(AccessoryAbilityTableHelper::GetAvailableEffectTypes(), [&](std::uint32_t type) {
        // Abilities with other effects count as 0 and sink behind the positive values. If the base
        // has two abilities of 5 and 3 and the material has 4 and 1, the first two are 5 and 4, so
        // 9 is tested against the limit.
        std::ranges::sort(
            all, std::greater(), [type](const auto* one) { return one->EffectType() == type ? one->EffectValue : 0; });
        // The slice always fits, as `all` contains the base's own abilities.
        return AccessoryInventoryAbilityModel::IsOverLimit(
            {all.begin(), all.begin() + std::ssize(base.Abilities)}, type);
    });
}

} // namespace yondel
