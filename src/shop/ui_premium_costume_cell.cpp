/*
 * Fills a list cell with a costume's sale state and bonuses, and leads from it to the shop. Setup
 * stores the costume and the ownership first, because the sale and bonus parts read both. The
 * purchase button asks, opens the shop and, once that has closed, runs Setup again on the same
 * costume, so that a purchase made there shows up at once.
 */
#include "shop/ui_premium_costume_cell.h"

#include "characters/menu/ui_character_outfit.h"
#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "shop/offer_view.h"
#include "shop/ui_shop_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIPremiumCostumeCell::Setup(UICharacterOutfit& outfit, const CostumeTableData& costume)
{
    costumeData = &costume;
    Show(outfit, costume, std::string(costume.description));
    SetIsPossenssion(ItemInventoryModel::IsPossenssion(
        enum_item_code_token::costume, costume.flagIndex, static_cast<std::uint32_t>(costume.flagBitCount)));
    SetupSellInfo();
    ShowAbilityLabel();
}

void UIPremiumCostumeCell::SetupSellInfo()
{
    using Display = CustumeNotLinedUpDisplayType;
    const auto offer = ShopTabLineUpItemTableHelper::GetByItemCode(costumeData->ItemCodeForCheckSale());
    // Only a costume that is neither on offer nor owned counts as expired. An owned one therefore
    // stays in the list after its sale has ended, even with SHOULD_NOT_DISPLAY.
    const bool isExpired = !offer && !IsPossenssion();
    const auto display = static_cast<Display>(costumeData->notLinedUpDisplayType);
    object.SetActive(!isExpired || display != Display::SHOULD_NOT_DISPLAY);
    UIUtility::SetActive(sellingStateLabel, isExpired);
    UIUtility::SetLabelText(sellingStateLabel, display == Display::EXPIRED ? TextOf("DIC_COSTUME_EXPIRED_LABEL")
                                               : display == Display::COMING_SOON
                                                   ? TextOf("DIC_COSTUME_COMING_SOON_LABEL")
                                                   : "");
    UIUtility::SetActive(purchaseButton, offer && !IsPossenssion());
    UIUtility::SetActive(sellInfoRoot, static_cast<bool>(offer));
    // Everything below reads the offer. Without one, sellInfoRoot has just been hidden, so the old
    // price and date can stay in their labels.
    if (!offer) return;
    const Calendar lastDay(GameTime::UnixToDate(offer->expiredAt), Zone::Local);
    // An expiredAt of 0 means a sale without an end, so no date is shown.
    UIUtility::SetLabelText(purchaseTimeLimitLabel,
        offer->expiredAt != 0 ? TextOf("DIC_COSTUME_PURCHASE_LIMIT_TIME_LABEL_FORMAT", lastDay.month, lastDay.day)
                              : "");
    UIUtility::SetLabelText(priceLabel, IsPossenssion() ? "---" : std::to_string(offer->priceCount));
    if (currencyIcon) currencyIcon->Set(OrEmpty(PriceItemOf(offer->priceCode).icon));
}

void UIPremiumCostumeCell::ShowAbilityLabel()
{
    constexpr std::size_t conditionSlot = 5;
    const std::vector<std::uint32_t> values = CostumeTableHelper::GetAbility(costumeData);
    // Stops at the shortest of the three lists, so a layout with fewer labels than there are
    // abilities doesn't read past an end. With 6 values and 5 labels, slots 0 to 4 are filled.
    for (std::size_t slot = 0; slot < std::min({values.size(), abilityLabelRoot.size(), abilityLabel.size()}); ++slot) {
        UIUtility::SetActive(abilityLabelRoot[slot], values[slot] != 0);
        abilityLabel[slot]->SetText(
            slot == conditionSlot ? std::string(costumeData->conditionDescription) : std::to_string(values[slot]));
    }
    UIUtility::SetActiveObjects(upArrow, !IsPossenssion()); // marks the bonuses that the hero would gain
    // The description takes the place of the bonuses: it shows only if every value is 0, which an
    // empty list also fulfils.
    UIUtility::SetActive(descriptionLabel, std::ranges::count(values, 0u) == std::ssize(values));
}

void UIPremiumCostumeCell::OnClickSelected() { outfitInfo->OnChangedCostume(*this); }

void UIPremiumCostumeCell::OnClickPurchaseButton()
{
    Ask("DIC_COSTUME_NO_PREMIUM_COSTUME_GO_SHOP_DIALOG_LABEL", WhileAlive(*this, [this] { GoShopping(); }));
}

void UIPremiumCostumeCell::GoShopping()
{
    if (!WindowManager::GetActiveCharacterWindow()) return;
    // Notes the selection before the shop opens, as it is wanted as it was then.
    const auto back = WhileAlive(*this, [this, wasSelected = IsSelected()] { OnBackFromShop(wasSelected); });
    WindowManager::CreateAndOpen<UIShopWindow>([back](UIShopWindow& shop) {
        shop.SetUp(GameSettingsHelper::MenuShopCode, static_cast<std::uint32_t>(SHOP_CATEGORY::MENU), {}, {});
        OnceClosed(shop, back);
    });
}

void UIPremiumCostumeCell::OnBackFromShop(bool wasSelected)
{
    if (!outfitInfo) return;
    // Has to come before the ownership check below, since Setup is what looks the ownership up
    // again.
    Setup(*outfitInfo, *costumeData);
    if (wasSelected) OnClickSelected();
    if (IsPossenssion()) ItemInventoryModel::Get().Refresh();
}

} // namespace yondel
