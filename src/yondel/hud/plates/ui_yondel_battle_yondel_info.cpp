/*
 * Binds a name plate to one fighter and keeps it above that fighter. SetCharacter releases the
 * former fighter, subscribes to the new one's invincibility and condition updates, and sets what
 * stays fixed for the binding, such as the side and the kind of HP bar. OnLateUpdate then polls
 * HP, position and visibility on each frame, and lets go of a fighter that the battle no longer
 * returns for its id.
 */
#include "yondel/hud/plates/ui_yondel_battle_yondel_info.h"

#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "field/objects/labels/head_up_label.h"
#include "ui/widgets.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"

#include "engine/camera.h"

namespace yondel {
namespace {

UIRollIcon::Roll IconOf(YondelBattleRole role)
{
    using Roll = UIRollIcon::Roll;
    // Each role other than ShortRange and MediumRange gets the Shooter icon.
    return role == YondelBattleRole::ShortRange    ? Roll::Attacker
           : role == YondelBattleRole::MediumRange ? Roll::Tanker
                                                   : Roll::Shooter;
}

} // namespace

using Self = UIYondelBattleYondelInfo;

Self::UIYondelBattleYondelInfo() = default;

void Self::SetCharacter(YondelBattleFieldCharacterYondel& yondel)
{
    InitializeBase(yondel, yondel.BattleData->Name);
    UIUtility::SetActive(roleIcon, true);
    roleIcon->SetRoll(IconOf(OrEmpty(yondel.RoleData).roleType));
}

void Self::SetCharacter(YondelBattleFieldCharacterAIMob& monster)
{
    InitializeBase(monster, monster.BattleData->Name);
    UIUtility::SetActive(roleIcon, false);
}

// Needs a running battle and a fighter with BattleData, as both are read without a check.
void Self::InitializeBase(YondelBattleFieldCharacterBase& fighter, const std::string& name)
{
    // The old subscriptions can only be reached through TargetCharacter, so they are removed
    // before it is overwritten.
    Release();
    const auto& battle = YondelBattleManager::GetInstance();
    TargetCharacter = &fighter;
    object.name = "UIYondelBattleYondelInfo" + std::to_string(fighter.ObjectId);
    nameLabel->SetMarkup(false); // names come from players and must not be parsed as markup
    nameLabel->SetText(name);
    isAlly = fighter.BattleData->TeamId == battle->SelfTeamID;
    // These plates are exempt from the limits of range and viewport in IsSeen. For a visitor that
    // means every plate.
    isVisableAlways = isAlly || fighter.IsBoss() || battle->IsVisitor;
    visibleDistance = battle->SelfTargetSearchRange;
    fighter.onInvincibleModeOnOff.Add<&Self::OnInvicibleModelUpdate>(*this);
    // Applied once by hand, so that a fighter who is already invincible shows the barrier from the
    // start.
    OnInvicibleModelUpdate(fighter.CurrentStatus == enum_yondelbattle_object_status_type::invincible);
    buffIconList.Clear();
    fighter.OnRequestUpdateUI.SetOnly(*this, [this](const YondelBattleConditionInfo& info) { OnBuffUpdate(info); });
    OnBuffUpdate(fighter.ConditionInfo);
    SetTargetHpBar();
}

void Self::Release()
{
    if (!TargetCharacter) return;
    TargetCharacter->onInvincibleModeOnOff.RemoveAll(*this);
    TargetCharacter->OnRequestUpdateUI.RemoveAll(*this);
    TargetCharacter = nullptr;
}

void Self::SetTargetHpBar()
{
    UIUtility::SetActive(allyHpBar, isAlly);
    UIUtility::SetActive(enemyHpBar, !isAlly);
    const auto type = TargetCharacter->BattleData->AttributeType;
    const bool isLeader = type == enum_yondelbattle_attribute_type::leader,
               isBoss = type == enum_yondelbattle_attribute_type::boss;
    UIUtility::SetSprite(battleNotifySprite, isLeader ? "face_enemy_bg01" : isBoss ? "face_boss_icon01" : "", true);
    // A child shares the gauge sprite of a boss, but not its notify sprite.
    const bool isLarge = isBoss || type == enum_yondelbattle_attribute_type::child;
    enemyHpForeSprite->SetSpriteName(isLarge ? "HPGauge_Raid" : "btl_hp_enemy");
}

void Self::OnInvicibleModelUpdate(bool isInvincible) { UIUtility::SetActive(barrierSprite, isInvincible); }

void Self::OnBuffUpdate(const YondelBattleConditionInfo& info)
{
    buffIconList.Show(info.actingConditionList, buffIconTemplate, *buffIconTable);
}

// Distances start at the main camera for a visitor, and at the player's own fighter otherwise.
// Without a battle, camera or own fighter the result is empty, and OnLateUpdate hides the plate.
std::optional<Vec3> Self::ViewerPosition() const
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle) return {};
    if (battle->IsVisitor) {
        const Camera* camera = CameraUtil::FindMainCamera();
        return camera ? std::optional(camera->transform.Position()) : std::nullopt;
    }
    const YondelBattleBattleData* own = battle->SelfBattleData();
    return own ? std::optional(own->Position()) : std::nullopt;
}

bool Self::IsSeen(float distance) const
{
    const Camera* camera = CameraUtil::FindMainCamera();
    if (!camera) return false;
    const Vec3 place = camera->ToViewport(TargetCharacter->BattleData->Position());
    // A positive z means that the fighter is in front of the camera; points behind it could
    // otherwise project into the view as well.
    if (isVisableAlways) return place.z > 0;
    if (!TargetCharacter->IsVisable || distance >= visibleDistance) return false;
    // The last two components of viewPortRect are sizes, so the far corner is a sum. By default x
    // runs from -0.4 to 1 and y from 0 to 1, with the upper ends excluded.
    const Vec2 low(viewPortRect.x, viewPortRect.y), high = low + Vec2(viewPortRect.z, viewPortRect.w);
    return place.z > 0 && place.x >= low.x && place.x < high.x && place.y >= low.y && place.y < high.y;
}

void Self::OnLateUpdate()
{
    const auto& battle = YondelBattleManager::GetInstance();
    // The fighter may have left the battle or gone back to the pool.
    if (TargetCharacter && (!battle || TargetCharacter != battle->GetFieldCharacter(TargetCharacter->ObjectId)))
        Release();
    const auto viewer = ViewerPosition();
    // Release may just have cleared TargetCharacter, so it is tested again before its data is
    // read.
    if (!TargetCharacter || !TargetCharacter->BattleData || !viewer) return objectRoot->SetActive(false);
    const YondelBattleBattleData& target = *TargetCharacter->BattleData;
    const float distance = glm::distance(*viewer, target.Position());
    // IsSeen reads the target's data and therefore comes after the checks above. Hidden plates
    // skip the rest of the work.
    const bool isSeen = target.object.Active() && !TargetCharacter->IsDead() && IsSeen(distance);
    objectRoot->SetActive(isSeen);
    if (!isSeen) return;
    const auto& bar = isAlly ? allyHpBar : enemyHpBar;
    bar->SetValue(target.MaxHp > 0 ? static_cast<float>(target.NowHp()) / static_cast<float>(target.MaxHp) : 0);
    PlaceInPerspective(transform, target.Position() + upAxis * target.UIHeight + displayPositionOffset);
    // At half the visible distance the default fields give 1.8 + 0.5 * 3 = 3.3. The plate is
    // enlarged with distance, which counters the shrinking by perspective.
    const float scale = labelScaleMinLimit + InverseLerp(0, visibleDistance, distance) * labelScaleFactor;
    objectRoot->transform.SetLocalScale({scale, scale, 1});
    // Nearer plates get a greater depth: with the default limit 600 at distance 0, and 580 at
    // distance 20.
    nameLabel->SetDepth(TruncateTo<int>(static_cast<float>(labelDepthMaxLimit) - distance));
}

} // namespace yondel
