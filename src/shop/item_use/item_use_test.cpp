/*
 * Tests the windows that spend or sell items by tapping their buttons, typing counts and playing
 * the server's part. Inventory changes arrive through Own or Receive, and the checks read the
 * labels, the windows' results and the requests collected by Watch. The fixture's low limits and
 * small ticket prices put the edge cases within reach of a few taps. The selling tests build on
 * the same fixture and add a prepared list of items.
 */
#include "characters/character_inventory_info.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/spending/count_picker.h"
#include "masterdata/helpers/item_table_helper.h"
#include "shop/item_use/recovery_windows.h"
#include "shop/item_use/ticket_windows.h"
#include "shop/item_use/ui_continuous_use_window.h"
#include "shop/item_use/ui_evolve_use_stone_window.h"
#include "shop/item_use/ui_sell_many_window.h"
#include "shop/testing/shop_stage.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"

namespace yondel {

namespace {

struct ItemUseTest : ShopStage {
    ItemUseTest()
    {
        // The gold limit is far below the price of a single herb, so a sale exceeds it at once.
        // With one recovery allowed, the first purchase already uses up the limit.
        master.Settings({{"DEFAULT_LIMIT_GOLD", "1000"}, {"STAMINA_RECOVERY_COUNT_LIMIT", "1"},
            {"MANA_RECOVERY_COUNT_LIMIT", "1"}});
        // One batch is 3 tickets and pays for 1800 seconds, which is 30 minutes.
        master.Set(&YondelDatabase::WorldAreaTable,
            {{1, {.joinItemCode = ticket, .joinItemNum = 3, .joinItemLimitLot = 5, .limitTime = 1800}}});
        // Gives this key a real text, so that the test of a stay can read the minutes.
        master.Set(&YondelDatabase::StringTable, {{"DIC_YONDEL_MULTI_TICKET_LIMIT_TIME_FORMAT1", "{0} min"}});
    }
    /// Opens the recovery window for a tired hero and returns the position of the first potion's button.
    Vec2 FirstPotion()
    {
        const characterinformation_struct hero{
            .serial = 5, .code = 60'000'000'101, .stamina = {.stamina = 10, .maxstamina = 100}};
        // Raises the limit from 1 to 5, so that it can't be what stops a second potion in the
        // double tap tests.
        master.Settings({{"STAMINA_RECOVERY_COUNT_LIMIT", "5"}});
        // The hero has to be in the inventory before Setup, which gets it from there by its
        // serial.
        Receive(A2C_update_inventory{{.flag = ItemInventoryModel::Characters, .character = {.characters = {hero}}}});
        Open<UIStaminaRecoveryWindow>().Setup(ItemInventoryModel::Get().GetCharacterFromSerial(5));
        Frames(2);
        // The result is a position and not a button, so later touches hit whatever lies there by
        // then.
        return PointOn(Find("OnClickUse"));
    }
    // Presses and releases at a fixed point, then runs a few frames so that the window can react
    // before the next touch.
    void Touch(Vec2 point)
    {
        Down(point);
        Up(point);
        Frames(3);
    }
};

TEST_F(ItemUseTest, NoMoreTimeSavingItemsCanBeUsedThanTheTimerNeedsAndTheBackKeyUsesNone)
{
    Own({{potion, 12}});
    const auto potions = ItemInventoryModel::Get().FindStackItem(potion);
    auto& window = Open<UIContinuousUseWindow>();
    // 12 potions are owned and 99 are typed, but a remaining time of 3700 allows only 3. When it
    // falls to 1800, the count already chosen has to drop to 1 before the tap.
    window.Setup(potions, 5, 3700);
    TypeCount("countPicker", "99");
    EXPECT_EQ(window.UseCount, 3u);
    window.UpdateRemainingValue(potions, 1800);
    Tap("OnClickUseButton");
    EXPECT_TRUE(window.Confirmed && window.UseCount == 1);

    // With a remaining time of 0, the 5 passed to Setup caps the count instead. The window is the
    // same object as before, so the checks also show that Confirmed was reset from the first use.
    Open<UIContinuousUseWindow>().Setup(potions, 5, 0);
    TypeCount("countPicker", "99");
    Back();
    EXPECT_EQ(window.UseCount, 5u);
    EXPECT_FALSE(window.IsOpen() || window.Confirmed);
}

TEST_F(ItemUseTest, OnlyTheConfirmButtonUsesTicketsAndOnlyWhenThereAreEnough)
{
    // Exactly the price of area 1, so the confirm button has to work.
    Own({{ticket, 3}});
    auto& window = Open<UIUseTicketSelectionWindow>();
    window.SetUp(1, 4, "Mine");
    Tap("OnConfirmButton");
    EXPECT_TRUE(window.Result);
    // The first round left Result true. Opening the window again has to reset it, or closing
    // without a confirmation would count as one.
    Open<UIUseTicketSelectionWindow>().SetUp(1, 4, "Mine");
    window.Close();
    EXPECT_FALSE(window.Result);

    // One ticket short of the price: the message says so and the button is disabled.
    Own({{ticket, 2}});
    Open<UIUseTicketSelectionWindow>().SetUp(1, 4, "Mine");
    EXPECT_TRUE(Text("messageLabel").ends_with("DIC_YONDEL_TICKET_EMPTY_MESSAGE_FORMAT1"));
    EXPECT_FALSE(Get<UIButton>("confirmButton").Enabled());
    // This test defines nothing with the id 404, and the window has to close without a result.
    window.SetUpForInstanceDungeon(404, "Nowhere", true);
    EXPECT_FALSE(window.IsOpen() || window.Result);
}

TEST_F(ItemUseTest, EnteringAnAreaForManaNeedsEnoughOfTheYondelsMana)
{
    constexpr std::uint64_t mana = DataUtility::TokenToCode(enum_item_code_token::mana);
    master.Set(&YondelDatabase::WorldAreaTable, {{2, {.joinItemCode = mana, .joinItemNum = 30}}});
    // This mana belongs to the player's field data and not to the item inventory, so the window
    // needs a field with a Self to read it from.
    SelfPlayerFieldData& self = scene.Create("self").Add<SelfPlayerFieldData>();
    FieldManager field;
    FieldManager::SetInstance(field);
    field.Self = &self;
    auto& window = Open<UIUseTicketSelectionWindow>();
    // The price is 30, so 29 is just too little and 30 just enough.
    for (const std::uint32_t owned : {29u, 30u}) {
        self.YondelMana.Set({.mana = owned, .maxmana = owned});
        window.SetUp(2, 4, "Mine");
        EXPECT_EQ(Get<UIButton>("confirmButton").Enabled(), owned == 30);
    }
}

TEST_F(ItemUseTest, AStayInAnAreaIsPaidInWholeBatchesOfTickets)
{
    Own({{ticket, 7}});
    std::vector<std::uint32_t> answers;
    // A payment records its number of tickets and the other callback records 0, so one list shows
    // which callback ran and in what order.
    const auto setUp = [&](std::uint32_t area) {
        Open<UIUseMultiTicketSelectionWindow>().SetUp(
            area, [&](stack_item_struct paid) { answers.push_back(paid.count); }, [&] { answers.push_back(0); });
    };
    setUp(1);
    // Only whole batches of 3 count: 2 tickets buy nothing, 5 buy one batch, and 9 are limited to
    // the 7 owned, which hold two batches. The confirmation therefore pays 6 tickets and the
    // seventh stays.
    for (const auto& [typed, stay] : {std::pair("2", "0 min"), {"5", "30 min"}, {"9", "60 min"}}) {
        TypeCount("countPicker", typed);
        EXPECT_EQ(Text("limitTimeLabel"), stay);
    }
    Tap("OnConfirmButton");
    // Area 404 isn't in the table, so the second callback answers without a tap.
    setUp(404);
    EXPECT_EQ(answers, (std::vector<std::uint32_t>{6, 0}));
}

TEST_F(ItemUseTest, StaminaCanBeBoughtOnlyWithEnoughStonesAndOnlyAsOftenAsAllowed)
{
    const auto& sent = Watch<C2A_request_recovery_stamina>();
    ServerClock::GetInstance().Set(1'700'000'000'000);
    // The interval starts at the clock's current time and lasts 25 hours and 30 seconds. The extra
    // 30 seconds keep the text at "25:00:" while the test runs, and the 25 hours show that a full
    // day isn't dropped from it.
    characterinformation_struct hero{.serial = 5,
        .code = 60'000'000'101,
        .stamina = {.stamina = 10,
            .maxstamina = 100,
            .based_at = 1'700'000'000'000,
            .recovery_stamina = 1,
            .recovery_interval = 25 * 3'600'000 + 30'000}};
    const auto tell = [&] {
        Receive(A2C_update_inventory{{.flag = ItemInventoryModel::Characters, .character = {.characters = {hero}}}});
    };
    // The first tap asks for the purchase and the second confirms it in the purchase dialog.
    const auto pay = [&] {
        Tap("OnClickUseStone");
        Tap("OnClickBuy");
    };
    tell();
    // 99 stones are one short of the price. A potion with a count of 0 must not get a cell, so
    // only the stone is listed.
    Own({{stone, 99}, {potion, 0}});
    Open<UIStaminaRecoveryWindow>().Setup(ItemInventoryModel::Get().GetCharacterFromSerial(5));
    Frames(2);
    EXPECT_TRUE(Text("recoveryTime").starts_with("25:00:"));
    EXPECT_EQ(Texts("nameLabel"), "Stone");
    pay();
    EXPECT_EQ(DialogKey(), "DIC_CMN_STONE_NOT_ENOUGH_FORMAT");
    Answer(CommonDialog::ButtonType::NO);
    Seconds(0.5f);
    EXPECT_TRUE(sent.empty());

    // The window isn't set up again here; it has to pick up the new stones and the potion from the
    // inventory update.
    Own({{stone, 100}, {potion, 1}});
    EXPECT_EQ(Texts("nameLabel"), "Stone, Potion");
    pay();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].serial, 5u);
    Receive(A2C_response_recovery_stamina{});
    // 110 is above the maximum of 100: the bar has to stop at 1 while the label shows the full
    // number.
    hero.stamina.stamina = 110;
    hero.stamina.stamina_recoverycount = 1;
    tell();
    // The bar is still moving up from its old value right after the update and reaches the end
    // within the next two seconds.
    EXPECT_LT(Get<UIProgressBar>("valueBar").Value(), 1);
    Seconds(2);
    EXPECT_EQ(Get<UIProgressBar>("valueBar").Value(), 1);
    EXPECT_EQ(Text("valueLabel"), "110");
    // The hero now has one recovery, which is the fixture's limit, so the tap brings up the limit
    // message instead of a purchase.
    Tap("OnClickUseStone");
    EXPECT_EQ(DialogKey(), "DIC_RECOVERY_STAMINA_COUNT_LIMIT_USE_DIALOG");
    // The clock is shared, so the time set here would carry over into later tests.
    ServerClock::GetInstance().Reset();
}

TEST_F(ItemUseTest, ADoubleTapUsesOnlyOnePotion)
{
    const auto& sent = Watch<C2A_request_use_stackeditem>();
    Own({{stone, 0}, {potion, 3}});
    const Vec2 use = FirstPotion();
    // Both touches come before the exchange, so the second one arrives while the first request has
    // no answer yet.
    for (int tap = 0; tap < 2; ++tap) Touch(use);
    Exchange();
    EXPECT_EQ(sent.size(), 1u);
}

TEST_F(ItemUseTest, ADoubleTapOnTheLastPotionDoesntUseTheItemThatTakesItsPlace)
{
    constexpr std::uint64_t elixir = potion + 9;
    const auto& sent = Watch<C2A_request_use_stackeditem>();
    // The elixir has the potion's effect type, so both are listed in this window and the elixir
    // can move up into the potion's place.
    master.Set(&YondelDatabase::StackedItemTable, {{stone, {.id = stone}}, {potion, {.id = potion, .effectType = 30}},
                                                      {elixir, {.id = elixir, .effectType = 30}}});
    Own({{stone, 0}, {potion, 1}, {elixir, 1}});
    const Vec2 use = FirstPotion();
    // Each touch is answered completely before the next, so waiting for a reply can't be what
    // stops the second. Setting the potions to 0 removes their cell and puts the elixir under the
    // same point.
    for (int tap = 0; tap < 2; ++tap) {
        Touch(use);
        Exchange();
        Receive(A2C_response_use_stackeditem{});
        Own({{potion, 0}});
    }
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].itemcode, potion);
}

TEST_F(ItemUseTest, AnUnrelatedInventoryUpdateDoesntEndTheWaitForAPurchaseWithStones)
{
    Own({{stone, 500}});
    const auto stones = ItemInventoryModel::Get().FindStackItem(stone);
    std::uint32_t herbs = 0;
    // Covers each way to pay with stones in turn: stamina, mana, evolution and training.
    for (const std::function<void()>& pay :
        {std::function<void()>([] { ItemInventoryModel::UseStoneStaminaRecovery(5); }),
            std::function<void()>([] { ItemInventoryModel::UseStoneManaRecovery(1); }),
            std::function<void()>([&] { ItemInventoryModel::SendStackedItemShorteningEvolution(1, 2, *stones, 50); }),
            std::function<void()>([&] { ItemInventoryModel::SendStackedItemShorteningTraining(1, *stones, 50); })}) {
        pay();
        Exchange();
        // The number of herbs grows from 1 to 4, so each round brings a real change that has
        // nothing to do with stones. It also tells in a failure message which round it was.
        Own({{herb, ++herbs}});
        Seconds(3);
        EXPECT_TRUE(CommunicationWaiting::IsWaiting()) << herbs;
        // Ends the wait by hand, so that the next round can't pass because of a wait left over
        // from this one.
        CommunicationWaiting::ForceClose();
        Frames(2);
    }
}

TEST_F(ItemUseTest, ManaCanBeBoughtWithoutAFacilityThatCollectsIt)
{
    const auto& sent = Watch<C2A_request_recovery_mana>();
    Own({{stone, 100}});
    Open<UIManaRecoveryWindow>().Initialization();
    Frames(2);
    // No facility collects mana here, so the title says that there is no recovery, but paying with
    // stones has to work all the same.
    EXPECT_TRUE(Text("manaRecoveryTimeTitle").ends_with("DIC_YONDEL_MENU_MANA_RECOVERY_NONE"));
    Tap("OnClickUseStone");
    // This touch follows the opening of the dialog at once and falls into the time in which SetUp
    // has quick taps ignored.
    Touch(PointOn(Find("OnClickBuy")));
    Exchange();
    EXPECT_TRUE(sent.empty()) << "the player can't have read the price yet";
    Tap("OnClickBuy");
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].usecount, 1u);
}

TEST_F(ItemUseTest, ChecksTheStonesAgainWhenThePlayerConfirmsAFacilityUpgrade)
{
    int built = 0;
    Own({{stone, 20}});
    auto& window = Open<UIEvolveUseStoneWindow>();
    window.SetUp({{ItemTableHelper::GetItemData(herb), 1}}, 2, [&] { ++built; });
    EXPECT_EQ(Text("needStoneCountLabel"), "20");
    Tap("OnClickConfirm");
    // The stones drop to 19 while the confirmation is open, so the check made when the window
    // opened no longer holds.
    Own({{stone, 19}});
    Answer();
    Seconds(0.5f);
    EXPECT_EQ(DialogKey(), "DIC_CMN_STONE_NOT_ENOUGH_FORMAT");
    Answer(CommonDialog::ButtonType::NO);
    Seconds(0.5f);
    // After the refusal the window has to be usable again. A count of exactly one build shows that
    // the refused attempt didn't build anything.
    Own({{stone, 20}});
    Tap("OnClickConfirm");
    Answer();
    EXPECT_TRUE(built == 1 && !window.IsOpen());
}

struct SellManyTest : ItemUseTest {
    // Owns more than one herb and potion but a single ticket, lists the given codes and runs two
    // frames so that their cells exist before a test types into them.
    UISellManyWindow& List(std::initializer_list<std::uint64_t> codes)
    {
        Own({{herb, 3}, {potion, 4}, {ticket, 1}});
        auto& window = Open<UISellManyWindow>();
        for (const std::uint64_t code : codes) window.AddToList(code);
        Frames(2);
        return window;
    }
    // Watching starts when the fixture is constructed, so the list covers the requests of the
    // whole test.
    const std::vector<C2A_request_sellitem>& sales = Watch<C2A_request_sellitem>();
};

TEST_F(SellManyTest, SellsItemsOneByOneAndGoesOnAfterARefusal)
{
    // 404 isn't in the list, and removing it must leave the other entries alone.
    List({ticket, potion, herb}).DiscardFromList(404);
    TypeCount("cellTable", "1");
    Tap("OnClickSell");
    EXPECT_TRUE(Shows("warningVisibleObject"));
    // Without the checkbox the confirmation must not send anything, because gold would be lost.
    Tap("OnClickConfirm");
    EXPECT_TRUE(sales.empty());
    Tap("checkBoxToggle"); // agrees to lose the gold that exceeds the limit
    Tap("okButton");
    // The second of the three sales is refused. Each reply is given only while the window waits,
    // and the exchange after it lets the next request go out.
    for (const std::uint32_t result : {0u, 1u, 0u}) {
        EXPECT_TRUE(CommunicationWaiting::IsWaiting());
        Receive(A2C_response_sellitem{.result = result});
        Exchange();
    }
    std::vector<std::uint64_t> sold;
    for (const auto& sale : sales) sold.push_back(sale.stacklitems.at(0).itemcode);
    // The items were added as ticket, potion, herb but are sold in the order herb, potion, ticket.
    // The potion's request is in the list even though it was refused.
    EXPECT_EQ(sold, (std::vector{herb, potion, ticket}));
    EXPECT_TRUE(DialogText().ends_with("PACKAGESELL_ERRORDIALOG"));
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_TRUE(Shows("noSellItemDescriptionObject") && !Shows("sellPriceLabel"));
}

TEST_F(SellManyTest, TotalPricesDontOverflowAndNothingMoreIsSoldAfterASaleWithoutAReply)
{
    auto& window = List({herb});
    // One herb sells for 2,000,000,000, so three make 6,000,000,000, which doesn't fit into 32
    // bits.
    TypeCount("cellTable", "3");
    EXPECT_EQ(Text("totalSellPriceLabel"), "6000000000");
    EXPECT_TRUE(Shows("overLimitDescriptionObject"));
    window.DiscardFromList(herb);
    // A sale can fail in two ways: no reply comes until the wait times out, or the connection
    // closes. Both have to end the wait, but only the first shows the communication error here.
    for (const bool hangsUp : {false, true}) {
        for (const std::uint64_t code : {potion, ticket}) window.AddToList(code);
        Tap("OnClickSell");
        Tap("OnClickConfirm");
        if (hangsUp)
            HangUp();
        else
            Seconds(31);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        EXPECT_EQ(Read(), hangsUp ? "" : "DIC_ERROR_COMMUNICATION");
    }
    EXPECT_EQ(sales.size(), 2u); // after a failure the other items aren't sold
}

} // namespace

} // namespace yondel
