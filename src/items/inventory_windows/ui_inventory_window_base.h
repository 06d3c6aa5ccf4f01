#pragma once
#include "items/inventory_windows/inventory_lists.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIInventorySortButton;
class UIMenuTutorialButton;
class UIStackItemCount;

/// The player's inventory in tabs: everything that the standard and the advanced window share. Menus open it with
/// ShowInventory, which calls Setup and then ToggleTab.
class UIInventoryWindowBase : public FieldWindow, public InventoryTabs, public InventoryLists {
public:
    UIInventoryWindowBase();
    /// Also remembers the window's mode (standard or advanced) for the next opening.
    void Setup(InventoryWindowCategory category, bool isFromYondelExteriorEdit, bool resetAllTab);
    InventoryWindowCategory CurrentCategory = InventoryWindowCategory::None;

    /// If the tab is open already, only refreshes its list. Without `executeToggleEvent` the tab is marked, but its
    /// list isn't shown.
    void ToggleTab(InventoryTabType type, bool executeToggleEvent = true);
    InventoryTabType CurrentTabType() const;
    /// None for a type that has no tab.
    UIToggle* GetInventoryTab(InventoryTabType type) const;
    void ShowOnlySpecifiedTab(const TabTypes& shownTabs);
    void ShowAllTabs(InventoryWindowCategory category)
    {
        ShowOnlySpecifiedTab(GetTabTypesByInventoryCategory(category));
    }
    void ShowYondelPartsTab();
    /// Shows the list from its start. `updateShowingButtons` also resets the sort order.
    void ShowInventoryByTab(InventoryTabType tab, bool updateShowingButtons = true);
    void UpdateCurrentTabDisplay(bool resetScrollPosition);
    /// Waits until a tab is shown, then scrolls to the item. The standard window does this only for facilities.
    Routine WaitSelectItem(std::uint64_t itemCode);

    // The inventory has two windows, a simple and an advanced one, between which the player can switch.

    /// Raised when the other window has replaced this one, with that window.
    Event<UIInventoryWindowBase&> OnChangedInventoryMode;
    /// If true, the other window shows only the tabs that this one shows. Reset when the inventory closes.
    static inline bool KeepTabListOnToggle = false;

    /// If there are enough anima, asks whether to turn them into their character.
    void ReleaseCharacter(std::uint64_t animaCode);

    virtual void SwitchDisplayMode();
    void OnClickOpenFilterWindow();
    void OnClickAutoSell();
    /// During a synthesis, leads back to the synthesis window.
    void OnClickClose() override;

    void OnCreate() override;
    void Close() override;

protected:
    virtual bool IsAdvanced() const = 0;
    virtual void ShowEntries(InventoryTabType tab, InventoryEntries entries, bool fromStart) = 0;
    virtual void FocusItem(std::uint64_t itemCode) = 0;
    virtual void RefreshCells() = 0;
    /// Whether the list may be refreshed when the inventory changes.
    virtual bool CanUpdateInventoryInfo() const { return true; }
    virtual void OnOtherItemsChanged();

    void OnAppear() override;
    void OnDisappear() override;
    void Closed() override;

    void SetCount(Fullness fullness);
    /// Opens the window in which this kind of item is used.
    void OnItemUse(const InventoryEntry& item);
    /// Accessories can't be sold together: tells the player so and returns false.
    bool CheckSellManySupported() const;
    // The windows for composition and enhancement: when they close, the inventory refreshes its tab.
    void OpenAccessoryComposition(const Shared<AccessoryInventoryInfo>& accessory);
    void OpenAccessoryEnhancement(const Shared<AccessoryInventoryInfo>& accessory);
    /// Closes this window and opens the one of the other mode, for which `then` is called.
    void SwitchMode(std::function<void(UIInventoryWindowBase&)> then);
    bool IsSwitchingMode() const { return afterSwitch.has_value(); }

    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Ref<UIScrollView>> itemsScroll{"itemsScroll"};

private:
    std::vector<Ref<UIToggle>> Toggles() const;
    void OnTabChosen(InventoryTabType type);
    void ShowButtons(InventoryTabType type);
    void ShowList(InventoryTabType tab, bool fromStart);
    void FollowInventory();
    void OnChanged(InventoryTabType tab);
    void RedrawOnClosed(WindowBase& window);
    void SaveCurrentTab() const;
    void ChangeInventoryMode();
    WindowIndex OtherMode() const;
    void OnConvertToCharacter(bool success, std::uint64_t characterCode);
    Routine CharacterJoin(std::uint64_t characterCode);

    Field<Ref<UIToggle>> equipmentTab{"equipmentTab"}, accessoryTab{"accessoryTab"}, materialsTab{"materialsTab"},
        runeTab{"runeTab"}, evolutionTab{"evolutionTab"}, animaTab{"animaTab"}, othersTab{"othersTab"};
    Field<Ref<UIToggle>> facilityTab{"facilityTab"}, partsTab{"partsTab"}, bodyTab{"bodyTab"}, coverTab{"coverTab"};
    Field<Ref<TweenScale>> tabCommonTweenScale{"tabCommonTweenScale"};
    Field<Ref<UINumberBadgeController>> animaTabBadgeController{"animaTabBadgeController"};
    Field<Ref<UISprite>> inventoryIcon{"inventoryIcon"};
    Field<Ref<UIStackItemCount>> goldInfo{"goldInfo"}, crystalInfo{"crystalInfo"};
    Field<Ref<UILabel>> inventoryCountLabel{"inventoryCountLabel"}, itemMessage{"itemMessage"};
    Field<Ref<UIFilterButton>> filterButton{"filterButton"};
    Field<Ref<UIInventorySortButton>> sortButton{"sortButton"};
    Field<Ref<SceneObject>> modeToggleRoot{"modeToggleRoot"}, sellManyButton{"sellManyButton"},
        autoButton{"autoButton"};
    Field<Ref<UIMenuTutorialButton>> tutorialButton{"tutorialButton"};
    Handlers<&UIInventoryWindowBase::SwitchDisplayMode, &UIInventoryWindowBase::OnClickOpenFilterWindow,
        &UIInventoryWindowBase::OnClickAutoSell>
        handlers;

    Tabs<InventoryTabType> tabs;
    bool isToggleSilent = false;
    std::function<void()> relist; // refreshes the list in the next frame
    // the tab whose list is shown; None until this opening has shown one
    InventoryTabType listedTab = InventoryTabType::None;
    InventoryTabType sortedTab = InventoryTabType::None; // the tab for which the sort button was set up
    std::optional<std::function<void(UIInventoryWindowBase&)>> afterSwitch;
};

} // namespace yondel
