#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIPurchaseConfirmButtons;

/// Asks whether the player wants to buy a look for the avatar, and buys it.
class UIAvatarPartsPurchaseConfirmDialog : public FieldWindow {
public:
    /// `subIcon` shows the same look for the other gender.
    void SetUp(const ShopTabLineUpItemData& lineUpItem, const std::optional<IconData>& subIcon,
        std::function<void()> onPurchaseSucceeded);
    void OnClickPurchase();

private:
    void OnAppear() override;

    Field<Ref<UIIcon>> itemIcon{"itemIcon"}, anotherItemIcon{"anotherItemIcon"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"};
    Field<Ref<UIPurchaseConfirmButtons>> purchaseConfirmButton{"purchaseConfirmButton"};

    std::uint32_t shopItemCode = 0;
    std::function<void()> OnPurchaseSucceeded;
};

} // namespace yondel
