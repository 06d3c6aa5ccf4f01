/*
 * Tests how yondels drive, jump, fall, rush, aim and die, on a simulated stage with a server's
 * messages. A test lets fighters join, drives them by input or by messages through Tell and
 * Receive, lets time pass in frames and then checks places, states and the reports sent to the
 * server. Reports are watched from before the action on and are read after Exchange. Many limits
 * follow from a top speed of about 10 per second.
 */
#include "yondel/battle/testing/yondel_battle_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

namespace update = enum_yondelbattle_object_update_type;
using State = YONDELBATTLE_OBJECT_STATE;

struct YondelDrivingTest : testing::Test, YondelBattleStage {
    void Drive(YondelBattleFieldCharacterYondel& yondel, int forward, int right, float seconds)
    {
        // Rounds to whole frames, since a quotient slightly below a whole number would otherwise
        // lose one. The input is repeated before each frame, as a held key would do.
        for (long count = std::lround(seconds / frame); count > 0; --count) {
            yondel.OnUpdateHorizonalInputMove(forward, right);
            Pass(frame);
        }
    }
    static Vec3 PlaceOf(const YondelBattleFieldCharacterBase& fighter) { return fighter.BattleData->Position(); }
    // Plays the server's part by delivering a message with a single position; fields that a test
    // leaves out are zero.
    void Tell(yondelbattle_object_position_sturct position) { Receive(T2C_yondelbattle_update_position{{position}}); }
};

TEST_F(YondelDrivingTest, YondelAcceleratesToItsMaximumStopsAtWallsAndGlidesToRest)
{
    auto& self = Join(1, 1, {0, 0.02f, 0});
    // The wall is 1 thick around z = 30, so its near side is at 29.5. The yondel's centre stops
    // about 1.5 before that, at 28.
    Block({0, 2, 30}, {40, 6, 1});
    const auto& reports = Watch<C2T_yondelbattle_update_position>();
    Drive(self, 1, 0, 1);
    const float first = PlaceOf(self).z;
    Drive(self, 1, 0, 1);
    const float second = PlaceOf(self).z - first;
    EXPECT_GT(first, 1);
    // The yondel is still accelerating in the first second, so it gets further in the next one,
    // but no further than its top speed allows.
    EXPECT_GT(second, first);
    EXPECT_LE(second, 10.1f);
    Drive(self, 1, 0, 4);
    EXPECT_NEAR(PlaceOf(self).z, 28, 0.2f) << "the wall at 29.5, less the yondel's radius";
    Drive(self, -1, 0, 2);
    const float released = PlaceOf(self).z;
    // No input arrives here, so the remaining way is the glide before it comes to rest.
    Pass(2);
    EXPECT_LT(PlaceOf(self).z, released - 0.5f);
    EXPECT_FALSE(self.BattleCharacterController->IsMoving());
    Exchange();
    ASSERT_GT(reports.size(), 100u);
    EXPECT_EQ(reports.back().positions.type, std::uint32_t(update::movestop));
    EXPECT_NEAR(reports.back().positions.position.z, PlaceOf(self).z, 0.01f);

    // Driving diagonally, each axis is slower.
    self.BattleCharacterController->ResetPosition();
    // Three seconds bring it to full speed before the measurement. As x and z grow alike, it
    // passes the wall's end at x = 20 long before z = 28.
    Drive(self, 1, 1, 3);
    const Vec3 aslant = PlaceOf(self);
    Drive(self, 1, 1, 1);
    // The speed of 10 is split over both axes: 10 / sqrt(2) is about 7.1.
    EXPECT_NEAR(PlaceOf(self).x - aslant.x, 7.1f, 0.2f);
    EXPECT_NEAR(PlaceOf(self).z - aslant.z, 7.1f, 0.2f);
}

TEST_F(YondelDrivingTest, JumpLeavesTheGroundAndAFallOutOfTheWorldResetsThePosition)
{
    auto& self = Join(1, 1, {0, 0.02f, 0});
    const auto& reports = Watch<C2T_yondelbattle_update_position>();
    self.BattleData->JumpSpeed = 15;
    // Lets the yondel settle on the ground first, as a jump is refused in the air.
    Pass(0.5f);
    ASSERT_TRUE(battle.RequestJump());
    EXPECT_FALSE(battle.RequestJump()) << "no second jump in the air";
    Pass(0.5f);
    EXPECT_GT(PlaceOf(self).y, 1.5f);
    Pass(1.5f);
    EXPECT_NEAR(PlaceOf(self).y, 0, 0.15f);
    Exchange();
    // Exactly one report each is expected for the take-off and the landing, however many frames
    // the flight takes.
    const auto told = [&](std::uint32_t type) {
        return std::ranges::count(reports, type, [](const auto& report) { return report.positions.type; });
    };
    EXPECT_EQ(told(update::jump), 1);
    EXPECT_EQ(told(update::touchground), 1);

    // Far away from the ground, the yondel falls until its position is reset to where it started.
    self.BattleData->transform.SetPosition({500, 0, 0});
    Pass(5);
    EXPECT_LT(HorizontalDistance(PlaceOf(self), Vec3(0)), 0.1f);
}

TEST_F(YondelDrivingTest, YondelThatDrivesOverAnEdgeKeepsItsSpeedInTheAir)
{
    constexpr float top = 10, edge = 20;
    // The block's upper side is at y = 10 and its edge at z = 20, half of its length of 40.
    Block({0, top / 2, 0}, {60, top, 2 * edge});
    auto& self = Join(1, 1, {0, top + 0.02f, 0});
    self.BattleData->JumpSpeed = 15;
    // The jump gets a sideways speed, which must not come back in the later fall over the edge;
    // the check of x at the end would show it.
    Drive(self, 0, 1, 1);
    ASSERT_TRUE(battle.RequestJump()) << "the yondel jumps to the right, long before it reaches the edge";
    Pass(3);
    ASSERT_NEAR(PlaceOf(self).y, top, 0.15f);
    const float side = PlaceOf(self).x;
    // Stops as soon as the yondel is 1 below the top. The limit of 600 frames ends the loop even
    // if it never falls.
    for (int i = 0; i < 600 && PlaceOf(self).y > top - 1; ++i) Drive(self, 1, 0, frame);
    const float falls = PlaceOf(self).z;
    Drive(self, 1, 0, 0.4f);
    EXPECT_GT(PlaceOf(self).z, falls + 2);
    EXPECT_NEAR(PlaceOf(self).x, side, 0.2f);
}

TEST_F(YondelDrivingTest, YondelJumpsOutOfAGapInWhichItIsStuck)
{
    // The blocks reach from 1.45 to 41.45 on either side, which leaves a gap of 2.9. That is
    // slightly less than the yondel's width of about 3, so it gets stuck between them.
    for (const float side : {-1.0f, 1.0f}) Block({0, 5, side * 21.45f}, {60, 10, 40});
    auto& self = Join(1, 1, {0, 9, 0});
    self.BattleData->CharacterCtrl->slopeLimit = 55;
    self.BattleData->JumpSpeed = 15;
    Pass(1);
    ASSERT_TRUE(battle.RequestJump());
    Pass(0.5f);
    // Above 10 it has left the gap, whose walls end at that height.
    EXPECT_GT(PlaceOf(self).y, 10);
}

TEST_F(YondelDrivingTest, YondelKeepsItsSpeedDownAHill)
{
    for (const float slope : {30.0f, 40.0f}) {
        SceneObject& hill = Block({0, 100, 0}, {40, 1, 300});
        hill.transform.SetRotation(Turn({slope, 0, 0}));
        auto& self = Join(1, 1, hill.transform.WorldPoint({0, 2, -0.2f}));
        Drive(self, 1, 0, 3);
        const float before = PlaceOf(self).z;
        Drive(self, 1, 0, 2);
        // The distance is measured horizontally: 19 in two seconds is nearly the top speed on
        // level ground, so the slope must not slow the yondel down.
        EXPECT_GT(PlaceOf(self).z - before, 19) << slope;
        // Removes the hill at once, so that the steeper one doesn't overlap with it.
        scene.DestroyNow(&hill);
    }
}

TEST_F(YondelDrivingTest, RemoteYondelFollowsTheServersPositions)
{
    auto& other = Join(2, 2, {0, 0.02f, 0});
    Pass(0.5f);
    // A speed of 4 along x for one second leads to x = 4, and a yaw of 90 degrees faces that way.
    Tell({.objectid = 2, .position = {0, 0, 0, 90}, .vec = {4, 0, 0, 0}, .type = update::move});
    Pass(1);
    EXPECT_NEAR(PlaceOf(other).x, 4, 0.5f);
    EXPECT_NEAR(other.BattleData->Yaw(), 90, 0.1f);
    Tell({.objectid = 2, .position = {20, 0, 5, 0}, .type = update::movestop});
    Pass(1);
    EXPECT_NEAR(HorizontalDistance(PlaceOf(other), {20, 0, 5}), 0, 0.6f) << "too far away to drive there";
    // A position that isn't a number has to be ignored; the yondel stays at x = 20.
    Tell({.objectid = 2, .position = {std::nanf(""), 0, 5, 0}, .type = update::sync});
    Pass(0.1f);
    EXPECT_NEAR(PlaceOf(other).x, 20, 0.6f);

    // The server's positions don't apply to fighters that this client drives.
    auto& self = Join(1, 1, {-20, 0.02f, 0});
    Tell({.objectid = 1, .position = {20, 0, 5, 0}, .type = update::sync});
    EXPECT_NEAR(PlaceOf(self).x, -20, 0.1f);
}

TEST_F(YondelDrivingTest, RushesAndTheStopOfAFloatingYondelAreReportedToTheServer)
{
    auto& self = Join(1, 1, {0, 0.02f, 0});
    const auto& reports = Watch<C2T_yondelbattle_update_position>();
    Pass(0.5f);
    // At a speed of 40, the range of 20 is covered in half a second. The first check after 0.4
    // seconds thus falls into the rush, the second one after its end.
    const YondelBattleSkillData rush{.bulletSpeed = 40, .damageRange = 20};
    self.BattleCharacterController->RequestChangeState(State::RUSH, &rush, true);
    Pass(0.4f);
    Exchange();
    ASSERT_FALSE(reports.empty());
    // The last report may be a little old; 5 units are an eighth of a second at this speed.
    EXPECT_NEAR(reports.back().positions.position.z, PlaceOf(self).z, 5);
    Pass(1);
    Exchange();
    EXPECT_EQ(reports.back().positions.type, std::uint32_t(update::movestop));

    self.BattleCharacterController->RequestChangeState(State::RUSH, &rush, true);
    Pass(0.2f);
    self.BattleData->transform.SetPosition(PlaceOf(self) + Vec3(0, 12, 0)); // the yondel rushes over an edge
    Pass(2);
    Exchange();
    EXPECT_EQ(reports.back().positions.type, std::uint32_t(update::movestop)) << "the yondel has landed";

    self.BattleData->FloatingInfo = {.MaxFloatingSpeed = 5, .MaxFloatingHeight = 3, .MaxHeightDifference = 1};
    Drive(self, 1, 0, 1);
    // Only reports after this point count, so that stops from the rushes before aren't included.
    const std::size_t driven = reports.size();
    Pass(0.5f);
    Exchange();
    // The stop must be reported once, not in each frame in which the yondel stands still.
    EXPECT_EQ(std::count_if(reports.begin() + std::ptrdiff_t(driven), reports.end(),
                  [](const auto& report) { return report.positions.type == update::movestop; }),
        1);
}

TEST_F(YondelDrivingTest, RushWhileAimingEndsTheAim)
{
    const YondelBattleSkillData sniper{.bulletType = YondelBattleBulletType::Sniper},
        rush{.bulletSpeed = 40, .damageRange = 20};
    auto& self = Join(1, 1, {0, 0.02f, 0});
    battle.OnSelfRoundReady({});
    battle.OnRoundStart(0);
    battle.SetupCurrentSkill(&sniper, {});
    Pass(0.5f);
    battle.RequestChangeAdsMode(true);
    Pass(1.5f);
    ASSERT_EQ(battle.CurrentCameraMode(), YondelBattleCameraMode::SniperPlay);
    // Aiming must not block the rush, or the state change below would test nothing that a player
    // can do.
    ASSERT_TRUE(battle.CanRequestRush());
    self.BattleCharacterController->RequestChangeState(State::RUSH, &rush, true);
    Pass(1);
    EXPECT_EQ(battle.CurrentCameraMode(), YondelBattleCameraMode::NormalPlay);
}

TEST_F(YondelDrivingTest, DestroyedYondelIgnoresMovesAndAStopDoesNotEndAiming)
{
    auto& other = Join(2, 2, {0, 0.02f, 0});
    Pass(0.5f);
    Tell({.objectid = 2, .type = update::shootingmode, .state = 1});
    Pass(0.1f);
    // The state is 0 in this message too, but only one of the type shootingmode may end the aim.
    Tell({.objectid = 2, .type = update::movestop});
    Pass(0.1f);
    EXPECT_TRUE(other.BattleCharacterController->IsAdsMode());
    Tell({.objectid = 2, .type = update::shootingmode});
    Tell({.objectid = 2, .vec = {4, 0, 0, 0}, .type = update::move});
    Pass(0.5f);
    Receive(T2C_yondelbattle_object_destruction{{{0, 2, 0}}});
    Pass(0.1f);
    const Vec3 place = PlaceOf(other);
    EXPECT_GT(place.x, 1);
    // Messages may arrive after the destruction. If the speed of 4 still applied, the yondel would
    // move 8 units in the two seconds below instead of staying within 0.6.
    for (const std::uint32_t late : {update::move, update::shootingmode, update::jump})
        Tell({.objectid = 2, .position = {place.x, 0, 0, 0}, .vec = {4, 0, 0, 0}, .type = late});
    Pass(2);
    EXPECT_TRUE(other.IsDead());
    EXPECT_LT(HorizontalDistance(PlaceOf(other), place), 0.6f);
}

TEST_F(YondelDrivingTest, BossMovesAgainAfterItsAwakening)
{
    constexpr std::uint32_t awakening = 1, frenzy = 2;
    auto& boss = Release(2, 2, {0, 0.02f, 0}, false);
    for (const std::uint32_t flag : {awakening, frenzy}) {
        Receive(T2C_yondelbattle_update_objectflag{{{.objectid = 2, .privateflags = {flag}}}});
        Pass(0.5f);
        // Accepts the states from AWAKENING on, as the two flags need not lead to the same one.
        EXPECT_GE(boss.BattleCharacterController->CurrentState.state, State::AWAKENING);
        const Vec3 place = PlaceOf(boss);
        // The stop arrives right after the awakening has begun; the move that follows must still
        // get through.
        Tell({.objectid = 2, .position = {place.x, 0, 0, 0}, .type = update::movestop});
        Pass(0.2f);
        Tell({.objectid = 2, .position = {place.x, 0, 0, 90}, .vec = {4, 0, 0, 0}, .type = update::move});
        Pass(0.2f);
        EXPECT_EQ(boss.BattleCharacterController->CurrentState.state, State::MOVE) << flag;
    }
}

TEST_F(YondelDrivingTest, StateIsReplacedOnlyByOneOfTheSameOrAHigherPriority)
{
    using Controller = YondelBattleFieldCharacterController;
    // The first state is the current one and the second wants to replace it: a jump isn't cut
    // short by a move, but a move gives way to idling.
    EXPECT_FALSE(Controller::CanStateOverride(State::JUMP, State::MOVE));
    EXPECT_TRUE(Controller::CanStateOverride(State::MOVE, State::IDLE));
    EXPECT_TRUE(Controller::CanStateOverride(State::ATTACK_MOTION, State::JUMP));
    EXPECT_FALSE(Controller::CanStateOverride(State::DEAD, State::RUSH));

    auto& self = Join(1, 1, {0, 0.02f, 0});
    Pass(0.5f);
    const YondelBattleSkillData rush{.bulletSpeed = 40, .damageRange = 20};
    self.BattleCharacterController->RequestChangeState(State::RUSH, &rush, true);
    Pass(1);
    // The rush ends after its range of 20, although a full second at a speed of 40 would lead
    // twice as far.
    EXPECT_NEAR(PlaceOf(self).z, 20, 1);
    EXPECT_EQ(self.BattleCharacterController->CurrentState.state, State::IDLE);

    int revivals = 0;
    self.BattleCharacterController->onRevival.Add(self, [&] { ++revivals; });
    Receive(T2C_yondelbattle_object_destruction{{{0, 1, 0}}});
    EXPECT_TRUE(self.IsDead());
    EXPECT_FALSE(battle.RequestJump());
    Pass(4);
    EXPECT_EQ(self.BattleCharacterController->CurrentState.state, State::DEAD_LOOP);
    // Hit points above 0 for a dead fighter revive it at the position in the message, and
    // onRevival has to fire just once.
    Receive(T2C_yondelbattle_update_object{{{.objectid = 1, .position = {3, 0, 0, 0}, .hp = 50, .maxhp = 100}}});
    Pass(0.1f);
    EXPECT_FALSE(self.IsDead());
    EXPECT_EQ(revivals, 1);
    EXPECT_NEAR(PlaceOf(self).x, 3, 0.1f);
    EXPECT_EQ(self.BattleData->NowHp(), 50u);
}

TEST(YondelDrivingTest_Direction, DirectionFollowsTheStrongerAxis)
{
    using enum YondelBattleMoveDirectionEnum;
    // With equal strength the sideways axis wins, so (1, 0, 1) is Right. Without any movement both
    // are 0, and as x isn't negative, the result is Right again.
    const std::pair<Vec3, YondelBattleMoveDirectionEnum> cases[] = {
        {{1, 0, 1}, Right}, {{-1, 0, 1}, Left}, {{0.5f, 0, 1}, Forward}, {{0, 0, -1}, Back}, {{0, 0, 0}, Right}};
    for (const auto& [direction, expected] : cases) EXPECT_EQ(AnalyseDirection4(direction), expected);
}

} // namespace
} // namespace yondel
