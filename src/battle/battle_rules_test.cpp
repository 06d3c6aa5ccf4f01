/*
 * Checks the rules of battle by playing short scenes on a stage without a real server. A test
 * usually writes the master data rows it needs, lets fighters join, feeds in server messages with
 * Receive, moves time on with Pass and then looks at the fighters. Rows have to be in place before
 * the message or the Initialize call that refers to them. Times given to Pass are seconds, while
 * those given to In are milliseconds.
 */
#include "battle/camera/battle_camera_focus.h"
#include "battle/skills/battle_skill_param.h"
#include "battle/testing/battle_stage.h"
#include "protocol/raids.h"

#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct BattleRulesTest : testing::Test, BattleStage {
    // Sends one condition update for the fighter with object id 9, so a test must let number 9
    // join first.
    void Conditions(std::vector<battle_condition_struct> added, std::vector<std::uint32_t> removed = {})
    {
        Receive(A2C_battle_update_condition{{{9, std::move(added), std::move(removed)}}});
    }
    // Stores the detail as a row of its own, because a condition row refers to its detail instead
    // of containing it.
    Row<ConditionEffectData::ActionEffectDetail> Detail(ConditionEffectData::ActionEffectDetail detail)
    {
        return master.One(detail);
    }
};

TEST_F(BattleRulesTest, HeroIgnoresDuplicateAndUnknownSkillsAndCountsDownCooldowns)
{
    // Skill 77 is left out on purpose, and only skill 2 has a cooldown.
    master.Set(&YondelDatabase::SkillTable,
        {{1, {.code = 1}}, {2, {.code = 2, .coolTime = 8}}, {3, {.code = 3}}, {4, {.code = 4}}});
    auto& hero = Join<PlayerBattleData>(9, 0);
    hero.Initialize({.baseinformation = {.battleobjectid = 9, .ownerid = 1, .hp = 1, .maxhp = 1000, .scale = 1},
        .defaultskill = {.skillcode = 1},
        .activeskill = {{.skillcode = 2}, {.skillcode = 2}, {.skillcode = 1}, {.skillcode = 77}, {.skillcode = 3}}});
    // Skills 1, 2 and 3 remain: the second 2 is a duplicate, 1 is already the default skill and 77
    // has no row. The dropped entries leave no gap, so 2 sits in slot 10 and 3 in slot 11.
    EXPECT_EQ(hero.GetSkillList().size(), 3u);
    EXPECT_EQ(hero.GetSkillID(11), 3u);
    // One of 1000 hit points is 0.1 percent, yet it has to count as 1 so that a living hero
    // doesn't show 0.
    EXPECT_EQ(hero.PercentageHP(), 1);

    const auto slot = hero.GetSkill(10);
    // Five of eight seconds are left on arrival. After one more second it is four of eight, hence
    // the rate of 0.5.
    Receive(A2C_battle_update_skill{{{9, {{.skillcode = 2, .skillcooltime = 8000, .availabletime = In(5000)}}}}});
    Pass(1);
    EXPECT_NEAR(slot->NormalSkill->CoolTimeRate(), 0.5f, 0.02f);
    // Skill 4 has no cooldown, so the slot can be used at once although the skill beneath it is
    // still cooling down.
    hero.SetUseSkillMetamorphose(10, 4, 0);
    EXPECT_TRUE(slot->IsUsable());
    Pass(1);
    hero.ReturnToDefaultSkill();
    EXPECT_EQ(slot->NormalId(), 2u);
    // Four seconds were left at the switch and four are expected after a second with the other
    // skill: the cooldown stands still while the skill is replaced.
    EXPECT_NEAR(slot->NormalCoolTime(), 4, 0.15f);
    Pass(4.1f);
    EXPECT_TRUE(slot->IsUsable());
}

TEST_F(BattleRulesTest, HeroesHaveTheirGivenNameOrTheOneToWhichTheServerRefers)
{
    constexpr std::uint64_t wanderer = 60101000103;
    master.Set(&YondelDatabase::CharacterTable, {{wanderer, {.code = wanderer, .name = "Wanderer"}}});
    // The same hero is initialized for each case. Mira stands between the two cases that expect
    // Wanderer, so the last one can't pass on a name left over from the first.
    const struct {
        const char *sent, *shown;
    } cases[] = {{"", "Wanderer"}, {"Mira", "Mira"}, {"</character_name$60101000103>", "Wanderer"}};
    auto& hero = Join<PlayerBattleData>(9, 0);
    for (const auto& [sent, shown] : cases) {
        hero.Initialize({.baseinformation = {.battleobjectid = 9, .ownerid = 1, .hp = 1, .maxhp = 1, .scale = 1},
            .characterinfo = {.code = wanderer, .name = sent}});
        EXPECT_EQ(hero.Name, shown) << sent;
    }
}

TEST_F(BattleRulesTest, OverlapTypeDecidesWhetherARepeatedConditionIsIgnoredReplacedOrStacked)
{
    master.Set(&YondelDatabase::ConditionEffectTable,
        {{200, {.overlapType = 0}}, {201, {.overlapType = 1}}, {202, {.overlapType = 2}}});
    const ConditionController& conditions = *Join(9, 1).ConditionCtrl;
    // Each type arrives with stacks of 1, 2 and 3. Type 200 keeps the first, so 1; type 201 keeps
    // the last, so 3; type 202 keeps all three entries, whose sum of 6 is held down to the 4 given
    // in param.
    const struct {
        std::uint32_t type;
        std::size_t kept;
        std::uint32_t stack;
    } cases[] = {{200, 1, 1}, {201, 1, 3}, {202, 3, 4}};
    for (const auto& [type, kept, stack] : cases) {
        for (const std::uint32_t count : {1, 2, 3})
            Conditions({{.type = type, .expired_at = In(9000), .stack = count, .param = {0, 4}}});
        // An entry with regist set must change nothing. If it counted, type 201 would show a stack
        // of 9 and type 202 a fourth entry.
        Conditions({{.type = type, .stack = 9, .regist = true}});
        EXPECT_EQ(conditions.RecievedConditionList().size(), kept) << type;
        EXPECT_EQ(conditions.StackedConditionDictionary().at(0).StackNumber, stack) << type;
        // Taking away more than there is stops at 0, and the condition itself stays until it is
        // removed.
        Receive(A2C_battle_stack_fluctuation{{{9, type, -50}}});
        EXPECT_EQ(conditions.GetCondition(type)->StackNumber, 0u);
        // One removal by type clears all entries of that type, also the three of type 202. The
        // next case relies on this empty state.
        Conditions({}, {type});
        EXPECT_TRUE(conditions.StackedConditionDictionary().empty());
    }
}

TEST_F(BattleRulesTest, ConditionsImmobilizeFightersUntilTheyExpireOrTheFighterDies)
{
    constexpr std::uint32_t stun = 1, stone = 3, slow = 105;
    // Both holding conditions share this detail and differ only in the state they put the fighter
    // in, so the state tells which one is in force.
    const auto holds = [&](OBJECT_STATE state) {
        return Detail({.skillDisableFlag = 2, .switchingObjectState = std::uint32_t(state), .immobilized = true});
    };
    master.Set(&YondelDatabase::ConditionEffectTable,
        {{stun, {.battleMotion = 1, .actionEffectDetail = holds(OBJECT_STATE::FAINT)}},
            {stone, {.battleMotion = 1, .actionEffectDetail = holds(OBJECT_STATE::SLEEP)}},
            {slow, {.isDebuf = true,
                       .value1 = 20,
                       .actionEffectDetail = Detail({.changeAttackSpeed = true, .changeMoveSpeed = true})}}});
    BattleObjectData& imp = Join(9, 1);
    Teach(imp, {{610, 0.1f}, {611, 0}, {612, 0.1f}});
    Pass(0.1f);
    // Only the stone has an end, after one second; the stun and the slowing last until something
    // removes them.
    Conditions({{.type = stun}, {.type = stone, .expired_at = In(1000)}, {.type = slow}});
    EXPECT_EQ(imp.StateCtrl->GetActiveState(), OBJECT_STATE::SLEEP);
    // The same value of 20 works differently on the two speeds: attacks are divided by 1 + 0.2,
    // which gives about 0.83, and movement is multiplied by 1 - 0.2, which gives 0.8.
    EXPECT_FLOAT_EQ(imp.ConditionCtrl->AttackSpeed, 1 / 1.2f);
    EXPECT_FLOAT_EQ(imp.ConditionCtrl->MoveSpeed, 0.8f);

    // The stone has run out by now. The stun was there all along, so its state has to come back
    // instead of IDLE.
    Pass(1.6f);
    EXPECT_EQ(imp.StateCtrl->GetActiveState(), OBJECT_STATE::FAINT);
    Receive(A2C_battle_damage{
        {{.targetobjectid = 9, .targetobjecthp = 500, .reaction = {.id = enum_reaction::knockback, .time = 0.5f}}}});
    Pass(0.1f);
    EXPECT_EQ(imp.StateCtrl->GetActiveState(), OBJECT_STATE::KNOCKBACK);
    Pass(0.8f);
    EXPECT_EQ(imp.StateCtrl->GetActiveState(), OBJECT_STATE::FAINT) << "a blow doesn't end a stun";

    // The 2 is the skillDisableFlag of the detail above.
    EXPECT_TRUE(imp.DisableSkillFlag.IsActive(2));
    // No message removes the stun, so death itself has to lift the ban on skills and the
    // immobility.
    Receive(A2C_battle_deadobject{{9}});
    EXPECT_FALSE(imp.DisableSkillFlag.IsActive());
    EXPECT_FALSE(imp.ImmobilizedFlag.IsActive(YondelObjectData::immobilizedByCondition));
}

TEST_F(BattleRulesTest, AConditionWithAFlinchLetsTheFighterFlinchOnce)
{
    constexpr std::uint32_t bleeding = 1;
    master.Set(&YondelDatabase::ConditionEffectTable,
        {{bleeding, {.battleMotion = 2,
                        .actionEffectDetail = Detail({.switchingObjectState = std::uint32_t(OBJECT_STATE::DAMAGE)})}}});
    // The flinch motion lasts 0.2 seconds, so the fighter is still in it 0.1 seconds after the
    // condition arrives and out of it 0.4 seconds later.
    BattleObjectData& imp = Join(9, 1);
    Teach(imp, {{B_DMG_F, 0.2f}});
    Pass(0.1f);
    Conditions({{.type = bleeding}});
    Pass(0.1f);
    EXPECT_EQ(imp.StateCtrl->GetActiveState(), OBJECT_STATE::DAMAGE);
    Pass(0.4f);
    // The condition is still on the fighter. Looking at each single frame catches a flinch that
    // starts again and would be over before a later check.
    for (int i = 0; i < 20; ++i) {
        Pass(frame);
        EXPECT_EQ(imp.StateCtrl->GetActiveState(), OBJECT_STATE::IDLE);
    }
}

TEST_F(BattleRulesTest, AFighterFliesOnWhenAnotherConditionEndsThatChangedTheirActionsToo)
{
    constexpr std::uint32_t flying = enum_battle_condition_type::flying,
                            lottery = enum_battle_condition_type::change_action_lottery;
    master.Set(&YondelDatabase::ConditionEffectTable, {{flying, {.overlapType = 1}}, {lottery, {.overlapType = 1}}});
    const BattleObjectData& imp = Join(9, 1);
    Conditions({{.type = flying}, {.type = lottery}});
    // The condition that came last goes first. If its end simply put back the normal actions, the
    // fighter would stop flying here while the other condition still holds.
    Conditions({}, {lottery});
    EXPECT_EQ(imp.IdleActionID, ACTION_ID::B_SP_IDLE);
    Conditions({}, {flying});
    EXPECT_EQ(imp.IdleActionID, ACTION_ID::B_IDLE);
}

TEST_F(BattleRulesTest, AFighterIsSeenAgainWhenTheConditionEndsThatMadeThemInvisible)
{
    constexpr std::uint32_t invisible = enum_battle_condition_type::invisible;
    master.Set(&YondelDatabase::ConditionEffectTable, {{invisible, {.overlapType = 1}}});
    // The renderer is there before the condition arrives and is the same one at the end: the
    // fighter is hidden by switching it off, not by removing it.
    const auto& body = Join(9, 1).object.Add<MeshRenderer>();
    Conditions({{.type = invisible}});
    EXPECT_FALSE(body.Enabled());
    Conditions({}, {invisible});
    EXPECT_TRUE(body.Enabled());
}

TEST_F(BattleRulesTest, HeroKilledDuringResurrectionDiesAgain)
{
    BattleObjectData& hero = Join(9, 0);
    // With two seconds for B_DEATH_ED the hero is still in RESURRECTION 0.1 seconds after the
    // recovery. The next test gives it 0.2 seconds and expects IDLE after one.
    Teach(hero, {{B_DEATH_ST, 0.2f}, {B_DEATH_ED, 2}});
    Pass(0.1f);
    Receive(A2C_battle_deadobject{{9}});
    Pass(1);
    Receive(A2C_battle_player_recover{1, {{9, 500}}});
    Pass(0.1f);
    // Stops the test if the hero isn't in this state, since a second death at another moment would
    // prove nothing about it.
    ASSERT_EQ(hero.StateCtrl->GetActiveState(), OBJECT_STATE::RESURRECTION);
    Receive(A2C_battle_deadobject{{9}});
    Pass(0.1f);
    EXPECT_TRUE(hero.StateCtrl->IsDead());
}

TEST_F(BattleRulesTest, FighterKilledWhileRunningStaysThereAlsoAfterARevival)
{
    BattleObjectData& hero = Join(9, 0);
    Teach(hero, {{B_DEATH_ST, 0.2f}, {B_DEATH_ED, 0.2f}});
    Pass(0.1f);
    // Ten units in five seconds is two per second, so the hero is near 2 when he falls and would
    // be near 4 a second later if he ran on.
    Receive(A2C_battle_move_notfiy{{{9, In(5000), {{0, 0, 0}, {0, 0, 10}}}}});
    Pass(1);
    const float fell = hero.Position().z;
    EXPECT_GT(fell, 1);
    // Hit points of 0 are enough to kill; no message about a dead object follows.
    Receive(A2C_battle_damage{{{.targetobjectid = 9, .targetobjecthp = 0}}});
    Pass(1);
    EXPECT_TRUE(hero.StateCtrl->IsDead());
    EXPECT_NEAR(hero.Position().z, fell, 0.3f);
    // The rest of the path must be forgotten at death, not just suspended, or the revived hero
    // would set off again towards 10.
    Receive(A2C_battle_player_recover{1, {{9, 500}}});
    Pass(1);
    EXPECT_EQ(hero.StateCtrl->GetActiveState(), OBJECT_STATE::IDLE);
    EXPECT_NEAR(hero.Position().z, fell, 0.3f);
}

TEST_F(BattleRulesTest, BarrierKeepsItsFirstMaximumAndIsRemovedBeforeTheMonstersObjectIsReused)
{
    auto& imp = Join<MobBattleData>(9, 1);
    // All three entries come in one message. The second lowers the value to 400 but its maximum of
    // 5 is ignored, and the third removes a barrier that was never there, which has to be
    // tolerated.
    Receive(A2C_battle_update_barrier{{{9, {true, 3, 1000, 1000}}, {9, {true, 3, 400, 5}}, {9, {false, 2}}}});
    const auto& fire = imp.BarrierCtrl->GetBarrierList().at(3);
    EXPECT_EQ(std::pair(fire.ResistValue, fire.ResistMaxValue), std::pair(400u, 1000u));
    imp.OnRecycleState();
    EXPECT_TRUE(imp.BarrierCtrl->GetBarrierList().empty());
}

TEST_F(BattleRulesTest, EachBulletTypeReachesItsOwnDestination)
{
    BattleObjectData &hero = Join(8, 0), &imp = Join(9, 1, {0, 0, 6});
    const SkillData skill;
    const struct {
        const char* what;
        SkillActionData action;
        BattleObjectData* target;
        Vec3 end;
        // Bullets aimed at a fighter end 1 above its position, hence the y of 1. Without a target
        // the action's own angle and range decide: 90 degrees and 4 units lead to (4, 0, 0), and
        // no range leads back to the start. Type 11 returns to the shooter. At speed 5000 a single
        // step is far longer than the 6 units to the target, so the bullet has to stop there
        // instead of passing it.
        float within;
    } cases[] = {
        {"straight", {.bulletType = 1, .bulletSpeed = 10}, &imp, {0, 1, 6}, 0.25f},
        {"to the right", {.arcOffset = 90, .arcRange = 4, .bulletType = 1, .bulletSpeed = 10}, nullptr, {4, 0, 0},
            0.25f},
        {"arc", {.bulletType = 3, .bulletSpeed = 10, .bulletMaxHeight = 4}, &imp, {0, 1, 6}, 0.01f},
        {"empty arc", {.bulletType = 3, .bulletSpeed = 10, .bulletMaxHeight = 4}, nullptr, {0, 0, 0}, 0.01f},
        {"too fast to miss", {.bulletType = 7, .bulletSpeed = 5000}, &imp, {0, 1, 6}, 0.01f},
        {"back", {.bulletType = 11, .bulletSpeed = 10}, &imp, {0, 1, 0}, 0.01f},
    };
    for (const auto& one : cases) {
        const auto bullet = BulletBase::Make({&hero, &skill, &one.action, one.target, {}});
        for (int step = 0; step < 100; ++step) bullet->OnUpdate(frame);
        EXPECT_FALSE(bullet->IsActive()) << one.what;
        EXPECT_LT(glm::distance(bullet->Position(), one.end), one.within) << one.what;
    }
    BattleObjectData& climber = Join(10, 1, {0, 5, 6});
    const SkillActionData seeker{.bulletType = 7, .bulletSpeed = 10};
    const auto bullet = BulletBase::Make({&hero, &skill, &seeker, &climber, {}});
    for (int step = 0; step < 100; ++step) {
        bullet->OnUpdate(frame);
        // The rest of the loop body runs once, at step 20, while the bullet is under way. The
        // extra frame lets the destruction take effect before the bullet moves again.
        if (step != 20) continue;
        scene.Destroy(&climber.object);
        Pass(frame);
    }
    EXPECT_LT(glm::distance(bullet->Position(), Vec3(0, 6, 6)), 1) << "it flies to the hill where its target was";
    // The middle of the curve is checked for an end that is level with the start, above it and
    // below it.
    for (const Vec3 end : {Vec3(0, 0, 6), Vec3(0, 1, 6), Vec3(0, -1, 6)})
        EXPECT_GT(SampleParabola(Vec3(0), end, 2, 0.5f).y, 1) << "the arc has to rise";

    // While a type 5 bullet is in the air, another with the same effect is refused, but one with a
    // different effect is made. After these calls the first one is no longer active.
    const SkillActionData rain{.bulletEffectID = 1, .bulletType = 5}, hail{.bulletEffectID = 2, .bulletType = 5};
    const BulletBase* first = bullets.CreateBullet(hero, skill, rain, nullptr, {});
    EXPECT_FALSE(bullets.CreateBullet(hero, skill, rain, nullptr, {}));
    EXPECT_TRUE(bullets.CreateBullet(hero, skill, hail, nullptr, {}));
    EXPECT_FALSE(first->IsActive());
    // The bullets were made from actions that are local to this test, so they have to go before
    // those do.
    bullets.DestroyAll();
}

TEST_F(BattleRulesTest, EachKindOfTargetIncludesTheRightFighters)
{
    namespace Select = enum_select_target_type;
    const BattleObjectData &hero = Join(7, 0), &partner = Join(8, 0), &imp = Join(9, 1);
    const struct {
        Select::type type;
        bool self, ally, enemy;
    } cases[] = {{Select::enemy, false, false, true}, {Select::enemy_and_construct, false, false, true},
        {Select::ally, true, true, false}, {Select::ally_without_self, false, true, false},
        {Select::position, false, false, false}};
    // An ally target includes the hero himself unless the type rules it out, and a position fits
    // no fighter at all.
    for (const auto& [type, self, ally, enemy] : cases) {
        EXPECT_EQ(hero.CanTarget(&hero, type), self) << type;
        EXPECT_EQ(hero.CanTarget(&partner, type), ally) << type;
        EXPECT_EQ(hero.CanTarget(&imp, type), enemy) << type;
    }
}

TEST_F(BattleRulesTest, UnaimedSkillPicksItsTargetByAutoTargetType)
{
    namespace Auto = enum_auto_target_type;
    BattleObjectData& hero = Join(8, 0);
    // The ally at 1 and the bone at 2 are closer than any proper enemy, so the nearest rule yields
    // 3 only if both are skipped. The enemy at 6 has the fewest hit points and the one at 9 is the
    // farthest, still within the range of 10.
    Join(7, 0, {0, 0, 1});
    Join(9, 1, {0, 0, 3});
    Join(10, 1, {0, 0, 6}).SetNowHp(100);
    Join(11, 1, {0, 0, 9});
    Join(12, 1, {0, 0, 2}).IsBone = true;
    // Offline, a skill plays at once instead of waiting for the server.
    std::vector<Vec3> uses;
    hero.StateCtrl->OnChangeState.Add(battle, [&](auto&, OBJECT_STATE, const ObjectStateExtend& extend) {
        if (const auto* use = std::get_if<SkillExtend>(&extend)) uses.push_back(*use->targetPosition);
    });
    Pass(0.1f);
    SceneObject& button = scene.Create("button");
    for (const auto& [rule, z] :
        {std::pair{Auto::self, 0}, {Auto::nearest, 3}, {Auto::hp_low, 6}, {Auto::farthest, 9}}) {
        // The row is replaced for each rule, and SetUseSkill then puts the skill into the slot
        // anew so that the new row counts.
        master.Set(&YondelDatabase::SkillTable, {{2, {.code = 2,
                                                         .selectTargetType = enum_select_target_type::enemy,
                                                         .autoTargetType = std::uint32_t(rule),
                                                         .targetRange = 10,
                                                         .manualTargetType = enum_manual_target_type::position}}});
        hero.SetUseSkill(10, 2, 0);
        battle.OnSkillButtonPressedDown(button, hero.GetSkill(10));
        // Released without an aim, which leaves the choice of target to autoTargetType.
        battle.OnScreenPressedUpAtPreparationSkill(nullptr);
        Exchange();
        ASSERT_FALSE(uses.empty());
        EXPECT_NEAR(uses.back().z, z, 0.01f) << rule;
    }
    // A second press on the same button gives up the preparation, and so does the server's message
    // for hero 8. Neither uses the skill, so the count stays at the four from the loop.
    battle.OnSkillButtonPressedDown(button, hero.GetSkill(10));
    battle.OnSkillButtonPressedDown(button, hero.GetSkill(10));
    EXPECT_FALSE(battle.IsPreparing());
    battle.OnSkillButtonPressedDown(button, hero.GetSkill(10));
    Receive(A2C_battle_cancel_pause_ai{8});
    EXPECT_FALSE(battle.IsPreparing());
    EXPECT_EQ(uses.size(), 4u);
}

TEST_F(BattleRulesTest, CameraLooksAtTheLargestGroupOrBrieflyAtAHeroInDanger)
{
    constexpr Vec2 thirds{3, 3};
    BattleCameraFocus focus;
    BattleObjectData& loner = Join(9, 0, {8, 0, 0});
    for (BattleObjectData* hero : {&Join(7, 0, {-8, 0, 0}), &Join(8, 0, {-6, 0, 0}), &loner}) focus.AddCharacter(*hero);
    // The heroes at -8 and -6 form the larger group, and their middle is -7; the one at 8 stands
    // alone.
    EXPECT_EQ(focus.LookPosition(1, thirds, false)->x, -7);
    loner.SetNowHp(100);
    EXPECT_EQ(focus.LookPosition(1, thirds, false)->x, 8);
    // The hero is out of danger again, but the camera still shows him on the next call and goes
    // back to the group only on the one after.
    loner.SetNowHp(900);
    EXPECT_EQ(focus.LookPosition(4, thirds, false)->x, 8);
    EXPECT_EQ(focus.LookPosition(1, thirds, false)->x, -7);
}

TEST_F(BattleRulesTest, PausedBossTimerMarksADailyBossBattleUntilTheNextBattle)
{
    std::pair<std::uint64_t, std::uint64_t> told;
    battle.OnLegendaryBossTimerPause.Add(battle, [&](std::uint64_t at, std::uint64_t end) { told = {at, end}; });
    Receive(A2C_legendaryboss_timer_pause{.pausetime = 5, .endtime = 9});
    EXPECT_EQ(told, std::pair(std::uint64_t{5}, std::uint64_t{9}));
    EXPECT_TRUE(battle.IsDailyBossBattle);

    const Ref<BattleObjectData> leftOver = &Join(9, 1);
    // Starting the next battle has to clear the mark and remove the fighters of the last one. The
    // Ref turns empty once its fighter is destroyed, which the short pass of time allows for.
    battle.OnInitializeBattleImmediatelyFollowing({}, {}, {});
    Pass(0.1f);
    EXPECT_FALSE(battle.IsDailyBossBattle);
    EXPECT_FALSE(leftOver);
}

TEST(BattleEffectsTest, TypeOfAHitFollowsFromItsFactorsForResistanceElementAndFlying)
{
    // The order of the checks shows where factors disagree: a flying factor of 0.5 wins over two
    // factors of 2, and an element factor of 0.4 makes a block in spite of a resistance factor of
    // 2. Two raised factors together give WeakBoth.
    const struct {
        float resist, element, flying;
        WeakType type;
    } cases[] = {{1, 1, 1, WeakType::Normal}, {2, 0.4f, 1, WeakType::Block}, {2, 2, 0.5f, WeakType::FlyingHit},
        {1.5f, 1, 1, WeakType::WeakResist}, {1, 1.5f, 1, WeakType::WeakElement}, {1.2f, 1.2f, 1, WeakType::WeakBoth}};
    for (const auto& [resist, element, flying, type] : cases)
        EXPECT_EQ(BattleEffects::GetWeakType(resist, element, flying), type);
}

} // namespace
} // namespace yondel
