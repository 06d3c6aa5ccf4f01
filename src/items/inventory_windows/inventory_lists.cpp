/*
 * Builds the sorted list of entries for an inventory tab and tells how full that tab is.
 * EntriesOf() picks a builder by tab; most builders filter the owned records, turn each into a
 * Rank and let Ranked() sort them. The rank comes from the chosen sort key if the tab has a value
 * for it, and otherwise from a default order, which changes while the player picks synthesis
 * materials. Callers can override the stacked item tabs through the Temporarily... hooks.
 */
#include "items/inventory_windows/inventory_lists.h"

#include "core/settings/game_settings_helper.h"
#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/anima_accessories/accessory_inventory_info.h"
#include "items/anima_accessories/accessory_sort_model.h"
#include "items/anima_accessories/anima_inventory_info.h"
#include "items/filters/inventory_filter_model.h"
#include "items/inventory/accessory_inventory.h"
#include "items/inventory/character_sorting.h"
#include "items/inventory/item_inventory_info.h"
#include "items/inventory_windows/synthesis_materials.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/types.h"
#include "protocol/enums.h"

#include "engine/numbers.h"

#include <algorithm>

namespace yondel {
namespace {

using TabType = InventoryTabs::InventoryTabType;
using SortKey = CharacterSorting::InventorySortKey;

/// A sort key for entries: smaller ranks come first.
using Rank = std::array<std::int64_t, 3>;

/// Stable sort. Computes each rank only once, because it needs lookups in the master data.
template <class Info, class RankOf> InventoryEntries Ranked(const std::vector<Shared<Info>>& infos, RankOf rankOf)
{
    // The original place is the second part of each pair, so equal ranks are decided by it and an
    // ordinary sort acts as a stable one. Ranks 2, 1, 2 give the places 1, 0, 2.
    std::vector<std::pair<Rank, std::size_t>> ranks;
    ranks.reserve(infos.size());
    for (const auto& info : infos) ranks.emplace_back(rankOf(*info), ranks.size());
    std::ranges::sort(ranks);
    InventoryEntries entries;
    entries.reserve(infos.size());
    for (const auto& [rank, place] : ranks) entries.emplace_back(infos[place]);
    return entries;
}

// Keeps the container's order, which then decides between entries of equal rank.
template <class Owned, class Test> typename Owned::List Passing(const Owned& owned, Test passes)
{
    typename Owned::List list;
    for (const auto& [key, info] : owned)
        if (passes(*info)) list.push_back(info);
    return list;
}

template <class Owned> InventoryEntries AllOf(const Owned& owned)
{
    InventoryEntries entries;
    for (const auto& [key, info] : owned) entries.emplace_back(info);
    return entries;
}

/// The values by which the entries of a tab can be sorted.
struct Measures {
    // A value left empty marks a key that the tab can't sort by.
    std::optional<std::int64_t> rarity{}, count{}, level{}, isEquip{}, getedAt{};

    /// The sort value for the key; none if the key doesn't apply, which means the default order.
    std::optional<std::int64_t> By(SortKey key) const
    {
        // Smaller ranks come first, so the value is negated: rarities 5 and 3 become -5 and -3,
        // which puts 5 in front. An empty value stays empty.
        const auto highestFirst = [](std::optional<std::int64_t> value) {
            return value ? std::optional(-*value) : value;
        };
        switch (key) {
        case SortKey::Rarity:
            return highestFirst(rarity);
        case SortKey::RarityDesc:
            return rarity;
        case SortKey::Count:
            return highestFirst(count);
        case SortKey::CountDesc:
            return count;
        case SortKey::Level:
            return highestFirst(level);
        case SortKey::LevelDesc:
            return level;
        case SortKey::Equipment:
            return highestFirst(isEquip);
        case SortKey::EquipmentDesc:
            return isEquip;
        // The direction is the reverse of the other keys: the plain key puts the smallest time
        // first, and the Desc key the largest.
        case SortKey::GetedAt:
            return getedAt;
        case SortKey::GetedAtDesc:
            return highestFirst(getedAt);
        default:
            return {};
        }
    }
};

/// The order while the player picks materials: items of the wanted group first, and among them those that aren't picked
/// yet.
Rank MaterialRank(bool isWanted, std::uint64_t code, std::int64_t last)
{
    // False sorts before true. A wanted, unpicked item with index 7 gets {0, 0, 7} and precedes a
    // wanted, picked one with {0, 1, 3}, which precedes an unwanted one with {1, 0, 1}.
    return {!isWanted, SynthesisMaterials::IsPicked(code), last};
}
Rank DefaultRank(std::uint64_t groupId, std::uint64_t code, std::int64_t last)
{
    // Outside the synthesis mode only the last value counts, and the rest of the rank is zero.
    const SynthesisModel& synthesis = SynthesisModel::Get();
    return synthesis.IsInventorySynthesisMode ? MaterialRank(groupId == synthesis.SynthesisGroupId, code, last)
                                              : Rank{last};
}

// The order is decided in steps: a sort key that applies wins; then, outside of material picking,
// the item to pick up first or the caller's own sorting; and at last the default rank.
InventoryEntries StackedItems(StackItem::Category category, SortKey key)
{
    const auto& filter = InventoryFilterModel::Get().Material;
    StackItemInfos items = Passing(ItemInventoryModel::Get().StackItemInventoryInfoDic(), [&](const auto& item) {
        const StackItem& row = *item.Data();
        // Records with a count of 0 are left out. The player's filter applies to the Material
        // category only.
        return item.Count != 0 && row.category == category &&
               (category != StackItem::Category::Material || filter.Passes(row));
    });
    // The hook gets the list after the filters and before any sorting.
    SafeInvoke(InventoryLists::TemporarilyFilterAction, items);

    const SynthesisModel& synthesis = SynthesisModel::Get();
    // The zeros only test whether the key applies to stacked items, which have a rarity and a
    // count. Sorting by level, for example, gives no value and so means the default order.
    const bool isDefault = !Measures{.rarity = 0, .count = 0}.By(key);
    if (isDefault && !synthesis.IsFirstMaterialCellSelecting && !synthesis.IsInventorySynthesisMode) {
        if (const auto first = InventoryLists::TemporarilyPickupStackItemCode.Value())
            return Ranked(items, [&](const auto& item) { return Rank{item.ItemCode != *first}; });
        if (InventoryLists::TemporarilyDefaultSortAction) {
            InventoryLists::TemporarilyDefaultSortAction(items);
            return {items.begin(), items.end()};
        }
    }
    return Ranked(items, [&](const StackItemInventoryInfo& item) {
        const StackItem& row = *item.Data();
        if (const auto value = Measures{row.rarity, item.Count}.By(key)) return Rank{*value, row.index};
        // Checked before DefaultRank(), so while the first material is chosen, "wanted" means that
        // the item can be the first one, not that its group matches.
        if (synthesis.IsFirstMaterialCellSelecting)
            return MaterialRank(SynthesisMaterials::CanBeFirst(row), item.ItemCode, row.index);
        return DefaultRank(row.groupId, item.ItemCode, row.index);
    });
}

InventoryEntries Equipment(SortKey key)
{
    const auto& filter = InventoryFilterModel::Get().Equipment;
    // Records without master data are dropped here, because the ranking below dereferences it.
    const auto passes = [&](const auto& item) { return item.Data() && filter.Passes(*item.Data()); };
    return Ranked(Passing(ItemInventoryModel::Get().EquipmentInventoryInfoDic(), passes), [&](const auto& item) {
        const ItemData& row = *item.Data();
        const auto value = Measures{row.rarity, item.Count}.By(key);
        // Outside the synthesis mode all default ranks are equal, which leaves the container's
        // order.
        return value ? Rank{*value} : DefaultRank(row.groupId, item.ItemCode, 0);
    });
}

InventoryEntries Anima(SortKey key)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const auto& filter = InventoryFilterModel::Get().Anima;
    const auto passes = [&](const auto& anima) { return anima.Character() && filter.Passes(*anima.Character()); };
    return Ranked(Passing(inventory.AnimaInventoryDic(), passes), [&](const AnimaInventoryInfo& anima) {
        const CharacterData& row = *anima.Character();
        // The key's value comes first, or 0 for all if the key doesn't apply. Then come the anima
        // that can be converted to a character, and last the character code decides. The synthesis
        // mode has no effect here.
        return Rank{Measures{row.rarity, anima.Count}.By(key).value_or(0),
            !inventory.CanConvertAnimaToCharacter(inventory.GetAnimaInfo(anima.AnimaCode)),
            static_cast<std::int64_t>(row.code)};
    });
}

InventoryEntries YondelParts(SortKey key)
{
    const auto& filter = InventoryFilterModel::Get().Parts;
    const auto passes = [&](const auto& part) { return filter.Passes(*part.Data()); };
    return Ranked(Passing(ItemInventoryModel::Get().YondelPartsInventoryDic(), passes), [&](const auto& part) {
        const YondelPartsData& row = *part.Data();
        // The only tab that gives a value for the equipment keys; the others fall back to their
        // default order for them.
        const auto value = Measures{row.rarity, part.Count, row.level, part.IsEquip}.By(key);
        return value ? Rank{*value, row.orderInList} : DefaultRank(row.groupId, part.ItemCode, row.orderInList);
    });
}

InventoryEntries Accessories(SortKey key)
{
    const auto& filter = InventoryFilterModel::Get().Accessory;
    AccessoryInfos accessories = InventoryFilterModel::FilterAccessoryAbility(
        filter, Passing(ItemInventoryModel::Get().AccessoryInventoryDic(), [](const auto&) { return true; }));
    // With an active filter and no particular key, the accessory sort model decides the order. An
    // explicit key still goes through the ranking below.
    if (filter.IsFiltering() && (key == SortKey::None || key == SortKey::Default)) {
        AccessorySortModel::FilterSort(accessories);
        return {accessories.begin(), accessories.end()};
    }
    const bool isPicking = AccessorySynthesisModel::Get().IsSynthesisMode;
    return Ranked(accessories, [&](const AccessoryInventoryInfo& accessory) {
        const Measures measures{.rarity = OrEmpty(accessory.Data()).rarity,
            .level = accessory.Level(),
            .getedAt = TruncateTo<std::int64_t>(static_cast<double>(accessory.GetedAt))};
        // By default, accessories that can be picked come first while picking, and otherwise the
        // slot number decides. With a key, whether an accessory can be picked doesn't matter.
        return Rank{measures.By(key).value_or(
            isPicking ? !SynthesisMaterials::CanPick(accessory) : accessory.InventorySlotId())};
    });
}

InventoryEntries Facilities()
{
    // Facilities are kept among the other items, so they are selected by kind. They have no filter
    // and ignore the sort key.
    InventoryEntries entries = AllOf(ItemInventoryModel::Get().OtherItemInventoryInfoDic());
    std::erase_if(entries, [](const auto& entry) { return entry->Kind() != enum_item_code_token::yondel_facilities; });
    return entries;
}

} // namespace

InventoryEntries InventoryLists::EntriesOf(TabType tab, SortKey key)
{
    switch (tab) {
    case TabType::Equipment:
        return Equipment(key);
    case TabType::Accessory:
        return Accessories(key);
    case TabType::Anima:
        return Anima(key);
    case TabType::YondelFacility:
        return Facilities();
    case TabType::YondelParts:
        return YondelParts(key);
    case TabType::YondelBody:
        return AllOf(ItemInventoryModel::Get().YondelBodyInventoryDic());
    case TabType::YondelCover:
        return AllOf(ItemInventoryModel::Get().YondelCoverInventoryDic());
    case TabType::None:
    case TabType::ConsumableItems:
        return {};
    // The remaining tabs hold stacked items, each tab standing for one category.
    default:
        return StackedItems(InventoryTabs::TabToStackItemCategory(tab), key);
    }
}

// Equipment and materials take both numbers from the inventory, so filters don't affect them. For
// other tabs the listed entries are added up, and a filtered list gives a smaller number. Entries
// without a count add 1 each: stacks of 5 and 2 give 7, two accessories give 2.
InventoryLists::Fullness InventoryLists::FullnessOf(TabType tab, const InventoryEntries& listed)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    if (tab == TabType::Equipment) return {inventory.EquipmentCount(), inventory.EquipmentLimit()};
    if (tab == TabType::Materials) return {inventory.MaterialItemCount(), inventory.MaterialLimit()};
    Fullness fullness;
    for (const InventoryEntry& entry : listed) fullness.now += entry.Count().value_or(1);
    if (tab == TabType::Accessory) fullness.max = inventory.AccessoryCountLimit;
    if (tab == TabType::YondelParts) fullness.max = GameSettingsHelper::DefaultLimitYondelParts;
    return fullness;
}

bool InventoryLists::IsTemporarilyDisabled(const InventoryEntry& entry)
{
    // Only stacked items can be disabled, and none are while no hook is set.
    const auto item = entry.As<StackItemInventoryInfo>();
    return item && TemporarilyDisableItemAction && TemporarilyDisableItemAction(*item);
}

} // namespace yondel
