/*
 * Tests how the player and the camera move on the map: swipes, obstacles, steering by mouse,
 * automatic walks, walls raised by the server and the autopilot's choice of a monster. The tests
 * steer through raw touches or through the client's own managers, play the server with
 * `world.area`, and record the client's requests with Watch, which has to start before the action
 * that causes them. Expected places follow from the locations that AreaWorld puts into the blocks.
 */
#include "core/settings/game_config.h"
#include "field/camera/field_camera_control.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/data/yondel_move_controller.h"
#include "field/objects/field_manager.h"
#include "protocol/battle.h"
#include "testworld/field/area_world.h"
#include "testworld/field/objects_world.h"
#include "testworld/playing.h"

#include "engine/camera.h"
#include "engine/input/raw_input.h"
#include "engine/world/light.h"

namespace yondel {
namespace {

class MapTest : public Playing {
protected:
    ~MapTest() override
    {
        GameConfig& config = Config::GetGameConfig(); // the settings outlive a test
        config.FieldCameraDepthScale = 0.5f;
        config.FieldCameraFovScale = 0.5f;
    }
    static SelfPlayerFieldData& Self() { return *FieldManager::GetInstance()->Self; }
    /// The vector from the player to the camera.
    static Vec3 Eye() { return Camera::Main()->transform.Position() - Self().Position(); }
    static float Depth() { return HorizontalDistance(Eye(), Vec3(0)); }

    // The camera is set behind the player at once instead of following there, so the waiting time
    // is left for it to react to obstacles.
    void StandAt(Vec3 place, float yaw)
    {
        BlockManager::ResetTransform(&Self(), place, yaw);
        FieldCameraControl::Current()->InitializeCameraPosition();
        Wait(1.5f);
    }
    /// Moves each finger from its first place to its second.
    void Swipe(const std::vector<std::pair<Vec2, Vec2>>& fingers)
    {
        constexpr int steps = 8;
        // Step 0 presses, steps 1 to 8 move and step 9 lifts the fingers at the place of step 8.
        // From x = 1200 to 1400, step 4 is at 1300. All fingers take a step before time goes on,
        // so that two of them count as one gesture.
        for (int step = 0; step <= steps + 1; ++step) {
            for (int id = 0; const auto& [from, to] : fingers) {
                const Vec2 place = glm::mix(from, to, static_cast<float>(std::min(step, steps)) / steps);
                step == 0 ? stage->Down(place, id) : step > steps ? stage->Up(place, id) : stage->Move(place, id);
                ++id;
            }
            Wait(0);
        }
        // Lets the camera finish its turn or zoom after the fingers are gone.
        Wait(1.5f);
    }
};

TEST_F(MapTest, TheCameraTurnsAndZoomsBySwipesAndDoesntGoBehindAHouse)
{
    EnterField();
    Wait(1);
    EXPECT_NEAR(Eye().x, 0, 0.1f);
    ASSERT_LT(Eye().z, -5);
    // The distance with a free view, against which the obstacles below are measured.
    const float depth = Depth();

    StandAt({-14, 0, -10.9f}, 0);
    // The free distance is above 5, so about 2.9 shows that the camera has moved in front of the
    // cottage.
    EXPECT_NEAR(Eye().z, -2.9f, 1.2f) << "the camera is between the blue cottage and the player";
    Picture("camera_at_cottage");
    StandAt({0, 0, 12.9f}, 180);
    EXPECT_NEAR(Depth(), depth, 0.2f)
        << "the camera looks over the stone wall where new players learn to turn the view";
    Picture("camera_at_wall");
    StandAt({0, 0, -44}, 0);
    EXPECT_NEAR(Depth(), depth, 0.2f) << "the player stands at the edge of the meadow, with the camera beyond it";
    StandAt({14, 0, 11.5f}, 90);
    EXPECT_NEAR(Depth(), depth, 0.2f) << "a tree stands between the player and the camera";
    StandAt({4, 0, 6}, 0);
    EXPECT_NEAR(Depth(), depth, 0.2f) << "a lamp stands between the player and the camera";
    StandAt({0, 0, 0}, 0);
    EXPECT_NEAR(Depth(), depth, 0.2f);

    // The swipes stay on the right of the screen, because drags on the left steer the character,
    // as in the other tests.
    Swipe({{{1200, 700}, {1400, 700}}});
    EXPECT_LT(Eye().x, -1) << "a drag to the right looks to the right";
    // The drag must turn the view without moving the player.
    EXPECT_LT(glm::length(Self().Position()), 0.2f);
    Swipe({{{1300, 400}, {1300, 700}}});
    EXPECT_GT(Eye().y, 3) << "a drag doesn't lower the camera to the height of bushes and monsters";
    // Two fingers move apart, from 100 to 500 pixels, which brings the camera nearer.
    Swipe({{{1300, 700}, {1100, 700}}, {{1400, 700}, {1600, 700}}});
    EXPECT_LT(Depth(), depth - 0.5f);
}

TEST_F(MapTest, ACharacterSteeredByTheMouseStopsWhenAnotherProgramGetsTheFocus)
{
    EnterField();
    Wait(1);
    // The id -1 stands for the mouse, whose button stays pressed for the rest of the test.
    stage->Down({400, 400}, -1);
    Wait(0);
    stage->Move({400, 700}, -1);
    ASSERT_TRUE(Until([] { return glm::length(Self().Position()) > 1; }, 5));
    stage->scene.Service<RawInput>().Post(AppEvent::FocusLost); // the button's release goes to the other program
    Wait(1);
    const Vec3 place = Self().Position();
    Wait(1);
    EXPECT_LT(glm::distance(Self().Position(), place), 0.1f);
}

TEST_F(MapTest, TheNightIsDarkerThanTheDay)
{
    EnterField();
    Wait(1);
    Picture("field_noon");
    const Color noon = RenderSettings::Current().ambient;
    // The hour reaches the client only with the next area message, so the area is sent again.
    world.Piece<AreaWorld>().hour = 23;
    world.SendArea();
    ASSERT_TRUE(EntersAgain());
    Wait(1);
    Picture("field_night");
    EXPECT_LT(RenderSettings::Current().ambient.r, noon.r / 2);
}

TEST_F(MapTest, AutoMovesLeadRoundAWallAndThroughAnExitAndClearTheMapsFog)
{
    EnterField();
    Wait(1);
    const auto& fogs = Watch<C2A_request_update_mapfog>();
    const auto& touches = Watch<C2A_block_recttouch>();
    // The number of cells already clear; the mask reported after the walk must have more bits set.
    const int cleared = BlockManager::GetInstance()->MapFogReleaseCount;
    AutoMoveModel::Get().RequestAutoMove({0, 0, 25}, true);
    Picture("auto_move");
    ASSERT_TRUE(Until([] { return Self().Position().z > 13.5f; }, 20));
    // A way straight through the wall would have stayed near x = 0, so a distance above 6 proves
    // the detour.
    EXPECT_GT(std::abs(Self().Position().x), 6);
    ASSERT_TRUE(Until([] { return !AutoMoveModel::Get().IsAutoMoving(); }, 20));
    EXPECT_LT(HorizontalDistance(Self().Position(), {0, 0, 25}), 1);
    // The goal at z = 25 lies well before the exit at z = 38, so no touch may have been reported
    // yet.
    EXPECT_TRUE(touches.empty());
    ASSERT_FALSE(fogs.empty());
    EXPECT_GT(std::popcount(fogs.back().fogclear), cleared);

    const auto walkToExit = [] { AutoMoveModel::Get().RequestAutoMove({0, 0.5f, 39}, false); };
    walkToExit();
    Wait(0.5f);
    Tap("OnClickAutoMoveOff");
    Wait(5);
    EXPECT_TRUE(touches.empty()) << "the player has walked on after a tap on \"Stop\"";

    walkToExit();
    ASSERT_TRUE(EntersAgain());
    ASSERT_EQ(touches.size(), 1u);
    EXPECT_EQ(touches[0].rectid, AreaWorld::exit);
    EXPECT_EQ(BlockManager::GetInstance()->NowBlockMapID, 2000102u);
    EXPECT_FALSE(AutoMoveModel::Get().IsAutoMoving());
    // The player arrives a few steps from the same arch. An automatic walk that hadn't ended with
    // the change of block would reach the exit again within this time.
    Wait(10);
    EXPECT_EQ(touches.size(), 1u) << "the player has walked back through the exit";
}

TEST_F(MapTest, AWallThatTheServerRaisesStopsThePlayerUntilItFalls)
{
    EnterField();
    Wait(1);
    FieldManager::GetInstance()->SelfYondelFieldData()->YondelMoveCtrl->SetWarpPosition({7, 0, -5});
    // The wall lies at z = -11, so the player stands 3 before it and faces it.
    StandAt({0, 0, -8}, 180);
    const auto walkOn = [&](bool hasWall) {
        world.area.Send(A2C_block_eventlocation_active{{{AreaWorld::wall, hasWall}}});
        Wait(1);
        if (hasWall) Picture("barrier");
        stage->Down({300, 300});
        stage->Move({300, 350});
        stage->Move({300, 420});
        Wait(1.5f);
        stage->Up({300, 420});
        return Self().Position().z;
    };
    // The order matters: the second walk starts where the wall stopped the first, and only passes
    // -12 if the lowered wall really lets the player through.
    EXPECT_NEAR(walkOn(true), -10.4f, 0.5f);
    EXPECT_LT(walkOn(false), -12);
}

TEST_F(MapTest, TheAutopilotSkipsAMonsterWhileItsBattleIsFull)
{
    EnterField();
    Wait(1);
    // Switches the autopilot on just to read which target it picks, then clears the walk, so that
    // each call chooses afresh and the player hardly moves.
    const auto goesTo = [](std::uint32_t id) {
        AutopilotManager::GetInstance()->ActivateAutopilot(Self().object, AutopilotComponent::Battle);
        const FieldObjectData* target = AutoMoveModel::Get().TargetObject();
        AutopilotManager::GetInstance()->DeactivateAutopilot();
        AutoMoveModel::Get().Clear(false);
        return target && target == FieldManager::GetInstance()->GetFieldData(id);
    };
    EXPECT_TRUE(goesTo(ObjectsWorld::monster));
    // With no place left in the battle the monster must be passed over, although it was the first
    // choice a moment ago.
    world.area.Send(A2C_notify_battle_start{.npc_object_id = ObjectsWorld::monster, .remaining_join_player = 0});
    Wait(0.2f);
    EXPECT_TRUE(goesTo(ObjectsWorld::otherMonster));
    world.area.Send(A2C_notify_battle_end{.npc_object_id = ObjectsWorld::monster}); // the monster has won
    Wait(0.2f);
    EXPECT_TRUE(goesTo(ObjectsWorld::monster));
}

TEST_F(MapTest, TheAutopilotWalksToTheNearestReachableMonsterEvenIfItAppearsLater)
{
    EnterField();
    Wait(1);
    const auto& modes = Watch<C2A_request_change_autopilot_mode>();
    AutopilotManager& autopilot = *AutopilotManager::GetInstance();
    // A missing target counts as no. Otherwise two nulls would be equal when neither a target nor
    // the monster exists.
    const auto heads = [&](std::uint32_t id) {
        const FieldObjectData* target = AutoMoveModel::Get().TargetObject();
        return target && target == FieldManager::GetInstance()->GetFieldData(id);
    };
    autopilot.ActivateAutopilot(Self().object, AutopilotComponent::Battle);
    EXPECT_TRUE(Until([&] { return heads(ObjectsWorld::monster); }, 2));

    world.area.Send(A2C_block_remove_object{ObjectsWorld::monster});
    world.area.Send(A2C_block_remove_object{ObjectsWorld::otherMonster});
    // The autopilot stays on but finds nothing to walk to, which sets up the case of monsters that
    // appear later.
    Wait(4);
    EXPECT_FALSE(AutoMoveModel::Get().IsAutoMoving());
    BlockManager::GetInstance()->WayPoint.SetPoints({}); // without way points no way leads round the wall
    const ObjectsWorld& objects = world.Piece<ObjectsWorld>();
    // Monster 299 stands beyond the wall and 300 on the open side, so only 300 can be reached once
    // the way points are gone.
    world.area.Send(A2C_block_pop_object{{objects.Monster(299, {0, 0, 16}), objects.Monster(300, {0, 0, -20})}});
    ASSERT_TRUE(Until([&] { return heads(300); }, 10));
    EXPECT_TRUE(Until([] { return Self().Position().z < -6; }, 10));

    autopilot.DeactivateAutopilot();
    // Exactly two requests, one for switching on and one for switching off; the time without
    // monsters must not have ended the mode.
    ASSERT_TRUE(Until([&] { return modes.size() == 2; }, 2));
    EXPECT_EQ(modes[0].mode, AutopilotComponent::Battle);
    EXPECT_EQ(modes[1].mode, AutopilotComponent::None);
}

} // namespace
} // namespace yondel
