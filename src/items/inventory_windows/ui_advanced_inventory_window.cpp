/*
 * Runs the inventory window that shows a list of items beside the details of one of them, and lets
 * the player tick items to sell many at once. A new list first settles which item is active, then
 * fills the cells, which compare themselves with it. A click makes its entry the active one and
 * refreshes the cells. In sell-many mode it also ticks the entry and passes the change on to the
 * sale window, whose closing ends the mode.
 */
#include "items/inventory_windows/ui_advanced_inventory_window.h"

#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/anima_accessories/accessories/ui_accessory_detail_window.h"
#include "items/anima_accessories/accessories/ui_accessory_synthesis_window.h"
#include "items/anima_accessories/accessory_inventory_info.h"
#include "items/anima_accessories/anima/ui_anima_detail_window.h"
#include "items/anima_accessories/anima_inventory_info.h"
#include "items/equipment/equipment_inventory_info.h"
#include "items/equipment/ui_equipment_detail_window.h"
#include "items/inventory/item_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/cells/ui_advanced_inventory_item_cell.h"
#include "items/inventory_windows/details/ui_material_detail_window.h"
#include "items/inventory_windows/inventory_entry.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "menus/game_menu/yondel_detail_windows.h"
#include "shop/item_use/ui_sell_many_window.h"
#include "ui/widgets.h"
#include "ui/window/window_base.h"
#include "ui/window/window_manager.h"
#include "yondel/parts/windows/ui_yondel_parts_detail_window.h"
#include "yondel/parts/yondel_inventory_info.h"

#include <algorithm>

namespace yondel {
namespace {

bool IsSoldInMany(const InventoryEntry& entry)
{
    return entry.As<StackItemInventoryInfo>() || entry.As<EquipmentInventoryInfo>();
}

} // namespace

UIAdvancedInventoryWindow::UIAdvancedInventoryWindow() = default;

void UIAdvancedInventoryWindow::OnAppear()
{
    // The mode is reset on each appearance, so no ticks are left from an earlier one.
    UIInventoryWindowBase::OnAppear();
    ItemInventoryModel::Get().UpdateAllYondelEquipmentStatuses();
    SetSellManyMode(false);
}

void UIAdvancedInventoryWindow::ShowEntries(InventoryTabType tab, InventoryEntries entries, bool fromStart)
{
    // This must come before the cells are filled: they mark the active item, and the entries are
    // moved away below.
    ShowDetail(FirstToShow(tab, entries, fromStart));
    const auto setUp = std::bind_front(&UIAdvancedInventoryWindow::SetUpCell, this);
    if (fromStart)
        cells.Fill(tableView, inventoryCell, std::move(entries), setUp);
    else
        cells.Refill(tableView, inventoryCell, std::move(entries), setUp);
}

InventoryEntry UIAdvancedInventoryWindow::FirstToShow(
    InventoryTabType tab, const InventoryEntries& entries, bool isAnotherList) const
{
    const bool isAccessory = tab == InventoryTabType::Accessory;
    // During a synthesis no item is chosen in advance. The empty entry makes ShowDetail hide the
    // detail view.
    if (isAccessory ? AccessorySynthesisModel::Get().IsSynthesisMode : SynthesisModel::Get().IsInventorySynthesisMode)
        return {};
    auto found = entries.end();
    // The accessory tab looks for the active item even in a new list, the others only when the
    // same list is refreshed. If it isn't found, the first entry that isn't disabled is taken, or
    // none if all are.
    if (isAccessory || !isAnotherList)
        found =
            std::ranges::find_if(entries, [this](const InventoryEntry& entry) { return entry.IsSame(activeItemInfo); });
    if (found == entries.end()) found = std::ranges::find_if_not(entries, IsTemporarilyDisabled);
    return found != entries.end() ? *found : InventoryEntry();
}

void UIAdvancedInventoryWindow::SetUpCell(UIAdvancedInventoryItemCell& cell, const InventoryEntry& entry)
{
    // Cells are set up again on each refresh, so the handler is added only once. Otherwise one
    // click could be handled several times.
    if (cell.OnClickAction.Empty()) cell.OnClickAction.Add<&UIAdvancedInventoryWindow::OnClickCell>(*this);
    if (!isSellManyMode) return cell.Initialize(entry, activeItemInfo, IsTemporarilyDisabled(entry));
    cell.InitializeForSellMany(entry);
    if (!IsSoldInMany(entry)) cell.ShowDisableSellLabel(true);
    // A ticked cell shows its place in the order of ticking, counted from 1. After the first of
    // three ticks is removed, the other two become 1 and 2.
    if (const auto ticked = std::ranges::find(selectingItemCodeList, entry.Code());
        ticked != selectingItemCodeList.end())
        cell.SetSelectNum(static_cast<int>(ticked - selectingItemCodeList.begin()) + 1);
}

void UIAdvancedInventoryWindow::OnClickCell(const InventoryEntry& entry)
{
    ShowDetail(entry);
    // The tick must change before the refresh, which renumbers the cells.
    if (isSellManyMode) ToggleTick(entry.Code());
    RefreshCells();
}

void UIAdvancedInventoryWindow::FocusItem(std::uint64_t itemCode)
{
    const InventoryEntries& entries = cells.Entries();
    const auto found = std::ranges::find(entries, itemCode, &InventoryEntry::Code);
    // An item that isn't in the current list leaves the details and the scroll position as they
    // are.
    if (found == entries.end()) return;
    ShowDetail(*found);
    tableView->FocusScrollPosition(itemsScroll.Get(), static_cast<int>(found - entries.begin()));
    RefreshCells();
}

/// Creates the view when it is first needed, and hides the one shown before.
template <class View> View& UIAdvancedInventoryWindow::ShowView(const Template<View>& from)
{
    View* view = tabArea->FirstBelow<View>(true);
    if (!view) view = &from.Make(&tabArea->transform);
    // The new view is stored before the old one is hidden, so the next line already acts on the
    // new one. If the view is the same, nothing is hidden.
    if (shownView != &view->object) UIUtility::SetActive(std::exchange(shownView, &view->object), false);
    shownView->SetActive(true);
    return *view;
}

void UIAdvancedInventoryWindow::ShowDetail(const InventoryEntry& entry)
{
    // The active item changes even if no view fits the entry. In that case, as with an empty
    // entry, the last view is hidden but remembered, and ShowView can turn it on again.
    activeItemInfo = entry;
    if (const auto item = entry.As<StackItemInventoryInfo>()) return ShowView(materialDetail).SetupByStackItemId(item);
    if (const auto equipment = entry.As<EquipmentInventoryInfo>())
        return ShowView(equipmentDetail).Initialize(equipment);
    if (const auto anima = entry.As<AnimaInventoryInfo>()) return ShowView(animaDetail).Setup(anima);
    if (const auto accessory = entry.As<AccessoryInventoryInfo>()) return ShowAccessoryDetail(accessory);
    if (entry.As<OtherItemInventoryInfo>()) return ShowView(facilityDetail).Initialize(entry);
    if (const auto part = entry.As<YondelPartsInventoryInfo>()) return ShowView(partsDetail).Initialize(part);
    if (entry.As<YondelBodyInventoryInfo>()) return ShowView(bodyDetail).Initialize(entry);
    if (entry.As<YondelCoverInventoryInfo>()) return ShowView(coverDetail).Initialize(entry);
    UIUtility::SetActive(shownView, false);
}

void UIAdvancedInventoryWindow::ShowAccessoryDetail(const Shared<AccessoryInventoryInfo>& accessory)
{
    UIAccessoryDetailWindow& view = ShowView(accessoryDetail);
    view.OnFavoriteCompleted = [this] { UpdateCurrentTabDisplay(false); };
    // The callbacks hold their own copy of the shared pointer, because the parameter is a
    // reference that may be gone when a button is pressed.
    view.Setup(
        accessory, [=, this] { OpenAccessoryComposition(accessory); },
        [=, this] { OpenAccessoryEnhancement(accessory); }, [=, this] { OpenAccessorySynthesis(accessory); });
}

void UIAdvancedInventoryWindow::OpenAccessorySynthesis(const Shared<AccessoryInventoryInfo>& accessory)
{
    const auto setUp = [this, accessory](UIAccessorySynthesisWindow& window) {
        window.Setup(accessory);
        window.ActionOnClose.SetOnly(*this, [this](WindowBase&) {
            // The tabs are updated first, so that the display is refreshed after the synthesis
            // model has changed them.
            AccessorySynthesisModel::Get().UpdateInventoryTabs(*this);
            UpdateCurrentTabDisplay(false);
        });
    };
    WindowManager::CreateAndOpen<UIAccessorySynthesisWindow>(WhileAlive(*this, setUp), ThisWindowIndex);
}

void UIAdvancedInventoryWindow::OpenSellManyWindow(bool changeWindowOnClose)
{
    // The order matters: if a sale window is open, the call closes it and stops there, so the same
    // button turns the mode on and off. Whether selling is supported is only asked before opening.
    if (IsSwitchingMode() || CloseSellManyWindow() || !CheckSellManySupported()) return;
    WindowManager::CreateAndOpen<UISellManyWindow>(
        WhileAlive(*this, [=, this](UISellManyWindow& window) { OnSellManyOpened(window, changeWindowOnClose); }));
}

void UIAdvancedInventoryWindow::OnSellManyOpened(UISellManyWindow& window, bool changeWindowOnClose)
{
    // The inventory may have been closed before the sale window was ready. The sale window then
    // closes at once and the mode is never turned on.
    if (!IsOpen()) return window.Close();
    sellManyWindow = &window;
    window.Setup(*this);
    SetSellManyMode(true);
    // The pointer is cleared and the mode ended before the switch to the other window, so that the
    // switch finds no sale under way.
    window.ActionOnClose.SetOnly(*this, [this, changeWindowOnClose](WindowBase&) {
        sellManyWindow = nullptr;
        SetSellManyMode(false);
        if (changeWindowOnClose) SwitchDisplayMode();
    });
}

bool UIAdvancedInventoryWindow::CloseSellManyWindow()
{
    if (!sellManyWindow || !sellManyWindow->IsOpen()) return false;
    // The close handler sets sellManyWindow to null, so the pointer must not be used after this
    // call.
    sellManyWindow->Close();
    return true;
}

void UIAdvancedInventoryWindow::SetSellManyMode(bool isOn)
{
    // The flag must be set before the cells are refreshed at the end, since SetUpCell chooses the
    // look of a cell by it.
    isSellManyMode = isOn;
    SetTextKey(sellManyButtonLabel, isOn ? "PACKAGESELL_RETURN" : "PACKAGESELL_MAINBUTTUN");
    UIUtility::SetActive(inventoryRightArea, !isOn);
    ManuallyDeselectAll();
}

void UIAdvancedInventoryWindow::ToggleTick(std::uint64_t itemCode)
{
    // Needs an open sale window, which sell-many mode provides. Unticking comes before the check
    // of the maximum, so it still works when the list is full, while a further tick is ignored.
    if (std::erase(selectingItemCodeList, itemCode) != 0) return sellManyWindow->DiscardFromList(itemCode);
    if (std::ssize(selectingItemCodeList) >= GameSettingsHelper::ItemInventorySelectMax) return;
    selectingItemCodeList.push_back(itemCode);
    sellManyWindow->AddToList(itemCode);
}

void UIAdvancedInventoryWindow::ManuallyDeselectAll()
{
    // Only the ticks of this window are cleared; the sale window isn't told.
    selectingItemCodeList.clear();
    RefreshCells();
}

void UIAdvancedInventoryWindow::OnClickClose()
{
    // While accessories are picked for a synthesis, closing leads back to the synthesis window
    // instead. Synthesis of equipment takes precedence if both modes are on.
    if (!SynthesisModel::Get().IsInventorySynthesisMode && AccessorySynthesisModel::Get().IsSynthesisMode)
        return WindowManager::CreateAndOpen<UIAccessorySynthesisWindow>(
            [](auto&) { AccessorySynthesisModel::Get().Refresh(); });
    // Closing the sale list may switch back to the standard window.
    CloseSellManyWindow();
    if (IsOpen() && !IsSwitchingMode()) UIInventoryWindowBase::OnClickClose();
}

void UIAdvancedInventoryWindow::Close()
{
    // The sale list must not stay open alone. Its close handler is removed first, since that would switch windows.
    if (sellManyWindow) sellManyWindow->ActionOnClose.RemoveAll(*this);
    // Without its handler, closing the sale window doesn't end sell-many mode. OnAppear does that
    // when the inventory is shown again.
    CloseSellManyWindow();
    UIInventoryWindowBase::Close();
}

} // namespace yondel
