#pragma once
#include "engine/component.h"
#include "engine/graphics/mesh.h"
#include "engine/scene.h"

#include <optional>

namespace engine {

using LayerMask = std::uint32_t;
constexpr LayerMask allLayers = ~0u;

/// A solid shape in the scene. A contact-only one raises contacts and is not hit by casts. A box collider below a panel
/// of the interface is no solid: it takes touches.
class Collider : public Component {
public:
    Field<Vec3> center{"center", Vec3(0)};
    Field<bool> contactOnly{"contactOnly"};
    /// The box around the collider, in world coordinates.
    BoundingBox Bounds() const;
    void OnEnable() override;
    void OnDisable() override;
    void OnTreeChange() override;

    struct Shape; // defined by the code that uses the physics library
    virtual std::unique_ptr<Shape> MakeShape() const = 0;
    /// Call this after a change of size, to make the shape anew.
    void Changed();

private:
    friend class Physics;
    bool TakesTouches() const;
    std::shared_ptr<struct ColliderBody> body; // set while the collider is enabled
    bool touchArea = false;
};

class BoxCollider : public Collider {
public:
    Field<Vec3> size{"size", Vec3(1)};
    std::unique_ptr<Shape> MakeShape() const override;
};
class SphereCollider : public Collider {
public:
    Field<float> radius{"radius", 0.5f};
    std::unique_ptr<Shape> MakeShape() const override;
};
/// Round bodies stay round: their radius follows the largest scale across them.
class CapsuleCollider : public Collider {
public:
    Field<float> radius{"radius", 0.5f};
    Field<float> height{"height", 2}; // from end to end
    Field<int> axis{"axis", 1};       // the axis along which the capsule lies: 0 x, 1 y, 2 z
    std::unique_ptr<Shape> MakeShape() const override;
};
class MeshCollider : public Collider {
public:
    Field<std::shared_ptr<Mesh>> mesh{"mesh"}; // none: the mesh of the object's MeshRenderer
    void OnCreate() override;
    std::unique_ptr<Shape> MakeShape() const override;
};

struct Hit {
    Vec3 point{0}, normal{0};
    float distance = 0;
    Ref<Collider> collider;
    int triangle = -1; // index of the triangle that was hit, if the collider is a mesh
};

constexpr float endless = 1e6f;

/// Finds colliders, each where its transform is now. A cast ignores the colliders in which or on which it starts. The
/// triangles of a mesh are hit from both sides.
class Physics : public SceneService {
public:
    explicit Physics(Scene& scene);
    ~Physics() override;

    std::optional<Hit> Ray(Vec3 from, Vec3 direction, float length = endless, LayerMask layers = allLayers) const;
    std::optional<Hit> Line(Vec3 from, Vec3 to, LayerMask layers = allLayers) const;
    std::vector<Hit> Rays(
        Vec3 from, Vec3 direction, float length = endless, LayerMask layers = allLayers) const; // nearest first
    std::optional<Hit> Sphere(
        Vec3 from, float radius, Vec3 direction, float length, LayerMask layers = allLayers) const;
    std::vector<Hit> Spheres(Vec3 from, float radius, Vec3 direction, float length, LayerMask layers = allLayers) const;
    std::optional<Hit> Box(
        Vec3 centre, Vec3 half, Quat turn, Vec3 direction, float length, LayerMask layers = allLayers) const;
    /// The first hit straight down from `above` over a place to `below` under it. A mesh that looks down, such as the
    /// ceiling of a cave, is no ground: it isn't seen from above either.
    std::optional<Hit> Ground(Vec3 place, LayerMask layers, float above, float below = endless) const;
    /// Colliders that touch the ball; contact-only ones too when asked.
    std::vector<Ref<Collider>> Within(
        Vec3 centre, float radius, LayerMask layers = allLayers, bool contactOnlyToo = false) const;

private:
    friend class Collider;
    friend class Mover;
    void Add(Collider& collider);
    void Remove(Collider& collider);
    void FindContacts();
    struct World;
    std::unique_ptr<World> world;
};

inline Physics& PhysicsOf(Scene& scene) { return scene.Service<Physics>(); }

} // namespace engine
