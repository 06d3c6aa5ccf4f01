/*
 * Checks how the AI drives, picks targets and fires. The tests feed in server messages or set an
 * order on the fighter, let time pass, and look at where the fighter is and which shots it
 * reports. The fixture provides one straight-firing skill and a flat navigation mesh. Walls for
 * collision and walls for navigation are separate, so a test that needs a wall sets up both.
 */
#include "core/names.h"
#include "yondel/battle/ai/ai_fire_control.h"
#include "yondel/battle/ai/yondel_battle_ai_base.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/testing/yondel_battle_stage.h"

#include "engine/physics/physics.h"
#include "engine/world/navigation.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct YondelBattleAITest : testing::Test, YondelBattleStage {
    YondelBattleAITest()
    {
        aiCharacter.aiTargetSearchRange = 60;
        // At 1000 the aggression roll passes each time and the aim has no scatter, so chance does
        // not decide whether a test sees a shot.
        aiCharacter.aiParamAggression = aiCharacter.aiParamAccuracy = 1000;
        aiCharacter.maxSpeed = 8;
        aiCharacter.acceleration = 20;
        aiCharacter.energyTotal = 100;
        weapons.primarySkillCode = 5;
        master.Set(&YondelDatabasePartial::YondelBattleSkilltable, {{5, shot}});
        FlatNavigation({});
    }
    /// Makes the whole field navigable, except for these walls.
    void FlatNavigation(std::vector<BoundingBox> walls)
    {
        const auto mesh = std::make_shared<Mesh>();
        const auto box = [&](BoundingBox area) {
            const auto first = static_cast<std::uint32_t>(mesh->points.size());
            // The bits of the number choose the sides: 5 is 1 + 4, which means high x, low y and
            // high z.
            for (int corner = 0; corner < 8; ++corner)
                mesh->points.emplace_back(corner & 1 ? area.high.x : area.low.x, corner & 2 ? area.high.y : area.low.y,
                    corner & 4 ? area.high.z : area.low.z);
            // Ten triangles make five faces, the top and the four sides; the underside is left
            // out. Adding first is needed because all boxes share one list of points.
            for (const std::uint32_t corner :
                {2, 6, 3, 3, 6, 7, 0, 2, 1, 1, 2, 3, 4, 5, 6, 5, 7, 6, 0, 4, 2, 2, 4, 6, 1, 3, 5, 3, 7, 5})
                mesh->corners.push_back(first + corner);
        };
        box({{-90, -1, -90}, {90, 0, 90}});
        for (const BoundingBox& wall : walls) box(wall);
        NavMeshData data;
        data.mesh = mesh;
        data.agentRadius = 2;
        ASSERT_TRUE(NavigationOf(scene).Use(data));
    }
    // Initialized before the constructor's body, which puts it in the table. Its range of 20 gives
    // a chase a distance of 16, which is 0.8 of it.
    const YondelBattleSkillData shot{.code = 5,
        .bulletType = YondelBattleBulletType::Straight,
        .bulletSpeed = 40,
        .baseFireRangeFar = 20,
        .baseCT = 1,
        .lifeTime = 2};
    void Order(std::uint32_t id, std::string text, std::uint32_t account = 7)
    {
        Receive(T2C_yondelbattle_update_ai{{{.objectid = id, .ai_controller = account, .order = std::move(text)}}});
    }
};

TEST_F(YondelBattleAITest, DrivesAroundAWallToTheOrderedPosition)
{
    const BoundingBox wall{{-12, 0, 9}, {12, 6, 11}};
    Block(wall.Center(), wall.Size());
    FlatNavigation({wall});
    auto& monster = Release(2, 2, {0, 0.05f, 0}, false);
    Order(2, "[ordertype]:2,[pos]:0:0:25", 8); // meant for another client
    Pass(1);
    EXPECT_NEAR(monster.BattleData->Position().z, 0, 0.5f);
    Order(2, "[ordertype]:2,[pos]:0:0:25");
    EXPECT_TRUE(monster.IsLocalCharacter);
    float farthest = 0;
    // At most 100 steps of 0.2 seconds. The AI counts as arrived within 3 of z = 25, at about 22,
    // so 21 leaves some room.
    for (int i = 0; i < 100 && monster.BattleData->Position().z < 21; ++i) {
        Pass(0.2f);
        farthest = std::max(farthest, std::abs(monster.BattleData->Position().x));
    }
    EXPECT_GT(monster.BattleData->Position().z, 21);
    // The wall reaches from x = -12 to 12, so a fighter that drove around it must have gone
    // farther out.
    EXPECT_GT(farthest, 12);
}

TEST_F(YondelBattleAITest, FloatingMonsterStaysInPlaceWithoutADestination)
{
    aiCharacter.isFloatingCharacter = true;
    aiCharacter.maxFloatingSpeed = 5;
    aiCharacter.maxFloatingHeight = 3;
    auto& monster = Release(2, 2, {40, 3, 40});
    monster.RequestOrderInfo = std::make_shared<YondelBattleFieldAIOrderInfo>("[ordertype]:5");
    Pass(6);
    // Drifting at its top speed of 5 for these six seconds could carry it 30 away.
    EXPECT_LT(HorizontalDistance(monster.BattleData->Position(), Vec3(40, 0, 40)), 3);
}

TEST_F(YondelBattleAITest, DrivesAroundAWallThatHidesItsTarget)
{
    const BoundingBox wall{{-8, 0, 9}, {8, 6, 11}};
    Block(wall.Center(), wall.Size());
    FlatNavigation({wall});
    Join(1, 1, {0, 0.05f, 20});
    auto& monster = Release(2, 2, {0, 0.05f, 0});
    // The ordered position is where the monster already stands, so what brings it around the wall
    // is the chase of its target.
    Order(2, "[ordertype]:3,[pos]:0:0:0");
    const auto sees = [&] {
        const Vec3 eyes = YondelBattleManager::visable_check_world_offset;
        return !PhysicsOf(scene).Line(
            monster.BattleData->Position() + eyes, Vec3(0, 0, 20) + eyes, LayerUtility::MapCollision);
    };
    for (int i = 0; i < 100 && !sees(); ++i) Pass(0.2f);
    EXPECT_TRUE(sees());
    // Three seconds at speed 8 cover up to 24, enough to run into the target if the monster did
    // not stop.
    Pass(3);
    EXPECT_GT(glm::distance(monster.BattleData->Position(), Vec3(0, 0, 20)), 6)
        << "the monster stops where it sees its target";
}

TEST_F(YondelBattleAITest, FiresAtTheNearestEnemyAndAtAnotherWhenThatOneLeavesTheBattle)
{
    // Hate rises with nearness: with a search range of 60, the enemy at 12 gains 50 in each
    // analysis and the one at 30 gains 40. Only the nearer one is also within the skill's range of
    // 20.
    auto& self = Join(1, 1, {0, 0.05f, 30});
    Join(3, 1, {12, 0.05f, 0});
    auto& monster = Release(2, 2, {0, 0.05f, 0});
    monster.RequestOrderInfo = std::make_shared<YondelBattleFieldAIOrderInfo>("[ordertype]:5");
    const auto& shots = Watch<C2T_yondelbattle_action>();
    Pass(4);
    Exchange();
    ASSERT_FALSE(shots.empty());
    EXPECT_EQ(shots[0].actions[0].targetibjectid, 3u);
    EXPECT_EQ(monster.AIBase->FireControl().FireTargetCharacter, battle.GetFieldCharacter(3));

    Receive(T2C_yondelbattle_join_battleplayer{{.accountid = 103}});
    Receive(T2C_yondelbattle_leave_battleplayer{.playerid = 103, .removeobjects = {3}});
    self.BattleData->transform.SetPosition({0, 0.05f, 10});
    Pass(4);
    EXPECT_EQ(monster.AIBase->FireControl().FireTargetCharacter, &self);
}

TEST_F(YondelBattleAITest, AiYondelFiresItsWeaponsAndReloads)
{
    master.Set(&YondelDatabase::YondelPartsTable, {{21, {.code = 21}}});
    const YondelBattlePartsData gun{.yondelPartCode = 21,
        .skillCode = 5,
        .magazineSize = 2,
        .reloadTime = 6,
        .skillCTCorrection = 1,
        .skillRangeCorrection = 1,
        .skillSpeedCorretion = 1,
        .skillData = &shot};
    master.Set(&YondelDatabasePartial::YondelBattlePartsTable, {{21, gun}});
    Join(1, 1, {0, 0.05f, 12});
    const auto& shots = Watch<C2T_yondelbattle_action>();
    auto& yondel = ReleaseYondel(2, 2, {0, 0.05f, 0}, {{YondelBattleYondelPartsSlot::Sub_Weapon, 21}});
    yondel.RequestOrderInfo = std::make_shared<YondelBattleFieldAIOrderInfo>("[ordertype]:5");
    // Two shots empty the magazine, and the reload of 6 seconds outlasts the rest of these 8, so a
    // third shot appears only in the next 4.
    Pass(8);
    Exchange();
    EXPECT_EQ(shots.size(), 2u);
    Pass(4);
    Exchange();
    ASSERT_GT(shots.size(), 2u);
    EXPECT_EQ(shots[0].actions[0].partsid, 21u);
    EXPECT_EQ(shots[0].actions[0].slotid, 3u);
}

TEST_F(YondelBattleAITest, FiresOnTheServersCommand)
{
    Join(1, 1, {0, 0.05f, 10});
    auto& monster = Release(2, 2, {0, 0.05f, 0});
    Release(4, 2, {0, 0.05f, -10}, false);
    // No roll passes with 0, so the shots counted below come from commands alone.
    monster.AIAggression = 0;
    const auto& shots = Watch<C2T_yondelbattle_action>();
    auto fired = [&, before = std::size_t{0}]() mutable {
        Exchange();
        return shots.size() - std::exchange(before, shots.size());
    };
    Receive(T2C_yondelbattle_aicommand_skill_use{{{.useobjectid = 2, .skillcode = 5, .targetobjects = {99}}}});
    EXPECT_EQ(fired(), 1u); // one shot at an enemy within reach, whatever targets are named
    Receive(T2C_yondelbattle_aicommand_skill_use_count{{.useobjectid = 2, .skillcode = 5}, 9});
    EXPECT_EQ(fired(), 1u); // there is only one enemy
    // With a count of 0 the list and the position decide: one shot at fighter 1, none for the
    // unknown 99, and one at the position.
    Receive(T2C_yondelbattle_aicommand_skill_use_count{
        {.useobjectid = 2, .skillcode = 5, .targetobjects = {1, 99}, .position = {3, 0, 3}}, 0});
    EXPECT_EQ(fired(), 2u);
    Receive(
        T2C_yondelbattle_aicommand_skill_use{{{.useobjectid = 4, .skillcode = 5}, {.useobjectid = 2, .skillcode = 6}}});
    EXPECT_EQ(fired(), 0u); // another client's AI, and an unknown skill
}

TEST(YondelBattleOrderTest, MalformedValuesOfAnOrderAreIgnored)
{
    // The later entries for position and distance are malformed, through a letter, a fourth number
    // or nan, and must leave the values read before them.
    const YondelBattleFieldAIOrderInfo order(
        "[ordertype]:4,[pos]:10.5:0:-3,[distance]:20,[pos]:1:2:x,[pos]:1:2:3:4,[id]:no,[new]:1,[distance]:nan,broken");
    EXPECT_EQ(order.OrderType, YondelBattleAIOrderType::PatrolPoint);
    EXPECT_EQ(order.TargetPosition, Vec3(10.5f, 0, -3));
    EXPECT_EQ(order.Distance, 20);
    EXPECT_EQ(order.TargetObjectId, 0u);
}

} // namespace
} // namespace yondel
