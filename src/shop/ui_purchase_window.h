#pragma once
#include <functional>

namespace yondel {

enum class PurchaseLineupType { Stone, Gold, Item };

/// What is sold for real money.
class UIPurchaseWindow {
public:
    static void OpenPurchaseWindow(PurchaseLineupType type, bool isVisibleMenuButton,
        std::function<void()> onCloseButtonAction, bool isFromLottery);
};

} // namespace yondel
