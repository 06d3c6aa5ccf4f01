#include "field/map/navigation/way_point_system.h"

#include "engine/scene.h"

#include <benchmark/benchmark.h>

// Finds a route from corner to corner over 2,025 way points with six links each, among 200 rocks. With the argument 1 a
// wall with a gap at one end lies across the route, so that nearly every point is visited. The reference only reads all
// links once.

namespace yondel {
namespace {

constexpr int side = 45;
constexpr float step = 10;

std::vector<WayPointInfo> Points(bool hasWall)
{
    std::vector<WayPointInfo> points;
    for (int x = 0; x < side; ++x) {
        for (int z = 0; z < side; ++z) {
            WayPointInfo& point = points.emplace_back(x * side + z, Vec3(x, 0, z) * step);
            for (const glm::ivec2 way : {glm::ivec2(1, 0), {-1, 0}, {0, 1}, {0, -1}, {1, -1}, {-1, 1}}) {
                const glm::ivec2 to = glm::ivec2(x, z) + way;
                const bool isWall = hasWall && to.x == side - 5 && to.y > 0;
                if (std::min(to.x, to.y) >= 0 && std::max(to.x, to.y) < side && !isWall)
                    point.ConnectIndexList.push_back(to.x * side + to.y);
            }
        }
    }
    return points;
}

void RouteSearch(benchmark::State& state)
{
    Scene scene;
    for (int i = 0; i < 200; ++i) {
        SceneObject& rock = scene.Create("rock");
        rock.layer = 12;
        rock.transform.SetPosition(Vec3(i % 20 * 2 + 0.5f, 0, i / 20 * 4 + 0.3f) * step);
        rock.Add<BoxCollider>();
    }
    WayPointSystem ways;
    ways.SetPoints(Points(state.range(0) != 0));
    for (auto _ : state)
        if (ways.FindRoute(Vec3(1, 0, 1), Vec3(side - 1, 0, side - 1) * step).empty()) std::abort();
}
BENCHMARK(RouteSearch)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

void ReadingEveryLinkOnce(benchmark::State& state)
{
    const auto points = Points(false);
    for (auto _ : state) {
        float length = 0;
        for (const WayPointInfo& point : points)
            for (const int link : point.ConnectIndexList)
                length += glm::distance(point.Point, points[static_cast<std::size_t>(link)].Point);
        benchmark::DoNotOptimize(length);
    }
}
BENCHMARK(ReadingEveryLinkOnce)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace yondel

BENCHMARK_MAIN();
