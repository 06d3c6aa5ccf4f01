/*
 * Turns move points into a path with running distances, so that equal shares of the rate cover
 * equal lengths; At relies on Prepare having returned true.
 */
#include "story/event_scenes/commands/timed_command.h"
#include "field/map/navigation/way_point_system.h"

namespace yondel::EventScene {

bool MovePath::Prepare()
{
    points = MovePoints.empty() ? MovePoints : WayPointSystem::CurveRoot(MovePoints, CurveSplit);
    distances = {0};
    for (std::size_t at = 1; at < points.size(); ++at)
        distances.push_back(distances.back() + glm::distance(points[at - 1], points[at]));
    return distances.back() > 0;
}

Vec3 MovePath::At(float rate) const
{
    const float distance = rate * distances.back();
    // With distances {0, 2, 6} and rate 0.5, distance is 3 and next is 2: a quarter of the second
    // segment.
    const auto next = static_cast<std::size_t>(std::ranges::upper_bound(distances, distance) - distances.begin());
    if (next == points.size()) return points.back();
    return Lerp(points[next - 1], points[next], InverseLerp(distances[next - 1], distances[next], distance));
}

} // namespace yondel::EventScene
