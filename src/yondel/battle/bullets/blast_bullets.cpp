/*
 * Implements four kinds of shots that strike an area: a shell on a curved path, a missile dropping
 * from above, a growing ring and a mark that calls lightning. Each constructor sets up the shot's
 * path or timing, and OnUpdate then advances it by the given seconds, writing requestPosition
 * before MoveBullet where the shot moves. Damage leaves through the base class, by ReportBlast for
 * a single explosion or by RequestSendDamage for a list of fighters. The functions at the end
 * create the shots for callers, who can't see the classes.
 */
#include "yondel/battle/bullets/bullet_kinds.h"

#include "core/names.h"
#include "core/ui_utility.h"
#include "net/vectors.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/sights/yondel_battle_sights.h"

#include "engine/physics/physics.h"

namespace yondel {
namespace {

using BulletKinds::Shot;

/// A shell that explodes at the first thing it touches.
class YondelBattleBulletParabola final : public YondelBattleBulletBase {
public:
    explicit YondelBattleBulletParabola(const Shot& shot)
        : YondelBattleBulletBase(shot), moveSpeed(Normalized(shot.direction) * BulletSpeed)
    {
        CreateBulletEffect(true);
        PlayFireSe();
    }

private:
    void OnUpdate(float seconds) override
    {
        // Gravity changes the speed before the speed moves the shell, so a frame's fall is already
        // part of its step.
        moveSpeed.y -= parabola_gravity * seconds;
        requestPosition += moveSpeed * seconds;
        MoveBullet();
        if (IsHitCheckTime(seconds)) OnChecked(CheckHit());
    }
    void OnBulletHit(const Hit& hit) override
    {
        End();
        requestPosition = hit.point;
        CreateBulletHitEffect(hit.point);
        // The hit point may lie slightly below the ground, from where the map would hide all targets.
        constexpr float aboveTheGround = 0.1f;
        if (IsLocalBullet) ReportBlast(hit.point + hit.normal * aboveTheGround);
    }

    Vec3 moveSpeed;
};

/// A missile that first swings out to the side of its launcher and then drops from high above. Every client reports its
/// hits.
class YondelBattleBulletTopAttack final : public YondelBattleBulletBase {
public:
    explicit YondelBattleBulletTopAttack(const Shot& shot) : YondelBattleBulletBase(shot)
    {
        if (TargetData) targetPosition = TargetData->Position();
        const Vec3 forward = Normalized(Horizontal(targetPosition - startPosition));
        // For a target straight along z, forward is (0, 0, 1) and side is (-1, 0, 0). An offset
        // with x = -1.5 thus lies 1.5 towards positive x.
        const Vec3 side = glm::cross(forward, upAxis);
        const auto beside = [&](Vec3 offset) {
            return startPosition + side * offset.x + upAxis * offset.y + forward * offset.z;
        };
        // The last point ends the swing and is also where the drop starts.
        swing = {startPosition, beside({-1.5f, 3, 0.1f}), beside({-1.6f, -5, 3}), beside({-2, 4, 5})};
        constexpr float height = 75;
        dropControl = (targetPosition + swing.back()) / 2.0f + upAxis * height;
        dropTime = FlightTime(glm::distance(targetPosition, swing.back()));
        CreateBulletEffect(true);
        CreateWarnEffect(true);
        PlayFireSe();
    }

private:
    bool IsReady() const override { return !isDropping || !BulletEffect.IsLoading(); }
    void OnUpdate(float seconds) override
    {
        if (isDropping)
            Drop(seconds);
        else
            Swing(seconds);
    }
    void Swing(float seconds)
    {
        constexpr float first_carve_time_speed = 0.6f;
        // At 0.6 per second the swing takes about 1.7 seconds. The frame that completes it skips
        // MoveBullet, and Drop goes on from the curve's last point.
        progress += seconds * first_carve_time_speed;
        requestPosition = CalculateDoubleCtrlBezier(swing, progress);
        if (progress < 1) return MoveBullet();
        constexpr std::uint32_t fallingEffect = 33002025;
        isDropping = true;
        progress = 0;
        Show(BulletEffect, fallingEffect, Vec3(1), startPosition, true);
    }
    void Drop(float seconds)
    {
        // A drop without length can have a time of 0. Adding 2 instead of dividing by it ends the
        // flight at once.
        progress += dropTime > 0 ? seconds / dropTime : 2;
        if (progress > 1) {
            End();
            // The last step is set to the exact target, so the place of the explosion doesn't
            // depend on the frame rate.
            requestPosition = targetPosition;
            if (ReportBlast(requestPosition + YondelBattleSights::visable_check_world_offset))
                CreateBulletHitEffect(requestPosition);
            return;
        }
        if (TargetData) targetPosition = TargetData->Position();
        // The homing value is the part of the drop during which the missile follows its target:
        // with 0.5 the goal stays fixed after the first half.
        if (progress > SkillData->homing) TargetData = nullptr;
        requestPosition = CalculateLerpPosition(swing.back(), targetPosition, dropControl, progress);
        MoveBullet();
    }

    std::array<Vec3, 4> swing;
    Vec3 dropControl{0};
    float dropTime = 0, progress = 0;
    bool isDropping = false;
};

/// A ring that spreads from the shooter's position. Every client reports its hits.
class YondelBattleBulletArea final : public YondelBattleBulletBase {
public:
    explicit YondelBattleBulletArea(const Shot& shot)
        : YondelBattleBulletBase(shot), chargeTimeLeft(static_cast<float>(SkillData->freeParam1))
    {
        // The lifetime covers the charge and the spreading plus a second to spare, so that it
        // doesn't cut the ring off before its full radius.
        bulletLifeTimeLeft = FlightTime(SkillData->damageRange) + chargeTimeLeft + 1;
        requestPosition = targetPosition = OwnerData->Position();
        hitCheckTimeLeft = 0;
        if (chargeTimeLeft > 0)
            CreateWarnEffect(true);
        else
            Spread();
    }

private:
    void Spread()
    {
        WarnEffect.Release();
        CreateBulletEffect(true);
        PlayFireSe();
    }
    void OnUpdate(float seconds) override
    {
        MoveBullet();
        if (chargeTimeLeft > 0) {
            chargeTimeLeft -= seconds;
            if (IsOwnerLost())
                End();
            else if (chargeTimeLeft <= 0)
                Spread();
            return;
        }
        currentRadius = std::min(currentRadius + BulletSpeed * seconds, SkillData->damageRange);
        // With speed 50, range 20 and steps of 0.1 seconds the radius grows 5, 10, 15, 20. The
        // step that reaches the range strikes even between two check times, as otherwise fighters
        // near the rim would be missed.
        const bool isWhole = currentRadius >= SkillData->damageRange;
        if (isWhole) End();
        if (!isWhole && !IsHitCheckTime(seconds)) return;
        hitCheckTimeLeft = hit_check_interval_time;
        StrikeRing();
    }
    void StrikeRing()
    {
        std::vector<Damage> damages;
        for (auto* foe : Foes()) {
            const Vec3 place = foe->BattleData->Position();
            const Vec3 middle = place + YondelBattleSights::visable_check_world_offset;
            // The distance is tested first, so a foe outside the ring isn't entered as a victim
            // and can be struck later. A second insert of the same id fails, which limits each foe
            // to one hit.
            if (glm::distance(middle, requestPosition) > currentRadius || !victims.insert(foe->ObjectId).second)
                continue;
            CreateBulletHitEffect(place);
            damages.push_back(CaculateStraightlyDamage(*foe->BattleData));
            damages.back().position = c3sVector4(startPosition);
        }
        RequestSendDamage(std::move(damages));
    }

    float chargeTimeLeft, currentRadius = 0;
    std::set<std::uint32_t> victims;
};

/// A mark that chases its target and then strikes the surroundings with lightning.
class YondelBattleBulletBloodThunder final : public YondelBattleBulletBase {
public:
    explicit YondelBattleBulletBloodThunder(const Shot& shot)
        : YondelBattleBulletBase(shot),
          currentChaseTime(std::max(static_cast<float>(SkillData->freeParam1), min_chase_time))
    {
        if (TargetData) targetPosition = TargetData->Position();
        requestPosition = targetPosition;
        // The chase is added to the lifetime so that the lightning keeps its own time afterwards.
        // A skill value of 0 still gives a chase of 3 seconds.
        bulletLifeTimeLeft += currentChaseTime;
        CreateWarnEffect(true);
    }

private:
    static constexpr float min_chase_time = 3, explo_time_interval = 0.4f;

    void OnUpdate(float seconds) override
    {
        // The countdown to the next strike runs on the shooter's client alone, because
        // IsLocalBullet is tested before the subtraction.
        if (currentChaseTime > 0)
            Chase(seconds);
        else if (IsLocalBullet && (exploTimeLeft -= seconds) <= 0)
            CallLightning();
    }
    void Chase(float seconds)
    {
        if (IsOwnerLost()) return End();
        // When the target is lost, the unused chase time is also taken from the lifetime. A loss
        // after 1 of 3 seconds removes 2, and the lightning starts at the mark's current place.
        if (IsTargetLost())
            bulletLifeTimeLeft -= std::exchange(currentChaseTime, 0.0f);
        else
            currentChaseTime -= seconds;
        if (currentChaseTime <= 0) return CreateThunderEffect();

        constexpr float ground_check_height_offset = 0.5f;
        // Each step covers a share of the remaining way: homing 1 and 0.1 seconds close 1 of 10
        // units. The target is still present here, as its loss has ended the method above.
        const Vec3 next = Lerp(requestPosition, TargetData->Position(), SkillData->homing * seconds);
        const auto ground =
            PhysicsOf(Scene::Current()).Ground(next, LayerUtility::MapCollision, ground_check_height_offset);
        requestPosition = targetPosition = ground ? ground->point : next;
        MoveBullet();
    }
    void CreateThunderEffect()
    {
        WarnEffect.Release();
        Show(BulletEffect, SkillData->effect1, EffectSize * SkillData->effect1Scale, requestPosition, true);
        Show(BulletEffect2, SkillData->effect2, EffectSize * SkillData->effect2Scale, requestPosition, true);
    }
    void CallLightning()
    {
        exploTimeLeft = explo_time_interval;
        // The strike falls up to damageRange from the mark, while bulletSize is the radius within
        // which it hits. The direction is picked in steps of 3.6 degrees, so 25 means 90 degrees.
        const float range = UIUtility::Random(0.0f, SkillData->damageRange);
        const Vec3 place =
            requestPosition + DirectionOfYaw(static_cast<float>(UIUtility::Random(0, 99)) * 3.6f) * range;
        std::vector<Damage> damages;
        for (const auto* foe : Foes()) {
            if (glm::distance(foe->BattleData->Position(), place) <= SkillData->bulletSize)
                damages.push_back(CaculateStraightlyDamage(*foe->BattleData));
        }
        RequestSendDamage(std::move(damages));
    }

    float currentChaseTime, exploTimeLeft = explo_time_interval;
};

} // namespace

namespace BulletKinds {
Bullet Parabola(const Shot& shot) { return std::make_unique<YondelBattleBulletParabola>(shot); }
Bullet TopAttack(const Shot& shot) { return std::make_unique<YondelBattleBulletTopAttack>(shot); }
Bullet Area(const Shot& shot) { return std::make_unique<YondelBattleBulletArea>(shot); }
Bullet BloodThunder(const Shot& shot) { return std::make_unique<YondelBattleBulletBloodThunder>(shot); }
} // namespace BulletKinds

} // namespace yondel
