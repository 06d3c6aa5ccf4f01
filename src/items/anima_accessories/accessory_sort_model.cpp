/*
 * Orders lists of accessories in place by giving each one a key, smaller keys first. Both sorts
 * are stable, so accessories with equal keys keep the order they had.
 */
#include "items/anima_accessories/accessory_sort_model.h"

#include "items/filters/inventory_filter_model.h"

#include <algorithm>

namespace yondel {

namespace {

/// A sort key: smaller for a better fit to the player's filter. Accessories without a fitting ability come last.
auto FitOf(const Shared<AccessoryInventoryInfo>& accessory)
{
    const auto groupOf = [](const AccessoryInventoryAbilityModel& ability) { return OrEmpty(ability.Data()).group_id; };
    std::uint32_t group = UINT32_MAX, index = UINT32_MAX;
    for (const auto& ability :
        InventoryFilterModel::FilterAccessoryAbilities(InventoryFilterModel::Get().Accessory, accessory->Abilities))
        group = std::min(group, groupOf(ability));
    float value = std::numeric_limits<float>::lowest();
    for (const auto& ability : accessory->Abilities) {
        // The filter only decides the group. Value and index then come from all the accessory's
        // abilities in that group, also from those the filter left out.
        if (groupOf(ability) != group) continue;
        value = std::max(value, ability.EffectValue);
        index = std::min(index, ability.Index);
    }
    // Value and rarity are negated so that higher ones come first: 7.5 and 3 become -7.5 and -3.
    // The index stays as it is, so an earlier ability wins.
    return std::tuple(group, -value, index, -std::int64_t{OrEmpty(accessory->Data()).rarity});
}

} // namespace

void AccessorySortModel::Sort(AccessoryInfos& accessories, Key key)
{
    const int direction = key == Key::Rarity || key == Key::Level ? -1 : 1;
    std::ranges::stable_sort(accessories, {}, [=](const Shared<AccessoryInventoryInfo>& one) -> std::int64_t {
        if (key == Key::Rarity || key == Key::RarityDesc) return direction * std::int64_t{OrEmpty(one->Data()).rarity};
        if (key == Key::Level || key == Key::LevelDesc) return direction * std::int64_t{one->Level()};
        return one->InventorySlotId();
    });
}

void AccessorySortModel::FilterSort(AccessoryInfos& accessories) { std::ranges::stable_sort(accessories, {}, FitOf); }

} // namespace yondel
