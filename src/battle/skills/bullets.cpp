/*
 * Flies the effects of skills, with one local class for each style of movement; BulletBase::Make
 * picks the class from the action. A constructor works out the start and the aim, and requests the
 * effect last, because the request uses `position`. From then on OnUpdate calls the class's Step,
 * which changes `position` and `rotation` and tells whether the bullet lives on, and MoveBullet
 * copies both to the effect once it has arrived.
 */
#include "battle/skills/bullets.h"

#include "battle/battle_object_data.h"
#include "field/effects/effect_root_controller.h"
#include "protocol/enums.h"

namespace yondel {
namespace {

using Shot = BulletBase::Shot;

// Without a target bone, this is the middle of the body: a target of height 2 is hit 1 above its
// position.
Vec3 AimPointOf(const YondelObjectData& target)
{
    const auto* fighter = dynamic_cast<const BattleObjectData*>(&target);
    const Transform* bone = fighter ? fighter->TargetBoneTransform() : nullptr;
    return bone ? bone->Position() : target.Position() + upAxis * (target.Height / 2);
}

class StraightLineBullet final : public BulletBase {
public:
    explicit StraightLineBullet(const Shot& from) : BulletBase(from)
    {
        position = LaunchPoint(shot.owner->Position());
        // Without a target to aim at, the bullet flies `arcRange` far, in the owner's direction
        // turned by `arcOffset`. The aim is taken once, so a target that moves later is not
        // followed.
        const Vec3 way = IsUntargeted()
                             ? shot.owner->transform.Rotation() * DirectionOfYaw(Action().arcOffset) * Action().arcRange
                             : AimPointOf(*shot.target) - position;
        left = glm::length(way);
        direction = Normalized(way);
        rotation = LookAlong(direction);
        CreateBulletEffect(true);
    }

private:
    bool Step(float seconds) override
    {
        position += direction * (Action().bulletSpeed * seconds);
        // The distance, not the position, ends the flight: 10 units at speed 20 last half a
        // second. A negative speed uses up the distance as well.
        return (left -= std::abs(Action().bulletSpeed) * seconds) > 0;
    }

    Vec3 direction{0};
    float left = 0;
};

// Out and Following start at the owner, Back starts at the target and goes to the owner. An Out
// parabola keeps its first end, while the other two follow their goal.
enum class Way { Out, Following, Back };

/// A bullet that flies in an arc. Its flight time is fixed at the start, even if the target moves.
class ParabolaBullet final : public BulletBase {
public:
    ParabolaBullet(const Shot& from, Way way) : BulletBase(from)
    {
        position = start = LaunchPoint((way == Way::Back ? shot.target : shot.owner)->Position());
        const auto& goal = way == Way::Back ? shot.owner : shot.target;
        const bool hasGoal = way == Way::Out ? !IsUntargeted() : bool(goal);
        // With neither a goal nor a position, the end is the start. The length is then 0, and the
        // first Step finishes the bullet.
        end = firstEnd = hasGoal ? AimPointOf(*goal) : shot.targetPosition.value_or(start);
        if (way != Way::Out) followed = goal;
        returnsToFirstEnd = way == Way::Following;
        length = glm::distance(start, end);
        height = Action().bulletMaxHeight;
        // Flattens short flights. With a height of 4 and a length of 2, the factor is sin(45°), so
        // the arc rises about 2.83; at a length of 4 the factor reaches 1, and the full height is
        // used without a jump.
        if (height > 0 && length < height) height *= std::sin(length * glm::half_pi<float>() / height);
        rotation = LookAlong(end - start);
        CreateBulletEffect(true);
    }

private:
    bool Step(float seconds) override
    {
        // When the followed object is gone, a Following bullet turns to its first end again, while
        // a Back bullet keeps the last known one.
        if (followed)
            end = AimPointOf(*followed);
        else if (returnsToFirstEnd)
            end = firstEnd;
        flown += Action().bulletSpeed * seconds;
        // `length` stays that of the first path even when `end` moves, so the progress doesn't
        // jump. A length of 0 would divide by zero, hence the fixed 1.
        const Vec3 next = SampleParabola(start, end, height, length > 0 ? flown / length : 1);
        // Needs the old `position` to get the direction of this step, so it comes before the
        // assignment.
        rotation = LookAlong(next - position);
        position = next;
        return flown < length;
    }

    Vec3 start{0}, end{0}, firstEnd{0};
    Ref<YondelObjectData> followed;
    bool returnsToFirstEnd = false;
    float length = 0, flown = 0, height = 0;
};

class HomingBullet final : public BulletBase {
public:
    HomingBullet(const Shot& from, Way way) : BulletBase(from), followed(way == Way::Back ? shot.owner : shot.target)
    {
        position = LaunchPoint((way == Way::Back ? shot.target : shot.owner)->Position());
        goal = shot.targetPosition.value_or(position);
        if (followed) {
            targetHeight = followed->Height;
            eraseLength = followed->ColliderRadius();
        }
        // A range hit with a known position flies there instead of after the target. This comes
        // after the block above because the target's height and radius are still used.
        if (way != Way::Back && IsUntargeted() && shot.targetPosition) followed = nullptr;
        CreateBulletEffect(true);
    }

private:
    bool Step(float seconds) override
    {
        // The flight waits for the effect; otherwise the bullet could arrive before anything is
        // visible.
        if (effect.IsLoading()) return true;
        if (followed) goal = followed->Position(); // a bullet whose target is gone flies to its last place
        const Vec3 aim = goal + upAxis * (targetHeight / 2), way = aim - position;
        rotation = LookAlong(way);
        position = MoveTowards(position, aim, Action().bulletSpeed * seconds);
        return glm::dot(way, way) >= eraseLength && position != aim;
    }

    Ref<YondelObjectData> followed;
    Vec3 goal{0};
    float targetHeight = 0.5f, eraseLength = 0.1f;
};

/// A bullet that stays at a point or at its target, for as long as its effect plays.
class PointBullet final : public BulletBase {
public:
    enum Place { AtTarget, OnTarget, InWorld };

    PointBullet(const Shot& from, Place place) : BulletBase(from), follows(place == OnTarget)
    {
        const SkillActionData& action = Action();
        if (place == InWorld) {
            // Here the offsets are a place in the world, independent of owner and target.
            position = {
                action.bulletShotPositionOffsetX, action.bulletShotPositionOffsetY, action.bulletShotPositionOffsetZ};
        } else {
            const Vec3 point = TargetPoint().value_or(Vec3(0));
            // The effect faces away from the owner, and the arc offsets are turned along with it,
            // so they count from the owner's line to the point and not along the world's axes.
            rotation = LookAlong(Horizontal(point - shot.owner->Position()));
            offset = rotation * Vec3(action.arcPointOffsetX, 0, action.arcPointOffsetZ);
            position = point + offset;
        }
        CreateBulletEffect(false);
    }

private:
    std::optional<Vec3> TargetPoint() const
    {
        if (!shot.target) return shot.targetPosition;
        return shot.target->CollisionRootTransform().Position() + upAxis * (shot.target->Height / 2);
    }
    bool Step(float) override
    {
        // `offset` keeps the direction it had at the start, even if the target walks around the
        // owner.
        if (follows && shot.target) position = *TargetPoint() + offset;
        // Loading counts as playing, or the bullet would end before its effect arrives.
        return effect.IsLoading() || (effect && effect->IsPlaying());
    }

    bool follows;
    Vec3 offset{0};
};

} // namespace

Vec3 SampleParabola(Vec3 start, Vec3 end, float height, float t)
{
    // The last step usually flies past the length; this holds it at the end point.
    t = std::min(t, 1.0f);
    const Vec3 travel = end - start;
    Vec3 up = upAxis;
    if (std::abs(travel.y) >= 0.1f) {
        // The inner product is a sideways axis, the outer one is perpendicular to the path in its
        // vertical plane. For a path of (1, 1, 0) it gives (1, -1, 0), which points down, so
        // rising paths flip it. A level path would give a zero vector and keeps `upAxis`.
        up = Normalized(glm::cross(glm::cross(travel, Horizontal(travel)), travel));
        if (start.y < end.y) up = -up;
    }
    // The sine is 0 at both ends and 1 halfway: a height of 3 adds 1.5 at t = 1/6 and 3 at t =
    // 1/2.
    return start + travel * t + up * (std::sin(glm::pi<float>() * t) * height);
}

std::unique_ptr<BulletBase> BulletBase::Make(const Shot& shot)
{
    namespace Type = enum_battle_bullet_type;
    const bool tracks = shot.action->trackingTarget == enum_battle_tracking_target_type::hit;
    switch (shot.action->bulletType) {
    case Type::normal:
        if (!tracks) return std::make_unique<StraightLineBullet>(shot);
        [[fallthrough]];
    case Type::tracking_normal:
        return std::make_unique<HomingBullet>(shot, Way::Following);
    case Type::point:
        return std::make_unique<PointBullet>(shot, tracks ? PointBullet::OnTarget : PointBullet::AtTarget);
    case Type::tracking_point:
        return std::make_unique<PointBullet>(shot, PointBullet::OnTarget);
    case Type::world_point:
        return std::make_unique<PointBullet>(shot, PointBullet::InWorld);
    case Type::parabola_object:
    case Type::parabola_point:
        return std::make_unique<ParabolaBullet>(shot, tracks ? Way::Following : Way::Out);
    case Type::tracking_parabola_object:
    case Type::tracking_parabola_point:
        return std::make_unique<ParabolaBullet>(shot, Way::Following);
    case Type::reverse_normal:
        // The constructors read the target's position for Way::Back without a check, so a missing
        // target must be caught here.
        return shot.target ? std::make_unique<HomingBullet>(shot, Way::Back) : nullptr;
    case Type::reverse_parabola_object:
    case Type::reverse_parabola_point:
        return shot.target ? std::make_unique<ParabolaBullet>(shot, Way::Back) : nullptr;
    default:
        return nullptr;
    }
}

float BulletBase::Scale() const { return shot.skill->modelScaleOn ? shot.owner->SvModelScale : 1; }

// A range hit counts as untargeted even when a target is given.
bool BulletBase::IsUntargeted() const { return !shot.target || Action().hitType == enum_skill_hit_type::range; }

Vec3 BulletBase::LaunchPoint(Vec3 from) const
{
    const SkillActionData& action = Action();
    const Vec3 offset{
        action.bulletShotPositionOffsetX, action.bulletShotPositionOffsetY, action.bulletShotPositionOffsetZ};
    // Only the owner's yaw turns the offset, also when `from` is the target's position.
    return from + TurnAbout(upAxis, shot.owner->Yaw()) * offset * Scale();
}

void BulletBase::CreateBulletEffect(bool isLoop)
{
    EffectRootController* root = EffectRootController::FindEffectRoot();
    if (!root) return;
    root->CreateEffectToController({.id = Action().bulletEffectID, .loop = isLoop, .pos = position},
        effect.Expect([this, size = Action().bulletEffectRadius * Scale()](EffectController& arrived) {
            arrived.transform.SetLocalScale(Vec3(size));
            // The bullet may have moved on while the effect was loading, so the effect is placed
            // anew.
            MoveBullet();
        }));
}

void BulletBase::MoveBullet()
{
    EffectController* shown = effect.Get();
    if (!shown) return;
    shown->transform.SetPosition(position);
    shown->transform.SetRotation(rotation);
}

void BulletBase::OnUpdate(float seconds)
{
    // An owner that no longer exists doesn't end the bullet; only one that is present and dead
    // does.
    if (Action().isDeleteEffectWhenDead && shot.owner && shot.owner->IsDead()) isActive = false;
    if (!isActive) return;
    isActive = Step(seconds);
    MoveBullet();
}

} // namespace yondel
