/*
 * Holds what the kinds of bullet share: life time, choice of targets, hit tests, damage rates,
 * messages and effects. RequestUpdate drives a bullet by calling the subclass's OnUpdate, which
 * moves requestPosition and runs one of the CheckHit methods over the way from prevHitCheckPos.
 * Those find candidates with physics queries, and Strike filters them and passes the accepted ones
 * to OnBulletHit. From there the subclass can report damage, which is scaled by distance and, for
 * straight shots, by the number of earlier hits.
 */
#include "yondel/battle/bullets/yondel_battle_bullet_base.h"

#include "core/names.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_manager.h"
#include "net/messages.h"
#include "net/vectors.h"
#include "protocol/yondel_battle.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"

#include "engine/physics/physics.h"

namespace yondel {
namespace {

// Needs an existing YondelBattleManager, as the instance is dereferenced without a test.
YondelBattleManager& Battle() { return *YondelBattleManager::GetInstance(); }
Physics& PhysicsOfBattle() { return PhysicsOf(Scene::Current()); }

bool IsFinite(const yondelbattle_damage_struct& damage)
{
    // One test covers four numbers, because a NaN or an infinity in any of them makes the sum
    // non-finite too.
    return std::isfinite(damage.damagerate + damage.position.x + damage.position.y + damage.position.z);
}

} // namespace

// shot.owner and shot.skill must not be null. The shooter's id and team are copied, so damage can
// still be reported after the shooter is gone. Range() runs in the initialiser list and relies on
// PartsData and SkillData being set before it.
YondelBattleBulletBase::YondelBattleBulletBase(const Shot& shot)
    : SkillData(shot.skill), PartsData(shot.part), OwnerData(shot.owner), OwnerObjectId(shot.owner->ObjectID),
      TeamId(shot.owner->TeamId), IsLocalBullet(shot.isLocal),
      BulletSpeed(shot.part ? shot.part->GetBulletSpeed() : shot.skill->bulletSpeed), startPosition(shot.start),
      targetPosition(shot.targetPosition), TargetData(shot.target), bulletFireRange(Range()),
      bulletLifeTimeLeft(shot.skill->lifeTime), requestPosition(shot.start), prevHitCheckPos(shot.start)
{
    constexpr float bullet_max_life_time = 30;
    // A lifeTime of 0 stands for no limit of the skill's own.
    if (bulletLifeTimeLeft == 0) bulletLifeTimeLeft = bullet_max_life_time;
    AnalyseHitLayer(true);
}

float YondelBattleBulletBase::GetBulletGravity(YondelBattleBulletType type)
{
    switch (type) {
    case YondelBattleBulletType::Parabola:
        return parabola_gravity;
    case YondelBattleBulletType::Straight:
    case YondelBattleBulletType::Sniper:
        return normal_straight_gravity;
    default:
        return 0;
    }
}

void YondelBattleBulletBase::RequestUpdate(float seconds)
{
    // The life time doesn't run down while the bullet isn't ready.
    if (!active || !IsReady()) return;
    OnUpdate(seconds);
    bulletLifeTimeLeft -= seconds;
    if (bulletLifeTimeLeft > 0) return;
    // With 0.01 seconds left, an update of 0.03 only sets the flag. The next update calls OnUpdate
    // once more, with the hit test due, and then ends the bullet. Subclasses must therefore cope
    // with a remaining life time below zero.
    if (lifeTimeOut) End();
    lifeTimeOut = true;   // the bullet lives for one more frame
    hitCheckTimeLeft = 0; // the last frame tests the rest of the bullet's way for hits
}

// A quadratic Bézier curve, with the control point as the third argument. It bends towards control
// without reaching it: from 0 to 0 with control at 10, the value at t = 0.5 is 5.
Vec3 YondelBattleBulletBase::CalculateLerpPosition(Vec3 start, Vec3 end, Vec3 control, float t)
{
    return Lerp(Lerp(start, control, t), Lerp(control, end, t), t);
}

// Blends the quadratic curves over the first three and the last three points into a cubic one. It
// starts at path[0], ends at path[3] and is only drawn towards the two points between.
Vec3 YondelBattleBulletBase::CalculateDoubleCtrlBezier(const std::array<Vec3, 4>& path, float t)
{
    return Lerp(
        CalculateLerpPosition(path[0], path[2], path[1], t), CalculateLerpPosition(path[1], path[3], path[2], t), t);
}

bool YondelBattleBulletBase::IsLost(const Ref<YondelBattleBattleData>& fighter)
{
    return !fighter || fighter->IsDead();
}

// The part's range takes precedence over the skill's. Damage is measured against this value and
// not against bulletFireRange, which a subclass may shorten.
float YondelBattleBulletBase::Range() const
{
    return PartsData ? PartsData->GetSkillFireRange() : SkillData->baseFireRangeFar;
}

// The layers depend on the player of this client: healing shots hit the shooter's own team, all others the opposing
// team.
void YondelBattleBulletBase::AnalyseHitLayer(bool includeMapCollision)
{
    // The comparison covers four cases. Damage from the player's team and healing from another
    // team look for Enemy; healing from the player's team and damage from another team look for
    // Friend and MyCharacter.
    const bool isOwnTeam = Battle().SelfTeamID == TeamId;
    hitLayerMask = isOwnTeam != IsRecovery() ? LayerUtility::Enemy.Mask
                                             : LayerUtility::Friend.Mask | LayerUtility::MyCharacter.Mask;
    // With three or more teams, the player's enemies also hit each other.
    const auto isEnemyOfThePlayer = [](const auto* foe) { return foe->BattleData->IsEnemy(); };
    // The layers are now wider than the real targets, so Strike must still compare the teams.
    if (!IsRecovery() && std::ranges::any_of(Foes(), isEnemyOfThePlayer)) hitLayerMask |= LayerUtility::Enemy.Mask;
    if (includeMapCollision) hitLayerMask |= LayerUtility::MapCollision;
}

bool YondelBattleBulletBase::IsRecovery() const
{
    return SkillData->skillType == enum_yondelbattle_skill_type::recover;
}

// Returns false for a candidate that doesn't count, so that the caller can look further. Objects
// without a fighter, such as walls, pass the team test.
bool YondelBattleBulletBase::Strike(const Hit& hit)
{
    const auto* fighter = FighterOf(hit);
    // Refuses fighters of the shooter's team for damage and those of other teams for healing.
    if (fighter && (fighter->TeamId == TeamId) != IsRecovery()) return false; // in the same layer as a target
    if (std::ranges::count(alreadyHitColliderList, hit.collider) != 0) return false;
    // The collider is listed before OnBulletHit, but the hit is counted after it. The first target
    // thus gets a PenetrateDecayRate of 1, and the second gets penetrateRate.
    alreadyHitColliderList.push_back(hit.collider);
    OnBulletHit(hit);
    ++totalHitCount;
    return true;
}

/// Hits a fighter at the place from which the way is tested, such as an enemy so close that the muzzle is inside it:
/// casts ignore objects that contain their start. Neither the shooter, in whom a healing shot begins, nor fighters
/// behind a wall are hit.
bool YondelBattleBulletBase::StrikeAtStart(float radius)
{
    const auto fighters =
        PhysicsOfBattle().Within(prevHitCheckPos, radius, hitLayerMask & ~LayerMask(LayerUtility::MapCollision));
    // Stops at the first fighter that is accepted, so a call strikes at most one. Strike must stay
    // last in the condition, since it already carries out the hit.
    return std::ranges::any_of(fighters, [&](const Ref<Collider>& fighter) {
        const Hit hit{.point = prevHitCheckPos, .normal = upAxis, .collider = fighter};
        const Vec3 middle = fighter->transform.WorldPoint(fighter->center);
        return FighterOf(hit) != OwnerData.Get() &&
               !PhysicsOfBattle().Line(prevHitCheckPos, middle, LayerUtility::MapCollision) && Strike(hit);
    });
}

/// Hits the nearest object that the bullet hasn't passed through before. Several casts are needed, since a cast ignores
/// objects that contain its start.
template <class Cast> bool YondelBattleBulletBase::StrikeNext(Cast cast)
{
    constexpr float inside = 0.1f;
    // If the bullet hasn't moved, length is 0 and the loop doesn't run.
    const Vec3 way = requestPosition - prevHitCheckPos, direction = Normalized(way);
    const float length = glm::length(way);
    for (float passed = 0; passed < length;) {
        const auto hit = cast(prevHitCheckPos + direction * passed, direction, length - passed);
        if (!hit) return false;
        if (Strike(*hit)) return true;
        // A wall that was struck before still blocks the way, so nothing behind it is tested.
        if (LayerUtility::IsMapLayer(hit->collider->object.layer)) return false;
        // Continues just inside the refused object, which the next cast then ignores. On a way of
        // 10 with such an object at 3, the next cast starts at 3.1 and covers 6.9.
        passed += hit->distance + inside;
    }
    return false;
}

// A hit at the start skips the cast, so a call strikes one object at most. The start is tested
// with bulletSize even if the cast uses a wider radius.
bool YondelBattleBulletBase::CheckHit(float radius)
{
    return StrikeAtStart(SkillData->bulletSize) || StrikeNext([&](Vec3 from, Vec3 direction, float length) {
        return PhysicsOfBattle().Sphere(from, radius, direction, length, hitLayerMask);
    });
}

bool YondelBattleBulletBase::CheckHit() { return CheckHit(SkillData->bulletSize); }

// size holds full lengths, while the cast takes half of them: 6 by 2 by 2 becomes 3 by 1 by 1,
// with a radius of 1 at the start.
bool YondelBattleBulletBase::CheckHitRectangle(Vec3 size)
{
    return StrikeAtStart(size.y / 2) || StrikeNext([&](Vec3 from, Vec3 direction, float length) {
        return PhysicsOfBattle().Box(from, size / 2.0f, noTurn, direction, length, hitLayerMask);
    });
}

// Strikes everything along the way instead of the nearest object. The result is also true if
// Strike refused all that was found, so it tells that something is in the way, not that something
// new was hit.
bool YondelBattleBulletBase::CheckHitLine()
{
    const bool isClose = StrikeAtStart(SkillData->bulletSize);
    const Vec3 way = requestPosition - prevHitCheckPos;
    const auto hits =
        PhysicsOfBattle().Spheres(prevHitCheckPos, SkillData->bulletSize, way, glm::length(way), hitLayerMask);
    for (const Hit& hit : hits) Strike(hit);
    return isClose || !hits.empty();
}

// Doesn't restart the interval itself. Until the caller does so, usually through OnChecked, each
// further call returns true.
bool YondelBattleBulletBase::IsHitCheckTime(float seconds)
{
    if (hitCheckTimeLeft <= 0) return true;
    hitCheckTimeLeft -= seconds;
    return false;
}

// The start moves up only after a miss, so no stretch of the way is left untested. After a hit,
// the same way is tested again in the next update.
void YondelBattleBulletBase::OnChecked(bool hit)
{
    if (hit) return;
    prevHitCheckPos = requestPosition;
    hitCheckTimeLeft = hit_check_interval_time;
}

float YondelBattleBulletBase::PenetrateDecayRate() const
{
    return std::pow(SkillData->penetrateRate, static_cast<float>(totalHitCount));
}

// Asks whether the next hit would be too weak. With a penetrateRate of 0.5 and a decreaseMinRate
// of 0.2, the third OnBulletHit sees two counted hits: 0.25 times 0.5 is 0.125, so the bullet is
// spent.
bool YondelBattleBulletBase::IsSpent() const
{
    return PenetrateDecayRate() * SkillData->penetrateRate <= SkillData->decreaseMinRate;
}

YondelBattleBattleData* YondelBattleBulletBase::FighterOf(const Hit& hit)
{
    return hit.collider ? hit.collider->object.Get<YondelBattleBattleData>() : nullptr;
}

// Falls evenly from 1 at no distance to decreaseMinRate at farthest: with 0.4, half the distance
// gives 0.7. Callers make sure that range doesn't exceed farthest, so a farthest of 0 comes only
// with a range of 0 and is never divided by.
float YondelBattleBulletBase::DecreasedRate(float range, float farthest) const
{
    return range > 0 ? 1 - (1 - SkillData->decreaseMinRate) * range / farthest : 1;
}

auto YondelBattleBulletBase::CaculateStraightDamage(const YondelBattleBattleData& to, float range) const
    -> std::optional<Damage>
{
    if (range > Range()) return std::nullopt;
    // Distance and penetration multiply: 0.7 for the distance and 0.5 after one hit give 0.35.
    return CaculateStraightlyDamage(to, DecreasedRate(range, Range()) * PenetrateDecayRate());
}

auto YondelBattleBulletBase::CaculateParabolaDamage(const YondelBattleBattleData& to, float range) const
    -> std::optional<Damage>
{
    // range is the distance from the centre of the blast here, and the rate falls over damageRange
    // instead of the firing range.
    if (range > Range() || range > SkillData->damageRange) return std::nullopt;
    return CaculateStraightlyDamage(to, DecreasedRate(range, SkillData->damageRange));
}

auto YondelBattleBulletBase::CaculateStraightlyDamage(const YondelBattleBattleData& to, float rate) const -> Damage
{
    return {.objectid = to.ObjectID,
        .fromobjectid = OwnerObjectId,
        .skillcode = SkillData->code,
        .position = c3sVector4(OwnerData ? OwnerData->Position() : startPosition),
        .damagerate = rate};
}

void YondelBattleBulletBase::RequestSendDamage(std::vector<Damage> damages)
{
    // One non-finite entry is dropped without holding back the others, and an empty list sends no
    // message.
    std::erase_if(damages, [](const Damage& damage) { return !IsFinite(damage); });
    if (!damages.empty()) Sender().Send(C2T_yondelbattle_damage{std::move(damages)});
}

void YondelBattleBulletBase::ReportStraightHit(const Hit& hit) const
{
    const auto* fighter = FighterOf(hit);
    // Bullets that aren't local still show their effects but send no damage.
    if (!IsLocalBullet || !fighter) return;
    if (const auto damage = CaculateStraightDamage(*fighter, glm::distance(hit.point, startPosition)))
        RequestSendDamage({*damage});
}

// Lists living fighters of teams other than the shooter's. The pointers aren't owned, so use them
// at once and don't keep them.
std::vector<YondelBattleFieldCharacterBase*> YondelBattleBulletBase::Foes() const
{
    std::vector<YondelBattleFieldCharacterBase*> foes;
    Battle().ForEachCharacter([&](YondelBattleFieldCharacterBase& character) {
        if (character.BattleData && !character.IsDead() && character.BattleData->TeamId != TeamId)
            foes.push_back(&character);
    });
    return foes;
}

bool YondelBattleBulletBase::ReportBlast(Vec3 sight) const
{
    // A missing bone counts as hidden.
    const auto isHidden = [sight](const Ref<Transform>& bone) {
        return !bone || PhysicsOfBattle().Line(sight, bone->Position(), LayerUtility::MapCollision);
    };
    std::vector<Damage> damages;
    for (const auto* foe : Foes()) {
        const auto& bones = foe->HitCheckTran;
        // One visible bone is enough to be hit. A foe without a bone list isn't tested for cover
        // at all.
        if (!bones.empty() && std::ranges::all_of(bones, isHidden)) continue;
        const Vec3 middle = foe->BattleData->Position() + YondelBattleSights::visable_check_world_offset;
        // Cover is judged from sight, but the distance is measured from requestPosition.
        if (const auto damage = CaculateParabolaDamage(*foe->BattleData, glm::distance(middle, requestPosition)))
            damages.push_back(*damage);
    }
    // Must be read before the list is moved away.
    const bool reachesAny = !damages.empty();
    RequestSendDamage(std::move(damages));
    return reachesAny;
}

void YondelBattleBulletBase::Show(EffectHandle& effect, std::uint32_t id, Vec3 scale, Vec3 place, bool isLoop,
    std::function<void(EffectController&)> onArrival)
{
    // The old effect is released even if no new one follows, because the id is 0 or there is no
    // effect root.
    effect.Release();
    auto* root = EffectRootController::FindEffectRoot();
    if (!root || id == 0) return;
    // The effect arrives through a callback, so the handle can still be empty after this call. The
    // scale is set before onArrival runs.
    root->CreateEffectToController({.id = static_cast<int>(id), .loop = isLoop, .pos = place},
        effect.Expect([scale, onArrival = std::move(onArrival)](EffectController& made) {
            made.transform.SetLocalScale(scale);
            if (onArrival) onArrival(made);
        }));
}

void YondelBattleBulletBase::CreateBulletEffect(bool isLoop)
{
    // The callback copies the sound's id instead of capturing the bullet, so it doesn't depend on
    // the bullet's life.
    Show(BulletEffect, SkillData->effect1, EffectSize * SkillData->effect1Scale, startPosition, isLoop,
        [se = SkillData->runingSe](EffectController& made) {
            if (se != 0) SoundManager::LoopSE(se, made.object);
        });
}

void YondelBattleBulletBase::CreateWarnEffect(bool isLoop)
{
    Show(WarnEffect, SkillData->warnEffect, EffectSize * SkillData->warnEffectScale, targetPosition, isLoop);
}

// Skips effects that haven't arrived. Since positions are set in full and not added up, a late
// effect jumps to the right place on the next call.
void YondelBattleBulletBase::MoveBullet()
{
    if (BulletEffect) {
        BulletEffect->transform.SetPosition(requestPosition);
        BulletEffect->transform.SetRotation(requestRotation);
    }
    if (WarnEffect) WarnEffect->transform.SetPosition(targetPosition);
}

void YondelBattleBulletBase::CreateBulletHitEffect(Vec3 position) const
{
    Battle().CreateBulletHitEffect(static_cast<int>(SkillData->hitEffect), SkillData->hitEffectScale, position);
}

void YondelBattleBulletBase::CreateBulletGroundHitEffect(const Hit& hit) const
{
    Battle().CreateGroundHitEffect(
        static_cast<int>(SkillData->groundHitEffect), SkillData->groundHitEffectScale, hit.point, hit.normal);
}

void YondelBattleBulletBase::CreateMobHitEffect(const Hit& hit) const
{
    constexpr int mob_hit_effect = 33501067;
    // Uses the skill's ground effect scale, though the effect itself is the same for all skills.
    Battle().CreateGroundHitEffect(mob_hit_effect, SkillData->groundHitEffectScale, hit.point, hit.normal);
}

void YondelBattleBulletBase::PlayFireSe() const
{
    // An id of 0 means that the skill has no firing sound.
    if (SkillData->fireSe != 0) SoundManager::OneShotSE(SkillData->fireSe, startPosition);
}

} // namespace yondel
