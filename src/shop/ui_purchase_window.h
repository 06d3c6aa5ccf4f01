#pragma once
#include "protocol/enums.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"
#include "ui/window/with_sounds.h"

namespace yondel {

enum class PurchaseLineupType { Stone, Gold, Item };

/// On the button of a product: the names of the product in the app stores.
class UIPurchaseCode : public YondelBehaviour {
public:
    Field<std::string> AndroidPurchaseCode{"AndroidPurchaseCode"}, iOSPurchaseCode{"iOSPurchaseCode"};
    void OnClickPurchase();

private:
    Handlers<&UIPurchaseCode::OnClickPurchase> handlers;
};

/// The window for purchases with real money. The layout defines the products and their prices.
class UIPurchaseWindow : public WithSounds<FieldWindow> {
public:
    /// `onCloseButtonAction` is called when the player closes the window.
    static void OpenPurchaseWindow(PurchaseLineupType type, bool isVisibleMenuButton = true,
        std::function<void()> onCloseButtonAction = {}, bool isFromLottery = false);

    // Editions of the game without a store open the Fellary web site in the browser instead.
    /// If the player's account isn't linked to the site, asks to link it.
    static void OrderOnFellarySite(std::function<void()> onCloseButtonAction);
    static void OpenFellarySitePurchaseWindow(std::function<void()> onCloseButtonAction);

    void SetUp(PurchaseLineupType type, std::function<void()> onCloseButtonAction);
    void OnClickStoneDetail();
    void OnClickFundSettlementLaw();
    void OnClickClose() override;

private:
    void OnAppear() override;
    enum_item_code_token::type GetNowLineupItemToke() const;
    void SetUpCurrecyData();
    void SwitchItemRoot(bool isBuyGold);
    void OnResponceUpdatePurchasePoint();

    /// Each object belongs to the region that its name ends with, or to all regions ("All").
    Field<std::vector<Ref<SceneObject>>> stoneRoots{"stoneRoots"}, goldRoots{"goldRoots"};
    Field<std::vector<Ref<UIPurchaseCode>>> products{"products"};
    Field<Ref<UIScrollView>> itemsScroll{"itemsScroll"};
    Field<Ref<UILabel>> stoneCountLabel{"stoneCountLabel"}, goldCountLabel{"goldCountLabel"};
    Handlers<&UIPurchaseWindow::OnClickStoneDetail, &UIPurchaseWindow::OnClickFundSettlementLaw> handlers;

    PurchaseLineupType lineupType = PurchaseLineupType::Stone;
    std::uint64_t shownAmount = 0; // amount of the currency that is on sale
    std::function<void()> onCloseButton;
};

} // namespace yondel
