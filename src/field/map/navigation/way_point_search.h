#pragma once
#include "core/common.h"

#include "engine/math.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace yondel {

struct WayPointInfo {
    int Index = 0;
    Vec3 Point{0};
    std::vector<int> ConnectIndexList; // of the points that can be walked to from here

    /// Not its own, and none twice.
    void AddConnectionIndex(int index);
};

/// Finds the shortest way over linked points.
class WayPointSearch {
public:
    /// Links to points that don't exist are logged and left out.
    void CreateNode(const std::vector<WayPointInfo>& points);

    /// The way points between two places, which join the graph at every point within `range` for which
    /// `isFree(point, place)` holds. Empty when there is no way.
    std::vector<Vec3> SearchNode(
        Vec3 start, Vec3 goal, float range, const std::function<bool(Vec3, Vec3)>& isFree) const;

private:
    struct NodeConnect {
        std::uint32_t NextNode;
        float Cost;
    };
    struct Node {
        Vec3 Point;
        std::uint32_t firstLink, endLink;
    };

    std::vector<Node> NodeList;
    std::vector<NodeConnect> links;
};

} // namespace yondel
