#pragma once
#include "items/filters/inventory_filter_model.h"
#include "items/inventory/character_sorting.h"

namespace yondel {

/// The tabs of the inventory windows and their properties.
struct InventoryTabs {
    /// The number of the last open tab is stored on the device, so the numbers must not change.
    enum class InventoryTabType {
        None,
        YondelFacility,
        YondelParts,
        YondelBody,
        Equipment,
        Materials,
        Evolution,
        ConsumableItems,
        Anima,
        Others,
        Rune,
        YondelCover,
        Accessory
    };
    /// A window shows the tabs of one category.
    enum class InventoryWindowCategory { None, Yondel, Others };
    using TabTypes = std::vector<InventoryTabType>;

    static InventoryWindowCategory CategoryOf(InventoryTabType type);
    /// Leaves out the yondel parts until the player has seen the tutorial about them.
    static TabTypes GetTabTypesByInventoryCategory(InventoryWindowCategory category);
    static InventoryTabType CodeToBelongTab(std::uint64_t itemCode);
    static StackItem::Category TabToStackItemCategory(InventoryTabType type);
    static InventoryTabType StackItemCategoryToTab(StackItem::Category category);

    static InventoryFilterModel::FilterType ConvertFilterType(InventoryTabType type);
    /// None if the tab has no filter.
    static IFilter* GetFilterByTabType(InventoryTabType type);
    static std::vector<CharacterSorting::InventorySortKey> SortKeysOf(InventoryTabType type);
    /// The user flag of the tutorial that explains the tab; empty for most tabs.
    static std::string_view TutorialOf(InventoryTabType type);

    static bool CanFiltering(InventoryTabType type) { return GetFilterByTabType(type) != nullptr; }
    static bool CanSorting(InventoryTabType type) { return !SortKeysOf(type).empty(); }
    static bool CanSwitchAdvancedMode(InventoryTabType type);
    static bool CanSwitchMode(InventoryTabType type);
    static bool CanSellMany(InventoryTabType type);
    static bool CanAutoSell(InventoryTabType type);
};

} // namespace yondel
