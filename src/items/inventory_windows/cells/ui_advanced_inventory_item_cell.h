#pragma once
#include "items/inventory_windows/cells/ui_inventory_cell_base.h"

#include "engine/event.h"

namespace yondel {

/// A tile of the advanced inventory: an icon that the player selects, or ticks among others.
class UIAdvancedInventoryItemCell : public UIInventoryCellBase {
public:
    /// While a synthesis has the player pick its materials, that decides what is disabled.
    void Initialize(const InventoryEntry& entry, const InventoryEntry& selected = {}, bool disabled = false);
    /// What can't be sold is marked and takes no taps.
    void InitializeForSellMany(const InventoryEntry& entry);

    // These last until the next Initialize.
    void ShowDisableSellLabel(bool isDisableSell);
    void ShowDisableFilter(bool isDisable, bool isChangeCollider = true);
    void ToggleSelect(bool isSelected);
    /// Its place among those that the player has ticked, in a frame; none hides both.
    void SetSelectNum(std::optional<int> number);

    SceneObject* GetToggleFrameObject() const { return toggleFrameObject.Get(); }

    Event<const InventoryEntry&> OnClickAction;
    void OnClickButton();

private:
    Field<Ref<SceneObject>> disableSellFrame{"disableSellFrame"}, toggleFrameObject{"toggleFrameObject"};
    Handlers<&UIAdvancedInventoryItemCell::OnClickButton> handlers;

    bool isCanTouch = false;
};

} // namespace yondel
