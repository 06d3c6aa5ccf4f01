#pragma once
#include "protocol/forward.h"
#include "protocol/structs.h"
#include "yondel/facilities/figures/floor_figure.h"
#include "yondel/facilities/model_loads.h"

namespace yondel {

class UIYondelFacilityEdit;

/// The salesman who walks about the floors while he has an offer.
class ListingShopObjectData : public StrollingFigure {
public:
    enum ShopTypeBit : unsigned { ListingShop = 1, FlagGacha = 2, FlagShopItem = 4, Max = 8 };
    explicit ListingShopObjectData(UIYondelFacilityEdit& editor);

    /// Decides all offers anew; two of them are the server's to tell.
    /// The shop's answer goes to `onLineUp`, for OnResponsePreparationShop.
    void RequestOffers(std::function<void(const A2C_response_open_shop&)> onLineUp);
    /// The salesman's own shop may be told of later than the yondel is entered.
    void OnListingShop();
    void OnResponsePreparationLotteryPacks(const A2C_response_preparation_lottery_packs& reply);
    void OnResponsePreparationShop(const A2C_response_open_shop& reply);
    /// Unless he is there, or has nothing to offer.
    void NeedModel();

    bool IsActiveType(ShopTypeBit bit) const { return (shopBit & bit) != 0; }
    bool IsSetTypeComplete() const { return decided == Max - 1; }
    Row<LotteryData> FlagGachaData;
    preparation_lottery_pack LotteryPackData;
    Row<ShopTabLineUpItemData> FlagShopItemData;
    std::uint32_t FlagShopTabCategory = 0;

    /// The window of his offer.
    void OpenUI();
    static void OpenLotteryWindow();
    void OpenShopWindow() const;

private:
    void SetShopType(ShopTypeBit bit, bool isOffered);
    void UpdatePanel();

    UIYondelFacilityEdit& editor;
    ModelLoads ListingShopModelLoader;
    unsigned shopBit = 0, decided = 0;
};

} // namespace yondel
