#pragma once
#include "masterdata/helpers/data_utility.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// Shows an offer's picture, name and description. Each widget may be none.
void ShowOffer(const ShopTabLineUpItemData& offer, const Ref<UIItemDataIcon>& icon, const Ref<UILabel>& name,
    const Ref<UILabel>& description);
/// How many of the offered item the player has. Packs are opened at once, so nobody owns any.
std::string OwnedCountText(const ShopTabLineUpItemData& offer);
std::string RealMoneyPriceText(const ShopTabLineUpItemData& offer);
/// The item in which a price is paid. For an unknown code, a row that has the code as its name.
const StackItem& PriceItemOf(std::uint64_t priceCode);

inline DataUtility::ItemKind KindOf(const ShopTabLineUpItemData& offer)
{
    return DataUtility::ToCodeToken(offer.itemCode);
}
/// Whether the purchase dialog has a button for the offer's details.
inline bool HasDetailView(const ShopTabLineUpItemData& offer)
{
    return KindOf(offer) == enum_item_code_token::packitem || KindOf(offer) == enum_item_code_token::yondel_parts;
}

} // namespace yondel
