/*
 * Fills the purchase dialog with a lottery's icon and name, its price, and how much of that
 * currency the player owns. The counts are read once, when the dialog is set up.
 */
#include "shop/lottery/lottery_purchase_dialog.h"

#include "items/inventory/item_inventory_model.h"
#include "items/spending/owned_count.h"
#include "masterdata/helpers/item_table_helper.h"
#include "shop/lottery/lottery_info.h"
#include "ui/widgets.h"

namespace yondel {

void LotteryPurchaseDialog::SetUpLotteryPurchase(const LotteryInfo& info, bool isOnceMore)
{
    const LotteryData& lottery = *info.Data;
    productIcon->Set(OrEmpty(lottery.icon));
    productNameLabel->SetText(std::string(lottery.name));

    const IYondelItemData price = ItemTableHelper::GetItemData(lottery.priceCode, true);
    const std::uint32_t owned = ItemInventoryModel::Get().GetPossessionCount(lottery.priceCode);
    costItemIcon->Set(price.Icon);
    ownItemIcon->Set(price.Icon);
    costLabel->SetText(std::to_string(lottery.priceCount));
    // With 99 owned and a price of 100 the cost gets the lack colour. Repeating a draw of a
    // limited lottery gets it too, however much is owned.
    costLabel->SetColor(owned < lottery.priceCount || (isOnceMore && info.HasLimit) ? lackColor : Color(normalColor));
    ownCountLabel->SetText(std::to_string(owned));
    const auto kind = DataUtility::ToCodeToken(lottery.priceCode);
    const bool mayBeBought = kind == enum_item_code_token::stone || kind == enum_item_code_token::gold;
    warningLabel->SetText(mayBeBought ? TextOf("DIC_LOTTERY_PURCHASE_WARNING", price.Name) : "");
}

} // namespace yondel
