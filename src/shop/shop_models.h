#pragma once
#include "core/common.h"

namespace yondel {

/// What can be bought.
class ShopModel : public Model {
public:
    static ShopModel& Get() { return GetModel<ShopModel>(); }
    /// Asks the server for what it sells.
    static void OpenShop(std::uint32_t shopCode);
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

/// Lotteries and what they gave.
class LotteryModel : public Model {
public:
    static LotteryModel& Get() { return GetModel<LotteryModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

} // namespace yondel
