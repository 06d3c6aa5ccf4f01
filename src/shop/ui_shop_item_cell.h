#pragma once
#include "shop/shop_tab_line_up_item_info.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/date_time.h"

namespace yondel {

/// One offer of a shop, with a button to buy it, or with a check box to add it to a package.
class UIShopItemCell : public UIView {
public:
    struct Look {
        std::uint32_t yondelLevel = 1, guildAuthLevel = 0; // the player's levels
        bool showRecommendedNavigationEffect = false;
        bool isPackagePurchaseMode = false;
        std::size_t cellIndex = 0; // position in the package, from 1; 0 if not in it
    };
    /// Removes both callbacks, so set them afterwards.
    void SetUp(const ShopTabLineUpItemInfo& info, const Look& look);
    /// The player's yondel level, which offers may require; 1 without a yondel.
    static std::uint32_t OwnYondelLevel();

    std::function<void()> buyItemCallback;
    std::function<void(bool isSelected)> clickItemCallback;

    ShopTabLineUpItemInfo CurrentInfo;
    Row<ShopTabLineUpItemData> CurrentItemData() const { return CurrentInfo.Data; }
    bool SoldOut() const { return CurrentInfo.IsSoldOut(); }
    UIItemDataIcon& ItemDataIcon() const { return *itemIcon; }
    UIButton* GetBuyItemButton() const { return buyItemButton.Get(); }

    void OnPurchaseConfirmDialogOpen();
    void OnClickBuyItem();
    void OnClickDetail();
    void OnSelectToggleChange();
    void OnUpdate() override;

private:
    void OnAppear() override;
    void ShowPrice();
    void ShowState(const Look& look);
    void ShowRemainingTime();
    void UpdateBadgeStatus();

    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, descriptionLabel{"descriptionLabel"}, costLabel{"costLabel"},
        accountLevelLabel{"accountLevelLabel"}, remainingCountLabel{"remainingCountLabel"},
        discountLabel{"discountLabel"}, remainingTimeLabel{"remainingTimeLabel"}, cellIndexLabel{"cellIndexLabel"};
    Field<Ref<UIIcon>> costIcon{"costIcon"};
    Field<Ref<UIButton>> buyItemButton{"buyItemButton"}, detailButton{"detailButton"};
    Field<Ref<UIToggle>> selectToggle{"selectToggle"};
    Field<Ref<SceneObject>> filterSprite{"filterSprite"}, lockedFilter{"LockedFilter"}, newMark{"newMark"},
        recommendedMark{"recommendedMark"}, recommendedNavigation{"recommendedNavigation"},
        remainingCountRoot{"remainingCountRoot"}, discountRoot{"discountRoot"}, soldOutMark{"soldOutMark"},
        alreadyHaveMark{"alreadyHaveMark"};
    Field<Ref<UIStringBadgeController>> badgeController{"badgeController"};
    Handlers<&UIShopItemCell::OnClickBuyItem, &UIShopItemCell::OnClickDetail, &UIShopItemCell::OnSelectToggleChange>
        handlers;

    bool isLocked = false, isPurchasable = false, isAvailableItemPayment = true;
    std::optional<DateTime> endDate; // set while the remaining time is shown
    float elapsedTime = 0;
};

} // namespace yondel
