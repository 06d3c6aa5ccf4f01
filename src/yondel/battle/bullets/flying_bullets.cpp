/*
 * Defines the shots that fly straight ahead, from single bullets and pellet spreads to a short
 * beam, and the shooter's own charge. A bullet moves when the base class calls OnUpdate, which
 * advances requestPosition, sweeps the way for hits and places the visuals. A sweep that strikes
 * something calls back into OnBulletHit, where each kind decides whether to end, which effect to
 * show and what damage to report. The classes stay in an unnamed namespace, so other files make
 * them through the BulletKinds functions at the end.
 */
#include "yondel/battle/bullets/bullet_kinds.h"

#include "core/names.h"
#include "core/ui_utility.h"
#include "net/vectors.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"

#include "engine/graphics/shader.h"
#include "engine/physics/physics.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

using BulletKinds::Shot;

bool IsMap(const Hit& hit) { return hit.collider && LayerUtility::IsMapLayer(hit.collider->object.layer); }

/// Flies to the end of its range, and drops a little on the way.
class YondelBattleBulletStraightLine : public YondelBattleBulletBase {
public:
    explicit YondelBattleBulletStraightLine(const Shot& shot, Vec3 size = Vec3(1)) : YondelBattleBulletBase(shot)
    {
        // Must be set before CreateBulletEffect, which multiplies it into the effect's scale.
        EffectSize = size;
        const Vec3 way = ClampLength(targetPosition - startPosition, bulletFireRange);
        targetPosition = startPosition + way;
        // The life time comes from the full range, not from the clamped way: with a range of 50
        // and a target 10 away, the bullet flies on past the target.
        bulletLifeTimeLeft = FlightTime(bulletFireRange);
        moveSpeed = Normalized(way) * BulletSpeed;
        requestRotation = LookAlong(way);
        CreateBulletEffect(true);
        PlayFireSe();
    }

protected:
    void OnUpdate(float seconds) final
    {
        // The drop changes the velocity but not requestRotation, so the effect keeps its launch
        // direction.
        moveSpeed.y -= normal_straight_gravity * seconds;
        requestPosition += moveSpeed * seconds;
        MoveBullet();
        // After a hit, OnChecked leaves the start of the tested way in place, so the next update
        // tests it again and can find a fighter behind the first.
        if (IsHitCheckTime(seconds)) OnChecked(CheckWay());
    }
    virtual bool CheckWay() { return CheckHit(); }
    void OnBulletHit(const Hit& hit) override
    {
        if (IsMap(hit)) {
            End();
            CreateBulletGroundHitEffect(hit);
            return;
        }
        // A spent bullet ends here but still shows its effect and reports this last hit, unlike
        // the wide shot below.
        if (IsSpent()) End();
        const auto* fighter = FighterOf(hit);
        if (!fighter) return;
        if (fighter->mobData)
            CreateMobHitEffect(hit);
        else
            CreateBulletHitEffect(hit.point);
        ReportStraightHit(hit);
    }

private:
    Vec3 moveSpeed{0};
};

/// A wide shot. The fighter that stops it takes no damage.
class YondelBattleBulletTransformStraightLine final : public YondelBattleBulletStraightLine {
public:
    // The same vector scales the effect and sizes the tested box: a bulletSize of 2 gives 6 by 2
    // by 2.
    explicit YondelBattleBulletTransformStraightLine(const Shot& shot)
        : YondelBattleBulletStraightLine(shot, Vec3(3, 1, 1) * shot.skill->bulletSize)
    {
    }

private:
    bool CheckWay() override { return CheckHitRectangle(EffectSize); }
    void OnBulletHit(const Hit& hit) override
    {
        // A wall needs no return here: unless the shot is spent, the hit effect still appears, and
        // ReportStraightHit sends nothing for a hit without a fighter.
        if (IsMap(hit)) End();
        if (IsSpent()) return End();
        CreateBulletHitEffect(hit.point);
        ReportStraightHit(hit);
    }
};

/// One bullet stands for the whole spread: the farther it flies, the wider it hits.
class YondelBattleBulletShotGun final : public YondelBattleBulletBase {
public:
    explicit YondelBattleBulletShotGun(const Shot& shot)
        : YondelBattleBulletBase(shot), spread(std::sin(glm::radians(SkillData->damageRange))),
          moveSpeed(Normalized(targetPosition - startPosition) * BulletSpeed)
    {
        // damageRange is read as an angle in degrees, and its sine is the spread. A spread of 0.5,
        // from 30 degrees, halves the range, while spreads near 0 or 1 keep almost all of it. The
        // life time must be computed after this.
        bulletFireRange = std::max(spread, 1 - spread) * bulletFireRange;
        bulletLifeTimeLeft = FlightTime(bulletFireRange);
        requestRotation = LookAlong(moveSpeed);
        // Drops the map layers that the base constructor added. WallBefore looks for walls
        // instead, as the widening sphere could otherwise strike the ground or a wall beside the
        // aim.
        AnalyseHitLayer(false);
        CreateBulletEffect(true);
        PlayFireSe();
    }

private:
    // Tests in each update without waiting for the hit interval. A successful CheckHit strikes one
    // new collider, and Strike refuses those already hit, so the loop ends when nobody new is in
    // reach.
    void OnUpdate(float seconds) override
    {
        requestPosition += moveSpeed * seconds;
        if (const auto wall = WallBefore(requestPosition)) {
            // The shot is cut back to the wall before the tests, so fighters in front of it are
            // still hit in this last update.
            requestPosition = wall->point;
            End();
        }
        // Each test begins at the muzzle again, so that the growing width also reaches fighters beside the aim.
        const float width = spread * glm::distance(startPosition, requestPosition);
        while (CheckHit() || CheckHit(width)) continue;
        MoveBullet();
    }
    // Looks from the muzzle and not from the last position, so it can also tell whether a struck
    // fighter stands behind a wall.
    std::optional<Hit> WallBefore(Vec3 place) const
    {
        return PhysicsOf(Scene::Current()).Line(startPosition, place, LayerUtility::MapCollision);
    }
    void OnBulletHit(const Hit& hit) override
    {
        if (WallBefore(hit.point)) return; // the tested way is wide enough to reach behind walls
        CreateBulletHitEffect(hit.point);
        const auto* fighter = FighterOf(hit);
        if (!IsLocalBullet || !fighter) return;
        // The number of pellets that hit is random.
        const float way =
            bulletFireRange > 0 ? std::min(glm::distance(startPosition, hit.point) / bulletFireRange, 1.0f) : 0;
        // The lower limit falls evenly with distance. With a decreaseMinRate of 0.4, a hit halfway
        // gives 0.7 and a random rate from 0.7 to 0.85; at full range it is 0.4 to 0.7.
        const float least = 1 - way * (1 - SkillData->decreaseMinRate);
        Damage damage = CaculateStraightlyDamage(*fighter, UIUtility::Random(least, least + (1 - least) / 2));
        // Replaces the shooter's position, which CaculateStraightlyDamage filled in, with the
        // muzzle.
        damage.position = c3sVector4(startPosition);
        RequestSendDamage({damage});
    }

    const float spread;
    const Vec3 moveSpeed;
};

/// A short flying beam of light.
class YondelBattleBulletShortBeam final : public YondelBattleBulletBase {
public:
    explicit YondelBattleBulletShortBeam(const Shot& shot)
        : YondelBattleBulletBase(shot), direction(Normalized(shot.direction)),
          line(&Scene::Current().Create("beam").Add<LineRenderer>())
    {
        // Makes the first update test for hits at once.
        hitCheckTimeLeft = 0;
        bulletLifeTimeLeft = FlightTime(bulletFireRange);
        static const auto material = std::make_shared<Material>(ShaderName::sprite);
        line->shared = std::vector{material};
        line->startWidth = line->endWidth = 0.2f;
        line->startColor = line->endColor = Color{1, 0, 0, 1};
        // Gives the line its points before the first update. Both lie at the muzzle, as nothing
        // has been flown yet.
        MoveBullet();
        PlayFireSe();
    }
    // The line is a scene object of its own and would outlive the bullet without this.
    ~YondelBattleBulletShortBeam() override
    {
        if (line) UIUtility::DeleteObject(&line->object);
    }

private:
    void OnUpdate(float seconds) override
    {
        requestPosition += direction * BulletSpeed * seconds;
        MoveBullet();
        if (IsHitCheckTime(seconds)) OnChecked(CheckHit());
    }
    // Draws the line in place of the BulletEffect that the base moves. The tail stays in front of
    // the muzzle: after 4 units the beam is 4 long, and from 10 units on it keeps a length of 10.
    void MoveBullet() override
    {
        constexpr float beamLength = 10;
        const float flown = glm::distance(startPosition, requestPosition);
        if (line)
            line->points = std::vector{requestPosition, requestPosition - direction * std::min(flown, beamLength)};
    }
    void OnBulletHit(const Hit& hit) override
    {
        if (IsMap(hit)) End();
        if (IsSpent()) return End();
        ReportStraightHit(hit);
    }

    const Vec3 direction;
    const Ref<LineRenderer> line;
};

/// The shooter charges forward, and this shot damages the fighters in the way.
class YondelBattleBulletRushStraight final : public YondelBattleBulletBase {
public:
    // The offset is kept in world axes, so it doesn't turn with the shooter.
    explicit YondelBattleBulletRushStraight(const Shot& shot)
        : YondelBattleBulletBase(shot), defaulOffSet(startPosition - OwnerData->Position())
    {
        // Here damageRange is the length of the charge: 12 at speed 6 lasts 2 seconds. Without a
        // speed, the base's life time stays.
        if (SkillData->bulletSpeed > 0) bulletLifeTimeLeft = SkillData->damageRange / SkillData->bulletSpeed;
        requestRotation = LookAlong(OwnerData->transform.Forward());
        if (auto* controller = OwnerData->object.Get<YondelBattleFieldCharacterController>())
            controller->RequestChangeState(YONDELBATTLE_OBJECT_STATE::RUSH, SkillData, true);
        CreateBulletEffect(true);
    }

private:
    void OnUpdate(float seconds) override
    {
        // Must come first, since the next line reads the shooter's position.
        if (IsOwnerLost()) return End();
        requestPosition = OwnerData->Position() + defaulOffSet;
        if (IsHitCheckTime(seconds)) OnChecked(CheckHit());
        MoveBullet();
    }
    void OnBulletHit(const Hit& hit) override
    {
        // Walls and struck fighters don't end the charge, and neither distance nor earlier hits
        // lower its damage.
        if (IsMap(hit) || !IsLocalBullet) return;
        CreateBulletHitEffect(hit.point);
        if (const auto* fighter = FighterOf(hit)) RequestSendDamage({CaculateStraightlyDamage(*fighter)});
    }

    const Vec3 defaulOffSet;
};

} // namespace

namespace BulletKinds {
// A returned bullet has already been fired: its constructor started the sound, the effect or the
// charge.
Bullet StraightLine(const Shot& shot) { return std::make_unique<YondelBattleBulletStraightLine>(shot); }
Bullet TransformStraightLine(const Shot& shot)
{
    return std::make_unique<YondelBattleBulletTransformStraightLine>(shot);
}
Bullet ShotGun(const Shot& shot) { return std::make_unique<YondelBattleBulletShotGun>(shot); }
Bullet ShortBeam(const Shot& shot) { return std::make_unique<YondelBattleBulletShortBeam>(shot); }
Bullet RushStraight(const Shot& shot) { return std::make_unique<YondelBattleBulletRushStraight>(shot); }
} // namespace BulletKinds

} // namespace yondel
