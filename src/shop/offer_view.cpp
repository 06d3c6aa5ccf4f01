/*
 * Fills the widgets that show an offer and makes the texts for its price and owned count. The
 * functions keep no state and work from the row alone, where the kind of item code decides what
 * differs.
 */
#include "shop/offer_view.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

void ShowOffer(const ShopTabLineUpItemData& offer, const Ref<UIItemDataIcon>& icon, const Ref<UILabel>& name,
    const Ref<UILabel>& description)
{
    if (icon) {
        // Both backgrounds are set each time, so an icon that showed another kind before ends up
        // with just one.
        const bool isAnima = KindOf(offer) == enum_item_code_token::anima;
        icon->ShowAnimaBackground(isAnima);
        icon->ShowBackground(!isAnima);
        icon->Setup(offer);
    }
    UIUtility::SetLabelText(name, std::string(offer.name));
    UIUtility::SetLabelText(description, std::string(offer.description));
}

std::string OwnedCountText(const ShopTabLineUpItemData& offer)
{
    const bool isPack = KindOf(offer) == enum_item_code_token::packitem;
    // A pack skips the inventory and takes the same path as a count of 0, which gives the "empty"
    // text.
    const std::uint32_t owned = isPack ? 0 : ItemInventoryModel::Get().GetPossessionCount(offer.itemCode);
    return owned > 0 ? std::to_string(owned) : TextOf("DIC_INVENTORY_CELL_EMPTY");
}

std::string RealMoneyPriceText(const ShopTabLineUpItemData& offer)
{
    return TextOf("DIC_SHOP_BUY_ITEM_REAL_MONEY") + std::to_string(offer.priceCount);
}

const StackItem& PriceItemOf(std::uint64_t priceCode)
{
    return OrEmpty(StackedItemTableHelper::GetStackItem(priceCode, true));
}

} // namespace yondel
