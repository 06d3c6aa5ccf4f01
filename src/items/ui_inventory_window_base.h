#pragma once
#include "items/inventory/item_inventory_model.h"
#include "ui/window/window_base.h"

#include "engine/routine.h"

namespace yondel {

/// What the player owns, by tabs.
class UIInventoryWindowBase : public WindowBase {
public:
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
    enum class InventoryWindowCategory { None, Yondel, Others };
    /// The window of the other mode has taken its place.
    Event<UIInventoryWindowBase&> OnChangedInventoryMode;
    /// Whether the window with more filters has this tab.
    static bool CanSwitchAdvancedMode(InventoryTabType type);
    void Setup(InventoryWindowCategory category, bool isFromExterior, bool resetAllTab);
    void ToggleTab(InventoryTabType type, bool executeToggleEvent);
    void ToggleToOthersTab();
    void ShowOnlySpecifiedTab(const std::vector<InventoryTabType>& tabs);
    void ShowInventoryByTab(InventoryTabType tab);
    Routine WaitSelectItem(std::uint64_t itemCode);

    // For the next opening only.
    static inline std::function<void(StackItemInfos&)> TemporarilyDefaultSortAction;
    static inline std::function<bool(const StackItemInventoryInfo&)> TemporarilyDisableItemAction;
    static inline bool KeepTabListOnToggle = false;
};

} // namespace yondel
