/*
 * Checks ray, sphere and ground queries, contact reports, the walking Mover and the Camera in
 * small scenes whose distances can be worked out by hand. The fixture gives each test a fresh
 * Scene with its Physics; tests then move or alter colliders and expect the next query or frame to
 * see the change. Contacts are reported while the scene runs frames, but queries and Mover::Move
 * are called directly. An unscaled Mover has a radius of about 0.4 and stands with its middle
 * about 0.8 above the floor.
 */
#include "engine/camera.h"
#include "engine/physics/mover.h"
#include "engine/screen.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class PhysicsTest : public testing::Test {
protected:
    Scene scene;
    // Taken from the scene, so scene has to be declared first: members are initialized in the
    // order of their declaration.
    Physics& physics = PhysicsOf(scene);
    // The size holds whole edge lengths: a box at z = 10 with size 2 reaches from 9 to 11.
    BoxCollider& AddBox(Vec3 at, Vec3 size, int layer = 0)
    {
        SceneObject& object = scene.Create("box");
        object.layer = layer;
        object.transform.SetPosition(at);
        auto& box = object.Add<BoxCollider>();
        box.size = size;
        box.Changed();
        return box;
    }
};

TEST_F(PhysicsTest, ARayHitsTheNearestColliderOnItsLayersAtTheCollidersCurrentPosition)
{
    BoxCollider& far = AddBox({0, 0, 20}, {2, 2, 2}, 3);
    BoxCollider& near = AddBox({0, 0, 10}, {2, 2, 2}, 1);
    BoxCollider& gate = AddBox({0, 0, 5}, {2, 2, 2}, 1);
    // The gate is the nearest box, but being contactOnly it must not stop a ray, which goes on to
    // the face at z = 9.
    gate.contactOnly = true;
    // The direction is 2 long, yet the distance must come out as 9 in world units, not in
    // multiples of the direction.
    auto hit = physics.Ray({0, 0, 0}, {0, 0, 2});
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, &near);
    EXPECT_NEAR(hit->distance, 9, 0.01f);
    EXPECT_TRUE(Near(hit->normal, {0, 0, -1}, 1e-3f));
    EXPECT_EQ(physics.Ray({0, 0, 0}, {0, 0, 1}, endless, 1u << 3)->collider, &far);
    EXPECT_FALSE(physics.Ray({0, 0, 0}, {0, 0, 1}, 8));
    EXPECT_EQ(physics.Rays({0, 0, 0}, {0, 0, 1}).size(), 2u);
    // The sphere's middle passes 0.4 above the box's edge at y = 1. With radius 0.5 it touches
    // sqrt(0.25 - 0.16) = 0.3 before the face, at 9 - 0.3 = 8.7.
    EXPECT_NEAR(physics.Sphere({0, 1.4f, 0}, 0.5f, {0, 0, 1}, 100)->distance, 8.7f, 0.15f);
    EXPECT_EQ(physics.Within({0, 0, 10}, 1).size(), 1u);
    near.transform.SetPosition({5, 0, 0});
    EXPECT_EQ(physics.Ray({0, 0, 0}, {0, 0, 1})->collider, &far);
    near.object.SetActive(false);
    EXPECT_FALSE(physics.Line({0, 0, 0}, {10, 0, 0}));
    EXPECT_TRUE(physics.Line({0, 0, 18.995f}, {0, 0, 19.1f}));
}

TEST_F(PhysicsTest, ARayReportsWhichTriangleOfAMeshItHits)
{
    auto mesh = std::make_shared<Mesh>();
    mesh->points = {{-5, 0, -5}, {5, 0, -5}, {-5, 0, 5}, {5, 0, 5}};
    mesh->corners = {0, 2, 1, 1, 2, 3};
    SceneObject& ground = scene.Create("ground");
    ground.SetActive(false);
    ground.Add<MeshCollider>().mesh = mesh;
    ground.SetActive(true);
    // The diagonal x + z = 0 divides the square: (-3, -3) lies in the first triangle, (3, 3) in
    // the second.
    EXPECT_EQ(physics.Ray({-3, 5, -3}, {0, -1, 0})->triangle, 0);
    EXPECT_EQ(physics.Ray({3, 5, 3}, {0, -1, 0})->triangle, 1);
}

TEST_F(PhysicsTest, TheGroundOfACaveIsFoundFromAboveItsCeiling)
{
    const auto add = [&](float height, Vec3 scale, std::vector<std::uint32_t> corners) {
        auto mesh = std::make_shared<Mesh>();
        mesh->points = {{-5, 0, -5}, {5, 0, -5}, {-5, 0, 5}, {5, 0, 5}};
        mesh->corners = std::move(corners);
        SceneObject& side = scene.Create("side");
        side.SetActive(false);
        side.transform.SetPosition({0, height, 0});
        side.transform.SetLocalScale(scale);
        side.Add<MeshCollider>().mesh = mesh;
        side.SetActive(true);
    };
    // The order of the corners decides which way a triangle faces: the normal of 0, 2, 1 points
    // up, that of 0, 1, 2 down.
    const std::vector<std::uint32_t> up{0, 2, 1, 1, 2, 3}, down{0, 1, 2, 1, 3, 2};
    add(0, Vec3(1), up);
    add(3, Vec3(1), down);
    // The ceiling at 3 faces down, so Ground has to skip it and find the floor, while the Ray
    // below stops at it from behind.
    EXPECT_EQ(physics.Ground({1, 0, 1}, allLayers, 5).value().point.y, 0);
    EXPECT_EQ(physics.Ray({1, 5, 1}, -upAxis).value().point.y, 3);
    // A negative scale on one axis reverses the order of the corners, though the surface still
    // faces up. It must count as ground, and the mirrored ceiling must not.
    add(1, {-1, 1, 1}, up); // mirrored
    add(4, {-1, 1, 1}, down);
    EXPECT_EQ(physics.Ground({1, 0, 1}, allLayers, 5).value().point.y, 1);
    add(2, {1, -1, 1}, down); // turned over
    EXPECT_EQ(physics.Ground({1, 0, 1}, allLayers, 5).value().point.y, 2);
}

TEST_F(PhysicsTest, CollidersFollowTheMovesAndTheScaleOfTheirParents)
{
    SceneObject& carrier = scene.Create("carrier");
    auto& ball = scene.Create("ball", &carrier.transform).Add<SphereCollider>();
    ball.object.Add<BoxCollider>().SetEnabled(false);
    for (const float x : {5.0f, 9.0f}) {
        carrier.transform.SetPosition({x, 0, 0});
        ASSERT_EQ(ball.transform.Position().x, x) << "reading the position must not hide the move from the collider";
    }
    // The largest scale decides the sphere's radius: its top has to be at y = 2 although y is
    // scaled by 1.
    carrier.transform.SetLocalScale({1, 1, 4});
    EXPECT_FALSE(physics.Ground({5, 0, 0}, allLayers, 10));
    EXPECT_NEAR(physics.Ground({9, 0, 0}, allLayers, 10).value().point.y, 2, 0.01f);
    EXPECT_FALSE(physics.Ground({9, 5, 0}, allLayers, 1, 2));
    carrier.transform.SetPosition({0, 0, 0});
    scene.DestroyNow(&carrier);
    scene.Frames(1);
    EXPECT_FALSE(physics.Ground({0, 0, 0}, allLayers, 10));
}

TEST_F(PhysicsTest, ARayIgnoresTheColliderItStartsInButACharacterIsPushedOutOfIt)
{
    AddBox({0, 0, 0}, {4, 4, 4});
    BoxCollider& beyond = AddBox({10, 0, 0}, {2, 2, 2}, 1);
    // The box spans x = -2 to 2, so the ray starts inside it. The sphere's middle at -2.2 is
    // outside, but with radius 0.5 it overlaps the face, which counts as well.
    EXPECT_EQ(physics.Ray({-1.5f, 0, 0}, rightAxis).value().collider, &beyond);
    EXPECT_EQ(physics.Sphere({-2.2f, 0, 0}, 0.5f, rightAxis, 20).value().collider, &beyond);

    auto& mover = scene.Create("walker").Add<Mover>();
    // The walker starts inside the box and has to end at its face plus the radius, 2 + 0.4,
    // although the move points further in.
    mover.transform.SetPosition({1.8f, 0, 0});
    mover.Move({-1, 0, 0});
    EXPECT_NEAR(mover.transform.Position().x, 2.4f, 0.05f);
    mover.transform.SetLocalScale(Vec3(2));
    mover.Move({20, 0, 0});
    EXPECT_NEAR(mover.transform.Position().x, 9 - 0.8f, 0.05f);
    // The mask is static, so it has to be put back for later tests. With layer 0 alone, the box on
    // layer 1 no longer blocks: 8.2 + 5 = 13.2.
    const LayerMask before = std::exchange(Mover::solidLayers, Bit(0));
    mover.Move({5, 0, 0});
    Mover::solidLayers = before;
    EXPECT_GT(mover.transform.Position().x, 13);
}

class Contacts : public Component {
public:
    void OnContactEnter(Collider&) override { said += "enter "; }
    void OnContactStay(Collider&) override { said += "stay "; }
    void OnContactExit(Collider&) override { said += "exit "; }
    std::string said;
};

TEST_F(PhysicsTest, ReportsWhenAContactBeginsContinuesAndEnds)
{
    BoxCollider& zone = AddBox({0, 0, 0}, {4, 4, 4});
    zone.contactOnly = true;
    BoxCollider& visitor = AddBox({10, 0, 0}, {1, 1, 1});
    auto& contacts = visitor.object.Add<Contacts>();
    // With frames as long as the fixed step, two frames in contact yield enter and then stay, and
    // two frames apart a single exit.
    const float step = scene.time.fixedDelta;
    scene.Frame(step);
    visitor.transform.SetPosition({1, 0, 0});
    scene.Frames(2, step);
    visitor.transform.SetPosition({10, 0, 0});
    scene.Frames(2, step);
    EXPECT_EQ(contacts.said, "enter stay exit ");
}

TEST_F(PhysicsTest, AContactBetweenCollidersAtRestBeginsOrEndsWhenOneOfThemChanges)
{
    BoxCollider& zone = AddBox({0, 0, 0}, {4, 4, 4});
    auto& contacts = AddBox({1, 0, 0}, {1, 1, 1}).object.Add<Contacts>();
    const float step = scene.time.fixedDelta;
    // Each expected text holds only what one change caused, but the zone keeps its state from call
    // to call, so the order of the checks matters.
    const auto after = [&](auto&& change) {
        contacts.said.clear();
        change();
        scene.Frames(2, step);
        return contacts.said;
    };
    EXPECT_EQ(after([] {}), "") << "solid colliders report no contacts";
    EXPECT_EQ(after([&] { zone.contactOnly = true; }), "enter stay ");
    EXPECT_EQ(after([&] { zone.SetEnabled(false); }), "exit ");
    EXPECT_EQ(after([&] { zone.SetEnabled(true); }), "enter stay ");
    EXPECT_EQ(after([&] { zone.transform.SetPosition({9, 0, 0}); }), "exit ");
    EXPECT_EQ(after([&] { zone.transform.SetPosition({0, 0, 0}); }), "enter stay ");
    EXPECT_EQ(after([&] { zone.contactOnly = false; }), "exit ");
}

TEST_F(PhysicsTest, ACharacterSlidesAlongWallsClimbsStepsAndStandsOnTheGround)
{
    AddBox({0, -1, 0}, {100, 2, 100});
    AddBox({10, 1, 0}, {2, 4, 100});        // a wall at x = 9
    AddBox({0, 0.05f, 10}, {100, 0.1f, 2}); // a low step from z = 9 to 11
    SceneObject& object = scene.Create("walker");
    auto& mover = object.Add<Mover>();
    object.transform.SetPosition({0, 2, 0});
    const auto walk = [&](Vec3 by, int times) {
        for (int i = 0; i < times; ++i) mover.Move(by + Vec3(0, -0.1f, 0));
    };
    // Each move falls by 0.1. After 5 the walker is at 1.5 and still in the air; 20 more would
    // cover 2, so the floor has to stop it at 0.8.
    walk({0, 0, 0}, 5);
    EXPECT_FALSE(mover.Grounded());
    walk({0, 0, 0}, 20);
    EXPECT_TRUE(mover.Grounded());
    EXPECT_NEAR(object.transform.Position().y, 0.8f, 0.08f);
    // Without the wall, 150 moves would lead to x = 15. It stops x at 8.6, but z has to go on to
    // 150 * 0.02 = 3.
    walk({0.1f, 0, 0.02f}, 150);
    EXPECT_NEAR(object.transform.Position().x, 9 - 0.4f, 0.1f) << "stopped by the wall";
    EXPECT_NEAR(object.transform.Position().z, 3, 0.3f) << "but sliding along it";
    walk({-0.1f, 0, 0}, 50);
    walk({0, 0, 0.1f}, 70);
    EXPECT_NEAR(object.transform.Position().z, 10, 0.5f);
    EXPECT_NEAR(object.transform.Position().y, 0.9f, 0.08f) << "on top of the step";
}

TEST_F(PhysicsTest, ACharacterWalksUpAGentleSlopeWithoutSinkingIn)
{
    constexpr float steepness = 10;
    AddBox({0, 0, 0}, {40, 2, 40}).transform.SetAngles({-steepness, 0, 0});
    auto& mover = scene.Create("walker").Add<Mover>();
    mover.skin = 0.08f;
    mover.transform.SetPosition({0, 3, 0});
    for (int i = 0; i < 30; ++i) mover.Move({0, -0.1f, 0});
    const auto overGround = [&] {
        const Vec3 place = mover.transform.Position();
        // Height relative to a line as steep as the slope, so it stays constant while walking on
        // it. One move of 0.08 has to rise by 0.08 * tan(10°) = 0.014; a single move without that
        // rise would exceed the tolerance of 0.01.
        return place.y - place.z * std::tan(glm::radians(steepness));
    };
    const float standing = overGround();
    for (int i = 0; i < 100; ++i) {
        mover.Move({0, 0, 0.08f});
        EXPECT_NEAR(overGround(), standing, 0.01f) << i;
    }
}

TEST_F(PhysicsTest, ACharacterGetsUpAStepHoweverSlowlyTheyWalk)
{
    AddBox({0, -1, 0}, {100, 2, 100});
    AddBox({0, 0.3f, 10}, {100, 0.6f, 10}); // a step at z = 5
    AddBox({0, 1, -10}, {100, 2, 10});      // a wall at z = -5
    auto& mover = scene.Create("walker").Add<Mover>();
    mover.skin = 0.08f;
    mover.stepOffset = 0.9f;
    for (const float speed : {0.5f, 2.5f, 4.0f, 5.0f, 6.25f}) {
        for (const float side : {1, -1}) {
            mover.transform.SetPosition({0, 1, side * 4.5f});
            for (int i = 0; i < 10; ++i) mover.Move({0, -0.1f, 0});
            float highest = 0;
            for (float way = 0; way < 2; way += speed / 60) {
                mover.Move({0, mover.Grounded() ? 0 : -0.05f, side * speed / 60});
                highest = std::max(highest, mover.transform.Position().y);
                EXPECT_GT(mover.transform.Position().y, highest - 0.02f) << "falls back at " << speed;
            }
            // On the floor the middle is at 0.88. The step is 0.6 high, within the stepOffset of
            // 0.9, which gives 1.48; the wall is 2 high and has to leave the walker at 0.88.
            EXPECT_NEAR(mover.transform.Position().y, side > 0 ? 1.48f : 0.88f, 0.02f) << speed << " " << side;
        }
    }
}

TEST_F(PhysicsTest, ASteepSlopeIsNotMistakenForAStepHoweverSlowlyACharacterWalksUp)
{
    constexpr float steepness = 50;
    AddBox({0, 0, 0}, {40, 2, 40}).transform.SetAngles({-steepness, 0, 0});
    auto& mover = scene.Create("walker").Add<Mover>();
    mover.skin = 0.08f;
    mover.stepOffset = 0.9f;
    mover.slopeLimit = 80;
    for (const float speed : {0.009f, 0.1f, 0.6f, 2.5f, 5.0f}) {
        mover.transform.SetPosition({0, 4, 0});
        for (int i = 0; i < 60; ++i) mover.Move({0, -0.1f, 0});
        const float start = mover.transform.Position().z;
        for (int i = 0; i < 60; ++i) mover.Move({0, mover.Grounded() ? 0 : -0.05f, speed / 60});
        // Sixty moves of speed / 60 have to cover the speed along z, so the slope may neither hold
        // the walker back nor carry it ahead. For speed 5 that allows 4.74 to 5.26.
        EXPECT_NEAR(mover.transform.Position().z - start, speed, 0.01f + speed / 20);
    }
}

TEST_F(PhysicsTest, ACameraConvertsWorldPositionsToTheScreenAndBack)
{
    SetScreenSize({1440, 1080});
    SceneObject& object = scene.Create("camera");
    object.tag = "MainCamera";
    Camera& camera = object.Add<Camera>();
    object.transform.SetPosition({0, 1, -10});
    EXPECT_EQ(Camera::Main(), &camera);
    EXPECT_TRUE(Near(camera.ToViewport({0, 1, 0}), {0.5f, 0.5f, 10}, 1e-4f));
    EXPECT_GT(camera.ToScreen({2, 1, 0}).x, 720) << "right stays right";
    EXPECT_GT(camera.ToScreen({0, 3, 0}).y, 540) << "and up stays up";
    EXPECT_LT(camera.ToViewport({0, 1, -20}).z, 0);
    for (const bool flat : {false, true}) {
        camera.orthographic = flat;
        for (const Vec3 point : {Vec3(1, 2, 3), Vec3(-2, 0, 30)})
            EXPECT_TRUE(Near(camera.FromScreen(camera.ToScreen(point)), point, 0.02f));
    }
    camera.orthographic = false;
    const Ray ray = camera.RayThrough(Vec2(camera.ToScreen({1, 2, 3})));
    // The cross product vanishes when the point lies on the line of the ray, wherever along it.
    EXPECT_NEAR(glm::length(glm::cross(ray.direction, Vec3(1, 2, 3) - ray.from)), 0, 0.01f);
    const auto planes = camera.FrustumPlanes();
    // The planes face inward: a visible point is on the positive side of each, and planes[4] is
    // the one that rejects a point behind the camera.
    for (const Vec4& plane : planes) EXPECT_GT(glm::dot(plane, Vec4(0, 1, 0, 1)), 0);
    EXPECT_LT(glm::dot(planes[4], Vec4(0, 1, -20, 1)), 0);
}

} // namespace
} // namespace engine
