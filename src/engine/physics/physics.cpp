#include "engine/physics/bullet.h"

#include "engine/log.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"

#include <algorithm>
#include <cstring>

namespace engine {
namespace {

Collider& ColliderOf(const btCollisionObject& object) { return *static_cast<ColliderBody*>(object.getUserPointer())->collider; }

bool Wanted(const btBroadphaseProxy* proxy, LayerMask layers, bool contactOnlyToo)
{
    const Collider& collider = ColliderOf(*static_cast<btCollisionObject*>(proxy->m_clientObject));
    return (layers >> (collider.object.layer & 31) & 1u) && (contactOnlyToo || !collider.contactOnly);
}

struct RayHits : btCollisionWorld::RayResultCallback {
    RayHits(Vec3 from, Vec3 way, LayerMask layers) : from(from), way(way), layers(layers) {}
    bool needsCollision(btBroadphaseProxy* proxy) const override { return Wanted(proxy, layers, false); }
    btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool inWorld) override
    {
        const btVector3 normal = inWorld ? result.m_hitNormalLocal
                                         : result.m_collisionObject->getWorldTransform().getBasis() * result.m_hitNormalLocal;
        const float part = result.m_hitFraction;
        hits.push_back({from + way * part, FromBullet(normal), part * glm::length(way), &ColliderOf(*result.m_collisionObject),
            result.m_localShapeInfo ? result.m_localShapeInfo->m_triangleIndex : -1});
        return 1; // go on: all hits are wanted
    }
    Vec3 from, way;
    LayerMask layers;
    std::vector<Hit> hits;
};

struct SweepHits : btCollisionWorld::ConvexResultCallback {
    SweepHits(Vec3 way, LayerMask layers, const Collider* except) : way(way), layers(layers), except(except) {}
    bool needsCollision(btBroadphaseProxy* proxy) const override
    {
        return Wanted(proxy, layers, false) && &ColliderOf(*static_cast<btCollisionObject*>(proxy->m_clientObject)) != except;
    }
    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool inWorld) override
    {
        const Vec3 normal = FromBullet(inWorld ? result.m_hitNormalLocal
                                               : result.m_hitCollisionObject->getWorldTransform().getBasis() * result.m_hitNormalLocal);
        // What is left behind, or only brushed along, does not stop anybody.
        if (glm::dot(normal, way) < -1e-5f * glm::length(way))
            hits.push_back({FromBullet(result.m_hitPointLocal), normal, result.m_hitFraction * glm::length(way),
                &ColliderOf(*result.m_hitCollisionObject), result.m_localShapeInfo ? result.m_localShapeInfo->m_triangleIndex : -1});
        return 1;
    }
    Vec3 way;
    LayerMask layers;
    const Collider* except;
    std::vector<Hit> hits;
};

struct Touched : btCollisionWorld::ContactResultCallback {
    Touched(const btCollisionObject& probe, LayerMask layers, bool contactOnlyToo)
        : probe(probe), layers(layers), contactOnlyToo(contactOnlyToo)
    {
    }
    bool needsCollision(btBroadphaseProxy* proxy) const override
    {
        return proxy->m_clientObject != &probe && Wanted(proxy, layers, contactOnlyToo);
    }
    btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int, const btCollisionObjectWrapper* b, int,
        int) override
    {
        const btCollisionObject* other = a->getCollisionObject() == &probe ? b->getCollisionObject() : a->getCollisionObject();
        Collider* collider = &ColliderOf(*other);
        if (point.getDistance() <= 0 && std::ranges::find(found, collider) == found.end()) found.push_back(collider);
        return 0;
    }
    const btCollisionObject& probe;
    LayerMask layers;
    bool contactOnlyToo;
    std::vector<Collider*> found;
};

std::optional<Hit> Nearest(std::vector<Hit> hits)
{
    const auto nearest = std::ranges::min_element(hits, {}, &Hit::distance);
    return nearest == hits.end() ? std::nullopt : std::optional(*nearest);
}

std::vector<Hit> Sorted(std::vector<Hit> hits)
{
    std::ranges::stable_sort(hits, {}, &Hit::distance);
    return hits;
}

/// One hit for each collider, its nearest.
std::vector<Hit> OncePerCollider(std::vector<Hit> hits)
{
    hits = Sorted(std::move(hits));
    std::vector<Hit> once;
    for (Hit& hit : hits) {
        if (std::ranges::find(once, hit.collider, &Hit::collider) == once.end()) once.push_back(std::move(hit));
    }
    return once;
}

Vec3 Way(Vec3 direction, float length)
{
    const float size = glm::length(direction);
    return size > 0 ? direction * (std::min(length, endless) / size) : Vec3(0);
}

} // namespace

void Physics::World::Place(ColliderBody& body)
{
    Transform& transform = body.collider->transform;
    const Mat4& place = transform.ToWorld();
    if (std::memcmp(&place, &body.place, sizeof place) == 0) return;
    body.place = place;
    body.object.setWorldTransform(btTransform(ToBullet(transform.Rotation()), ToBullet(transform.WorldPoint(body.collider->center))));
    const Vec3 scale = glm::max(glm::abs(transform.WorldScale()), Vec3(1e-4f));
    const btVector3 scaling = ToBullet(scale);
    if ((body.object.getCollisionShape()->getLocalScaling() - scaling).length2() > 1e-10f)
        body.object.getCollisionShape()->setLocalScaling(scaling);
    bullet.updateSingleAabb(&body.object);
}

void Physics::World::Follow()
{
    for (const auto& body : bodies) Place(*body);
}

std::vector<Hit> Physics::World::Sweep(const btConvexShape& shape, Quat turn, Vec3 from, Vec3 direction, float length,
    LayerMask layers, const Collider* except)
{
    const Vec3 way = Way(direction, length);
    if (glm::dot(way, way) == 0) return {};
    Follow();
    SweepHits hits(way, layers, except);
    bullet.convexSweepTest(&shape, btTransform(ToBullet(turn), ToBullet(from)), btTransform(ToBullet(turn), ToBullet(from + way)), hits);
    return std::move(hits.hits);
}

Physics::Physics(Scene& scene) : world(std::make_unique<World>())
{
    scene.AddStep(FrameStep::Contacts, [this] { FindContacts(); });
}

Physics::~Physics()
{
    for (const auto& body : world->bodies) world->bullet.removeCollisionObject(&body->object);
}

void Physics::Add(Collider& collider)
{
    auto shape = collider.MakeShape();
    if (!shape || !shape->shape) return;
    auto body = std::make_shared<ColliderBody>();
    body->collider = &collider;
    body->shape = std::move(shape);
    body->object.setCollisionShape(body->shape->shape.get());
    body->object.setUserPointer(body.get());
    world->bullet.addCollisionObject(&body->object);
    world->Place(*body);
    world->bodies.push_back(body);
    collider.body = std::move(body);
}

void Physics::Remove(Collider& collider)
{
    if (!collider.body) return;
    world->bullet.removeCollisionObject(&collider.body->object);
    std::erase(world->bodies, collider.body);
    collider.body.reset();
}

std::vector<Hit> Physics::Rays(Vec3 from, Vec3 direction, float length, LayerMask layers) const
{
    const Vec3 way = Way(direction, length);
    if (glm::dot(way, way) == 0) return {};
    world->Follow();
    RayHits hits(from, way, layers);
    world->bullet.rayTest(ToBullet(from), ToBullet(from + way), hits);
    return Sorted(std::move(hits.hits));
}

std::optional<Hit> Physics::Ray(Vec3 from, Vec3 direction, float length, LayerMask layers) const
{
    return Nearest(Rays(from, direction, length, layers));
}

std::optional<Hit> Physics::Line(Vec3 from, Vec3 to, LayerMask layers) const
{
    return Ray(from, to - from, glm::distance(from, to), layers);
}

std::vector<Hit> Physics::Spheres(Vec3 from, float radius, Vec3 direction, float length, LayerMask layers) const
{
    return OncePerCollider(world->Sweep(btSphereShape(radius), noTurn, from, direction, length, layers));
}

std::optional<Hit> Physics::Sphere(Vec3 from, float radius, Vec3 direction, float length, LayerMask layers) const
{
    return Nearest(world->Sweep(btSphereShape(radius), noTurn, from, direction, length, layers));
}

std::optional<Hit> Physics::Box(Vec3 centre, Vec3 half, Quat turn, Vec3 direction, float length, LayerMask layers) const
{
    return Nearest(world->Sweep(btBoxShape(ToBullet(half)), turn, centre, direction, length, layers));
}

std::vector<Ref<Collider>> Physics::Within(Vec3 centre, float radius, LayerMask layers, bool contactOnlyToo) const
{
    world->Follow();
    btSphereShape ball(radius);
    btCollisionObject probe;
    probe.setCollisionShape(&ball);
    probe.setWorldTransform(btTransform(btQuaternion::getIdentity(), ToBullet(centre)));
    Touched touched(probe, layers, contactOnlyToo);
    world->bullet.contactTest(&probe, touched);
    return {touched.found.begin(), touched.found.end()};
}

void Physics::FindContacts()
{
    std::vector<std::pair<Ref<Collider>, Ref<Collider>>> now;
    const bool any = std::ranges::any_of(world->bodies, [](const auto& body) { return bool(body->collider->contactOnly); });
    if (!any && world->contacts.empty()) return;
    world->Follow();
    for (const auto& body : world->bodies) {
        if (!body->collider->contactOnly) continue;
        Touched touched(body->object, allLayers, true);
        world->bullet.contactTest(&body->object, touched);
        for (Collider* other : touched.found) {
            const std::pair<Ref<Collider>, Ref<Collider>> pair{body->collider, other};
            const std::pair<Ref<Collider>, Ref<Collider>> turned{other, body->collider};
            if (std::ranges::find(now, turned) == now.end()) now.push_back(pair);
        }
    }
    const auto before = std::exchange(world->contacts, now);
    const auto tell = [](const auto& pair, void (Component::*notice)(Collider&)) {
        for (const auto& [self, other] : {pair, std::pair(pair.second, pair.first)}) {
            if (!self || !other) continue;
            const std::vector<Component*>& components = self->object.Components();
            for (std::size_t i = 0; i < components.size() && self && other; ++i) {
                if (components[i]->ActiveAndEnabled()) Guard("contact", [&, &other = other] { (components[i]->*notice)(*other); });
            }
        }
    };
    for (const auto& pair : before) {
        if (std::ranges::find(now, pair) == now.end()) tell(pair, &Component::OnContactExit);
    }
    for (const auto& pair : now)
        tell(pair, std::ranges::find(before, pair) == before.end() ? &Component::OnContactEnter : &Component::OnContactStay);
}

void Collider::OnEnable()
{
    touchArea = TakesTouches();
    if (touchArea)
        ScreenOf(*this).AddTouchArea(static_cast<BoxCollider&>(*this));
    else
        PhysicsOf(object.GetScene()).Add(*this);
}
void Collider::OnDisable()
{
    if (touchArea) ScreenOf(*this).RemoveTouchArea(static_cast<BoxCollider&>(*this));
    else PhysicsOf(object.GetScene()).Remove(*this);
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

std::pair<Vec3, Vec3> Collider::Bounds() const
{
    if (!body) return {transform.WorldPoint(center), transform.WorldPoint(center)};
    PhysicsOf(object.GetScene()).world->Place(*body);
    btVector3 low, high;
    body->object.getCollisionShape()->getAabb(body->object.getWorldTransform(), low, high);
    return {FromBullet(low), FromBullet(high)};
}

std::unique_ptr<Collider::Shape> BoxCollider::MakeShape() const
{
    auto shape = std::make_unique<Shape>();
    shape->shape = std::make_unique<btBoxShape>(ToBullet(glm::max(glm::abs(Vec3(size)) * 0.5f, Vec3(1e-3f))));
    return shape;
}

std::unique_ptr<Collider::Shape> SphereCollider::MakeShape() const
{
    auto shape = std::make_unique<Shape>();
    shape->shape = std::make_unique<btSphereShape>(radius);
    return shape;
}

std::unique_ptr<Collider::Shape> CapsuleCollider::MakeShape() const
{
    auto shape = std::make_unique<Shape>();
    shape->shape = std::make_unique<btCapsuleShape>(radius, std::max(0.0f, height - 2 * radius));
    return shape;
}

std::unique_ptr<Collider::Shape> MeshCollider::MakeShape() const
{
    if (!mesh || mesh->corners.size() < 3) return nullptr;
    auto shape = std::make_unique<Shape>();
    shape->mesh = std::make_unique<btTriangleMesh>();
    const auto point = [&](std::size_t corner) {
        const std::uint32_t index = mesh->corners[corner];
        if (index >= mesh->points.size()) throw Error(ErrorKind::OutOfRange, mesh->path + ": a triangle names no point");
        return ToBullet(mesh->points[index]);
    };
    for (std::size_t i = 0; i + 2 < mesh->corners.size(); i += 3) shape->mesh->addTriangle(point(i), point(i + 1), point(i + 2));
    shape->shape = std::make_unique<btBvhTriangleMeshShape>(shape->mesh.get(), true);
    return shape;
}

} // namespace engine
