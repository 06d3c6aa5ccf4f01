// The server moves the player from one place to another, whatever they are doing there.
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "protocol/dungeons.h"
#include "protocol/social.h"
#include "social/friends/friend_model.h"
#include "testworld/traveller.h"

namespace yondel {
namespace {

using State = FieldScene::InternalStateType;

// Scene() dereferences the instance unchecked, so a test enters the field before using it.
// Reaches() lets the game run until the state comes and returns false after 40 seconds, so its
// result has to be asserted.
class MovesTest : public Playing {
protected:
    static FieldScene& Scene() { return *FieldScene::GetInstance(); }
    bool Reaches(State state)
    {
        return Until([=] { return IsInState(state); }, 40);
    }
};

// Each round starts a yondel battle, leaves it one way and then sends a friend request. If message
// handling stayed suspended after the battle, the request would never reach the friend model.
TEST_F(MovesTest, AfterAYondelBattleMessagesAreHandledAgainInTheFieldAnEnigmaOrAWar)
{
    EnterField();
    const FriendModel& friends = FriendModel::Get();
    const struct {
        const char* name;
        std::function<void()> leave;
        bool isEnigma, isWar;
    } ways[] = {
        {"enigma", [] { Sender().Send(C2A_request_enigma_start{EnigmaWorld::orchard}); }, true, false},
        {"war", [] { Sender().Send(C2A_request_war_start{}); }, false, true},
        {"field",
            [this] {
                // This works on a copy, so the extra request from account 70 doesn't stay in the
                // area that the world remembers.
                A2C_area_initialize field = world.lastArea;
                field.self.friendinfo.requests.push_back({.account_id = 70, .account_name = "Ann"});
                world.area.Send(field);
            },
            false, false},
    };
    // The account is raised before each use, so the rounds send 72, 73 and 74. A request left from
    // an earlier round can't satisfy a later check.
    for (std::uint32_t account = 71; const auto& [name, leave, isEnigma, isWar] : ways) {
        world.Piece<YondelBattleWorld>().Begin();
        ASSERT_TRUE(Reaches(State::YondelBattleScene)) << name;
        leave();
        ASSERT_TRUE(Until(&IsInField, 25)) << name;
        // IsInField holds after all three ways, so these two modes tell whether the right place
        // was reached.
        EXPECT_EQ(EnigmaModel::Get().IsNowEnigmaMode(), isEnigma) << name;
        EXPECT_EQ(WarModel::Get().IsNowWarMode(), isWar) << name;
        world.area.Send(A2C_notify_request_friend{{.account_id = ++account}});
        Wait(0.5f);
        EXPECT_TRUE(friends.FriendInfoRequestReceivingDict().Contains(account)) << name;
    }
    EXPECT_TRUE(friends.FriendInfoRequestReceivingDict().Contains(70)) << "this request arrived on the way back";
}

TEST_F(MovesTest, ABattleCancelsAWarpThatHasBegun)
{
    EnterField();
    ASSERT_TRUE(Until([] { return FieldManager::GetInstance()->SelfYondelFieldData() != nullptr; }, 10));
    Wait(1);
    // The watch starts before the warp, and the reference keeps growing as messages go out, so a
    // request sent at any later moment is seen.
    const auto& warps = Watch<C2A_request_areamove>();
    AutoMoveModel::Get().ReserveHabitatAutoMove(1, 1, 1, 0);
    Scene().RequestWarp(2);
    // The battle has to fall between the start of the warp and its request to the server. If the
    // request were already out, the check for no requests would fail.
    Wait(0.8f);
    world.Piece<BattleWorld>().Begin();
    ASSERT_TRUE(Reaches(State::BattleScene));
    Wait(3);
    EXPECT_TRUE(warps.empty());
    EXPECT_FALSE(Scene().IsWarpInProgress() || AutoMoveModel::Get().IsReservedHabitatAutoMove());
}

/// A quest, for example, begins its automatic walk and offers the warp at the same time.
TEST_F(MovesTest, AWarpEndsTheWalkOfThePlayerWhoBoardsTheYondel)
{
    EnterField();
    const FieldManager& field = *FieldManager::GetInstance();
    ASSERT_TRUE(Until([&] { return field.SelfYondelFieldData() != nullptr; }, 10));
    Wait(1);
    const Vec3 start = field.Self->Position();
    AutoMoveModel::Get().RequestAutoMove(start + Vec3(0, 0, 25), false);
    // The player must really be walking before the warp, or standing still afterwards would prove
    // nothing.
    ASSERT_TRUE(Until([&] { return glm::distance(field.Self->Position(), start) > 2; }, 10));
    const Vec3 boarding = field.Self->Position();
    Scene().RequestWarp(2);
    Wait(2);
    ASSERT_TRUE(Scene().IsWarpInProgress());
    EXPECT_LT(glm::distance(field.Self->Position(), boarding), 1) << "the camera follows the player";
}

/// A monster touches the player just as a battle of yondels begins.
TEST_F(MovesTest, WhenTwoBattlesBeginAtOnceOnlyTheSecondOneIsPlayed)
{
    EnterField();
    world.Piece<BattleWorld>().Begin();
    // The second battle comes 0.1 seconds after the first, while the first is still beginning.
    Wait(0.1f);
    world.Piece<YondelBattleWorld>().Begin();
    ASSERT_TRUE(Reaches(State::YondelBattleScene));
    const auto& returns = Watch<C2A_request_initialize_data>();
    world.area.Send(A2C_battle_result_force_end{});
    Wait(1);
    EXPECT_TRUE(returns.empty()) << "the end of the earlier battle must not end this one";
    world.SendArea();
    ASSERT_TRUE(Until(&IsInField, 40));

    world.Piece<YondelBattleWorld>().Begin();
    // Here the order is reversed, and the yondel battle is interrupted during its initialization
    // instead of in its finished scene.
    ASSERT_TRUE(Reaches(State::YondelBattleinitialize));
    world.Piece<BattleWorld>().Begin();
    ASSERT_TRUE(Reaches(State::BattleScene));
    // Handling this request shows that the interrupted start hasn't left messages suspended.
    world.area.Send(A2C_notify_request_friend{{.account_id = 72}});
    Wait(0.5f);
    EXPECT_TRUE(FriendModel::Get().FriendInfoRequestReceivingDict().Contains(72));
}

} // namespace
} // namespace yondel
