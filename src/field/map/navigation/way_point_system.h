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
    /// So far a walk goes straight, and so far from its ends way points are looked for.
    static constexpr float findNearPointRange = 30;
    static constexpr int defaultCurveCount = 6;

    /// In the order of the file.
    const std::vector<WayPointInfo>& DataDic() const { return points; }
    std::string DataPath;

    /// There are none until the file has come. Malformed points are logged and left out.
    Routine Read(std::string path);
    /// Of points with the same index the first counts.
    void SetPoints(std::vector<WayPointInfo> newPoints);
    static std::optional<WayPointInfo> Read_PointInfo(const MapAttributeDataReader& reader, int count);
    /// As the line of a file, which holds it as its entry number `count`.
    static std::string Write_PointInfo(const WayPointInfo& info, int count);

    /// Empty when there is none.
    std::vector<Vec3> FindRoute(Vec3 goal, const YondelObjectData& moveObject);
    std::vector<Vec3> FindRoute(Vec3 start, Vec3 goal, int curveCount = defaultCurveCount);

    static LayerMask GetRayMask();
    /// What the player's body meets on the straight way.
    static std::optional<Hit> Raycast(Vec3 rayPoint, Vec3 targetPoint, LayerMask rayMask = GetRayMask());
    static bool IsDirect(Vec3 start, Vec3 goal) { return !Raycast(start, goal); }
    /// Rounds each corner in `split` steps. The first point is left out: whoever walks it stands there.
    static std::vector<Vec3> CurveRoot(const std::vector<Vec3>& wayPoints, int split);

private:
    std::vector<WayPointInfo> points;
    WayPointSearch search;
};

} // namespace yondel
