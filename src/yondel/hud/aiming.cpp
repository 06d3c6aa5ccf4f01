/*
 * Runs the auto-aim of the battle HUD and places the warning arrows. Auto-aim is off, searching
 * (Untargeting) or following an enemy (Targeting), and SetAimState keeps the marks and buttons in
 * step with that. Update drives it: while searching it looks for a target once the start delay has
 * run out, and while following it moves the marks and decides whether the target is locked.
 * Targets and arrows share one projection, PlaceInSight, which keeps a place within a circle round
 * the crosshair.
 */
#include "yondel/hud/aiming.h"

#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "ui/motion/presentation.h"
#include "ui/widgets.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/buttons/ui_yondel_battle_hud_skill_button.h"
#include "yondel/hud/editing/hud_editor.h"
#include "yondel/hud/ui_yondel_battle_field_menu_obj_arrow.h"
#include "yondel/hud/yondel_battle_field_menu.h"

#include "engine/camera.h"
#include "engine/ui/ui_screen.h"

namespace yondel {

using Self = YondelBattleAiming;

Self::YondelBattleAiming(YondelBattleFieldMenu& hud) : hud(hud) {}

void Self::Begin()
{
    SetTarget(nullptr);
    // Holds back the first search by half a second; Update counts it down only in the Untargeting
    // state.
    targetSearchAngleTimeLeft = 0.5f;
    SetAimState(AutoAimState::AutoAimOff);
    // The list is emptied before its arrows are deleted, so it never holds arrows that are going
    // away.
    for (const auto& arrow : std::exchange(objWarningArrowList, {}))
        if (arrow) arrow->DeleteThisObject();
}

/// Also shows or hides the buttons and marks of the auto-aim.
void Self::SetAimState(AutoAimState state)
{
    autoAimState = state;
    const bool isOn = state != AutoAimState::AutoAimOff;
    UIUtility::SetActive(autoAimOnObj, isOn);
    UIUtility::SetActive(nextTargetButtonObj, isOn);
    // While following, FollowTarget sets the marks and the lock at each update. The other states
    // have to reset them here, or the last target's lock would remain.
    if (state == AutoAimState::Targeting) return;
    IsTargetLocking = false;
    targetSymbloSprite->SetSpriteName("lock_off");
    UIUtility::SetActive(autoAimTargetArrow, false);
    UIUtility::SetActive(targetSymbloSprite, isOn);
    targetSymbloSprite->transform.SetLocalPosition(Vec3(0));
}

void Self::SetTarget(Fighter* fighter)
{
    // The old target is unmarked before the new one is marked, so choosing the same fighter again
    // leaves it marked. The old one may have lost its controller; a new one must have it.
    if (aimTarget && aimTarget->BattleCharacterController) aimTarget->BattleCharacterController->IsLockedOn = false;
    aimTarget = fighter;
    if (fighter) fighter->BattleCharacterController->IsLockedOn = true;
}

// Forgets the target, so the next search begins with the nearest enemy. LeaveTarget keeps it, so
// the next search continues outward from there.
void Self::Release()
{
    if (autoAimState == AutoAimState::AutoAimOff) return;
    SetAimState(AutoAimState::Untargeting);
    SetTarget(nullptr);
}

void Self::LeaveTarget()
{
    if (autoAimState == AutoAimState::Targeting) SetAimState(AutoAimState::Untargeting);
}

void Self::OnClickAutoAimOnOff()
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (UIYondelBattleHUDController::IsEditMode || !battle || !battle->IsRoundStart()) return;
    SetTarget(nullptr);
    // Switching on starts with a search instead of a target; Update finds one later.
    SetAimState(autoAimState == AutoAimState::AutoAimOff ? AutoAimState::Untargeting : AutoAimState::AutoAimOff);
}

void Self::OnClickAutoAimNextTarget()
{
    if (UIYondelBattleHUDController::IsEditMode || autoAimState != AutoAimState::Targeting) return;
    // Drops the lock but keeps aimTarget, from which the search goes on outward. If no enemy
    // qualifies, the state stays Untargeting and Update goes on searching.
    SetAimState(AutoAimState::Untargeting);
    SetNextAimTarget();
}

void Self::SetNextAimTarget()
{
    Fighter* next = GetNextTargetCharacter();
    if (!next) return;
    SetTarget(next);
    SetAimState(AutoAimState::Targeting);
}

/// The enemy nearest to the crosshair. With a target, the next enemy farther out, or the nearest one after the last.
Self::Fighter* Self::GetNextTargetCharacter()
{
    const auto& battle = YondelBattleManager::GetInstance();
    const Camera* camera = CameraUtil::FindMainCamera();
    if (!camera) return nullptr;
    const Vec2 middle = SightInViewport();
    const float reach = static_cast<float>(OrEmpty(hud.OwnYondel()->RoleData).targetSearchRange);
    std::vector<Fighter*> candidates;
    const auto consider = [&](const auto& fighters) {
        for (const auto& [objectId, fighter] : fighters) {
            // Dead fighters and those without battle data are left out, then the own team, those
            // beyond the role's search range and those behind the camera.
            if (!fighter->BattleData || fighter->IsDead()) continue;
            YondelBattleBattleData& data = *fighter->BattleData;
            if (data.TeamId == battle->SelfTeamID || data.DistanceToSelfCamera > reach) continue;
            const Vec3 seen = camera->ToViewport(data.Position());
            if (seen.z < 0 || std::abs(seen.x) > 1) continue;
            const Vec2 way = Vec2(seen) - middle;
            // The squared distance gives the same order without a square root. It is stored with
            // the fighter so that the current target's value can be compared below.
            data.CenterViewPortDistanceSqr = glm::dot(way, way);
            candidates.push_back(fighter.get());
        }
    };
    consider(battle->FieldYondelCharacters);
    consider(battle->FieldAICharacters);
    if (candidates.empty()) return nullptr;
    const auto distance = [](const Fighter* fighter) { return fighter->BattleData->CenterViewPortDistanceSqr; };
    std::ranges::stable_sort(candidates, {}, distance);
    // With squared distances of 0.01, 0.04 and 0.09 and the second enemy as target, the third is
    // chosen. From the third it wraps to the first. A sole candidate is returned even if it
    // already is the target.
    if (aimTarget && aimTarget->BattleData) {
        const auto next = std::ranges::find_if(candidates, [&](const Fighter* fighter) {
            return aimTarget != fighter && distance(fighter) > aimTarget->BattleData->CenterViewPortDistanceSqr;
        });
        if (next != candidates.end()) return *next;
    }
    return candidates.front();
}

void Self::Update()
{
    for (const auto& arrow : objWarningArrowList) {
        if (!arrow || !arrow->IsActive) continue;
        const SightPlace place = PlaceInSight(arrow->TargetObjWorldPos);
        // The arrow is for places outside the circle and is hidden once its place comes into it.
        arrow->ShowAprite(!place.isInCircle);
        arrow->transform.SetLocalPosition(place.position);
    }
    if (autoAimState == AutoAimState::Targeting) {
        // A lost or dead target only changes the state here; the search for another starts with
        // the next update.
        if (!aimTarget || !aimTarget->BattleData || aimTarget->IsDead())
            SetAimState(AutoAimState::Untargeting);
        else
            FollowTarget(aimTarget->BattleData->Position());
    } else if (autoAimState == AutoAimState::Untargeting) {
        targetSearchAngleTimeLeft -= hud.object.GetScene().time.delta;
        if (targetSearchAngleTimeLeft <= 0) SetNextAimTarget();
    }
}

void Self::FollowTarget(Vec3 place)
{
    const SightPlace seen = PlaceInSight(place);
    // IsInRange has to be called first because it also sets targetDirection, which would otherwise
    // go stale while the target is outside the circle.
    IsTargetLocking = IsInRange(place) && seen.isInCircle;
    targetSymbloSprite->SetSpriteName(IsTargetLocking ? "lock_on" : "lock_off");
    UIUtility::SetActive(autoAimTargetArrow, !seen.isInCircle);
    autoAimTargetArrow->transform.SetLocalPosition(seen.position);
    // Outside the circle the arrow sits on its edge while the symbol stays at the target's real
    // place on the HUD.
    targetSymbloSprite->transform.SetLocalPosition(
        seen.isInCircle ? seen.position : Vec3(Vec2(hud.PlaceOnHud(place)), 0));
    UIUtility::SetActive(targetSymbloSprite, !seen.isBehind);
}

/// Whether the selected weapon reaches this place. For a ballistic weapon it also sets `targetDirection`.
bool Self::IsInRange(Vec3 place)
{
    // Reset first, so no direction is left over from an earlier weapon or target.
    targetDirection = Vec3(0);
    const UIYondelBattleHUDSkillButton* weapon = hud.firing.Selected();
    if (!weapon) return false;
    const YondelBattlePartsData& part = *weapon->PartsData;
    const YondelBattleBulletType type = weapon->SkillData->bulletType;
    if (type != YondelBattleBulletType::Parabola) {
        const Camera* camera = CameraUtil::FindMainCamera();
        // For weapons without a ballistic path the range is measured from the camera, not from the
        // firing position.
        return camera && glm::distance(camera->transform.Position(), place) <= part.GetSkillFireRange();
    }
    // No value means that no trajectory at this bullet speed and gravity reaches the place.
    const auto way = YondelBattleManager::ReversParabolaLine(hud.firing.FirePosition(),
        place + YondelBattleManager::visable_check_world_offset, part.GetBulletSpeed(),
        YondelBattleBulletBase::GetBulletGravity(type));
    targetDirection = way.value_or(Vec3(0));
    return way.has_value();
}

// Turns an offset from the screen's middle into viewport shares: 192 to the right on a screen 1920
// wide gives x = 0.6.
Vec2 Self::SightInViewport() const { return hud.firing.SightPosition() / ScreenOf(hud).Bounds().Size() + 0.5f; }

/// Where a place of the world is on the screen. Outside the circle round the crosshair, the nearest point on that
/// circle.
Self::SightPlace Self::PlaceInSight(Vec3 place) const
{
    const Camera* camera = CameraUtil::FindMainCamera();
    if (!camera) return {};
    const Vec3 seen = camera->ToViewport(place);
    // A place behind the camera that projects to the upper half is flipped, and it counts as
    // outside the circle however near it lies.
    const bool isMirrored = seen.z < 0 && seen.y > 0;
    const Vec2 middle = SightInViewport();
    Vec2 way = Vec2(seen) * (isMirrored ? -1.0f : 1.0f) - middle;
    const float length = glm::length(way);
    // The radius depends on the direction, as viewport shares differ in width and height. With a
    // width of 0.2 and a height rate of 2 it is 0.2 sideways and 0.4 upward. At the crosshair
    // itself both length and radius are 0, which counts as inside.
    const Vec2 shares = length > 0 ? glm::abs(way) / length : Vec2(0);
    const float radius = glm::length(shares * Vec2(1, circleHeightRate)) * circleWidht;
    if (length > radius) way *= radius / length;
    return {
        !isMirrored && length <= radius, seen.z < 0, Vec3((middle + way - 0.5f) * ScreenOf(hud).Bounds().Size(), 0)};
}

YondelBattleBattleData* Self::LockedTarget() const
{
    // Null unless the target is in range and inside the circle, as found by the last FollowTarget.
    return IsTargetLocking && aimTarget ? aimTarget->BattleData.Get() : nullptr;
}

// Reuses an inactive arrow before creating one. An arrow stays free until it becomes active, so
// two calls without activation in between can return the same arrow.
UIYondelBattleFieldMenuObjArrow& Self::GetWarningArrow()
{
    std::erase_if(objWarningArrowList, [](const auto& arrow) { return !arrow; });
    const auto free = std::ranges::find_if(objWarningArrowList, [](const auto& arrow) { return !arrow->IsActive; });
    if (free != objWarningArrowList.end()) return **free;
    auto* arrow = UIUtility::InstantiateGetComponent(objWarningArrowRoot, objWarningArrowTemplate);
    return *objWarningArrowList.emplace_back(arrow);
}

// Shows the button during HUD editing even if auto-aim is off; the end of editing restores what
// the state calls for.
void Self::OnSelfAutoAimHUDEditStart() { UIUtility::SetActive(nextTargetButtonObj, true); }

void Self::OnSelfAutoAimHUDEditEnd()
{
    UIUtility::SetActive(nextTargetButtonObj, autoAimState != AutoAimState::AutoAimOff);
}

} // namespace yondel
