#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "engine/routine.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

namespace yondel {

/// What can be bought.
class ShopModel : public Model {
public:
    static ShopModel& Get() { return GetModel<ShopModel>(); }
    /// Asks the server for what it sells.
    static void OpenShop(std::uint32_t shopCode);
    Event<const shop_struct&> OnResponcedOpen;
    void BuyItem(std::uint32_t shopCode, std::uint32_t shopItemCode, std::uint32_t count);
    Event<std::uint32_t /*result*/, std::uint32_t /*shopItemCode*/, std::uint32_t /*count*/, std::uint32_t /*buyCount*/>
        OnResponcedBuyItem;
    void OnSetupReceiver();
    void OnRemoveReceiver();
    void RequestIsOpenedListingShop();
    bool IsOpeningListingShop() const;
    bool HasListingShopInfo() const;
    std::uint64_t ListingShopClosedAt = 0;
    static bool HasFlagShopItem(const shop_struct& shop, bool checksAnnounced);
    static void SetFlagShopItemData(
        const shop_struct& shop, Row<ShopTabLineUpItemData>& item, std::uint32_t& tabCategory, bool checksAnnounced);
};

/// Lotteries and what they gave.
class LotteryModel : public Model {
public:
    static LotteryModel& Get() { return GetModel<LotteryModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    Routine DrawDailyLottery();
    /// Past the window that it is showing.
    void StepNextProcess();
    /// Those on offer that the player has not been shown yet.
    std::vector<Row<LotteryData>> GetAllUnconfirmedFlagGachaData(
        const std::vector<preparation_lottery_packs>& packs) const;
    static std::optional<preparation_lottery_pack> GetFlagGachaData(
        const std::vector<preparation_lottery_packs>& packs, bool isFirst);
};

} // namespace yondel
