#pragma once
#include "masterdata/helpers/data_utility.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// Picture, name and description of an offer; each may be none.
void ShowOffer(const ShopTabLineUpItemData& offer, const Ref<UIItemDataIcon>& icon, const Ref<UILabel>& name,
    const Ref<UILabel>& description);
/// How many of its item the player has. Nobody has a pack, which is opened at once.
std::string OwnedCountText(const ShopTabLineUpItemData& offer);
std::string RealMoneyPriceText(const ShopTabLineUpItemData& offer);
/// Never none: what the master data don't know is named after its code.
const StackItem& PriceItemOf(std::uint64_t priceCode);

inline DataUtility::ItemKind KindOf(const ShopTabLineUpItemData& offer)
{
    return DataUtility::ToCodeToken(offer.itemCode);
}
/// Whether a question about buying it leads to a window that tells more.
inline bool HasDetailView(const ShopTabLineUpItemData& offer)
{
    return KindOf(offer) == enum_item_code_token::packitem || KindOf(offer) == enum_item_code_token::yondel_parts;
}

} // namespace yondel
