#pragma once
#include "protocol/items_forward.h"
#include "protocol/structs.h"
#include "yondel/facilities/figures/floor_figure.h"
#include "yondel/facilities/model_loads.h"

namespace yondel {

class UIYondelFacilityEdit;

/// The merchant who walks about the floors while there is an offer.
class ListingShopObjectData : public StrollingFigure {
public:
    enum ShopTypeBit : unsigned { ListingShop = 1, FlagGacha = 2, FlagShopItem = 4, Max = 8 };
    explicit ListingShopObjectData(UIYondelFacilityEdit& editor);

    /// Determines all offers anew. For two of them the server has to be asked.
    /// `onLineUp` receives the shop's answer, and has to pass it to OnResponsePreparationShop.
    void RequestOffers(std::function<void(const A2C_response_open_shop&)> onLineUp);
    /// The server may send the merchant's shop after the player has entered the yondel.
    void OnListingShop();
    void OnResponsePreparationLotteryPacks(const A2C_response_preparation_lottery_packs& reply);
    void OnResponsePreparationShop(const A2C_response_open_shop& reply);
    /// Loads the merchant, unless already there or without an offer.
    void NeedModel();

    bool IsActiveType(ShopTypeBit bit) const { return (shopBit & bit) != 0; }
    bool IsSetTypeComplete() const { return decided == Max - 1; }
    Row<LotteryData> FlagGachaData;
    preparation_lottery_pack LotteryPackData;
    Row<ShopTabLineUpItemData> FlagShopItemData;
    std::uint32_t FlagShopTabCategory = 0;

    /// Opens the window of the merchant's offer.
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
