#pragma once
#include "items/inventory_windows/inventory_lists.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIInventorySortButton;
class UIMenuTutorialButton;
class UIStackItemCount;

/// What the player owns, by tabs: all that the standard and the advanced window share, which is all but their cells.
/// Menus open it with ShowInventory, which calls Setup and then ToggleTab.
class UIInventoryWindowBase : public FieldWindow, public InventoryTabs, public InventoryLists {
public:
    UIInventoryWindowBase();
    /// The next opening is in this window's mode, too.
    void Setup(InventoryWindowCategory category, bool isFromYondelExteriorEdit, bool resetAllTab);
    InventoryWindowCategory CurrentCategory = InventoryWindowCategory::None;

    /// The present tab is only drawn anew. Without `executeToggleEvent` another one is marked, but not shown.
    void ToggleTab(InventoryTabType type, bool executeToggleEvent = true);
    InventoryTabType CurrentTabType() const;
    /// None for a type without a tab.
    UIToggle* GetInventoryTab(InventoryTabType type) const;
    void ShowOnlySpecifiedTab(const TabTypes& shownTabs);
    void ShowAllTabs(InventoryWindowCategory category)
    {
        ShowOnlySpecifiedTab(GetTabTypesByInventoryCategory(category));
    }
    void ShowYondelPartsTab();
    /// From its start; with its buttons it is in the default order again.
    void ShowInventoryByTab(InventoryTabType tab, bool updateShowingButtons = true);
    void UpdateCurrentTabDisplay(bool resetScrollPosition);
    /// Brings this item into sight once a tab is shown.
    Routine WaitSelectItem(std::uint64_t itemCode);

    /// The window of the other mode has taken its place.
    Event<UIInventoryWindowBase&> OnChangedInventoryMode;
    /// That one then shows the same tabs. It lasts until the inventory closes.
    static inline bool KeepTabListOnToggle = false;

    /// Asks whether to make a character of these anima, when there are enough.
    void ReleaseCharacter(std::uint64_t animaCode);

    virtual void SwitchDisplayMode();
    void OnClickOpenFilterWindow();
    void OnClickAutoSell();
    /// During a synthesis it leads back to that.
    void OnClickClose() override;

    void OnCreate() override;
    void Close() override;

protected:
    virtual bool IsAdvanced() const = 0;
    virtual void ShowEntries(InventoryTabType tab, InventoryEntries entries, bool fromStart) = 0;
    virtual void FocusItem(std::uint64_t itemCode) = 0;
    virtual void RefreshCells() = 0;
    /// Whether the list follows the inventory just now.
    virtual bool CanUpdateInventoryInfo() const { return true; }
    virtual void OnOtherItemsChanged();

    void OnAppear() override;
    void OnDisappear() override;
    void Closed() override;

    void SetCount(Fullness fullness);
    /// Through the game menu, which knows the window for each kind of thing.
    void OnItemUse(const InventoryEntry& item);
    /// False, and the player is told, for accessories.
    bool CheckSellManySupported() const;
    // Both draw the tab anew afterwards.
    void OpenAccessoryComposition(const Shared<AccessoryInventoryInfo>& accessory);
    void OpenAccessoryEnhancement(const Shared<AccessoryInventoryInfo>& accessory);
    /// The window then closes to make way for the other one, with which `then` is called.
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
    InventoryTabType listedTab = InventoryTabType::None; // in this opening
    InventoryTabType sortedTab = InventoryTabType::None; // whose keys the sort button offers
    std::optional<std::function<void(UIInventoryWindowBase&)>> afterSwitch;
};

} // namespace yondel
