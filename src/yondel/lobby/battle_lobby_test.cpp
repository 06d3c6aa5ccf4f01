/*
 * Tests the lobby's model and windows together with a simulated server. A test calls the model or
 * taps a widget, looks at the requests it has watched, feeds in replies and then checks dialogs
 * and widgets. The fixture sets the player's account, the server's clock and two games that the
 * tests refer to by code. The search filter is static and outlives a test, so the test that
 * changes it has to restore it.
 */
#include "core/settings/game_config.h"
#include "items/register.h"
#include "menus/options/option_widgets.h"
#include "menus/register.h"
#include "modes/register.h"
#include "player/user_info_model.h"
#include "protocol/yondel_battle.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "yondel/lobby/rooms/matching_window.h"
#include "yondel/lobby/rooms/room_search_window.h"
#include "yondel/lobby/rooms/room_window.h"
#include "yondel/lobby/yondel_battle_option_menu.h"
#include "yondel/register.h"

#include <gtest/gtest.h>

namespace yondel {

namespace {

using Member = yondelbattle_room_member_struct;
using Player = yondelbattle_player_struct;
using Sides = YondelBattleMatchingSides;
constexpr std::uint32_t self = 7;

struct BattleLobby : testing::Test, ServerStage {
    BattleLobby()
    {
        RegisterItemComponents();
        RegisterMenuComponents();
        RegisterModeComponents();
        RegisterYondelComponents();
        UserInfoModel::Get().AccountId = self;
        // Room sets its limit to 1'060'000, which is 60 seconds after this time in milliseconds.
        ServerClock::GetInstance().Set(1'000'000);
        model.OnSetupReceiver();
        // Game 1 is a hard PvE game; game 2 is PvP and has no difficulty set. The test of the room
        // filter depends on this difference.
        master.Set(&YondelDatabasePartial::YondelBattleGameTable,
            {{1, {.code = 1,
                     .gameType = YondelBattleGameType::PvE,
                     .difficulty = YondelBattleGameDifficulty::Hard,
                     .minPlayer = 2,
                     .maxPlayer = 4}},
                {2, {.code = 2,
                        .gameType = YondelBattleGameType::PvP,
                        .gameMode = YondelBattleGameMode::RoomConquestMatch,
                        .minPlayer = 2,
                        .maxPlayer = 4}}});
    }
    YondelBattleModel& model = YondelBattleModel::Get();

    // The first member becomes the owner, so the order of the members matters and the list must
    // not be empty.
    static yondelbattle_room_struct Room(std::uint32_t game, std::vector<Member> members)
    {
        return {.roomkey = "ABCDEF",
            .status = enum_yondelbattle_room_status::active,
            .ownerid = members.front().accountid,
            .limittime = 1'060'000,
            .maxmember = 3,
            .gamecode = game,
            .optionvalue = {1, 0, 1},
            .members = members};
    }
};

TEST_F(BattleLobby, KeyOfSixLettersJoinsARoomAndKeyOfEightLettersVisitsABattle)
{
    const auto& joins = Watch<C2A_request_yondelbattle_room_join>();
    const auto& visits = Watch<C2A_request_yondelbattle_battle_visit>();
    // Sends a request, checks that the player waits until the refusal arrives, and returns the key
    // of the dialog that follows. The dialog is answered so that the next request starts without
    // it.
    const auto refused = [&](const std::string& key, const auto& refusal) {
        model.RequestJoinRoom(key);
        Frames(2);
        EXPECT_TRUE(CommunicationWaiting::IsWaiting()) << key;
        Receive(refusal);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting()) << key;
        const std::string told = DialogKey();
        Answer();
        return told;
    };
    EXPECT_EQ(refused("ABCDEF", A2C_response_yondelbattle_room_join{184}),
        "DIC_Qvx_MENU_ITEM_TOP_ROOM_JOIN_ERROR_MAX_MEMBER");
    EXPECT_EQ(refused("ABCDEFGH", A2C_response_yondelbattle_battle_visit{183}),
        "DIC_Qvx_MENU_ITEM_TOP_ROOM_JOIN_ERROR_EMPTY");
    // Seven letters fit neither kind of key. The counts below are still 1 from the two earlier
    // requests, which shows that nothing more was sent.
    model.RequestJoinRoom("ABCDEFG");
    Exchange();
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(joins.size(), 1u);
    EXPECT_EQ(visits.size(), 1u);
}

TEST_F(BattleLobby, RoomKeyIsIgnoredIfThePlayerNoLongerWaitsForIt)
{
    bool isTold = false;
    // The ignored case has to come first: isTold is never reset, so after a successful reply it
    // could no longer show that one was ignored.
    for (const bool moves : {true, false}) {
        model.RequestRoomKey([&] { isTold = true; }, 0);
        if (moves) CommunicationWaiting::ForceClose(); // happens when the player moves to another area
        Frames(2);
        Receive(A2C_response_yondelbattle_create_roomkey{1, "ABCDEF"});
        EXPECT_EQ(isTold, !moves);
    }
}

TEST_F(BattleLobby, PlayerIsToldWhenARequestTimesOut)
{
    const std::function<void()> requests[] = {[&] { model.RequestRoomKey({}, 0); },
        [&] { model.RequestCreateRoom({}); }, [&] { model.RequestJoinRoom("ABCDEF"); },
        [&] { model.RequestSelfPreset(); }};
    for (const auto& request : requests) {
        request();
        // Long enough for the wait to run out, as no reply is fed in.
        Seconds(31);
        EXPECT_EQ(DialogKey(), "DIC_ERROR_COMMUNICATION");
        Answer();
    }
}

TEST_F(BattleLobby, RoomsAreFilteredByDifficultyAndSortedByTheNumberOfMembers)
{
    using Window = YondelBattleRoomSearchWindow;
    const auto room = [](std::uint32_t game, std::string key, std::uint32_t member) {
        return YondelBattleRoomSearchInfo(
            yondelbattle_room_search_room{.gamecode = game, .roomkey = std::move(key), .member = member});
    };
    const Window::RoomList rooms{room(1, "a", 1), room(1, "b", 3), room(2, "c", 2), room(1, "d", 3)};
    const auto shown = [&] {
        std::string keys;
        for (const auto& one : Window::Shown(rooms, Window::SearchType::Room)) keys += one.RoomInfo->roomkey;
        return keys;
    };
    // Rooms with more members come first, and equal ones keep their order in the list: b and d
    // with 3, c with 2, a with 1.
    EXPECT_EQ(shown(), "bdca");
    // Each call switches one difficulty. Switching Hard hides the rooms of game 1 and leaves only
    // c, which belongs to the PvP game; a second call brings them back. Switching Easy changes
    // nothing, since no room here is easy.
    YondelBattleModel::UpdateRoomSearchFilter(YondelBattleGameDifficulty::Hard);
    EXPECT_EQ(shown(), "c");
    YondelBattleModel::UpdateRoomSearchFilter(YondelBattleGameDifficulty::Hard);
    YondelBattleModel::UpdateRoomSearchFilter(YondelBattleGameDifficulty::Easy);
    EXPECT_EQ(shown(), "bdca") << "game 1 is between players and has no difficulty";
    // Switches Easy back, so that the filter is the same for tests that run later.
    YondelBattleModel::UpdateRoomSearchFilter(YondelBattleGameDifficulty::Easy);
}

TEST_F(BattleLobby, OpponentsWhoLeaveDuringMatchmakingAreReplacedAndTeammatesCanReturn)
{
    // Writes the names of the own side, then the enemy's, each closed by a bar, with a dash for an
    // empty place.
    const auto told = [](const Sides& sides) {
        std::string names;
        for (const auto* side : {&sides.own, &sides.enemy}) {
            for (const Sides::Place& place : *side) names += place.accountId != 0 ? place.name : "-";
            names += "|";
        }
        return names;
    };
    const auto player = [](std::uint32_t id, std::string name, std::uint32_t team = 0) {
        return Player{.accountid = id, .name = std::move(name), .teamid = team};
    };
    const std::vector<Member> members{{.accountid = 1, .name = "a"}, {.accountid = 2, .name = "b"}};
    Sides sides;
    for (const Member& member : members) sides.own.push_back(Sides::Place::Of(member, false));
    // Players who aren't already on the own side go to the enemy side, here x and y.
    sides.Update({player(1, "a"), player(2, "b"), player(3, "x"), player(4, "y")});
    EXPECT_EQ(told(sides), "ab|xy|");
    // Players 2 and 3 are missing. Their places are emptied but kept, so y stays second.
    sides.Update({player(1, "a"), player(4, "y")});
    EXPECT_EQ(told(sides), "a-|-y|");
    // b returns to its old place, and z takes the one x has left. The empty place of a on the own
    // side isn't given to z, because it belongs to a teammate.
    sides.Update({player(2, "b"), player(5, "z"), player(4, "y")});
    EXPECT_EQ(told(sides), "-b|zy|");

    Sides teams;
    // Account 1 is a, who is in team 2, so that team becomes the own side. Player 9 isn't a member
    // and is left out. The second call shows that dividing again doesn't add anyone twice.
    for (int i = 0; i < 2; ++i) teams.Divide({player(2, "b", 1), player(9, "?", 1), player(1, "a", 2)}, members, 1);
    EXPECT_EQ(told(teams), "a|b|");
    // b comes first in the list of players although a comes first among the members, so it is the
    // players' order that counts.
    EXPECT_TRUE(teams.enemy[0].isLeader) << "the first player of the list is the leader, on whichever side";
}

TEST_F(BattleLobby, RoomOwnerIsReadyAutomaticallyAndTheRoomClosesForARemovedMember)
{
    const auto& ready = Watch<C2T_request_yondelbattle_room_ready>();
    const auto& kicks = Watch<C2T_request_yondelbattle_room_kick_member>();
    const Member own{.accountid = self, .name = "I", .status = 1},
        guest{.accountid = 8, .name = "[b]Bo[-]", .status = 1};
    Receive(T2C_yondelbattle_room_join{Room(1, {own, guest})});
    Exchange();
    // An assertion and not an expectation, because the next line would read past the end of an
    // empty list.
    ASSERT_EQ(ready.size(), 1u);
    EXPECT_EQ(ready[0].readystatus, 2u);
    // The guest's name contains markup, which must appear as typed and not be applied.
    EXPECT_EQ(Texts("nameLabel"), "I, [b]Bo[-]");
    // The room holds two of its three members, so starting raises a question first. Cancelling it
    // leaves the room open for the steps below.
    Tap("OnClickStart");
    EXPECT_EQ(DialogKey(), "DIC_Qvx_ROOM_NOT_ENOUGH_MEMBER_DIALOG");
    Answer(CommonDialog::ButtonType::CANCEL);

    Get<YondelBattleRoomWindow>("YondelBattleRoomWindow").OnClickMemberCell(8);
    Answer();
    ASSERT_EQ(kicks.size(), 1u);
    EXPECT_EQ(kicks[0].accountid, 8u);
    // Passes the room's limit of 60 seconds, after which the start button is disabled.
    Seconds(61);
    EXPECT_EQ(Get<UIButton>("startButton").GetState(), UIButton::State::Disabled);
    // The update no longer lists the player, which is how a removed member learns of it.
    Receive(T2C_yondelbattle_room_update{Room(1, {guest})});
    EXPECT_FALSE(Shows("startButton"));
}

TEST_F(BattleLobby, ChangedSettingsAreSavedOnlyIfThePlayerConfirms)
{
    auto& settings = Config::GetGameConfig();
    const auto change = [&](CommonDialog::ButtonType answer) {
        auto& menu = Open<YondelBattleOptionMenu>();
        menu.SetUp(false, {});
        menu.OnClickGeneralTag();
        // Opening the menu and a tab must not count as a change in itself.
        EXPECT_FALSE(menu.IsChangesValueAny());
        // The value 1 stands for off with the tips but for on with the reversed camera, as the
        // checks at the end show.
        menu.realTimeTipsToggle->SetValue(1);
        menu.cameraVerticalReverseToggle->SetValue(1);
        EXPECT_TRUE(menu.IsChangesValueAny());
        menu.OnClickClose();
        Answer(answer);
        EXPECT_FALSE(menu.IsOpen());
    };
    // Cancelling comes first, so the second run starts from unchanged settings and its toggles
    // count as changed again.
    change(CommonDialog::ButtonType::CANCEL);
    EXPECT_TRUE(settings.YondelBattleUseRealTimeHelpMsg);
    change(CommonDialog::ButtonType::OK);
    EXPECT_FALSE(settings.YondelBattleUseRealTimeHelpMsg);
    EXPECT_TRUE(settings.YondelBattleCameraVerticalReverse);
    // A setting that wasn't touched must keep its value when the others are saved.
    EXPECT_FALSE(settings.YondelBattleCameraHorizontalReverse);
}

} // namespace

} // namespace yondel
