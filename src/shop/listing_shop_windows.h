#pragma once
#include "ui/window/window_base.h"
#include "yondel/parts/ui_yondel_object_parts_info.h"

namespace yondel {

class ListingShopObjectData;

/// What the travelling salesman sells.
class UIListingShopWindow : public WindowBase {
public:
    static void OpenWindow();
};

/// Over the salesman: what he offers, and for how long.
class UIYondelFacilityListingShopInfo : public UIYondelObjectPartsInfo {
public:
    void SetData(ListingShopObjectData& data);
    void SetRemainingTime(std::uint64_t closedAt);
};

} // namespace yondel
