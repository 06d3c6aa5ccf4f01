/*
 * Drives the windows for friends, requests and support through taps and reads the labels they
 * show. The fixture registers the windows and sends a first set of accounts, so each test starts
 * with a friend, a blocked player and an open request. Watch collects what the client sends, while
 * Receive plays the server's answer; a tap alone therefore doesn't change the model's lists.
 * Several tests depend on the time between finger movements and changes of the list.
 */
#include "items/icons/ui_item_data_icon.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "social/feed/feed_model.h"
#include "social/friends/friend_model.h"
#include "social/friends/ui_friend_cell.h"
#include "social/friends/ui_support_window.h"
#include "social/register.h"
#include "ui/server_stage.h"

#include "engine/ui/ui_input.h"
#include "engine/ui/ui_scroll_view.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// Ann is a friend, Troll is blocked and Bob has sent a request. Tests that need other lists send a
// new entry message, which replaces all of these.
struct FriendWindowsTest : testing::Test, ServerStage {
    FriendWindowsTest()
    {
        RegisterSocialWindows();
        master.Settings({{"FRIEND_LIMIT_NUM", "4"}});
        master.Set(&YondelDatabase::StringTable, {{"DIC_CMN_FRACTION_FORMAT2", "{0} of {1}"}});
        FriendModel::Get().OnSetupReceiver();
        A2C_area_initialize entry;
        entry.self.friendinfo.friends = {{.account_id = 1, .account_name = "Ann", .status = 3},
            {.account_id = 3, .account_name = "Troll", .status = 4}};
        entry.self.friendinfo.requests = {{.account_id = 6, .account_name = "Bob", .comment = "Hi"}};
        Receive(entry);
    }
    std::string Names() { return Texts("friendNameLabel"); }
};

TEST_F(FriendWindowsTest, EachTabListsItsPlayersAndFollowsTheirChanges)
{
    const auto& responses = Watch<C2A_response_request_friend>();
    const auto& removals = Watch<C2A_remove_friend>();
    Open(WindowIndex::FriendWindow);
    EXPECT_EQ(Names(), "Ann");
    // Troll isn't counted, and the 4 is the limit from the settings. The wording comes from the
    // format in the string table.
    EXPECT_EQ(Text("listCountLabel"), "1 of 4");
    Tap("OnClickRemove");
    // Cancelling must send nothing; only the confirmed second attempt may reach the server.
    Answer(CommonDialog::ButtonType::CANCEL);
    EXPECT_TRUE(removals.empty());
    Tap("OnClickRemove");
    Answer();
    ASSERT_EQ(removals.size(), 1u);
    EXPECT_EQ(removals[0].target_account_id, 1u);
    // The row goes when the server confirms the removal, since the model keeps the friend until
    // then.
    Receive(A2C_remove_friend_result{.target_account = {.account_id = 1}});
    EXPECT_EQ(Names(), "");
    EXPECT_TRUE(Shows("noContentLabel"));

    Tap("requestedsTab");
    EXPECT_EQ(Names(), "Bob");
    Tap("OnClickApprove");
    ASSERT_EQ(responses.size(), 1u);
    // The name is included because the approval dialog and the new friend's record take it from
    // this reply, not from the request.
    Receive(A2C_response_request_friend_result{.target_account = {.account_id = 6, .account_name = "Bob"}});
    Answer();
    EXPECT_EQ(Names(), "");
    Tap("friendsTab");
    EXPECT_EQ(Names(), "Bob");
    Tap("blacklistTab");
    EXPECT_EQ(Names(), "Troll");
    Tap("OnClickClose");
    EXPECT_FALSE(Shows("UIFriendWindow"));
}

TEST_F(FriendWindowsTest, TheStringTableOfTheMasterDataTranslatesCaptions)
{
    // The caption itself serves as the key. "Blocked" has no entry here, so it must stay as it is.
    master.Set(&YondelDatabase::StringTable, {{"Search", "検索"}, {"DIC_CMN_FRACTION_FORMAT2", "{0} of {1}"}});
    Open(WindowIndex::FriendWindow);
    EXPECT_EQ(Text("searchTab"), "検索");
    EXPECT_EQ(Text("blacklistTab"), "Blocked");
}

TEST_F(FriendWindowsTest, ThePromptOfAnInputStaysTranslatedAfterATap)
{
    master.Set(&YondelDatabase::StringTable, {{"Hello! Shall we be friends?", "友達になろう!"}});
    Open(WindowIndex::FriendRequestWindow);
    EXPECT_EQ(Text("commentInput"), "友達になろう!");
    Tap("commentInput");
    // Taking the focus away without any typing must bring back the translated prompt, not the
    // English one.
    Get<UIInput>("commentInput").SetSelected(false);
    EXPECT_EQ(Text("commentInput"), "友達になろう!");
}

TEST_F(FriendWindowsTest, ARepeatedTapDoesntAnswerTheNextPersonsRequest)
{
    const auto& responses = Watch<C2A_response_request_friend>();
    A2C_area_initialize entry;
    entry.self.friendinfo.requests = {{.account_id = 6, .account_name = "Bob", .comment = "Hi"},
        {.account_id = 7, .account_name = "Cid", .comment = "Hi"}};
    Receive(entry);
    Open(WindowIndex::FriendWindow);
    Tap("requestedsTab");
    // The point is fixed once, so both taps hit the same place whatever the list does in between.
    const Vec2 deny = PointOn(Find("OnClickDeny"));
    for (int tap = 0; tap < 2; ++tap) {
        Down(deny);
        Up(deny);
        // The second tap follows after 0.3 seconds, and no result is received in between. Just one
        // response, for Bob, may go out.
        Seconds(0.3f);
    }
    Exchange();
    ASSERT_EQ(responses.size(), 1u);
    EXPECT_EQ(responses[0].target_account_id, 6u);
}

TEST_F(FriendWindowsTest, ATapOnARequestThatHasJustMovedUnderTheFingerIsIgnored)
{
    const auto& responses = Watch<C2A_response_request_friend>();
    A2C_area_initialize entry;
    entry.self.friendinfo.requests = {
        {.account_id = 6, .account_name = "Bob"}, {.account_id = 7, .account_name = "Cid"}};
    Receive(entry);
    Open(WindowIndex::FriendWindow);
    Tap("requestedsTab");
    const Vec2 deny = PointOn(Find("OnClickDeny"));
    Down(deny);
    Frames();
    // Bob withdraws while the finger is down, and Cid's row takes his place. Lifting the finger
    // must not deny Cid.
    Receive(A2C_notify_cancel_request_friend{.from_account = {.account_id = 6}});
    EXPECT_EQ(Names(), "Cid");
    Up(deny);
    Frames(2);
    Exchange();
    EXPECT_EQ(responses.size(), 0u) << "the finger went down on Bob";
    // The value is the number of responses expected after each tap. The first tap comes too soon
    // after the rows moved and must count for nothing; a second later the next one is accepted.
    for (const std::size_t answered : {0u, 1u}) {
        Down(deny);
        Up(deny);
        Seconds(1);
        Exchange();
        EXPECT_EQ(responses.size(), answered);
    }
}

TEST_F(FriendWindowsTest, ANewRequestBelowTheOthersDoesNotBlockTapsOnThem)
{
    const auto& responses = Watch<C2A_response_request_friend>();
    Open(WindowIndex::FriendWindow);
    Tap("requestedsTab");
    // The point is taken before Cid arrives, so the tap also shows that Bob's row has stayed where
    // it was.
    const Vec2 deny = PointOn(Find("OnClickDeny"));
    Receive(A2C_notify_request_friend{.from_account = {.account_id = 7, .account_name = "Cid"}});
    EXPECT_EQ(Names(), "Bob, Cid");
    // No pause comes first: a row added below moves nothing under the finger, so the tap must work
    // at once.
    Down(deny);
    Up(deny);
    Frames(2);
    Exchange();
    ASSERT_EQ(responses.size(), 1u);
    EXPECT_EQ(responses[0].target_account_id, 6u);
}

TEST_F(FriendWindowsTest, ALongListCreatesOnlyVisibleCellsAndKeepsItsScrollPosition)
{
    A2C_area_initialize entry;
    for (std::uint32_t i = 1; i <= 100; ++i)
        entry.self.friendinfo.friends.push_back({.account_id = i, .account_name = std::to_string(i), .status = 3});
    Receive(entry);
    Open(WindowIndex::FriendWindow);
    // The bound is far below the 100 friends, so cells must be reused while scrolling rather than
    // created for every account.
    EXPECT_LT(scene.All<UIFriendCell>().size(), 15u);
    // A vertical amount of 1 is the end of the list, where the last names must appear.
    Get<UIScrollView>("scrollView").SetDragAmount(0, 1);
    Frames(2);
    EXPECT_TRUE(Names().ends_with("98, 99, 100"));
    // Removing 99 must refill the visible rows without a jump to the top. Changing tabs, by
    // contrast, starts again at the first name.
    Receive(A2C_remove_friend_result{.target_account = {.account_id = 99}});
    EXPECT_TRUE(Names().ends_with("97, 98, 100"));
    Tap("blacklistTab");
    Tap("friendsTab");
    EXPECT_TRUE(Names().starts_with("1, 2, 3"));
}

TEST_F(FriendWindowsTest, ThePlayerFindsAnAccountAndSendsAFriendRequest)
{
    // The handlers answer like the server. Troll is recommended although he is blocked, so that
    // the window has someone to filter out.
    server.On<C2A_request_recommand_players>([this](const auto&) {
        server.Send(A2C_request_recommand_players{
            .players = {{.account_id = 3, .account_name = "Troll"}, {.account_id = 8, .account_name = "Cid"}}});
    });
    server.On<C2A_request_search_player_account_name>([this](const auto& request) {
        A2C_request_search_player reply;
        // Any name but Dora gets an empty reply, which must lead to the dialog for no result.
        if (request.account_name == "Dora") reply.players = {{.account_id = 9, .account_name = "Dora"}};
        server.Send(reply);
    });
    server.On<C2A_request_field_player_information>([this](const auto& request) {
        A2C_response_field_player_information reply;
        reply.target_info.player_info.account_id = request.account_id;
        reply.target_info.guild_info.guild_name = "Wolves";
        server.Send(reply);
    });
    const auto& requests = Watch<C2A_request_friend>();
    const auto& recommendations = Watch<C2A_request_recommand_players>();
    Open(WindowIndex::FriendWindow);
    Tap("searchTab");
    // A tap on the tab that is already open must ask for recommendations again, hence two
    // requests.
    Tap("searchTab");
    EXPECT_EQ(recommendations.size(), 2u);
    EXPECT_EQ(Names(), "Cid") << "blocked players are left out";
    Get<UIInput>("nameUIInput").SetValue("Nobody");
    Tap("OnClickNameSearch");
    EXPECT_EQ(DialogKey(), "DIC_FRIEND_SEARCH_NOT_FOUND");
    Answer();
    Get<UIInput>("nameUIInput").SetValue("Dora");
    Tap("OnClickNameSearch");
    EXPECT_EQ(Names(), "Dora");

    Tap("OnClickRequest");
    // The guild's name isn't in the search result; it comes from the handler for player
    // information above.
    EXPECT_EQ(Text("guildNameLabel"), "Wolves");
    Get<UIInput>("commentInput").SetValue("Let us travel together");
    Tap("OnClickConfirm");
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].target_account_id, 9u);
    EXPECT_EQ(requests[0].comment, "Let us travel together");
    EXPECT_FALSE(Shows("UIFriendRequestWindow"));
}

TEST_F(FriendWindowsTest, SupportIsSentToAllFriendsWhoAskForIt)
{
    const auto& helped = Watch<C2A_support>();
    // Puts a call for help straight into FeedModel, under the given feed id, without a server
    // message.
    const auto ask = [](std::uint32_t feed, std::uint32_t account) {
        const auto request = std::make_shared<FeedSupportInfo>();
        request->AccountId = account;
        request->FeedType = enum_feed_type::support_equip_product;
        FeedModel::GetInstance().FeedBaseInfos.Put(feed, request);
    };
    ask(1, 1);
    ask(2, 99); // no longer a friend
    Open(WindowIndex::FriendWindow);
    Tap("OnClickSupportButton");
    // Both calls are in the feed, but account 99 isn't among the friends, so only Ann's is listed.
    EXPECT_EQ(Texts("nameLabel"), "Ann");
    Tap("OnClickSupport");
    EXPECT_EQ(helped.size(), 1u);
    EXPECT_TRUE(Shows("UISupportSendDialog"));
    Tap("OnClickOk");
    EXPECT_FALSE(Shows("UISupportSendDialog"));
}

TEST_F(FriendWindowsTest, HelpersFromTheGuildAndFriendsHaveSeparateTabs)
{
    // The group decides the tab: 1 is a friend and 2 a member of the guild.
    const auto help = [](std::string name, std::uint32_t group) {
        support_history_struct record;
        record.name = std::move(name);
        record.type = group;
        return record;
    };
    Open<UISupportResultWindow>().SetUp({help("Ann", 1), help("Bob", 2)});
    Frames(2);
    EXPECT_EQ(Texts("nameLabel"), "Bob") << "the guild's tab is open first";
    Tap("friendTab");
    EXPECT_EQ(Texts("nameLabel"), "Ann");
}

} // namespace
} // namespace yondel
