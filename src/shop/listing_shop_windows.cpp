/*
 * Defines the shop window's opening and the overlay's two setters, each as a bare NOT_BUILT_YET()
 * call.
 */
#include "shop/listing_shop_windows.h"

#include "engine/log.h"

namespace yondel {

void UIListingShopWindow::OpenWindow() { NOT_BUILT_YET(); }
void UIYondelFacilityListingShopInfo::SetData(ListingShopObjectData&) { NOT_BUILT_YET(); }
void UIYondelFacilityListingShopInfo::SetRemainingTime(std::uint64_t) { NOT_BUILT_YET(); }

} // namespace yondel
