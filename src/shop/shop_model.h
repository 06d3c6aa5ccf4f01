#pragma once
#include "net/hearing.h"
#include "protocol/forward.h"
#include "protocol/structs.h"
#include "shop/purchase_wait.h"
#include "shop/shop_tab_line_up_item_info.h"

#include "engine/date_time.h"

#include <deque>

namespace yondel {

class WindowBase;

/// What the travelling salesman has on offer, for a time.
struct ListingShopInfo {
    std::uint32_t Code = 0;
    std::uint64_t ClosedAt = 0; // Unix seconds
    LineUp LineUpList;

    std::uint64_t ClosedAtMillisec() const { return ClosedAt * 1000; }
    Row<ListingShopData> MasterData() const;
};

/// What can be bought. The server's answers don't say what they answer, so each goes to the one who has asked for it,
/// and to nobody else. No callback is called when no answer comes.
class ShopModel : public ListeningModel {
public:
    static ShopModel& Get() { return GetModel<ShopModel>(); }

    using OnLineUp = std::function<void(const A2C_response_open_shop&)>;
    /// The only way to ask what a shop sells.
    void RequestOpenShop(std::uint32_t shopCode, OnLineUp onAnswer = {});
    /// The same while the game shows that it waits; none for a refusal, too.
    static RoutineOf<std::optional<shop_struct>> AwaitLineUp(std::uint32_t shopCode);
    /// Only when another shop has been opened since.
    void SyncShop(std::uint32_t shopCode, OnLineUp onAnswer);
    std::uint32_t CurrentShopCode = 0;

    using Result = shopbuylineupitem_result_struct;
    using OnBought = std::function<void(const Result&)>;
    using OnPackageBought = std::function<void(const std::vector<Result>&)>;
    void BuyItem(std::uint32_t shopCode, std::uint32_t shopItemCode, std::uint32_t count, OnBought onAnswer);
    void PackagePurchaseItems(
        std::uint32_t shopCode, const std::vector<shopbuylineupitem_struct>& itemList, OnPackageBought onAnswer);
    /// What is paid in stones or gold can't be part of a package.
    static bool PackagePurchasePaymentValidation(std::uint64_t priceCode);

    // The salesman.
    std::optional<ListingShopInfo> listingShopInfo;
    void RequestIsOpenedListingShop();
    void ClearListingShopCache() { listingShopInfo.reset(); }
    /// He still has something to sell.
    bool IsOpeningListingShop() const;
    Row<ListingShopData> OpendShopData() const { return listingShopInfo ? listingShopInfo->MasterData() : nullptr; }
    /// In milliseconds.
    std::uint64_t ListingShopClosedAt() const { return listingShopInfo ? listingShopInfo->ClosedAtMillisec() : 0; }
    void RequestBuyListingShopItem(
        std::uint32_t shopCode, std::uint32_t lineUpCode, std::uint32_t count, OnBought onAnswer);

    // Offers of which the player is told once.
    /// With `ignoreAnnounced` it doesn't matter whether he has been.
    static bool HasFlagShopItem(const shop_struct& shop, bool ignoreAnnounced);
    /// The first one and its tab; both stay without one. Here `ignoreAnnounced` passes over those that he knows.
    static void SetFlagShopItemData(
        const shop_struct& shop, Row<ShopTabLineUpItemData>& item, std::uint32_t& tabCategory, bool ignoreAnnounced);

    static void OpenDetailWindow(Row<ShopTabLineUpItemData> item, bool isPurchasable);
    /// The hero tries the costume on. The shop and `window`, which may be none, close for that.
    static void OpenCharacterOutfitView(const ShopTabLineUpItemData& item, WindowBase* window);

private:
    void Listen() override;
    void OnReceivedResponceOpenShop(const A2C_response_open_shop& reply);
    void OnReceivedResponseBuyShopItems(const A2C_response_buy_shopitems& reply);
    void OnReceivedResponseOpenListingShop(const A2C_response_open_listingshop& reply);
    void OnReceivedResponeceBuyListingShopItem(const A2C_response_buy_listingshop& reply);
    template <class Request> void Buy(const Request& request, std::uint32_t shopItemCode, OnPackageBought onAnswer);
    void AnswerBuyer(const std::vector<Result>& results);

    struct Asker {
        TimeSpan askedAt;
        OnLineUp onAnswer;
    };
    std::deque<Asker> askers; // the first is answered next
    PurchaseWait purchase;
    OnPackageBought buyer;
};

} // namespace yondel
