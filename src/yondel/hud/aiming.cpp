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

// The auto-aim: it follows an enemy, and while he is near the middle and in reach every shot goes to him.
namespace yondel {

using Self = YondelBattleFieldMenu;

void Self::InitializeAutoAimSystem()
{
    SetTarget(nullptr);
    targetSearchAngleTimeLeft = 0.5f;
    SetAimState(AutoAimState::AutoAimOff);
    for (const auto& arrow : std::exchange(objWarningArrowList, {}))
        if (arrow) arrow->DeleteThisObject();
}

/// Its controls and marks follow.
void Self::SetAimState(AutoAimState state)
{
    autoAimState = state;
    const bool isOn = state != AutoAimState::AutoAimOff;
    UIUtility::SetActive(autoAimOnObj, isOn);
    UIUtility::SetActive(nextTargetButtonObj, isOn);
    if (state == AutoAimState::Targeting) return;
    IsTargetLocking = false;
    targetSymbloSprite->SetSpriteName("lock_off");
    UIUtility::SetActive(autoAimTargetArrow, false);
    UIUtility::SetActive(targetSymbloSprite, isOn);
    targetSymbloSprite->transform.SetLocalPosition(Vec3(0));
}

void Self::SetTarget(Fighter* fighter)
{
    if (aimTarget && aimTarget->BattleCharacterController) aimTarget->BattleCharacterController->IsLockedOn = false;
    aimTarget = fighter;
    if (fighter) fighter->BattleCharacterController->IsLockedOn = true;
}

void Self::ReleaseAutoAim()
{
    SetAimState(AutoAimState::Untargeting);
    SetTarget(nullptr);
}

void Self::OnClickAutoAimOnOff()
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (UIYondelBattleHUDController::IsEditMode || !battle || !battle->IsRoundStart()) return;
    const bool wasOff = autoAimState == AutoAimState::AutoAimOff;
    ReleaseAutoAim();
    if (!wasOff) SetAimState(AutoAimState::AutoAimOff);
}

void Self::OnClickAutoAimNextTarget()
{
    if (UIYondelBattleHUDController::IsEditMode || autoAimState != AutoAimState::Targeting) return;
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

/// The enemy nearest to the middle of the screen; after a target, the next one outwards from it.
Self::Fighter* Self::GetNextTargetCharacter()
{
    const auto& battle = YondelBattleManager::GetInstance();
    const Camera* camera = CameraUtil::FindMainCamera();
    if (!camera) return nullptr;
    const Vec2 middle = SightInViewport();
    const float reach = static_cast<float>(OrEmpty(selfFieldYondelCharacter->RoleData).targetSearchRange);
    std::vector<Fighter*> candidates;
    const auto consider = [&](const auto& fighters) {
        for (const auto& [objectId, fighter] : fighters) {
            if (!fighter->BattleData || fighter->IsDead()) continue;
            YondelBattleBattleData& data = *fighter->BattleData;
            if (data.TeamId == battle->SelfTeamID || data.DistanceToSelfCamera > reach) continue;
            const Vec3 seen = camera->ToViewport(data.Position());
            if (seen.z < 0 || std::abs(seen.x) > 1) continue;
            const Vec2 way = Vec2(seen) - middle;
            data.CenterViewPortDistanceSqr = glm::dot(way, way);
            candidates.push_back(fighter.get());
        }
    };
    consider(battle->FieldYondelCharacters);
    consider(battle->FieldAICharacters);
    if (candidates.empty()) return nullptr;
    const auto distance = [](const Fighter* fighter) { return fighter->BattleData->CenterViewPortDistanceSqr; };
    std::ranges::stable_sort(candidates, {}, distance);
    if (aimTarget && aimTarget->BattleData) {
        const auto next = std::ranges::find_if(candidates, [&](const Fighter* fighter) {
            return aimTarget != fighter && distance(fighter) > aimTarget->BattleData->CenterViewPortDistanceSqr;
        });
        if (next != candidates.end()) return *next;
    }
    return candidates.front();
}

void Self::UpdateAutoAimSystem()
{
    for (const auto& arrow : objWarningArrowList) {
        if (!arrow || !arrow->IsActive) continue;
        const SightPlace place = PlaceInSight(arrow->TargetObjWorldPos);
        arrow->ShowAprite(!place.isInCircle);
        arrow->transform.SetLocalPosition(place.position);
    }
    if (autoAimState == AutoAimState::Targeting) {
        if (!aimTarget || !aimTarget->BattleData || aimTarget->IsDead())
            SetAimState(AutoAimState::Untargeting);
        else
            FollowTarget(aimTarget->BattleData->Position());
    } else if (autoAimState == AutoAimState::Untargeting) {
        targetSearchAngleTimeLeft -= object.GetScene().time.delta;
        if (targetSearchAngleTimeLeft <= 0) SetNextAimTarget();
    }
}

void Self::FollowTarget(Vec3 place)
{
    const SightPlace seen = PlaceInSight(place);
    IsTargetLocking = IsInRange(place) && seen.isInCircle;
    targetSymbloSprite->SetSpriteName(IsTargetLocking ? "lock_on" : "lock_off");
    UIUtility::SetActive(autoAimTargetArrow, !seen.isInCircle);
    autoAimTargetArrow->transform.SetLocalPosition(seen.position);
    targetSymbloSprite->transform.SetLocalPosition(seen.isInCircle ? seen.position : Vec3(Vec2(PlaceOnHud(place)), 0));
    UIUtility::SetActive(targetSymbloSprite, !seen.isBehind);
}

/// Of the chosen weapon. Of one that shoots in an arc it is remembered how.
bool Self::IsInRange(Vec3 place)
{
    targetDirection = Vec3(0);
    if (!selectedSkillButton) return false;
    const YondelBattlePartsData& part = *selectedSkillButton->PartsData;
    const YondelBattleBulletType type = selectedSkillButton->SkillData->bulletType;
    if (type != YondelBattleBulletType::Parabola) {
        const Camera* camera = CameraUtil::FindMainCamera();
        return camera && glm::distance(camera->transform.Position(), place) <= part.GetSkillFireRange();
    }
    const auto way = YondelBattleManager::ReversParabolaLine(
        FirePosition(), place, part.GetBulletSpeed(), YondelBattleBulletBase::GetBulletGravity(type));
    targetDirection = way.value_or(Vec3(0));
    return way.has_value();
}

Vec2 Self::SightInViewport() const
{
    return Vec2(centerTargetSightShakeController->transform.Position()) / ScreenOf(*this).Bounds().Size() + 0.5f;
}

/// Whether a place of the world is seen near the middle of the screen, and else where the way there leaves the circle.
Self::SightPlace Self::PlaceInSight(Vec3 place) const
{
    const Camera* camera = CameraUtil::FindMainCamera();
    if (!camera) return {};
    const Vec3 seen = camera->ToViewport(place);
    const bool isMirrored = seen.z < 0 && seen.y > 0;
    const Vec2 middle = SightInViewport();
    Vec2 way = Vec2(seen) * (isMirrored ? -1.0f : 1.0f) - middle;
    const float length = glm::length(way);
    const Vec2 shares = length > 0 ? glm::abs(way) / length : Vec2(0);
    const float radius = glm::length(shares * Vec2(1, circleHeightRate)) * circleWidht;
    if (length > radius) way *= radius / length;
    return {
        !isMirrored && length <= radius, seen.z < 0, Vec3((middle + way - 0.5f) * ScreenOf(*this).Bounds().Size(), 0)};
}

UIYondelBattleFieldMenuObjArrow& Self::GetWarningArrow()
{
    std::erase_if(objWarningArrowList, [](const auto& arrow) { return !arrow; });
    const auto free = std::ranges::find_if(objWarningArrowList, [](const auto& arrow) { return !arrow->IsActive; });
    if (free != objWarningArrowList.end()) return **free;
    auto* arrow = UIUtility::InstantiateGetComponent(objWarningArrowRoot, objWarningArrowTemplate);
    return *objWarningArrowList.emplace_back(arrow);
}

void Self::OnSelfAutoAimHUDEditStart() { UIUtility::SetActive(nextTargetButtonObj, true); }

void Self::OnSelfAutoAimHUDEditEnd()
{
    UIUtility::SetActive(nextTargetButtonObj, autoAimState != AutoAimState::AutoAimOff);
}

} // namespace yondel
