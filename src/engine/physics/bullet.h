#pragma once
// The physics library behind Physics. Included by this folder's sources only.
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Weverything"
#include <bullet/btBulletCollisionCommon.h>
#pragma clang diagnostic pop

#include "engine/physics/physics.h"

namespace engine {

inline btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline btQuaternion ToBullet(Quat q) { return {q.x, q.y, q.z, q.w}; }

struct Collider::Shape {
    std::unique_ptr<btTriangleMesh> mesh; // outlives the shape that reads it
    std::unique_ptr<btCollisionShape> shape;
};

struct ColliderBody {
    Collider* collider;
    std::unique_ptr<Collider::Shape> shape;
    btCollisionObject object;
    Mat4 place{0};
};

struct Physics::World {
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btCollisionWorld bullet{&dispatcher, &broadphase, &configuration};
    std::vector<std::shared_ptr<ColliderBody>> bodies;
    std::vector<std::pair<Ref<Collider>, Ref<Collider>>> contacts;

    void Place(ColliderBody& body);
    /// Moves the library's objects to where their transforms are now.
    void Follow();
    std::vector<Hit> Sweep(const btConvexShape& shape, Quat turn, Vec3 from, Vec3 direction, float length, LayerMask layers,
        const Collider* except = nullptr);
};

} // namespace engine
