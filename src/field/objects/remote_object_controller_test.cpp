/*
 * Plays out server notifies and player move requests on a small stage and checks where the objects
 * end up, when, and in which state. The fixture adds one mob at x = 20 and takes its remote
 * controller, so a test feeds in a message, lets time run with Pass and then reads the transform
 * or the active state. The player tests send their paths through the field instead and build walls
 * or slopes from blocks. Time moves on in Pass, so the order of requests and passes is part of
 * each test.
 */
#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "boot/game_main_object.h"
#include "field/objects/testing/field_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct RemoteObjectTest : testing::Test, FieldStage {
    // Member initializers run before this body, so the mob already exists when Enter is called.
    // For the same reason remote has to stay declared after mob.
    RemoteObjectTest() { Enter(); }
    // Gives a time stamp that lies this many milliseconds after the current game time, or before
    // it if negative.
    static std::uint64_t In(int milliseconds) { return GameTime::Now().time + milliseconds; }
    MobFieldData& mob = Add<MobFieldData>(5, {20, 0, 0});
    RemoteObjectController& remote = *mob.RemoteCtrl;
};

TEST_F(RemoteObjectTest, AnObjectWalksItsPathOnTheGroundAndArrivesOnTime)
{
    // The block is 1 high and centred at 0.5, so its top lies at y = 1. The path is sent with y =
    // 0, yet the mob has to end at (24, 1, 4), because its height comes from the ground.
    Block({24, 0.5f, 4}, {3, 1, 3});
    int arrivals = 0;
    remote.onMoveArrived.Add(field, [&] { ++arrivals; });
    // A time stamp one second ahead and one second behind must give the same walk. The path is 4 +
    // 4 = 8 units long: after 0.5 s the mob is at the corner, and after 1.2 s it has arrived.
    for (const int early : {1000, -1000}) {
        // Brings the mob back for the second round. It must not count as an arrival, since the
        // test expects two in total.
        remote.OnRecvTeleport({20, 0, 0});
        remote.OnRecvMoveNotify(In(early), {{20, 0, 0}, {20, 0, 4}, {24, 0, 4}}, true, false);
        Pass(0.5f);
        EXPECT_LT(glm::distance(mob.Position(), Vec3(20, 0, 4)), 0.2f);
        EXPECT_EQ(mob.StateCtrl->GetActiveState(), OBJECT_STATE::MOVE_REMOTE);
        Pass(0.7f);
        EXPECT_LT(glm::distance(mob.Position(), Vec3(24, 1, 4)), 0.01f);
        // The last leg runs along +x, which is yaw 90.
        EXPECT_NEAR(mob.Yaw(), 90, 0.01f);
        EXPECT_EQ(mob.StateCtrl->GetActiveState(), OBJECT_STATE::IDLE);
    }
    EXPECT_EQ(arrivals, 2);
}

TEST_F(RemoteObjectTest, AnObjectStopsAtTheLastValidPointOfItsPath)
{
    const float nowhere = std::numeric_limits<float>::quiet_NaN();
    // Each case starts where the one before it ended, so the order matters: the empty path comes
    // first and leaves the mob at 20. A point that is not a number is dropped, and the mob stays
    // at the valid point before it.
    const std::pair<RemoteObjectController::Path, float> cases[] = {
        {{}, 20}, {{{22, 0, 0}}, 22}, {{{22, 0, 0}, {nowhere, 0, 0}}, 22}, {{{22, 0, 0}, {23, 0, 0}, {25, 0, 0}}, 25}};
    for (const auto& [path, x] : cases) {
        remote.OnRecvMoveNotify(In(300), {enum_battle_move_state::jump}, path, true, false);
        Pass(0.5f);
        // Compared exactly: the mob has to land on the point itself, not merely near it.
        EXPECT_EQ(mob.Position().x, x);
        EXPECT_TRUE(remote.isArrived());
    }
}

TEST_F(RemoteObjectTest, AMonsterCanAccelerateAndSlowDownToStopAtItsTarget)
{
    mob.UseFineAction = true;
    remote.OnRecvMoveNotify(In(2000), {{20, 0, 0}, {20, 0, 10}}, true, false);
    std::vector<float> steps;
    // The limit of 200 frames ends the loop if the mob does not arrive.
    while (!remote.isArrived() && steps.size() < 200) {
        const float before = mob.Position().z;
        Pass(frame);
        steps.push_back(mob.Position().z - before);
    }
    EXPECT_EQ(steps[1], 0);
    EXPECT_LT(steps[8], 0.05f);
    // 10 units in 2 s make an average of 5 units per second, and the fastest frame may hardly
    // exceed that. The checks around it want small steps at both ends.
    EXPECT_NEAR(std::ranges::max(steps), 5 * frame, 0.005f);
    EXPECT_LT(steps[steps.size() - 4], 0.03f);
    EXPECT_EQ(mob.Position().z, 10);
}

TEST_F(RemoteObjectTest, ThePlayerSkipsAPointBehindAWallButNotOneThatTheyReachSlowly)
{
    // The wall fills z from 5 to 6 and is 20 wide, so the point at z = 10 can't be reached by
    // walking straight on.
    Block({0, 1, 5.5f}, {20, 2, 1});
    SelfPlayerFieldData& self = *field.Self;
    field.SendObjectMoveRequest(self, {{0, 0, 4}}, 0.2f);
    Pass(4.2f);
    // Slow progress must not be taken for being stuck: at 0.2 the player still covers the whole 4
    // units.
    EXPECT_NEAR(self.Position().z, 4, 0.06f);

    field.SendObjectMoveRequest(self, {{0, 0, 10}, {-3, 0, 3}}, 1);
    Pass(1.9f);
    // The player is held about 0.4 before the wall's face at z = 5. Afterwards they have to give
    // up the first point and walk to the second.
    EXPECT_NEAR(self.Position().z, 4.6f, 0.1f);
    Pass(1.5f);
    EXPECT_LT(HorizontalDistance(self.Position(), {-3, 0, 3}), 0.1f);
}

TEST_F(RemoteObjectTest, ThePlayerCannotLeaveAnAcuteCornerOfInvisibleWallsThatStandOnTheGround)
{
    scene.Create("application").Add<GameMainObject>().SetEnabled(false); // without it the game is offline
    SelfPlayerFieldData& self = *field.Self;
    self.CharacterCtrl->center = Vec3(0, 0.9f, 0); // higher above the feet than half the capsule, as in the game
    self.CharacterCtrl->Changed();
    constexpr float halfAngle = 30;
    for (const float side : {-1, 1}) {
        SceneObject& wall = Block({0, 5, 0}, {0.1f, 10, 20}, LayerUtility::Ray.Layer);
        // Each wall is 20 long and its centre is moved back by 9 along its own direction, so it
        // reaches 1 past the origin. The two cross there and form a corner of 60 degrees that
        // opens towards -z.
        wall.transform.SetAngles(Vec3(0, side * halfAngle, 0));
        wall.transform.SetPosition(Vec3(0, 5, 0) - wall.transform.Forward() * 9.0f);
    }
    for (int yaw = -100; yaw <= 100; yaw += 4) {
        self.transform.SetPosition({0, 0, -2});
        // The turns make the player push on in new directions after they have slid into the
        // corner. The target is set anew each frame, 10 units ahead, so they don't arrive in
        // between.
        for (const int turn : {0, -30, 50, -70}) {
            for (int i = 0; i < 20; ++i) {
                const Vec3 way = DirectionOfYaw(static_cast<float>(yaw + turn)) * 10.0f;
                field.SendObjectMoveRequest(self, {self.Position() + way}, 1);
                Pass(frame);
            }
        }
        const Vec3 end = self.Position();
        // Inside the corner |x| stays below -z * tan(30°). At z = -2, where the player starts,
        // that is about 1.15.
        EXPECT_LT(std::abs(end.x), -end.z * std::tan(glm::radians(halfAngle))) << yaw;
    }
}

TEST_F(RemoteObjectTest, ThePlayerWalksUpASteepSlopeAndStandsStillOnIt)
{
    SelfPlayerFieldData& self = *field.Self;
    for (const float steepness : {45, 60}) {
        SceneObject& slope = Block({0, 0, 0}, {80, 2, 80});
        slope.transform.SetAngles(Vec3(-steepness, 0, 0));
        // The slab is 2 thick and turns around its centre, so its surface above the origin lies at
        // 1 / cos: about 1.41 for 45 degrees and 2 for 60.
        self.transform.SetPosition({0, 1 / std::cos(glm::radians(steepness)), 0});
        for (const Vec3 way : {Vec3(0, 0, 5), Vec3(5, 0, 0)}) {
            const Vec3 start = self.Position();
            field.SendObjectMoveRequest(self, {start + way}, 1);
            Pass(1.2f);
            EXPECT_LT(HorizontalDistance(self.Position(), start + way), 0.1f) << steepness;
            // Three more seconds without a new request would reveal a slow slide down the slope.
            Pass(3);
            EXPECT_LT(HorizontalDistance(self.Position(), start + way), 0.1f) << steepness;
        }
        // Removed at once, or the next, steeper slope would stand in the same place as this one.
        scene.DestroyNow(&slope);
    }
}

TEST_F(RemoteObjectTest, ThePlayerWhoHasArrivedOnASlopeDoesNotSlipAtTheFirstStep)
{
    SelfPlayerFieldData& self = *field.Self;
    self.CharacterCtrl->center = Vec3(0, 0.9f, 0); // a little higher than half the capsule, as in the game
    self.CharacterCtrl->Changed();
    Block({0, 0, 0}, {80, 2, 80}).transform.SetAngles(Vec3(-30, 0, 0));
    self.transform.SetPosition({0, 1 / std::cos(glm::radians(30.0f)), 0});
    // Gives the player time to settle, so that the next frame measures the first step alone.
    Pass(10);
    const Vec3 start = self.Position();
    field.SendObjectMoveRequest(self, {start + Vec3(5, 0, 0)}, 1);
    Pass(frame);
    EXPECT_LT(glm::distance(self.Position(), start), 0.2f);
}

TEST_F(RemoteObjectTest, ThePlayerFallsEquallyFastAtAnyFrameRate)
{
    for (const float step : {0.04f, 0.02f, 0.01f}) {
        field.Self->transform.SetPosition({0, 20, 0});
        // The speed of the previous fall would otherwise carry over into this round.
        field.Self->FallVelocity = 0;
        field.SendObjectMoveRequest(*field.Self, {{0, 20, 50}}, 10);
        Pass(0.6f, step);
        // The drop is 20 - 14.7 = 5.3 units after 0.6 s, whether that takes 15, 30 or 60 frames.
        EXPECT_NEAR(field.Self->Position().y, 14.7f, 0.6f) << step;
        Pass(3);
    }
}

TEST_F(RemoteObjectTest, AHitSetsTheHpAndStartsTheReactionFromTheServer)
{
    struct Battle : BattleManager {
        // Returns the same attacker for any id.
        BattleObjectData* GetBattleData(std::uint32_t) const override { return attacker; }
        BattleObjectData* attacker = nullptr;
    } battle;
    BattleManager::SetInstance(battle);
    // The attacker stands 3 units behind the victim on z, which is why the side is expected to be
    // BACK.
    battle.attacker = &Add<BattleObjectData>(8, {30, 0, -3});
    master.Set(&YondelDatabase::SkillActionTable, {{11, {.code = 11}}});
    auto& victim = Add<BattleObjectData>(9, {30, 0, 0});
    std::optional<DAMAGE_SIDE> side;
    victim.StateCtrl->OnChangeState.Add(field, [&](auto&, OBJECT_STATE, const ObjectStateExtend& extend) {
        if (const auto* knock = std::get_if<KnockbackExtend>(&extend)) side = knock->side;
    });
    // The hits add up on one victim. A knockback during a blowoff leaves the blowoff running, and
    // 0 HP leads to DEAD even without a reaction. The last row falls from 60 to 0 with a damage of
    // 10, so the HP must come from targetobjecthp and not from a subtraction.
    const struct {
        std::uint32_t reaction, hp;
        OBJECT_STATE state;
    } cases[] = {{enum_reaction::none, 90, OBJECT_STATE::IDLE},
        {enum_reaction::knockback_half, 80, OBJECT_STATE::KNOCKBACK},
        {enum_reaction::blowoff, 70, OBJECT_STATE::BLOWOFF}, {enum_reaction::knockback, 60, OBJECT_STATE::BLOWOFF},
        {enum_reaction::none, 0, OBJECT_STATE::DEAD}};
    Pass(0.1f);
    for (const auto& [reaction, hp, state] : cases) {
        victim.RemoteCtrl->OnRecvDamageNotify({.damage = {.value = 10},
            .skillactioncode = 11,
            .fromobjectid = 8,
            .targetobjectid = 9,
            .targetobjecthp = hp,
            .reaction = {.id = reaction, .reaction_time = 1, .time = 1}});
        Pass(0.1f);
        EXPECT_EQ(victim.NowHp(), hp);
        EXPECT_EQ(victim.StateCtrl->GetActiveState(), state) << hp;
    }
    EXPECT_EQ(side, DAMAGE_SIDE::BACK);
    victim.RemoteCtrl->OnRecvMoveCancelNotify({0, 0, 0});
    EXPECT_TRUE(victim.RemoteCtrl->isArrived()) << "the dead don't walk";
}

} // namespace
} // namespace yondel
