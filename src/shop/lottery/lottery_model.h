#pragma once
#include "menus/announcements/news.h"
#include "net/hearing.h"
#include "protocol/items_forward.h"
#include "protocol/structs_forward.h"
#include "shop/lottery/lottery_info.h"
#include "shop/purchase_wait.h"

namespace yondel {

class UILotteryResult;

/// The lotteries on offer, and the draws.
class LotteryModel : public ListeningModel {
public:
    static LotteryModel& Get() { return GetModel<LotteryModel>(); }

    /// Requests all lotteries, or those of one category. The answer replaces all known lotteries.
    static void RequestPreparationLotteryPacks(std::optional<LOTTERY_CATEGORY> category = {});
    const std::vector<LotteryInfo>& GetLotteryInfoList(LOTTERY_CATEGORY category) const;
    Event<> OnChangeLotteryCategoryDict;

    struct Purchase {
        LotteryInfo info;
        LOTTERY_CATEGORY category = LOTTERY_CATEGORY::SPECIAL;
        bool isOnceMore = false; // started from the result window of the last draw
        bool isPaidWithStones = info.IsPaidWithStones();
        std::function<void()> onSent{};
    };
    /// Asks the player and then sends the draw, if the player can pay. When the prizes arrive, the result window opens,
    /// even over other windows.
    static void ConfirmPurchase(Purchase purchase);
    /// Raised when the result window has started to show the prizes.
    Event<UILotteryResult&> OnBuyResult;
    /// Raised when a draw was refused or not answered, after the player was told.
    Event<> OnBuyResultError;
    /// The lottery of the last draw.
    std::uint64_t BoughtCode() const { return bought ? bought->info.code : 0; }

    /// The free daily draw, if it is due. Ends when the player has closed the result.
    Routine DrawDailyLottery();
    /// Skips what the result window is showing, or closes the window if it has shown everything.
    void StepNextProcess();

    // "Flag gachas": lotteries that are announced to the player when they are new.
    using Packs = std::vector<preparation_lottery_packs>;
    /// The first flag gacha that hasn't been announced to the player. With `isAnnounce`, the first one even if it has
    /// been.
    static std::optional<preparation_lottery_pack> GetFlagGachaData(const Packs& packs, bool isAnnounce);
    /// The flag gachas that the player hasn't seen in the lottery window yet.
    static std::vector<Row<LotteryData>> GetAllUnconfirmedFlagGachaData(const Packs& packs);
    static void UpdateConfirmedFlagGachaBadge(const std::vector<LotteryInfo>& lotteryInfos);

    /// Opens the details of a prize.
    static void OpenDetailInfoWindow(std::uint64_t code);

private:
    void Listen() override;
    void OnResponsePreparationLotteryPacks(const A2C_response_preparation_lottery_packs& reply);
    void RequestBuyLotteryPack(const Purchase& purchase);
    void OnResponseBuyLotteryPack(const A2C_response_buy_lottery_pack& reply);

    std::map<LOTTERY_CATEGORY, std::vector<LotteryInfo>> LotteryCategoryDict;
    std::optional<Purchase> bought;
    PurchaseWait draw;
    News<A2C_response_get_login_bonus> dailyPrizes;
};

} // namespace yondel
