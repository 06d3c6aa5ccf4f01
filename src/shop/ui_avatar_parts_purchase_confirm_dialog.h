#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Asks whether the player wants to buy a look for his avatar, and buys it.
class UIAvatarPartsPurchaseConfirmDialog : public WindowBase {
public:
    /// The second icon shows the same look for the other gender.
    void SetUp(const ShopTabLineUpItemData& lineUpItem, const std::optional<IconData>& subIcon,
        std::function<void()> onPurchaseSucceeded);
};

} // namespace yondel
