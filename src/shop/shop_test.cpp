/*
 * Runs the shop windows and ShopModel against a simulated server. The fixture fills the master
 * data and the player's purse; a test then taps buttons, which leads to requests, hands in the
 * replies itself with Receive, and checks the listed offers, the notices and the recorded
 * requests. Replies carry meaning by their order, so the sequence of requests, waiting times and
 * replies is part of what a test checks. Tests that set the server clock reset it at their end,
 * because it is reached through a global instance.
 */
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "items/filters/inventory_filter_model.h"
#include "items/spending/count_picker.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "shop/listing/listing_shop_windows.h"
#include "shop/offer_marks.h"
#include "shop/package/package_purchase_cells.h"
#include "shop/package/ui_purchase_item_list_window.h"
#include "shop/testing/shop_stage.h"
#include "shop/ui_avatar_parts_purchase_confirm_dialog.h"
#include "shop/ui_purchase_confirm_dialog.h"
#include "shop/ui_shop_item_cell.h"
#include "shop/ui_shop_window.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

namespace Result = enum_result_state;

constexpr std::uint32_t shopCode = 7, general = 70, special = 10, event = 80, saleEnd = 1'700'000'000;
// Listed scans the codes from 1 to forGold, so forGold must stay the highest code; an offer above
// it would be missing from the results without an error.
constexpr std::uint32_t limited = 1, twin = 2, locked = 3, first = 11, second = 12, third = 13, dear = 14, forGold = 15;

struct ShopTest : ShopStage {
    ShopTest()
    {
        // The event tab is on page 2, so its offers are listed only after a change of page or when
        // the shop is opened with that tab. Of the three tabs, only special offers the package
        // mode.
        master.Set(&YondelDatabase::ShopTabLineUpTable,
            {{shopCode,
                master.Entries<std::uint32_t, ShopTabLineUpData>(
                    {{general, {.tabCategory = general, .pageNumber = 1, .tabPriceItemCode = gold, .filterType = 6}},
                        {special, {.tabCategory = special, .pageNumber = 1, .showPackagePurchaseButton = true}},
                        {event, {.tabCategory = event, .pageNumber = 2}}})}});
        // The offers depend on each other. limited and twin share a shopHistoryCode, so buying one
        // also counts for the other. first, second and third form a chain through stepShopCode.
        // Two of dear cost 2^32, one more than 32 bits can hold. Offers without a sellLimit never
        // sell out. Changing a price, limit or place here changes expected numbers in several
        // tests.
        master.Set(&YondelDatabase::ShopTabLineUpItemTable,
            {{limited, {.shopItemCode = limited,
                           .itemCode = potion,
                           .name = "Potion",
                           .priceCode = gold,
                           .priceCount = 300,
                           .orderInList = 2,
                           .sellLimit = 5,
                           .shopHistoryCode = 9}},
                {twin, {.shopItemCode = twin,
                           .name = "Twin",
                           .sellLimit = 2,
                           .shopHistoryCode = 9,
                           .isFlagShopItem = true}},
                {locked, {.shopItemCode = locked,
                             .name = "Locked",
                             .requiredYondelLevel = 2,
                             .pickupState = 1,
                             .orderInList = 9}},
                {first, {.shopItemCode = first,
                            .name = "First",
                            .priceCode = crystal,
                            .priceCount = 1,
                            .sellLimit = 2,
                            .hideIfSoldout = 1}},
                {second, {.shopItemCode = second,
                             .name = "Second",
                             .priceCode = crystal,
                             .priceCount = 1,
                             .sellLimit = 1,
                             .hideIfSoldout = 1,
                             .stepShopCode = first}},
                {third, {.shopItemCode = third,
                            .name = "Third",
                            .priceCode = crystal,
                            .priceCount = 1,
                            .stepShopCode = second}},
                {dear, {.shopItemCode = dear, .name = "Dear", .priceCode = crystal, .priceCount = 1u << 31}},
                {forGold, {.shopItemCode = forGold, .name = "For gold", .priceCode = gold, .expiredAt = saleEnd}}});
        // 1000 gold pays for three of limited at 300 each, fewer than its limit of 5, so the two
        // bounds can be told apart.
        Own({{gold, 1000}, {crystal, 50}});
    }

    static shop_struct LineUp()
    {
        // 404 has no row in the master data and must be left out of the list without disturbing
        // its neighbours.
        return {{{general, {{limited}, {404}, {locked}}}, {special, {{first}, {second}, {third}, {forGold}}},
            {event, {{twin}}}}};
    }
    // The reply is handed in only after the window has sent its request. With `itemToBuy`, the
    // arrival of the offers also opens the purchase question for that item.
    void OpenShop(std::uint32_t category, std::optional<std::uint64_t> itemToBuy = {})
    {
        UIShopWindow::OpenShopWindow(shopCode, category, {}, {}, false, itemToBuy);
        Exchange();
        Receive(A2C_response_open_shop{.lineup = LineUp()});
    }
    static UIShopWindow& Shop() { return *Ref(WindowManager::GetWindow<UIShopWindow>()); }
    static std::vector<std::uint32_t> Listed()
    {
        // The map is keyed by the place of the cell, so the codes come out in the order of the
        // list, not of their numbers. A negative place means that the offer isn't listed.
        std::map<int, std::uint32_t> byPlace;
        for (std::uint32_t code = 1; code <= forGold; ++code)
            if (const int place = Shop().GetItemCellIndex(code); place >= 0) byPlace[place] = code;
        std::vector<std::uint32_t> codes;
        for (const auto& [place, code] : byPlace) codes.push_back(code);
        return codes;
    }
    // This only opens the purchase question. Nothing is bought until Confirm is called.
    void Buy(std::uint32_t code)
    {
        WindowStage::Tap(Ref(Shop().GetItemCell(code))->GetBuyItemButton()->object);
        Exchange();
    }
    // Works as a switch in package mode: a second call for the same offer takes it out of the
    // selection.
    void Pick(std::uint32_t code)
    {
        WindowStage::Tap(Ref(Shop().GetItemCell(code))->object.FirstBelow<UIToggle>()->object);
        Exchange();
    }
    void Confirm() { Tap("purchaseConfirmButtons/OnClickBuyItemButton"); }
    static ShopTabLineUpItemInfo Offer(std::uint32_t code, bool isDeactivated = false)
    {
        return {ShopTabLineUpItemTableHelper::Get(code), 0, isDeactivated};
    }
    using Codes = std::vector<std::uint32_t>;
    // Both recordings begin before the constructor's body and grow during the whole test, so an
    // expected size includes earlier purchases of the same test.
    const std::vector<C2A_request_buy_shopitem>& singles = Watch<C2A_request_buy_shopitem>();
    const std::vector<C2A_request_buy_shopitems>& packages = Watch<C2A_request_buy_shopitems>();
};

TEST_F(ShopTest, EachAnswerWithOffersGoesToItsRequester)
{
    // A start value that the reply can't produce: the 1 below proves that the callback has run.
    std::size_t othersTabs = 99;
    ShopModel::Get().RequestOpenShop(8, [&](const auto& reply) { othersTabs = reply.lineup.tabs.size(); });
    UIShopWindow::OpenShopWindow(shopCode, general);
    Exchange();
    // This tab code also exists in the window's own shop, so the window can't tell from the tabs
    // that the reply is meant for the earlier request for shop 8.
    Receive(A2C_response_open_shop{.lineup = {{{general, {{twin}}}}}});
    EXPECT_EQ(othersTabs, 1u);
    EXPECT_EQ(Listed(), Codes{});
    Receive(A2C_response_open_shop{.lineup = LineUp()});
    EXPECT_EQ(Listed(), (Codes{locked, limited})); // new offers come first
    // locked requires level 2, which the player doesn't have; the offer is listed but can't be
    // bought.
    EXPECT_FALSE(Shop().GetItemCell(locked)->GetBuyItemButton()->object.Active());

    // If another shop was requested meanwhile, closing the question requests the window's shop again.
    const auto& opened = Watch<C2A_request_open_shop>();
    ShopModel::Get().RequestOpenShop(8);
    Buy(limited);
    Tap("OnClickCancelButton");
    // Only requests made since the call of Watch count: the one for shop 8 and the one that
    // closing the question causes.
    ASSERT_EQ(opened.size(), 2u);
    EXPECT_EQ(opened[1].shopcode, shopCode);
}

TEST_F(ShopTest, AShopWaitsForItsOwnOffersWhenTheServerIsSlow)
{
    struct {
        // In both cases the window's own reply comes 11 seconds after its request: 0 + 11 and 7 +
        // 4. What differs is the reply to shop 8, which comes 11 seconds after its request in the
        // first case and 1 + 7 = 8 seconds after it in the second. The window must stay empty
        // until its own offers are there.
        float between, untilFirstReply, untilOwnReply;
    } const cases[] = {{11, 0, 11}, {1, 7, 4}};
    for (const auto& seconds : cases) {
        ShopModel::Get().RequestOpenShop(8);
        Seconds(seconds.between);
        UIShopWindow::OpenShopWindow(shopCode, general);
        Exchange();
        Seconds(seconds.untilFirstReply);
        Receive(A2C_response_open_shop{.lineup = {{{general, {{twin}}}}}});
        Seconds(seconds.untilOwnReply);
        EXPECT_EQ(Listed(), Codes{});
        Receive(A2C_response_open_shop{.lineup = LineUp()});
        EXPECT_EQ(Listed(), (Codes{locked, limited}));
        Shop().Close();
    }
}

TEST_F(ShopTest, AShopDoesNotShowTheTabsOfAnotherHoweverMuchLaterItsOwnCome)
{
    // A tab that the master data don't list for the window's shop, unlike the general tab used in
    // the tests above.
    constexpr std::uint32_t othersTab = 90;
    ShopModel::Get().RequestOpenShop(8);
    UIShopWindow::OpenShopWindow(shopCode, general);
    Exchange();
    Receive(A2C_response_open_shop{.lineup = {{{othersTab, {{twin}}}}}});
    Seconds(20);
    Receive(A2C_response_open_shop{.lineup = LineUp()});
    EXPECT_EQ(Listed(), (Codes{locked, limited}));
}

TEST_F(ShopTest, AShopShowsItsOffersAlthoughTheServerHasSkippedAnEarlierRequest)
{
    // Two requests get a single reply here, and it has the tabs of the second shop. The check
    // comes 12 seconds after the reply, so the test allows a delay before the offers are shown,
    // but not that they are lost.
    ShopModel::Get().RequestOpenShop(8);
    Seconds(3);
    OpenShop(general);
    Seconds(12);
    EXPECT_EQ(Listed(), (Codes{locked, limited}));
}

TEST_F(ShopTest, ARecommendedOfferFarDownTheListIsInSight)
{
    UIShopWindow::OpenShopWindow(shopCode, general, potion);
    Exchange();
    // limited sells the potion that the shop is opened for. Its orderInList of 2 puts it behind
    // the forty twins, which have 0, so it is the last of 41 and far from the start of the list.
    std::vector<shopitem_struct> offers(40, {.shopitemcode = twin});
    offers.push_back({.shopitemcode = limited});
    Receive(A2C_response_open_shop{.lineup = {{{general, offers}}}});
    EXPECT_TRUE(Shop().GetItemCell(limited));
}

TEST_F(ShopTest, APurchaseSendsTheConfirmedCountAndIsCountedInAllTabs)
{
    OpenShop(0, potion);
    ASSERT_TRUE(IsOpen<UIPurchaseConfirmDialog>());
    Tap("OnClickMaxCount");
    // The maximum is what the player can pay for: 3 * 300 with 1000 gold.
    EXPECT_EQ(Text("costView/costLabel"), "900");
    // A typed count is cut to the offer's limit of 5, not to the purse, so the cost shown may be
    // more than the player has.
    TypeCount("countPicker", "99");
    EXPECT_EQ(Text("costView/costLabel"), "1500"); // the price for as many as the offer allows
    Own({{gold, 2000}});
    EXPECT_EQ(Text("costView/costLabel"), "1500");
    TypeCount("countPicker", "2");
    Confirm();
    ASSERT_EQ(singles.size(), 1u);
    EXPECT_EQ((Codes{singles[0].shopcode, singles[0].shopitemcode, singles[0].count}), (Codes{shopCode, limited, 2}));
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(DialogKey(), "");

    // The values after the result are the offer, the count bought now and the total bought so far.
    // The total gives the remainder of 5 - 2 = 3.
    Receive(A2C_response_buy_shopitems{{{0, {limited, 2, 2}}}});
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(Read(), "DIC_SHOP_BUY_ITEM_MESSAGE");
    EXPECT_EQ(Shop().GetItemCell(limited)->CurrentInfo.Remaining(), 3u);
    Tap("OnClickChangePage");
    ASSERT_EQ(Listed(), Codes{twin});
    // twin has a limit of 2 and shares its history with limited, so the two bought there sell it
    // out on a tab that wasn't even shown.
    EXPECT_TRUE(Shop().GetItemCell(twin)->SoldOut());
}

TEST_F(ShopTest, AFailedPurchaseIsReportedAndEndsTheWaitingIndicator)
{
    OpenShop(general);
    const auto buy = [&] {
        Buy(limited);
        Confirm();
    };
    buy();
    // The total of 5 in a failed result must be ignored. If it were taken over, the offer would
    // have 0 left instead of 5.
    Receive(A2C_response_buy_shopitems{{{Result::error_shop_timeout, {limited, 1, 5}}}});
    EXPECT_EQ(Read(), "DIC_SHOP_PACKAGEBUY_ERROR");
    EXPECT_EQ(Shop().GetItemCell(limited)->CurrentInfo.Remaining(), 5u);

    buy();
    // Without a reply, the purchase is given up with a notice within 31 seconds. The late reply
    // below must still be reported, as the player did get the item.
    Seconds(31);
    EXPECT_EQ(Read(), "DIC_ERROR_COMMUNICATION");
    Receive(A2C_response_buy_shopitems{{{0, {limited, 1, 1}}}}); // after the time limit
    EXPECT_EQ(Read(), "DIC_SHOP_BUY_ITEM_MESSAGE");

    ShopModel::Get().BuyItem(shopCode, forGold, 1, {}); // the offer is free
    Exchange();
    // The inventory update alone has to end the waiting. As no result has come, there is no notice
    // either.
    Own({{herb, 1}}); // this server sends only the inventory update
    Seconds(3);
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(Read(), "");

    buy();
    HangUp();
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    Seconds(1);
    buy();
    EXPECT_EQ(Read(), "DIC_ERROR_COMMUNICATION");
    // The first two purchases, the free offer and the one that the hang-up interrupted. The
    // purchase tried without a connection is refused before anything is sent.
    EXPECT_EQ(singles.size(), 4u);
}

TEST_F(ShopTest, TheNextStepOfAnOfferIsListedWhenThePreviousOneIsSoldOutOrSelected)
{
    OpenShop(special);
    EXPECT_EQ(Listed(), (Codes{first, forGold}));
    Tap("OnClickStartPackagePurchaseMode");
    // An offer for gold can't be part of a package, so it is refused with a notice and stays
    // unselected.
    Pick(forGold);
    EXPECT_EQ(Read(), "DIC_SHOP_PACKAGEBUY_UNAVAILABLE");
    Pick(first);
    Pick(second);
    EXPECT_EQ(Listed(), (Codes{first, second, third, forGold}));
    EXPECT_EQ(Texts("cellIndexLabel"), "1, 2");
    // Taking out first must also take out second, which depends on it. The selection is then
    // empty, which is why the list window doesn't open below.
    Pick(first);
    EXPECT_EQ(Listed(), (Codes{first, forGold}));
    Tap("OnClickConfirmPackagePurchase");
    EXPECT_FALSE(IsOpen<UIPurchaseItemListWindow>());
    Tap("OnClickCancelPackagePurchaseMode");
    Read();

    Buy(first);
    Confirm();
    Receive(A2C_response_buy_shopitems{{{0, {first, 2, 2}}}});
    Read();
    // first is sold out and has hideIfSoldout, yet it keeps its place until the tab is shown anew;
    // only then does it vanish. third stays hidden because second hasn't been bought.
    EXPECT_EQ(Listed(), (Codes{first, second, forGold}));
    WindowStage::Tap(Shop().GetShopCategoryTab(SHOP_CATEGORY::MENU)->object);
    WindowStage::Tap(Shop().GetShopCategoryTab(SHOP_CATEGORY::SPECIAL)->object);
    EXPECT_EQ(Listed(), (Codes{second, forGold}));
}

TEST_F(ShopTest, OffersBoughtTogetherAreSentInTheOrderOfTheirStepsAndOnlyIfThePlayerCanPay)
{
    auto& basket = Open<UIPurchaseItemListWindow>();
    // The steps are deliberately out of order: the cells 0 to 3 hold third, dear, second and
    // first.
    basket.Setup(shopCode, {Offer(third, true), Offer(dear), Offer(second, true), Offer(first)});
    Frames(2);
    const auto cells = basket.object.Below<UIPackagePurchaseItemCell>();
    ASSERT_EQ(cells.size(), 4u);
    // In 32 bits this price would wrap to 0 and seem payable with 50 crystals.
    cells[1]->SetCurrentCount(2); // the price is 2^32
    EXPECT_FALSE(Get<UIButton>("purchaseButton").Enabled());
    cells[1]->SetCurrentCount(0);
    // second can't be chosen while first isn't bought out in the basket, so its count stays 0.
    cells[2]->SetCurrentCount(1);
    EXPECT_EQ(cells[2]->CurrentCount(), 0u);
    // Counts must be set from the first step to the last, since each step opens the next. second
    // is cut to its limit of 1, so the total is 2 + 1 + 2 = 5 crystals.
    for (const auto place : {3u, 2u, 0u}) cells[place]->SetCurrentCount(2);

    Tap("purchaseButton");
    // The purse falls below the price of 5 after the button was enabled, so payment has to be
    // checked again once the player has answered.
    Own({{crystal, 4}}); // while the question is open
    Answer(CommonDialog::ButtonType::YES);
    Seconds(0.5f);
    EXPECT_EQ(Read(), "DIC_SHOP_PACKAGEBUY_ERROR");
    EXPECT_TRUE(packages.empty());

    Own({{crystal, 5}});
    Tap("purchaseButton");
    Answer(CommonDialog::ButtonType::YES);
    ASSERT_EQ(packages.size(), 1u);
    Codes sent;
    for (const auto& item : packages[0].shopitems) sent.insert(sent.end(), {item.shopitemcode, item.count});
    // Sent by step, not by place in the basket, so that each offer comes after the one it depends
    // on.
    EXPECT_EQ(sent, (Codes{first, 2, second, 1, third, 2}));
    HangUp();
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

TEST_F(ShopTest, TheShopFilterCanHideOffersThatAreNotEquipment)
{
    OpenShop(general);
    Tap("defaultButton");
    Tap("raceButtons/maskButtons0");
    Tap("OnClickOtherButton");
    Tap("OnClickOK");
    EXPECT_EQ(InventoryFilterModel::Get().PremiumShop.RaceFilter, 1 << 9);
    EXPECT_EQ(Listed(), Codes{}); // there is no equipment among the offers
    // The mark for an active filter must be visible along with the empty list, so that the player
    // can see why nothing is offered.
    EXPECT_TRUE(Shows("itemEmptyObj") && Shows("usingButton"));
}

TEST_F(ShopTest, ReturnsToTheOpenerOnlyWhenThePlayerClosesTheShop)
{
    int returns = 0;
    const auto open = [&] {
        UIShopWindow::OpenShopWindow(shopCode, event, {}, [&] { ++returns; });
        Exchange();
    };
    open();
    Shop().OnClickClose();
    EXPECT_EQ(returns, 1);
    open();
    // The count stays at 1, so the callback given at the second opening isn't called.
    WindowManager::Close(WindowTag::Field); // the windows are closed, as when a drama hides the menus
    EXPECT_EQ(returns, 1);
}

TEST_F(ShopTest, TheShopRequestsItsOffersAgainOnceWhenASaleEnds)
{
    const auto& asked = Watch<C2A_request_open_shop>();
    const auto passTo = [this](std::uint32_t second) {
        // The suffix makes the product 64 bits wide; 1'700'000'000 * 1000 doesn't fit into 32.
        ServerClock::GetInstance().Set(second * 1000ull);
        Seconds(2);
        Exchange();
    };
    passTo(saleEnd - 60);
    OpenShop(special);
    Tap("OnClickStartPackagePurchaseMode");
    Pick(first);
    EXPECT_EQ(asked.size(), 1u);
    passTo(saleEnd + 1);
    ASSERT_EQ(asked.size(), 2u);
    // forGold has expired by the local check, but it stays listed until the reply replaces the
    // offers.
    EXPECT_EQ(Listed(), (Codes{first, second, forGold})) << "the server decides";
    Receive(A2C_response_open_shop{.lineup = {{{special, {{dear}}}}}});
    EXPECT_EQ(Listed(), Codes{dear});
    Tap("OnClickConfirmPackagePurchase");
    EXPECT_FALSE(IsOpen<UIPurchaseItemListWindow>()) << "the picked offer is no longer sold";
    passTo(saleEnd + 3600);
    // dear has no end of sale, so no further request may follow, even an hour later.
    EXPECT_EQ(asked.size(), 2u);
    ServerClock::GetInstance().Reset();
}

TEST_F(ShopTest, TheSalesmanSellsUntilHisTimeIsOverOrEverythingIsSold)
{
    ShopModel& shop = ShopModel::Get();
    const auto& bought = Watch<C2A_request_buy_listingshop>();
    ServerClock::GetInstance().Set(1'700'000'000'000);
    // He left one second before the clock's time, so his unsold offer doesn't matter.
    Receive(A2C_response_open_listingshop{3, 1'699'999'999, {{limited}}});
    EXPECT_FALSE(shop.IsOpeningListingShop());
    // The third number is the count already bought: limited has 5 - 4 = 1 left, while first is
    // sold out at 2 of 2 and hidden. That is why Potion is the only name.
    Receive(A2C_response_open_listingshop{3, 1'700'009'000, {{limited, 0, 4}, {first, 0, 2}}});
    EXPECT_TRUE(shop.IsOpeningListingShop());
    Open<UIRazuzShopWindow>();
    Tap("OnClickListingShop");
    EXPECT_EQ(Texts("nameLabel"), "Potion");
    // The failure comes first because it must leave the last piece on sale for the second round.
    // The success then sells it, which empties the list and ends the salesman's visit.
    for (const std::uint32_t result : {Result::error_shop_timeout, Result::success}) {
        Tap("buyItemButton");
        Confirm();
        Receive(A2C_response_buy_listingshop{result, 3, limited, 1});
        EXPECT_EQ(Read(), result == 0 ? "DIC_SHOP_BUY_ITEM_MESSAGE" : "DIC_SHOP_PACKAGEBUY_ERROR");
        EXPECT_EQ(Shows("itemEmptyObj"), result == 0);
    }
    ASSERT_EQ(bought.size(), 2u);
    EXPECT_EQ(std::tuple(bought[1].code, bought[1].lineupcode, bought[1].count), std::tuple(3u, limited, 1u));
    EXPECT_FALSE(shop.IsOpeningListingShop());
    Receive(A2C_response_open_listingshop{3, 1'700'009'000, {{limited}}});
    Open<UIListingShopWindow>().SetUp();
    EXPECT_FALSE(Shows("itemEmptyObj"));
    // One second after he leaves. The open window has to empty itself by the clock alone, with no
    // new reply.
    ServerClock::GetInstance().Set(1'700'009'001'000);
    Seconds(2);
    EXPECT_TRUE(Shows("itemEmptyObj"));
    ServerClock::GetInstance().Reset();
}

TEST_F(ShopTest, AnAvatarLookIsUnlockedOnlyByTheAnswerToItsOwnPurchase)
{
    int unlocked = 0;
    auto& dialog = Open<UIAvatarPartsPurchaseConfirmDialog>();
    dialog.SetUp(*Offer(limited).Data, {}, [&] { ++unlocked; });
    // While the dialog for limited is open, another offer is bought elsewhere. Its reply must
    // neither unlock the look nor show a notice.
    ShopModel::Get().BuyItem(shopCode, twin, 1, {});
    Receive(A2C_response_buy_shopitems{{{0, {twin, 1, 1}}}});
    EXPECT_EQ(DialogKey(), "");
    Seconds(1);
    for (const std::uint32_t result : {Result::error_shop_price_less, Result::success}) {
        // Each reply closes the dialog, a failed one too, so it is opened again for the second
        // round. SetUp isn't repeated: the offer and the callback have to outlast the closing.
        Open<UIAvatarPartsPurchaseConfirmDialog>();
        Tap("OnClickBuyItemButton");
        Receive(A2C_response_buy_shopitems{{{result, {limited, 1, 1}}}});
        EXPECT_EQ(unlocked, result == 0 ? 1 : 0);
        EXPECT_EQ(Read(),
            result == 0 ? "DIC_AVATAR_SETUP_AVATAR_ITEM_UNLOCKED" : "DIC_AVATAR_SETUP_AVATAR_ITEM_UNLOCK_FAILED");
        EXPECT_FALSE(dialog.IsOpen());
    }
}

TEST_F(ShopTest, AnAnnouncedOfferIsNotAnnouncedAgain)
{
    Config::GetGameConfig().FlagShopItemAnnouncedDatas.AddValue(twin);
    // The flag works in opposite ways: true makes this method count announced offers, but makes
    // SetFlagShopItemData skip them.
    EXPECT_TRUE(ShopModel::HasFlagShopItem(LineUp(), true));
    EXPECT_FALSE(ShopModel::HasFlagShopItem(LineUp(), false));
    Row<ShopTabLineUpItemData> item;
    std::uint32_t tab = 0;
    ShopModel::SetFlagShopItemData(LineUp(), item, tab, true);
    EXPECT_FALSE(item);
    ShopModel::SetFlagShopItemData(LineUp(), item, tab, false);
    EXPECT_EQ(tab, event);
}

TEST_F(ShopTest, TheRemainingTimeOfASaleStartsWithItsLargestUnit)
{
    master.Set(&YondelDatabase::StringTable,
        {{"DIC_SHOP_REMAIN_TIME_FORMAT_DAYS", "{0}d{1}"}, {"DIC_SHOP_REMAIN_TIME_FORMAT_HOURS", "{1}h{2}"},
            {"DIC_SHOP_REMAIN_TIME_FORMAT_MINUTES", "{2}m"}});
    // The cases lie on both sides of each change of unit: 1439 minutes are 23 * 60 + 59, and one
    // more makes a full day. A time that is already over counts as 0.
    for (const auto& [minutes, text] : {std::pair(-5, "0m"), {59, "59m"}, {60, "1h0"}, {1439, "23h59"}, {1440, "1d0"}})
        EXPECT_EQ(RemainingSaleTimeText({minutes * 60'000}), text);
}

} // namespace

} // namespace yondel
