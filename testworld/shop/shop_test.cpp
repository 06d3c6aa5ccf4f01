/*
 * Plays the shop, the lotteries and the money store through the game's own windows, against a test
 * world that stands in for the server, the account service and the app store. The tests tap
 * buttons by name, wait for what should appear, and then compare the screen with the inventory,
 * the requests that arrived and the store's books. Many of them make one side fail, fall silent or
 * answer late, to show that a purchase is credited once and that the player reads the right
 * message. Faults are mostly set after the field is entered, so that only the step under test
 * meets them.
 */
#include "boot/account/account_model.h"
#include "boot/show_inventory.h"
#include "characters/menu/character_window.h"
#include "core/settings/game_config.h"
#include "engine/ui/ui_input.h"
#include "items/boosts/stack_item_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/ui_advanced_inventory_window.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/announcements/daily_announce_model.h"
#include "menus/game_menu/ui_game_menu.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/field.h"
#include "shop/item_use/recovery_windows.h"
#include "shop/item_use/ui_sell_many_window.h"
#include "shop/listing/listing_shop_windows.h"
#include "shop/listing/ui_yondel_facility_listing_shop_info.h"
#include "shop/lottery/lottery_product_cells.h"
#include "shop/lottery/results/ui_lottery_result.h"
#include "shop/lottery/results/ui_lottery_result_item_cell.h"
#include "shop/lottery/ui_lottery_window.h"
#include "shop/lottery/ui_pack_item_detail_window.h"
#include "shop/money/link_purchase_listener.h"
#include "shop/package/package_purchase_cells.h"
#include "shop/ui_purchase_window.h"
#include "shop/ui_purchase_yondel_parts_info.h"
#include "shop/ui_shop_item_cell.h"
#include "shop/ui_shop_window.h"
#include "testworld/items/purse.h"
#include "testworld/playing.h"
#include "testworld/shop/lottery_world.h"
#include "testworld/shop/shop_world.h"
#include "testworld/texts_seen.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include <thread>

namespace yondel {

namespace {

struct PlayingShop : Playing {
    // With a birth date on the account the store goes straight to the purchase; the lottery test
    // clears it to get the question for year and month.
    PlayingShop() { world.accounts.birthDate = Json(1990); }

    ShopWorld& Market() { return world.Piece<ShopWorld>(); }
    static ItemInventoryModel& Inventory() { return ItemInventoryModel::Get(); }
    static UIShopWindow& Shop() { return *Ref(WindowManager::GetWindow<UIShopWindow>()); }
    static bool IsOpen(WindowIndex index) { return WindowManager::IsActiveWindow(index); }
    bool Sees(const char* name)
    {
        // Polls instead of looking once, so it can directly follow a tap whose window is still
        // opening. It returns false when the time runs out, and the caller has to check that.
        return Until([&] { return stage->Shows(name); }, 20);
    }
    bool IsFree()
    {
        return Until([] { return !CommunicationWaiting::IsWaiting(); }, 20);
    }
    void TapScreen()
    {
        // Goes to a fixed point of the screen, for the lottery scenes that continue on a touch
        // anywhere instead of on a named button.
        stage->Down({100, 400});
        stage->Up({100, 400});
        Wait(0.2f);
    }
    void FromTheMenu(const char* button)
    {
        Tap("OnClickGameMenu");
        Tap(button);
    }
    UIShopItemCell& CellOf(std::uint32_t offer)
    {
        // The shop may still be opening or loading its offers. The window is checked before Shop()
        // dereferences it, and the offer must have an index in the list before its cell can be
        // fetched.
        Until(
            [&] {
                return IsOpen(WindowIndex::ShopWindow) && WindowManager::GetWindow<UIShopWindow>() &&
                       Shop().GetItemCellIndex(offer) >= 0;
            },
            10);
        // The result of this call is dropped on purpose: the cell is looked up again after the
        // wait, when the list has settled.
        Shop().GetShopItemCell(offer, true);
        Wait(0.5f);
        return *Ref(Shop().GetItemCell(offer));
    }
    // Opens only the window for the offer; the tests confirm the purchase there with a second tap.
    void Buy(std::uint32_t offer) { stage->Tap(CellOf(offer).GetBuyItemButton()->object); }
    // For the package mode, in which offers are ticked and then bought together.
    void Pick(std::uint32_t offer) { stage->Tap(CellOf(offer).object.FirstBelow<UIToggle>()->object); }
    void ChooseLottery(std::uint64_t code)
    {
        stage->Tap(Ref(WindowManager::GetWindow<UILotteryWindow>()->GetLotteryItemCell(code))->object);
        Wait(1);
    }
    void OpenStore()
    {
        UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Stone);
        // A failed ASSERT leaves this helper and not the test that called it, so the steps after
        // it still run.
        ASSERT_TRUE(Sees("stone_100") && IsFree());
    }
};

/// The message after a purchase has the offer's name and the number of packs. If a pack of three were named like a
/// single item, the player would seem to have bought one.
TEST_F(PlayingShop, AnOfferOfSeveralItemsIsNamedAsAPack)
{
    EnterField();
    for (const auto& [code, offer] : Master().ShopTabLineUpItemTable) {
        const std::string_view item = ItemTableHelper::GetItemData(offer.itemCode).Name;
        // Compares with the first word of the item's name: three of "Stamina Potion" must not be
        // sold under a name that starts with "Stamina". For a name of one word find gives npos,
        // and substr then takes all of it.
        if (offer.itemCount > 1) EXPECT_FALSE(offer.name.starts_with(item.substr(0, item.find(' ')))) << offer.name;
    }
}

TEST_F(PlayingShop, ThePlayerBuysPotionsAndLearnsWhichBundleTheServerRefused)
{
    // Watch returns a reference to a list that grows as requests arrive, so it is taken once at
    // the start and read at the end.
    const auto& packages = Watch<C2A_request_buy_shopitems>();
    EnterField();
    const std::uint32_t gold = Inventory().GetGoldCount();
    FromTheMenu("OnClickShop");
    EXPECT_TRUE(CellOf(ShopWorld::tonic).SoldOut());
    Buy(ShopWorld::potion);
    Tap("OnClickIncrease");
    Tap("OnClickBuyItemButton");
    EXPECT_NE(Read().find("Stamina Potion"), std::string::npos);
    EXPECT_EQ(CellOf(ShopWorld::potion).CurrentInfo.Remaining(), 3u);
    EXPECT_EQ(stage->Text("currencyCountLabel"), std::to_string(gold - 600));
    Picture("shop_list");

    // Leaves too little gold for the sabre, so that its window can be pictured in that state; the
    // purchase is then cancelled.
    world.Piece<Purse>().Set(Purse::gold, 5000);
    Buy(ShopWorld::sabre);
    Wait(1);
    Picture("shop_short_of_gold");
    Tap("OnClickCancelButton");

    // The refusal has to be in place before the basket is sent. Both bundles travel in one
    // request, and only the second is turned down, so the message must name that one alone.
    Market().refused = {ShopWorld::secondBundle};
    stage->Tap(Shop().GetShopCategoryTab(SHOP_CATEGORY::SPECIAL)->object);
    Tap("OnClickStartPackagePurchaseMode");
    Pick(ShopWorld::firstBundle);
    Pick(ShopWorld::secondBundle);
    Wait(0.5f);
    Picture("shop_picking");
    Tap("OnClickConfirmPackagePurchase");
    ASSERT_TRUE(Sees("itemTable"));
    Wait(0.5f);
    // Sets the counts directly on the cells of the basket instead of tapping each one up.
    for (auto* cell : stage->Find("itemTable").Below<UIPackagePurchaseItemCell>()) cell->SetCurrentCount(2);
    Wait(0.2f);
    Picture("shop_basket");
    Tap("OnClickPuchaseButton");
    Tap("CommonDialog/foot/buttons/YES");
    Wait(1);
    EXPECT_EQ(Read(), "This could not be bought:\nLeaves, second bundle");
    ASSERT_EQ(packages.size(), 1u);
    ASSERT_EQ(packages[0].shopitems.size(), 2u);
    // The request keeps the order in which the bundles were picked, so index 1 is the refused one.
    EXPECT_EQ(packages[0].shopitems[1].shopitemcode, ShopWorld::secondBundle);
    Wait(1);
    // After the purchase the basket and the picking mode must both be gone, even though one bundle
    // was refused.
    EXPECT_FALSE(IsOpen(WindowIndex::PurchaseItemListWindow) || stage->Shows("confirmPackageButton"));
    EXPECT_TRUE(stage->Shows("startPackageButton")) << "still in the same tab";
}

TEST_F(PlayingShop, ThePlayerPlacesALotteryBoothBuysStonesAndDrawsTwice)
{
    const auto& draws = Watch<C2A_request_buy_lottery_pack>();
    // Takes back the fixture's birth date, so that the store asks for it further down.
    world.accounts.birthDate = {};
    EnterField();
    UIGameMenu::Show(&UIGameMenu::OpenInterior);
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::YondelFacilityEdit); }));
    Wait(2);
    // The position is noted while the button is on the screen. It is touched later by its
    // coordinates, in the gap between the shop's closing and the opening of the window for the new
    // booth, when a stray touch could open the mail.
    const Vec2 mail = stage->PointOn(stage->Find("OnClickMailBox"));
    Tap("OnCoreMenuClickShop");
    Buy(ShopWorld::booth);
    Tap("OnClickBuyItemButton");
    ASSERT_TRUE(Until([] { return !IsOpen(WindowIndex::ShopWindow); }, 10));
    Wait(0.5f);
    stage->Down(mail);
    stage->Up(mail);
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::PurchaseYondelPartsInfo); }, 20));
    EXPECT_FALSE(IsOpen(WindowIndex::MailMainWindow)) << "it would cover the booth that the player is to place";
    Wait(1);
    Picture("shop_bought_facility");
    stage->Tap(WindowManager::GetWindow<UIPurchaseYondelPartsInfo>(WindowIndex::PurchaseYondelPartsInfo)
            ->GetCloseButton()
            ->object);
    Tap("buttonDecision");
    // The booth has to stand before the test goes on to the lottery menu.
    ASSERT_TRUE(Until([] { return YondelFacilityInstallModel::Get().IsLotteryFacility(); }, 10));
    WindowManager::ShowFieldMenu();
    Wait(2);

    FromTheMenu("OnClickLottery");
    ASSERT_TRUE(Sees("OnTapOpenButton"));
    ChooseLottery(LotteryWorld::oneHero);
    Wait(1);
    Picture("lottery_top");
    Tap("OnTapProductContentsButton");
    Wait(1);
    Picture("lottery_contents");
    Tap("kindButtons2");
    Tap("rarityTabList2");
    Tap("OnClickCell");
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::EquipmentSkillDetailWindow); }, 5));
    Wait(0.5f);
    Picture("lottery_equipment_skills");
    EXPECT_EQ(TextsSeen(*stage, "skillLevelLabel"), "Lv 1, 1, Lv 3, 3")
        << "the hero's own skills, and those of the blade";
    // The first step back leaves the skill details, the second the list of contents; only then can
    // the lottery's open button be tapped.
    stage->Back();
    stage->Back();
    Tap("OnTapOpenButton");
    Wait(0.5f);
    Picture("lottery_question");
    Tap("OnClickBuy");
    // The 300 stones at hand are too few for the draw, so the answer YES leads to the store
    // instead of to the box.
    Tap("CommonDialog/foot/buttons/YES");
    ASSERT_TRUE(Sees("stone_100") && IsFree());
    Picture("shop_store");
    Tap("stone_100");
    ASSERT_TRUE(Sees("yearInput"));
    stage->Get<UIInput>("yearInput").SetValue("1990");
    stage->Get<UIInput>("montheInput").SetValue("5");
    Tap("OnClickDecide");
    Tap("CommonDialog/foot/buttons/OK");
    EXPECT_EQ(Read(), "Thank you!\nMagic Stone: 400 (paid 100, free 300)");
    Wait(0.5f);
    stage->Back();
    // Buying stones must not set off the draw that was asked for before; the player has to open
    // the lottery again.
    EXPECT_TRUE(draws.empty());

    Tap("OnTapOpenButton");
    Tap("OnClickBuy");
    std::vector<std::string> revealed;
    ASSERT_TRUE(Sees("tapHint"));
    Picture("lottery_box");
    // Each touch reveals one prize. The list is still empty at the first picture but already holds
    // the new prize at the check below, so a size of 2 there means the second prize. That one is a
    // hero whom the player already has, shown as converted. The test can rely on this because the
    // lottery gives its prizes in a fixed order.
    while (revealed.size() < 5) {
        TapScreen();
        if (revealed.empty()) Wait(0.5f), Picture("lottery_opening");
        ASSERT_TRUE(Sees("prizeNameLabel"));
        revealed.push_back(stage->Text("prizeNameLabel"));
        EXPECT_EQ(stage->Shows("convertLabel"), revealed.size() == 2);
        if (revealed.size() == 2) Wait(0.3f), Picture("lottery_converted");
    }
    EXPECT_EQ(revealed.front(), "Oriel");
    // After the fifth prize come a message and the view of the new hero, and both have to be left
    // before the result list appears.
    TapScreen();
    ASSERT_TRUE(Sees("messageObject"));
    TapScreen();
    Tap("characterParamsView/OnClickClose");
    ASSERT_TRUE(Sees("onceMoreButton"));
    EXPECT_EQ(stage->Find("resultItemTable").Below<UILotteryResultItemCell>().size(), 5u);
    Wait(1);
    Picture("lottery_result");

    // These 300 stones and the 400 from before pay for the two draws; the count of 0 at the end
    // shows that neither was charged twice or given away.
    world.Piece<Purse>().Give(Purse::stone, 300);
    Tap("OnTapOnceMoreButton");
    EXPECT_FALSE(Read().empty()); // the notice that the sword is in the present box
    Tap("OnClickBuy");
    Tap("OnClickAllSkipButton");
    Tap("OnTapReturnButton"); // this draw gives no sword
    EXPECT_EQ(draws.size(), 2u);
    EXPECT_EQ(Inventory().GetStoneCount(), 0u);
    Wait(1);
    ChooseLottery(5921);
    EXPECT_EQ(stage->Text("groupNameLabel"), "Blades");
    Picture("lottery_two_steps");
}

/// The game ends at some point after the store has taken the money and before the player's stones are counted again.
struct Interruption {
    // Also becomes the last part of the test's name, so it may hold only letters, digits and
    // underscores and must differ from case to case.
    const char* name;
    // The step of the store that gets no answer, although the store itself carries it out.
    const char* silentStore = "";
    // The path of the account service whose request never arrives, or whose answer never comes
    // back. In the second case the service has already done its work.
    const char *lostRequest = "", *lostAnswer = "";
    // Ends the game a second time, while the next session is restoring the purchase.
    bool endsInRestoreToo = false;
};
// GoogleTest finds this by its name and uses it in messages; without it a failed case would be
// printed as raw bytes.
void PrintTo(const Interruption& at, std::ostream* out) { *out << at.name; }
struct InterruptedPurchase : PlayingShop, testing::WithParamInterface<Interruption> {};

TEST_P(InterruptedPurchase, IsDeliveredExactlyOnce)
{
    // Runs through two or three sessions. In the first the store takes the money but the stones
    // stay at 300. A second may be cut off during the restoring. The last has no faults and must
    // bring the count to 400 and keep it there.
    const Interruption& at = GetParam();
    EnterField();
    OpenStore();
    // Set only after the store is open, so that opening it doesn't run into the fault.
    platform.store.silent[at.silentStore] = true;
    world.accounts.lostRequest = at.lostRequest;
    world.accounts.lostAnswer = at.lostAnswer;
    Tap("stone_100");
    // Either sign proves that the money was taken: a receipt that the store still holds, or a
    // credit at the account service. Both are needed, since with a silent "Consume" the store may
    // have dropped the receipt already.
    ASSERT_TRUE(Until([this] { return !platform.store.unconsumed.empty() || !world.accounts.credited.empty(); }, 10));
    // Leaves time for stones that might come after all; the interruption counts only if there are
    // still 300.
    Wait(3);
    EXPECT_EQ(Inventory().GetStoneCount(), 300u);
    End();

    platform.store.silent.clear();
    world.accounts.lostRequest = world.accounts.lostAnswer = "";
    if (at.endsInRestoreToo) {
        // The store drops the receipt but doesn't say so. The game is ended at that moment, when
        // nothing is left at the store to restore from and the credit must come from the account
        // service.
        platform.store.silent["Consume"] = true;
        EnterField();
        // Opens the window without OpenStore, which would also wait for the communication to
        // finish while the store keeps silent.
        UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Stone);
        ASSERT_TRUE(Until([this] { return platform.store.unconsumed.empty(); }, 20));
        End();
        platform.store.silent.clear();
    }
    EnterField();
    // The first visit may deliver the missing 100 stones; the second shows that they aren't
    // delivered again.
    for (int visit = 0; visit < 2; ++visit) {
        OpenStore();
        CommonDialogManager::ForceClose();
        WindowManager::Close(WindowIndex::PurchaseWindow);
        EXPECT_EQ(Inventory().GetStoneCount(), 400u);
    }
    EXPECT_TRUE(platform.store.unconsumed.empty());
}

// The cases follow the course of a purchase: the store's answer, the receipt on its way to the
// service, the service's answer, and last the consumption at the store.
INSTANTIATE_TEST_SUITE_P(Store, InterruptedPurchase,
    testing::Values(
        Interruption{.name = "BeforeTheStoreAnswers", .silentStore = "Purchase", .lostRequest = "/purchase/orders"},
        Interruption{.name = "WithTheReceiptOnItsWay", .lostRequest = "/purchase/orders"},
        Interruption{.name = "AndAgainWhileItIsRestored", .lostRequest = "/purchase/orders", .endsInRestoreToo = true},
        Interruption{.name = "WithTheServicesAnswerOnItsWay", .lostAnswer = "/purchase/orders"},
        Interruption{.name = "WhenTheStoreHasJustForgottenIt", .silentStore = "Consume"}),
    [](const auto& each) { return each.param.name; });

/// The store has taken the money, the receipt gets lost, and the player is told that the purchase has failed.
TEST_F(PlayingShop, APurchaseThatFailedAndIsRepeatedIsPaidOnce)
{
    EnterField();
    const auto buyTwice = [&](const char* button) {
        // The credits are counted from here because the lambda runs for two products, and the
        // first one's credit stays in the list.
        const std::size_t before = world.accounts.credited.size();
        world.accounts.lostRequest = "/purchase/orders";
        Tap(button);
        EXPECT_TRUE(Read().starts_with("The purchase could not"));
        world.accounts.lostRequest = "";
        Wait(1);
        Tap(button);
        // Gives the purchase time to begin. Otherwise Until could see the listener still ready
        // from before the tap and stop at once.
        Wait(0.1f);
        EXPECT_TRUE(Until([] { return LinkPurchaseListener::GetInstance()->CanRequestPurchase(); }, 20) && IsFree());
        // The first try left its receipt with the store, so the second tap has to settle that one
        // instead of adding another payment.
        EXPECT_EQ(world.accounts.credited.size() - before, 1u) << button;
        EXPECT_TRUE(platform.store.unconsumed.empty());
    };
    OpenStore();
    buyTwice("stone_100");
    EXPECT_EQ(Read(), "Thank you!\nMagic Stone: 400 (paid 100, free 300)");
    stage->Back();
    Wait(1);
    FromTheMenu("OnClickShop");
    Buy(ShopWorld::moneyPack);
    buyTwice("OnClickProductConfirm");
    EXPECT_FALSE(IsOpen(WindowIndex::PurchaseConfirmDialog1));
}

/// The player reads that the server can't be reached and should be tried again.
TEST_F(PlayingShop, APurchaseWhoseStonesAreCountedTooLateAndThatIsRepeatedIsPaidOnce)
{
    EnterField();
    OpenStore();
    // The answer comes after 40 seconds and the test looks after 35, so the message can only stem
    // from the client's own limit on waiting.
    world.delay = {40'000};
    Tap("stone_100");
    Wait(35);
    ASSERT_TRUE(Read().starts_with("The server can't be reached"));
    world.delay = {};
    Tap("stone_100");
    Wait(0.1f);
    EXPECT_TRUE(Until([] { return LinkPurchaseListener::GetInstance()->CanRequestPurchase(); }, 20) && IsFree());
    EXPECT_EQ(Read(), "Thank you!\nMagic Stone: 400 (paid 100, free 300)");
    // The service credited the first try, though the player was told of a failure; the repeated
    // one must not add a second credit.
    EXPECT_EQ(world.accounts.credited.size(), 1u);
}

TEST_F(PlayingShop, TheStoreAsksForNoMoneyAfterThePlayerHasLeftTheGame)
{
    EnterField();
    OpenStore();
    // Shared with the handler, which runs on another thread: atomic for that reason, and held by a
    // shared pointer so that it lives as long as either side needs it.
    const auto isAtTitle = std::make_shared<std::atomic<bool>>(false);
    world.accounts.http.Answer("/purchase/status", [isAtTitle](const ServedRequest&) {
        // Holds back the service's answer until the title screen is reached. The limit of 60,000
        // short sleeps lets the handler end even if the title never comes.
        for (int i = 0; i < 60000 && !*isAtTitle; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return ServedAnswer{.body = R"({"enabled":true})"};
    });
    Tap("stone_100");
    Wait(0.5f);
    world.area.HangUp();
    Read();
    EXPECT_TRUE(Until([this] { return IsTitleReady(); }));
    *isAtTitle = true;
    EXPECT_TRUE(Until([] { return LinkPurchaseListener::GetInstance()->CanRequestPurchase(); }, 20));
    // The late answer said that purchases are enabled, so an order would show that the flow had
    // gone on without the player.
    EXPECT_TRUE(world.accounts.orders.empty());
}

TEST_F(PlayingShop, AFailedPurchaseShowsItsReasonAndAMissingBalanceIsRequestedAgain)
{
    const auto& recounts = Watch<C2A_request_update_purchase_point>();
    EnterField();
    FromTheMenu("OnClickShop");
    Buy(ShopWorld::moneyPack);
    const auto tryWith = [&](const char* step, const char* failure) {
        // One failure for one try: it is used up by the tap, which is why the next step can be
        // tested and the last purchase succeeds without any clearing.
        platform.store.failures[step] = {failure};
        Tap("OnClickProductConfirm");
        Wait(0.1f);
        return Until([] { return LinkPurchaseListener::GetInstance()->CanRequestPurchase(); }, 20) && IsFree();
    };
    ASSERT_TRUE(tryWith("Initialize", "GOOGLE_PLAY_IAB_SETUP_FAILED"));
    EXPECT_TRUE(Read().starts_with("The purchase could not"));
    ASSERT_TRUE(tryWith("CheckAvailable", "GOOGLE_PLAY_PURCHASE_RESTRICTED"));
    EXPECT_EQ(Read(), "The store is not available just now.");
    ASSERT_TRUE(tryWith("Purchase", "GOOGLE_PLAY_PURCHASE_USER_CANCELED"));
    Wait(1);
    // A player who cancels needs no message. The wait before gives a wrong one the time to appear.
    EXPECT_EQ(Dialog(), "");
    Picture("shop_for_money");
    Tap("packItemDetailButton");
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::PackItemDetailWindow); }, 5));
    Wait(0.5f);
    Picture("shop_pack_contents");
    EXPECT_EQ(stage->scene.All<UIPackItemDetailCell>().size(), 3u);
    stage->Back();
    // A count of the stones that no purchase asked for must leave the confirmation open; it closes
    // only after the real purchase below.
    world.area.Send(A2C_response_update_purchase_point{});
    Wait(1);
    ASSERT_TRUE(IsOpen(WindowIndex::PurchaseConfirmDialog1));
    Tap("OnClickProductConfirm");
    ASSERT_TRUE(Until([] { return !IsOpen(WindowIndex::PurchaseConfirmDialog1); }, 10));
    EXPECT_EQ(recounts.size(), 1u);

    OpenStore();
    // From here the request for the balance stays unanswered. The player gets a message and can go
    // on, and the next arrival in an area makes the client ask again: one request for the pack,
    // one left unanswered and one repeated make three.
    world.Ignore<C2A_request_update_purchase_point>();
    Tap("stone_100");
    EXPECT_FALSE(Read().empty());
    EXPECT_TRUE(IsFree());
    world.SendArea();
    EXPECT_TRUE(Until([&] { return recounts.size() == 3; }, 10));
}

TEST_F(PlayingShop, WithoutAnAppStoreThePlayerLinksTheirAccountAndOrdersOnTheWebsite)
{
    const auto& recounts = Watch<C2A_request_update_purchase_point>();
    EnterField();
    // Without the link the first order leads through a question to the page that connects the
    // account. The second call finds the account linked and opens the order page at once, without
    // a question.
    AccountModel::Get().IsFellarySiteConnected = false;
    const std::size_t before = platform.device.opened.size();
    UIPurchaseWindow::OrderOnFellarySite({});
    Tap("CommonDialog/foot/buttons/YES");
    ASSERT_TRUE(Until([&] { return platform.device.opened.size() > before; }, 10) && IsFree());
    EXPECT_NE(platform.device.opened.back().find("/auth/entry/s3cret"), std::string::npos);
    UIPurchaseWindow::OrderOnFellarySite({});
    EXPECT_TRUE(platform.device.opened.back().ends_with("/my/purchase/order?world_number=1"));
    Read();
    // Stones bought on the website reach the account without the game's doing, so the client asks
    // for the balance once the message is closed.
    EXPECT_TRUE(Until([&] { return recounts.size() == 1; }, 5));
}

TEST_F(PlayingShop, TheDailyLotteryDrawAndNewOffersAreShownWhenThePlayerEntersTheField)
{
    EnterField();
    // Switched on after the first arrival, so that the draw and the offers show up with the
    // arrival sent next. The draw's result comes first and has to be left before the offers
    // appear.
    world.Piece<LotteryWorld>().hasDailyDraw = Market().offersFlagItem = true;
    world.SendArea();
    Tap("OnClickAllSkipButton");
    Tap("OnTapReturnButton");
    ASSERT_TRUE(Sees("OnClickOpenLottery"));
    EXPECT_EQ(stage->Text("offerNameLabel"), "Runner's Tonic");
    Wait(1);
    Picture("shop_announcement");
    // Despite its name the button leads to the shop here, since the new offer is an item; CellOf
    // would find no cell otherwise.
    Tap("OnClickOpenLottery");
    EXPECT_FALSE(CellOf(ShopWorld::potion).SoldOut());
}

TEST_F(PlayingShop, NewOffersOfWhichAServerAlwaysTellsLateAreAnnouncedAtTheNextArrival)
{
    EnterField();
    world.Piece<LotteryWorld>().offersFlagGacha = Market().offersFlagItem = true;
    // The delay stays on for both arrivals. The offers of the first come too late to be shown, and
    // are kept for the second.
    world.delay = {15'000};
    world.SendArea();
    Wait(90);
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::FlagGachaAnnounceWindow)) << "the player has gone on";
    world.SendArea();
    // Both offers use the same window, the lottery first, so each has to be closed before the next
    // can be read.
    for (const char* offer : {"Festival lottery", "Runner's Tonic"}) {
        ASSERT_TRUE(Until([&] { return stage->Shows("offerNameLabel"); }, 90)) << offer;
        EXPECT_EQ(stage->Text("offerNameLabel"), offer);
        Tap("UIFlagGachaAnnounceWindow/OnClickClose");
    }
}

TEST_F(PlayingShop, TheSalesmanInTheYondelTalksAndSellsItems)
{
    Market().hasSalesman = true;
    EnterField();
    UIGameMenu::Show(&UIGameMenu::OpenInterior);
    ASSERT_TRUE(Sees("salesTalkText"));
    EXPECT_EQ(stage->Text("salesTalkText"), "Here today, gone tomorrow!");
    Wait(0.5f);
    Picture("shop_salesman");
    Tap("OnOpenListingShop");
    Wait(1);
    Picture("shop_salesmans_wares");
    // Searches only below the salesman's window, because CellOf works on the ordinary shop. If the
    // offer isn't there nothing is tapped.
    const auto ask = [this](std::uint32_t offer) {
        for (const auto* cell :
            WindowManager::GetWindow(WindowIndex::ListingShopWindow)->object.Below<UIShopItemCell>())
            if (cell->CurrentInfo.Code() == offer) return stage->Tap(cell->GetBuyItemButton()->object);
    };
    ask(ShopWorld::ducats);
    Tap("OnClickBuyItemButton");
    EXPECT_NE(Read().find("Royal Ducats"), std::string::npos);
    Wait(0.5f);
    ask(ShopWorld::dress);
    Tap("OnClickDressRoomButton");
    EXPECT_TRUE(Sees("sellInfoRoot")) << "the dress is shown on the hero, and not behind the shop";
}

TEST_F(PlayingShop, ThePlayerSellsItemsUsesLotteryTicketsRestoresStaminaAndBuysACostume)
{
    constexpr std::uint64_t leaf = 2'000'540'011, ilse = 601'340'003;
    // Given before the field is entered, so that the inventory starts with them.
    world.Piece<Purse>().Give(LotteryWorld::ticket, 5);
    for (const std::uint64_t potion : {8'000'590'001u, 8'000'590'002u}) world.Piece<Purse>().Give(potion, 2);
    EnterField();
    ShowInventory({.category = InventoryTabs::InventoryWindowCategory::Others,
        .type = InventoryTabs::InventoryTabType::Materials});
    Tap("sellManyButton");
    ASSERT_TRUE(Sees("noSellItemDescriptionObject"));
    const std::uint32_t leaves = Inventory().GetPossessionCount(leaf);
    WindowManager::GetWindow<UISellManyWindow>()->AddToList(leaf);
    Wait(1);
    Picture("shop_sell_many");
    Tap("sellConfirmButton");
    Wait(0.5f);
    Picture("shop_sell_many_question");
    Tap("OnClickConfirm");
    EXPECT_TRUE(Until([&] { return Inventory().GetPossessionCount(leaf) == leaves - 1; }, 5) && IsFree());

    // Three of the five tickets are used, so the result offers the remaining two.
    StackItemManager::UseManyTicketsItem(LotteryWorld::ticket, 3);
    ASSERT_TRUE(Sees("tapHint"));
    Picture("lottery_ticket");
    Tap("OnClickAllSkipButton");
    ASSERT_TRUE(Sees("oneMoreButtonRoot"));
    EXPECT_EQ(stage->Text("oneMoreUseButtonLabel"), "Use 2 more");
    Wait(0.5f);
    Picture("lottery_tickets_result");
    Tap("closeButtonRoot");
    WindowManager::ShowFieldMenu();

    const auto hero = Inventory().GetCharacterFromBase(ilse);
    WindowManager::CreateAndOpen<&UIStaminaRecoveryWindow::Setup>(hero);
    Tap("OnClickUseStone");
    Wait(0.5f);
    Picture("shop_stamina_question");
    Tap("OnClickBuy");
    // The stones fill the stamina completely and cost 100 of the 300.
    EXPECT_TRUE(Until([&] { return hero->Stamina.IsMax() && Inventory().GetStoneCount() == 200; }, 5));
    const std::uint32_t stamina = hero->Stamina.Now();
    Tap("itemUseBtn");
    // The potion adds its 50 on top of a full stamina, so the maximum doesn't cap it.
    EXPECT_TRUE(Until([&] { return hero->Stamina.Now() == stamina + 50; }, 5));
    Wait(2);
    Picture("shop_stamina");
    stage->Back();

    WindowManager::CreateAndOpen<&UIManaRecoveryWindow::Initialization>();
    const auto mana = [&] { return stage->Get<UILabel>("UIManaRecoveryWindow/valueLabel").Text(); };
    Wait(1);
    const int before = std::stoi(mana());
    EXPECT_TRUE(stage->Shows("manaRecoveryTimeTitle"));
    Tap("UIManaRecoveryWindow/itemUseBtn");
    // At least 50 and not exactly 50, since mana also comes back by itself while the test waits.
    EXPECT_TRUE(Until([&] { return std::stoi(mana()) >= before + 50; }, 5)) << before << " " << mana();
    EXPECT_FALSE(stage->Shows("manaRecoveryTimeTitle")) << "the mana is full";
    Picture("shop_mana");
    stage->Back();

    FromTheMenu("OnClickShop");
    Buy(5908);
    Tap("OnClickDressRoomButton");
    ASSERT_TRUE(Sees("sellInfoRoot"));
    EXPECT_EQ(stage->Text("priceLabel"), "200");
    Wait(2);
    Picture("shop_costume");
    Tap("OnClickPurchaseButton");
    Read();
    // The purchase alone doesn't mark the costume as sold; that takes the flag from the server,
    // which the next test sends.
    EXPECT_FALSE(CellOf(5908).SoldOut());
}

TEST_F(PlayingShop, AnItemThatWasJustBoughtIsntOfferedAgain)
{
    world.Piece<Purse>().Set(Purse::stone, 900);
    EnterField();
    FromTheMenu("OnClickShop");
    constexpr std::uint32_t dress = 5908, itsFlag = 34;
    Buy(dress);
    Tap("OnClickBuyItemButton");
    Read();
    // The server reports the costume as owned while the shop is open, and the cell has to follow
    // without the shop being opened again.
    world.area.Send(
        A2C_request_flag{UserFlagModel::KeyToCategory(UserFlagKey::CategoryPremiumCostume), {{itsFlag, 1}}});
    Wait(1);
    // Looks at the cell as it stands; CellOf would first fetch it anew through the list.
    EXPECT_FALSE(Ref(Shop().GetItemCell(dress))->GetBuyItemButton()->object.Active());

    Buy(ShopWorld::moneyPack);
    // Entered in the server's books before the tap, so that the offers it reports after the
    // payment already count the pack as bought.
    Market().bought[ShopWorld::moneyPack] = 1;
    Tap("OnClickProductConfirm");
    ASSERT_TRUE(Until([] { return !IsOpen(WindowIndex::PurchaseConfirmDialog1); }, 10));
    EXPECT_TRUE(Until([] { return Ref(Shop().GetItemCell(ShopWorld::moneyPack))->SoldOut(); }, 5));
}

} // namespace

} // namespace yondel
