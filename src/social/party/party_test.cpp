/*
 * Runs the party model and its windows against a simulated server: tests push messages from the
 * server, tap buttons, and compare the displayed texts and dialogs with the requests that were
 * sent. The fixture fills in game data, account and friends, and keeps in `own` the party that the
 * server reports whenever the client asks. Tests therefore change `own` before they open a window,
 * or use Become to change it and push it in one step. The models and settings are global objects,
 * so the fixture sets up what the tests rely on before each one.
 */
#include "core/settings/game_config.h"
#include "menus/options/option_widgets.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/field.h"
#include "protocol/social.h"
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"
#include "social/party/field_party_model.h"
#include "social/party/ui_field_party_auto_anounce.h"
#include "social/party/ui_field_party_simple_view_window.h"
#include "social/register.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"

#include "engine/device_clock.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// These accounts are also indices into the names in Party below, so a new account needs a name
// there.
constexpr std::uint32_t self = 1, ann = 2, bob = 3, troll = 4;

/// The first member is the leader.
field_party_struct Party(std::uint32_t id, std::vector<std::uint32_t> members, std::uint32_t purpose = 1)
{
    // The braces in Bob's name show that names are inserted into texts as they are, and not taken
    // for a placeholder.
    constexpr const char* names[] = {"", "Mira", "Ann", "Bob{0}", "Troll"};
    // In the option flags, 2 makes the party public and 32, which is not set here, makes it open
    // to invited players only.
    field_party_struct party{id, members.front(), purpose, "Party " + std::to_string(id), 2 | 16};
    for (const std::uint32_t account : members) party.members.push_back({account, names[account]});
    return party;
}

// Each test starts in the field without a party, with Ann as a friend and Troll as a blocked
// account. A party has 3 places and an invitation stays open for 5 seconds.
struct PartyTest : testing::Test, ServerStage {
    PartyTest()
    {
        RegisterSocialWindows();
        Config::Renew();
        const auto texts = [&](auto... text) { return master.Rows<std::string_view>({text...}); };
        master.Set(&YondelDatabase::GameSettings,
            {{"FIELDPARTY_MAX_MEMBERS", texts("3")}, {"FIELDPARTY_MAX_NAME_LIMIT", texts("1", "20")},
                {"FIELDPARTY_WAIT_TIME_REQUEST_INVITE", texts("5")}});
        master.Set(&YondelDatabase::StringTable, {{"DIC_FIELD_PARTY_ITEM_INPUT_COMMENT_DEFAULT", "{0}'s"},
                                                     {"DIC_FIELD_PARTY_DIALOG_REMOVE_MEMBER", "Remove {0}?"}});
        UserInfoModel::Get().AccountId = self;
        UserInfoModel::Get().Name = "Mira";
        // The receivers must be set up before the entry message below arrives, because it brings
        // the list of friends.
        model.OnSetupReceiver();
        FriendModel::Get().OnSetupReceiver();
        A2C_area_initialize entry;
        entry.self.friendinfo.friends = {{.account_id = ann, .account_name = "Ann", .status = 3},
            {.account_id = troll, .account_name = "Troll", .status = 4}};
        Receive(entry);
        // Reads `own` at the time of each request, so a test can change the server's party without
        // telling the client.
        server.On<C2A_request_party_data>([this](const auto&) { server.Send(A2C_response_party_data{own}); });
    }
    // Also stores the party in `own`, so that later replies of the server agree with this update.
    void Become(field_party_struct party) { Receive(A2C_update_party{own = std::move(party)}); }
    void OpenWindow()
    {
        Open(WindowIndex::FieldPartyWindow);
        Exchange();
        Exchange();
    }
    // Returns the key of the open dialog without its common prefix and answers the dialog, so that
    // calls in a row read successive dialogs. Without a dialog it returns an empty string.
    std::string Read()
    {
        const std::string key = DialogKey();
        if (!key.empty()) Answer();
        // The minimum keeps substr from throwing when the key is shorter than the prefix, as the
        // empty key is.
        return key.substr(std::min(key.size(), std::string_view("DIC_FIELD_PARTY_DIALOG_").size()));
    }

    FieldPartyModel& model = FieldPartyModel::Get();
    // The player's party as the server knows it; the default value stands for no party.
    field_party_struct own;
};

TEST_F(PartyTest, AnUpdateSetsTheMembersAndMarksThemOnTheMapUntilThePlayerLeaves)
{
    std::string icons;
    int joinChanges = 0;
    model.OnChangeFieldIcon.Add(model, [&](std::uint32_t id, int icon) { icons += Format("{0}:{1} ", id, icon); });
    model.onJoinStateChanged.Add(model, [&] { ++joinChanges; });
    Become(Party(5, {ann, self}));
    // The list is filled up to the 3 places, so two members leave one empty entry.
    EXPECT_EQ(model.fieldPartyInfo->PartyMemberList.size(), 3u);
    // Account 0 must not match the empty place.
    EXPECT_FALSE(model.IsInSameParty(0) || model.IsLeader() || model.fieldPartyInfo->IsPartyFull());
    Become(Party(5, {self, bob, troll, ann}));
    EXPECT_TRUE(model.IsLeader() && model.fieldPartyInfo->IsPartyFull());
    // The first update marks Ann (2:4). The second lists four members for 3 places, so Bob and
    // Troll are marked, while Ann, now the fourth, gets back the icon of other players (2:3).
    EXPECT_EQ(std::exchange(icons, ""), "2:4 3:4 4:4 2:3 ");
    // The second update changes the members, but the player was already in a party.
    EXPECT_EQ(joinChanges, 1);

    Receive(A2C_response_join_party{.result = 9});
    Receive(A2C_response_create_party{.result = 9});
    EXPECT_TRUE(model.isJoiningParty()) << "a refusal changes nothing";
    model.SendRequestLeaveParty();
    EXPECT_FALSE(model.isJoiningParty());
    // Only Bob and Troll still had the member icon, so only theirs are reset.
    EXPECT_EQ(icons, "3:3 4:3 ");
    Become({});
    // Leaving has already raised the second change; the server's confirmation adds none.
    EXPECT_EQ(joinChanges, 2);
}

TEST_F(PartyTest, FoundingAPartySendsItsSettingsAndCanBeTriedAgainAfterARefusal)
{
    master.Set(&YondelDatabase::NameNgwordTable, {{.Word = "rascal"}});
    const auto& requests = Watch<C2A_request_create_party>();
    GuildModel::Get().UpdateGuild({.guildinfo = {.guild = {7, "Wolves"}}});
    OpenWindow();
    EXPECT_EQ(Text("characterGuildNameLabel"), "Wolves") << "joined since the entry into the area";
    Tap("OnClickTabManagement");
    EXPECT_EQ(Read(), "NOT_JOIN_PARTY");
    // A name with a forbidden word is stopped before it is sent, which is why only two requests
    // are counted below.
    Get<UIInput>("partyNameInput").SetValue("rascal");
    Tap("OnClickCreateParty");
    EXPECT_EQ(Read(), "INPUT_INCLUDE_NGWORD_DIALOG");
    // An empty name is replaced by the default text, here "{0}'s" with the player's name:
    // "Mira's".
    Get<UIInput>("partyNameInput").SetValue("");
    Tap("OnClickCreateParty");
    // The window is locked until the server replies.
    EXPECT_TRUE(Shows("frontFilterObj"));
    Receive(A2C_response_create_party{.result = 9});
    EXPECT_EQ(Read(), "CREATE_FIALED");

    Tap("OnClickInviteOnly");
    Get<UIPopupList>("partyPurposePopList").SetValue(FieldPartyModel::GetPurposeStringFromType(model.purposes[2]));
    Tap("OnClickCreateParty");
    ASSERT_EQ(requests.size(), 2u);
    // Without a choice the purpose is ALL, which is all six bits: 63.
    EXPECT_EQ(std::tuple(requests[0].name, requests[0].optionflag, requests[0].filter), std::tuple("Mira's", 10u, 63u));
    // The button for invited players adds 32 to the flags, 10 + 32 = 42, and the third purpose is
    // bit 4.
    EXPECT_EQ(std::pair(requests[1].optionflag, requests[1].filter), std::pair(42u, 4u));
    Receive(A2C_response_create_party{0, own = Party(5, {self})});
    EXPECT_EQ(Text("partyMemberMaxCountLabel"), "/ 3");
    Tap("OnClickTabExplorer");
    EXPECT_EQ(Read(), "ALREADY_IN_PARTY_SELF");
    Tap("OnClickLeave");
    // The player is the only member, so leaving dissolves the party. The first dialog asks, the
    // second reports the result.
    EXPECT_EQ(Read(), "LEAVE_DISSOLUTION");
    EXPECT_EQ(Read(), "LEAVE_SUCCESS");
    EXPECT_TRUE(Shows("OnClickCreateParty"));
}

TEST_F(PartyTest, ARefusedOrTimedOutChangeLeavesThePartyAsItWasAndUnlocksItsWindow)
{
    const auto& changes = Watch<C2A_request_change_party_param>();
    const auto& kicks = Watch<C2A_request_kick_party_member>();
    own = Party(5, {bob, self});
    // Bob stays first in the list of members although the player leads, so the next check shows
    // that the window puts the leader first.
    own.leaderid = self;
    OpenWindow();
    EXPECT_EQ(Texts("characterNameLabel"), "Mira, Bob{0}");
    Tap("OnClickPublic");
    // The tap has changed only the settings in the window; the model keeps the server's version.
    EXPECT_TRUE(model.fieldPartyInfo->IsPublicParty());
    Tap("OnClickUpdate");
    ASSERT_EQ(changes.size(), 1u);
    // The party was public with the flags 2 | 16 = 18; the tap has taken away 2, which leaves 16.
    EXPECT_EQ(std::tuple(changes[0].name, changes[0].optionflag, changes[0].filter), std::tuple("Party 5", 16u, 1u));
    Receive(A2C_response_change_party_param{.result = 9});
    EXPECT_TRUE(Shows("publicMark"));

    Tap("OnClickRemoveMember");
    EXPECT_EQ(DialogText(), "Remove Bob{0}?");
    Answer();
    ASSERT_EQ(kicks.size(), 1u);
    EXPECT_EQ(kicks[0].partymemberaccountid, bob);
    Receive(A2C_response_kick_party_member{0, bob});
    // A successful reply is not enough: the window waits for the update that no longer lists the
    // member.
    EXPECT_TRUE(Shows("frontFilterObj")) << "the member has not left yet";
    Receive(A2C_response_kick_party_member{9, bob});
    EXPECT_EQ(Read(), "REMOVE_MEMBER_FAIL");

    // Runs once with a refusal and once without a reply; 31 seconds are enough for the request to
    // give up.
    for (const bool isAnswered : {true, false}) {
        Tap("OnClickChangeLeader");
        Answer();
        // The model shows the new leader before the server has replied, so both endings must bring
        // back the old one.
        EXPECT_FALSE(model.IsLeader());
        if (isAnswered)
            Receive(A2C_response_party_leader_change{9, bob});
        else
            Seconds(31);
        EXPECT_TRUE(model.IsLeader());
        EXPECT_FALSE(Shows("frontFilterObj"));
    }
    Tap("OnClickChangeLeader");
    Answer();
    // The server's update also ends the request, without a reply of its own. The player no longer
    // leads and loses the button for removing members.
    Become(Party(5, {bob, self}));
    EXPECT_FALSE(Shows("frontFilterObj") || Shows("OnClickRemoveMember"));
    Tap("OnClickAddMember");
    EXPECT_EQ(Read(), "ONLY_LEADER_CAN_INVITE");
    Tap("OnClickSettingJoinBattle");
    Receive(A2C_push_encount_regulation_battle_party_member{bob, 1, 1, 1});
    EXPECT_EQ(DialogKey(), "") << "the player has turned off calls to battles";
}

TEST_F(PartyTest, TheUpdateOfAMemberWhoIsNotTheLeaderOnlyRequestsTheSettings)
{
    const auto& requests = Watch<C2A_request_party_data>();
    const auto& changes = Watch<C2A_request_change_party_param>();
    own = Party(5, {bob, self});
    OpenWindow();
    Tap("OnClickPublic");
    // The flags can't be changed by a member who is not the leader, so the party still shows as
    // public.
    EXPECT_TRUE(Shows("publicMark"));
    Tap("partyNameInput");
    EXPECT_TRUE(Get<UIInput>("partyNameInput").IsSelected());
    Get<UIInput>("partyNameInput").SetValue("Rovers");
    // Changed only on the server, without an update, so the new name can reach the window only
    // through a request.
    own.name = "Wolves";
    // Opening the window has already requested the data, so only the difference counts.
    const std::size_t before = requests.size();
    Tap("OnClickUpdate");
    EXPECT_EQ(requests.size(), before + 1);
    // The reply replaces the text that the member had typed.
    EXPECT_EQ(Get<UIInput>("partyNameInput").Value(), "Wolves");
    EXPECT_FALSE(Shows("frontFilterObj"));
    own.leaderid = self;
    Become(own);
    Tap("OnClickPublic");
    EXPECT_FALSE(Shows("publicMark"));
    Tap("OnClickUpdate");
    // This one request comes from the leader's tap, so the earlier tap has sent no change.
    EXPECT_EQ(changes.size(), 1u);
}

TEST_F(PartyTest, OnlyAMemberInAnotherAreaHasAWarpButton)
{
    own = Party(5, {self, ann});
    OpenWindow();
    // Both members have the same area code by default, so there is nowhere to warp to.
    EXPECT_FALSE(Shows("OnClickWarp") || Shows("OnClickChangeChanel"));
    own.members[1].joinareacode = 8;
    Become(own);
    Tap("OnClickWarp");
    EXPECT_EQ(Read(), "CAN_NOT_WARP_POINT");
}

TEST_F(PartyTest, TheResultOfAnInvitationIsShownEvenIfItsWindowHasClosed)
{
    const auto& invitations = Watch<C2A_request_invite_party>();
    own = Party(5, {self});
    // The server's answer 0 means that time ran out and 1 that the player declined. Success has no
    // message of its own: it is recognized by an update that lists the invited player. It must
    // come last, because members of the party are no longer offered for an invitation.
    const std::pair<std::function<void()>, const char*> endings[] = {
        {[&] { Receive(A2C_push_party_invite_response{0, ann}); }, "REQUEST_INVITE_FAIL_TIMEOUT"},
        {[&] { Receive(A2C_push_party_invite_response{1, ann}); }, "REQUEST_INVITE_FAIL_NAGATIVE"},
        {[&] { Receive(A2C_response_invite_party{9, ann}); }, "REQUEST_INVITE_FAIL_ERROR"},
        {[&] { Seconds(36); }, "REQUEST_INVITE_FAIL_ERROR"},
        {[&] { Become(Party(5, {self, ann})); }, "REQUEST_INVITE_SUCCESS"}};
    for (const auto& [end, told] : endings) {
        OpenWindow();
        Tap("OnCliclTabInvite");
        Read(); // a dialog says that nobody is near
        Tap("OnClickFirend");
        Tap("OnClickInvite");
        // Closed while the answer is still awaited, so the result can't depend on this window.
        WindowManager::Close(WindowIndex::FieldPartyWindow);
        // An update that doesn't list the invited player must not end the wait.
        Receive(A2C_update_party{own});
        EXPECT_TRUE(Shows("sendInviteNameLabel"));
        end();
        EXPECT_FALSE(Shows("sendInviteNameLabel"));
        EXPECT_EQ(Read(), told);
    }
    ASSERT_EQ(invitations.size(), std::size(endings));
    EXPECT_EQ(invitations[0].accountid, ann);
}

TEST_F(PartyTest, TheListOfFriendsKeepsItsScrollPositionAfterAnInvitation)
{
    const auto& invitations = Watch<C2A_request_invite_party>();
    A2C_area_initialize entry;
    // Accounts 100 to 399 make a list far longer than the window, and each account tells its
    // position.
    for (std::uint32_t id = 100; id < 400; ++id)
        entry.self.friendinfo.friends.push_back({.account_id = id, .account_name = "Friend", .status = 3});
    Receive(entry);
    own = Party(5, {self});
    OpenWindow();
    Tap("OnCliclTabInvite");
    Read(); // a dialog says that nobody is near
    Tap("OnClickFirend");
    auto& list = *Find("memberSearchPart").FirstBelow<UIScrollView>();
    list.SetDragAmount(0, 0.5f, true);
    Frames(2);
    Tap("OnClickInvite");
    // Half of 300 friends is 150, so the row in the middle is about account 100 + 150 = 250. The
    // tolerance allows for the rows visible around it.
    EXPECT_NEAR(invitations.at(0).accountid, 250, 10);
    Receive(A2C_push_party_invite_response{1, invitations[0].accountid});
    EXPECT_EQ(Read(), "REQUEST_INVITE_FAIL_NAGATIVE");
    // The end of the invitation must not send the list back to its top.
    EXPECT_NEAR(list.DragAmount().y, 0.5f, 0.1f);
}

TEST_F(PartyTest, LeavingTheFieldEndsAnInvitationAndTheNextOneCanBeSent)
{
    const auto& invitations = Watch<C2A_request_invite_party>();
    own = Party(5, {self});
    FieldPartyModel& model = FieldPartyModel::Get();
    model.RequestInvite("Ann", ann, {});
    // Drops the open request without a callback, so no result may appear in the 20 seconds that
    // follow.
    model.OnRemoveReceiver(); // as when a battle begins
    Seconds(20);
    EXPECT_EQ(Read(), "");
    model.OnSetupReceiver();
    model.RequestInvite("Ann", ann, {});
    // Sent while Ann's invitation is still open: the model doesn't hold back a second one, which
    // makes three requests in all.
    model.RequestInvite("Bob", bob, {});
    Exchange();
    ASSERT_EQ(invitations.size(), 3u);
}

TEST_F(PartyTest, AnInvitationIsAnsweredOnceAndANewOneGetsItsFullTime)
{
    const auto& answers = Watch<C2A_pop_invite_party>();
    Receive(A2C_push_invite_party{Party(5, {ann})});
    Seconds(4);
    Receive(A2C_push_invite_party{Party(6, {bob})});
    Seconds(4);
    Exchange();
    // 8 seconds after the first invitation, but only 4 after the second, which has replaced it and
    // started the 5 seconds again. The replaced one gets no answer.
    EXPECT_TRUE(answers.empty());
    EXPECT_EQ(Text("timeLeftLabel"), "0");
    // Now 6 seconds have passed since the second invitation, so it is refused automatically.
    Seconds(2);
    Receive(A2C_push_invite_party{Party(5, {ann})});
    Tap("OnClickYes");
    // Longer than the time limit, to show that an accepted invitation isn't refused afterwards as
    // well.
    Seconds(6);
    Receive(A2C_push_invite_party{Party(7, {troll})});
    EXPECT_FALSE(Shows("OnClickYes")) << "the inviter is blocked";
    OpenWindow();
    Tap("OnClickTabOption");
    UIStage::Tap(Get<UIOptionSettingToggleGroup>("neverRecvPTInvite").toggles[1]->object);
    Receive(A2C_push_invite_party{Party(5, {ann})});
    std::string sent;
    for (const auto& answer : answers) sent += std::to_string(answer.res);
    // In order: the time limit, the tap on yes, the blocked inviter, and the option that refuses
    // invitations. The last two are answered without asking the player.
    EXPECT_EQ(sent, "0100");
}

// Adds a server that answers each search with the same three parties, unsorted, and counts the
// searches. Party 7 has another purpose than the others and admits only invited players.
struct PartySearchTest : PartyTest {
    PartySearchTest()
    {
        server.On<C2A_request_party_list>([this](const auto&) {
            ++searches;
            auto closed = Party(7, {troll}, 2);
            closed.optionflag = 32;
            server.Send(A2C_response_party_list{{Party(5, {ann}), closed, Party(6, {ann, bob})}});
        });
    }
    int searches = 0;
};

TEST_F(PartySearchTest, FoundPartiesAreSortedAndFilteredAndJoiningNeedsAConfirmation)
{
    const auto& joins = Watch<C2A_request_join_party>();
    OpenWindow();
    Tap("OnClickTabExplorer");
    // Party 6 comes first with two members. The other two have one each, and 7 stands before 5
    // although the server sent them the other way round.
    EXPECT_EQ(Texts("partyNameLabel"), "Party 6, Party 7, Party 5");
    const auto flipFirst = [&](const char* end) {
        Tap("OnClickOpenFilter");
        Tap("OnClickFilterButton");
        Tap(end);
    };
    Tap("OnClickOpenFilter");
    Tap("OnClickFilterButton");
    Find("OnClickCloseFilter").Get<UIButton>()->OnClick();
    // Closing the filter without confirming has discarded the change.
    EXPECT_FALSE(model.IsFilterEnable());
    flipFirst("OnClickConfirmAndCloseFilter");
    // Parties 5 and 6 have the purpose with bit 1, which is now off: 63 - 1 = 62.
    EXPECT_EQ(Texts("partyNameLabel"), "Party 7");
    EXPECT_EQ(std::int64_t{Config::GetGameConfig().FieldPartyPurposeTypeFilter}, 62);
    Tap("OnClickJoin");
    EXPECT_EQ(Read(), "JOIN_ERROR_INVITE_ONLY");
    flipFirst("OnClickConfirmAndCloseFilter");
    // The filter works on the list already received, so changing it sends no new search.
    EXPECT_EQ(searches, 1);

    Tap("OnClickJoin");
    Answer();
    ASSERT_EQ(joins.size(), 1u);
    EXPECT_EQ(joins[0].partyid, 6u);
    Receive(A2C_response_join_party{.result = 9});
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(Read(), "REQUEST_JOIN_FAIL");
    // After a refusal the list may be out of date, so it is requested again.
    EXPECT_EQ(searches, 2);
}

TEST_F(PartySearchTest, OpenPartiesAreAnnouncedAtIntervalsUntilThePlayerJoinsOne)
{
    ManualClock clock;
    ServerClock::GetInstance().Set(1'000'000'000);
    auto& notice = Open<UIFieldPartyAutoAnounce>();
    Exchange();
    // No search has been made before, so the first one doesn't wait for the interval.
    EXPECT_TRUE(Shows("anouceNotifyRootObj"));
    notice.object.SetActive(false);
    clock.Pass({298'000});
    notice.object.SetActive(true);
    Seconds(1);
    Exchange();
    // 298 + 1 = 299 seconds have passed, just short of the interval of 300. The next 1.5 seconds
    // exceed it.
    EXPECT_EQ(searches, 1);
    Seconds(1.5f);
    Exchange();
    EXPECT_EQ(searches, 2);

    Tap("anouceNotifyRootObj");
    EXPECT_EQ(Texts("partyNameLabel"), "Party 6, Party 7, Party 5");
    // The tap shows the parties that the automatic search has found, without searching again.
    EXPECT_EQ(searches, 2);
    Tap("OnClickClose");
    OpenWindow();
    EXPECT_TRUE(Shows("OnClickCreateParty")) << "an opening without a search starts on the usual tab";

    // Passes a whole interval again, so that the restarted check finds a search due at once.
    clock.Pass({300'000});
    notice.StopAnounceProcess();
    notice.TryRun();
    Frames(2);
    Exchange();
    ASSERT_TRUE(Shows("anouceNotifyRootObj"));
    Receive(A2C_response_join_party{0, Party(5, {ann, self})});
    Become(Party(5, {ann, self}));
    // A player who has a party needs no more offers, so joining hides the notice.
    EXPECT_FALSE(Shows("anouceNotifyRootObj"));
    // The server clock is shared by all tests, so the time set here must not remain.
    ServerClock::GetInstance().Reset();
}

TEST_F(PartyTest, TheLeadersUnsentChangesStayWhenAMemberJoins)
{
    const auto& changes = Watch<C2A_request_change_party_param>();
    own = Party(5, {self, bob});
    OpenWindow();
    Get<UIInput>("partyNameInput").SetValue("Night hunt");
    Tap("OnClickInviteOnly");
    // The update redraws the list of members but must not overwrite the settings that the leader
    // is editing.
    Become(Party(5, {self, bob, ann}));
    EXPECT_EQ(Get<UIInput>("partyNameInput").Value(), "Night hunt");
    Tap("OnClickUpdate");
    ASSERT_EQ(changes.size(), 1u);
    EXPECT_EQ(changes[0].name, "Night hunt");
    // The party's 2 | 16 stays and the tap adds 32, which makes 50.
    EXPECT_EQ(changes[0].optionflag, 2u | 16u | 32u);
    Receive(A2C_response_change_party_param{.result = 1});
    EXPECT_EQ(Get<UIInput>("partyNameInput").Value(), own.name) << "the server has refused the new name";
}

TEST_F(PartyTest, ThePlayerCanJoinAPartyFromItsDetailWindow)
{
    // Stays empty until the callback runs, which tells a missing call from a refusal.
    std::optional<bool> hasJoined;
    model.SendRequestGetOtherPartyInfo(5, [&](const FieldPartyModel::Party& party) {
        UIFieldPartySimpleViewWindow::Show(party, [&](bool joined) { hasJoined = joined; });
    });
    Receive(A2C_response_party_detail{Party(5, {ann, bob})});
    EXPECT_EQ(Texts("characterNameLabel"), "Ann, Bob{0}");
    EXPECT_EQ(Text("memberCountLabel"), "2");
    EXPECT_FALSE(Shows("OnClickAddMember"));
    Tap("OnclickJoin");
    // The assignment also makes the server's later replies contain the joined party.
    Receive(A2C_response_join_party{0, own = Party(5, {ann, bob, self})});
    EXPECT_EQ(Read(), "REQUEST_JOIN_SUCCESS");
    EXPECT_EQ(hasJoined, true);
    // The window now shows the player as a member too, after the leader and Bob.
    EXPECT_EQ(Texts("characterNameLabel"), "Ann, Bob{0}, Mira");
}

} // namespace
} // namespace yondel
