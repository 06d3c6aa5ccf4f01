#pragma once
#include "items/inventory/item_inventory_model.h"
#include "modes/shared/phase_timer.h"
#include "shop/lottery/lottery_info.h"
#include "shop/lottery/lottery_pages.h"
#include "ui/window/field_window.h"
#include "ui/window/with_sounds.h"

namespace yondel {

class UILotteryOpenButtons;
class UILotteryPickupView;
class UILotteryProductCell;
class UILotteryResult;
class UILotteryTwoStep;

/// One of the banners of a lottery.
class UILotteryBanner : public YondelBehaviour {
public:
    void SetUp(const IconData& picture);

private:
    Field<Ref<UIIcon>> bannerImage{"bannerImage"};
};

/// The window of the yondel's lottery facility.
class UILotteryWindow : public WithSounds<FieldWindow> {
public:
    /// `openLotteryCode`: the lottery that is selected first.
    static void OpenYondelLotteryWindow(bool isOpenedFromDialog = false, std::uint64_t openLotteryCode = 0);
    void SetUp(LOTTERY_CATEGORY initCategory, std::uint64_t lotteryCode);

    // Used by the tutorial.
    Event<UILotteryResult&> OnCreateWindow;
    /// Ends when the lotteries have arrived or the window has closed.
    Routine LoadCheckItemCell();
    UILotteryProductCell* GetLotteryItemCell(std::uint64_t lotteryCode) const;
    /// -1 if no entry starts with this lottery.
    int GetItemCellIndex(std::uint64_t lotteryCode) const;
    UIButton* GetBuyButton() const;
    /// Offers a draw from the first lottery of the selected entry, for stones.
    void OnTapBuyButton();

    void OnClickAddStone();
    void OnTapProductContentsButton();
    void OnTapWebviewDetailButton();
    void Close() override;

private:
    struct CurrencyObjectInfo : Record {
        Field<int> currencyType{"currencyType"}; // one of ItemInventoryModel::CurrencyType
        Field<Ref<UIIcon>> countIcon{"countIcon"};
        Field<Ref<UILabel>> countLabel{"countLabel"};
    };

    void OnAppear() override;
    void SetUpCurrecyData();
    void ReSetupLotterryTop();
    void UpdateLotteryTopUIStatus(bool isShown);
    void ShowItems();
    void FollowSales(const std::vector<LotteryInfo>& packs);
    std::size_t FirstChoice();
    void UpdateLotteryProductCategoryInfo(std::size_t productIndex);
    void ShowSimpleProduct(const LotteryProductCategory& product);
    /// None if the list is empty.
    const LotteryProductCategory* CurrentProduct() const;
    void OpenPurchaseConfirmWindow(const LotteryInfo& info);
    void OnBuyResult(UILotteryResult& result);

    Field<std::vector<CurrencyObjectInfo>> currencyInfoList{"currencyInfoList"};
    Field<Ref<UITable>> products{"products"};
    Field<Template<UILotteryProductCell>> uiProductCell{"uiProductCell"};
    Field<Ref<SceneObject>> simpleLotteryObjectRoot{"simpleLotteryObjectRoot"}, noLotteryObject{"noLotteryObject"};
    Field<Ref<UILotteryTwoStep>> uiLotteryTwoStep{"uiLotteryTwoStep"};
    Field<Ref<ScrollPageController>> bannerPager{"bannerPager"};
    Field<Ref<UIGrid>> bannerGrid{"bannerGrid"};
    Field<Template<UILotteryBanner>> bannerTemplate{"bannerTemplate"};
    Field<Ref<UILotteryPickupView>> pickupView{"pickupView"};
    Field<Ref<UILotteryOpenButtons>> openButtons{"openButtons"};
    Field<Ref<UILabel>> headingLabel{"headingLabel"}, stepUpCountLabel{"stepUpCountLabel"};
    using Window = UILotteryWindow;
    Handlers<&Window::OnClickAddStone, &Window::OnTapProductContentsButton, &Window::OnTapWebviewDetailButton> handlers;

    CellList<UILotteryProductCell> productsList;
    PageList<UILotteryBanner> banners;
    std::optional<LOTTERY_CATEGORY> currentLotteryCategory; // none while the window is closed
    std::vector<LotteryProductCategory> lotteryProducts;
    std::size_t currentProductIndex = 0;
    std::uint64_t openLotteryCode = 0, buyedLotteryCode = 0;
    PhaseTimer saleEnd;
    bool hasPacks = false, showsTop = true;
};

} // namespace yondel
