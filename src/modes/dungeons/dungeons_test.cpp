/*
 * Feeds server messages to the dungeon models and to the windows that show them, then checks the
 * raised events, the labels, the dialogs and the waiting state. Each test runs on one fixture,
 * which registers the components, sets the player's account and the clock, and connects the
 * dungeon model. Requests are followed from the call to the server's reply, so a test fails if the
 * player would be left waiting or a refusal would go unseen.
 */
#include "items/register.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/notifications.h"
#include "modes/dungeons/rooms/room_list.h"
#include "modes/enigma_model.h"
#include "modes/register.h"
#include "player/user_info_model.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"

#include <gtest/gtest.h>

namespace yondel {

namespace {

using Member = InstanceDungeonModel::Member;
namespace Status = enum_instancedungeon_member_status;

// Account 7 lets the model tell the player's own entry from the others. The clock stands at 1000,
// later than the end times of 1 to 9 given to the rooms below.
struct Dungeons : testing::Test, ServerStage {
    Dungeons()
    {
        RegisterItemComponents();
        RegisterModeComponents();
        UserInfoModel::Get().AccountId = 7;
        ServerClock::GetInstance().Set(1000);
        model.OnSetupReceiver();
    }
    InstanceDungeonModel& model = InstanceDungeonModel::Get();
};

TEST_F(Dungeons, MemberUpdatesRaiseEventsForJoiningDeathAndRespawn)
{
    std::string told;
    model.OnPlayerJoin.Add(model, [&](const Member& member) { told += "+" + member.name; });
    model.OnPlayerDead.Add(model, [&](const Member& member) { told += "x" + member.name; });
    model.OnPlayerRespawn.Add(model, [&](const Member& member) { told += "^" + member.name; });
    // Returns the events of this one message and empties the text in the same step, so that no
    // expectation sees events from an earlier report.
    const auto report = [&](std::vector<Member> members) {
        Receive(A2C_update_instancedungeon_account_data{std::move(members)});
        return std::exchange(told, {});
    };
    // The first character has 0 health throughout, so the second alone decides whether the whole
    // team is dead and the player becomes a spectator.
    const auto self = [](std::uint32_t status, float hp) {
        return Member{.account_id = 7, .name = "I", .status = status, .characters = {{1, 0}, {2, hp}}};
    };
    const auto other = [](std::uint32_t id, std::uint32_t status) {
        return Member{.account_id = id, .name = std::to_string(id), .status = status};
    };
    // The first report fills an empty list, so nobody counts as having joined.
    EXPECT_EQ(report({other(1, Status::living), self(Status::living, 5)}), "");
    EXPECT_FALSE(model.IsSpectateMode());
    // Player 1 was stored as living and is now dead, and player 2 is new to a list that is no
    // longer empty. The player's own death raises no event but does start spectating.
    EXPECT_EQ(report({other(1, Status::dead), other(2, Status::living), self(Status::dead, 0)}), "x1+2");
    EXPECT_TRUE(model.IsSpectateMode());
    // Player 2 going from living to exitroom raises nothing. The player's own respawn is told,
    // unlike the death before it.
    EXPECT_EQ(report({other(1, Status::living), other(2, Status::exitroom), self(Status::living, 100)}), "^1^I");
    EXPECT_FALSE(model.IsSpectateMode());
}

TEST_F(Dungeons, NoticesShowAPlayersNameLetterByLetter)
{
    master.Set(&YondelDatabase::StringTable, {{"DIC_ENIGMA_NOTIFICATION_GET_ITEM", "{0} has found a chest"}});
    scene.Create("notices").Add<UIInstanceDungeonNotification>();
    // The component has to appear and register its handlers before the message arrives.
    Frames();
    Receive(A2C_notify_enigma_get_treasure{.name = "An[-]na"});
    Frames(2);
    // Zero-width joiners can't be seen in the label, so they are removed before comparing. The
    // "[-]" in the name must survive as plain letters.
    EXPECT_EQ(Replace(WithoutMarkup(Text("messageLabel")), "\u200D", ""), "An[-]na has found a chest");
}

TEST_F(Dungeons, CreatingARoomKeepsThePlayerWaitingUntilTheReply)
{
    const auto& asked = Watch<C2A_request_instancelightdungeon_create>();
    InstanceDungeonData light;
    // A light dungeon needs no stored team, so the request goes out without preparing a formation
    // first.
    light.dungeonType = 1;
    ASSERT_TRUE(InstanceDungeonModel::IsLight(light));
    model.RequestCreateInstanceDungeon(light, "Mine", "");
    Exchange();
    EXPECT_EQ(asked.size(), 1u);
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    Receive(A2C_response_instancelightdungeon_create{.result = enum_result_state::error_instancedungeon_less_ticket});
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(DialogKey(), "DIC_INSTANCE_DUNGEON_ERROR_3");
}

TEST_F(Dungeons, PayingManaKeepsThePlayerWaitingUntilTheReplyAndARefusalIsShown)
{
    EliteDungeonModel& model = EliteDungeonModel::Get();
    model.OnSetupReceiver();
    model.RequestJoinEliteDungeon(1, 1);
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    Receive(A2C_responset_join_elite_dungeon{.result = enum_result_state::error_less_cost});
    EXPECT_NE(DialogText(), "");
    // Closes the refusal's dialog, so that the empty key expected at the end speaks for the second
    // reply alone.
    Answer();
    model.RequestUpdateExtraFieldConditon(1);
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    Receive(A2C_response_update_extra_field_conditon{});
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(DialogKey(), "");
}

TEST_F(Dungeons, TheRoomListIsSortedEvenWithAnOverfullRoomAndShownPageByPage)
{
    const auto room = [](std::uint32_t id, std::size_t members, std::uint32_t password, std::uint64_t end) {
        return instancedungeon_list_struct{
            id, 1, std::to_string(id), end, std::vector<std::uint32_t>(members), password};
    };
    // With a limit of 2, room 5 is overfull with 3 members and room 4 is just full. Room 3 has a
    // password, while rooms 1 and 2 are open and differ only in their end times, 5 and 1. Open
    // rooms come first, the later end leading.
    const UIInstanceDungeonRoomList::Rooms rooms{
        room(5, 3, 0, 1), room(4, 2, 0, 9), room(3, 1, 2, 9), room(2, 1, 0, 1), room(1, 1, 0, 5)};
    std::string order;
    for (const auto& one : UIInstanceDungeonRoomList::Sorted(rooms, 2)) order += one.name;
    EXPECT_EQ(order, "12345");

    master.Set(&YondelDatabasePartial::InstanceDungeonTable, {{1, {.code = 1, .playerLimit = 2}}});
    auto& list = Open<UIInstanceDungeonRoomList>();
    list.Setup(1);
    Receive(A2C_response_instancedungeon_list{.dungeons = rooms});
    // without a page size all rooms are listed, and three fit into the window
    EXPECT_EQ(Texts("roomNameLabel"), "1, 2, 3");
    EXPECT_EQ(Get<UIButton>("joinButton").GetState(), UIButton::State::Disabled); // the rooms' time is over

    // With a page size of 2, the third room is held back and addDrawWindow shows until the next
    // page has been drawn.
    master.Set(&YondelDatabase::GameSettings,
        {{"DUNGEON_ROOM_ONE_DRAW_SEARCH_LIST_NUM", master.Rows<std::string_view>({"2"})}});
    Receive(A2C_response_instancedungeon_list{.dungeons = rooms});
    EXPECT_EQ(Texts("roomNameLabel"), "1, 2");
    EXPECT_TRUE(Shows("addDrawWindow"));
    Seconds(1);
    EXPECT_EQ(Texts("roomNameLabel"), "1, 2, 3");
    EXPECT_FALSE(Shows("addDrawWindow"));
}

} // namespace

} // namespace yondel
