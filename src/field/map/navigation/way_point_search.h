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
    std::vector<int> ConnectIndexList; // the points that can be reached from this one

    /// Ignores the point's own index, and indices that are listed already.
    void AddConnectionIndex(int index);
};

/// Finds the shortest way over linked points.
class WayPointSearch {
public:
    /// Links to missing points are logged and skipped.
    void CreateNode(const std::vector<WayPointInfo>& points);

    /// The way points between two positions. A position connects to each way point within `range` for which
    /// `isFree(point, position)` returns true. Empty if there is no route.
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
