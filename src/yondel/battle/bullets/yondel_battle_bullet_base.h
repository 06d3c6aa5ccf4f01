#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include <array>
#include <functional>
#include <memory>

namespace engine {
class Collider;
struct Hit;
} // namespace engine

namespace yondel {

class YondelBattleBattleData;
class YondelBattleFieldCharacterBase;

/// A shot in a yondel battle, from the muzzle to its impact. Every client shows it. Only the client that fired it
/// decides who is hit and reports that to the server; hits of the types AreaAroundSelf and TopAttack are reported by
/// every client.
class YondelBattleBulletBase : public Tracked {
public:
    struct Shot {
        Ref<YondelBattleBattleData> owner;
        Row<YondelBattleSkillData> skill;
        Row<YondelBattlePartsData> part; // none for monsters' shots and a yondel's action skills
        Vec3 start{0}, direction{0}, targetPosition{0};
        Ref<YondelBattleBattleData> target;
        bool isLocal = false;
    };
    virtual ~YondelBattleBulletBase() = default;

    /// The gravity that acts on this type of bullet, for aiming.
    static float GetBulletGravity(YondelBattleBulletType type);

    /// Called in each frame.
    void RequestUpdate(float seconds);
    bool Active() const { return active; }

    const Row<YondelBattleSkillData> SkillData;
    const Row<YondelBattlePartsData> PartsData;
    const Ref<YondelBattleBattleData> OwnerData;
    const std::uint32_t OwnerObjectId, TeamId;
    const bool IsLocalBullet;
    const float BulletSpeed;
    Vec3 startPosition, targetPosition;
    /// The distance up to which the shot causes damage.
    float Range() const;

protected:
    static constexpr float parabola_gravity = 4.9f, normal_straight_gravity = 0.49f;
    static constexpr float hit_check_interval_time = 0.2f;

    explicit YondelBattleBulletBase(const Shot& shot);

    virtual void OnUpdate(float seconds) = 0;
    /// While a bullet waits for its effect, it neither moves nor ages.
    virtual bool IsReady() const { return true; }
    void End() { active = false; }

    Ref<YondelBattleBattleData> TargetData;
    /// Whether the owner has left or died; IsTargetLost says the same of the target.
    bool IsOwnerLost() const { return IsLost(OwnerData); }
    bool IsTargetLost() const { return IsLost(TargetData); }

    float bulletFireRange, bulletLifeTimeLeft;
    /// The time for this distance. A bullet without a speed lives as long as its skill says.
    float FlightTime(float way) const { return BulletSpeed > 0 ? way / BulletSpeed : bulletLifeTimeLeft; }
    Vec3 requestPosition; // current position
    /// Points on Bezier curves: between the first and the last point of `path` with the others as control points, or
    /// between `start` and `end` with one control point.
    static Vec3 CalculateDoubleCtrlBezier(const std::array<Vec3, 4>& path, float t);
    static Vec3 CalculateLerpPosition(Vec3 start, Vec3 end, Vec3 control, float t);
    Quat requestRotation = noTurn;

    // Hit tests check the way from prevHitCheckPos to the current position. Nothing is hit twice.
    std::uint32_t hitLayerMask = 0;
    Vec3 prevHitCheckPos;
    float hitCheckTimeLeft = hit_check_interval_time;
    void AnalyseHitLayer(bool includeMapCollision);
    virtual void OnBulletHit(const Hit&) {}
    bool CheckHit(float radius);
    bool CheckHit();
    /// Hits everything on the way, not only the nearest object. Also true if all of it has been hit before.
    bool CheckHitLine();
    bool CheckHitRectangle(Vec3 size);
    /// Counts down to the next hit test and returns whether it is due.
    bool IsHitCheckTime(float seconds);
    /// Without a hit, the next test starts from here after the interval. After a hit, it follows in the next frame from
    /// the same place.
    void OnChecked(bool hit);
    /// The factor for the damage after passing through the fighters that were hit before.
    float PenetrateDecayRate() const;
    /// Whether this hit was the last one that the bullet can penetrate.
    bool IsSpent() const;
    /// The fighter that was hit; none for a wall.
    static YondelBattleBattleData* FighterOf(const Hit& hit);

    // Damage is reported as a share of the skill's damage, which the server computes. Fighters out of range aren't
    // reported.
    using Damage = yondelbattle_damage_struct;
    /// The share decreases with the distance, down to the skill's minimum at the end of its range, and with each
    /// penetrated fighter.
    std::optional<Damage> CaculateStraightDamage(const YondelBattleBattleData& to, float range) const;
    /// The share decreases from the centre of the explosion to its edge.
    std::optional<Damage> CaculateParabolaDamage(const YondelBattleBattleData& to, float range) const;
    Damage CaculateStraightlyDamage(const YondelBattleBattleData& to, float rate = 1) const;
    static void RequestSendDamage(std::vector<Damage> damages);
    /// For bullets that fly straight. Does nothing if another client fired the bullet.
    void ReportStraightHit(const Hit& hit) const;
    /// All living fighters of other teams, players' yondels first.
    std::vector<YondelBattleFieldCharacterBase*> Foes() const;
    /// Reports an explosion at the bullet's position, except for fighters whom the map hides from `sight`. False when
    /// it reaches nobody.
    bool ReportBlast(Vec3 sight) const;

    // Effects and sounds. An id of 0 means none.
    EffectHandle BulletEffect, BulletEffect2, WarnEffect;
    Vec3 EffectSize{1};
    static void Show(EffectHandle& effect, std::uint32_t id, Vec3 scale, Vec3 place, bool isLoop,
        std::function<void(EffectController&)> onArrival = {});
    void CreateBulletEffect(bool isLoop);
    void CreateWarnEffect(bool isLoop);
    virtual void MoveBullet();
    void CreateBulletHitEffect(Vec3 position) const;
    void CreateBulletGroundHitEffect(const Hit& hit) const;
    void CreateMobHitEffect(const Hit& hit) const;
    void PlayFireSe() const;

private:
    float DecreasedRate(float range, float farthest) const;
    static bool IsLost(const Ref<YondelBattleBattleData>& fighter);
    bool IsRecovery() const;
    bool Strike(const Hit& hit);
    bool StrikeAtStart(float radius);
    template <class Cast> bool StrikeNext(Cast cast);

    bool active = true, lifeTimeOut = false;
    std::uint32_t totalHitCount = 0;
    std::vector<Ref<Collider>> alreadyHitColliderList;
};

} // namespace yondel
