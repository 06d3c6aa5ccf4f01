/*
 * Checks paths on maps built by hand: round a wall, across a map so long that its cells are
 * enlarged, past thousands of obstacles, and up a slope that is baked on another thread. Two tests
 * move an agent step by step towards NextCorner, so that planning again after a move is tested
 * along with the search.
 */
#include "engine/world/navigation.h"

#include "engine/background.h"
#include "engine/main_queue.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

void AddBlock(Mesh& mesh, Vec3 center, Vec3 size)
{
    const auto first = static_cast<std::uint32_t>(mesh.points.size());
    for (const Vec3& point : Mesh::Cube()->points) mesh.points.push_back(center + point * size);
    for (const std::uint32_t corner : Mesh::Cube()->corners) mesh.corners.push_back(first + corner);
}

TEST(Navigation, AnAgentIsLedRoundAWallAndAsNearAsPossibleToAnUnreachablePlace)
{
    Scene scene;
    auto& agent = scene.Create("agent").Add<NavAgent>();
    agent.transform.SetPosition({0, 0, -5});
    agent.SetDestination({0, 0, 5});
    EXPECT_TRUE(std::isinf(agent.Remaining()));
    NavMeshData data;
    EXPECT_FALSE(NavigationOf(scene).Use(data));

    data.mesh = std::make_shared<Mesh>();
    AddBlock(*data.mesh, {0, -0.5f, 0}, {20, 1, 20});
    AddBlock(*data.mesh, {-2.5f, 1.5f, 0}, {15, 3, 1}); // open from x = 5 on
    ASSERT_TRUE(NavigationOf(scene).Use(data));
    // The way bends near x = 5.7, z = -1.2 and 1.2, which is the wall's end plus two cells of 0.35
    // for the radius. Two legs of 6.85 and one of 2.4 make 16.1.
    EXPECT_NEAR(agent.Remaining(), 16, 1.5f);
    for (int step = 0; step < 100 && agent.Remaining() > 0.3f; ++step) {
        const Vec3 place = MoveTowards(agent.transform.Position(), agent.NextCorner(), 0.25f);
        ASSERT_FALSE(std::fabs(place.z) < 0.8f && place.x < 5.3f) << "the path leads into the wall";
        agent.transform.SetPosition(place);
    }
    EXPECT_LT(HorizontalDistance(agent.transform.Position(), {0, 0, 5}), 0.35f);

    agent.SetDestination({0, 0, 40});
    // The floor ends at z = 10 and its walkable part about 0.7 before that. The goal lies beyond
    // the near search but within the far one.
    EXPECT_NEAR(agent.NextCorner().z, 9.2f, 0.6f);

    // Another map takes the place of this one while the agent is under way: its wall is open in the west.
    agent.transform.SetPosition({0, 0, 5});
    agent.SetDestination({0, 0, -5});
    EXPECT_GT(agent.NextCorner().x, 4.5f);
    for (Vec3& point : data.mesh->points) point.x = -point.x;
    // Mirroring turns the triangles over; swapping two corners turns them back, so that the floor
    // still faces up.
    for (std::size_t i = 0; i < data.mesh->corners.size(); i += 3)
        std::swap(data.mesh->corners[i], data.mesh->corners[i + 1]);
    ASSERT_TRUE(NavigationOf(scene).Use(data));
    // An existing path is kept until the object moves, so a small step makes the agent notice the
    // new mesh.
    agent.transform.SetPosition({0, 0, 4.9f});
    EXPECT_LT(agent.NextCorner().x, -4.5f);
    agent.stopped = true;
    EXPECT_EQ(agent.NextCorner(), agent.transform.Position());
    agent.Warp({3, 2, -11});
    EXPECT_TRUE(Near(agent.transform.Position(), {3, 0, -9.2f}, 0.7f));
    EXPECT_TRUE(std::isinf(agent.Remaining()));
}

TEST(Navigation, APathLeadsAcrossAMapOfAKilometre)
{
    Scene scene;
    NavMeshData data;
    data.mesh = std::make_shared<Mesh>();
    // 1000 / 2047 exceeds the default cell size, so the cells grow to about 0.49.
    AddBlock(*data.mesh, {0, -0.5f, 0}, {1000, 1, 10});
    ASSERT_TRUE(NavigationOf(scene).Use(data));
    const Vec3 goal(490, 0, 0);
    const auto path = NavigationOf(scene).FindWay(-goal, goal);
    ASSERT_FALSE(path.empty());
    EXPECT_LT(HorizontalDistance(path.back(), goal), 1);
}

TEST(Navigation, AWalkerGetsRoundALongWallOnAWideMapWithThousandsOfObstacles)
{
    constexpr float half = 350, spacing = 11;
    NavMeshData data;
    data.mesh = std::make_shared<Mesh>();
    AddBlock(*data.mesh, {0, -0.5f, 0}, {2 * half, 1, 2 * half});
    AddBlock(*data.mesh, {-30, 1.5f, 0}, {2 * half - 60, 3, 1}); // open from x = 290 on
    // 63 columns and 62 rows, since the row at z = 2 is left out for the wall, make 3906 blocks.
    for (float x = spacing - half; x < half - 5; x += spacing)
        for (float z = spacing - half; z < half - 5; z += spacing)
            if (std::fabs(z) > 5) AddBlock(*data.mesh, {x, 1, z}, {2, 2, 2});
    Scene scene;
    ASSERT_TRUE(NavigationOf(scene).Use(data));

    auto& agent = scene.Create("agent").Add<NavAgent>();
    const Vec3 goal(-300, 0, 20);
    agent.transform.SetPosition({-300, 0, -20});
    agent.SetDestination(goal);
    for (int step = 0; step < 1000 && agent.Remaining() > 1; ++step)
        agent.transform.SetPosition(MoveTowards(agent.transform.Position(), agent.NextCorner(), 2));
    EXPECT_LT(HorizontalDistance(agent.transform.Position(), goal), 2);
}

TEST(Navigation, AWideMapCanHaveHillsAndIsMadeOnAnotherThread)
{
    Scene scene;
    const auto data = std::make_shared<NavMeshData>();
    const auto hill = std::make_shared<Mesh>();
    // A slope of 1 in 2, about 27 degrees. With cells of 2000 / 2047 = 0.98 it rises 0.49 per
    // cell, more than the step height of 0.4, so the climb has to allow for the slope.
    hill->points = {{-1000, 0, -5}, {-1000, 0, 5}, {1000, 1000, 5}, {1000, 1000, -5}};
    hill->corners = {0, 1, 2, 0, 2, 3};
    data->mesh = hill;
    bool done = false;
    NavigationOf(scene).UseLater(data, [&] { done = true; });
    // The bake has to end before the frame, which runs what was posted to the main thread.
    ASSERT_TRUE(WaitForBackground(testPatience));
    scene.Frames(1);
    ASSERT_TRUE(done);
    const Vec3 top(990, 995, 0);
    const auto path = NavigationOf(scene).FindWay({-990, 5, 0}, top);
    ASSERT_FALSE(path.empty());
    EXPECT_LT(HorizontalDistance(path.back(), top), 1);
}

} // namespace
} // namespace engine
