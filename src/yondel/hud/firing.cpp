/*
 * Turns taps on the weapon buttons and the camera's view into shots. Begin, or later Update, fills
 * the buttons once the parts are loaded and selects a weapon; the selected button then decides how
 * aiming and firing work. Each frame Update moves the drop point of ballistic weapons and colours
 * the crosshair. FireSkill builds muzzle, direction and goal from that state, and Shoot hands them
 * to the local bullet manager and to the battle's network request. The aiming helpers read the
 * selected button without checking it, so their callers must make sure that there is one.
 */
#include "yondel/hud/firing.h"

#include "core/names.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "ui/motion/presentation.h"
#include "ui/widgets.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/fighters/yondel_battle_field_parts.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/buttons/ui_yondel_battle_hud_skill_button.h"
#include "yondel/hud/yondel_battle_field_menu.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

using Self = YondelBattleFiring;
using Bullet = YondelBattleBulletType;

// Aiming looks much farther than a weapon may reach. The drop point is recomputed about 20 times a
// second.
constexpr float staight_line_check_range = 10000, max_ballistic_fly_time = 20, parabola_line_update_interval = 0.05f;
// A flight of 20 seconds in steps of 0.2 makes about 100 casts per computation, so a smaller step
// costs more in proportion.
constexpr float ballisticStep = 0.2f; // seconds
constexpr float max_center_scale_value = 2;
// Casts pass through whatever is on neither of these layers.
constexpr LayerMask hitLayerMask = LayerUtility::MapCollision | LayerUtility::Enemy.Mask;

// The direction must have length 1, because the reach is given separately. A size of 0 makes a
// ray, as a sphere needs a radius.
std::optional<Hit> Cast(Vec3 from, Vec3 direction, float size, float length)
{
    const Physics& physics = PhysicsOf(Scene::Current());
    return size > 0 ? physics.Sphere(from, size, direction, length, hitLayerMask)
                    : physics.Ray(from, direction, length, hitLayerMask);
}

// The types that show a drop point and take their goal from it in FireSkill.
bool FliesInAnArc(Bullet type) { return type == Bullet::Parabola || type == Bullet::TopAttack; }

} // namespace

Self::YondelBattleFiring(YondelBattleFieldMenu& hud) : hud(hud) {}

// Requires an own yondel. FireSkill therefore checks hud.OwnYondel() before it gets here.
YondelBattleBattleData& Self::Own() const { return *hud.OwnYondel()->BattleData; }

std::array<Ref<UIYondelBattleHUDSkillButton>, 3> Self::Weapons() const
{
    return {primarySkillButton, secondarySkillButton, tertiarySkillButton};
}

// If the parts are still loading, TakeWeapons returns at once and awaitsWeapons stays set, so that
// Update tries again every frame.
void Self::Begin()
{
    selectedSkillButton = nullptr;
    awaitsWeapons = true;
    TakeWeapons();
}

void Self::End() { dropPointEffectController.Release(); }

void Self::TakeWeapons()
{
    if (!awaitsWeapons || Own().IsLoadingParts()) return;
    // Cleared first, so the setup runs once per Begin.
    awaitsWeapons = false;
    UIUtility::SetActive(centerTargetSightShakeController, true);
    UIUtility::SetActive(scopeShakeController, false);
    UIUtility::SetActive(centerTargetSightHitMarker, false);
    selectedSkillButton = nullptr;
    const YondelBattleBattleData& own = Own();
    using Slot = YondelBattleYondelPartsSlot;
    // The order counts: the loop at the end selects the first weapon in it that can be selected.
    const std::tuple<UIYondelBattleHUDSkillButton&, Slot, Row<YondelBattleSkillData>> weapons[] = {
        {*primarySkillButton, Slot::Main_Weapon, own.PrimarySkill()},
        {*secondarySkillButton, Slot::Sub_Weapon, own.SecondarySkill()},
        {*tertiarySkillButton, Slot::Top_Weapon, own.TertiarySkill()}};
    for (const auto& [button, slot, skill] : weapons) {
        // An empty slot gives no part, and the button is then set up with null parts data.
        const auto* part = own.FieldPartsController ? own.FieldPartsController->GetPartCharacter(slot) : nullptr;
        button.Setup(slot, part ? part->partInfo.YBPartsData : nullptr, skill,
            [this](UIYondelBattleHUDSkillButton& tapped) { OnClickSkill(tapped); });
        button.ClearBuffEffect();
    }
    actionSkillButton->Setup(
        own.ActionSkill, [this](UIYondelBattleHUDSkillButton& tapped) { OnClickActionButton(tapped); });
    // A separate loop, because selecting one weapon notifies all three buttons, which must be set
    // up by then. OnClickSkill leaves the selection empty when it refuses a button: if the primary
    // is refused, the secondary is tried, and once that is taken the tertiary is skipped.
    for (const auto& [button, slot, skill] : weapons)
        if (!selectedSkillButton) OnClickSkill(button);
}

void Self::OnClickSkill(UIYondelBattleHUDSkillButton& button)
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (battle->IsSelfChangingToAction()) return;
    // A second tap on the selected weapon either fires or does nothing. It never repeats the
    // selection below, which would restart the drop point effect.
    if (selectedSkillButton == &button) {
        if (NoneFireButtonMode) OnClickFireButton();
        return;
    }
    if (!button.IsSelectableSkill()) return;
    selectedSkillButton = &button;
    for (const auto& weapon : Weapons()) weapon->OnSkillSelected(button);
    battle->SetupCurrentSkill(button.SkillData, button.PartsData);

    // The mark of the previous weapon goes first, even if the new one needs none. The new handle
    // may still be empty when UpdateDropPoint runs, which is why it is tested there.
    dropPointEffectController.Release();
    auto* effects = EffectRootController::FindEffectRoot();
    if (FliesInAnArc(button.SkillData->bulletType) && effects)
        effects->CreateEffectToController({.id = EffectID::YondelBattleBulletDropPoint, .loop = true, .pos = Vec3(0)},
            dropPointEffectController.Expect());

    const YondelBattlePartActionType action = button.PartsData->actionMode;
    battle->SetupPartActionModeIsUsable(action);
    UIUtility::SetActive(partActionModeBtnSprite, action == YondelBattlePartActionType::AdsMode);
    // A weapon without a part action can't stay in the aiming mode that the previous weapon
    // entered.
    if (action == YondelBattlePartActionType::Noth && battle->IsSelfCharaAdsMode()) battle->RequestChangeAdsMode(false);
    // With a sniper weapon the crosshair is hidden, so Recoil has only the scope to shake.
    UIUtility::SetActive(centerTargetSightShakeController, button.SkillData->bulletType != Bullet::Sniper);
}

void Self::OnClickFireButton()
{
    if (YondelBattleManager::IsMobileInput()) FireSkill();
}

void Self::ResetSkills()
{
    for (const auto& weapon : Weapons()) weapon->ResetSkill();
    actionSkillButton->ResetSkill();
}

// The scope and the crosshair exclude each other, and a mode other than these two hides both.
void Self::OnChangeCameraMode(YondelBattleCameraMode mode)
{
    UIUtility::SetActive(scopeShakeController, mode == YondelBattleCameraMode::SniperPlay);
    UIUtility::SetActive(aimSightRootWidget, mode == YondelBattleCameraMode::NormalPlay);
}

void Self::Update()
{
    // Comes before the checks below, since it may select the first weapon in this very frame.
    TakeWeapons();
    const float seconds = hud.object.GetScene().time.delta;
    // The crosshair shrinks by 1 per second: from 1.5 it is back to normal after half a second.
    // std::max ends at exactly 1, so the comparison with 1 is reliable.
    if (centerScaleValue != 1) {
        centerScaleValue = std::max(centerScaleValue - seconds, 1.0f);
        centerTargetSightShakeController->transform.SetLocalScale(Vec3(centerScaleValue));
    }
    if (hitMarkerTimeLeft > 0) {
        hitMarkerTimeLeft -= seconds;
        // The time left ends at or below 0, so the outer condition fails from the next frame on
        // and the marker is hidden once.
        if (hitMarkerTimeLeft <= 0) UIUtility::SetActive(centerTargetSightHitMarker, false);
    }
    if (!YondelBattleManager::GetInstance()->IsRoundStart() || !selectedSkillButton) return;
    if (FliesInAnArc(selectedSkillButton->SkillData->bulletType)) UpdateDropPoint();
    centerTargetSightSprite->SetColor(HasEnemyInSight() ? Color{1, 0, 0, 1} : Color{1, 1, 1, 1});
}

// Works in two steps, as a shot does: the camera's ray finds the point under the crosshair, then a
// cast from the muzzle towards it finds what is really hit. A wall in front of the muzzle thus
// keeps the crosshair white, and so does an enemy beyond the weapon's range.
bool Self::HasEnemyInSight() const
{
    const YondelBattleSkillData& skill = *selectedSkillButton->SkillData;
    if (skill.bulletType != Bullet::Straight && skill.bulletType != Bullet::ShotGun) return false;
    const Vec3 from = FirePosition();
    const auto hit = Cast(from, Normalized(GetStraightTargetPos(skill.bulletSize) - from), skill.bulletSize,
        selectedSkillButton->PartsData->GetSkillFireRange());
    // The mask also lets map geometry stop the cast, so the layer tells an enemy from a wall.
    return hit && hit->collider && hit->collider->object.layer == LayerUtility::Enemy.Layer;
}

Vec3 Self::FirePosition() const
{
    YondelBattleBattleData& own = Own();
    // Without a parts controller there is no muzzle, and the yondel's own position stands in.
    return own.FieldPartsController ? own.FieldPartsController->GetFirePos(selectedSkillButton->Slot) : own.Position();
}

// The simulated arc and ArcDirection both start from these two points; they must agree, or shots
// would miss the mark. The start is an offset in the yondel's space and turns with it, while the
// far point lies on the camera's ray.
Self::ArcAim Self::GetArcAim() const
{
    const Ray ray = AimRay();
    return {Own().transform.WorldPoint(camera_fire_start_pos_offset),
        ray.from + ray.direction * float(camera_view_sight_cross_range)};
}

/// Shows where a ballistic shot would land. The position is computed every few frames, and the mark glides to it.
void Self::UpdateDropPoint()
{
    const YondelBattleBattleData* target = hud.aiming.LockedTarget();
    // A locked target takes the mark at once. Otherwise each frame covers a share of the remaining
    // way: with 0.9, a distance of 10 becomes 1, then 0.1.
    currentAimHitPosition =
        target ? target->Position() : Lerp(currentAimHitPosition, currentAimHitPositionTemp, dropPointLerpValue);
    if (dropPointEffectController)
        dropPointEffectController->transform.SetPosition(currentAimHitPosition + upAxis * 0.05f);
    nextAimSightUpdateTimeLeft -= hud.object.GetScene().time.delta;
    if (nextAimSightUpdateTimeLeft > 0) return;
    // Adding keeps the remainder, so the average rate holds: 0.01 left minus a frame of 0.03 gives
    // -0.02, and the next wait is 0.03.
    nextAimSightUpdateTimeLeft += parabola_line_update_interval;
    const YondelBattleSkillData& skill = *selectedSkillButton->SkillData;
    currentAimHitPositionTemp = skill.bulletType == Bullet::Parabola ? GetParabolaBulletTargetPos(skill.bulletSize)
                                                                     : GetTopAttackBulletTargetPos(skill.bulletSize);
}

/// From the camera through a position on the HUD.
Ray Self::RayThrough(Vec2 place) const
{
    const Camera* camera = CameraUtil::FindMainCamera();
    return camera ? camera->RayThrough(ScreenOf(hud).ToPixels(place)) : Ray();
}

Ray Self::AimRay() const { return RayThrough(Vec2(aimSightRootWidget->transform.Position())); }

Vec2 Self::SightPosition() const { return Vec2(centerTargetSightShakeController->transform.Position()); }

/// The first hit along the ray. Without one, the end of the weapon's range, raised by `missHeight`.
Vec3 Self::AimedAt(const Ray& ray, float size, float missHeight) const
{
    // The point may lie beyond the weapon's range. It sets the direction of the shot, not its
    // reach.
    if (const auto hit = Cast(ray.from, ray.direction, size, staight_line_check_range)) return hit->point;
    return ray.from + ray.direction * selectedSkillButton->PartsData->GetSkillFireRange() + upAxis * missHeight;
}

Vec3 Self::GetStraightTargetPos(float size) const { return AimedAt(AimRay(), size, targetUpDiffCorrection); }

// Goes through the HUD's origin instead of the crosshair widget, which is hidden in the scope's
// camera mode.
Vec3 Self::GetSniperBulletTargetPos(float size) const { return AimedAt(RayThrough(Vec2(0)), size, 0); }

// If nothing is hit within range, a second cast goes straight down from the end of the range to
// find the ground below. Without ground, that end itself is the result, in mid-air.
Vec3 Self::GetTopAttackBulletTargetPos(float size) const
{
    const Ray ray = AimRay();
    const float range = selectedSkillButton->PartsData->GetSkillFireRange();
    if (const auto hit = Cast(ray.from, ray.direction, size, range)) return hit->point;
    const Vec3 end = ray.from + ray.direction * range;
    const auto ground = Cast(end, -upAxis, size, staight_line_check_range);
    return ground ? ground->point : end;
}

// Follows the flight in short straight pieces and returns the first hit. Gravity acts before each
// move: with a gravity of 10, a level shot has a speed.y of -2 in the first step and drops by 0.4.
Vec3 Self::GetParabolaBulletTargetPos(float size) const
{
    const auto [start, farPoint] = GetArcAim();
    Vec3 at = start, speed = Normalized(farPoint - start) * selectedSkillButton->PartsData->GetBulletSpeed();
    const float gravity = YondelBattleBulletBase::GetBulletGravity(Bullet::Parabola);
    for (float left = max_ballistic_fly_time; left > 0; left -= ballisticStep) {
        speed.y -= gravity * ballisticStep;
        const Vec3 way = speed * ballisticStep;
        if (const auto hit = Cast(at, Normalized(way), size, glm::length(way))) return hit->point;
        at += way;
    }
    // Nothing was hit in the whole flight time, so the last position reached has to do.
    return at;
}

void Self::SetSniperBulletTargetCache()
{
    // Without a selected weapon the cache keeps its last value.
    if (selectedSkillButton) CurrentTargetPosCache = GetStraightTargetPos(selectedSkillButton->SkillData->bulletSize);
}

/// The direction in which a shot must leave the muzzle to come down near the drop point that the player sees.
Vec3 Self::ArcDirection(Vec3 muzzle) const
{
    const auto [start, farPoint] = GetArcAim();
    // The arc was computed from GetArcAim's start, but the bullet leaves the muzzle. The far
    // point's distance is scaled to the muzzle's distance: if it is 18 from the start, and the
    // mark 36 from the start and 40 from the muzzle, the shot passes the far point's height after
    // 18 / 36 * 40 = 20.
    const float seen = HorizontalDistance(currentAimHitPosition, start);
    const Vec3 ahead = Normalized(Horizontal(currentAimHitPosition - muzzle));
    // A mark directly above or below either point gives no heading, and a seen distance of 0 would
    // divide by zero.
    if (seen == 0 || ahead == Vec3(0)) return Own().transform.Forward();
    const float reach = HorizontalDistance(farPoint, start) / seen * HorizontalDistance(currentAimHitPosition, muzzle);
    const Vec3 through = muzzle + ahead * reach;
    return Normalized(Vec3(through.x, farPoint.y, through.z) - muzzle);
}

void Self::FireSkill()
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle || !battle->IsRoundStart() || !hud.OwnYondel() || hud.OwnYondel()->IsDead() || !selectedSkillButton ||
        !selectedSkillButton->IsSkillCanFire())
        return;
    const YondelBattleSkillData& skill = *selectedSkillButton->SkillData;
    const Vec3 muzzle = FirePosition();
    YondelBattleBattleData* target = hud.aiming.LockedTarget();
    // A locked target replaces the point under the crosshair. The offset is added to its position.
    const auto aimed = [&](Vec3 free) {
        return target ? target->Position() + YondelBattleManager::visable_check_world_offset : free;
    };
    Vec3 goal(0), direction(0);
    switch (skill.bulletType) {
    case Bullet::Parabola:
        goal = currentAimHitPosition;
        direction = target ? hud.aiming.TargetDirection() : ArcDirection(muzzle);
        // The lock has done its work in the direction. Clearing it here and for the direct shots
        // means that only a top attack passes a target to the bullet and sends its ID.
        target = nullptr;
        break;
    case Bullet::TopAttack:
        goal = currentAimHitPosition;
        // Not normalized, unlike the result of ArcDirection, so receivers can't rely on a length
        // of 1.
        direction = goal - muzzle;
        break;
    case Bullet::Straight:
    case Bullet::ShotGun:
    case Bullet::Sniper:
    case Bullet::ShortBeam: {
        // A shotgun aims through the crosshair even in the aiming mode.
        const bool looksThroughScope = skill.bulletType != Bullet::ShotGun && battle->IsSelfCharaAdsMode();
        goal = aimed(
            looksThroughScope ? GetSniperBulletTargetPos(skill.bulletSize) : GetStraightTargetPos(skill.bulletSize));
        direction = goal - muzzle;
        target = nullptr;
        break;
    }
    default:
        // Returns before a round is used or anything is sent. A rush, for example, starts from the
        // action button.
        return;
    }
    // Each client spreads the pellets of a shotgun by itself, so their direction isn't sent.
    Shoot(*selectedSkillButton, muzzle, direction, skill.bulletType == Bullet::ShotGun ? Vec3(0) : direction, goal,
        target);
    battle->OnSelfSkillFired(skill);
    Recoil(skill);
    FlashMuzzle(muzzle, direction);
}

void Self::Shoot(UIYondelBattleHUDSkillButton& button, Vec3 start, Vec3 direction, Vec3 sentDirection, Vec3 goal,
    YondelBattleBattleData* target)
{
    const auto& battle = YondelBattleManager::GetInstance();
    YondelBattleBulletManager::GetInstance()->CreateBullet(
        Own(), button.SkillData, button.PartsData, start, direction, goal, target, true);
    button.OnUsedSkill();
    // The slot is the selected weapon's even when the action button shoots, so there must be a
    // selection. An ID of 0 stands for no target.
    battle->RequestSendFire(battle->SelfObjectID, OrEmpty(button.PartsData).yondelPartCode, selectedSkillButton->Slot,
        button.SkillData->code, start, sentDirection, goal, target ? target->ObjectID : 0);
}

void Self::Recoil(const YondelBattleSkillData& skill)
{
    if (skill.bulletType == Bullet::Sniper && scopeShakeController->object.Active())
        return scopeShakeController->Shake(scopeShakeDuration, scopeShakeMagnitude);
    if (!centerTargetSightShakeController->object.Active()) return;
    centerTargetSightShakeController->Shake(centerShakeDuration, centerShakeMagnitue);
    // Quick shots add up until Update has shrunk the crosshair again: 1.5 times a recoil of 1.5
    // would be 2.25 and is held at 2. A factor below 1 can't make it smaller than normal.
    centerScaleValue = std::clamp(centerScaleValue * skill.fireRecoil, 1.0f, max_center_scale_value);
}

void Self::FlashMuzzle(Vec3 muzzle, Vec3 direction)
{
    const YondelBattlePartsData& part = *selectedSkillButton->PartsData;
    auto* effects = EffectRootController::FindEffectRoot();
    if (part.muzzleFlashEffectId == 0 || !effects) return;
    effects->CreateEffectToController(
        {.id = static_cast<int>(part.muzzleFlashEffectId), .pos = muzzle, .lookAt = muzzle + direction},
        {hud, [scale = part.muzzleFlashEffectScale](EffectController* effect) {
             if (effect) effect->transform.SetLocalScale(Vec3(scale));
         }});
}

void Self::OnClickActionButton(UIYondelBattleHUDSkillButton& button)
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle->IsRoundStart() || !button.IsSkillCanFire()) return;
    if (button.SkillData->bulletType == Bullet::Rush) {
        // Shoot reads the slot of the selected weapon, so a rush needs one too.
        if (!battle->CanRequestRush() || !selectedSkillButton) return;
        const Vec3 start = Own().Position() + YondelBattleManager::visable_check_world_offset;
        Shoot(button, start, Vec3(0), Vec3(0), Vec3(0), nullptr);
    } else if (button.IsActionSkill && battle->RequestJump()) {
        button.OnUsedSkill();
    }
}

void Self::ShowHitMarker()
{
    // Another hit restarts the full time instead of adding to it.
    hitMarkerTimeLeft = hitMarkerShowDuration;
    UIUtility::SetActive(centerTargetSightHitMarker, true);
}

} // namespace yondel
