/*
 * Checks routes on a stage with box obstacles, the text form of way points, and the smoothing of
 * curves. The route tests pass a curve count of 0 where they compare exact corners.
 */
#include "field/map/map_attribute_data_reader.h"
#include "field/map/testing/map_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Route = std::vector<Vec3>;

struct WayPointTest : testing::Test, MapStage {
    WayPointSystem& ways = blocks.WayPoint;
};

TEST_F(WayPointTest, AShortRouteWithoutObstaclesIsStraight)
{
    // 29.9 is just below the limit of a direct walk. At 30 the graph is asked, which has no points
    // here.
    EXPECT_EQ(ways.FindRoute(Vec3(0), {0, 0, 29.9f}), (Route{{0, 0, 29.9f}}));
    EXPECT_EQ(ways.FindRoute(Vec3(0), {0, 0, 30}), Route{});
    Solid({0, 1, 5}, {4, 2, 1});
    EXPECT_EQ(ways.FindRoute(Vec3(0), {0, 0, 10}), Route{});
}

TEST_F(WayPointTest, ARouteTakesTheShortestWayAlongLinkedWayPoints)
{
    // The wall reaches from x = -8 to 8, so the points at 10 and -10 lie beyond its ends.
    Solid({0, 1, 5}, {16, 2, 1});
    const Vec3 start(1, 0, 0), goal(1, 0, 10), rightNear(10, 0, 3), rightFar(10, 0, 7), leftNear(-10, 0, 3),
        leftFar(-10, 0, 7);
    // Point 3 also links to itself and to a missing point, which must not disturb the search.
    // Point 4 has no links.
    ways.SetPoints({{1, leftNear, {2}}, {2, leftFar, {1}}, {3, rightNear, {4, 3, 77}}, {4, rightFar, {}}});
    EXPECT_EQ(ways.FindRoute(start, goal, 0), (Route{start, rightNear, rightFar, goal, goal}));
    EXPECT_EQ(ways.FindRoute(goal, start, 0), (Route{goal, leftFar, leftNear, start, start}))
        << "the way on the right leads in one direction only";

    const Route smooth = ways.FindRoute(start, goal);
    // Five route points have three inner corners, each with 6 + 1 curve points.
    EXPECT_EQ(smooth.size(), 3 * 7u);
    EXPECT_TRUE(Near(smooth.front(), glm::mix(start, rightNear, 0.7f)));
    EXPECT_EQ(smooth.back(), goal);
}

TEST_F(WayPointTest, AWrittenWayPointCanBeReadAgain)
{
    const std::string line = WayPointSystem::Write_PointInfo({7, {1.5f, 20, -0.256f}, {8, 9}}, 3);
    EXPECT_EQ(line, "<Way.Point3=7,1.5,20,-0.26,8,9>\n");
    MapAttributeDataReader reader;
    reader.Read(ControlText::Lines(line));
    EXPECT_EQ(WayPointSystem::Read_PointInfo(reader, 3)->ConnectIndexList, (std::vector{8, 9}));
}

TEST(SmoothCurveTest, RunsFromTheFirstPointToTheLast)
{
    const Route corner{{0, 0, 0}, {4, 0, 0}, {4, 0, 4}};
    EXPECT_EQ(BlockManager::MakeSmoothCurve(corner, 0.5f), (Route{corner[0], {3, 0, 1}, corner[2]}));
    EXPECT_EQ(BlockManager::MakeSmoothCurve(corner, 2.5f).size(), 6u);
}

} // namespace
} // namespace yondel
