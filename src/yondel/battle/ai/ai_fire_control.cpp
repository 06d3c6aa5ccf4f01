/*
 * Turns the AI's choice of target into shots. In each frame the cool times and magazines advance
 * first, then a running attack motion may release its shot, and only then may a new attack begin.
 * Both this path and the server's orders compute an aim with AnaylseWeaponStatus and hand it to
 * Fire, which creates the bullet, reports it to the server and starts the weapon's cool time. The
 * weapons are collected once, after the parts have been loaded.
 */
#include "yondel/battle/ai/ai_fire_control.h"

#include "characters/models/actions/motion_controller.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "protocol/enums.h"
#include "yondel/battle/ai/yondel_battle_ai_base.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/fighters/yondel_battle_field_parts.h"
#include "yondel/battle/yondel_battle_manager.h"

namespace yondel {
namespace {

using Slot = YondelBattleYondelPartsSlot;

constexpr Vec3 upToAim = YondelBattleSights::visable_check_world_offset;

float Scatter() { return static_cast<float>(UIUtility::Random(-1000, 999)); }

} // namespace

float YondelBattleAIFireControl::WeaponSlot::Range() const
{
    return YbPartData ? YbPartData->GetSkillFireRange() : SkillData->baseFireRangeFar;
}

// The magazine is refilled only after the countdown has ended, so an empty weapon stays silent for
// the whole reload. serverWeapons get no updates, because orders do not read the countdown.
void YondelBattleAIFireControl::WeaponSlot::Update(float seconds)
{
    if (countDownTimeLeft > 0) countDownTimeLeft -= seconds;
    if (countDownTimeLeft <= 0 && CurrentBulletLeft == 0 && YbPartData) CurrentBulletLeft = YbPartData->magazineSize;
}

void YondelBattleAIFireControl::WeaponSlot::OnFired()
{
    if (!YbPartData) {
        countDownTimeLeft = SkillData->baseCT;
        return;
    }
    // The server can order a shot during a reload, with an empty magazine.
    if (CurrentBulletLeft > 0) --CurrentBulletLeft;
    // The last shot of a magazine starts the reload instead of the cool time. With a magazine of
    // 2, the first shot leaves 1 and starts GetSkillCT, and the second leaves 0 and starts
    // reloadTime. A shot ordered during a reload starts the reload again.
    countDownTimeLeft = CurrentBulletLeft == 0 ? YbPartData->reloadTime : YbPartData->GetSkillCT();
}

YondelBattleAIFireControl::YondelBattleAIFireControl(YondelBattleAIBase& ai, YondelBattleFieldCharacterBase& character)
    : ai(ai), character(character), CurrentEnergy(static_cast<float>(character.BattleData->MaxEnergy))
{
}

void YondelBattleAIFireControl::FindWeapons()
{
    const YondelBattleBattleData& data = *character.BattleData;
    if (hasWeapons || data.IsLoadingParts()) return;
    // Set before the lists are filled and not reset, so the lists stop growing after this call.
    // currentMotionSlot points into weapons and would dangle if that list were filled again.
    hasWeapons = true;
    // The order is the priority, because FireAtTarget starts with the first weapon.
    AddWeapon(Slot::Main_Weapon, data.PrimarySkill());
    AddWeapon(Slot::Sub_Weapon, data.SecondarySkill());
    AddWeapon(Slot::Top_Weapon, data.TertiarySkill());
    if (data.ActionSkill) ActionSkillSlot = WeaponSlot{.SkillData = data.ActionSkill};
    for (const std::uint64_t code : data.SvSkillCodes)
        if (const auto skill = YondelBattleTableHelper::GetYondelBattleSkillData(code))
            serverWeapons.push_back({.SkillData = skill});
}

void YondelBattleAIFireControl::AddWeapon(Slot slot, Row<YondelBattleSkillData> skill)
{
    if (!skill) return;
    WeaponSlot weapon{.SkillData = skill};
    // Without mob data, a skill becomes a weapon only if a part with battle data is mounted in its
    // slot. A monster's weapon keeps an empty YbPartData, by which the other methods tell the two
    // kinds apart.
    if (const auto& data = *character.BattleData; !data.mobData) {
        const auto* part = data.FieldPartsController ? data.FieldPartsController->GetPartCharacter(slot) : nullptr;
        if (!part || !part->partInfo.YBPartsData) return;
        weapon.YbPartData = part->partInfo.YBPartsData;
        weapon.Slot = slot;
        weapon.CurrentBulletLeft = weapon.YbPartData->magazineSize;
    }
    weapons.push_back(weapon);
}

// Returns null for an unknown skill and also while the parts are still loading, so an order that
// comes too early is dropped.
YondelBattleAIFireControl::WeaponSlot* YondelBattleAIFireControl::FindWeapon(std::uint64_t skillCode)
{
    FindWeapons();
    for (auto* list : {&weapons, &serverWeapons})
        for (WeaponSlot& weapon : *list)
            if (weapon.SkillData->code == skillCode) return &weapon;
    return nullptr;
}

void YondelBattleAIFireControl::SetupFireTarget(YondelBattleFieldCharacterBase& target)
{
    FireTargetCharacter = &target;
    ai.SetLookAtTransform(target.BattleData->transform, true);
}

void YondelBattleAIFireControl::ReleaseFireTarget()
{
    // The target and the look are cleared before the order is resumed, because a ChargeFront order
    // can choose a new target within ResumeOrder, and clearing afterwards would drop it again.
    FireTargetCharacter = nullptr;
    ai.FreeLookAt();
    ai.ResumeOrder();
}

bool YondelBattleAIFireControl::AggressionFirable()
{
    if (attackFireCheckTimeLeft > 0) {
        attackFireCheckTimeLeft -= Scene::Current().time.delta;
        return false;
    }
    constexpr float attack_check_interval = 1;
    // Adding to the slightly negative remainder, instead of setting 1, keeps the rolls one second
    // apart on average. With an AIAggression of 250 about a quarter of the rolls pass, with 1000
    // all pass and with 0 none.
    attackFireCheckTimeLeft += attack_check_interval;
    return static_cast<std::uint32_t>(UIUtility::Random(0, 999)) < character.AIAggression;
}

void YondelBattleAIFireControl::OnUpdateSkillControll()
{
    FindWeapons();
    const float seconds = Scene::Current().time.delta;
    const YondelBattleBattleData& data = *character.BattleData;
    CurrentEnergy = std::min(CurrentEnergy + seconds * data.EneryRecoverSpeed, static_cast<float>(data.MaxEnergy));
    for (WeaponSlot& weapon : weapons) weapon.Update(seconds);
    if (ActionSkillSlot) ActionSkillSlot->Update(seconds);

    // The time falls only while a motion runs. The slot is emptied before the shot, so that a new
    // motion can begin later in the same frame.
    if (currentMotionSlot && (motionTime -= seconds) <= 0) {
        WeaponSlot& weapon = *std::exchange(currentMotionSlot, nullptr);
        // The target may have changed since the motion began.
        if (motionAim.target && FireTargetCharacter) motionAim.target = FireTargetCharacter->BattleData;
        // The start and direction are those from the beginning of the motion. If the target has
        // been lost meanwhile, no shot is made and no cool time starts.
        if (FireTargetCharacter) Fire(weapon, motionAim);
    }
    if (!FireTargetCharacter) return;
    if (!ai.CanFireToTarget() || FireTargetCharacter->IsDead() || !FireTargetCharacter->BattleData)
        ReleaseFireTarget();
    else if (AggressionFirable())
        FireAtTarget();
}

void YondelBattleAIFireControl::FireAtTarget()
{
    YondelBattleBattleData& target = *FireTargetCharacter->BattleData;
    for (WeaponSlot& weapon : weapons) {
        if (weapon.countDownTimeLeft > 0 ||
            (!weapon.YbPartData && CurrentEnergy < static_cast<float>(weapon.SkillData->energyCost)))
            continue;
        const auto aim = AnaylseWeaponStatus(weapon, target.Position(), &target);
        if (!aim) continue;
        if (weapon.YbPartData || weapon.SkillData->objectState == 0) return Fire(weapon, *aim);
        if (currentMotionSlot) return;
        const auto motion = static_cast<MOTION_ID>(weapon.SkillData->objectState);
        character.BattleCharacterController->RequestAttackMotion(motion);
        currentMotionSlot = &weapon;
        motionAim = *aim;
        const auto& motions = character.BattleData->MotionCtrl;
        // Without a motion controller the time is 0, so the shot follows in the next update.
        motionTime = motions ? motions->GetMotionTime(motion) : 0;
        return;
    }
}

// Returns nothing if the weapon cannot reach the place. Cool time, energy and magazine play no
// part here, so that server orders can use the same calculation.
auto YondelBattleAIFireControl::AnaylseWeaponStatus(
    const WeaponSlot& weapon, Vec3 place, YondelBattleBattleData* target) const -> std::optional<Aim>
{
    const YondelBattleBattleData& data = *character.BattleData;
    const YondelBattleSkillData& skill = *weapon.SkillData;
    const Vec3 start = weapon.YbPartData ? data.Position() + upToAim : data.GetMobFrontFirePos();
    // With an accuracy of 0.75 and a damageRange of 4, the aim is off by 1; with an accuracy of 1
    // it is exact.
    const float error = (1 - ai.EffectiveAccuracy()) * skill.damageRange;
    const auto muzzle = [&](Slot usual) {
        // The usual slot is asked first, whichever weapon fires, then the weapon's own slot.
        // FieldPartsController needs no null check, because AddWeapon sets YbPartData only if that
        // controller exists.
        for (const Slot slot : {usual, weapon.Slot}) {
            const auto* part = weapon.YbPartData ? data.FieldPartsController->GetPartCharacter(slot) : nullptr;
            if (const auto place = part ? part->GetFirePos() : std::nullopt) return *place;
        }
        return start;
    };
    if (skill.bulletType == YondelBattleBulletType::Parabola) {
        const Vec3 firePos = muzzle(Slot::Main_Weapon);
        // A lobbed shot is aimed at the place itself, without upToAim, and scatters only
        // horizontally. Its reach follows from speed and gravity, so Range is not consulted.
        const Vec3 end = place + Normalized(Vec3(Scatter(), 0, Scatter())) * error;
        const auto direction = YondelBattleSights::ReversParabolaLine(firePos, end,
            weapon.YbPartData ? weapon.YbPartData->GetBulletSpeed() : skill.bulletSpeed,
            YondelBattleBulletBase::GetBulletGravity(skill.bulletType));
        if (!direction) return std::nullopt;
        return Aim{firePos, *direction, end};
    }
    const bool steersItself = !weapon.YbPartData && skill.bulletType == YondelBattleBulletType::HomingStraight;
    const Vec3 scatter = steersItself ? Vec3(0) : Normalized(Vec3(Scatter(), Scatter(), Scatter())) * error;
    const Vec3 firePos = muzzle(Slot::Top_Weapon), end = place + upToAim + scatter;
    if (glm::distance(firePos, end) > weapon.Range()) return std::nullopt;
    return Aim{firePos, end - firePos, end, weapon.YbPartData ? nullptr : target};
}

void YondelBattleAIFireControl::Fire(WeaponSlot& weapon, const Aim& aim)
{
    const auto& bullets = YondelBattleBulletManager::GetInstance();
    const auto& battle = YondelBattleManager::GetInstance();
    if (!bullets || !battle) return;
    bullets->CreateBullet(*character.BattleData, weapon.SkillData, weapon.YbPartData, aim.firePos, aim.direction,
        aim.targetPosition, aim.target.Get(), true);
    battle->RequestSendFire(character.ObjectId, weapon.YbPartData ? weapon.YbPartData->yondelPartCode : 0, weapon.Slot,
        weapon.SkillData->code, aim.firePos, aim.direction, aim.targetPosition, aim.target ? aim.target->ObjectID : 0);
    weapon.OnFired();
}

bool YondelBattleAIFireControl::FireAt(WeaponSlot& weapon, YondelBattleFieldCharacterBase& target)
{
    const auto aim = AnaylseWeaponStatus(weapon, target.BattleData->Position(), target.BattleData.Get());
    if (aim) Fire(weapon, *aim);
    return aim.has_value();
}

void YondelBattleAIFireControl::UseActionSkill()
{
    if (!ActionSkillSlot || ActionSkillSlot->countDownTimeLeft > 0) return;
    // The cool time starts only if the jump is accepted, so a refused jump can be tried again at
    // the next shot.
    if (ActionSkillSlot->SkillData->skillType == enum_yondelbattle_skill_type::action_jump &&
        character.OnRequestJump(false))
        ActionSkillSlot->OnFired();
}

float YondelBattleAIFireControl::GetNearestFireSlotFarRange() const
{
    // Without weapons the result is the largest float. With ranges of 20 and 35 it is 20, a
    // distance from which both can fire.
    float nearest = std::numeric_limits<float>::max();
    for (const WeaponSlot& weapon : weapons) nearest = std::min(nearest, weapon.SkillData->baseFireRangeFar);
    return nearest;
}

void YondelBattleAIFireControl::OnRequestFire(
    std::uint64_t skillCode, const std::vector<std::uint32_t>& targets, Vec3 targetPosition)
{
    WeaponSlot* weapon = FindWeapon(skillCode);
    if (!weapon) return;
    for (const std::uint32_t id : targets) {
        auto* target = YondelBattleManager::GetInstance()->GetFieldCharacter(id);
        if (target && target->BattleData && !target->IsDead()) FireAt(*weapon, *target);
    }
    if (targetPosition == Vec3(0)) return;
    if (const auto aim = AnaylseWeaponStatus(*weapon, targetPosition, nullptr)) Fire(*weapon, *aim);
}

void YondelBattleAIFireControl::OnRequestFireCount(std::uint64_t skillCode, std::uint32_t count)
{
    WeaponSlot* weapon = FindWeapon(skillCode);
    if (!weapon) return;
    const YondelBattleBattleData& self = *character.BattleData;
    const auto type = weapon->SkillData->skillType;
    std::vector<YondelBattleFieldCharacterBase*> candidates;
    YondelBattleManager::GetInstance()->ForEachCharacter([&](YondelBattleFieldCharacterBase& other) {
        if (!other.BattleData || other.IsDead() || &other == &character) return;
        const bool isFriend = other.BattleData->TeamId == self.TeamId;
        const bool isFor =
            isFriend ? type == enum_yondelbattle_skill_type::recover : type == enum_yondelbattle_skill_type::damage;
        if (isFor && glm::distance(other.BattleData->Position(), self.Position()) <= weapon->Range())
            candidates.push_back(&other);
    });
    while (count > 0 && !candidates.empty()) {
        // Both bounds are included, hence the - 1. The pick is erased even if its shot fails, so
        // each fighter is chosen at most once and the loop ends. A count of 9 with one enemy gives
        // at most one shot.
        const auto pick = candidates.begin() + UIUtility::Random(0, static_cast<int>(candidates.size()) - 1);
        if (FireAt(*weapon, **pick)) --count;
        candidates.erase(pick);
    }
}

} // namespace yondel
