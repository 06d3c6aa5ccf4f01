#pragma once
#include "net/hearing.h"
#include "protocol/items_forward.h"
#include "protocol/structs.h"
#include "shop/purchase_wait.h"
#include "shop/shop_tab_line_up_item_info.h"

namespace yondel {

class WindowBase;

/// The offers of the travelling salesman, who comes for a limited time.
struct ListingShopInfo {
    std::uint32_t Code = 0;
    std::uint64_t ClosedAt = 0; // Unix seconds
    LineUp LineUpList;

    std::uint64_t ClosedAtMillisec() const { return ClosedAt * 1000; }
    Row<ListingShopData> MasterData() const;
};

/// Requests the offers of shops and buys them. Each callback gets only the answer to its own request. If no answer
/// comes, no callback is called.
class ShopModel : public ListeningModel {
public:
    static ShopModel& Get() { return GetModel<ShopModel>(); }

    using OnLineUp = std::function<void(const A2C_response_open_shop&)>;
    /// All requests for a shop's offers must go through this method or the next one.
    void RequestOpenShop(std::uint32_t shopCode, OnLineUp onAnswer = {});
    /// The same for routines.
    static RoutineOf<std::optional<A2C_response_open_shop>> AwaitLineUp(std::uint32_t shopCode);
    /// Requests the offers again, but only if another shop was requested since.
    void SyncShop(std::uint32_t shopCode, OnLineUp onAnswer);
    std::uint32_t CurrentShopCode = 0;

    using Result = shopbuylineupitem_result_struct;
    using OnBought = std::function<void(const Result&)>;
    using OnPackageBought = std::function<void(const std::vector<Result>&)>;
    void BuyItem(std::uint32_t shopCode, std::uint32_t shopItemCode, std::uint32_t count, OnBought onAnswer);
    void PackagePurchaseItems(
        std::uint32_t shopCode, const std::vector<shopbuylineupitem_struct>& itemList, OnPackageBought onAnswer);
    /// Offers for stones or gold can't be part of a package.
    static bool PackagePurchasePaymentValidation(std::uint64_t priceCode);

    // The travelling salesman's shop.
    std::optional<ListingShopInfo> listingShopInfo;
    void RequestIsOpenedListingShop();
    void ClearListingShopCache() { listingShopInfo.reset(); }
    /// Whether the salesman is still there and has something left to sell.
    bool IsOpeningListingShop() const;
    Row<ListingShopData> OpendShopData() const { return listingShopInfo ? listingShopInfo->MasterData() : nullptr; }
    /// When the salesman leaves, in milliseconds; 0 without a salesman.
    std::uint64_t ListingShopClosedAt() const { return listingShopInfo ? listingShopInfo->ClosedAtMillisec() : 0; }
    void RequestBuyListingShopItem(
        std::uint32_t shopCode, std::uint32_t lineUpCode, std::uint32_t count, OnBought onAnswer);

    // "Flag shop items": offers that are announced to the player once.
    /// Whether the shop has a flag shop item that hasn't been announced. With `ignoreAnnounced`, whether it has any at
    /// all.
    static bool HasFlagShopItem(const shop_struct& shop, bool ignoreAnnounced);
    /// Sets `item` to the shop's first flag shop item and `tabCategory` to its tab; changes nothing if there is none.
    /// Here `ignoreAnnounced` skips items that have been announced.
    static void SetFlagShopItemData(
        const shop_struct& shop, Row<ShopTabLineUpItemData>& item, std::uint32_t& tabCategory, bool ignoreAnnounced);

    static void OpenDetailWindow(Row<ShopTabLineUpItemData> item, bool isPurchasable);
    /// Opens the character window, in which the hero tries on the costume. Closes the shop and `window`, which may be
    /// none.
    static void OpenCharacterOutfitView(const ShopTabLineUpItemData& item, WindowBase* window);

private:
    static Routine Ask(std::uint32_t shopCode, OnLineUp onAnswer);
    void Listen() override;
    void OnReceivedResponseBuyShopItems(const A2C_response_buy_shopitems& reply);
    void OnReceivedResponseOpenListingShop(const A2C_response_open_listingshop& reply);
    void OnReceivedResponeceBuyListingShopItem(const A2C_response_buy_listingshop& reply);
    template <class Request> void Buy(const Request& request, std::uint32_t shopItemCode, OnPackageBought onAnswer);
    void AnswerBuyer(const std::vector<Result>& results);

    PurchaseWait purchase;
    OnPackageBought buyer;
};

} // namespace yondel
