/*
 * Runs the authoring components in small scenes and checks the resulting transforms and camera
 * values. The first test posts mouse events and steps frames of fixed length, so that the
 * distances can be calculated; its steps build on one another, and their order matters. The second
 * makes one object from a template and another in code, then compares both after two frames.
 */
#include "tools/maps/authoring_components.h"
#include "tools/maps/register.h"

#include "engine/camera.h"
#include "engine/input/raw_input.h"
#include "engine/object_template.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(SceneViewCamera, FliesTurnsAndPansByTheMouse)
{
    Scene scene;
    SceneObject& camera = scene.Create("camera");
    camera.Add<SceneViewCameraController>();
    auto& input = scene.Service<RawInput>();
    // The press and the return to the starting point fall in the same frame, so the jump back from
    // the last drag must not count. Of the two frames after the move, only the first sees a
    // movement.
    const auto drag = [&](int button, Vec2 way) {
        input.Post(PointerEvent{{100, 100}});
        input.Post(TouchEvent{button, TouchPhase::Began, {100, 100}});
        scene.Frames(1, 0.1f);
        input.Post(PointerEvent{Vec2(100) + way});
        scene.Frames(2, 0.1f);
        input.Post(TouchEvent{button, TouchPhase::Ended, Vec2(100) + way});
        scene.Frames(1, 0.1f);
    };
    // Two notches at the default wheel speed of 1 move the camera 2 units along its forward axis,
    // which is z at first.
    input.Post(WheelEvent{{0, 2}, {100, 100}});
    scene.Frames(1);
    EXPECT_TRUE(Near(camera.transform.Position(), {0, 0, 2}, 0.001f));
    drag(-3, {100, 0}); // 100 pixels in a tenth of a second
    EXPECT_TRUE(Near(camera.transform.Position(), {-3, 0, 2}, 0.001f));
    // The left button is tracked by the controller but moves nothing.
    drag(-1, {100, 100});
    EXPECT_TRUE(Near(camera.transform.Position(), {-3, 0, 2}, 0.001f));
    // 100 pixels at 0.3 degrees each turn 30 degrees, so forward becomes sin 30 = 0.5 and cos 30 =
    // 0.866.
    drag(-2, {100, 0});
    EXPECT_TRUE(Near(camera.transform.Forward(), {0.5f, 0, 0.866f}, 0.001f)) << "30 degrees to the right";
    // Dragging up by 100 pixels pitches by 30 degrees, which raises forward.y to about 0.5.
    drag(-2, {0, 100});
    EXPECT_GT(camera.transform.Forward().y, 0.4f);
}

TEST(AuthoringComponents, ApplyAnimatedCameraSettingsAndMarkTheAreaAroundATarget)
{
    RegisterMapTools();
    RegisterComponent<Camera>();
    Scene scene;
    SceneObject& animated = scene.Make(*ObjectTemplate::Parse(
        R"({ "scale": [0.3, 500, 40], "components": [ { "type": "MayaCameraConverter" } ],
             "children": [ { "components": [ { "type": "Camera" } ] } ] })",
        "camera.prefab"));
    SceneObject& target = scene.Create("target");
    target.transform.SetPosition({1, 2, 3});
    SceneObject& marked = scene.Create("area");
    marked.Add<MeshRenderer>().SetShared({std::make_shared<Material>("Lit")});
    auto& area = marked.Add<CubeArea>();
    area.m_Area = Vec3(2, 1, 4);
    area.m_Color = Color{1, 0, 0};
    area.m_TargetTransform = &target.transform;
    scene.Frames(2);
    const Camera& camera = *animated.FirstBelow<Camera>();
    EXPECT_EQ(Vec3(camera.nearPlane, camera.farPlane, camera.fieldOfView), Vec3(0.3f, 500, 40));
    EXPECT_EQ(marked.transform.Position(), Vec3(1, 2, 3));
    EXPECT_EQ(marked.transform.LocalScale(), Vec3(2, 1, 4));
    EXPECT_EQ(marked.Get<MeshRenderer>()->Used(0)->GetColor(Property("_Color")), (Color{1, 0, 0}));
}

} // namespace
} // namespace yondel
