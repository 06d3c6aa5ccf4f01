/*
 * Tests the lotteries from the arrival of the list to the windows that show prizes. The tests play
 * the server: they deliver replies with Receive, record requests with Watch, and let time pass
 * with Seconds or by setting the server clock. The LotteryTest fixture supplies the tables and the
 * usual path of OpenLottery, Draw and WinAndSkip, in that order, since each step needs what the
 * one before has opened or sent. Other tests open a result window directly and feed it prizes.
 */
#include "characters/register.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "menus/widgets/ui_join_description.h"
#include "shop/lottery/lottery_contents_cells.h"
#include "shop/lottery/lottery_product_cells.h"
#include "shop/lottery/results/ui_lottery_item_window.h"
#include "shop/lottery/results/ui_lottery_result.h"
#include "shop/lottery/results/ui_lottery_result_item_cell.h"
#include "shop/lottery/simple/simple_lottery.h"
#include "shop/lottery/ui_lottery_info_dialog.h"
#include "shop/lottery/ui_lottery_window.h"
#include "shop/lottery/ui_pack_item_detail_window.h"
#include "shop/testing/shop_stage.h"
#include "ui/widgets.h"

#include "engine/ui/touch.h"

namespace yondel {

namespace {

using Prize = bought_lottery_pack_item;
using Codes = std::vector<std::uint64_t>;

// The first two share one sale setting, the steps are linked by `prevStepLotteryCode`, and the
// last two name `parent` as their parent.
constexpr std::uint64_t single = 1, tenfold = 2, forTickets = 3, stepOne = 4, stepTwo = 5, parent = 6, child = 7,
                        otherChild = 8;
constexpr std::uint64_t hero = 60'100'000'105, anima = 62'601'000'001;

struct LotteryTest : ShopStage {
    LotteryTest()
    {
        const auto draws = master.Rows<LotteryData::LotteryDrawData>({{1, 1}, {1, 1}});
        // A nonzero `canBuy` also makes the lottery a step-up one, and only codes up to `tenfold`
        // are flag gachas.
        const auto forStones = [&](std::uint64_t code, std::uint32_t canBuy = 0, std::uint64_t before = 0) {
            return LotteryData{.lotteryCode = code,
                .lotteryDrawList = draws,
                .requiredYondelLevel = 1,
                .priceCode = stone,
                .priceCount = 100,
                .canBuy = canBuy,
                .isFlagGacha = code <= tenfold,
                .isStepUpGacha = canBuy != 0,
                .prevStepLotteryCode = before};
        };
        // The ticket lottery is the only one with dates, written as year, month, day and hour. The
        // step lotteries can be bought 4 times and once, which makes five steps in all.
        master.Set(&YondelDatabase::LotteryTable,
            {{single, forStones(single)}, {tenfold, forStones(tenfold)},
                {forTickets, {.lotteryCode = forTickets,
                                 .priceCode = ticket,
                                 .priceCount = 10,
                                 .forceActivateAt = 2024'01'01'10,
                                 .forceExpiredAt = 2024'01'02'10}},
                {stepOne, forStones(stepOne, 4)}, {stepTwo, forStones(stepTwo, 1, stepOne)},
                {parent, forStones(parent)}, {child, forStones(child)}, {otherChild, forStones(otherChild)}});
        // Herb is listed twice with different counts, only the ticket is featured, and the hero is
        // the only character. The prize list test depends on these differences.
        master.Set(&YondelDatabase::LotteryItemTable,
            {{1, master.Rows<LotteryItemData>({{.itemCode = herb, .itemCount = 1}, {.itemCode = potion, .itemCount = 1},
                     {.itemCode = herb, .itemCount = 10}, {.itemCode = ticket, .itemCount = 1, .pickupFlag = 1},
                     {.itemCode = hero, .itemCount = 1}})}});
        master.Set(&YondelDatabase::LotterySaleSettingTable,
            {{.lotteryGroupCode = 900, .name = "Heroes", .leftPackCode = single, .rightPackCode = tenfold},
                {.lotteryGroupCode = 950, .leftPackCode = parent, .pickupState = 1, .isParent = true},
                {.lotteryGroupCode = 1, .leftPackCode = child, .parentLotteryCode = parent},
                {.lotteryGroupCode = 2, .leftPackCode = otherChild, .parentLotteryCode = parent}});
        master.Set(&YondelDatabase::CharacterTable, {{hero, {.code = hero,
                                                                .baseCharacterCode = 601'000'001,
                                                                .name = "Legend",
                                                                .rarity = 5,
                                                                .isLegendCharacter = true}}});
        master.Set(&YondelDatabase::StringTable, {{"DIC_LOTTERY_STEP_UP_COUNT_FORMAT", "{0}/{1}"}});
        // Exactly the price of one stone lottery, so a single stone less is enough to make a draw
        // fail.
        Own({{stone, 100}});
    }
    // The clock is a shared instance, so a time set by one test would otherwise carry over to the
    // next.
    ~LotteryTest() { ServerClock::GetInstance().Reset(); }

    // Puts all codes into one category, which the tests read back as SPECIAL. Only stepOne gets a
    // positive `can_buy`, the same 4 as in its table row.
    static LotteryModel::Packs Packs(const Codes& codes)
    {
        preparation_lottery_packs special{.category = 10};
        for (const std::uint64_t code : codes)
            special.pack_data.push_back({.code = code, .can_buy = code == stepOne ? 4 : -1});
        return {special};
    }
    void OpenLottery(const Codes& codes, std::uint64_t first = 0)
    {
        UILotteryWindow::OpenYondelLotteryWindow(false, first);
        // Lets the window's request go out before the list is delivered as its answer.
        Exchange();
        Receive(A2C_response_preparation_lottery_packs{Packs(codes)});
    }
    void Draw(std::string_view button)
    {
        Seconds(0.5f);
        Tap(button);
        Tap("OnClickBuy");
    }
    // Answers the most recently recorded request, so at least one draw must have been sent before.
    void WinAndSkip(const std::vector<Prize>& items, const std::vector<Prize>& overflow = {})
    {
        Receive(A2C_response_buy_lottery_pack{.code = draws.back().code, .items = items, .exclude_items = overflow});
        Seconds(0.5f);
        Tap("OnClickAllSkipButton");
        Seconds(2.5f);
    }
    static bool ShowsTop() { return WindowManager::GetWindow<UILotteryWindow>()->object.Get<UIPanel>()->Alpha() == 1; }
    // Recording starts when the fixture is built, so it holds every draw of the test.
    const std::vector<C2A_request_buy_lottery_pack>& draws = Watch<C2A_request_buy_lottery_pack>();
};

TEST_F(LotteryTest, RelatedLotteriesShareOneEntryAndAnEndedTicketLotteryIsListedOnlyIfThePlayerHasEnoughTickets)
{
    const auto listed = [&](const Codes& codes) {
        Receive(A2C_response_preparation_lottery_packs{Packs(codes)});
        Codes firsts;
        for (const auto& product :
            ArrangeLotteryProductList(LotteryModel::Get().GetLotteryInfoList(LOTTERY_CATEGORY::SPECIAL)))
            firsts.push_back(product.infos.front().code);
        return firsts;
    };
    // 404 has no table row and the ticket lottery has ended, so neither is listed; tenfold joins
    // the entry of single, and child joins that of parent.
    EXPECT_EQ(listed({single, 404, forTickets, stepOne, tenfold, child, parent}), (Codes{parent, stepOne, single}));
    // A parent on its own, with none of its children on offer, makes no entry.
    EXPECT_EQ(listed({parent}), Codes{});
    // The moment at which the ticket lottery's table row ends, 2 January 2024 at 10:00, in
    // milliseconds.
    const auto end = static_cast<std::uint64_t>(InstantOf(Calendar(2024, 1, 2, 10)).milliseconds);
    ServerClock::GetInstance().Set(end - 60'000);
    EXPECT_EQ(listed({forTickets}), Codes{forTickets});
    // One second after the end the price of 10 decides: with 9 tickets the lottery is gone, with
    // 10 it is still listed.
    ServerClock::GetInstance().Set(end + 1000);
    Own({{ticket, 9}});
    EXPECT_EQ(listed({forTickets}), Codes{});
    Own({{ticket, 10}});
    EXPECT_EQ(listed({forTickets}), Codes{forTickets});
}

TEST_F(LotteryTest, ANewLotteryIsAnnouncedOnceAndHasABadgeUntilTheWindowWasOpened)
{
    // The two codes in front must be passed over: 404 has no table row and stepOne isn't a flag
    // gacha.
    const auto packs = Packs({404, stepOne, single, tenfold});
    Config::GetGameConfig().FlagGachaAnnouncedDatas.AddValue(single);
    EXPECT_EQ(LotteryModel::GetFlagGachaData(packs, true)->code, single);
    EXPECT_EQ(LotteryModel::GetFlagGachaData(packs, false)->code, tenfold);
    // Still both, although single was marked as announced above, because the badge has its own
    // list.
    EXPECT_EQ(LotteryModel::GetAllUnconfirmedFlagGachaData(packs).size(), 2u);
    // Opening the window with only single on offer confirms just that one, so tenfold keeps its
    // badge.
    OpenLottery({single});
    EXPECT_EQ(LotteryModel::GetAllUnconfirmedFlagGachaData(packs).size(), 1u);
}

TEST_F(LotteryTest, ARefusalOrALostConnectionDuringADrawLeadsBackToTheLotteryWindow)
{
    OpenLottery({stepOne, single, tenfold}, tenfold);
    Tap("OnTapOpenButton");
    // Takes one stone away while the purchase dialog is already open, so it is the check after
    // confirming that has to stop the draw. The count of one request further down proves that
    // nothing was sent here.
    Own({{stone, 99}});
    Tap("OnClickBuy");
    EXPECT_EQ(DialogKey(), "DIC_CMN_STONE_NOT_ENOUGH_FORMAT");
    Answer(CommonDialog::ButtonType::NO);
    Own({{stone, 100}});
    Draw("OnTapOpenButton");
    ASSERT_EQ(draws.size(), 1u);
    EXPECT_EQ(draws[0].code, tenfold); // the lottery with the higher code has the first button
    // A change of the inventory alone must not end the wait for the prizes.
    Own({{stone, 100}});
    Seconds(3);
    EXPECT_TRUE(CommunicationWaiting::IsWaiting()) << "the prizes are still to come";

    // Three prizes are delivered, one with an unknown code and one as overflow, and the table
    // shows two cells.
    WinAndSkip({{herb, 1}, {404, 1}}, {{herb, 1}});
    EXPECT_FALSE(ShowsTop());
    EXPECT_EQ(Find("resultItemTable").Below<UILotteryResultItemCell>().size(), 2u);
    Tap("OnTapOnceMoreButton");
    EXPECT_EQ(Read(), "DIC_CMN_ITEM_GET_INVENTORY_SEND_GIFTBOX_MESSAGE2");
    Tap("OnClickBuy");
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    // Any result other than success gives the message, closes the result window and brings the
    // lottery window back.
    Receive(A2C_response_buy_lottery_pack{.result = 1});
    EXPECT_EQ(Read(), "DIC_SIMPLE_LOTTERY_DIALOG_NG");
    EXPECT_TRUE(!IsOpen<UILotteryResult>() && ShowsTop());

    Receive(A2C_response_preparation_lottery_packs{Packs({stepOne, single, tenfold})});
    Draw("OnTapOpenButton");
    EXPECT_EQ(draws.back().code, tenfold); // the same entry is still selected
    WinAndSkip({{herb, 1}});
    Draw("OnTapOnceMoreButton");
    // Losing the connection takes the same way back as a refusal, and the waiting indicator must
    // go away too.
    HangUp();
    EXPECT_TRUE(!IsOpen<UILotteryResult>() && ShowsTop() && !CommunicationWaiting::IsWaiting());
}

TEST_F(LotteryTest, ShowsPrizesEvenIfTheLotteryWindowHasClosed)
{
    OpenLottery({single});
    Draw("OnTapOpenButton");
    // Closed while the draw is still unanswered, so the result window has to open without it.
    WindowManager::Close(WindowIndex::LotteryWindow);
    WinAndSkip({{hero, 1}});
    int finished = 0;
    // The same window object serves all three rounds, so `finished` goes on counting from 1 to 3.
    auto& result = *WindowManager::GetWindow<UILotteryResult>();
    result.OnFinish.Add(result, [&] { ++finished; });
    // The hero is introduced in a window of its own; once that is closed, the result finishes with
    // no further tap.
    ASSERT_TRUE(IsOpen<UIJoinDescription>());
    WindowManager::GetWindow<UIJoinDescription>()->OnTap();
    WindowManager::Close(WindowIndex::CharacterJoinDetailWindow);
    EXPECT_TRUE(finished == 1 && !result.IsOpen());

    OpenLottery({single});
    Draw("OnTapOpenButton");
    // With a bonus prize the player can't return until the bonus has been opened.
    WinAndSkip({{herb, 1}, {.item_code = potion, .item_count = 1, .isbonus = true}});
    EXPECT_FALSE(Shows("returnButton"));
    Tap("OnTapOpenBounusButton");
    EXPECT_EQ(Text("itemGrid/nameLabel"), "Potion");
    Back();
    Frames(3);
    Tap("OnTapReturnButton");
    EXPECT_TRUE(finished == 2 && ShowsTop());

    Receive(A2C_response_preparation_lottery_packs{Packs({single})});
    Draw("OnTapOpenButton");
    WinAndSkip({{hero, 1}});
    // With this flag the result finishes right after the introduction, without the return button,
    // although the lottery window is open this time.
    result.isTutorial = true;
    WindowManager::GetWindow<UIJoinDescription>()->OnTap();
    WindowManager::Close(WindowIndex::CharacterJoinDetailWindow);
    EXPECT_TRUE(finished == 3 && ShowsTop());
}

TEST_F(LotteryTest, ALotteryWithStepsShowsAndOffersTheNextStepAfterEachDraw)
{
    OpenLottery({stepOne});
    // Five steps in all: four purchases of stepOne and one of stepTwo.
    EXPECT_EQ(Text("stepUpCountLabel"), "1/5");
    Draw("OnTapOpenButton");
    for (const char* step : {"2/5", "3/5", "4/5", "5/5"}) {
        WinAndSkip({{herb, 1}});
        // Two labels are visible: one stays at 1/5, since no new list arrives in between, and the
        // other names the step now on offer.
        EXPECT_EQ(Texts("stepUpCountLabel"), std::string("1/5, ") + step);
        EXPECT_FALSE(Shows("onceMoreButton"));
        Draw("OnTapOpenNextStepButton");
    }
    Codes sent;
    for (const auto& draw : draws) sent.push_back(draw.code);
    // The fourth draw uses up stepOne's limit of 4, so the fifth goes to stepTwo, which names
    // stepOne as its predecessor.
    EXPECT_EQ(sent, (Codes{stepOne, stepOne, stepOne, stepOne, stepTwo}));
    WinAndSkip({{herb, 1}});
    EXPECT_FALSE(Shows("openNextButton"));
}

TEST_F(LotteryTest, LotteryGroupsFormAnEndlessCarouselWithButtonsOnlyOnTheCentredGroup)
{
    OpenLottery({parent, child, otherChild});
    // Going back from the first group wraps round to the last one, which is why the draw below is
    // for otherChild.
    Tap("uiLotteryTwoStep/OnPrev");
    Seconds(1.5f);
    EXPECT_EQ(Find("uiGrid").Below<UILotteryOpenButtonSetting>().size(), 1u);
    Draw("OnTapOpenButton");
    ASSERT_EQ(draws.size(), 1u);
    EXPECT_EQ(draws[0].code, otherChild);
}

TEST_F(LotteryTest, TheOwnedCountBesideAnAnimaPrizeLeavesOutPrizesNotShownYet)
{
    // The 30 owned already include the 15 that are about to be shown.
    Own({{anima, 30}});
    Receive(A2C_request_animalist{.animas = {{anima, 30}}});
    Open<UILotteryResult>().Play({.items = {{anima, 10, hero}, {anima, 5}}});
    Seconds(1);
    TapScreen();
    // The second prize of 5 is still hidden, so the count is 30 - 5 = 25; after the next tap it is
    // the full 30.
    EXPECT_EQ(Text("animaCountLabel"), "25");
    // Only the first prize was converted from a hero, so the label disappears with the second one.
    EXPECT_TRUE(Shows("convertLabel"));
    TapScreen();
    EXPECT_EQ(Text("animaCountLabel"), "30");
    EXPECT_FALSE(Shows("convertLabel"));
}

TEST_F(LotteryTest, BackgroundAndTreasureBoxDependOnTheRarityOfThePrizes)
{
    const std::vector<Prize> converted{{anima, 1, hero}, {potion, 1}};
    // The prizes stay the same and only the roll changes; the values lie on both sides of the
    // borders at 33/34 and 66/67.
    for (const auto& [roll, background] : {std::pair(33, 0u), {34, 1u}, {66, 1u}, {67, 2u}})
        EXPECT_EQ(UILotteryResult::BackgroundOf(converted, roll), background);
    // The hero is only a bonus here and the anima isn't converted from one, so even a roll of 100
    // doesn't give background 2.
    EXPECT_EQ(UILotteryResult::BackgroundOf({{potion, 1}, {anima, 1}, {.item_code = hero, .isbonus = true}}, 100), 1u);

    using namespace enum_item_code_token;
    // In each case the result trigger is the start trigger plus 5, for example 6 and 11. `anima`
    // is written with its namespace because the item code constant above has the same name.
    const struct {
        int rarity;
        type kind;
        bool isPickUp;
        int start, result;
    } cases[] = {{6, character, true, 6, 11}, {5, character, false, 3, 8}, {7, character, true, 2, 7},
        {6, enum_item_code_token::anima, true, 12, 17}, {5, equipment, true, 13, 18}, {6, stack, false, 14, 19}};
    for (const auto& one : cases) {
        const auto start = LotteryResultBase::StartTriggerOf(one.rarity, one.kind, one.isPickUp);
        EXPECT_EQ(static_cast<int>(start), one.start);
        EXPECT_EQ(static_cast<int>(LotteryResultBase::ResultTriggerOf(start)), one.result);
    }
}

TEST_F(LotteryTest, TheDailyDrawIsRequestedOnlyWhenDueAndEndsEvenIfTheServerDoesntReply)
{
    const auto& asked = Watch<C2A_request_get_login_bonus>();
    ServerClock::GetInstance().Set(1'700'000'000'000);
    const auto start = [&] {
        const Running daily = WindowManager::GetInstance()->StartRoutine(LotteryModel::Get().DrawDailyLottery());
        Exchange();
        return daily;
    };
    Running daily = start();
    // With no answer the routine gives up within this time. No new date was stored, so the draw is
    // still due for the second start.
    Seconds(31);
    EXPECT_TRUE(daily.Done());

    daily = start();
    Receive(A2C_response_get_login_bonus{.next = 3600, .items = {{herb, 1}}});
    Seconds(3); // the client waits for a second reply, since this one may belong to the first request
    // Two steps are needed: the first skips what is being shown, the second closes the window, and
    // only then does the routine end.
    for (int step = 0; step < 2; ++step) {
        EXPECT_FALSE(daily.Done());
        LotteryModel::Get().StepNextProcess();
        Seconds(3);
    }
    EXPECT_TRUE(daily.Done());
    // The date now lies 3600 seconds ahead, so this start ends at once and the count below stays
    // at two requests.
    EXPECT_TRUE(start().Done());
    EXPECT_EQ(asked.size(), 2u);
}

TEST_F(LotteryTest, ThePrizeListHasEachPrizeOnceWithFeaturedOnesFirst)
{
    const auto shown = [&] {
        Frames(3);
        Codes codes;
        for (const auto* icon : Find("pagesGrid").Below<UIItemDataIcon>()) codes.push_back(icon->ItemData()->Code);
        return codes;
    };
    auto& dialog = Open<UILotteryInfoDialog>();
    // Without a sale setting the dialog begins with the hero's tab, so none of the other prizes
    // are visible.
    dialog.SetUp(*LotteryTableHelper::GetLotteryData(single), nullptr);
    EXPECT_EQ(shown(), Codes{hero});
    EXPECT_TRUE(Shows("rarityTabList2") && !Shows("rarityTabList3")); // the tab for rarity 5
    const LotterySaleSettingData beginsWithOthers{.pickupState = 5};
    dialog.SetUp(*LotteryTableHelper::GetLotteryData(single), &beginsWithOthers);
    // The featured ticket comes first although it is fourth in the table. Herb appears twice
    // because its counts of 1 and 10 make two different prizes.
    EXPECT_EQ(shown(), (Codes{ticket, herb, herb, potion}));
    EXPECT_FALSE(Shows("rarityTabList2"));
}

TEST_F(LotteryTest, SteadyTapsInOnePlaceShowPrizeAfterPrizeButPressNothingInTheirList)
{
    Open<UILotteryResult>().Play({.items = {{potion, 1}, {herb, 1}, {ticket, 1}}});
    Seconds(1);
    const Vec2 place(720, 642); // where the prizes appear
    const auto tap = [&] {
        Down(place);
        Frames(4);
        Up(place);
        Seconds(0.2f);
    };
    std::string shown;
    // One tap for each prize, so a tap that was lost or counted twice would change the collected
    // names.
    for (int taps = 0; taps < 3; ++taps) {
        tap();
        shown += Text("prizeNameLabel") + " ";
    }
    EXPECT_EQ(shown, "Potion Herb Ticket ");
    int pressed = 0;
    const struct : Tracked {
    } listener;
    // The clicked object can be null, so it is checked before its transform is used. Any press on
    // something inside the prize list counts.
    TouchInput::Get().clicked.Add(listener, [&](SceneObject* object) {
        pressed += object && object->transform.IsBelow(Find("resultItemTable").transform);
    });
    // The taps go on at the same place while the list appears; it must open without one of its
    // cells taking a tap.
    for (int taps = 0; taps < 6; ++taps) tap();
    EXPECT_TRUE(Shows("resultItemTable"));
    EXPECT_EQ(pressed, 0);
}

TEST_F(LotteryTest, TicketPrizesAreShownOneByOneAndTheRemainingTicketsCanBeUsedNext)
{
    const auto& used = Watch<C2A_request_use_ticket>();
    Own({{ticket, 2}});
    // Three prizes are shown, but only 2 tickets are owned, so the next use asks for 2.
    Open<UILotteryItemWindow>().Setup(ItemTableHelper::GetItemData(ticket), {{potion, 1}, {herb, 2}, {herb, 3}}, 3);
    Frames(3);
    TapScreen();
    EXPECT_EQ(Text("prizeNameLabel"), "Potion");
    Tap("OnClickAllSkipButton");
    EXPECT_EQ(Find("resultItemTable").Below<UILotteryResultItemCell>().size(), 3u);
    Tap("OnClickOnMore");
    ASSERT_EQ(used.size(), 1u);
    EXPECT_EQ(std::pair(used[0].itemcode, used[0].count), std::pair(ticket, 2u));
}

TEST_F(LotteryTest, QuickTapsThatGoOnAfterAPrizeIsShownUseNoFurtherTicket)
{
    const auto& used = Watch<C2A_request_use_ticket>();
    Own({{ticket, 2}});
    Open<UILotteryItemWindow>().Setup(ItemTableHelper::GetItemData(ticket), {{potion, 1}}, 1);
    Frames(3);
    TapScreen();
    // The position is taken once, so the taps keep hitting the same spot whatever the window shows
    // there.
    const Vec2 more = PointOn(Find("OnClickOnMore"));
    // Twelve taps, 0.28 seconds apart, go on for more than three seconds after the prize has
    // appeared.
    for (int taps = 0; taps < 12; ++taps) {
        Seconds(0.28f);
        Down(more);
        Up(more);
    }
    Frames(3);
    // Lets waiting requests go out, since otherwise the check for none could pass too early.
    Exchange();
    EXPECT_TRUE(used.empty());
}

TEST_F(LotteryTest, AHeroFromATicketIsIntroducedOnlyTheFirstTime)
{
    // Replaces the fixture's prize table for this test, with the hero as the only prize and an
    // effect type set.
    master.Set(&YondelDatabase::LotteryItemTable,
        {{1, master.Rows<LotteryItemData>({{.itemCode = hero, .effectPlayType = 1}})}});
    RegisterCharacterWindows();
    // The second round wins the same hero again, so the introduction must stay away while the name
    // is still shown.
    for (const bool isFirstTime : {true, false}) {
        Open<UILotteryItemWindow>().Setup(ItemTableHelper::GetItemData(ticket), {{hero, 1}}, 1);
        Frames(3);
        TapScreen();
        Frames(3);
        EXPECT_EQ(WindowManager::IsActiveWindow(WindowIndex::CharacterJoinDetailWindow), isFirstTime);
        WindowManager::Close(WindowIndex::CharacterJoinDetailWindow);
        Seconds(1);
        EXPECT_EQ(Text("prizeNameLabel"), "Legend");
        Tap("closeButtonRoot");
    }
}

TEST_F(LotteryTest, TheSimpleLotteryWindowReopensAfterItsPrizesWereShown)
{
    const auto& pulled = Watch<C2A_request_pull_lottery>();
    Open<UISimpleLotteryWindow>();
    Tap("OnClickButton");
    Read();
    ASSERT_EQ(pulled.size(), 1u);
    EXPECT_TRUE(CommunicationWaiting::IsWaiting()) << "the indicator keeps the player from drawing twice";
    // A default reply counts as a refusal and gives the message; the prizes then come in a
    // separate packet.
    Receive(A2C_response_pull_lottery{});
    EXPECT_EQ(Read(), "DIC_SIMPLE_LOTTERY_DIALOG_NG");
    // Four prizes arrive, but only three names are expected below: the gold isn't among them.
    Receive(A2C_lottery_result{1, 1, {{herb, 2}, {potion, 1}, {ticket, 1}, {gold, 5}}});
    EXPECT_FALSE(IsOpen<UISimpleLotteryWindow>());
    TapScreen();
    Seconds(1.5f);
    EXPECT_EQ(Texts("itemName"), "Herb, Potion, Ticket");
    Back();
    Frames(5);
    EXPECT_TRUE(IsOpen<UISimpleLotteryWindow>() && !Shows("closedBox"));
}

TEST_F(LotteryTest, ALotterySelectedAfterADrawStaysSelectedWhenTheNewListArrives)
{
    OpenLottery({stepOne, single});
    const auto choose = [](std::uint64_t code) {
        Ref(WindowManager::GetWindow<UILotteryWindow>()->GetLotteryItemCell(code))->OnTapProductCell();
    };
    choose(single);
    // The heading of the lottery that was drawn, kept to show later that the selection hasn't
    // jumped back to it.
    const std::string drawn = Text("headingLabel");
    Draw("OnTapOpenButton");
    WinAndSkip({{herb, 1}});
    Tap("OnTapReturnButton");
    Seconds(1);
    ASSERT_TRUE(ShowsTop());
    choose(stepOne);
    // The list arrives only after the player has chosen another lottery, and that newer choice
    // must win.
    Receive(A2C_response_preparation_lottery_packs{Packs({stepOne, single})});
    EXPECT_NE(Text("headingLabel"), drawn);
}

TEST_F(LotteryTest, RequestsTheListAgainWhenALotteryEndsAndKeepsTheSelection)
{
    const auto& asked = Watch<C2A_request_preparation_lottery_packs>();
    const std::uint64_t now = 1'700'000'000'000;
    ServerClock::GetInstance().Set(now);
    LotteryModel::Packs packs = Packs({stepOne, single});
    // Gives stepOne 60 seconds to live, which the Packs helper can't express; that is why the
    // window is opened with an empty list first.
    packs[0].pack_data[0].alive_sec = 60;
    OpenLottery({});
    Receive(A2C_response_preparation_lottery_packs{packs});
    Ref(WindowManager::GetWindow<UILotteryWindow>()->GetLotteryItemCell(single))->OnTapProductCell();
    EXPECT_EQ(Text("headingLabel"), "Heroes");
    EXPECT_EQ(asked.size(), 1u);
    // One second past the end of stepOne. The window must notice this by itself and ask for the
    // list a second time.
    ServerClock::GetInstance().Set(now + 61'000);
    Seconds(2);
    Exchange();
    ASSERT_EQ(asked.size(), 2u);
    Receive(A2C_response_preparation_lottery_packs{Packs({single})});
    // Single was the second entry and is now the only one, so the selection has to follow the
    // lottery and not its position.
    EXPECT_EQ(Text("headingLabel"), "Heroes");
    EXPECT_FALSE(WindowManager::GetWindow<UILotteryWindow>()->GetLotteryItemCell(stepOne));
}

} // namespace

} // namespace yondel
