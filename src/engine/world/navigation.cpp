/*
 * Bakes the triangles of a map into a navigation mesh with Recast and searches paths on it with
 * Detour. Triangles become solid cells, then open space, regions, outlines and polygons; a step
 * that fails throws, and the bake then yields no mesh. The result is replaced as a whole, at once
 * or by a function posted to the main thread. Walkers keep a route of polygons tied to its mesh,
 * and straighten what remains of it when they have moved.
 */
#include "engine/world/navigation.h"

#include "engine/background.h"
#include "engine/log.h"
#include "engine/main_queue.h"

#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

namespace engine {
namespace {

template <auto Free> struct Freeing {
    void operator()(auto* thing) const { Free(thing); }
};
template <class T, auto Free> using Owned = std::unique_ptr<T, Freeing<Free>>;

constexpr float cellHeight = 0.2f;
constexpr int mostCells = 2048; // on each side; a map that would need more gets larger ones
/// How many polygons one search can look at: the library's limit, and more than a map has. So a path that doesn't reach
/// its goal ends as near to it as possible.
constexpr int mostPolygons = 65'535;

void Check(bool good, const char* what)
{
    if (!good) throw Error(ErrorKind::Format, what);
}

BoundingBox BoxOf(const NavMeshData& data) { return data.mesh->Bounds().Widened(cellHeight); }

float CellSizeFor(const NavMeshData& data)
{
    constexpr float finest = 0.1f;
    const Vec3 size = BoxOf(data).Size();
    // The grid gets one cell more than the rounded-down quotient, hence the 1 less. A map 1000
    // long needs cells of 1000 / 2047 = 0.49, so the default of 0.35 gives way.
    return std::max({float{data.cellSize}, finest, size.x / (mostCells - 1), size.z / (mostCells - 1)});
}

/// The size of the walkers, measured in cells.
struct Cells {
    // Height and radius are rounded up, so that no gap counts as wide enough by rounding: at cell
    // size 0.35 a radius of 0.5 becomes ceil(1.43) = 2 cells. The 0.01 keeps 0.4 / 0.2 at 2 if the
    // division comes out slightly lower. The climb is at least Rise, or neighbouring cells on a
    // steep slope would not be connected.
    Cells(const NavMeshData& data, float size)
        : size(size), height(std::clamp(TruncateTo<int>(std::ceil(data.agentHeight / cellHeight)), 3, 250)),
          climb(std::clamp(std::max(TruncateTo<int>(data.stepHeight / cellHeight + 0.01f), Rise(data)), 0, 250)),
          radius(std::clamp(TruncateTo<int>(std::ceil(data.agentRadius / size)), 0, 100))
    {
    }
    /// How much higher the next cell can be on a slope that can be walked up.
    int Rise(const NavMeshData& data) const
    {
        constexpr float steepest = 80;
        const float rise = size * std::tan(glm::radians(std::clamp<float>(data.slopeLimit, 0, steepest)));
        return TruncateTo<int>(std::ceil(rise / cellHeight));
    }
    // Must stay declared before climb, whose initializer calls Rise, which reads it.
    const float size;
    const int height, climb, radius;
};

/// The space in which a walker fits, as cells.
Owned<rcCompactHeightfield, rcFreeCompactHeightfield> OpenSpace(
    rcContext& context, const NavMeshData& data, const Cells& cells)
{
    const Mesh& mesh = *data.mesh;
    const BoundingBox box = BoxOf(data);
    const Vec3 extent = box.Size() / cells.size;
    // Comparisons with NaN are false, so bounds that aren't numbers stop here, before the casts to
    // int.
    Check(extent.x < mostCells && extent.z < mostCells, "its size is no number");
    const Owned<rcHeightfield, rcFreeHeightField> solid(rcAllocHeightfield());
    Check(rcCreateHeightfield(&context, *solid, static_cast<int>(extent.x) + 1, static_cast<int>(extent.z) + 1,
              &box.low.x, &box.high.x, cells.size, cellHeight),
        "no room for its cells");

    const std::vector<int> corners(mesh.corners.begin(), mesh.corners.end());
    const int points = static_cast<int>(mesh.points.size()), triangles = static_cast<int>(corners.size() / 3);
    // Zero means not walkable. The library marks just the triangles within the slope limit; steep
    // ones still go into the grid as obstacles.
    std::vector<unsigned char> areas(triangles);
    rcMarkWalkableTriangles(
        &context, data.slopeLimit, &mesh.points[0].x, points, corners.data(), triangles, areas.data());
    Check(rcRasterizeTriangles(
              &context, &mesh.points[0].x, points, corners.data(), areas.data(), triangles, *solid, cells.climb),
        "no room for its triangles");
    // The order counts: first, low obstacles that can be stepped onto become walkable, then ledges
    // and places with too little headroom are taken away, even where the first pass has added
    // them.
    rcFilterLowHangingWalkableObstacles(&context, cells.climb, *solid);
    rcFilterLedgeSpans(&context, cells.height, cells.climb, *solid);
    rcFilterWalkableLowHeightSpans(&context, cells.height, *solid);

    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    constexpr int smallestIsland = 64, joinedBelow = 400; // cells
    // Eroding by the radius lets later searches treat a walker as a point. It comes before the
    // distance field, from which the regions are built.
    Check(rcBuildCompactHeightfield(&context, cells.height, cells.climb, *solid, *open) &&
              rcErodeWalkableArea(&context, cells.radius, *open) && rcBuildDistanceField(&context, *open) &&
              rcBuildRegions(&context, *open, 0, smallestIsland, joinedBelow),
        "its regions can't be found");
    return open;
}

/// The outlines of the places that can be walked on.
Owned<rcContourSet, rcFreeContourSet> Outlines(rcContext& context, rcCompactHeightfield& open)
{
    constexpr float largestDeviation = 1.3f; // cells
    constexpr int longestEdge = 40;
    Owned<rcContourSet, rcFreeContourSet> outlines(rcAllocContourSet());
    Check(rcBuildContours(&context, open, largestDeviation, longestEdge, *outlines) && outlines->nconts > 0,
        "nothing of it can be walked on");
    return outlines;
}

/// The library numbers the corners of a map with 16 bits.
bool HasTooManyCorners(const rcContourSet& outlines)
{
    constexpr int most = 65'000;
    int corners = 0;
    for (int i = 0; i < outlines.nconts; ++i) corners += outlines.conts[i].nverts;
    return corners > most;
}

Owned<dtNavMesh, dtFreeNavMesh> Bake(const NavMeshData& data, float cellSize)
{
    rcContext context(false);
    const Cells cells(data, cellSize);
    const auto open = OpenSpace(context, data, cells);
    const auto outlines = Outlines(context, *open);
    // Larger cells leave fewer corners: a bake at 0.35 is repeated at 0.7, then at 1.4, until the
    // outlines fit or a step throws.
    if (HasTooManyCorners(*outlines)) return Bake(data, cellSize * 2);
    const Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    const Owned<rcPolyMeshDetail, rcFreePolyMeshDetail> heights(rcAllocPolyMeshDetail());
    constexpr int heightSampling = 12; // cells; a finer one takes most of the time
    Check(rcBuildPolyMesh(&context, *outlines, DT_VERTS_PER_POLYGON, *polygons) &&
              rcBuildPolyMeshDetail(&context, *polygons, *open, cells.size * heightSampling, 2 * cellHeight, *heights),
        "nothing of it can be walked on");
    // The default filter skips polygons without any flag, so no place would be found without this.
    std::fill_n(polygons->flags, polygons->npolys, 1);

    dtNavMeshCreateParams tile{.verts = polygons->verts,
        .vertCount = polygons->nverts,
        .polys = polygons->polys,
        .polyFlags = polygons->flags,
        .polyAreas = polygons->areas,
        .polyCount = polygons->npolys,
        .nvp = polygons->nvp,
        .detailMeshes = heights->meshes,
        .detailVerts = heights->verts,
        .detailVertsCount = heights->nverts,
        .detailTris = heights->tris,
        .detailTriCount = heights->ntris,
        .walkableHeight = data.agentHeight,
        .walkableRadius = data.agentRadius,
        .walkableClimb = data.stepHeight,
        .cs = cells.size,
        .ch = cellHeight,
        .buildBvTree = true};
    rcVcopy(tile.bmin, polygons->bmin);
    rcVcopy(tile.bmax, polygons->bmax);
    unsigned char* bytes = nullptr;
    int size = 0;
    Check(dtCreateNavMeshData(&tile, &bytes, &size), "it has too many corners");
    // Owns the bytes until init has succeeded, so that a failure frees them. Afterwards the mesh
    // frees them, and keeping them here too would free them twice.
    Owned<unsigned char, dtFree> owned(bytes);
    Owned<dtNavMesh, dtFreeNavMesh> mesh(dtAllocNavMesh());
    Check(dtStatusSucceed(mesh->init(bytes, size, DT_TILE_FREE_DATA)), "no room for its polygons");
    owned.release(); // the navigation mesh owns the data now
    return mesh;
}

} // namespace

// The query points to the mesh, so both are kept together. A search writes to the query's node
// pool although it is const, so two threads can't search at once.
struct Navigation::Baked {
    Owned<dtNavMesh, dtFreeNavMesh> mesh;
    dtNavMeshQuery query;
    dtQueryFilter filter;

    /// The polygon nearest to a place, which is moved onto it; 0 when there is none so near.
    dtPolyRef Snap(Vec3& place, float within) const
    {
        // The reach goes both ways along each axis: 4 searches a box 8 wide.
        const Vec3 reach(within), wanted = place;
        dtPolyRef polygon = 0;
        query.findNearestPoly(&wanted.x, &reach.x, &filter, &polygon, &place.x);
        return polygon;
    }
};

Navigation::Navigation(Scene&) {}
Navigation::~Navigation() = default;
// Dropping `awaited` also tells a bake that is still running that its result is no longer wanted.
void Navigation::Clear()
{
    baked.reset();
    awaited.reset();
}

// Uses no state of the navigation, so it can run on another thread.
std::unique_ptr<Navigation::Baked> Navigation::Make(const NavMeshData& data)
{
    auto made = std::make_unique<Baked>();
    const bool good = Guard(data.path, [&] {
        Check(data.mesh && !data.mesh->corners.empty() && data.mesh->Fault().empty(), "it has no sound mesh");
        made->mesh = Bake(data, CellSizeFor(data));
        Check(dtStatusSucceed(made->query.init(made->mesh.get(), mostPolygons)), "no room for a search");
    });
    return good ? std::move(made) : nullptr;
}

bool Navigation::Use(const NavMeshData& data)
{
    Clear();
    baked = Make(data);
    return baked != nullptr;
}

void Navigation::UseLater(std::shared_ptr<const NavMeshData> data, std::function<void()> done)
{
    Clear();
    if (data->mesh) data->mesh->Bounds(); // the mesh keeps its bounds from now on, so the other thread only reads it
    // Its value doesn't matter. This is the one owner, so clearing, another bake or the end of the
    // navigation expires the weak pointer, and the posted function then leaves `this` alone but
    // still calls `done`.
    awaited = std::make_shared<bool>();
    RunInBackground([this, data = std::move(data), done = std::move(done), wanted = std::weak_ptr(awaited)]() mutable {
        const auto made = std::make_shared<std::unique_ptr<Baked>>(Make(*data));
        // The data go back as well: if nobody else uses them any more, they must be destroyed on the main thread.
        PostToMain([this, made, data = std::move(data), done = std::move(done), wanted] {
            if (!wanted.expired()) baked = std::move(*made);
            done();
        });
    });
}

std::optional<Vec3> Navigation::Nearest(Vec3 place) const
{
    constexpr float fewSteps = 4;
    return baked && baked->Snap(place, fewSteps) ? std::optional(place) : std::nullopt;
}

std::vector<Vec3> Navigation::FindWay(Vec3 from, Vec3 to) const
{
    Route route;
    return FindWay(from, to, route);
}

std::vector<Vec3> Navigation::FindWay(Vec3 from, Vec3 to, Route& route) const
{
    constexpr float near = 4, far = 200;
    const dtPolyRef start = baked ? baked->Snap(from, near) : 0;
    if (!start) return {};
    auto reached = std::ranges::find(route.polygons, start);
    // Polygon numbers are valid just within their own mesh. `to` is compared as it was asked for,
    // because `goal` has been moved onto the mesh and may differ. If the route is {7, 8, 9} and
    // the walker stands on 8, the rest {8, 9} is used without a search.
    if (reached == route.polygons.end() || route.to != to || route.mesh.lock() != baked) {
        route = {.mesh = baked, .to = to, .goal = to};
        dtPolyRef last = baked->Snap(route.goal, near);
        if (!last) last = baked->Snap(route.goal, far);
        if (!last) return {};
        const auto found = std::make_unique_for_overwrite<dtPolyRef[]>(mostPolygons);
        int count = 0;
        // An unreachable goal yields the way to the polygon nearest to it; a failure leaves the
        // count at 0.
        baked->query.findPath(start, last, &from.x, &route.goal.x, &baked->filter, found.get(), &count, mostPolygons);
        route.polygons.assign(found.get(), found.get() + count);
        reached = route.polygons.begin();
    }
    int count = static_cast<int>(route.polygons.end() - reached);
    if (count == 0) return {};
    std::vector<Vec3> corners(count + 2);
    baked->query.findStraightPath(&from.x, &route.goal.x, &*reached, count, &corners[0].x, nullptr, nullptr, &count,
        static_cast<int>(corners.size()));
    corners.resize(count);
    return corners;
}

// Way compares positions, so the reset makes it plan again for an object that hasn't moved.
void NavAgent::SetDestination(Vec3 place)
{
    destination = place;
    plannedFrom.reset();
}

// Plans again when the object has moved or there is no path yet, so an agent that waits for a mesh
// finds it by itself. With a path in hand, a replaced mesh is noticed at the next move.
const std::vector<Vec3>& NavAgent::Way() const
{
    const Vec3 place = transform.Position();
    if (!destination)
        way.clear();
    else if (plannedFrom != place || way.empty())
        way = NavigationOf(object.GetScene()).FindWay(place, *destination, route);
    plannedFrom = place;
    return way;
}

Vec3 NavAgent::NextCorner() const
{
    const Vec3 place = transform.Position();
    if (stopped || Way().empty()) return place;
    // A corner at which the walker stands already gives no direction.
    const auto next =
        std::find_if(way.begin() + 1, way.end(), [&](Vec3 corner) { return HorizontalDistance(corner, place) > 0.1f; });
    return next == way.end() ? way.back() : *next;
}

// Measures up to the path's end, which for an unreachable goal is the nearest place, so the result
// can approach 0 far from the destination.
float NavAgent::Remaining() const
{
    if (Way().empty()) return std::numeric_limits<float>::infinity();
    float length = 0;
    for (std::size_t i = 1; i < way.size(); ++i) length += glm::distance(way[i - 1], way[i]);
    return length;
}

void NavAgent::Warp(Vec3 place)
{
    destination.reset();
    transform.SetPosition(NavigationOf(object.GetScene()).Nearest(place).value_or(place));
}

} // namespace engine
