#pragma once
#include "net/hearing.h"
#include "protocol/forward.h"
#include "shop/lottery/lottery_info.h"
#include "shop/purchase_wait.h"

#include "engine/routine.h"

namespace yondel {

class UILotteryResult;

/// The lotteries that are on offer, and the draws from them.
class LotteryModel : public ListeningModel {
public:
    static LotteryModel& Get() { return GetModel<LotteryModel>(); }

    /// Without a category, all. The answer takes the place of all that was known.
    static void RequestPreparationLotteryPacks(std::optional<LOTTERY_CATEGORY> category = {});
    const std::vector<LotteryInfo>& GetLotteryInfoList(LOTTERY_CATEGORY category) const;
    Event<> OnChangeLotteryCategoryDict;

    struct Purchase {
        LotteryInfo info;
        LOTTERY_CATEGORY category = LOTTERY_CATEGORY::SPECIAL;
        bool isOnceMore = false; // from the result of the draw before
        bool isPaidWithStones = info.IsPaidWithStones();
        std::function<void()> onSent{};
    };
    /// Asks the player, and draws if he agrees and can pay. What he wins is shown whichever windows are open by then.
    static void ConfirmPurchase(Purchase purchase);
    /// The result has begun to show the prizes.
    Event<UILotteryResult&> OnBuyResult;
    /// It was refused or not answered, and the player has been told.
    Event<> OnBuyResultError;
    /// The lottery that was drawn from last.
    std::uint64_t BoughtCode() const { return bought ? bought->info.code : 0; }

    /// The free draw for coming into the game, when it is due. Ends when the player has seen it.
    Routine DrawDailyLottery();
    /// Past what it is showing.
    void StepNextProcess();

    // Lotteries of which the player is told when they come on offer.
    using Packs = std::vector<preparation_lottery_packs>;
    /// The first; unless `isAnnounce` is set, the first of which he hasn't been told.
    static std::optional<preparation_lottery_pack> GetFlagGachaData(const Packs& packs, bool isAnnounce);
    /// Those that he has not seen in the lottery's window yet.
    static std::vector<Row<LotteryData>> GetAllUnconfirmedFlagGachaData(const Packs& packs);
    static void UpdateConfirmedFlagGachaBadge(const std::vector<LotteryInfo>& lotteryInfos);

    /// What tells more of a prize.
    static void OpenDetailInfoWindow(std::uint64_t code);

private:
    void Listen() override;
    void OnResponsePreparationLotteryPacks(const A2C_response_preparation_lottery_packs& reply);
    void RequestBuyLotteryPack(const Purchase& purchase);
    void OnResponseBuyLotteryPack(const A2C_response_buy_lottery_pack& reply);

    std::map<LOTTERY_CATEGORY, std::vector<LotteryInfo>> LotteryCategoryDict;
    std::optional<Purchase> bought;
    PurchaseWait draw;
};

} // namespace yondel
