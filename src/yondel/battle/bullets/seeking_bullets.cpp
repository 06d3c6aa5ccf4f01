/*
 * Defines the shots that are aimed at a fighter: a missile that steers, a beam that charges and
 * then grows, and a beam that sweeps sideways. While TargetData exists, they read the target's
 * position anew, the beams only until they fire. If the target is this client's player, a HUD
 * arrow points at the threat. As with other bullets, the base calls OnUpdate, and the hit tests
 * there call back into OnBulletHit. The beams keep prevHitCheckPos at the muzzle, so that a test
 * covers their whole length and not just the newest stretch.
 */
#include "yondel/battle/bullets/bullet_kinds.h"

#include "core/easing.h"
#include "core/names.h"
#include "field/camera/camera_util.h"
#include "input_sound/sound/se_controller.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/hud/ui_yondel_battle_field_menu_obj_arrow.h"
#include "yondel/hud/yondel_battle_field_menu.h"

#include "engine/camera.h"
#include "engine/physics/mover.h"
#include "engine/physics/physics.h"

namespace yondel {
namespace {

using BulletKinds::Shot;

/// The HUD's arrow that warns the player of a shot aimed at them. Release() or the destructor hides it.
class WarningArrow {
public:
    /// Shows nothing if the player isn't the target.
    WarningArrow(const Ref<YondelBattleBattleData>& target, void (UIYondelBattleFieldMenuObjArrow::*setup)())
    {
        // Without a target, with another fighter as the target or without the HUD window, arrow
        // stays null and the other methods do nothing.
        auto* hud = target && target->IsSelf() ? WindowManager::GetWindow<YondelBattleFieldMenu>() : nullptr;
        if (!hud) return;
        arrow = &hud->aiming.GetWarningArrow();
        (arrow.Get()->*setup)();
    }
    // A copy's destructor would hide the arrow while the original still needs it.
    WarningArrow(const WarningArrow&) = delete;
    ~WarningArrow() { Release(); }
    // May be called more than once: arrow is null afterwards, so a later PointAt or the destructor
    // leaves the HUD alone.
    void Release()
    {
        if (arrow) arrow->IsActive = false;
        arrow = nullptr;
    }
    void PointAt(Vec3 place)
    {
        if (arrow) arrow->TargetObjWorldPos = place;
    }

private:
    Ref<UIYondelBattleFieldMenuObjArrow> arrow;
};

/// The middle of a fighter's capsule.
Vec3 MiddleOf(const YondelBattleBattleData& fighter)
{
    // A fighter without a CharacterCtrl is aimed at by its plain position.
    return fighter.Position() + (fighter.CharacterCtrl ? Vec3(fighter.CharacterCtrl->center) : Vec3(0));
}

/// Monsters' beams start at the surface of the body, on the side of the target.
Vec3 MuzzleOf(const YondelBattleBattleData& monster, Vec3 target)
{
    const Vec3 middle = MiddleOf(monster);
    // The distance from the middle is the product of both scales: 2 and 1.5 put the muzzle 3 units
    // towards the target.
    return middle + Normalized(target - middle) * monster.AICharaScale * OrEmpty(monster.PersonData()).fxScale;
}

/// A missile that climbs first and then steers to its target.
class YondelBattleBulletHoming final : public YondelBattleBulletBase {
public:
    explicit YondelBattleBulletHoming(const Shot& shot)
        : YondelBattleBulletBase(shot), selfWarningArrow(TargetData, &UIYondelBattleFieldMenuObjArrow::SetupAsWarning)
    {
        // pushedOut continues from the shooter through the muzzle by the same distance again. With
        // the shooter at the origin and the muzzle at (0, 1, 1), it is (0, 2, 2), and above is (0,
        // 7, 2). The last point leads 3 units from there towards the target.
        const Vec3 pushedOut = startPosition * 2.0f - OwnerData->Position(), above = pushedOut + upAxis * 5.0f;
        climb = {startPosition, pushedOut, above, above + Normalized(targetPosition - above) * 3.0f};
        float length = 0;
        // Adds up the straight lines between the control points, which are at least as long as the
        // curve itself. The climb then gets twice the flight time for that length, so it is slower
        // on average than the homing.
        for (std::size_t i = 1; i < climb.size(); ++i) length += glm::distance(climb[i - 1], climb[i]);
        gainHeightTime = FlightTime(length) * 2;
        CreateBulletEffect(true);
        PlayFireSe();
    }

private:
    void OnUpdate(float seconds) override
    {
        // Only a target that is gone ends the missile; a dead one that still exists is followed
        // further. A missile fired without a target ends in its first update.
        if (!TargetData) return End();
        targetPosition = MiddleOf(*TargetData);
        if (gainHeightProgress < gainHeightTime)
            GainHeight(seconds);
        else
            HomeOnTarget(seconds);
        MoveBullet();
        selfWarningArrow.PointAt(requestPosition);
        if (IsHitCheckTime(seconds)) OnChecked(CheckHit());
    }
    void GainHeight(float seconds)
    {
        gainHeightProgress += seconds;
        using enum EasingFunction::EasingType;
        // The time is capped so that the last step of the climb lands exactly on the end of the
        // curve.
        const float share =
            EasingFunction::Easing(InOutCubic, std::min(gainHeightProgress, gainHeightTime), gainHeightTime, 0, 1);
        requestPosition = CalculateDoubleCtrlBezier(climb, share);
        // Overwritten in each step of the climb, so the homing phase starts with a direction
        // straight at the target.
        moveDir = Normalized(targetPosition - requestPosition);
    }
    void HomeOnTarget(float seconds)
    {
        // The direction is corrected at most once per interval, while the position moves in each
        // update. A target at an angle of 100 or more is no longer chased, so a missile that has
        // flown past goes straight on. A homing of 0 keeps the direction, and 1 turns it fully to
        // the target.
        constexpr float maxAngleToTarget = 100, homingIntervalTime = 0.05f;
        const Vec3 way = targetPosition - requestPosition;
        if ((nexUpdateHomingTime -= seconds) <= 0) {
            nexUpdateHomingTime = homingIntervalTime;
            if (AngleBetween(moveDir, way) < maxAngleToTarget)
                moveDir = Lerp(moveDir, Normalized(way), SkillData->homing);
        }
        requestPosition += moveDir * (BulletSpeed * seconds);
    }
    void OnBulletHit(const Hit& hit) override
    {
        // The first thing struck ends the missile, be it a wall or a fighter, without asking
        // IsSpent.
        End();
        CreateBulletHitEffect(hit.point);
        ReportStraightHit(hit);
    }

    WarningArrow selfWarningArrow;
    std::array<Vec3, 4> climb;
    float gainHeightTime = 0, gainHeightProgress = 0, nexUpdateHomingTime = 0;
    Vec3 moveDir{0};
};

/// A beam that charges at the muzzle and then grows until a wall stops it.
class YondelBattleBulletLaserBeam final : public YondelBattleBulletBase {
public:
    // baseFireOffset has to be taken from the shot's own start, before MoveMuzzle overwrites
    // startPosition. The shooter must exist at this point.
    explicit YondelBattleBulletLaserBeam(const Shot& shot)
        : YondelBattleBulletBase(shot), selfWarningArrow(TargetData, &UIYondelBattleFieldMenuObjArrow::SetupAsDanger),
          lockon(TargetData), chargeTimeLeft(static_cast<float>(SkillData->freeParam1)),
          baseFireOffset(OwnerData->transform.LocalDirection(startPosition - OwnerData->Position()))
    {
        MoveMuzzle();
        Show(BulletEffect2, SkillData->effect2, EffectSize * SkillData->effect2Scale, startPosition, true);
    }
    // If the sound hasn't arrived yet, there is nothing to fade here; the callback in PlayRuningSe
    // then fades it on arrival.
    ~YondelBattleBulletLaserBeam() override
    {
        if (*runingSe) (*runingSe)->FadeOut();
    }

private:
    void OnUpdate(float seconds) override
    {
        if (isCharging)
            Charge(seconds);
        else
            Shine(seconds);
    }
    void Charge(float seconds)
    {
        // The shooter is needed only while charging. Once fired, the beam works from stored
        // positions and goes on without its owner.
        if (IsOwnerLost()) return End();
        MoveMuzzle();
        if (BulletEffect2) BulletEffect2->transform.SetPosition(startPosition);
        selfWarningArrow.PointAt(startPosition);
        chargeTimeLeft -= seconds;
        // Losing the target fires the beam early, at the last known position. Without lockon, a
        // shot that never had a target would count as having lost it and would skip its charge.
        if (chargeTimeLeft <= 0 || (lockon && IsTargetLost())) Fire();
    }
    /// A yondel's muzzle turns with the yondel; a monster's stays on the side of the target.
    void MoveMuzzle()
    {
        // If the target is gone, the last position stays in use.
        if (TargetData) targetPosition = TargetData->Position();
        startPosition = OwnerData->mobData
                            ? MuzzleOf(*OwnerData, targetPosition)
                            : OwnerData->Position() + OwnerData->transform.WorldDirection(baseFireOffset);
    }
    void Fire()
    {
        isCharging = false;
        selfWarningArrow.Release();
        if (TargetData) targetPosition = MiddleOf(*TargetData);
        const Vec3 direction = targetPosition - startPosition;
        // The charge may have moved the muzzle, so both ends of the tested way must be set to it
        // again.
        requestPosition = prevHitCheckPos = startPosition;
        requestRotation = LookAlong(-direction);
        moveSpeed = Normalized(direction) * BulletSpeed;
        // The life time has also run during the charge: a lifeTime of 5 and a charge of 2 leave
        // about 3 seconds for the beam. A wall shortens the growth below, not the life of the
        // beam.
        moveTimeLeft = bulletLifeTimeLeft;
        constexpr float wallSearch = 0.1f;
        // This search also stops at the Default layer, which AnalyseHitLayer doesn't put into the
        // hit mask.
        const auto wall = PhysicsOf(Scene::Current())
                              .Sphere(startPosition, wallSearch, direction, BulletSpeed * SkillData->lifeTime,
                                  LayerUtility::MapCollision | LayerUtility::Default.Mask);
        if (wall) moveTimeLeft = FlightTime(wall->distance);
        Show(BulletEffect, SkillData->effect1, EffectSize * SkillData->effect1Scale, startPosition, true,
            [this](EffectController&) { PlayRuningSe(); });
    }
    void Shine(float seconds)
    {
        // The tip of the beam stops exactly at the wall.
        requestPosition += moveSpeed * std::clamp(moveTimeLeft, 0.0f, seconds);
        // May fall below zero; the clamp above then holds the tip still while the beam keeps
        // shining.
        moveTimeLeft -= seconds;
        // OnChecked isn't used because it would move the start of the test away from the muzzle.
        // The interval is restarted only when nothing is in the beam; otherwise the next update
        // tests again.
        if (IsHitCheckTime(seconds) && !CheckHitLine()) hitCheckTimeLeft = hit_check_interval_time;
        MoveBullet();
        PlaceRuningSe();
    }
    void OnBulletHit(const Hit& hit) override
    {
        // The hit that finds the beam spent ends it and deals no damage.
        if (IsSpent()) return End();
        if (!IsLocalBullet || !FighterOf(hit)) return;
        ReportStraightHit(hit);
        CreateBulletHitEffect(hit.point);
    }
    void PlayRuningSe()
    {
        // The player may arrive after the bullet is gone. The callback therefore holds runingSe
        // weakly: if it has expired, the sound is faded out at once, as nobody else would stop it.
        if (const auto& sounds = SoundManager::GetInstance(); sounds && SkillData->runingSe != 0)
            sounds->RegisterCustomerLoopSE(SkillData->runingSe, 1, 1, false, SoundManager::SoundKind::None,
                [held = std::weak_ptr(runingSe)](SEController* player) {
                    if (const auto place = held.lock())
                        *place = player;
                    else if (player)
                        player->FadeOut();
                });
    }
    /// Plays the beam's sound at the point of the beam that is nearest to the camera.
    void PlaceRuningSe()
    {
        const Camera* camera = CameraUtil::FindMainCamera();
        if (!camera || !*runingSe) return;
        // Projects the camera onto the beam and clamps the result to its length. On a beam of 10,
        // a camera 4 units along puts the sound at 4, one behind the muzzle at 0 and one beyond
        // the tip at 10.
        const Vec3 beam = requestPosition - startPosition, along = Normalized(beam);
        const float nearest = glm::dot(camera->transform.Position() - startPosition, along);
        (*runingSe)->transform.SetPosition(startPosition + along * std::clamp(nearest, 0.0f, glm::length(beam)));
    }

    WarningArrow selfWarningArrow;
    const bool lockon;
    bool isCharging = true;
    float chargeTimeLeft, moveTimeLeft = 0;
    const Vec3 baseFireOffset; // in the shooter's local axes
    Vec3 moveSpeed{0};
    const std::shared_ptr<Ref<SEController>> runingSe = std::make_shared<Ref<SEController>>();
};

/// A beam that follows its target while charging, and then sweeps sideways from the target's last position.
class YondelBattleBulletMoveLaserBeam final : public YondelBattleBulletBase {
public:
    // freeParam1 is the time before the attack: with a life time of 5 and a freeParam1 of 2, the
    // attack starts when 3 seconds are left.
    explicit YondelBattleBulletMoveLaserBeam(const Shot& shot)
        : YondelBattleBulletBase(shot), selfWarningArrow(TargetData, &UIYondelBattleFieldMenuObjArrow::SetupAsDanger),
          attackStartTime(bulletLifeTimeLeft - static_cast<float>(SkillData->freeParam1))
    {
        // The muzzle is fixed here and doesn't follow the shooter afterwards, so the arrow needs
        // to be placed only once.
        if (OwnerData->mobData)
            startPosition = MuzzleOf(*OwnerData, TargetData ? TargetData->Position() : targetPosition);
        selfWarningArrow.PointAt(startPosition);
        CreateBulletEffect(false);
        // The effects are requested early and hidden on arrival. One that arrives during the
        // attack is hidden too, but the next update shows it.
        const auto hide = [](EffectController& made) { made.object.SetActive(false); };
        Show(BulletEffect2, SkillData->effect2, EffectSize * SkillData->effect2Scale, startPosition, false, hide);
        Show(impact, SkillData->hitEffect, EffectSize * SkillData->hitEffectScale, startPosition, false, hide);
    }

private:
    void OnUpdate(float) override
    {
        // Tests isAttacking as the previous update left it, so the target is read one last time in
        // the update that starts the attack.
        if (!isAttacking && TargetData) targetPosition = TargetData->Position();
        isAttacking = bulletLifeTimeLeft <= attackStartTime;
        if (!isAttacking) return;

        const float progress = attackStartTime > 0 ? 1 - bulletLifeTimeLeft / attackStartTime : 1;
        // With 3 seconds of attack, 1.5 left and a freeParam2 of 90, the beam has turned by 45.
        // The clamp matters in the bullet's extra last update, when the remaining life time can be
        // negative and progress exceeds 1.
        const float angle = static_cast<float>(SkillData->freeParam2) * std::clamp(progress, 0.0f, 1.0f);
        const Vec3 direction = TurnAbout(upAxis, angle) * Normalized(targetPosition - startPosition);
        // The sweep changes what lies ahead, so the length is measured again in each update.
        const auto wall =
            PhysicsOf(Scene::Current()).Ray(startPosition, direction, bulletFireRange, LayerUtility::MapCollision);
        prevHitCheckPos = startPosition;
        requestPosition = startPosition + direction * (wall ? wall->distance : bulletFireRange);
        // The effects may not have arrived yet, while the beam already hits.
        if (BulletEffect2.Get()) {
            BulletEffect2->object.SetActive(true);
            BulletEffect2->transform.SetRotation(FromToRotation(forwardAxis, direction));
        }
        if (impact.Get()) {
            impact->object.SetActive(wall.has_value());
            impact->transform.SetPosition(requestPosition);
            if (wall) impact->transform.SetRotation(FromToRotation(upAxis, wall->normal));
        }
        // Runs in each update of the attack without an interval, since the beam moves sideways;
        // Strike still lets each collider be hit just once.
        CheckHitLine();
    }
    // The beam doesn't end on a hit, but each earlier hit lowers the damage through
    // PenetrateDecayRate.
    void OnBulletHit(const Hit& hit) override { ReportStraightHit(hit); }

    WarningArrow selfWarningArrow;
    const float attackStartTime; // remaining life time at which the attack starts
    bool isAttacking = false;
    EffectHandle impact;
};

} // namespace

namespace BulletKinds {
// The target is optional for the two beams, which then use the shot's targetPosition; the missile
// needs one.
Bullet Homing(const Shot& shot) { return std::make_unique<YondelBattleBulletHoming>(shot); }
Bullet LaserBeam(const Shot& shot) { return std::make_unique<YondelBattleBulletLaserBeam>(shot); }
Bullet MoveLaserBeam(const Shot& shot) { return std::make_unique<YondelBattleBulletMoveLaserBeam>(shot); }
} // namespace BulletKinds

} // namespace yondel
