#pragma once
#include "core/common.h"
#include "engine/routine.h"

namespace yondel {

/// What can be bought.
class ShopModel : public Model {
public:
    static ShopModel& Get() { return GetModel<ShopModel>(); }
    /// Asks the server for what it sells.
    static void OpenShop(std::uint32_t shopCode);
    void OnSetupReceiver();
    void OnRemoveReceiver();
    void RequestIsOpenedListingShop();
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
};

} // namespace yondel
