/*
 * Checks the test scene components by building small scenes in code, running a fixed number of
 * frames and comparing positions and states. The frame counts leave time for starting up and for
 * eased values to settle, so changes to speeds or easing can require other counts. The body shape
 * test also needs served content, while the others create their objects themselves.
 */
#include "resources/resource_store.h"
#include "tools/debug/test_scenes/body_shapes.h"
#include "tools/debug/test_scenes/skill_editor.h"
#include "tools/debug/test_scenes/test_character.h"
#include "tools/debug/test_scenes/test_scene_components.h"

#include "engine/input/raw_input.h"
#include "engine/physics/physics.h"
#include "engine/scene.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(TestCharacterMoveController, RunsToItsGoalAndStopsThere)
{
    Scene scene;
    // The move controller's update does nothing without a camera, even if no click is made.
    scene.Create("camera").Add<Camera>().object.tag = "MainCamera";
    auto& ground = scene.Create("ground");
    ground.transform.SetPosition({0, -0.5f, 0});
    ground.transform.SetLocalScale({100, 1, 100});
    ground.Add<BoxCollider>();
    SceneObject& character = scene.Create("character");
    character.transform.SetPosition({0, 0.82f, 0});
    character.Add<Mover>();
    auto& motion = character.Add<TestCharacterMotionController>();
    character.Add<TestCharacterRotationController>().RotationTime = 0.5f;
    auto& walk = character.Add<TestCharacterMoveController>();
    // Lets OnStart run before the goal is set: it fetches the motion and rotation controllers and
    // resets the goal to the character's position.
    scene.Frames(2, 1.0f / 60);

    const Vec3 goal(6, character.transform.Position().y, 0);
    walk.SetGoalPosition(goal);
    // The character faces along z and the goal lies along x, so the turn is 90 degrees, in the
    // sector from 50 to 120.
    EXPECT_EQ(motion.RequireMotionStatus, TestCharacterMotionController::eMotionStatus::Run_Left);
    // Five seconds are ample: at speed 5 the way of 6 takes under two, including speeding up and
    // braking.
    scene.Frames(300, 1.0f / 60);
    EXPECT_EQ(walk.MoveStatus, TestCharacterMoveController::eMoveStatus::Idle);
    EXPECT_LT(HorizontalDistance(character.transform.Position(), goal), 0.2f);
    EXPECT_NEAR(character.transform.WorldAngles().y, 90, 1);
}

TEST(TestCameraController, TheArrowKeysTurnAndRaiseTheCameraThatFollowsATarget)
{
    Scene scene;
    SceneObject& target = scene.Create("target");
    auto& camera = scene.Create("camera").Add<TestCameraController>();
    camera.transform.SetPosition({0, 2, -20});
    camera.TargetTransform = &target.transform;
    scene.Frames(200, 1.0f / 60);
    // The height is the offset of 1.5 plus TargetHeight 2, and the distance is TargetDistance 3,
    // on the side where the camera started.
    EXPECT_TRUE(Near(camera.transform.Position(), {0, 3.5f, -3}, 0.01f));
    // Puts the target only 0.1 away from the camera horizontally, so the minimum distance of 1
    // applies.
    target.transform.SetPosition({0, 0, -2.9f});
    scene.Frames(2, 1.0f / 60);
    EXPECT_NEAR(HorizontalDistance(camera.transform.Position(), target.transform.Position()), 1, 0.01f);

    RawInput& input = scene.Service<RawInput>();
    input.Post(KeyEvent{Key::Down, true});
    input.Post(KeyEvent{Key::Left, true});
    scene.Frames(200, 1.0f / 60);
    // 200 frames of 0.1 would add 20, so the height ends at its limit of 10.
    EXPECT_EQ(camera.TargetHeight, 10);
    EXPECT_GT(std::abs(camera.transform.Position().x), 0.1f);
}

TEST(BodyShapes, FollowTheirTargetUntilItIsDeactivated)
{
    RegisterComponent<BoxController>();
    RegisterComponent<CapsuleController>();
    RegisterComponent<MeshRenderer>();
    ResourceStore::Instance().Serve("content");
    Scene scene;
    SceneObject& target = scene.Create("target");
    target.transform.SetPosition({3, 2, 1});
    CapsuleController* shape = CapsuleController::CreatePrefab();
    ASSERT_TRUE(shape && shape->Mesh()->mesh);
    shape->TargetTransform = &target.transform;
    shape->BodyOffsetPosition = {0, 0, 2};
    shape->TargetParentTransform = &target.transform;
    target.transform.SetAngles({0, 90, 0});
    shape->IsAutoDestroy = true;
    scene.Frames(2);
    // The target's yaw of 90 degrees turns the offset of 2 from z to x, hence 3 + 2 = 5 while z
    // stays 1.
    EXPECT_TRUE(Near(shape->Mesh()->transform.Position(), {5, 2.5f, 1}, 0.001f));
    target.SetActive(false);
    scene.Frames(2);
    EXPECT_TRUE(scene.All<CapsuleController>(true).empty());
}

TEST(DebugPlayerControl, MovesTheCharacterUnlessTheStickIsNearlyAtRest)
{
    Scene scene;
    SceneObject& character = scene.Create("character");
    // The first vector has a squared length of 0.000001, below the threshold of 0.00001. The
    // second moves 4 * 0.1 = 0.4; without a Mover the position is set directly.
    Vec3 still(0.001f, 0, 0), way(4, 0, 0);
    EXPECT_FALSE(DebugPlayerControl::_MoveUpdate(character, still, 0.1f, nullptr));
    EXPECT_TRUE(DebugPlayerControl::_MoveUpdate(character, way, 0.1f, nullptr));
    EXPECT_TRUE(Near(character.transform.Position(), {0.4f, 0, 0}));
}

} // namespace
} // namespace yondel
