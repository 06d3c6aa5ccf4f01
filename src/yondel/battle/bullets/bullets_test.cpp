/*
 * Checks the flight and the hits of the bullet types in a small battle. A test places fighters and
 * walls, builds a skill, shoots through the bullet manager and lets time pass; the damage reports
 * then tell who was hit and how hard. Where a loop tries several types one after the other,
 * DestroyAll removes leftover shots so that they can't report into the next turn. A last test
 * checks the aim of an arc shot by itself.
 */
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/testing/yondel_battle_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Type = YondelBattleBulletType;

struct YondelBulletTest : testing::Test, YondelBattleStage {
    YondelBulletTest() : self(Join(1, 1, Vec3(0))) {}

    // Zero speed, range or lifetime is replaced by a usable default, so a test names just the
    // values it is about. Each skill has its own allocation, which keeps the returned reference
    // valid when the list grows.
    const YondelBattleSkillData& Skill(Type type, YondelBattleSkillData rest = {})
    {
        rest.code = 5;
        rest.bulletType = type;
        if (rest.bulletSpeed == 0) rest.bulletSpeed = 50;
        if (rest.baseFireRangeFar == 0) rest.baseFireRangeFar = 40;
        if (rest.lifeTime == 0) rest.lifeTime = 5;
        return *skills.emplace_back(std::make_unique<YondelBattleSkillData>(rest));
    }
    void Shoot(YondelBattleFieldCharacterBase& shooter, const YondelBattleSkillData& skill, Vec3 at,
        YondelBattleFieldCharacterBase* target = nullptr, bool isLocal = true)
    {
        ShootFrom(shooter.BattleData->Position() + Vec3(0, 1.6f, 0), shooter, skill, at, target, isLocal);
    }
    static void ShootFrom(Vec3 from, YondelBattleFieldCharacterBase& shooter, const YondelBattleSkillData& skill,
        Vec3 at, YondelBattleFieldCharacterBase* target = nullptr, bool isLocal = true)
    {
        YondelBattleBulletManager::GetInstance()->CreateBullet(*shooter.BattleData, &skill, nullptr, from, at - from,
            at, target ? target->BattleData.Get() : nullptr, isLocal);
    }
    /// The reported damage rates by object id, after this many seconds.
    std::map<std::uint32_t, float> Damages(float seconds)
    {
        // Watching has to begin before time passes, so that the reports of this span end up in the
        // list.
        const auto& reports = Watch<C2T_yondelbattle_damage>();
        Pass(seconds);
        Exchange();
        std::map<std::uint32_t, float> shares;
        for (const auto& report : reports)
            for (const auto& damage : report.damages) {
                // Results are keyed by the target alone, so a second hit on the same fighter
                // within one call fails the test here.
                EXPECT_TRUE(shares.emplace(damage.objectid, damage.damagerate).second) << "hit twice";
                EXPECT_EQ(damage.skillcode, 5u);
            }
        return shares;
    }
    static std::size_t Flying() { return YondelBattleBulletManager::GetInstance()->BulletList.size(); }

    YondelBattleFieldCharacterBase& self;
    std::vector<std::unique_ptr<YondelBattleSkillData>> skills;
};

TEST_F(YondelBulletTest, DamageDecreasesWithDistanceAndWithEachPenetratedFighter)
{
    Join(2, 2, {0, 0, 10});
    Join(3, 2, {0, 0, 28});
    Join(4, 1, {0, 0, 19}); // a teammate, who isn't hit
    Shoot(self, Skill(Type::Sniper, {.decreaseMinRate = 0.2f, .penetrateRate = 0.5f}), {0, 1.6f, 40});
    const auto shares = Damages(2);
    ASSERT_EQ(shares.size(), 2u);
    // The rate falls evenly from 1 to 0.2 at the range of 40. The way counts up to the body's
    // front, 8.5 for a fighter at 10, which gives 1 - 0.17 = 0.83.
    EXPECT_NEAR(shares.at(2), 1 - 0.8f * 8.5f / 40, 0.02f);
    // The distance alone leaves 1 - 0.53 = 0.47, and passing fighter 2 halves it to 0.235. The
    // teammate in between costs nothing.
    EXPECT_NEAR(shares.at(3), (1 - 0.8f * 26.5f / 40) / 2, 0.02f);
    EXPECT_EQ(Flying(), 0u);
}

TEST_F(YondelBulletTest, FighterCloseBehindAnotherIsHitAsWell)
{
    Join(2, 2, {0, 0, 10});
    Join(3, 2, {0, 0, 13.2f});
    for (const Type type : {Type::Sniper, Type::TransformStaright, Type::ShortBeam, Type::ShotGun}) {
        YondelBattleBulletManager::GetInstance()->DestroyAll();
        Shoot(self, Skill(type, {.bulletSize = 0.3f, .damageRange = 10, .penetrateRate = 0.9f}), {0, 1.6f, 40});
        EXPECT_EQ(Damages(1.5f).size(), 2u) << "type " << static_cast<int>(type);
    }
}

TEST_F(YondelBulletTest, OnlyTheShootersClientReportsHitsAndWallsStopShots)
{
    Join(2, 2, {0, 0, 10});
    Shoot(self, Skill(Type::Straight), {0, 1.6f, 10}, nullptr, false);
    EXPECT_TRUE(Damages(1).empty());
    // The wall stands halfway to the foe. A penetration rate of 1 lets shots pass through fighters
    // but must not take them through walls.
    Block({0, 2, 5}, {4, 4, 1});
    for (const Type type : {Type::Straight, Type::TransformStaright, Type::ShortBeam, Type::ShotGun, Type::LaserBeam})
        Shoot(self, Skill(type, {.bulletSize = 0.3f, .damageRange = 10, .penetrateRate = 1}), {0, 1.6f, 10});
    EXPECT_TRUE(Damages(1).empty());
}

TEST_F(YondelBulletTest, EachBulletTypeReachesItsTarget)
{
    Join(2, 2, {0, 0, 15});
    const struct {
        Type type;
        YondelBattleSkillData skill;
        float seconds;
    } shots[] = {
        {Type::Straight, {}, 1},
        {Type::TransformStaright, {.bulletSize = 0.5f, .penetrateRate = 1}, 1},
        {Type::ShortBeam, {.penetrateRate = 1}, 1},
        {Type::ShotGun, {.damageRange = 10}, 1},
        {Type::HomingStraight, {.bulletSize = 0.3f, .homing = 0.8f}, 5},
        {Type::AreaAroundSelf, {.damageRange = 20, .freeParam1 = 1}, 2.5f},
        {Type::LaserBeam, {.penetrateRate = 1, .freeParam1 = 1}, 2},
        {Type::MoveLaserBeam, {.bulletSize = 1, .freeParam1 = 1}, 2},
        {Type::TopAttack, {.homing = 1, .damageRange = 8, .lifeTime = 20}, 10},
        {Type::TunderBolt, {.bulletSize = 30, .homing = 1, .damageRange = 1}, 3.6f},
    };
    // The times fit the types. The ring charges for 1 second and then needs about 0.3 to reach 15.
    // The lightning chases for 3 seconds and strikes every 0.4, so 3.6 seconds hold one strike but
    // not a second, which would count as a double hit.
    for (const auto& shot : shots) {
        YondelBattleBulletManager::GetInstance()->DestroyAll();
        Shoot(self, Skill(shot.type, shot.skill), {0, 1.6f, 15}, battle.GetFieldCharacter(2));
        EXPECT_EQ(Damages(shot.seconds).count(2), 1u) << "type " << static_cast<int>(shot.type);
    }
}

TEST_F(YondelBulletTest, EnemyAtTheMuzzleOrInFrontOfAWallIsHit)
{
    auto& foe = Join(2, 2, Vec3(0));
    Block({0, 2, 8}, {20, 4, 1});
    // The muzzle at z = 2 is 1.1 or 3.5 from the foe's centre. At the nearer place the shot starts
    // within the body, and at the farther one little room is left before the wall.
    for (const float distance : {3.1f, 5.5f})
        for (const Type type :
            {Type::Straight, Type::TransformStaright, Type::ShortBeam, Type::ShotGun, Type::Parabola}) {
            YondelBattleBulletManager::GetInstance()->DestroyAll();
            foe.BattleCharacterController->SyncPositionAndRotation({0, 0, distance}, 0, true);
            ShootFrom({0, 1.6f, 2}, self, Skill(type, {.bulletSize = 0.3f, .damageRange = 6, .penetrateRate = 0.9f}),
                {0, 1.6f, 20});
            const auto shares = Damages(1);
            ASSERT_EQ(shares.count(2), 1u) << "type " << static_cast<int>(type) << " at " << distance;
            EXPECT_GT(shares.at(2), 0.5f) << "type " << static_cast<int>(type) << " at " << distance;
        }
}

TEST_F(YondelBulletTest, HealingShotReachesTheTeammateInsteadOfItsShooter)
{
    Join(4, 1, {0, 0, 10});
    // The shooter belongs to the healed team as well and stands right at the muzzle, so the shot
    // has to leave it out.
    Shoot(self, Skill(Type::Straight, {.skillType = enum_yondelbattle_skill_type::recover, .bulletSize = 0.3f}),
        {0, 1.6f, 10});
    const auto shares = Damages(1);
    EXPECT_TRUE(shares.contains(4));
    EXPECT_FALSE(shares.contains(1));
}

TEST_F(YondelBulletTest, WithThreeTeamsTheEnemiesOfThePlayerHitEachOther)
{
    auto& shooter = Join(2, 2, {20, 0, 0});
    Join(3, 2, {20, 0, 8}); // a teammate of the shooter, who isn't hit
    Join(4, 3, {20, 0, 16});
    for (const Type type : {Type::Straight, Type::TransformStaright, Type::ShortBeam, Type::ShotGun, Type::Parabola}) {
        YondelBattleBulletManager::GetInstance()->DestroyAll();
        // Fighter 3 stands in the line of fire, so the shot has to pass a teammate. The shell's
        // blast radius of 6 doesn't bridge the 8 between fighters 4 and 3.
        Shoot(shooter, Skill(type, {.bulletSize = 0.3f, .damageRange = 6, .penetrateRate = 0.9f}), {20, 1.6f, 16});
        const auto shares = Damages(1);
        EXPECT_EQ(shares.size(), 1u) << "type " << static_cast<int>(type);
        EXPECT_TRUE(shares.contains(4)) << "type " << static_cast<int>(type);
    }
}

TEST_F(YondelBulletTest, ShotgunHitsBesideTheAimButNotBehindAWall)
{
    // Fighter 2 is about 39 degrees off the aim and in front of the wall. Fighter 3 is exactly in
    // the aim but behind the wall, which spans x from -3 to 3.
    Join(2, 2, {4, 0, 5});
    Join(3, 2, {0, 0, 10});
    Block({0, 2, 8}, {6, 4, 0.5f});
    Shoot(self, Skill(Type::ShotGun, {.bulletSize = 0.3f, .damageRange = 20}), {0, 1.6f, 40});
    const auto shares = Damages(1);
    EXPECT_TRUE(shares.contains(2));
    EXPECT_FALSE(shares.contains(3));
}

TEST_F(YondelBulletTest, MissileFromAboveHitsNearTargetsAtAnyFrameRate)
{
    auto& foe = Join(2, 2, Vec3(0));
    // The swing ends 5 ahead of the shooter, so the nearest target leaves a drop only about 6
    // long. At 20 frames per second that takes just a few frames, and still exactly one report has
    // to come.
    for (const float distance : {6.0f, 11.0f, 25.0f})
        for (const float step : {1 / 60.0f, 1 / 20.0f}) {
            foe.BattleCharacterController->SyncPositionAndRotation({0, 0, distance}, 0, true);
            Shoot(
                self, Skill(Type::TopAttack, {.homing = 1, .damageRange = 6, .lifeTime = 20}), {0, 0, distance}, &foe);
            const auto& reports = Watch<C2T_yondelbattle_damage>();
            Pass(5, step);
            Exchange();
            EXPECT_EQ(reports.size(), 1u) << distance << " at " << step;
        }
}

TEST_F(YondelBulletTest, FastShotHitsUpToTheEndOfItsRange)
{
    Join(2, 2, {0, 0, 17});
    for (const Type type : {Type::Straight, Type::Sniper, Type::TransformStaright, Type::ShortBeam, Type::ShotGun}) {
        YondelBattleBulletManager::GetInstance()->DestroyAll();
        // At speed 100 the range of 18 is flown in 0.18 seconds, so the foe at 17 is met in one of
        // the last frames. The check of the final stretch must not be lost when the shot ends.
        Shoot(self,
            Skill(type, {.bulletSpeed = 100,
                            .bulletSize = 0.3f,
                            .baseFireRangeFar = 18,
                            .damageRange = 5,
                            .penetrateRate = 0.9f}),
            {0, 1.6f, 40});
        EXPECT_EQ(Damages(1).size(), 1u) << "type " << static_cast<int>(type);
    }
}

TEST_F(YondelBulletTest, ShellDoesNotDamageYondelsBehindCover)
{
    for (const auto& [id, z] : {std::pair(2u, 12.0f), {3u, 20.0f}}) {
        auto& yondel = Join(id, 2, {0, 0, z});
        SceneObject& bone = scene.Create("weapon", &yondel.BattleData->transform);
        bone.transform.SetLocalPosition({0, 2, 0});
        yondel.HitCheckTran = {&bone.transform};
    }
    Release(4, 2, {4, 0, 12}, false);
    // The blast at z = 17 has a radius of 12, and the targets are 5, 3 and about 6.4 away. The
    // wall at 15 hides fighter 2 and the monster, as the bones at height 2 stay below its top of
    // 6.
    Block({0, 3, 15}, {20, 6, 0.5f});
    ShootFrom({0, 10, 17}, self, Skill(Type::Parabola, {.bulletSize = 0.2f, .damageRange = 12}), {0, 0, 17});
    const auto shares = Damages(2);
    EXPECT_FALSE(shares.contains(2));
    EXPECT_TRUE(shares.contains(3));
    EXPECT_TRUE(shares.contains(4)); // monsters don't profit from cover
}

TEST_F(YondelBulletTest, SkillWithZeroValuesNeverReportsNonFiniteDamage)
{
    Join(2, 2, {0, 0, 4});
    for (int type = 0; type <= 13; ++type) {
        YondelBattleSkillData broken{.code = 5, .bulletType = static_cast<Type>(type)};
        // The zeros go in directly, because Skill would replace them with defaults.
        skills.push_back(std::make_unique<YondelBattleSkillData>(broken));
        Shoot(self, *skills.back(), {0, 1.6f, 4}, battle.GetFieldCharacter(2));
        // The next shot reaches its target, because its speed and range aren't zero.
        Shoot(self, Skill(broken.bulletType), {0, 1.6f, 4}, battle.GetFieldCharacter(2));
    }
    const auto& reports = Watch<C2T_yondelbattle_damage>();
    Pass(3);
    Exchange();
    // Without this check the loop below would also pass when nothing was reported.
    EXPECT_FALSE(reports.empty());
    for (const auto& report : reports)
        for (const auto& damage : report.damages) EXPECT_TRUE(std::isfinite(damage.damagerate));
}

TEST(YondelBattleSightsTest, ArcAimUsesTheLowerTrajectory)
{
    // The sine of twice the angle is 9.8 * 20 / 400 = 0.49, which allows 14.7 or 75.3 degrees. The
    // lower one has the sine 0.2533 and the cosine 0.9674. The longest reach is 400 / 9.8 = 40.8,
    // so a target at 50 gets no result.
    const auto flat = YondelBattleSights::ReversParabolaLine(Vec3(0), {0, 0, 20}, 20, 9.8f);
    ASSERT_TRUE(flat);
    EXPECT_NEAR(flat->y, 0.2533f, 1e-3f);
    EXPECT_NEAR(flat->z, 0.9674f, 1e-3f);
    EXPECT_FALSE(YondelBattleSights::ReversParabolaLine(Vec3(0), {0, 0, 50}, 20, 9.8f));
}

} // namespace
} // namespace yondel
