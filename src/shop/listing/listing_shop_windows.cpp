/*
 * Fills the salesman's shop window from ShopModel and carries a purchase from the tapped cell
 * through the confirmation dialog to the request and its result. SetUp writes the fixed texts and
 * starts the countdown, while ShowItems builds the list and runs again when the countdown ends or
 * something has been bought. The shop is read from the model again at these moments, so the list
 * follows the model and not the state at opening. The second window only leads on to the lottery
 * or to this shop.
 */
#include "shop/listing/listing_shop_windows.h"

#include "core/game_time.h"
#include "shop/purchase_outcome.h"
#include "shop/shop_model.h"
#include "shop/ui_purchase_confirm_dialog.h"
#include "shop/ui_shop_item_cell.h"
#include "ui/motion/running_numbers.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/figures/listing_shop_object_data.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

void UIListingShopWindow::OpenWindow() { WindowManager::CreateAndOpen<&UIListingShopWindow::SetUp>(); }

void UIListingShopWindow::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen(
        {WindowIndex::FieldMenu, {WindowIndex::GameMenu, GameMenuTemporarilyHideInfo::CloseCurrencyMenuDisplayStatus},
            WindowIndex::CharacterWindow});
}

void UIListingShopWindow::SetUp()
{
    const ShopModel& shop = ShopModel::Get();
    const ListingShopData& data = OrEmpty(shop.OpendShopData());
    titleLabel->SetText(UITextAnalysis::Analysis(data.name));
    descriptionLabel->SetText(UITextAnalysis::Analysis(data.description));
    limitTimeLabel->SetText(
        Calendar(UnixTime::Convert(shop.ListingShopClosedAt()), Zone::Local).Text(TextOf("DIC_SHOP_CLOSED_AT_FORMAT")));
    remainingTime->OnExpired = [this] { ShowItems(); };
    remainingTime->Set(shop.ListingShopClosedAt());
    itemCells.Clear();
    ShowItems();
}

void UIListingShopWindow::ShowItems()
{
    const auto& listing = ShopModel::Get().listingShopInfo;
    // The closing time itself counts as closed: with ClosedAt 1000 the list is filled at 999 and
    // empty at 1000. The null test comes first because the comparison reads through listing.
    const bool isOpen = listing && GameTime::UnixTimeNow() < listing->ClosedAt;
    LineUp offers = isOpen ? SortedForList(listing->LineUpList) : LineUp();
    // Must come before the empty check, so that a line-up with only hidden offers shows
    // itemEmptyObj.
    std::erase_if(offers, std::not_fn(&ShopTabLineUpItemInfo::IsVisible));
    UIUtility::SetActive(itemEmptyObj, offers.empty());
    itemCells.Refill(tableView, baseShopItemCell, std::move(offers), [this](UIShopItemCell& cell, const auto& info) {
        cell.SetUp(info, {.yondelLevel = UIShopItemCell::OwnYondelLevel()});
        // Copies info, because the callback runs long after the reference passed to this lambda
        // has ended.
        cell.buyItemCallback = [this, info] {
            UIPurchaseConfirmDialog::Ask(
                info, WhileAlive(WhileOpen(), [this, info](std::uint32_t count) { BuyItem(*info.Data, count); }));
        };
    });
}

void UIListingShopWindow::BuyItem(const ShopTabLineUpItemData& offer, std::uint32_t count)
{
    ShopModel& shop = ShopModel::Get();
    // The model may have dropped the shop while the dialog was open, and the request needs its
    // Code.
    if (!shop.listingShopInfo) return;
    shop.RequestBuyListingShopItem(shop.listingShopInfo->Code, offer.shopItemCode, count,
        WhileAlive(WhileOpen(), [this](const ShopModel::Result& result) {
            const auto bought = BoughtOffer(result, object);
            // Without a bought offer there is no message, and the list stays as it is.
            if (!bought) return;
            TellPurchase(*bought, result.shopitem.count);
            ShowItems();
        }));
}

void UIRazuzShopWindow::OnClickGacha()
{
    ListingShopObjectData::OpenLotteryWindow();
    // Closes only if the lottery facility is installed; otherwise this choice stays open.
    if (YondelFacilityInstallModel::Get().IsLotteryFacility()) Close();
}

void UIRazuzShopWindow::OnClickListingShop()
{
    UIListingShopWindow::OpenWindow();
    Close();
}

} // namespace yondel
