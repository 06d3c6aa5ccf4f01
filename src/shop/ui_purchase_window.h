#pragma once
#include "protocol/enums.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"
#include "ui/window/with_sounds.h"

namespace yondel {

enum class PurchaseLineupType { Stone, Gold, Item };

/// On the button of a product: its names in the stores.
class UIPurchaseCode : public YondelBehaviour {
public:
    Field<std::string> AndroidPurchaseCode{"AndroidPurchaseCode"}, iOSPurchaseCode{"iOSPurchaseCode"};
    void OnClickPurchase();

private:
    Handlers<&UIPurchaseCode::OnClickPurchase> handlers;
};

/// What is sold for real money. The products and their prices are its layout's.
class UIPurchaseWindow : public WithSounds<FieldWindow> {
public:
    /// The action is called when the player has closed it.
    static void OpenPurchaseWindow(PurchaseLineupType type, bool isVisibleMenuButton = true,
        std::function<void()> onCloseButtonAction = {}, bool isFromLottery = false);

    // Editions without a store sell on the Fellary site, in the browser.
    /// A player whose account isn't linked to the site is asked to link it instead.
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

    /// Each is for the region that its name ends with, or for "All".
    Field<std::vector<Ref<SceneObject>>> stoneRoots{"stoneRoots"}, goldRoots{"goldRoots"};
    Field<std::vector<Ref<UIPurchaseCode>>> products{"products"};
    Field<Ref<UIScrollView>> itemsScroll{"itemsScroll"};
    Field<Ref<UILabel>> stoneCountLabel{"stoneCountLabel"}, goldCountLabel{"goldCountLabel"};
    Handlers<&UIPurchaseWindow::OnClickStoneDetail, &UIPurchaseWindow::OnClickFundSettlementLaw> handlers;

    PurchaseLineupType lineupType = PurchaseLineupType::Stone;
    std::uint64_t shownAmount = 0; // of the currency that is on sale
    std::function<void()> onCloseButton;
};

} // namespace yondel
