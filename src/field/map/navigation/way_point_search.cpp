/*
 * Builds a graph from way points and finds the shortest route over it. CreateNode must run first;
 * it fills NodeList and the shared array links, which SearchNode only reads. Start and goal
 * needn't be way points themselves: they are joined to nodes that lie within range and to which
 * isFree allows a direct way.
 */
#include "field/map/navigation/way_point_search.h"

#include "engine/log.h"
#include "engine/text.h"

#include <queue>
#include <unordered_map>

namespace yondel {

void WayPointInfo::AddConnectionIndex(int index)
{
    if (index != Index && std::ranges::find(ConnectIndexList, index) == ConnectIndexList.end())
        ConnectIndexList.push_back(index);
}

void WayPointSearch::CreateNode(const std::vector<WayPointInfo>& points)
{
    NodeList.clear();
    links.clear();
    // Maps each point's own index to its place in the vector: indices 10, 20, 30 become 0, 1, 2.
    // All must be entered before links are resolved, since a link may lead to a later point.
    std::unordered_map<int, std::uint32_t> placeOf;
    for (std::uint32_t place = 0; const WayPointInfo& point : points) placeOf.try_emplace(point.Index, place++);
    for (const WayPointInfo& point : points) {
        // A node's links fill the half-open range from firstLink to endLink. If the first point
        // has two links and the second has one, their ranges are 0 to 2 and 2 to 3.
        const auto firstLink = static_cast<std::uint32_t>(links.size());
        for (const int index : point.ConnectIndexList) {
            if (const auto next = placeOf.find(index); next != placeOf.end())
                links.push_back({next->second, glm::distance(point.Point, points[next->second].Point)});
            else
                Log(LogKind::Warning, Format("way point {0} leads to {1}, which doesn't exist", point.Index, index));
        }
        NodeList.push_back({point.Point, firstLink, static_cast<std::uint32_t>(links.size())});
    }
}

// An A* search. The straight line to the goal is the lower bound of the remaining cost, so the first point taken from
// the queue that can reach the goal ends the search.
std::vector<Vec3> WayPointSearch::SearchNode(
    Vec3 start, Vec3 goal, float range, const std::function<bool(Vec3, Vec3)>& isFree) const
{
    constexpr auto none = ~std::uint32_t{0};
    struct Visit {
        float cost = std::numeric_limits<float>::infinity(); // the length of the route from the start
        std::uint32_t from = none;
        bool isDone = false;
    };
    std::vector<Visit> visits(NodeList.size());
    using Candidate = std::pair<float, std::uint32_t>;
    // std::greater puts the smallest estimate on top.
    std::priority_queue<Candidate, std::vector<Candidate>, std::greater<>> open;
    const auto reach = [&](std::uint32_t node, std::uint32_t from, float cost) {
        if (visits[node].isDone || cost >= visits[node].cost) return;
        visits[node] = {cost, from};
        // The queue can't lower an entry's cost, so a better route adds a second entry for the
        // same node.
        open.emplace(cost + glm::distance(NodeList[node].Point, goal), node);
    };
    const auto joins = [&](Vec3 point, Vec3 place) {
        // The distance is tested first, which spares the isFree call for points too far away.
        return glm::distance(point, place) < range && isFree(point, place);
    };

    // Each node that the start can reach directly is a possible first step, with its distance as
    // the initial cost.
    for (std::uint32_t node = 0; node < NodeList.size(); ++node)
        if (joins(NodeList[node].Point, start)) reach(node, none, glm::distance(NodeList[node].Point, start));

    while (!open.empty()) {
        const std::uint32_t at = open.top().second;
        open.pop();
        // Skips the outdated entries of nodes that were already taken at a lower cost.
        if (std::exchange(visits[at].isDone, true)) continue;
        const Node& node = NodeList[at];
        if (joins(node.Point, goal)) {
            std::vector<Vec3> way;
            // Follows the predecessors from the last node to the first, hence the reversal. The
            // result holds way points only, without start and goal.
            for (std::uint32_t back = at; back != none; back = visits[back].from) way.push_back(NodeList[back].Point);
            std::ranges::reverse(way);
            return way;
        }
        for (std::uint32_t link = node.firstLink; link < node.endLink; ++link)
            reach(links[link].NextNode, at, visits[at].cost + links[link].Cost);
    }
    return {};
}

} // namespace yondel
