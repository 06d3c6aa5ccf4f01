#pragma once
// The physics library behind Physics. Included by this folder's sources only.
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Weverything"
#include <bullet/BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <bullet/btBulletCollisionCommon.h>
#pragma clang diagnostic pop

#include "engine/physics/physics.h"

namespace engine {

inline btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline btQuaternion ToBullet(Quat q) { return {q.x, q.y, q.z, q.w}; }

/// The triangles of a mesh with their tree, shared by all colliders of that mesh.
struct TriangleTree {
    std::shared_ptr<const Mesh> mesh;
    unsigned version = 0;
    btTriangleMesh triangles;
    std::unique_ptr<btBvhTriangleMeshShape> shape;
};

/// A collider's shape in the world's units: it is made anew when its object's scale changes.
struct Collider::Shape {
    std::shared_ptr<TriangleTree> tree; // outlives the shape that reads it
    std::shared_ptr<btCollisionShape> shape;
};

/// Radius and whole height of a capsule along an axis, under a scale.
struct CapsuleSize {
    float radius, height;
    static CapsuleSize Scaled(float radius, float height, int axis, Vec3 scale);
    float Middle() const { return std::max(0.0f, height - 2 * radius); }
};

struct ColliderBody final : MoveListener {
    ColliderBody(Collider& collider, std::vector<ColliderBody*>& moved) : collider(collider), moved(moved) {}
    void OnMoved() override
    {
        if (!std::exchange(listedAsMoved, true)) moved.push_back(this);
    }

    Collider& collider;
    std::vector<ColliderBody*>& moved;
    bool listedAsMoved = false;
    bool changed = true;         // since the last search for contacts
    bool wasContactOnly = false; // in the last search for contacts
    std::size_t index = 0;       // position in the list of all bodies
    Vec3 scale{1};
    std::unique_ptr<Collider::Shape> shape;
    btCollisionObject object;
};

/// Which colliders a query takes notice of.
struct ColliderFilter {
    LayerMask layers = allLayers;
    bool contactOnlyToo = false;
    const Collider* except = nullptr;
    bool changedOnly = false;
    bool frontOnly = false; // a ray passes through the triangles of a mesh from behind
    bool exact = false;     // a ray also finds a box less than a centimetre after its start; slower
    bool Takes(const btBroadphaseProxy* proxy) const;
};

struct Physics::World {
    World();
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btNullPairCache noPairs; // nothing is simulated: the tree only serves queries
    btDbvtBroadphase broadphase{&noPairs};
    btCollisionWorld bullet{&dispatcher, &broadphase, &configuration};
    std::vector<ColliderBody*> bodies, moved;
    std::vector<std::pair<Ref<Collider>, Ref<Collider>>> contacts;

    /// Moves the library's bodies to where their transforms are now.
    void Follow();
    // Cast and Sweep return the nearest hit. With `all` they also list every hit on the way.
    std::optional<Hit> Cast(Vec3 from, Vec3 way, ColliderFilter filter, std::vector<Hit>* all = nullptr);
    /// With `fromInside`, a collider in which the sweep starts stops it at once if it moves further in; otherwise that
    /// collider is ignored.
    std::optional<Hit> Sweep(const btConvexShape& shape, Quat turn, Vec3 from, Vec3 way, ColliderFilter filter,
        bool fromInside = false, std::vector<Hit>* all = nullptr);
    /// Calls `found` for each collider that the shape reaches into, with the shortest way out of it; maybe more than
    /// once.
    void Overlaps(btCollisionShape& shape, const btTransform& place, ColliderFilter filter,
        const std::function<void(Collider&, Vec3 wayOut)>& found);
};

} // namespace engine
