/*
 * Answers rays, sweeps and overlap tests through a Bullet collision world, and tells components
 * when colliders begin, continue and end contact. Add gives a collider a body that listens to its
 * transform; moved bodies are only listed, and Follow brings them up to date before a query
 * reaches Bullet. The query structs filter bodies and pass what they find to Hits or to a
 * callback. Once per Contacts step, FindContacts compares the pairs in which something changed,
 * stores the new list and then sends the notices.
 */
#include "engine/physics/bullet.h"

#include "engine/log.h"

#include <algorithm>

namespace engine {
namespace {

// Works only for objects that Add has given a user pointer. The temporary probe of Overlaps has
// none, so it must not be passed here.
Collider& ColliderOf(const btCollisionObject& object)
{
    return static_cast<ColliderBody*>(object.getUserPointer())->collider;
}

/// Keeps the nearest hit of a ray or a sweep, or all of them.
class Hits {
public:
    Hits(Vec3 way, std::vector<Hit>* all) : length(glm::length(way)), all(all) {}
    /// Returns the fraction of the ray's length up to which further hits are wanted.
    float Add(const btCollisionObject& object, float share, Vec3 point, Vec3 normal,
        const btCollisionWorld::LocalShapeInfo* part)
    {
        // The first hit counts whatever its distance, since nearest.distance starts at 0. A share
        // of 0.25 on a way of length 10 is a distance of 2.5.
        if (!collider || share * length < nearest.distance) {
            collider = &ColliderOf(object);
            nearest = {point, normal, share * length, {}, part ? part->m_triangleIndex : -1};
        }
        if (all)
            all->push_back({point, normal, share * length, &ColliderOf(object), part ? part->m_triangleIndex : -1});
        // Returning 1 keeps Bullet reporting farther hits when all are wanted. Otherwise the
        // search shrinks to the nearest hit so far, such as 0.25 for 2.5 of 10. The length isn't
        // zero here, because Leads turns empty ways away.
        return all ? 1 : nearest.distance / length;
    }
    std::optional<Hit> Nearest()
    {
        // Bullet reports hits in the order of its search, not by distance, so the caller's list is
        // sorted only now, when it is complete.
        if (all) std::ranges::stable_sort(*all, {}, &Hit::distance);
        nearest.collider = collider;
        // Moves the hit out, so this can be called only once per query.
        return collider ? std::optional(std::move(nearest)) : std::nullopt;
    }

private:
    const float length;
    std::vector<Hit>* const all;
    Hit nearest;
    Collider* collider = nullptr;
};

Vec3 WorldNormal(const btCollisionObject& object, const btVector3& normal, bool inWorld)
{
    // Bullet gives some normals in the object's own space; these are turned by the object's
    // rotation.
    return Normalized(FromBullet(inWorld ? normal : object.getWorldTransform().getBasis() * normal));
}

struct RayQuery : btCollisionWorld::RayResultCallback {
    RayQuery(Vec3 from, Vec3 way, ColliderFilter filter, std::vector<Hit>* all)
        : from(from), way(way), filter(filter), hits(way, all)
    {
        if (filter.frontOnly) m_flags |= btTriangleRaycastCallback::kF_FilterBackfaces;
        if (filter.exact) m_flags |= btTriangleRaycastCallback::kF_UseGjkConvexCastRaytest;
    }
    bool needsCollision(btBroadphaseProxy* proxy) const override { return filter.Takes(proxy); }
    btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool inWorld) override
    {
        const btCollisionObject& object = *result.m_collisionObject;
        // Bullet skips whatever lies beyond m_closestHitFraction, so the value from Hits decides
        // how far the search goes on. A ray result carries no point, hence the point is worked out
        // from the fraction.
        return m_closestHitFraction = hits.Add(object, result.m_hitFraction, from + way * result.m_hitFraction,
                   WorldNormal(object, result.m_hitNormalLocal, inWorld), result.m_localShapeInfo);
    }
    Vec3 from, way;
    ColliderFilter filter;
    Hits hits;
};

struct SweepQuery : btCollisionWorld::ConvexResultCallback {
    // With fromInside, a hit at fraction 0 counts, as movers need to be stopped by a wall they
    // already touch. Without it, surfaces that the shape touches at the start are ignored.
    SweepQuery(Vec3 way, ColliderFilter filter, bool fromInside, std::vector<Hit>* all)
        : direction(Normalized(way)), filter(filter), fromInside(fromInside), hits(way, all)
    {
    }
    bool needsCollision(btBroadphaseProxy* proxy) const override { return filter.Takes(proxy); }
    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool inWorld) override
    {
        const btCollisionObject& object = *result.m_hitCollisionObject;
        const Vec3 normal = WorldNormal(object, result.m_hitNormalLocal, inWorld);
        // A surface that the shape moves away from, or along, does not stop it.
        if (glm::dot(normal, direction) < -1e-5f && (fromInside || result.m_hitFraction > 0))
            m_closestHitFraction = hits.Add(
                object, result.m_hitFraction, FromBullet(result.m_hitPointLocal), normal, result.m_localShapeInfo);
        // After a refused hit this is still the old fraction, so that hit doesn't hide others
        // behind it.
        return m_closestHitFraction;
    }
    Vec3 direction;
    ColliderFilter filter;
    bool fromInside;
    Hits hits;
};

struct OverlapQuery : btCollisionWorld::ContactResultCallback {
    OverlapQuery(
        const btCollisionObject& probe, ColliderFilter filter, const std::function<void(Collider&, Vec3)>& found)
        : probe(probe), filter(filter), found(found)
    {
    }
    bool needsCollision(btBroadphaseProxy* proxy) const override { return filter.Takes(proxy); }
    btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int,
        const btCollisionObjectWrapper* b, int, int) override
    {
        // Bullet may pass the two objects in either order.
        const bool probeFirst = a->getCollisionObject() == &probe;
        // The normal points from b towards a, and the distance is negative inside. At a distance
        // of -0.1, a probe that is a must move 0.1 along the normal, and one that is b 0.1 against
        // it.
        const Vec3 wayOut =
            FromBullet(point.m_normalWorldOnB) * (probeFirst ? -point.getDistance() : point.getDistance());
        // Bullet also reports points that are near but apart; those are dropped. One collider can
        // yield several points, so the callback may run more than once for it.
        if (point.getDistance() <= 0) found(ColliderOf(*(probeFirst ? b : a)->getCollisionObject()), wayOut);
        return 0;
    }
    const btCollisionObject& probe;
    ColliderFilter filter;
    const std::function<void(Collider&, Vec3)>& found;
};

using Contact = std::pair<Ref<Collider>, Ref<Collider>>;

/// Whether the two colliders are in the list, in either order.
bool Holds(const std::vector<Contact>& contacts, const Contact& wanted)
{
    return std::ranges::any_of(contacts, [&](const Contact& contact) {
        return contact == wanted || (contact.first == wanted.second && contact.second == wanted.first);
    });
}

// One sum tests all three parts: an infinite part or a NaN spoils it, and opposite infinities add
// up to NaN.
bool IsFinite(Vec3 vector) { return std::isfinite(vector.x + vector.y + vector.z); }
bool Leads(Vec3 from, Vec3 way) { return glm::dot(way, way) > 0 && IsFinite(from + way); }

Vec3 Way(Vec3 direction, float length)
{
    const float size = glm::length(direction);
    // The direction needs no unit length: (0, 0, 2) with length 5 becomes (0, 0, 5). A negative
    // length becomes 0 and an infinite one becomes endless. A zero direction gives a zero way, for
    // which the casts return no hit.
    return size > 0 ? direction * (std::clamp(length, 0.0f, endless) / size) : Vec3(0);
}

btTransform PlaceOf(const Collider& collider)
{
    // The shapes carry no offset of their own, so the collider's center goes into the position of
    // the body.
    const Vec3 center = collider.transform.WorldPoint(collider.center);
    // A position that is infinite or not a number would damage the tree for all other colliders.
    if (!IsFinite(center)) return btTransform(btQuaternion::getIdentity(), {0, -endless, 0});
    return btTransform(ToBullet(collider.transform.Rotation()), ToBullet(center));
}

} // namespace

bool ColliderFilter::Takes(const btBroadphaseProxy* proxy) const
{
    const auto& body =
        *static_cast<ColliderBody*>(static_cast<btCollisionObject*>(proxy->m_clientObject)->getUserPointer());
    const Collider& collider = body.collider;
    // A mover passes itself as the exception so that its own capsule doesn't block it.
    // FindContacts uses changedOnly to skip pairs in which neither side changed.
    return layers & Bit(collider.object.layer) && (contactOnlyToo || !collider.contactOnly) && &collider != except &&
           (!changedOnly || body.changed);
}

// Puts off the search for overlapping pairs, which the broadphase would otherwise run whenever a
// box is set. The queries here search its trees directly and need no pairs.
Physics::World::World() { broadphase.m_deferedcollide = true; }

void Physics::World::Follow()
{
    while (!moved.empty()) {
        ColliderBody& body = *moved.back();
        moved.pop_back();
        // Cleared so that the next move can list the body again. The changed flag below stays set
        // until FindContacts has used it.
        body.listedAsMoved = false;
        body.changed = true;
        body.object.setWorldTransform(PlaceOf(body.collider));
        if (const Vec3 scale = body.collider.transform.WorldScale(); !Near(scale, body.scale)) {
            body.scale = scale;
            // If no shape can be made any more, the body keeps its old one, because a Bullet
            // object needs a shape. Bullet is given the pointer again below, since replacing the
            // shape frees the old one.
            if (auto shape = body.collider.MakeShape()) body.shape = std::move(shape);
            body.object.setCollisionShape(body.shape->shape.get());
        }
        btVector3 low, high;
        body.shape->shape->getAabb(body.object.getWorldTransform(), low, high);
        // Queries find bodies through the boxes in this tree; with an old box, a body would be
        // missed at its new place.
        broadphase.setAabb(body.object.getBroadphaseHandle(), low, high, &dispatcher);
    }
}

std::optional<Hit> Physics::World::Cast(Vec3 from, Vec3 way, ColliderFilter filter, std::vector<Hit>* all)
{
    if (!Leads(from, way)) return std::nullopt;
    Follow();
    RayQuery query(from, way, filter, all);
    bullet.rayTest(ToBullet(from), ToBullet(from + way), query);
    return query.hits.Nearest();
}

std::optional<Hit> Physics::World::Sweep(const btConvexShape& shape, Quat turn, Vec3 from, Vec3 way,
    ColliderFilter filter, bool fromInside, std::vector<Hit>* all)
{
    if (!Leads(from, way)) return std::nullopt;
    Follow();
    SweepQuery query(way, filter, fromInside, all);
    // Start and end have the same rotation, so the shape moves without turning.
    bullet.convexSweepTest(
        &shape, btTransform(ToBullet(turn), ToBullet(from)), btTransform(ToBullet(turn), ToBullet(from + way)), query);
    return query.hits.Nearest();
}

void Physics::World::Overlaps(btCollisionShape& shape, const btTransform& place, ColliderFilter filter,
    const std::function<void(Collider&, Vec3)>& found)
{
    Follow();
    // The probe is never added to the world; it lives for this one test, and OverlapQuery
    // recognizes it by its address.
    btCollisionObject probe;
    probe.setCollisionShape(&shape);
    probe.setWorldTransform(place);
    OverlapQuery query(probe, filter, found);
    bullet.contactTest(&probe, query);
}

Physics::Physics(Scene& scene) : world(std::make_unique<World>())
{
    scene.AddStep(FrameStep::Contacts, [this] { FindContacts(); });
}

// Colliders own their bodies and may outlive this service, so each body is taken out while the
// world still exists. A later Remove for such a collider finds no body and does nothing.
Physics::~Physics()
{
    while (!world->bodies.empty()) Remove(world->bodies.back()->collider);
}

void Physics::Add(Collider& collider)
{
    auto shape = collider.MakeShape();
    // A collider without a shape, such as a mesh collider without a mesh, gets no body and can't
    // be found by queries.
    if (!shape) return;
    auto body = std::make_shared<ColliderBody>(collider, world->moved);
    body->shape = std::move(shape);
    body->scale = collider.transform.WorldScale();
    body->index = world->bodies.size();
    body->object.setCollisionShape(body->shape->shape.get());
    body->object.setUserPointer(body.get());
    body->object.setWorldTransform(PlaceOf(collider));
    // Shape and transform must be set before this, because Bullet works out the object's first box
    // from them.
    world->bullet.addCollisionObject(&body->object);
    world->bodies.push_back(body.get());
    collider.transform.AddListener(*body);
    collider.body = std::move(body);
}

void Physics::Remove(Collider& collider)
{
    // Taking the body away first makes a second Remove harmless, and this pointer keeps the body
    // alive to the end of the function.
    const auto body = std::move(collider.body);
    if (!body) return;
    collider.transform.RemoveListener(*body);
    // Follow would otherwise use a pointer to a body that is gone.
    if (body->listedAsMoved) std::erase(world->moved, body.get());
    world->bullet.removeCollisionObject(&body->object);
    // The last body fills the gap, so removal needs no search: taking B out of A, B, C leaves A,
    // C, with C's index now 1. This changes the order of the bodies.
    world->bodies[body->index] = world->bodies.back();
    world->bodies[body->index]->index = body->index;
    world->bodies.pop_back();
}

std::vector<Hit> Physics::Rays(Vec3 from, Vec3 direction, float length, LayerMask layers) const
{
    std::vector<Hit> hits;
    world->Cast(from, Way(direction, length), {layers}, &hits);
    return hits;
}

std::optional<Hit> Physics::Ray(Vec3 from, Vec3 direction, float length, LayerMask layers) const
{
    return world->Cast(from, Way(direction, length), {layers});
}

std::optional<Hit> Physics::Line(Vec3 from, Vec3 to, LayerMask layers) const
{
    return world->Cast(from, to - from, {.layers = layers, .exact = true});
}

std::optional<Hit> Physics::Ground(Vec3 place, LayerMask layers, float above, float below) const
{
    // With above 2 and below 10, the ray starts 2 over the place and is 12 long. With the default
    // for below, Way cuts the sum to endless.
    return world->Cast(place + upAxis * above, Way(-upAxis, above + below), {.layers = layers, .frontOnly = true});
}

std::vector<Hit> Physics::Spheres(Vec3 from, float radius, Vec3 direction, float length, LayerMask layers) const
{
    std::vector<Hit> hits, nearestOfEach;
    world->Sweep(btSphereShape(radius), noTurn, from, Way(direction, length), {layers}, false, &hits);
    for (Hit& hit : hits) {
        // The hits are sorted by distance, so the first one of each collider is its nearest.
        if (std::ranges::count(nearestOfEach, hit.collider, &Hit::collider) == 0)
            nearestOfEach.push_back(std::move(hit));
    }
    return nearestOfEach;
}

std::optional<Hit> Physics::Sphere(Vec3 from, float radius, Vec3 direction, float length, LayerMask layers) const
{
    return world->Sweep(btSphereShape(radius), noTurn, from, Way(direction, length), {layers});
}

std::optional<Hit> Physics::Box(Vec3 centre, Vec3 half, Quat turn, Vec3 direction, float length, LayerMask layers) const
{
    return world->Sweep(btBoxShape(ToBullet(half)), turn, centre, Way(direction, length), {layers});
}

std::vector<Ref<Collider>> Physics::Within(Vec3 centre, float radius, LayerMask layers, bool contactOnlyToo) const
{
    std::vector<Ref<Collider>> found;
    btSphereShape ball(radius);
    world->Overlaps(ball, btTransform(btQuaternion::getIdentity(), ToBullet(centre)), {layers, contactOnlyToo},
        [&](Collider& collider, Vec3) {
            // A collider is reported once for each touching point, but listed once.
            if (std::ranges::count(found, &collider, &Ref<Collider>::Get) == 0) found.emplace_back(&collider);
        });
    return found;
}

void Physics::FindContacts()
{
    // Sets the changed flags of all bodies that moved, which the steps below rely on.
    world->Follow();
    for (ColliderBody* body : world->bodies) {
        const bool contactOnly = body->collider.contactOnly;
        // Switching contactOnly moves nothing, so Follow wouldn't notice it, yet it can begin or
        // end contacts.
        if (std::exchange(body->wasContactOnly, contactOnly) != contactOnly) body->changed = true;
    }
    // Between two colliders that haven't changed, a contact stays as it was. A map has many of these, so only the
    // others are compared with each other.
    const auto isNews = [](const Ref<Collider>& collider) {
        // An empty reference or a collider without a body also counts as news, so its contacts
        // leave the list and can end.
        return !collider || !collider->body || collider->body->changed;
    };
    // Contacts between unchanged colliders go to the front and stay; the rest are copied to before
    // and tested again.
    const auto firstOld = std::stable_partition(world->contacts.begin(), world->contacts.end(),
        [&](const Contact& contact) { return !isNews(contact.first) && !isNews(contact.second); });
    const std::vector<Contact> before(firstOld, world->contacts.end());
    world->contacts.erase(firstOld, world->contacts.end());
    std::vector<Contact> now;
    for (ColliderBody* body : world->bodies) {
        if (!body->collider.contactOnly) continue;
        // A changed body is tested against all others, an unchanged one only against changed ones.
        // So a contact-only area at rest still finds a collider that moves into it. Two solids
        // make no contact, as only contact-only bodies search.
        world->Overlaps(*body->shape->shape, body->object.getWorldTransform(),
            {allLayers, true, &body->collider, !body->changed}, [&now, body](Collider& other, Vec3) {
                const Contact contact{&body->collider, &other};
                // Two contact-only colliders find each other, so the pair may turn up again in
                // reverse.
                if (!Holds(now, contact)) now.push_back(contact);
            });
    }
    // Cleared only after all tests, because their filter reads the flags, and before the notices,
    // so that changes made by a component count in the next step.
    for (ColliderBody* body : world->bodies) body->changed = false;
    const std::vector<Contact> unchanged = world->contacts;
    // The list is complete before any component is told.
    world->contacts.insert(world->contacts.end(), now.begin(), now.end());
    const auto tell = [](const auto& pair, void (Component::*notice)(Collider&)) {
        for (const auto& [self, other] : {pair, std::pair(pair.second, pair.first)}) {
            // A notice may destroy either object, so both references are checked here and again
            // before each component.
            if (!self || !other) continue;
            const std::vector<Component*>& components = self->object.Components();
            // Counts by index and asks for the size each time, because a notice may add or remove
            // components.
            for (std::size_t i = 0; i < components.size() && self && other; ++i) {
                if (components[i]->ActiveAndEnabled())
                    Guard("contact", [&, &other = other] { (components[i]->*notice)(*other); });
            }
        }
    };
    // A tested pair that was not found again has ended. If one of its references is empty by now,
    // neither side is told.
    for (const auto& pair : before) {
        if (!Holds(now, pair)) tell(pair, &Component::OnContactExit);
    }
    for (const auto& pair : unchanged) tell(pair, &Component::OnContactStay);
    for (const auto& pair : now)
        tell(pair, Holds(before, pair) ? &Component::OnContactStay : &Component::OnContactEnter);
}

} // namespace engine
