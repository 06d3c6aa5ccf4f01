/*
 * Carries out purchases in the shop window, singly or as a package. A single purchase goes from
 * the confirmation dialog through BuyItem to OnBought, which updates the buy counts and then
 * either reports the purchase or hands the item to the yondel's editor. In package mode, taps
 * collect offers in selectedLineUpItemList, whose order gives the numbers on the cells; confirming
 * passes the list to another window, and EndPackagePurchase leaves the mode afterwards. Callbacks
 * that may come late are bound to the open window, so they do nothing once it has closed.
 */
#include "core/object_helpers.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "menus/badges/badge_manager.h"
#include "menus/game_menu/ui_game_menu.h"
#include "shop/offer_view.h"
#include "shop/package/ui_purchase_item_list_window.h"
#include "shop/purchase_outcome.h"
#include "shop/shop_model.h"
#include "shop/ui_purchase_confirm_dialog.h"
#include "shop/ui_shop_item_cell.h"
#include "shop/ui_shop_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include <algorithm>

namespace yondel {

// The purchases of UIShopWindow: single offers and packages.

namespace {

namespace Token = enum_item_code_token;

/// A part or facility with this item code that isn't installed on the yondel yet.
Shared<ItemInventoryInfo> FindForYondel(std::uint64_t itemCode)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    for (const auto& part : inventory.FindYondelParts(itemCode))
        if (!inventory.YondelPartsInstalledCheck(*part)) return part;
    // Facilities are compared by serial, since several may share an item code and some of them may
    // already be installed.
    const auto installed = YondelFacilityInstallModel::GetInstalledFacilityList();
    for (const auto& facility : YondelFacilityInstallModel::GetFacilityInventory())
        if (facility->ItemCode == itemCode &&
            std::ranges::count(installed, facility->Serial, &yondel_facility_struct::serial) == 0)
            return facility;
    return nullptr;
}

} // namespace

// Searches the open category, including offers that a filter hides, and takes the first match. If
// the window closed during the wait, there is no category, so nothing is asked.
Routine UIShopWindow::WaitShowPurchaseConfirmDialog(std::uint64_t itemCode)
{
    co_await LoadCheckItemCell();
    for (const ShopTabLineUpItemInfo& offer : GetSortedShopItems())
        if (offer.Data->itemCode == itemCode) co_return ShowPurchaseConfirmDialog(offer);
}

void UIShopWindow::ShowPurchaseConfirmDialog(const ShopTabLineUpItemInfo& info)
{
    // Captures the offer's row, since info is a reference that may not outlive this call.
    const auto confirm = WhileAlive(WhileOpen(), [this, offer = info.Data](std::uint32_t count) {
        const std::function<void()> buy = WhileAlive(WhileOpen(), [=, this] { BuyItem(*offer, count); });
        // Asked just on the parts tab, where the part would go straight to the editor. The
        // purchase still goes ahead if the player agrees.
        if (KindOf(*offer) == Token::yondel_parts && currentShopCategory == SHOP_CATEGORY::YONDEL_PARTS &&
            !ItemInventoryModel::CanEquipParts(offer->itemCode))
            return Ask("DIC_YONDEL_MENU_EQUIP_LIMIT_MESSAGE", buy);
        buy();
    });
    UIPurchaseConfirmDialog::Ask(info, confirm);
    itemCells.ForEachCell(&UIShopItemCell::OnPurchaseConfirmDialogOpen);
}

void UIShopWindow::BuyItem(const ShopTabLineUpItemData& offer, std::uint32_t count)
{
    ShopModel::Get().BuyItem(shopCode, offer.shopItemCode, count,
        WhileAlive(WhileOpen(), [this](const ShopModel::Result& result) { OnBought(result); }));
}

void UIShopWindow::OnBought(const ShopModel::Result& result)
{
    onRecvBuyShopItem();
    const auto bought = BoughtOffer(result, object);
    if (!bought) return AskAnew(); // the offer may no longer be on sale
    // Offers without a limit have no count to keep up to date.
    if (bought->sellLimit != 0) {
        // All categories are searched because offers with the same history code share one count,
        // wherever they are listed.
        for (Tab& tab : shopCategoryItems)
            for (ShopTabLineUpItemInfo& offer : tab.offers)
                // Code 0 means that the offer has no purchase history to share.
                if (offer.Data == bought ||
                    (bought->shopHistoryCode != 0 && offer.Data->shopHistoryCode == bought->shopHistoryCode))
                    offer.BuyCount = result.shopitem.buy_count;
        // deactivatedItems isn't rebuilt here, so an offer that has just sold out stays in view
        // while its next step may appear.
        ShowItems();
    }
    ShowCurrency();
    // The same item bought from another tab is just reported, without opening an editor.
    if ((KindOf(*bought) == Token::yondel_parts && currentShopCategory == SHOP_CATEGORY::YONDEL_PARTS) ||
        (KindOf(*bought) == Token::yondel_facilities && currentShopCategory == SHOP_CATEGORY::YONDEL_FACILITY))
        StartRoutine(HandToEditor(bought, result.shopitem.count));
    else
        TellPurchase(*bought, result.shopitem.count, WhileAlive(*this, [this] { onBuyShopItemOkButton(); }));
}

// Waits until an uninstalled item with this code is in the inventory, then opens the matching
// editor with it. If the time limit passes first, the purchase is reported like any other.
Routine UIShopWindow::HandToEditor(Row<ShopTabLineUpItemData> bought, std::uint32_t count)
{
    const std::uint64_t itemCode = bought->itemCode;
    const bool isFacility = DataUtility::ToCodeToken(itemCode) == Token::yondel_facilities;
    if (isFacility) BadgeManager::CheckYondelFacilityShopData(itemCode);
    // The inventory update may come after the shop's answer.
    if (!co_await WaitAtMost(AwaitedChange::updateTimeLimit, [=] { return FindForYondel(itemCode) != nullptr; }))
        co_return TellPurchase(*bought, count);
    if (isFacility) SetWayBack({}); // the facility editor opens instead
    // The item is looked up again because the wait tells just whether one was found.
    UIGameMenu::Show([isFacility, item = FindForYondel(itemCode), shop = Ref<WindowBase>(this)](UIGameMenu& menu) {
        if (isFacility)
            menu.OpenInterior();
        else
            menu.OpenExterior();
        menu.OpenWithItemInventory(item, shop);
    });
}

void UIShopWindow::OnClickStartPackagePurchaseMode() { SetPackagePurchaseMode(true); }

void UIShopWindow::OnClickCancelPackagePurchaseMode()
{
    // Confirmed first, because leaving the mode discards everything picked.
    Ask("DIC_SHOP_PACKAGEBUY_CANCEL_CONFIRM_MESSAGE",
        {.yes = WhileAlive(WhileOpen(), [this] { SetPackagePurchaseMode(false); }), .commonLayer = true});
}

// Entering and leaving both start with an empty package. It has to be cleared before the list is
// redrawn, since ShownItems lists later steps whose predecessor is picked.
void UIShopWindow::SetPackagePurchaseMode(bool isOn)
{
    isPackagePurchaseMode = isOn;
    selectedLineUpItemList.clear();
    UpdatePackagePurchaseButton();
    // Entering the mode keeps the scroll position; leaving it doesn't.
    ShowItems(isOn);
}

void UIShopWindow::EndPackagePurchase()
{
    // The shop may have been closed by the time the result has been read.
    if (!IsOpen()) return;
    SetPackagePurchaseMode(false);
    AskAnew();
}

void UIShopWindow::UpdatePackagePurchaseButton()
{
    // The start button depends on the open tab, but the mode doesn't: confirm and cancel stay
    // visible on every tab, so a package can span several.
    UIUtility::SetActive(startPackageButton, !isPackagePurchaseMode && OrEmpty(TabRow()).showPackagePurchaseButton);
    UIUtility::SetActiveObjects({confirmPackageButton, cancelPackageButton}, isPackagePurchaseMode);
    UIUtility::SetActive(buyCurrencyButtons, !isPackagePurchaseMode);
}

// With 40 and 17 picked in this order, 17 gives 2. Counting from 1 leaves 0 free for offers that
// aren't picked.
std::size_t UIShopWindow::PlaceInPackage(std::uint32_t shopItemCode) const
{
    const auto found = std::ranges::find(selectedLineUpItemList, shopItemCode, &ShopTabLineUpItemInfo::Code);
    return found != selectedLineUpItemList.end() ? static_cast<std::size_t>(found - selectedLineUpItemList.begin()) + 1
                                                 : 0;
}

void UIShopWindow::ToggleMultiSelectItem(const ShopTabLineUpItemInfo& info, bool addToList)
{
    constexpr GameSetting<std::uint32_t> maxSelectCount{"PACKAGEPURCHASE_SELECT_LIMIT", "30"};
    // Ignores a toggle that reports what the package already holds, so an offer isn't added twice.
    if (addToList == (PlaceInPackage(info.Code()) != 0)) return;
    if (!addToList)
        RemoveStepupItem(info.Code());
    else if (selectedLineUpItemList.size() < std::uint32_t{maxSelectCount})
        selectedLineUpItemList.push_back(info);
    // Redrawn even if the package was full and the pick was refused, so that the cell shows the
    // true state again. The redraw also renumbers the cells and shows or hides later steps.
    ShowItems(true);
}

/// Removes an offer from the package, and also the offer's following steps.
void UIShopWindow::RemoveStepupItem(std::uint32_t shopItemCode)
{
    std::erase_if(selectedLineUpItemList, [=](const auto& offer) { return offer.Code() == shopItemCode; });
    // Iterates over a copy because the recursive call erases from the list itself. With 10, 11
    // following 10 and 12 following 11 picked, removing 10 removes all three.
    for (const ShopTabLineUpItemInfo& offer : LineUp(selectedLineUpItemList))
        if (offer.Data->stepShopCode == shopItemCode) RemoveStepupItem(offer.Code());
}

// An empty package opens nothing. The shop stays in package mode behind the list window, so the
// player can return to the selection.
void UIShopWindow::OnClickConfirmPackagePurchase()
{
    if (!selectedLineUpItemList.empty())
        WindowManager::CreateAndOpen<&UIPurchaseItemListWindow::Setup>(shopCode, selectedLineUpItemList);
}

} // namespace yondel
