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

/// A shot of a yondel battle, from its muzzle to what it does where it strikes. Every client shows it; the one that has
/// fired it judges whom it hits, and tells the server.
class YondelBattleBulletBase : public Tracked {
public:
    struct Shot {
        Ref<YondelBattleBattleData> owner;
        Row<YondelBattleSkillData> skill;
        Row<YondelBattlePartsData> part; // none: a monster's, or that of a yondel itself
        Vec3 start{0}, direction{0}, targetPosition{0};
        Ref<YondelBattleBattleData> target;
        bool isLocal = false;
    };
    virtual ~YondelBattleBulletBase() = default;

    /// By how much one of this kind falls, for whoever aims ahead.
    static float GetBulletGravity(YondelBattleBulletType type);

    /// One frame.
    void RequestUpdate(float seconds);
    bool Active() const { return active; }

    const Row<YondelBattleSkillData> SkillData;
    const Row<YondelBattlePartsData> PartsData;
    const Ref<YondelBattleBattleData> OwnerData;
    const std::uint32_t OwnerObjectId, TeamId;
    const bool IsLocalBullet;
    const float BulletSpeed;
    Vec3 startPosition, targetPosition;
    /// How far it does damage.
    float Range() const;

protected:
    static constexpr float parabola_gravity = 4.9f, normal_straight_gravity = 0.49f;
    static constexpr float hit_check_interval_time = 0.2f;

    explicit YondelBattleBulletBase(const Shot& shot);

    virtual void OnUpdate(float seconds) = 0;
    /// One that waits for its effect neither moves nor ages.
    virtual bool IsReady() const { return true; }
    void End() { active = false; }

    Ref<YondelBattleBattleData> TargetData;
    /// The owner has left or is dead; so for the target.
    bool IsOwnerLost() const { return IsLost(OwnerData); }
    bool IsTargetLost() const { return IsLost(TargetData); }

    float bulletFireRange, bulletLifeTimeLeft;
    /// For so long a way; one that doesn't move stays as long as its skill says.
    float FlightTime(float way) const { return BulletSpeed > 0 ? way / BulletSpeed : bulletLifeTimeLeft; }
    Vec3 requestPosition; // where it is now
    /// Points of a flight that bends: towards the two middle ones of four, or to one control point.
    static Vec3 CalculateDoubleCtrlBezier(const std::array<Vec3, 4>& path, float t);
    static Vec3 CalculateLerpPosition(Vec3 start, Vec3 end, Vec3 control, float t);
    Quat requestRotation = noTurn;

    // Hits: what lies between prevHitCheckPos and where it is now. Nothing is hit twice.
    std::uint32_t hitLayerMask = 0;
    Vec3 prevHitCheckPos;
    float hitCheckTimeLeft = hit_check_interval_time;
    void AnalyseHitLayer(bool includeMapCollision);
    virtual void OnBulletHit(const Hit&) {}
    bool CheckHit(float radius);
    bool CheckHit();
    /// All on the way. True also when it has hit them before.
    bool CheckHitLine();
    bool CheckHitRectangle(Vec3 size);
    /// Whether the next test is due.
    bool IsHitCheckTime(float seconds);
    /// The next test starts here, after the interval; after a hit it comes with the next frame, from the same place.
    void OnChecked(bool hit);
    /// By what it has gone through before the hit that is being handled.
    float PenetrateDecayRate() const;
    /// With that hit it has gone through as much as it can.
    bool IsSpent() const;
    /// Whom it has hit; none for a wall.
    static YondelBattleBattleData* FighterOf(const Hit& hit);

    // Damage. The server makes it of a share of the skill's; none is reported for who is out of reach.
    using Damage = yondelbattle_damage_struct;
    /// The share falls with the way, down to the skill's least at the end of its reach, and with each fighter before.
    std::optional<Damage> CaculateStraightDamage(const YondelBattleBattleData& to, float range) const;
    /// The share falls from the middle of a blast to its edge.
    std::optional<Damage> CaculateParabolaDamage(const YondelBattleBattleData& to, float range) const;
    Damage CaculateStraightlyDamage(const YondelBattleBattleData& to, float rate = 1) const;
    static void RequestSendDamage(std::vector<Damage> damages);
    /// Of a bullet that flies straight, when this client judges it.
    void ReportStraightHit(const Hit& hit) const;
    /// All who are alive and of another team; the players' yondels come first.
    std::vector<YondelBattleFieldCharacterBase*> Foes() const;
    /// Of a blast where it is now, for all but those that the map hides from `sight`. False: it reaches nobody.
    bool ReportBlast(Vec3 sight) const;

    // What is seen and heard. An id of 0 is nothing.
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
    bool Strike(const Hit& hit);
    template <class Cast> bool StrikeNext(Cast cast);

    bool active = true, lifeTimeOut = false;
    std::uint32_t totalHitCount = 0;
    std::vector<Ref<Collider>> alreadyHitColliderList;
};

} // namespace yondel
