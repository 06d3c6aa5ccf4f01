#pragma once
#include "core/common.h"
#include "field/map/navigation/way_point_search.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"

namespace yondel {

class MapAttributeDataReader;
class YondelObjectData;

/// The way points of a block, and the routes that lead over them.
class WayPointSystem {
public:
    using WayPointInfo = yondel::WayPointInfo;
    /// The greatest distance of a direct walk, and between the ends of a route and their way points.
    static constexpr float findNearPointRange = 30;
    static constexpr int defaultCurveCount = 6;

    /// In the order of the file.
    const std::vector<WayPointInfo>& DataDic() const { return points; }
    std::string DataPath;

    /// Loads the points; there are none before it has ended. Invalid points are logged and skipped.
    Routine Read(std::string path);
    /// If points share an index, the first one counts.
    void SetPoints(std::vector<WayPointInfo> newPoints);
    static std::optional<WayPointInfo> Read_PointInfo(const MapAttributeDataReader& reader, int count);
    /// The point as line number `count` of a way-point file.
    static std::string Write_PointInfo(const WayPointInfo& info, int count);

    /// Empty if there is no route.
    std::vector<Vec3> FindRoute(Vec3 goal, const YondelObjectData& moveObject);
    std::vector<Vec3> FindRoute(Vec3 start, Vec3 goal, int curveCount = defaultCurveCount);

    static LayerMask GetRayMask();
    /// The first obstacle for the player's body on the straight way between two points.
    static std::optional<Hit> Raycast(Vec3 rayPoint, Vec3 targetPoint, LayerMask rayMask = GetRayMask());
    static bool IsDirect(Vec3 start, Vec3 goal) { return !Raycast(start, goal); }
    /// Rounds each corner in `split` steps. The first point is left out, because the character stands there.
    static std::vector<Vec3> CurveRoot(const std::vector<Vec3>& wayPoints, int split);

private:
    std::vector<WayPointInfo> points;
    WayPointSearch search;
};

} // namespace yondel
