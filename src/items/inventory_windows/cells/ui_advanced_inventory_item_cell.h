#pragma once
#include "items/inventory_windows/cells/ui_inventory_cell_base.h"

#include "engine/event.h"

namespace yondel {

/// A cell of the advanced inventory window: an icon that the player selects, or ticks for a sale.
class UIAdvancedInventoryItemCell : public UIInventoryCellBase {
public:
    /// `disabled` is ignored while the player picks materials for a synthesis: then the recipe decides.
    void Initialize(const InventoryEntry& entry, const InventoryEntry& selected = {}, bool disabled = false);
    /// Marks an item that can't be sold and disables its taps.
    void InitializeForSellMany(const InventoryEntry& entry);

    // The following settings last until the next Initialize.
    void ShowDisableSellLabel(bool isDisableSell);
    void ShowDisableFilter(bool isDisable, bool isChangeCollider = true);
    void ToggleSelect(bool isSelected);
    /// Shows the item's position in the order of ticking, with a frame; none hides both.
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
