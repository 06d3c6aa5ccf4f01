/*
 * Loads a block's way points, keeps them in a list and a search graph, and turns a start and a
 * goal into a walkable curve. Both ways of filling the list end in SetPoints, so the list and the
 * graph describe the same points. A route is first tried as a direct walk, then searched in the
 * graph, and finally rounded by CurveRoot. The direct walk and the links from the ends to the
 * graph pass the same test, a box cast in the size of the player's body.
 */
#include "field/map/navigation/way_point_system.h"

#include "core/containers.h"
#include "core/names.h"
#include "field/map/data_line.h"
#include "field/map/map_attribute_data_reader.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"

#include "engine/log.h"

namespace yondel {

namespace {

/// Formats the number with at most two decimals.
std::string Coordinate(float value)
{
    // The format always gives two decimals, so the trimming stops at the point at the latest: 1.50
    // becomes 1.5, and 20.00 becomes "20." and then 20, with its own zero kept.
    std::string text = Format("{0:f2}", value);
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.')) text.pop_back();
    return text;
}

} // namespace

Routine WayPointSystem::Read(std::string path)
{
    // The old points go before the wait, so that no route leads over them while the new file
    // loads.
    SetPoints({});
    DataPath = path;
    MapAttributeDataReader reader;
    co_await reader.Load(path);
    // the file's numbering may have gaps, so all numbers up to the count are tried: a wrong count must not take forever
    constexpr int most = 100'000;
    int count = 0;
    reader.Read("Way.PointCount", count);
    std::vector<WayPointInfo> read;
    for (int i = 0; i < std::min(count, most); ++i)
        if (auto point = Read_PointInfo(reader, i)) read.push_back(std::move(*point));
    SetPoints(std::move(read));
}

void WayPointSystem::SetPoints(std::vector<WayPointInfo> newPoints)
{
    // The given list is copied, not moved, because its size is still needed to notice dropped
    // points.
    points = Distinct(newPoints, [](const WayPointInfo& point) { return point.Index; });
    if (points.size() != newPoints.size()) Log(LogKind::Warning, DataPath + ": way points with the same index");
    search.CreateNode(points);
}

std::optional<WayPointInfo> WayPointSystem::Read_PointInfo(const MapAttributeDataReader& reader, int count)
{
    // A number without an entry is a gap and stays silent; only an entry that cannot be read is
    // logged.
    const std::string_view text = reader.GetValue("Way.Point" + std::to_string(count));
    if (text.empty()) return {};
    DataLine line(text);
    // Braces evaluate from left to right, so the index is read before the position.
    WayPointInfo info{line.Number<int>(), line.Vector()};
    while (line.Remaining() > 0) info.ConnectIndexList.push_back(line.Number<int>());
    if (line.IsGood()) return info;
    Log(LogKind::Warning, Format("unreadable way point {0}: {1}", count, text));
    return {};
}

std::string WayPointSystem::Write_PointInfo(const WayPointInfo& info, int count)
{
    std::string line = Format("<Way.Point{0}={1}", count, info.Index);
    for (int axis = 0; axis < 3; ++axis) line += "," + Coordinate(info.Point[axis]);
    for (const int link : info.ConnectIndexList) line += "," + std::to_string(link);
    return line + ">\n";
}

LayerMask WayPointSystem::GetRayMask() { return LayerUtility::MapCollision | LayerUtility::Ray.Mask; }

std::optional<Hit> WayPointSystem::Raycast(Vec3 rayPoint, Vec3 targetPoint, LayerMask rayMask)
{
    const Vec3 way = targetPoint - rayPoint;
    // A way without length has no direction to normalise, and counts as free.
    if (Near(way, Vec3(0))) return {};
    float height = 1.5f, halfWidth = 0.25f;
    if (auto* self = OwnPlayer(); self && self->charaData) {
        const CharacterData& character = *self->charaData;
        const PersonTableData& person = OrEmpty(character.personData);
        height = std::max(height, person.height * person.modelScale);
        halfWidth = character.radiusPhysique / 2;
    }
    return PhysicsOf(Scene::Current())
        .Box(rayPoint + upAxis * (height / 2), Vec3(halfWidth, height / 4, 0.1f), noTurn, Normalized(way),
            glm::length(way), rayMask);
}

std::vector<Vec3> WayPointSystem::FindRoute(Vec3 goal, const YondelObjectData& moveObject)
{
    return FindRoute(moveObject.transform.Position(), goal);
}

std::vector<Vec3> WayPointSystem::FindRoute(Vec3 start, Vec3 goal, int curveCount)
{
    if (glm::distance(start, goal) < findNearPointRange && IsDirect(start, goal)) return {goal};
    std::vector<Vec3> route = search.SearchNode(start, goal, findNearPointRange, &IsDirect);
    // The search returns way points only. Without this return, the ends added below would make a
    // straight walk through the obstacle.
    if (route.empty()) return {};
    route.insert(route.begin(), start);
    // twice, so that the goal is a corner, too, which the character approaches in small steps
    route.insert(route.end(), 2, goal);
    return CurveRoot(route, curveCount);
}

std::vector<Vec3> WayPointSystem::CurveRoot(const std::vector<Vec3>& wayPoints, int split)
{
    if (split <= 0 || wayPoints.empty()) return wayPoints;
    std::vector<Vec3> curve;
    for (std::size_t k = 1; k + 1 < wayPoints.size(); ++k) {
        const Vec3 corner = wayPoints[k];
        // The curve bends from 70% of the way in to 30% of the way out. For (0,0,0), (10,0,0),
        // (10,0,10) it runs from (7,0,0) over (9.25,0,0.75) to (10,0,3).
        const Vec3 from = Lerp(wayPoints[k - 1], corner, 0.7f), to = Lerp(corner, wayPoints[k + 1], 0.3f);
        for (int i = 0; i <= split; ++i) {
            const float t = static_cast<float>(i) / static_cast<float>(split);
            curve.push_back(Lerp(Lerp(from, corner, t), Lerp(corner, to, t), t));
        }
    }
    constexpr float samePlace = 0.2f;
    // A goal that is listed twice already ends the last curve, and is not added again.
    if (curve.empty() || glm::distance(curve.back(), wayPoints.back()) > samePlace) curve.push_back(wayPoints.back());
    return curve;
}

} // namespace yondel
