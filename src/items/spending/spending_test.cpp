/*
 * Tests the widgets and windows for spending and selling items, and the waiting for the server's
 * replies, against a staged inventory and server. The tests open a window, act as the player with
 * Tap and TypeCount, change the inventory with Own and answer requests with Receive. Frames and
 * Seconds let time pass, which the tests of time limits depend on. Several tests go through a
 * table of cases in one scene, so each round has to restore what the next one needs.
 */
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "items/spending/count_picker.h"
#include "items/spending/gold_cost.h"
#include "items/spending/owned_count.h"
#include "items/spending/requirement_cells.h"
#include "items/spending/ui_level_up_material_info_cell.h"
#include "items/spending/ui_recovery_item_select_cell.h"
#include "items/spending/ui_sell_gold_item_window.h"
#include "items/spending/ui_stack_item_count.h"
#include "items/testing/item_stage.h"
#include "masterdata/helpers/item_table_helper.h"
#include "modes/shared/pending_request.h"
#include "protocol/enums.h"
#include "protocol/items.h"
#include "resources/window_index.h"
#include "social/guild/guild_model.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

#include "engine/numbers.h"
#include "engine/ui/ui_widget.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// Penny and nugget have the first and the last code that share the base 800000077; `notGold` is
// the next code after them.
constexpr std::uint64_t penny = 8'000'000'770, nugget = 8'000'000'779, notGold = 8'000'000'780, herb = 2'000'000'001;

struct SpendingTest : ItemStage {
    SpendingTest()
    {
        master.Settings({{"ITEMINVENTORY_GOLD_ITEM_BASE_CODE", "800000077"}, {"DEFAULT_LIMIT_GOLD", "999"}});
        // Three nuggets are worth more than 32 bits can hold. Herb has a price in the guild shop,
        // while `notGold` is sold in no shop.
        master.Set(&YondelDatabase::StackedItemTable,
            {{penny, {.id = penny, .name = "Penny", .salePrice = 1}},
                {nugget, {.id = nugget, .name = "Nugget", .salePrice = 2'000'000'000}}, {notGold, {.id = notGold}},
                {herb, {.id = herb, .name = "Herb", .effectType = 30, .shopGuild = 1, .stonePrice = 1.5f}}});
        master.Set(&YondelDatabase::StringTable,
            {{"DIC_SELL_GOLD_ITEM_REQUIRED_FORMAT", "{0} short"}, {"DIC_CMN_GOLD", "Get gold"}, {"DIC_CMN_OK", "OK"}});
    }
    bool IsSelling() { return WindowManager::IsActiveWindow(WindowIndex::SellGoldItemWindow); }
};

// Runs each case through the buttons, the slider or the text field and then checks that callback,
// text and slider agree on the count.
TEST_F(SpendingTest, EveryWayToChooseACountKeepsTheCountInItsRange)
{
    struct Case {
        CountPicker::Range range;
        bool mayRise;
        std::string_view action; // "+", "-", "/" with a position on the slider, or the text to type
        std::uint32_t count;     // expected count; it starts at 3
    };
    // With a step of 5, 3 would rise to 8 and is cut to 7. Half of 7 is 3.5 and gives 4, but half
    // of 5 is 2.5 and gives 2. With `sliderEnd` 8 the full slider asks for 8 and gets the 4
    // allowed. The last four cases forbid a rise: the count stays at 3 however it is raised, but
    // can still fall to 2.
    const Case cases[] = {
        {{.most = 7}, true, "+", 4},
        {{.most = 3}, true, "+", 3},
        {{.most = 7, .step = 5}, true, "+", 7},
        {{.least = 3, .most = 7}, true, "-", 3},
        {{.most = 0}, true, "+", 0},
        {{.most = 7}, true, "/0.5", 4},
        {{.most = 5}, true, "/0.5", 2},
        {{.most = 4, .sliderEnd = 8}, true, "/1", 4},
        {{.least = 1, .most = 7}, true, "/0", 1},
        {{.least = 1, .most = 7, .slidesToZero = true}, true, "/0", 0},
        {{.most = 7}, true, "99999999999999999999", 7},
        {{.most = 7}, true, "-4", 0},
        {{.least = 1, .most = 7}, true, "", 1},
        {{.most = 7}, false, "+", 3},
        {{.most = 7}, false, "/1", 3},
        {{.most = 7}, false, "6", 3},
        {{.most = 7}, false, "-", 2},
    };
    auto& picker = Open<CountPicker>();
    auto& slider = Get<UISlider>("slider");
    for (const Case& each : cases) {
        SCOPED_TRACE(&each - cases);
        // No range reaches 99, so this value shows that the callback hasn't run.
        std::uint32_t told = 99;
        picker.Setup(each.range, 3, [&] { told = picker.Count(); });
        picker.mayRise = each.mayRise;
        if (each.action == "+" || each.action == "-")
            Tap(each.action == "+" ? "OnClickIncrease" : "OnClickDecrease");
        else if (each.action.starts_with('/'))
            slider.SetValue(*Parse<float>(each.action.substr(1)));
        else
            TypeCount("countInput", each.action);
        EXPECT_EQ(told, each.count);
        EXPECT_EQ(Get<UIInput>("countInput").Value(), std::to_string(each.count));
        // The slider has to move back if the count was capped: with an end of 8 and a count of 4
        // it stands at 0.5.
        EXPECT_FLOAT_EQ(slider.Value() * float(each.range.sliderEnd.value_or(each.range.most)), float(each.count));
    }
}

// The count is kept in its range at each keystroke, but the text is left alone until the player
// leaves the field.
TEST_F(SpendingTest, TheCountFollowsWhileThePlayerTypes)
{
    auto& picker = Open<CountPicker>();
    auto& input = Get<UIInput>("countInput");
    std::uint32_t told = 99;
    picker.Setup({.least = 1, .most = 7}, 3, [&] { told = picker.Count(); });
    input.SetSelected(true);
    Frames();
    // "52" already counts as 7, yet the text stays, or the player couldn't go on editing it. An
    // empty text counts as the least, 1.
    constexpr std::pair<const char*, std::uint32_t> texts[] = {{"", 1}, {"5", 5}, {"52", 7}, {"5", 5}};
    for (const auto& [text, count] : texts) {
        input.SetValue(text);
        EXPECT_EQ(told, count) << text;
        EXPECT_EQ(input.Value(), text);
    }
    input.SetValue("52");
    // Leaving the field replaces the text with the count that holds.
    input.SetSelected(false);
    Frames();
    EXPECT_EQ(input.Value(), "7");
}

TEST_F(SpendingTest, APriceAboveThePlayersGoldIsRedAndOffersToSellGoldItems)
{
    Make(
        R"({ "children": [ { "id": "price", "components": [ { "type": "UILabel" } ] }, { "id": "caption", "components": [ { "type": "UILabel" } ] } ] })");
    // The scene has only the two labels that GoldCost needs.
    GoldCost cost;
    cost.Connect(&Get<UILabel>("price"), &Get<UILabel>("caption"), "DIC_CMN_OK");
    Own({{gold, 70}});
    // With false, the caption stays "OK" although 30 gold are missing.
    cost.Show(100, false);
    EXPECT_EQ(Text("caption"), "OK");
    cost.Show(100);
    EXPECT_EQ(Text("caption"), "Get gold");
    EXPECT_EQ(Get<UILabel>("price").Color(), lackColor);
    // EnsureGold fails and opens the window for selling gold items, which shows the missing 100 -
    // 70 = 30.
    EXPECT_FALSE(cost.EnsureGold());
    Frames(3);
    EXPECT_EQ(Text("requiredGoldLabel"), "30 short");

    // Show isn't called again: text and colour follow the inventory by themselves.
    Own({{gold, 100}});
    EXPECT_EQ(Text("caption"), "OK");
    EXPECT_EQ(Get<UILabel>("price").Color(), Color{});
    EXPECT_TRUE(cost.EnsureGold());

    // The discount starts at guild level 2. Below it the full 8000 is due; from there on 5
    // percent, or 400, is taken off.
    master.Set(&YondelDatabase::GuildPrivilegeTable, {{.lowerLevelLimit = 2, .skillLevelUp = 5}});
    GuildModel::Get().GuildInfo.emplace().GuildId = 1;
    EXPECT_EQ(GoldCost::LessGuildDiscount(8000, &GuildPrivilegeData::skillLevelUp), 8000u);
    GuildModel::Get().GuildInfo->GuildLevel = 2;
    EXPECT_EQ(GoldCost::LessGuildDiscount(8000, &GuildPrivilegeData::skillLevelUp), 7600u);
}

// Sells up to the limit, then one piece beyond it, and checks at each step how many requests were
// sent.
TEST_F(SpendingTest, SalesBeyondTheGoldLimitNeedATickedBox)
{
    const auto& sales = Watch<C2A_request_sellitem>();
    // With a limit of 999 there is room for 99 more gold.
    Own({{gold, 900}, {penny, 200}});
    Open<UISellGoldItemWindow>().Setup(5);
    Frames();
    // Nugget is listed although the player has none.
    EXPECT_EQ(Texts("materialName"), "Penny, Nugget");
    EXPECT_EQ(Texts("allCountLabel"), "200, 0");
    // Nothing is chosen yet, so no request may be sent.
    Tap("OnClickSell");
    EXPECT_TRUE(sales.empty());

    // 99 pennies fill the gold exactly to the limit, so there is neither a warning nor a question.
    TypeCount("countPicker", "99");
    EXPECT_FALSE(Shows("limitWarningLabel"));
    Tap("OnClickSell");
    ASSERT_EQ(sales.size(), 1u);
    EXPECT_EQ(sales[0].stacklitems[0].count, 99u);
    // After a refusal the window stays open and the chosen count goes back to 0.
    Receive(A2C_response_sellitem{.result = enum_result_state::error_less_item});
    EXPECT_EQ(DialogKey(), "DIC_REFUSED");
    Answer();
    EXPECT_EQ(Text("sellGoldLabel"), "0");

    // One penny more than fits, so 1 gold would be lost.
    TypeCount("countPicker", "100");
    EXPECT_TRUE(Shows("limitWarningLabel"));
    Tap("OnClickSell");
    EXPECT_EQ(Text("goldOverflowCountLabel"), "1");
    // OK does nothing while the box isn't ticked, so the number of requests stays at 1.
    Tap("OnClickOk");
    EXPECT_EQ(sales.size(), 1u);
    Tap("checkBoxToggle");
    Tap("OnClickOk");
    ASSERT_EQ(sales.size(), 2u);
    // Only a sale that succeeded closes the window.
    Receive(A2C_response_sellitem{});
    EXPECT_FALSE(IsSelling());

    // The sum is too large for 32 bits.
    Own({{penny, 0}, {nugget, 3}});
    Open<UISellGoldItemWindow>().Setup(5);
    // The last row is the nugget's, since the table lists penny first.
    Find("table").Below<CountPicker>().back()->SetCount(3);
    EXPECT_EQ(Text("sellGoldLabel"), "6000000000");
}

TEST_F(SpendingTest, AReplyIsAcceptedEvenIfAnEarlierRequestGotNoReply)
{
    // Counts the calls of the last argument of SendAndWait, which is to run only if the inventory
    // has changed and no reply has come.
    int shownWithoutReply = 0;
    const auto request = [&shownWithoutReply, this] {
        SendAndWait<A2C_response_use_stackeditem>(
            C2A_request_use_stackeditem{}, AnyUpdate, [&shownWithoutReply] { ++shownWithoutReply; });
        Exchange();
    };
    request();
    Own({{gold, 1}}); // some servers send only the inventory's update
    // Gives the client time to stop waiting for the reply after the update.
    Seconds(4);
    EXPECT_EQ(shownWithoutReply, 1);
    request();
    Own({{gold, 2}});
    // This reply belongs to the second request although the first never got one, so the counter
    // stays at 1.
    Receive(A2C_response_use_stackeditem{});
    Seconds(4);
    EXPECT_EQ(shownWithoutReply, 1) << "a handler shows the result of the second request";

    request();
    Own({{gold, 3}});
    // The third request is left without a reply for longer, and then the fourth is refused.
    Seconds(20);
    request();
    Receive(A2C_response_use_stackeditem{.result = 40});
    EXPECT_FALSE(CommunicationWaiting::IsWaiting()) << "the refusal isn't taken for a late reply to the request before";
}

/// Stands for a window that uses an item and waits for the result.
struct Asker : YondelBehaviour {
    using Result = AwaitedChange::Result<A2C_response_use_stackeditem>;
    std::optional<Result> result;
    Routine Ask()
    {
        // The condition is true only at exactly 1 gold, so other changes of the inventory don't
        // end the wait.
        result = co_await AwaitedChange::Send<A2C_response_use_stackeditem>(
            C2A_request_use_stackeditem{}, [] { return ItemInventoryModel::Get().GetGoldAmount() == 1; });
    }
};

// Plays each script of events against a fresh Asker and compares the result with the two flags.
TEST_F(SpendingTest, ReplyAndUpdateAreAwaitedInEitherOrderWithATimeLimit)
{
    using Result = Asker::Result;
    // a: reply, r: refusal, u: the awaited update, o: another update, w: a long wait, h: the server disconnects, x: the
    // window closes, m: the player moves to another place.
    const struct {
        std::string_view script;
        // A refusal counts even after the update ("ur"). An update without a reply is a success
        // ("uw"), and so is a reply without an update ("aw"), but then `hasChanged` is false.
        bool succeeded, hasChanged;
    } cases[] = {{"au", true, true}, {"ua", true, true}, {"r", false, false}, {"aw", true, false}, {"ur", false, true},
        {"uw", true, true}, {"ow", false, false}, {"w", false, false}, {"x", false, false}, {"m", false, false},
        {"h", false, false}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.script);
        auto& asker = scene.Create("asker").Add<Asker>();
        CommunicationWaiting::OpenWnd(); // opened by other code, so it must stay open
        // Takes back the gold of the round before, or the condition would hold from the start.
        Own({{gold, 0}});
        asker.StartRoutine(asker.Ask());
        for (const char step : each.script) {
            Exchange();
            // Checked before each step, so only the last step of a script may bring the result.
            EXPECT_FALSE(asker.result);
            if (step == 'a' || step == 'r') Receive(A2C_response_use_stackeditem{.result = step == 'r' ? 40u : 0u});
            if (step == 'u') Own({{gold, 1}});
            if (step == 'o') Own({{herb, 1}});
            // Lasts 50 seconds, longer than the 30 after which a request times out.
            if (step == 'w') Frames(200, 0.25f);
            if (step == 'h') server.HangUp(), Exchange(), Exchange();
            if (step == 'x') asker.object.SetActive(false);
            // Opens the waiting display again after the move, because the check below expects it
            // to be open.
            if (step == 'm') CommunicationWaiting::ForceClose(), CommunicationWaiting::OpenWnd(), Exchange();
        }
        // Closing the window ends its routine, so "x" is the one script without a result.
        EXPECT_EQ(asker.result.has_value(), each.script != "x");
        EXPECT_EQ(asker.result.value_or(Result{}).Succeeded(), each.succeeded);
        EXPECT_EQ(asker.result.value_or(Result{}).hasChanged, each.hasChanged);
        // The player is told only if the time ran out without a reply and without the awaited
        // update.
        EXPECT_EQ(DialogKey() == "DIC_ERROR_COMMUNICATION", each.script == "ow" || each.script == "w");
        CommonDialogManager::ForceClose();
        // Shows that the routine has closed its own waiting and no more: one CloseWnd must end
        // what is left.
        EXPECT_TRUE(CommunicationWaiting::IsWaiting());
        CommunicationWaiting::CloseWnd();
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    }
}

TEST_F(SpendingTest, ALateReplyIsNotTakenForTheReplyToTheNextRequest)
{
    Own({{gold, 0}});
    // The first window is closed early or times out, and in the second round the server answers
    // just one of the two requests.
    for (const auto& [isFirstAnswered, hasClosed] : {std::pair(true, true), {false, true}, {true, false}}) {
        auto& first = scene.Create("earlier window").Add<Asker>();
        first.StartRoutine(first.Ask());
        if (hasClosed) first.object.SetActive(false);
        Seconds(hasClosed ? 6 : 31); // the request times out after 30
        auto& asker = scene.Create("asker").Add<Asker>();
        asker.StartRoutine(asker.Ask());
        Exchange();
        // This refusal may belong to the first request, so the second window must not take it as
        // its result yet.
        Receive(A2C_response_use_stackeditem{.result = 40});
        if (hasClosed) Seconds(6); // a slow server replies at the intervals of the requests
        EXPECT_FALSE(asker.result);
        if (isFirstAnswered) Receive(A2C_response_use_stackeditem{});
        Seconds(8); // the client waits for a second reply, since the server may have skipped the first request
        ASSERT_TRUE(asker.result);
        // If a second reply came, it decides and the request succeeded. If none came, the refusal
        // was meant for the second window after all.
        EXPECT_EQ(asker.result->Succeeded(), isFirstAnswered);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    }
}

// Covers requests whose waiting is closed by SendAndWait alone, and checks that it ends after
// missing replies, mostly without a message.
TEST_F(SpendingTest, TheWaitForAReplyThatAModelHandlesAlwaysEnds)
{
    using Reply = A2C_response_recovery_mana;
    // Sends the same request several times in a row, so that several replies are due at once.
    const auto ask = [this](int times) {
        for (; times > 0; --times) SendAndWait<Reply>(C2A_request_recovery_mana{1}, AnyUpdate);
        Exchange();
        EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    };
    // True if the waiting has ended after this time and no dialog was shown.
    const auto endsUntold = [this](float seconds) {
        Seconds(seconds);
        return !CommunicationWaiting::IsWaiting() && DialogKey().empty();
    };
    ask(2);
    Receive(Reply{});
    EXPECT_TRUE(CommunicationWaiting::IsWaiting()) << "the second reply is still missing";
    Receive(Reply{});
    EXPECT_TRUE(endsUntold(0));

    ask(2);
    // One reply for two requests must be enough after a short while.
    Receive(Reply{}); // the server has skipped the first request
    EXPECT_TRUE(endsUntold(3));

    ask(1);
    Own({{gold, 1}}); // the server sends only this update and no reply
    EXPECT_TRUE(endsUntold(3));

    PendingRequest request;
    // The second request gets no reply. If the player moves, the waiting ends silently; otherwise
    // the time limit passes and the error is shown.
    for (const bool moves : {true, false}) {
        ask(1);
        request.SendOrTell(C2A_request_get_presents{});
        if (moves) CommunicationWaiting::ForceClose();
        EXPECT_EQ(endsUntold(31), moves);
    }
    EXPECT_EQ(DialogKey(), "DIC_ERROR_COMMUNICATION");
}

// The server sends no reply here, only the new stock, and the window has to close as after a
// confirmed sale.
TEST_F(SpendingTest, ASaleWithoutAReplySucceedsWhenTheInventoryShowsIt)
{
    Own({{gold, 0}, {penny, 2}, {nugget, 1}});
    Open<UISellGoldItemWindow>().Setup(5);
    Frames();
    Find("table").Below<CountPicker>().front()->SetCount(2);
    Tap("OnClickSell");
    // Two pennies at 1 gold are gone and 2 gold have come in, just what the sale should do.
    Own({{gold, 2}, {penny, 0}});
    Seconds(3);
    EXPECT_FALSE(IsSelling() || CommunicationWaiting::IsWaiting());
    EXPECT_EQ(DialogKey(), "");
}

// Follows the counter from the limit of 999 down to 99, in the middle of the count and at its end.
TEST_F(SpendingTest, TheGoldCounterCountsToEachNewAmountAndIsRedAtTheLimit)
{
    Own({{gold, 999}});
    Open<UIStackItemCount>();
    auto& label = Get<UILabel>("stackItemCountLabel");
    EXPECT_EQ(label.Color(), lackColor);
    Own({{gold, 99}});
    EXPECT_EQ(Text("addValue"), "-900");
    Seconds(0.4f);
    // About halfway between 999 and 99; the wide tolerance allows for the exact course of the
    // animation.
    EXPECT_NEAR(*Parse<int>(label.Text()), 550, 100);
    // By now 1.1 seconds have passed and the count must be finished.
    Seconds(0.7f);
    EXPECT_EQ(label.Text(), "99");
    EXPECT_EQ(label.Color(), Color{});
}

TEST_F(SpendingTest, CellsMarkMissingItemsThatAShopSells)
{
    auto& cell = Open<UIRequirementItemCell>();
    // The badge is judged by its scale, since a hidden one is shrunk to 0.
    const auto badge = [&] { return cell.object.FirstBelow<UINotificationBadge>()->transform.LocalScale().x > 0; };
    cell.SetUp(ItemTableHelper::GetItemData(herb), 2, 5, true);
    EXPECT_TRUE(badge());
    EXPECT_EQ(Get<UILabel>("ownedCountLabel").Color(), lackColor);
    cell.SetUp(ItemTableHelper::GetItemData(notGold), 2, 5, true); // no shop sells this item
    EXPECT_FALSE(badge());
    // 5 of 5 is enough, so both the badge and the red colour go away.
    cell.SetUp(ItemTableHelper::GetItemData(herb), 5, 5, true);
    EXPECT_FALSE(badge());
    EXPECT_EQ(Get<UILabel>("ownedCountLabel").Color(), Color{});

    auto& shortage = Open<UIShortageItem>();
    shortage.SetUp(ItemTableHelper::GetItemData(herb), 3);
    // 3 herbs at 1.5 stones make 4.5, which is rounded up.
    EXPECT_EQ(shortage.StoneCost, 5u);
}

// Uses herbs until the limit of 2 recoveries is reached and checks that the next try sends
// nothing.
TEST_F(SpendingTest, RecoveryItemsCantBeUsedOnceTheLimitOfRecoveriesIsReached)
{
    const auto& uses = Watch<C2A_request_use_stackeditem>();
    Own({{herb, 9}});
    auto& cell = Open<UIRecoveryItemSelectCell>();
    cell.Set(ItemInventoryModel::Get().FindStackItem(herb), 2, 77);
    cell.UseItem(2);
    // Each round answers the open request and tries again. The first tap sends the second request,
    // and the second tap gets the dialog. The limit counts uses and not herbs, as the first use
    // already took 2.
    for (int use = 0; use < 2; ++use) {
        Exchange();
        Receive(A2C_response_use_stackeditem{});
        Tap("OnClickUse");
    }
    EXPECT_EQ(DialogKey(), "DIC_RECOVERY_STAMINA_COUNT_LIMIT_USE_DIALOG");
    ASSERT_EQ(uses.size(), 2u);
    EXPECT_EQ(std::tuple(uses[0].itemcode, uses[0].count, uses[0].targetserial), std::tuple(herb, 2u, 77u));
}

} // namespace

} // namespace yondel
