/*
 * Shows one shop: requests its offers, sorts them into categories and pages, and lists those of
 * the open category. Opening runs SetUp, which draws an empty shop and sends the request; the
 * reply goes through LineUpTaker to TakeLineUp, then ShowPage picks a category and ShowCategory
 * redraws tabs, currency, filter and list. The methods share shopCategoryItems, the offers as last
 * sent, and currentShopCategory, which is none while nothing can be listed. Refreshes after
 * purchases and at the end of a sale take the same path but stay on the same tab. Close remembers
 * the category left, and LeadBack uses it to choose what opens next.
 */
#include "shop/ui_shop_window.h"

#include "core/game_time.h"
#include "items/filters/inventory_filter_model.h"
#include "items/filters/ui_inventory_filter_window.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "shop/money/link_purchase_listener.h"
#include "shop/offer_view.h"
#include "shop/shop_model.h"
#include "shop/ui_purchase_window.h"
#include "shop/ui_shop_item_cell.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/expected_content.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_manager.h"

#include <algorithm>

namespace yondel {

namespace {

using FilterType = InventoryFilterModel::FilterType;
using enum SHOP_CATEGORY;

/// None for a tab without a filter.
IFilter* FilterOfTab(Row<ShopTabLineUpData> tab)
{
    // The type is checked before the cast, so a tab whose filterType isn't a filter target gets
    // null instead of a lookup with an unsuitable value.
    if (!tab || !InventoryFilterModel::IsFilterTargetType(tab->filterType)) return nullptr;
    return InventoryFilterModel::Get().GetFilterByType(static_cast<FilterType>(tab->filterType));
}

// Decides whether an offer passes the filter of its tab. Tabs with another filter type, or with no
// row, let everything through.
bool ApplyFilter(const ShopTabLineUpItemData& offer, Row<ShopTabLineUpData> tab)
{
    const InventoryFilterModel& filters = InventoryFilterModel::Get();
    const auto equipment = ItemTableHelper::GetItem(offer.itemCode);
    switch (static_cast<FilterType>(OrEmpty(tab).filterType)) {
    case FilterType::PremiumShop:
        return filters.PremiumShop.Passes(equipment);
    // An offer for which GetItem finds nothing stays listed here, whereas the premium filter is
    // handed the empty result and decides for itself.
    case FilterType::EquipmentShop:
        return !equipment || filters.EquipmentShop.Passes(*equipment);
    default:
        return true;
    }
}

} // namespace

void ShopCategoryTab::SetUp(
    SHOP_CATEGORY newCategory, const std::string& caption, bool isCurrent, std::function<void()> onTap)
{
    category = newCategory;
    // A tap can lead through ChangeCategory and ShowTabs back to this assignment while the old
    // callback is still running. That is why OnClickTab calls a copy of it.
    tapped = std::move(onTap);
    tabLabel->SetText(caption);
    UIUtility::SetActive(currentMark, isCurrent);
}

void UIShopWindow::OpenShopWindow(std::uint32_t shopCode, std::uint32_t initCategory,
    std::optional<std::uint64_t> systemRecommendedItemCode, std::function<void()> onCloseButtonAction,
    bool isSkipShowGameMenu, std::optional<std::uint64_t> buyShopItemCode)
{
    // The arguments are captured by value, so the set-up doesn't depend on how long the caller's
    // variables live.
    WindowManager::CreateAndOpen<UIShopWindow>([=](UIShopWindow& shop) {
        shop.SetUp(shopCode, initCategory, systemRecommendedItemCode, onCloseButtonAction);
        // Has to follow SetUp, which resets this flag to false.
        shop.isSkipShowGameMenu = isSkipShowGameMenu;
        // The offers haven't arrived yet at this point, so a routine waits for them before it asks
        // the player.
        if (buyShopItemCode) shop.StartRoutine(shop.WaitShowPurchaseConfirmDialog(*buyShopItemCode));
    });
}

void UIShopWindow::OnAppear()
{
    using Index = WindowIndex;
    BlurWhileOpen();
    HideWhileOpen({Index::FieldMenu, {Index::GameMenu, GameMenuTemporarilyHideInfo::CloseCurrencyMenuDisplayStatus},
        Index::CharacterWindow, {Index::GuildWindow, GuildWindowTemporarilyHideInfo::HideGuildCurrency},
        Index::UserInformation, Index::UserInformationCharacter, Index::DailyBossMenu, Index::TowerMenu,
        Index::WarMenuWindow, Index::ExpandMap, Index::EnigmaMenuWindow, Index::ArenaTopMenu,
        Index::YondelBattleTopMenu, Index::YondelBattleBackGroundMenu});
    WindowManager::Close({Index::YondelWarpWindow, Index::EventWarpWindow});
    onRecvBuyShopItem.Clear();
    onBuyShopItemOkButton.Clear();
    Hear<&UIShopWindow::ShowCurrency>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
    // The server reports a bought costume, and a purchase with real money, only some time after the purchase.
    Hear(UserFlagModel::GetCategory(UserFlagKey::CategoryPremiumCostume).OnUpdateFlags, [this] { ShowItems(true); });
    // A costume flag just redraws the list, but here the offers themselves are requested again and
    // replace the stored ones.
    Hear(LinkPurchaseListener::OnUpdatePurchasePoint, [this] { AskAnew(); });
    Hear(itemsScroll->onDragStarted, [] { SoundManager::OneShotSE(Sound::SEID::Swipe); });
}

// Prepares the window for a shop and discards what an earlier opening left behind. The offers
// arrive later, so everything drawn here is drawn without them.
void UIShopWindow::SetUp(std::uint32_t newShopCode, std::uint32_t newInitCategory,
    std::optional<std::uint64_t> systemRecommendedItemCode, std::function<void()> onCloseButtonAction)
{
    shopCode = newShopCode;
    initCategory = newInitCategory;
    SystemRecommendedItemCode = systemRecommendedItemCode;
    onCloseButton = std::move(onCloseButtonAction);
    SetWayBack([this] { LeadBack(); });
    leftCategory.reset();
    isSkipShowGameMenu = isPackagePurchaseMode = false;
    selectedLineUpItemList.clear();
    shopCategoryItems.clear();
    showsYondelPartsTab =
        !TutorialManager::GetInstance() || TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialYondelExterior);
    // Read once for each set-up; the level label and the cells both use this value until the next
    // one.
    yondelLevel = UIShopItemCell::OwnYondelLevel();
    currentPageNumber = ShopTableHelper::GetPageNumber(shopCode, initCategory);
    maxPageNumber = ShopTableHelper::GetMaxPageNumber(shopCode);
    // With no offers stored, this clears the tabs and the list and sets currentShopCategory to
    // none, so HasOffers stays false until a reply brings a category to show.
    ShowPage(std::nullopt);
    // Has to come after ShowPage, since ShowItems turns this notice on for an empty list.
    UIUtility::SetActive(itemEmptyObj, false); // whether the shop is empty is unknown until the offers arrive
    AskAnew();
}

void UIShopWindow::SyncShop() { ShopModel::Get().SyncShop(shopCode, LineUpTaker()); }

// Makes the handler for a reply. It remembers which shop was asked: if shop 3 was requested and
// the window has since been set up for shop 5, the reply for 3 is dropped. After a failed request
// the offers already listed stay, and the empty notice appears only if there are none.
ShopModel::OnLineUp UIShopWindow::LineUpTaker()
{
    return WhileAlive(WhileOpen(), [this, asked = shopCode](const A2C_response_open_shop& reply) {
        if (asked != shopCode) return;
        if (reply.result == enum_result_state::success) return TakeLineUp(reply.lineup);
        UIUtility::SetActive(itemEmptyObj, itemCells.Entries().empty());
    });
}

// Replaces all stored offers with those of the reply, then redraws. An empty line-up leaves the
// window without a current category.
void UIShopWindow::TakeLineUp(const shop_struct& lineup)
{
    shopCategoryItems.clear();
    for (const shoplineup_struct& sent : lineup.tabs) {
        const auto category = static_cast<SHOP_CATEGORY>(sent.tab_category);
        auto tab = std::ranges::find(shopCategoryItems, category, &Tab::category);
        // Tabs sent with the same category are merged: categories 2, 5, 2 give two entries, the
        // first holding the offers of both tabs sent as 2. The result of insert is assigned
        // because the insertion may invalidate the old iterator.
        if (tab == shopCategoryItems.end()) tab = shopCategoryItems.insert(tab, {category, {}});
        std::ranges::copy(MakeLineUp(sent.items), std::back_inserter(tab->offers));
        if (initCategory == 0) initCategory = sent.tab_category;
    }
    // Offers picked for a package leave it when they are no longer sold in any category; otherwise
    // the player could go on to confirm them.
    std::erase_if(selectedLineUpItemList, [this](const ShopTabLineUpItemInfo& picked) {
        return std::ranges::none_of(shopCategoryItems, [&](const Tab& tab) {
            return std::ranges::count(tab.offers, picked.Code(), &ShopTabLineUpItemInfo::Code) > 0;
        });
    });
    // On a refresh the open category is kept. On the first reply there is none, so initCategory
    // decides, which by now holds the first category sent if it was 0.
    ShowPage(currentShopCategory.value_or(static_cast<SHOP_CATEGORY>(initCategory)));
    FollowSales();
}

// Requests the offers unconditionally, unlike SyncShop, and shows that the window is waiting for
// the reply.
void UIShopWindow::AskAnew()
{
    ShopModel::Get().RequestOpenShop(shopCode, LineUpTaker());
    StartRoutine(ShowWaitFor<A2C_response_open_shop>());
}

/// When the next offer ends, requests the list again: the server may sell something else instead.
void UIShopWindow::FollowSales()
{
    // Finds the earliest end that is still ahead. With now at 1000 and ends at 900, 1500 and 1200,
    // the timer is set for 1200.
    const std::uint32_t now = GameTime::UnixTimeNow();
    std::optional<std::uint32_t> end;
    // The comparison is strict, so an offer that has just ended but is sent once more doesn't set
    // the timer again. An expiredAt of 0 is passed over too.
    for (const Tab& tab : shopCategoryItems)
        for (const ShopTabLineUpItemInfo& offer : tab.offers)
            if (offer.Data->expiredAt > now) end = std::min(offer.Data->expiredAt, end.value_or(UINT32_MAX));
    // Stopped even if no new end was found, or the timer of the previous line-up would still fire.
    saleEnd.Stop();
    // The factor is 64 bits wide because seconds times 1000 would overflow 32 bits.
    if (end) saleEnd.Start(*this, {}, GameTime(*end * 1000ull), PhaseTimer::FullClock, [this] { AskAnew(); });
}

// A category counts as on the page if the shop's table places it there and the server has sent it.
// Either alone isn't enough.
bool UIShopWindow::IsOnPage(SHOP_CATEGORY category) const
{
    const auto row = ShopTableHelper::GetShopTabLineUpData(shopCode, static_cast<std::uint32_t>(category));
    return row && row->pageNumber == currentPageNumber &&
           std::ranges::count(shopCategoryItems, category, &Tab::category);
}

// Opens the target if it is on the current page, otherwise the first category sent that is. The
// page number itself isn't changed here, so a target on another page isn't followed.
void UIShopWindow::ShowPage(std::optional<SHOP_CATEGORY> target)
{
    UIUtility::SetActive(changePageButton, maxPageNumber > 1);
    // With two pages the button alone is enough; the numbers appear from three pages on.
    UIUtility::SetActive(pageNumberRoot, maxPageNumber > 2);
    UIUtility::SetLabelText(currentPageLabel, std::to_string(currentPageNumber));
    UIUtility::SetLabelText(maxPageLabel, std::to_string(maxPageNumber));
    if (target && IsOnPage(*target)) return ShowCategory(target);
    const auto first =
        std::ranges::find_if(shopCategoryItems, [this](const Tab& tab) { return IsOnPage(tab.category); });
    ShowCategory(first != shopCategoryItems.end() ? std::optional(first->category) : std::nullopt);
}

void UIShopWindow::OnClickChangePage()
{
    // Wraps around: with three pages, 3 is followed by 1.
    currentPageNumber = currentPageNumber < maxPageNumber ? currentPageNumber + 1 : 1;
    ShowPage(ShopTableHelper::GetCategoryShowOnChangePage(shopCode, currentPageNumber));
}

// Tabs follow the order of the captions, not that of the server, and a category without a caption
// gets no tab.
void UIShopWindow::ShowTabs()
{
    std::vector<std::pair<SHOP_CATEGORY, std::string>> shown;
    for (const Caption& caption : shopCategoryTabs) {
        const auto category = static_cast<SHOP_CATEGORY>(int{caption.category});
        if (IsOnPage(category) && (category != YONDEL_PARTS || showsYondelPartsTab))
            shown.emplace_back(category, caption.text);
    }
    tabs.Refill(tabTable, tabTemplate, shown, [this](ShopCategoryTab& tab, const auto& entry) {
        const auto& [category, caption] = entry;
        // The category is captured by value, since the entry belongs to a local list that is gone
        // when the player taps.
        tab.SetUp(category, caption, category == currentShopCategory, [this, category] { ChangeCategory(category); });
    });
}

void UIShopWindow::ShowYondelPartsTab()
{
    // Lasts until the next SetUp, which works the flag out again from the tutorial's progress.
    showsYondelPartsTab = true;
    ShowTabs();
}

// A tap on the open tab is ignored, so the list keeps its place, and so is a tap before any offers
// have arrived.
void UIShopWindow::ChangeCategory(SHOP_CATEGORY category)
{
    if (category != currentShopCategory && !shopCategoryItems.empty()) ShowCategory(category);
}

// Opens a category, or redraws it after a refresh. None empties the window.
void UIShopWindow::ShowCategory(std::optional<SHOP_CATEGORY> category)
{
    // True when the same category is shown again, but not for none after none. It decides below
    // whether the list keeps its scroll position and whether the recommended offer and the notice
    // are skipped.
    const bool isSame = std::exchange(currentShopCategory, category) == category && category;
    // Rebuilt on a refresh too. It has to happen after currentShopCategory is set, which
    // GetSortedShopItems reads, and before ShowItems, which leaves these offers out.
    deactivatedItems.clear();
    for (const ShopTabLineUpItemInfo& offer : GetSortedShopItems())
        if (!offer.IsVisible()) deactivatedItems.insert(offer.Code());
    ShowTabs();
    ShowCurrency();
    ShowFilterButton();
    UpdatePackagePurchaseButton();
    UIUtility::SetActive(yondelLevelLabel, category == YONDEL_PARTS || category == YONDEL_FACILITY);
    SetTextKey(yondelLevelLabel, "DIC_SHOP_UNLOCK_YONDEL_LEVEL_FORMAT", yondelLevel);
    ShowItems(isSame);
    // A refresh must not pull the list away from where the player has scrolled.
    if (!isSame) ScrollToRecommended();
    if (category == MEMORIES && !isSame &&
        UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetValue(UserFlagKey::IndexTutorialMulti) != 0)
        Tell("DIC_MEMORIES_SHOP_TAB_DONT_GAME");
}

// Null without an open category, so callers either wrap the result in OrEmpty or check it first.
Row<ShopTabLineUpData> UIShopWindow::TabRow() const
{
    if (!currentShopCategory) return nullptr;
    return ShopTableHelper::GetShopTabLineUpData(shopCode, static_cast<std::uint32_t>(*currentShopCategory));
}

void UIShopWindow::ShowCurrency()
{
    const std::uint64_t currency = OrEmpty(TabRow()).tabPriceItemCode;
    const auto kind = DataUtility::ToCodeToken(currency);
    if (currency != 0)
        currencyIcon->Set(OrEmpty(PriceItemOf(currency).icon));
    else
        currencyIcon->Clear();
    // A tab without a currency shows a blank instead of a count of 0.
    currencyCountLabel->SetText(
        currency != 0 ? std::to_string(ItemInventoryModel::Get().GetPossessionCount(currency)) : "");
    // Limited to gold and stone because OnClickBuyCurrency can open a purchase window for just
    // these two.
    UIUtility::SetActive(currencyPlusButton, kind == enum_item_code_token::gold || kind == enum_item_code_token::stone);
}

void UIShopWindow::OnClickBuyCurrency()
{
    if (DataUtility::IsGold(OrEmpty(TabRow()).tabPriceItemCode))
        OnClickBuyGold();
    else
        OnClickBuyStone();
}

void UIShopWindow::OnClickBuyGold() { UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Gold); }
void UIShopWindow::OnClickBuyStone() { UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Stone); }

void UIShopWindow::ShowFilterButton()
{
    const IFilter* filter = FilterOfTab(TabRow());
    UIUtility::SetActive(filterButton, filter != nullptr);
    if (filter) filterButton->UpdateButtonView(filter->IsFiltering());
}

void UIShopWindow::OnClickOpenFilterWindow()
{
    const IFilter* filter = FilterOfTab(TabRow());
    if (!filter) return;
    // Kept for comparison, to tell whether the player has changed anything.
    const std::shared_ptr<IFilter> before = filter->Duplicate();
    UIInventoryFilterWindow::Open(
        static_cast<FilterType>(TabRow()->filterType), WhileAlive(WhileOpen(), [this, before] {
            // The filter is looked up again, as another tab may be open by now. If nothing
            // changed, the list isn't rebuilt and keeps its scroll position.
            if (const IFilter* now = FilterOfTab(TabRow()); !now || now->Equal(*before)) return;
            ShowItems();
            ShowFilterButton();
        }));
}

// Without an open category no tab matches, and the result is empty.
LineUp UIShopWindow::GetSortedShopItems() const
{
    const auto tab = std::ranges::find(shopCategoryItems, currentShopCategory, &Tab::category);
    return tab != shopCategoryItems.end() ? SortedForList(tab->offers) : LineUp();
}

// Selects the offers to list: those not hidden when the tab was opened, passing the filter, and
// whose earlier step is done or picked. Take 10, 11 following 10, and 12 following 11. While 10 is
// on sale it stands alone; picking 10 for a package brings up 11, and picking 11 brings up 12.
LineUp UIShopWindow::ShownItems() const
{
    const LineUp offers = GetSortedShopItems();
    // Looks at the present state, not at deactivatedItems: when 10 sells out while the tab is
    // open, it stays listed and 11 appears beside it.
    const auto isGone = [&](std::uint32_t code) {
        return std::ranges::any_of(
            offers, [code](const auto& offer) { return offer.Code() == code && !offer.IsVisible(); });
    };
    LineUp shown;
    for (ShopTabLineUpItemInfo offer : offers) {
        if (deactivatedItems.contains(offer.Code()) || !ApplyFilter(*offer.Data, TabRow())) continue;
        const std::uint32_t predecessor = offer.Data->stepShopCode;
        // A predecessor that isn't in this category at all doesn't count as gone, so its follower
        // stays deactivated.
        offer.IsDeactivated = predecessor != 0 && !isGone(predecessor);
        if (!offer.IsDeactivated || PlaceInPackage(predecessor) != 0) shown.push_back(offer);
    }
    return shown;
}

void UIShopWindow::ShowItems(bool retainScroll)
{
    const auto setUp = [this](UIShopItemCell& cell, const ShopTabLineUpItemInfo& info) { SetUpCell(cell, info); };
    if (retainScroll)
        itemCells.Refill(tableView, baseShopItemCell, ShownItems(), setUp);
    else
        itemCells.Fill(tableView, baseShopItemCell, ShownItems(), setUp);
    UIUtility::SetActive(itemEmptyObj, itemCells.Entries().empty());
}

/// The offer to which the window points may be far down the list.
void UIShopWindow::ScrollToRecommended()
{
    const LineUp& shown = itemCells.Entries();
    // Without a recommended item the optional is empty and equals no item code, so nothing is
    // found.
    const auto found = std::ranges::find_if(
        shown, [this](const auto& offer) { return SystemRecommendedItemCode == offer.Data->itemCode; });
    if (found != shown.end())
        tableView->FocusScrollPosition(itemsScroll.Get(), static_cast<int>(found - shown.begin()));
}

void UIShopWindow::SetUpCell(UIShopItemCell& cell, const ShopTabLineUpItemInfo& info)
{
    cell.SetUp(info, {.yondelLevel = yondelLevel,
                         .showRecommendedNavigationEffect = SystemRecommendedItemCode == info.Data->itemCode,
                         .isPackagePurchaseMode = isPackagePurchaseMode,
                         .cellIndex = PlaceInPackage(info.Code())});
    // Each callback holds its own copy of the offer, so it doesn't depend on the list entry, which
    // a redraw replaces.
    cell.buyItemCallback = [this, info] { ShowPurchaseConfirmDialog(info); };
    cell.clickItemCallback = [this, info](bool isSelected) { ToggleMultiSelectItem(info, isSelected); };
}

Routine UIShopWindow::LoadCheckItemCell()
{
    // Holds a Ref instead of this because the window may be destroyed during the wait. The wait
    // also ends when the window closes, so callers can't take offers for granted afterwards.
    co_await Until([shop = Ref<UIShopWindow>(this)] { return !shop || !shop->IsOpen() || shop->HasOffers(); });
}

// Searches the cells, not the entries: null means that no cell shows the offer at the moment.
UIShopItemCell* UIShopWindow::GetItemCell(std::uint64_t shopItemCode) const
{
    UIShopItemCell* found = nullptr;
    itemCells.ForEachCell([&](UIShopItemCell& cell) {
        if (!found && cell.CurrentInfo.Code() == shopItemCode) found = &cell;
    });
    return found;
}

UIShopItemCell* UIShopWindow::GetShopItemCell(std::uint64_t shopItemCode, bool scrollToTop)
{
    // Scrolls before the cell is looked up, to bring the offer into view first. An offer that
    // isn't listed gives -1 and leaves the list where it is.
    if (const int index = GetItemCellIndex(shopItemCode); scrollToTop && index >= 0)
        tableView->FocusScrollPosition(itemsScroll.Get(), index);
    return GetItemCell(shopItemCode);
}

int UIShopWindow::GetItemCellIndex(std::uint64_t shopItemCode) const
{
    const LineUp& shown = itemCells.Entries();
    const auto found = std::ranges::find(shown, shopItemCode, &ShopTabLineUpItemInfo::Code);
    return found != shown.end() ? static_cast<int>(found - shown.begin()) : -1;
}

// Null if the category is on another page or its tab is held back.
ShopCategoryTab* UIShopWindow::GetShopCategoryTab(SHOP_CATEGORY category) const
{
    const auto found = std::ranges::find_if(tabs, [category](const auto& tab) { return tab->category == category; });
    return found != tabs.end() ? found->Get() : nullptr;
}

// Clears the selection and the list before the window closes. As the current category becomes
// none, HasOffers turns false.
void UIShopWindow::Close()
{
    // Close may be called twice, by a second tap during the closing animation.
    if (currentShopCategory) leftCategory = std::exchange(currentShopCategory, std::nullopt);
    isPackagePurchaseMode = false;
    selectedLineUpItemList.clear();
    itemCells.Clear();
    // The dialog belongs to an offer of this shop and must not stay open without it.
    WindowManager::Close(WindowIndex::PurchaseConfirmDialog1);
    WithSounds::Close();
}

// Relies on Close having stored leftCategory. isSkipShowGameMenu holds back just the menus; the
// caller's callback runs either way.
void UIShopWindow::LeadBack()
{
    if (!isSkipShowGameMenu && leftCategory == YONDEL_PARTS) UIGameMenu::Show(&UIGameMenu::OpenExterior);
    if (!isSkipShowGameMenu && leftCategory == YONDEL_FACILITY) UIGameMenu::Show(&UIGameMenu::OpenInterior);
    // The callback is taken out before it is called, so it runs once, and a new one set during the
    // call, say by opening a shop again, isn't lost.
    SafeInvoke(std::exchange(onCloseButton, nullptr));
}

} // namespace yondel
