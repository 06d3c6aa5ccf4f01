/*
 * Shows one offer and takes the player's decision. Offers with a product code go to the store or
 * the web site from here; for the others the dialog only collects a count and hands it to
 * confirmCallback, which does the buying. SetUp chooses between the two by switching the groups of
 * widgets, and OnAppear connects the buttons and the news about purchased currency. Either way
 * ends in Close, which also brings an open shop up to date.
 */
#include "shop/ui_purchase_confirm_dialog.h"

#include "core/platform/platform_configs.h"
#include "field/objects/field_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/count_picker.h"
#include "menus/widgets/ui_purchase_confirm_buttons.h"
#include "shop/money/link_purchase_listener.h"
#include "shop/offer_view.h"
#include "shop/shop_model.h"
#include "shop/ui_purchase_window.h"
#include "shop/ui_shop_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIPurchaseConfirmDialog::Ask(const ShopTabLineUpItemInfo& offer, OnConfirm onConfirm)
{
    // Captures the offer and the callback by value, so that the lambda doesn't depend on the
    // caller's references.
    WindowManager::CreateAndOpen<UIPurchaseConfirmDialog>([=](UIPurchaseConfirmDialog& dialog) {
        dialog.SetUp(*offer.Data, offer.BuyCount, {});
        dialog.confirmCallback = onConfirm;
    });
}

void UIPurchaseConfirmDialog::OnAppear()
{
    HideWhileOpen({WindowIndex::PackItemDetailWindow});
    Hear<&Dialog::OnClickConfirm>(purchaseConfirmButtons->OnSelectedBuyItem);
    Hear<&Dialog::OnClickCancel>(purchaseConfirmButtons->OnSelectedCancel);
    Hear(LinkPurchaseListener::OnUpdatePurchasePoint, [this] {
        // The news can also come from purchases made elsewhere; only one started by this dialog
        // may close it.
        if (awaitsRecount) Close();
    });
}

void UIPurchaseConfirmDialog::SetUp(const ShopTabLineUpItemData& offer, std::uint32_t buyCount,
    std::optional<ItemInventoryModel::CurrencyType> currencyType)
{
    shopData = &offer;
    confirmCallback = nullptr;
    awaitsRecount = false;
    ShowOffer(offer, itemIcon, itemNameLabel, itemDescriptionLabel);
    itemCountLabel->SetText(OwnedCountText(offer));
    UIUtility::SetActive(packItemDetailButton, HasDetailView(offer));
    UIUtility::SetActive(costumeDressRoomButton, KindOf(offer) == enum_item_code_token::costume);

    // The product code alone decides the kind of offer. For real money SetUp ends early and leaves
    // the count picker and the buy buttons as they were, since both are hidden.
    const bool isRealMoney = !offer.productIdAndroid.empty();
    UIUtility::SetActive(objProductBtns, isRealMoney);
    UIUtility::SetActive(objItemCount, !isRealMoney);
    UIUtility::SetActive(purchaseConfirmButtons, !isRealMoney);
    if (isRealMoney) return labelPrice->SetText(RealMoneyPriceText(offer));

    // With 3 left, the picker goes up to 3 and starts at 1. With 0 left it starts at 0, and
    // OnClickConfirm then does nothing. An offer without a limit gets limitlessCount as its
    // maximum.
    const std::uint32_t maxCount = ShopTabLineUpItemInfo{shopData, buyCount}.Remaining().value_or(limitlessCount);
    purchaseConfirmButtons->Setup(offer.priceCode, offer.priceCount, currencyType);
    countPicker->Setup({.most = maxCount}, std::min(maxCount, 1u),
        [this] { purchaseConfirmButtons->UpdateItemTotalCost(countPicker->Count()); });
    UIUtility::SetActive(maxCountButton, maxCount != 1);
}

UIButton* UIPurchaseConfirmDialog::GetConfirmButton() const { return purchaseConfirmButtons->BuyItemButton(); }

void UIPurchaseConfirmDialog::OnClickMaxCount()
{
    const std::int64_t affordable = purchaseConfirmButtons->GetMaxPurchasesCount();
    // A negative count means that the price sets no bound, so the picker's own maximum applies.
    if (affordable < 0)
        countPicker->OnClickMax();
    else
        countPicker->SetCount(affordable);
}

void UIPurchaseConfirmDialog::OnClickConfirm()
{
    if (countPicker->Count() == 0) return;
    // Empties the member before the call, so that a second click, or one from within the callback,
    // can't order again.
    SafeInvoke(std::exchange(confirmCallback, nullptr), countPicker->Count());
    Close();
}

void UIPurchaseConfirmDialog::OnClickProductConfirm()
{
    if (PlatformConfigs::IsPurchaseOnFellarySite)
        return UIPurchaseWindow::OrderOnFellarySite(WhileAlive(WhileOpen(), [this] { Close(); }));
    const auto& store = LinkPurchaseListener::GetInstance();
    if (!store || !store->CanRequestPurchase()) return;
    if (const auto& field = FieldManager::GetInstance()) field->AbortAutopilot();
    // Set before the request, so that news arriving during the call already closes the dialog. The
    // callback below takes it back, and later news then leaves the dialog open.
    awaitsRecount = true;
    store->TryPurchase(
        std::string(shopData->productIdAndroid), WhileAlive(WhileOpen(), [this] { awaitsRecount = false; }));
}

void UIPurchaseConfirmDialog::OnClickDetail()
{
    if (KindOf(*shopData) == enum_item_code_token::packitem)
        WindowManager::SetTemporarilyHideWindow(*this, WindowIndex::PackItemDetailWindow, false);
    ShopModel::OpenDetailWindow(shopData, true);
}

void UIPurchaseConfirmDialog::OnClickDressRoomButton() { ShopModel::OpenCharacterOutfitView(*shopData, this); }

void UIPurchaseConfirmDialog::Close()
{
    // Runs on cancelling too, not just after a purchase. A shop without offers has nothing to sync
    // and is left alone.
    if (auto* shop = WindowManager::GetWindow<UIShopWindow>(); shop && shop->HasOffers()) shop->SyncShop();
    WithSounds::Close();
}

} // namespace yondel
