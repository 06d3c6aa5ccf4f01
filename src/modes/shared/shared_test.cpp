/*
 * Tests the shared parts of the modes, and some models that use them, with widgets in a scene and
 * a simulated server and clock. The fixture sets up the account, the time and a few master data; a
 * test then opens widgets or sends requests, lets frames or seconds pass, and checks visible texts
 * or what the callbacks recorded. Replies are put in by hand, so a test chooses their order and
 * delay.
 */
#include "items/icons/ui_item_data_icon.h"
#include "items/register.h"
#include "modes/dungeon_models.h"
#include "modes/enigma_model.h"
#include "modes/register.h"
#include "modes/shared/countdown_label.h"
#include "modes/shared/pending_request.h"
#include "modes/shared/ranking_list.h"
#include "modes/shared/ranking_source.h"
#include "modes/shared/reward_ladder.h"
#include "modes/war_models.h"
#include "player/user_info_model.h"
#include "protocol/items.h"
#include "protocol/raids.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"

#include "engine/device_clock.h"

#include <gtest/gtest.h>

namespace yondel {

namespace {

// Only leaf and twig are in the fixture's item table. The code of pack has to be one that IsPack
// recognizes; its contents are set in the test that needs them.
constexpr std::uint64_t leaf = 2'000'000'001, twig = 2'000'000'002, pack = 7'000'000'001;

struct ModePieces : testing::Test, ServerStage {
    ModePieces()
    {
        RegisterItemComponents();
        RegisterModeComponents();
        // The clock and the models are singletons that outlive a test, so each test starts by
        // setting them again.
        ServerClock::GetInstance().Set(1'700'000'000'000);
        UserInfoModel::Get().AccountId = 7;
        master.Set(&YondelDatabase::StackedItemTable, {{leaf, {.id = leaf}}, {twig, {.id = twig}}});
        master.Set(&YondelDatabase::GuildFlagTable, {{.code = 3}});
    }
    static void Pass(std::uint64_t milliseconds)
    {
        // Moves the server clock only and runs no frames, so a test must call Update itself.
        ServerClock::GetInstance().Set(GameTime::Now().time + milliseconds);
    }
};

// Shows different rows in one list in turn. The second lacks the flag, the mark and the guild of
// the first, so a part that a cell fails to reset would still be visible.
TEST_F(ModePieces, AReusedRankingCellShowsOnlyItsNewRowAndNamesAsPlainText)
{
    const RankingStyle style{.rankKey = "rank"};
    auto& list = Open<RankingList>();
    // Account 7 makes this the player's own row. The markup in the name must appear as typed, and
    // the line break must be dropped.
    list.Show({RankingRow::OfPlayer(1, 7, "[b]Ann\n", 1234567, {5, "Herons", 3})}, style);
    Frames(2);
    EXPECT_EQ(Text("pointLabel"), "1,234,567");
    EXPECT_EQ(Text("nameLabel"), "[b]Ann");
    EXPECT_TRUE(Shows("guildFlagIcon") && Shows("ownMark") && Shows("guildLabel"));

    list.Show({RankingRow::OfPlayer(1, 8, "Bob", 5, {})}, style);
    Frames(2);
    EXPECT_FALSE(Shows("guildFlagIcon") || Shows("ownMark") || Shows("guildLabel"));
    list.Show({RankingRow::OfGuild(1, 5, {5, "Herons", 3})}, style);
    Frames(2);
    EXPECT_EQ(Text("nameLabel"), "Herons");
    EXPECT_FALSE(Shows("noDataSymbol"));
    list.Show({}, style);
    EXPECT_TRUE(Shows("noDataSymbol"));
}

// The first two rankings have the same accounts, 101 to 140, and differ only in score, so the list
// must stay halfway down. The third has accounts 201 to 240 and must start at the top.
TEST_F(ModePieces, ARankingThatArrivesAgainKeepsItsScrollPosition)
{
    const auto ranking = [](std::uint32_t firstPlayer, std::uint64_t score) {
        RankingRows rows;
        for (std::uint32_t rank = 1; rank <= 40; ++rank)
            rows.push_back(RankingRow::OfPlayer(rank, firstPlayer + rank, "Ann", score, {}));
        return rows;
    };
    auto& list = Open<RankingList>();
    const auto show = [&](const RankingRows& rows) {
        list.Show(rows, {.rankKey = "rank"});
        Frames(2);
    };
    show(ranking(100, 5));
    auto& view = *list.object.FirstBelow<UIScrollView>();
    view.SetDragAmount(0, 0.5f, true);
    Frames(2);
    show(ranking(100, 6));
    EXPECT_NEAR(view.DragAmount().y, 0.5f, 0.05f);
    EXPECT_EQ(Text("pointLabel"), "6");
    show(ranking(200, 6));
    EXPECT_EQ(view.DragAmount().y, 0);
}

// Makes empty rows, as many as the reply has lines: their number is enough to tell the replies
// apart.
RankingRows AsManyRowsAs(const A2C_response_tower_user_ranking& reply) { return RankingRows(reply.rankdata.size()); }

// AskForRows compares only the option of a reply, not a key. Of two open requests with the same
// option, the one sent first must therefore get the first reply.
TEST_F(ModePieces, EachRankingReplyGoesToItsRequestHoweverLateItComes)
{
    constexpr auto source =
        RankingSourceOf<C2A_request_tower_user_ranking_range, C2A_request_tower_user_ranking_select, &AsManyRowsAs>();
    const auto& selections = Watch<C2A_request_tower_user_ranking_select>();
    const RankingRequests rankings(source, source);
    std::string told;
    const auto asker = [&](const char* name) {
        return [&told, name](const RankingRows& rows) { told += Format("{0}{1} ", name, rows.size()); };
    };
    const auto reply = [this](RankingOption option, std::size_t rows) {
        A2C_response_tower_user_ranking message{.optiondata = std::uint32_t(option)};
        message.rankdata.resize(rows);
        Receive(message);
    };
    // The menu's reply comes after 16 seconds, when the dialog has been waiting for the same
    // option for 5. It must go to the menu all the same, and the next one to the dialog, 15
    // seconds after its request.
    rankings.Request(RankingType::User, 4, {}, asker("menu"));
    Seconds(11);
    rankings.RequestOwn(5, asker("own"));
    rankings.Request(RankingType::User, 5, {1, 1}, asker("dialog"));
    Seconds(5);
    reply(RankingOption::All, 3);
    Seconds(10);
    reply(RankingOption::Own, 0);
    reply(RankingOption::All, 1);
    EXPECT_EQ(told, "menu3 own0 dialog1 ");
    ASSERT_EQ(selections.size(), 1u);
    // 3 is RankingOption::Own, and 7 is the fixture's account: the player's own row is a selection
    // of a single id.
    EXPECT_EQ(selections[0].optiondata, 3u);
    EXPECT_EQ(selections[0].accountid, std::vector<std::uint32_t>{7});

    told.clear();
    // Both requests are open with the same option, so only their order can decide which reply is
    // whose.
    rankings.Request(RankingType::User, 4, {}, asker("first"));
    rankings.Request(RankingType::User, 5, {}, asker("second"));
    reply(RankingOption::All, 3);
    Seconds(6); // a network may pause
    reply(RankingOption::All, 1);
    EXPECT_EQ(told, "first3 second1 ");
}

TEST_F(ModePieces, RewardPacksListTheirContentsAndUnknownItemsAreNotShown)
{
    // List 1 has 2 leaves and 1 twig, and list 2 has 5 leaves. The pack draws both, so AllOf gives
    // two entries, the first with 2 + 5 = 7 leaves, and LastDrawOf gives only the entry of list 2.
    master.Set(&YondelDatabase::LotteryItemTable,
        {{1, master.Rows<LotteryItemData>({{.itemCode = leaf, .itemCount = 2}, {.itemCode = twig, .itemCount = 1}})},
            {2, master.Rows<LotteryItemData>({{.itemCode = leaf, .itemCount = 5}})}});
    master.Set(
        &YondelDatabase::LotteryTable, {{pack, {.lotteryDrawList = master.Rows<LotteryData::LotteryDrawData>(
                                                    {{.lotteryItemDataCode = 1}, {.lotteryItemDataCode = 2}})}}});
    ASSERT_EQ(Rewards::AllOf(pack).size(), 2u);
    EXPECT_EQ(Rewards::AllOf(pack)[0].count, 7u);
    ASSERT_EQ(Rewards::LastDrawOf(pack).size(), 1u);
    // A pack code without a lottery entry gives nothing; a code that isn't a pack would come back
    // as one item.
    EXPECT_TRUE(Rewards::AllOf(pack + 1).empty());

    auto& row = Open<RewardRow>();
    // Fills nine icons first, so that the next call has some to hide. Of its three codes, 0 and
    // leaf + 9 are not in the item table.
    row.Show(RewardItems(9, {.code = leaf, .count = 1}));
    EXPECT_EQ(row.object.Below<UIItemDataIcon>().size(), 9u);
    row.Show({{.code = 0}, {.code = leaf + 9, .count = 1}, {.code = twig, .count = 4}});
    const auto icons = row.object.Below<UIItemDataIcon>();
    // The other eight icons still exist but are inactive, and Below leaves them out.
    ASSERT_EQ(icons.size(), 1u);
    EXPECT_EQ(icons[0]->ItemData()->Code, twig);
}

TEST_F(ModePieces, ARewardListOpensAtTheRewardForThePlayersRank)
{
    std::vector<RewardStep> steps;
    // Makes 40 bands, from 1 to 5 up to 196 to 200. Rank 150 lies in 146 to 150, which has index
    // 29, so the list has to scroll.
    for (std::uint32_t first = 1; first < 200; first += 5) {
        steps.push_back(RankBandTexts{"one", "many"}.Step(first, first + 4, 150, {}));
        // Replaces the title with the band's first rank, so that the check below can find the band
        // by its text.
        steps.back().title = Format("<{0}>", first);
    }
    Open<RewardLadder>().Show(steps);
    Frames(3);
    EXPECT_NE(Texts("stepLabel").find("<146>"), std::string::npos) << Texts("stepLabel");
    EXPECT_TRUE(Shows("activeSymbol"));
}

TEST_F(ModePieces, ACountdownReportsItsEndOnceAndNeverDuringItsStart)
{
    UILabel& label = scene.Create("time").Add<UILabel>();
    // Counts in units of ten seconds, rounded down: 35 seconds give 3.
    const auto seconds = [](TimeSpan left) { return std::to_string(left.milliseconds / 10'000); };
    CountdownLabel countdown;
    int ends = 0;
    countdown.Start(&label, GameTime(GameTime::Now().time + 35'000), seconds, [&] { ++ends; });
    countdown.Update();
    EXPECT_EQ(label.Text(), "3");
    // Goes 55 seconds past the end. The label must stop at 0, and the second Update must not
    // report the end again.
    Pass(90'000);
    countdown.Update();
    countdown.Update();
    EXPECT_EQ(label.Text(), "0");
    // This end is long past, but Start must not report it by itself. Stop comes before the next
    // Update, so `ends` stays at 1.
    countdown.Start(&label, GameTime(1), seconds, [&] { ++ends; });
    countdown.Stop();
    countdown.Update();
    EXPECT_EQ(ends, 1);
}

TEST_F(ModePieces, AWaitForAReplyTimesOutAndClosesOnlyItsOwnIndicator)
{
    PendingRequest request;
    bool wasSilent = false;
    ASSERT_TRUE(request.Send(C2A_request_tower_playerdata{}, [&] { wasSilent = true; }));
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    Seconds(31);
    EXPECT_TRUE(wasSilent);
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    // Opens an indicator that doesn't belong to the request, which has already timed out. End must
    // return false and leave it open.
    CommunicationWaiting::OpenWnd();
    EXPECT_FALSE(request.End());
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());

    wasSilent = false;
    request.Send(C2A_request_tower_playerdata{}, [&] { wasSilent = true; });
    // Closing the indicator from outside ends the wait: End finds nothing pending, and the
    // callback for a missing reply isn't called.
    CommunicationWaiting::ForceClose(); // as when the player moves to another place
    Frames(2);
    EXPECT_FALSE(request.End() || wasSilent) << "no request waits for a late reply";
}

TEST_F(ModePieces, ADialogTellsThePlayerWhenNoReplyComes)
{
    for (void (*ask)() : std::initializer_list<void (*)()>{[] { EnigmaModel::Get().OpenEnigmaTopMenu(); },
             [] { WarModel::Get().RequestWarData(true); },
             [] { InstanceDungeonModel::Get().RequestInstanceDungeonExit(); }}) {
        ask();
        Seconds(3);
        // An unrelated message must not pass for the reply, so the dialog still has to be there
        // after 3 + 28 = 31 seconds.
        Receive(A2C_update_inventory{}); // an update for another reason
        Seconds(28);
        EXPECT_EQ(DialogKey(), "DIC_ERROR_COMMUNICATION");
        Answer();
    }
    // The same wait without a reply must bring up no dialog here.
    WarModel::Get().RequestWarData(false); // the player hasn't asked for it
    Seconds(31);
    EXPECT_EQ(DialogKey(), "");
}

} // namespace

} // namespace yondel
