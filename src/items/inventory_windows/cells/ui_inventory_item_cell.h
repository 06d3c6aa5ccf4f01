/*
 * Declares the row that shows one item with its numbers, text and buttons. The owner sets the
 * callbacks and calls `Initialize`, which may be repeated to reuse the row for another entry.
 * `SetGuildItemSupportMode` comes after it, because `Initialize` hides the guild widgets again.
 * Widgets are found through named fields, and the `OnClick` methods are listed in `handlers`.
 */
#pragma once
#include "items/inventory_windows/cells/cell_parameter.h"
#include "items/inventory_windows/cells/ui_inventory_cell_base.h"

namespace yondel {

/// A row of the standard inventory window: an item with its description and its buttons.
class UIInventoryItemCell : public UIInventoryCellBase {
public:
    // Derives the parameter from the entry and the current synthesis mode. Use the other overload
    // when the caller wants to change single values first.
    void Initialize(const InventoryEntry& entry, bool disabled = false)
    {
        Initialize(entry, CellParameter::Of(entry, disabled));
    }
    void Initialize(const InventoryEntry& entry, const CellParameter& parameter);
    /// Until the next Initialize the only button asks the guild for the item. The caller has to hide the use button.
    void SetGuildItemSupportMode(std::uint32_t maxRequest, bool isUnlocked, std::function<void()> onClick);
    void UpdateCount(std::uint32_t count);

    // Set by the window. Without `OnUseAction` the use and build buttons open the item's details.
    std::function<void(const InventoryEntry&)> OnUseAction;
    // Neither takes the entry, so a callback that needs it has to capture the row or the entry
    // itself.
    std::function<void()> OnClickdAccessoryMergeItem, OnClickdEnhanceItem;

    // Taps on the use and build buttons both end here.
    void OnClickUseItem();
    void OnClickSellItem();
    void OnClickMergeItem();
    void OnClickEnhanceItem() { SafeInvoke(OnClickdEnhanceItem); }
    void OnClickReleasebutton();
    void OnClickCell();
    void OnClickGuildItemSupport() { SafeInvoke(onGuildItemSupport); }

    UIButton* GetUseItemButton() const { return useItemButton.Get(); }
    UIButton* GetSellItemButton() const { return sellItemButton.Get(); }

private:
    // The following helpers are steps of `Initialize` and read `Item()`, so the entry must be
    // stored before they run.
    void ShowNumbers(const CellParameter& parameter);
    void ShowButtons(const IYondelItemData& data, const CellParameter& parameter);
    void ShowBuildButton(const CellParameter& parameter);
    void ShowMergeButton(const IYondelItemData& data, const CellParameter& parameter);

    // The count label itself belongs to the base class; only its title is here.
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, itemDescriptionLabel{"itemDescriptionLabel"};
    Field<Ref<UILabel>> itemCountTitleLabel{"itemCountTitleLabel"};
    Field<Ref<UILabel>> itemLevelTitleLabel{"itemLevelTitleLabel"}, itemLevelLabel{"itemLevelLabel"};
    Field<Ref<UIButton>> cellButton{"cellButton"}, useItemButton{"useItemButton"}, buildItemButton{"buildItemButton"},
        sellItemButton{"sellItemButton"}, mergeItemButton{"mergeItemButton"}, releaseButton{"releaseButton"},
        enhanceButton{"enhanceButton"}, guildItemSupportButton{"guildItemSupportButton"};
    Field<Ref<UILabel>> buildItemButtonLabel{"buildItemButtonLabel"}, mergeItemButtonLabel{"mergeItemButtonLabel"};
    // Follows a flag of the icon, so the icon has to be drawn before this object is updated.
    Field<Ref<SceneObject>> notSynthesizableObj{"notSynthesizableObj"};
    Field<Ref<SceneObject>> guildRequestDisableMaskObj{"guildRequestDisableMaskObj"},
        guildRequestLockedObj{"guildRequestLockedObj"};
    // A new click method has to be added to this list as well.
    Handlers<&UIInventoryItemCell::OnClickUseItem, &UIInventoryItemCell::OnClickSellItem,
        &UIInventoryItemCell::OnClickMergeItem, &UIInventoryItemCell::OnClickEnhanceItem,
        &UIInventoryItemCell::OnClickReleasebutton, &UIInventoryItemCell::OnClickCell,
        &UIInventoryItemCell::OnClickGuildItemSupport>
        handlers;

    // The count from the last `Initialize`, or 0 for a row that shows none.
    std::uint32_t itemCount = 0;
    // Replaced by each `SetGuildItemSupportMode`. `Initialize` doesn't clear it but hides the
    // button that leads to it.
    std::function<void()> onGuildItemSupport;
};

} // namespace yondel
