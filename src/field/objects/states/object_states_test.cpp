/*
 * Plays the object states on a field stage and checks their visible results: the pending request,
 * the actions played, position, yaw and size. A test teaches an object the lengths of its actions,
 * requests a state or sends a server notice, lets time pass and then compares. Most timings are
 * chosen so that a check falls clearly between two events, so a changed duration usually needs its
 * Pass and Played times changed too. The steps within a test build on each other, as the object
 * keeps its state and place.
 */
#include "battle/battle_object_data.h"
#include "field/objects/states/skill_action.h"
#include "field/objects/testing/field_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using enum OBJECT_STATE;

struct ObjectStatesTest : testing::Test, FieldStage {
    ObjectStatesTest()
    {
        Enter();
        // This frame lets the mob start, so that its states exist before a test requests them.
        Pass(frame);
    }
    /// The actions that the object plays during the next `seconds`.
    std::vector<std::uint32_t> Played(const YondelObjectData& data, float seconds)
    {
        std::vector<std::uint32_t> played;
        for (float time = 0; time < seconds; time += frame) {
            Pass(frame);
            const std::uint32_t action = data.ActionCtrl->PlayingActionID();
            // Finished actions are left out and repetitions in a row count once, so a short action
            // that loops appears as a single entry.
            if (!data.ActionCtrl->IsActionDone() && (played.empty() || played.back() != action))
                played.push_back(action);
        }
        return played;
    }
    using Actions = std::vector<std::uint32_t>;
    // Members are initialized before the constructor's body, so the mob is already on the stage
    // when Enter is called.
    MobFieldData& mob = Add<MobFieldData>(5, {20, 0, 0});
    // This has to stay below the mob, from which it is initialized.
    ObjectStateController& state = *mob.StateCtrl;
};

// Covers the rules of RequestState: a lower priority is refused (KNOCKBACK 7 against IMMOBILIZED
// 8), the later of two equals wins (FAINT and SLEEP, both 6), SLEEP may be entered again while
// plain IDLE and MOVE_REMOTE may not, and a repeated DEAD cancels the pending RESURRECTION.
TEST_F(ObjectStatesTest, TheRequestedStateWithTheHighestPriorityWins)
{
    const struct {
        OBJECT_STATE active;
        std::vector<OBJECT_STATE> requests;
        OBJECT_STATE pending;
    } cases[] = {
        {IMMOBILIZED, {KNOCKBACK}, NONE},
        {IMMOBILIZED, {DEAD}, DEAD},
        {IDLE, {KNOCKBACK, FAINT}, KNOCKBACK},
        {IDLE, {FAINT, SLEEP}, SLEEP},
        {IDLE, {IDLE}, NONE},
        {IDLE, {VICTORY}, NONE},
        {IDLE, {DOWN}, NONE},
        {MOVE_REMOTE, {MOVE_REMOTE}, NONE},
        {SLEEP, {SLEEP}, SLEEP},
        {DEAD, {RESURRECTION, DEAD}, NONE},
    };
    for (const auto& [active, requests, pending] : cases) {
        // The forced change overwrites the slot and empties it on entering, so nothing pending is
        // left from the case before.
        state.ForceChangeStateAndUpdate(active);
        for (const OBJECT_STATE request : requests) state.RequestState(request);
        EXPECT_EQ(state.GetRequestedState(), pending) << int(active) << " " << int(requests.back());
    }
}

TEST_F(ObjectStatesTest, AnObjectTurnsTheShorterWayAndStopsAtTheRequestedAngle)
{
    const struct {
        // One step is 360 * 0.02 = 7.2 degrees. The way from 358 to 2 is only 4 degrees, so it
        // ends within that step; 360 and -90 are wrapped to 0 and 270.
        float from, to, afterAFrame, end;
    } cases[] = {{350, 10, 357.2f, 10}, {358, 2, 2, 2}, {10, 360, 2.8f, 0}, {0, -90, 352.8f, 270}};
    for (const auto& [from, to, afterAFrame, end] : cases) {
        state.DirectRotate(from);
        state.SetFreeRotateAngle(to);
        state.UpdateFreeRotate(0.02f);
        EXPECT_NEAR(mob.Yaw(), afterAFrame, 0.01f);
        Pass(0.5f);
        // The difference is compared instead of the yaw, because an angle near 0 may also read as
        // nearly 360.
        EXPECT_NEAR(DeltaAngle(mob.Yaw(), end), 0, 0.01f);
        EXPECT_FALSE(state.IsRotating());
    }
}

// The list names 301 before 300, against the order in which they are taught, to show that the list
// decides. An empty list leads straight to idling.
TEST_F(ObjectStatesTest, ADramasActionsPlayOneAfterTheOther)
{
    Teach(mob, {{0, 0}, {300, 0.2f}, {301, 0.2f}});
    state.ForceChangeState(DRAMA_EMOTION, DramaEmotionExtend{{301, 300}});
    EXPECT_EQ(Played(mob, 1), (Actions{301, 300, 0}));
    state.ForceChangeState(DRAMA_EMOTION, DramaEmotionExtend{});
    EXPECT_EQ(Played(mob, 1), (Actions{0}));
}

// Emotion 8 has a loop, which goes on until the next emotion arrives; emotion 7 has none and gives
// way to the idle action 0. The unknown code 999 ends in plain idling.
TEST_F(ObjectStatesTest, ANewEmotionReplacesTheCurrentOneAndIsFollowedByIdling)
{
    master.Set(
        &YondelDatabasePartial::EmotionTable, {{7, {.emotionCode = 7, .firstActionID = 300}},
                                                  {8, {.emotionCode = 8, .firstActionID = 301, .loopActionID = 302}}});
    Teach(mob, {{0, 0}, {300, 0.2f}, {301, 0.2f}, {302, 0.2f}});
    mob.OnRecvEmotion(8, 0);
    EXPECT_EQ(Played(mob, 1), (Actions{301, 302}));
    mob.OnRecvEmotion(7, 0);
    EXPECT_EQ(Played(mob, 1), (Actions{300, 0}));
    mob.OnRecvEmotion(999, 0);
    EXPECT_EQ(Played(mob, 1), (Actions{0}));
    EXPECT_EQ(state.GetActiveState(), IDLE);
}

TEST_F(ObjectStatesTest, FightersInTheFieldWaitOnGuardAndThenSwingTheirWeapons)
{
    Teach(mob, {{200, 0.4f}, {201, 0.3f}, {202, 0.3f}, {203, 0.3f}});
    state.RequestState(REPEAT_SWING);
    // Action 200 lasts 0.4 s and is repeated while on guard, which shows as one entry. The next
    // period therefore begins with 200 again.
    EXPECT_EQ(Played(mob, 1.9f), (Actions{200}));
    const Actions later = Played(mob, 3.4f);
    // The iterators below need five entries, so the test has to stop here if there are fewer.
    ASSERT_GE(later.size(), 5u);
    EXPECT_EQ(Actions(later.begin(), later.begin() + 5), (Actions{200, 201, 202, 203, 200}));
}

TEST_F(ObjectStatesTest, AKnockbackMovesTheVictimInTheDirectionOfTheHit)
{
    Teach(mob, {{575, 0.1f}, {576, 0}, {577, 0.9f}, {578, 0}, {579, 0.2f}, {583, 0.1f}, {584, 0}, {585, 0.9f}});
    // The downward -3 is dropped, so the mob stays at height 0. The landing motion 585 starts when
    // 0.8 of the 1.5 s are left, after 0.7 s and thus just within the first 0.75 s.
    state.RequestState(KNOCKBACK, KnockbackExtend{{4, -3, 0}, 1.5f, DAMAGE_SIDE::BACK});
    EXPECT_EQ(Played(mob, 0.75f), (Actions{583, 584, 585}));
    // Half the time is left, so the way done is 1 - 0.5 * 0.5 = 0.75, and 20 + 4 * 0.75 = 23.
    EXPECT_NEAR(mob.Position().x, 23, 0.15f) << "three quarters of the way in half the time";
    Pass(1);
    EXPECT_NEAR(mob.Position().x, 24, 0.01f);
    EXPECT_EQ(mob.Position().y, 0);
    EXPECT_EQ(state.GetActiveState(), IDLE);

    // A hit from behind throws the victim 1 high, at 0.666 of the flight: 0.666 * 1.5 s is about 1
    // s, when the height is checked. The victim then lies from 1.5 s to 2.5 s.
    state.RequestState(BLOWOFF, BlowOffExtend{{0, 0, 3}, 1.5f, 1.5f, 1, DAMAGE_SIDE::BACK});
    EXPECT_EQ(Played(mob, 1), (Actions{575, 576, 577}));
    EXPECT_NEAR(mob.Position().y, 1, 0.01f);
    EXPECT_EQ(Played(mob, 1.3f), (Actions{577, 578}));
    EXPECT_LT(glm::distance(mob.Position(), Vec3(24, 0, 3)), 0.02f);
    Pass(0.5f);
    EXPECT_EQ(state.GetActiveState(), IDLE);
}

TEST_F(ObjectStatesTest, AVictimWhoIsHitAgainInTheAirComesBackToTheGround)
{
    // Hits the mob, and returns its height `after` seconds later.
    const auto height = [&](float rigidTime, float after) {
        state.RequestState(BLOWOFF, BlowOffExtend{{0, 0, 3}, 1, rigidTime, 0.5f, DAMAGE_SIDE::BACK});
        Pass(after);
        return mob.Position().y;
    };
    // Each hit comes halfway through the flight before it. BLOWOFF followed by BLOWOFF doesn't
    // land, but starts anew from the ground below with the height reached.
    for (int hit = 0; hit < 3; ++hit) EXPECT_GT(height(1, 0.5f), 0.5f);
    EXPECT_NEAR(height(1, 2), 0, 0.001f);
    // The rigid time ends at half the flight, while the mob is still high up, so landing has to
    // bring it down.
    EXPECT_NEAR(height(0.5f, 2), 0, 0.001f) << "it lies down before the end of the flight";
    height(1, 0.5f);
    mob.transform.SetPosition({20, 7, 0});
    // Only a forced change gets from BLOWOFF (9) to IDLE (1). The mob is no longer at the flight's
    // height above its ground, so landing leaves it at 7.
    state.ForceChangeState(IDLE);
    Pass(frame);
    EXPECT_EQ(mob.Position().y, 7) << "a warp has taken it to a hill";
    height(1, 0.5f);
    // DEAD outranks BLOWOFF and ends the flight in the air. The ground is now at 7, so the mob
    // must come down to 7 and not to 0.
    state.RequestState(DEAD);
    Pass(0.1f);
    EXPECT_NEAR(mob.Position().y, 7, 0.001f);
}

TEST_F(ObjectStatesTest, DeadMonstersAreRemovedAndDeadPlayersLieUntilTheyAreRevived)
{
    SelfPlayerFieldData& self = *field.Self;
    for (YondelObjectData* victim : std::initializer_list<YondelObjectData*>{&mob, &self}) {
        Teach(*victim, {{590, 0.5f}, {591, 0}, {592, 0.2f}});
        victim->StateCtrl->RequestState(DEAD);
        // No frame has passed yet: the victim counts as dead from the request on.
        EXPECT_TRUE(victim->IsDead());
    }
    EXPECT_EQ(Played(self, 1.4f), (Actions{590, 591}));
    // The mob is still there after 1.4 s and gone after 1.9 s, so the removal waits until it has
    // lain for a while.
    EXPECT_TRUE(field.GetFieldData(5));
    Pass(0.5f);
    EXPECT_FALSE(field.GetFieldData(5));
    // Death blocks the player and disables the character controller; both must be undone by
    // RESURRECTION, checked below.
    EXPECT_TRUE(self.ImmobilizedFlag.IsActive() && !self.CharacterCtrl->Enabled());

    self.StateCtrl->RequestState(RESURRECTION);
    EXPECT_EQ(Played(self, 0.5f), (Actions{592}));
    EXPECT_EQ(self.StateCtrl->GetActiveState(), IDLE);
    EXPECT_TRUE(!self.ImmobilizedFlag.IsActive() && self.CharacterCtrl->Enabled());
}

TEST_F(ObjectStatesTest, ASwallowedCharacterReturnsWithTheirOldPositionAndSize)
{
    state.RequestState(BE_PREDATION, ConditionExtend{field.Self});
    Pass(0.5f);
    // After half a second the mob is on its way to the player and has shrunk to about half its
    // size.
    EXPECT_NEAR(mob.Position().x, 10, 1);
    EXPECT_NEAR(mob.transform.LocalScale().y, 0.5f, 0.05f);
    Pass(1);
    EXPECT_FALSE(mob.CharacterCtrl->Enabled());
    // This ends the state at once, so position, size and controller must be restored without
    // another frame.
    state.RequestStateEnd(BE_PREDATION);
    EXPECT_EQ(mob.Position(), Vec3(20, 0, 0));
    EXPECT_EQ(mob.transform.LocalScale(), Vec3(1));
    EXPECT_TRUE(mob.CharacterCtrl->Enabled());
}

TEST_F(ObjectStatesTest, AFighterFacesTheTargetAndPlaysTheStepsOfASkillInOrder)
{
    master.Set(&YondelDatabase::SkillActionTable,
        {{11, {.code = 11, .trackingTarget = 1, .actionFileId = 1000}}, {12, {.code = 12, .actionFileId = 1001}}});
    // Without a server the steps start at the times in the master data.
    master.Set(&YondelDatabase::SkillTable,
        {{1, {.code = 1,
                 .skillActions = master.Rows<SkillData::InvocationAction>({{.skillActionCode = 11, .groupCode = 1},
                     {.skillActionCode = 12, .invocationTime = 0.6f, .groupCode = 2}})}}});
    auto& caster = Add<BattleObjectData>(9, {10, 0, 0});
    Teach(caster, {{0, 0}, {1000, 0.2f}, {1001, 0.2f}});
    Pass(0.1f);
    // The caster at x = 10 looks at the mob at x = 20, which is a yaw of 90. Step 11 plays 1000
    // for 0.2 s, and step 12 follows at 0.6 s; the check at 0.5 s falls into the gap.
    caster.RemoteCtrl->OnRecvUseSkillNotify({.actiontime = 1, .position = {10, 0, 0}, .skillcode = 1}, &mob);
    EXPECT_EQ(Played(caster, 0.5f), (Actions{1000}));
    EXPECT_EQ(caster.StateCtrl->GetActiveState(), SP_ATK_REMOTE) << "the skill goes on between its steps";
    EXPECT_NEAR(caster.Yaw(), 90, 0.01f);
    EXPECT_EQ(Played(caster, 0.6f), (Actions{1001, 0}));

    // An action time of 0 marks the failed skill. Its position still applies, so the caster moves
    // to 12.
    caster.RemoteCtrl->OnRecvUseSkillNotify({.actiontime = 0, .position = {12, 0, 0}, .skillcode = 1}, &mob);
    EXPECT_EQ(Played(caster, 1), (Actions{0})) << "a failed skill plays no action";
    EXPECT_EQ(caster.Position().x, 12);
}

TEST_F(ObjectStatesTest, ASkillGoesOnAfterAFirstStepWithoutAMotion)
{
    // The first step has no action file, so the idle action 0 plays until the second step starts
    // 1000 after 0.5 s.
    master.Set(&YondelDatabase::SkillActionTable, {{11, {.code = 11}}, {12, {.code = 12, .actionFileId = 1000}}});
    master.Set(&YondelDatabase::SkillTable,
        {{1, {.code = 1,
                 .skillActions = master.Rows<SkillData::InvocationAction>(
                     {{.skillActionCode = 11}, {.skillActionCode = 12, .invocationTime = 0.5f}})}}});
    auto& caster = Add<BattleObjectData>(9, {10, 0, 0});
    Teach(caster, {{0, 0}, {1000, 0.2f}});
    Pass(0.1f);
    caster.RemoteCtrl->OnRecvUseSkillNotify({.actiontime = 1, .position = {10, 0, 0}, .skillcode = 1}, &mob);
    EXPECT_EQ(Played(caster, 0.8f), (Actions{0, 1000}));
}

TEST_F(ObjectStatesTest, ASkillWithoutAMotionDoesntLetItsUserRunOnTheSpot)
{
    master.Set(&YondelDatabase::SkillActionTable, {{11, {.code = 11}}});
    master.Set(&YondelDatabase::SkillTable,
        {{1, {.code = 1, .skillActions = master.Rows<SkillData::InvocationAction>({{.skillActionCode = 11}})}},
            {2, {.code = 2}}});
    auto& caster = Add<BattleObjectData>(9, {10, 0, 0});
    caster.SwitchSpecialActionId(false);
    Teach(caster, {{B_IDLE, 0}, {B_RUN, 0}});
    for (const std::uint64_t skill : {1, 2}) {
        // The caster ends each round 5 further on, so the next walk starts from there.
        const float x = caster.Position().x;
        caster.RemoteCtrl->OnRecvMoveNotify(
            GameTime::BattleNow().AddSeconds(1).time, {{x, 0, 0}, {x + 5, 0, 0}}, true, false);
        EXPECT_EQ(Played(caster, 0.8f).back(), B_RUN);
        caster.RemoteCtrl->OnRecvUseSkillNotify({.actiontime = 1, .position = {x + 5, 0, 0}, .skillcode = skill}, &mob);
        EXPECT_EQ(Played(caster, 1).back(), B_IDLE) << skill;
    }
}

TEST_F(ObjectStatesTest, ASkillWhoseHitsBeginAtOncePlaysItsMotion)
{
    // The hits go on for 1 s from the start of the step, but the motion of 0.5 s must still be
    // seen, followed by idling.
    master.Set(&YondelDatabase::SkillActionTable,
        {{11, {.code = 11, .actionFileId = 1000, .continueAction = true, .continueTime = 1}}});
    master.Set(&YondelDatabase::SkillTable,
        {{1, {.code = 1, .skillActions = master.Rows<SkillData::InvocationAction>({{.skillActionCode = 11}})}}});
    auto& caster = Add<BattleObjectData>(9, {10, 0, 0});
    Teach(caster, {{0, 0}, {1000, 0.5f}});
    Pass(0.1f);
    caster.RemoteCtrl->OnRecvUseSkillNotify({.actiontime = 1, .position = {10, 0, 0}, .skillcode = 1}, &mob);
    EXPECT_EQ(Played(caster, 1), (Actions{1000, 0}));
}

TEST_F(ObjectStatesTest, ASkillWithoutAMotionThatHitsRepeatedlyLastsAsLongAsItsHits)
{
    // The hits begin after 0.2 s and go on for 1 s, so the skill lasts 1.2 s: it is active after 1
    // s and over after 1.4 s.
    master.Set(&YondelDatabase::SkillActionTable,
        {{11, {.code = 11, .activateTime = 0.2f, .continueAction = true, .continueTime = 1}}});
    master.Set(&YondelDatabase::SkillTable,
        {{1, {.code = 1, .skillActions = master.Rows<SkillData::InvocationAction>({{.skillActionCode = 11}})}}});
    auto& caster = Add<BattleObjectData>(9, {10, 0, 0});
    caster.SwitchSpecialActionId(false);
    Teach(caster, {{B_IDLE, 0}, {B_RUN, 0}});
    caster.RemoteCtrl->OnRecvMoveNotify(
        GameTime::BattleNow().AddSeconds(1).time, {{10, 0, 0}, {15, 0, 0}}, true, false);
    // Half of the walk from 10 to 15 is done, so the skill arrives at 12.5 while the caster is
    // running.
    Pass(0.5f);
    caster.RemoteCtrl->OnRecvUseSkillNotify({.actiontime = 1, .position = {12.5f, 0, 0}, .skillcode = 1}, &mob);
    Pass(1);
    EXPECT_EQ(caster.StateCtrl->GetActiveState(), SP_ATK_REMOTE);
    EXPECT_EQ(caster.ActionCtrl->PlayingActionID(), B_IDLE) << "its user doesn't run on the spot";
    Pass(0.4f);
    EXPECT_EQ(caster.StateCtrl->GetActiveState(), IDLE);
}

} // namespace
} // namespace yondel
