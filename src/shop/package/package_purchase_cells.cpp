/*
 * Shows one offer of a package with its count picker, and one currency with its total price. The
 * item cell passes each change reported by its picker on to its listeners, and the window answers
 * by locking or unlocking the cells of later steps. The currency cell holds no numbers of its own:
 * it writes them to the cost view and reads them back to compare.
 */
#include "shop/package/package_purchase_cells.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/count_picker.h"
#include "menus/widgets/cost_views.h"
#include "shop/offer_view.h"
#include "shop/shop_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIPackagePurchaseItemCell::Setup(const ShopTabLineUpItemInfo& info)
{
    const ShopTabLineUpItemData& offer = *info.Data;
    shopInfo = info;
    OnCurrentCountChanged.Clear();
    ShowOffer(offer, itemDataIcon, itemNameLabel, itemDescriptionLabel);
    costIcon->Set(OrEmpty(PriceItemOf(offer.priceCode).icon));
    costLabel->SetText(std::to_string(offer.priceCount));
    UIUtility::SetActive(itemCountRoot, KindOf(offer) != enum_item_code_token::packitem);
    itemCountLabel->SetText(OwnedCountText(offer));
    UIUtility::SetActive(detailButton, HasDetailView(offer));
    UIUtility::SetActive(outfitButton, KindOf(offer) == enum_item_code_token::costume);
    SetSliderActive(true);
    countPicker->followsTyping = false; // less of one step of an offer removes all of the next
    // Starts at 1, or at 0 if nothing is left to buy: with 0 remaining, min(0, 1) gives 0 and
    // IsPurchasable is false.
    countPicker->Setup({.most = MaxItemCount()}, std::min(MaxItemCount(), 1u), [this] { OnCurrentCountChanged(); });
}

std::uint32_t UIPackagePurchaseItemCell::CurrentCount() const { return countPicker->Count(); }
void UIPackagePurchaseItemCell::SetCurrentCount(std::uint32_t newCount) { countPicker->SetCount(newCount); }

void UIPackagePurchaseItemCell::SetSliderActive(bool isActive)
{
    countPicker->mayRise = isActive;
    UIUtility::SetActive(inactiveShade, !isActive);
    // The count is touched only if it isn't 0 yet, so locking a cell again changes nothing.
    if (!isActive && CurrentCount() != 0) SetCurrentCount(0);
}

void UIPackagePurchaseItemCell::OnClickDetailButton() { ShopModel::OpenDetailWindow(shopInfo.Data, true); }

void UIPackagePurchaseItemCell::OnClickOutfitButton()
{
    ShopModel::OpenCharacterOutfitView(*shopInfo.Data, WindowManager::GetWindow(WindowIndex::PurchaseItemListWindow));
}

void UIPackagePurchaseCurrencyCell::Setup(std::uint64_t itemCode, std::uint64_t cost)
{
    const IconData& icon = OrEmpty(PriceItemOf(itemCode).icon);
    costView->SetCostIcon(icon);
    costView->SetPossessionIcon(icon);
    // A total above INT64_MAX would turn negative in the cast, and IsPurchasable would then take
    // it for payable.
    costView->SetCostNum(static_cast<std::int64_t>(std::min<std::uint64_t>(cost, INT64_MAX)));
    costView->SetPossessionNum(ItemInventoryModel::Get().GetPossessionCount(itemCode));
}

// Compares the numbers last given to the view, so Setup must have run first.
bool UIPackagePurchaseCurrencyCell::IsPurchasable() const { return costView->PossessionNum >= costView->CostNum; }

} // namespace yondel
