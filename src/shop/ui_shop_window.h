#pragma once
#include "modes/shared/phase_timer.h"
#include "protocol/items_forward.h"
#include "shop/shop_tab_line_up_item_info.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"
#include "ui/window/with_sounds.h"

namespace yondel {

class ItemInventoryInfo;
class UIShopItemCell;

/// The tab of one category of a shop.
class ShopCategoryTab : public YondelBehaviour {
public:
    void SetUp(SHOP_CATEGORY newCategory, const std::string& caption, bool isCurrent, std::function<void()> onTap);
    SHOP_CATEGORY category{};
    void OnClickTab() { SafeInvoke(std::function(tapped)); }

private:
    Field<Ref<UILabel>> tabLabel{"tabLabel"};
    Field<Ref<SceneObject>> currentMark{"currentMark"};
    Handlers<&ShopCategoryTab::OnClickTab> handlers;
    std::function<void()> tapped;
};

/// A shop with its categories, which may be spread over several pages.
class UIShopWindow : public WithSounds<FieldWindow> {
public:
    /// `buyShopItemCode` is an item code: the player is asked at once whether to buy that item.
    static void OpenShopWindow(std::uint32_t shopCode, std::uint32_t initCategory = 0,
        std::optional<std::uint64_t> systemRecommendedItemCode = {}, std::function<void()> onCloseButtonAction = {},
        bool isSkipShowGameMenu = false, std::optional<std::uint64_t> buyShopItemCode = {});
    /// `initCategory` 0 stands for the first category that the server sends.
    void SetUp(std::uint32_t shopCode, std::uint32_t initCategory,
        std::optional<std::uint64_t> systemRecommendedItemCode, std::function<void()> onCloseButtonAction);
    std::uint32_t ShopCode() const { return shopCode; }
    bool HasOffers() const { return currentShopCategory.has_value(); }
    /// Requests the offers again if another shop was requested meanwhile.
    void SyncShop();
    /// Called when the player has read the result of a package purchase. Requests the offers again; the same tab stays
    /// open.
    void EndPackagePurchase();
    /// The item whose offer is highlighted.
    std::optional<std::uint64_t> SystemRecommendedItemCode;

    // Used by tutorials.
    Event<> onRecvBuyShopItem, onBuyShopItemOkButton;
    /// Ends when the offers have arrived or the window has closed.
    Routine LoadCheckItemCell();
    UIShopItemCell* GetItemCell(std::uint64_t shopItemCode) const;
    UIShopItemCell* GetShopItemCell(std::uint64_t shopItemCode, bool scrollToTop);
    /// The position in the list; -1 if the offer isn't listed.
    int GetItemCellIndex(std::uint64_t shopItemCode) const;
    ShopCategoryTab* GetShopCategoryTab(SHOP_CATEGORY category) const;
    ShopCategoryTab* GetYondelPartsTab() const { return GetShopCategoryTab(SHOP_CATEGORY::YONDEL_PARTS); }
    void ToggleToYondelPartsTab() { ChangeCategory(SHOP_CATEGORY::YONDEL_PARTS); }
    void ShowYondelPartsTab();

    void OnClickChangePage();
    void OnClickOpenFilterWindow();
    void OnClickBuyCurrency();
    void OnClickBuyGold();
    void OnClickBuyStone();
    void OnClickStartPackagePurchaseMode();
    void OnClickConfirmPackagePurchase();
    void OnClickCancelPackagePurchaseMode();
    void Close() override;

private:
    struct Tab {
        SHOP_CATEGORY category;
        LineUp offers;
    };
    struct Caption : Record {
        Field<int> category{"category"};
        Field<std::string> text{"text"};
    };

    void OnAppear() override;
    void LeadBack();
    std::function<void(const A2C_response_open_shop&)> LineUpTaker();
    void TakeLineUp(const shop_struct& lineup);
    void AskAnew();
    void FollowSales();
    void ShowPage(std::optional<SHOP_CATEGORY> target);
    bool IsOnPage(SHOP_CATEGORY category) const;
    void ShowTabs();
    void ChangeCategory(SHOP_CATEGORY category);
    void ShowCategory(std::optional<SHOP_CATEGORY> category);
    Row<ShopTabLineUpData> TabRow() const;
    void ShowCurrency();
    void ShowFilterButton();
    LineUp GetSortedShopItems() const;
    LineUp ShownItems() const;
    void ShowItems(bool retainScroll = false);
    void ScrollToRecommended();
    void SetUpCell(UIShopItemCell& cell, const ShopTabLineUpItemInfo& info);

    Routine WaitShowPurchaseConfirmDialog(std::uint64_t itemCode);
    void ShowPurchaseConfirmDialog(const ShopTabLineUpItemInfo& info);
    void BuyItem(const ShopTabLineUpItemData& offer, std::uint32_t count);
    void OnBought(const shopbuylineupitem_result_struct& result);
    Routine HandToEditor(Row<ShopTabLineUpItemData> bought, std::uint32_t count);
    /// From 1; 0 if the offer isn't in the package.
    std::size_t PlaceInPackage(std::uint32_t shopItemCode) const;
    void ToggleMultiSelectItem(const ShopTabLineUpItemInfo& info, bool addToList);
    void RemoveStepupItem(std::uint32_t shopItemCode);
    void SetPackagePurchaseMode(bool isOn);
    void UpdatePackagePurchaseButton();

    Field<Ref<UITable>> tabTable{"tabTable"};
    Field<Template<ShopCategoryTab>> tabTemplate{"tabTemplate"};
    // the categories' captions, in the order of the tabs
    Field<std::vector<Caption>> shopCategoryTabs{"shopCategoryTabs"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Ref<UIScrollView>> itemsScroll{"itemsScroll"};
    Field<Template<UIShopItemCell>> baseShopItemCell{"baseShopItemCell"};
    Field<Ref<SceneObject>> itemEmptyObj{"itemEmptyObj"}, changePageButton{"changePageButton"},
        pageNumberRoot{"pageNumberRoot"}, currencyPlusButton{"currencyPlusButton"},
        startPackageButton{"startPackageButton"}, confirmPackageButton{"confirmPackageButton"},
        cancelPackageButton{"cancelPackageButton"}, buyCurrencyButtons{"buyCurrencyButtons"};
    Field<Ref<UILabel>> currentPageLabel{"currentPageLabel"}, maxPageLabel{"maxPageLabel"},
        currencyCountLabel{"currencyCountLabel"}, yondelLevelLabel{"yondelLevelLabel"};
    Field<Ref<UIIcon>> currencyIcon{"currencyIcon"};
    Field<Ref<UIFilterButton>> filterButton{"filterButton"};
    using Shop = UIShopWindow;
    Handlers<&Shop::OnClickChangePage, &Shop::OnClickOpenFilterWindow, &Shop::OnClickBuyCurrency, &Shop::OnClickBuyGold,
        &Shop::OnClickBuyStone, &Shop::OnClickStartPackagePurchaseMode, &Shop::OnClickConfirmPackagePurchase,
        &Shop::OnClickCancelPackagePurchaseMode>
        handlers;

    CellList<ShopCategoryTab> tabs;
    CarouselList<UIShopItemCell, ShopTabLineUpItemInfo> itemCells;
    std::uint32_t shopCode = 0, initCategory = 0, currentPageNumber = 1, maxPageNumber = 1, yondelLevel = 1;
    std::vector<Tab> shopCategoryItems;               // in the order in which the server sends them
    std::optional<SHOP_CATEGORY> currentShopCategory; // none until the offers have arrived
    std::optional<SHOP_CATEGORY> leftCategory;        // the category that was open when the window closed
    /// Offers that were hidden as sold out when the tab was opened or the offers last arrived. Those that sell out
    /// later stay visible.
    std::set<std::uint32_t> deactivatedItems;
    LineUp selectedLineUpItemList; // in the order of selection
    PhaseTimer saleEnd;
    bool isPackagePurchaseMode = false, isSkipShowGameMenu = false, showsYondelPartsTab = false;
    std::function<void()> onCloseButton;
};

} // namespace yondel
