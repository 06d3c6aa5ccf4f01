/*
 * Registers colliders with the physics world or, for box colliders below a UI panel, with the
 * screen as touch areas, and builds their Bullet shapes. Enabling picks one of the two and
 * disabling undoes that same choice; a change of size repeats both for solids, as does a move in
 * the object tree that changes the choice. Shapes are built from the current world scale, with a
 * least thickness. Mesh shapes share a triangle tree, which lives as long as a shape uses it.
 */
#include "engine/physics/bullet.h"

#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"
#include "engine/world/renderer.h"

#include <algorithm>

namespace engine {
namespace {

constexpr float thinnest = 1e-3f;

template <class T, class... A> std::unique_ptr<Collider::Shape> Solid(A... sizes)
{
    return std::make_unique<Collider::Shape>(nullptr, std::make_unique<T>(sizes...));
}

std::shared_ptr<TriangleTree> TreeOf(const std::shared_ptr<const Mesh>& mesh)
{
    // The weak entries let colliders of one mesh share a tree without keeping it alive. A new mesh
    // version gets a new tree, while shapes made earlier keep theirs.
    static auto& trees = *new std::map<const Mesh*, std::weak_ptr<TriangleTree>>;
    if (auto known = trees[mesh.get()].lock(); known && known->version == mesh->Version()) return known;
    std::erase_if(trees, [](const auto& entry) { return entry.second.expired(); });
    if (const std::string_view fault = mesh->Fault(); !fault.empty())
        throw Error(ErrorKind::OutOfRange, mesh->path + ": " + std::string(fault));
    auto tree = std::make_shared<TriangleTree>();
    tree->mesh = mesh;
    tree->version = mesh->Version();
    const auto point = [&](std::size_t corner) { return ToBullet(mesh->points[mesh->corners[corner]]); };
    // Corners left over after the last whole triangle are skipped: 8 corners give 2 triangles.
    for (std::size_t i = 0; i + 2 < mesh->corners.size(); i += 3)
        tree->triangles.addTriangle(point(i), point(i + 1), point(i + 2));
    // A compressed tree has room for triangle numbers of 21 bits; beyond that it would read outside of the mesh.
    const bool compressed = tree->triangles.getNumTriangles() <= 1 << 21;
    tree->shape = std::make_unique<btBvhTriangleMeshShape>(&tree->triangles, compressed);
    trees[mesh.get()] = tree;
    return tree;
}

} // namespace

void Collider::OnEnable()
{
    // Remembered because OnDisable must undo the registration made here, even if TakesTouches
    // would answer differently by then.
    touchArea = TakesTouches();
    if (touchArea)
        ScreenOf(*this).AddTouchArea(static_cast<BoxCollider&>(*this));
    else
        PhysicsOf(object.GetScene()).Add(*this);
}
void Collider::OnDisable()
{
    if (touchArea)
        ScreenOf(*this).RemoveTouchArea(static_cast<BoxCollider&>(*this));
    else
        PhysicsOf(object.GetScene()).Remove(*this);
}

void Collider::OnTreeChange()
{
    if (touchArea == TakesTouches()) return;
    OnDisable();
    OnEnable();
}

bool Collider::TakesTouches() const { return dynamic_cast<const BoxCollider*>(this) && object.Above<UIPanel>(); }

void Collider::Changed()
{
    if (!ActiveAndEnabled() || touchArea) return;
    OnDisable();
    OnEnable();
}

BoundingBox Collider::Bounds() const
{
    if (!body) return {transform.WorldPoint(center), transform.WorldPoint(center)};
    // Moves are only listed until Follow applies them, so without this the box could be that of an
    // earlier place.
    PhysicsOf(object.GetScene()).world->Follow();
    btVector3 low, high;
    body->object.getCollisionShape()->getAabb(body->object.getWorldTransform(), low, high);
    return {FromBullet(low), FromBullet(high)};
}

std::unique_ptr<Collider::Shape> BoxCollider::MakeShape() const
{
    return Solid<btBoxShape>(ToBullet(glm::max(glm::abs(Vec3(size) * transform.WorldScale()) * 0.5f, thinnest)));
}

std::unique_ptr<Collider::Shape> SphereCollider::MakeShape() const
{
    const Vec3 scale = glm::abs(transform.WorldScale());
    return Solid<btSphereShape>(std::max(radius * std::max({scale.x, scale.y, scale.z}), thinnest));
}

CapsuleSize CapsuleSize::Scaled(float radius, float height, int axis, Vec3 scale)
{
    scale = glm::abs(scale);
    // For axis 1 the remainders pick z and x for the radius: radius 0.5 and height 2 at scale (2,
    // 3, 1) give radius 1 and height 6.
    return {std::max(radius * std::max(scale[(axis + 1) % 3], scale[(axis + 2) % 3]), thinnest), height * scale[axis]};
}

std::unique_ptr<Collider::Shape> CapsuleCollider::MakeShape() const
{
    const auto size = CapsuleSize::Scaled(radius, height, std::clamp<int>(axis, 0, 2), transform.WorldScale());
    if (axis <= 0) return Solid<btCapsuleShapeX>(size.radius, size.Middle());
    if (axis >= 2) return Solid<btCapsuleShapeZ>(size.radius, size.Middle());
    return Solid<btCapsuleShape>(size.radius, size.Middle());
}

void MeshCollider::OnCreate()
{
    const auto* renderer = object.Get<MeshRenderer>();
    if (!mesh && renderer) mesh = renderer->mesh;
}

std::unique_ptr<Collider::Shape> MeshCollider::MakeShape() const
{
    // Without a shape, Physics::Add makes no body and Bounds shrinks to a point.
    if (!mesh || mesh->corners.size() < 3) return nullptr;
    Vec3 scale = transform.WorldScale();
    // The sign is kept so that a mirrored mesh stays mirrored: -2 stays -2, while 0 becomes 0.001.
    for (int i = 0; i < 3; ++i) scale[i] = std::copysign(std::max(std::fabs(scale[i]), thinnest), scale[i]);
    const auto tree = TreeOf(mesh);
    // Without a scale, a ray searches the mesh's tree; the library's wrapper for scaled meshes tests every triangle in
    // the ray's box.
    if (Near(scale, Vec3(1)))
        return std::make_unique<Shape>(tree, std::shared_ptr<btCollisionShape>(tree, tree->shape.get()));
    return std::make_unique<Shape>(
        tree, std::make_unique<btScaledBvhTriangleMeshShape>(tree->shape.get(), ToBullet(scale)));
}

} // namespace engine
