#pragma once
#include "modes/shared/phase_timer.h"
#include "shop/shop_tab_line_up_item_info.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"
#include "ui/window/with_sounds.h"

namespace yondel {

class ItemInventoryInfo;
class UIShopItemCell;

/// Leads to one category of a shop.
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

/// One shop, by categories, which may be spread over pages.
class UIShopWindow : public WithSounds<FieldWindow> {
public:
    /// With `buyShopItemCode`, the code of an item, the player is asked at once whether he buys that.
    static void OpenShopWindow(std::uint32_t shopCode, std::uint32_t initCategory = 0,
        std::optional<std::uint64_t> systemRecommendedItemCode = {}, std::function<void()> onCloseButtonAction = {},
        bool isSkipShowGameMenu = false, std::optional<std::uint64_t> buyShopItemCode = {});
    /// Category 0 is the first that the server names.
    void SetUp(std::uint32_t shopCode, std::uint32_t initCategory,
        std::optional<std::uint64_t> systemRecommendedItemCode, std::function<void()> onCloseButtonAction);
    std::uint32_t ShopCode() const { return shopCode; }
    bool HasOffers() const { return currentShopCategory.has_value(); }
    /// Asks for its offers again when another shop has been opened meanwhile. The answers of other shops never reach
    /// it.
    void SyncShop();
    /// The package is bought. The player goes on in the same tab.
    void EndPackagePurchase();
    /// The offer of this item is pointed at.
    std::optional<std::uint64_t> SystemRecommendedItemCode;

    // For tutorials.
    Event<> onRecvBuyShopItem, onBuyShopItemOkButton;
    /// Ends when the offers have come.
    Routine LoadCheckItemCell();
    UIShopItemCell* GetItemCell(std::uint64_t shopItemCode) const;
    UIShopItemCell* GetShopItemCell(std::uint64_t shopItemCode, bool scrollToTop);
    /// In the list; -1 when it isn't there.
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
    void SetUpCell(UIShopItemCell& cell, const ShopTabLineUpItemInfo& info);

    Routine WaitShowPurchaseConfirmDialog(std::uint64_t itemCode);
    void ShowPurchaseConfirmDialog(const ShopTabLineUpItemInfo& info);
    void BuyItem(const ShopTabLineUpItemData& offer, std::uint32_t count);
    void OnBought(const shopbuylineupitem_result_struct& result);
    Routine HandToEditor(Row<ShopTabLineUpItemData> bought, std::uint32_t count);
    /// From 1; 0 for what isn't picked.
    std::size_t PlaceInPackage(std::uint32_t shopItemCode) const;
    void ToggleMultiSelectItem(const ShopTabLineUpItemInfo& info, bool addToList);
    void RemoveStepupItem(std::uint32_t shopItemCode);
    void SetPackagePurchaseMode(bool isOn);
    void UpdatePackagePurchaseButton();

    Field<Ref<UITable>> tabTable{"tabTable"};
    Field<Template<ShopCategoryTab>> tabTemplate{"tabTemplate"};
    Field<std::vector<Caption>> shopCategoryTabs{"shopCategoryTabs"}; // in the order in which they are listed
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
    std::vector<Tab> shopCategoryItems;               // in the server's order
    std::optional<SHOP_CATEGORY> currentShopCategory; // none until the offers have come
    std::optional<SHOP_CATEGORY> leftCategory;        // where the player was when it closed
    /// What was sold out when the tab came up. What sells out later stays in sight.
    std::set<std::uint32_t> deactivatedItems;
    LineUp selectedLineUpItemList; // in the order of picking
    PhaseTimer saleEnd;
    bool isPackagePurchaseMode = false, isSkipShowGameMenu = false, showsYondelPartsTab = false;
    std::function<void()> onCloseButton;
};

} // namespace yondel
