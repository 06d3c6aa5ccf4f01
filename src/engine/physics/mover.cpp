#include "engine/physics/mover.h"

#include "engine/physics/bullet.h"

#include <algorithm>
#include <glm/trigonometric.hpp>

namespace engine {

namespace {

btCapsuleShape CapsuleOf(const Mover& mover)
{
    const auto size = CapsuleSize::Scaled(mover.radius, mover.height, 1, mover.transform.WorldScale());
    return {size.radius, size.Middle()};
}

} // namespace

std::unique_ptr<Collider::Shape> Mover::MakeShape() const
{
    return std::make_unique<Shape>(nullptr, std::make_unique<btCapsuleShape>(CapsuleOf(*this)));
}

/// Moves a place out of the walls and the ground in which the mover has been put. Other movers don't push it out.
Vec3 Mover::PushedOut(Vec3 place) const
{
    btCapsuleShape capsule = CapsuleOf(*this);
    for (int i = 0; i < 4; ++i) {
        Vec3 longest(0);
        PhysicsOf(object.GetScene())
            .world->Overlaps(capsule, btTransform(btQuaternion::getIdentity(), ToBullet(place)),
                {solidLayers | alsoSolid, false, this}, [&longest](Collider& other, Vec3 wayOut) {
                    if (glm::length(wayOut) > glm::length(longest) && !dynamic_cast<Mover*>(&other)) longest = wayOut;
                });
        if (glm::length(longest) < 1e-4f) break;
        place += longest + Normalized(longest) * float(skin);
    }
    return place;
}

bool Mover::Walkable(Vec3 normal) const { return normal.y >= std::cos(glm::radians(float(slopeLimit))); }

std::optional<Hit> Mover::Sweep(Vec3 from, Vec3 way) const
{
    const float length = glm::length(way);
    if (length < 1e-6f) return std::nullopt;
    return PhysicsOf(object.GetScene())
        .world->Sweep(
            CapsuleOf(*this), noTurn, from, way * (1 + skin / length), {solidLayers | alsoSolid, false, this}, true);
}

Vec3 Mover::Slide(Vec3 from, Vec3 way, bool& touchedGround) const
{
    const Vec3 wanted = way;
    for (int i = 0; i < 4 && glm::length(way) > 1e-5f; ++i) {
        const auto hit = Sweep(from, way);
        if (!hit) return from + way;
        const float length = glm::length(way);
        const float free = std::clamp(hit->distance - skin, 0.0f, length);
        from += way * (free / length);
        way *= 1 - free / length;
        Vec3 wall = hit->normal;
        if (Walkable(wall)) {
            touchedGround = true;
        } else if (wanted.y <= 0 && wall.y > 0 && (way.x != 0 || way.z != 0)) {
            // A slope too steep to walk up stops the mover like an upright wall.
            wall = Vec3(wall.x, 0, wall.z);
            if (glm::length(wall) < 1e-4f) break;
            wall = glm::normalize(wall);
        }
        way -= wall * glm::dot(way, wall);
        if (glm::dot(way, wanted) <= 0 && wanted.y == 0) break; // never slide backwards out of a corner
    }
    return from;
}

void Mover::StepDown(float depth)
{
    const Vec3 place = transform.WorldPoint(center);
    const auto below = Sweep(place, {0, -depth, 0});
    if (!below || !Walkable(below->normal)) return;
    const Vec3 down(0, -std::max(0.0f, below->distance - skin), 0);
    transform.SetPosition(transform.Position() + down);
    lastEnd = place + down;
    grounded = true;
}

void Mover::Move(Vec3 displacement)
{
    if (glm::length(displacement) < minMoveDistance) return;
    const Vec3 before = transform.WorldPoint(center), start = Near(before, lastEnd, 1e-3f) ? before : PushedOut(before);
    const Vec3 across(displacement.x, 0, displacement.z), upright(0, displacement.y, 0);
    bool ground = false, ignored = false;
    Vec3 place = Slide(start, across, ignored);
    if (grounded && stepOffset > 0 && glm::distance(place, start + across) > 1e-4f) {
        // When blocked while walking, tries the same move from a step higher, and takes it if it leads further and ends
        // on ground.
        const Vec3 lift(0, stepOffset, 0);
        const auto ceiling = Sweep(start, lift);
        const Vec3 raised =
            start + (ceiling ? lift * std::clamp((ceiling->distance - skin) / stepOffset, 0.0f, 1.0f) : lift);
        const Vec3 ahead = Slide(raised, across, ignored), drop(0, start.y - raised.y, 0);
        const auto heightBelow = [&](Vec3 at) -> std::optional<float> {
            const auto step = Sweep(at, drop);
            if (!step || !Walkable(step->normal)) return std::nullopt;
            return at.y - std::max(0.0f, step->distance - skin);
        };
        const Vec3 along = Normalized(across);
        const auto progress = [&](Vec3 at) { return glm::dot(at - start, along); };
        if (const auto height = heightBelow(ahead)) {
            if (progress(ahead) > progress(place) + 1e-4f) place = Vec3(ahead.x, *height, ahead.z);
        } else if (progress(place) < glm::length(across) / 2) {
            // The skin keeps the mover away from a step by more than a slow walk covers in one frame.
            const Vec3 onTop = Slide(ahead, along * float(skin), ignored);
            if (const auto top = heightBelow(onTop); top && *top > place.y + skin) place = Vec3(onTop.x, *top, onTop.z);
        }
    }
    place = Slide(place, upright, ground);
    if (displacement.y <= 0 && !ground) {
        const auto below = Sweep(place, {0, -2 * skin, 0});
        ground = below && Walkable(below->normal);
        // The mover stands on ground this near, at its usual distance. On the way up a slope it comes closer.
        if (ground) place.y -= below->distance - skin;
    }
    grounded = ground && displacement.y <= 0;
    transform.SetPosition(transform.Position() + place - before);
    lastEnd = place;
}

} // namespace engine
