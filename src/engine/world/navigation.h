#pragma once
#include "engine/graphics/mesh.h"
#include "engine/scene.h"

#include <functional>
#include <limits>

namespace engine {

/// Where one can walk, as content gives it (AssetAs<NavMeshData>): the solids of a map, and the size of the walkers.
struct NavMeshData : Asset, Record {
    Field<std::shared_ptr<Mesh>> mesh{"mesh"};
    Field<float> agentRadius{"agentRadius", 0.5f}, agentHeight{"agentHeight", 2};
    Field<float> slopeLimit{"slopeLimit", 45}, stepHeight{"stepHeight", 0.4f};
    Field<float> cellSize{"cellSize", 0.35f}; // the finest detail that is kept
};

/// Finds paths on the current navigation mesh.
class Navigation final : public SceneService {
public:
    explicit Navigation(Scene&);
    ~Navigation() override;

    /// Makes the navigation mesh, which replaces the one before. False, with a log line, when nothing of the map can be
    /// walked on.
    bool Use(const NavMeshData& data);
    /// Does the same on another thread, since a large map takes seconds, and then calls `done`. Until then there is no
    /// mesh.
    void UseLater(std::shared_ptr<const NavMeshData> data, std::function<void()> done);
    void Clear();

    /// The nearest place on the mesh, within a few steps.
    std::optional<Vec3> Nearest(Vec3 place) const;
    /// The corners of the shortest path, with both its ends. If the goal can't be reached, the path ends as near as
    /// possible. Empty without a mesh or away from it.
    std::vector<Vec3> FindWay(Vec3 from, Vec3 to) const;

    /// A walker's path: the polygons that it crosses, and its goal, moved onto the mesh.
    struct Route {
        std::weak_ptr<const void> mesh;
        Vec3 to{0}, goal{0};
        std::vector<std::uint32_t> polygons;
    };
    /// The same for a walker who keeps his route: a path is searched only when he has left it or wants to go elsewhere.
    std::vector<Vec3> FindWay(Vec3 from, Vec3 to, Route& route) const;

private:
    struct Baked;
    static std::unique_ptr<Baked> Make(const NavMeshData& data);
    std::shared_ptr<const Baked> baked;
    std::shared_ptr<const void> awaited; // stands for the mesh that another thread is making
};

inline Navigation& NavigationOf(Scene& scene) { return scene.Service<Navigation>(); }

/// Plans paths on the navigation mesh, from wherever its object is. Other components move the object along the path.
class NavAgent final : public Component {
public:
    Field<float> speed{"speed", 1};
    Field<float> stoppingDistance{"stoppingDistance"};
    bool stopped = false;

    void SetDestination(Vec3 place);
    /// The point to head for next; the agent's own position when it is stopped or has no path.
    Vec3 NextCorner() const;
    /// The length of the remaining path; infinite without a mesh or a path.
    float Remaining() const;
    /// Moves its object there, onto the mesh when that is near, and forgets the destination.
    void Warp(Vec3 place);

private:
    const std::vector<Vec3>& Way() const;

    std::optional<Vec3> destination;
    mutable std::optional<Vec3> plannedFrom;
    mutable Navigation::Route route;
    mutable std::vector<Vec3> way;
};

} // namespace engine
