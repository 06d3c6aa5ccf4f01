#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/math.h"

namespace yondel {

class YondelBattleAIBase;
class YondelBattleBattleData;
class YondelBattleFieldCharacterBase;
class YondelBattleFieldCharacterController;

/// Decides when an AI fires at its target, and with which weapon. A yondel has its mounted weapons with magazines; a
/// monster has skills, some of which play a motion first.
class YondelBattleAIFireControl {
public:
    YondelBattleAIFireControl(YondelBattleAIBase& ai, YondelBattleFieldCharacterBase& character);

    Ref<YondelBattleFieldCharacterBase> FireTargetCharacter;
    void SetupFireTarget(YondelBattleFieldCharacterBase& target);
    /// Drops the target and resumes the last order.
    void ReleaseFireTarget();

    /// Called in each frame.
    void OnUpdateSkillControll();
    /// Jumps to evade, if possible.
    void UseActionSkill();
    /// The shortest range of the weapons' skills, without the corrections of the parts.
    float GetNearestFireSlotFarRange() const;

    // Orders of the server, which ignore cool times and reloads.
    /// Fires at each of the targets, and then at the position unless that is 0, 0, 0.
    void OnRequestFire(std::uint64_t skillCode, const std::vector<std::uint32_t>& targets, Vec3 targetPosition);
    /// Fires at up to this many randomly chosen fighters within reach: at enemies or, with a healing skill, at
    /// teammates.
    void OnRequestFireCount(std::uint64_t skillCode, std::uint32_t count);

private:
    struct WeaponSlot {
        Row<YondelBattleSkillData> SkillData;
        Row<YondelBattlePartsData> YbPartData; // only for weapons that are mounted on a yondel
        YondelBattleYondelPartsSlot Slot{};
        std::uint32_t CurrentBulletLeft = 0;
        float countDownTimeLeft = 0; // seconds until the weapon is ready

        float Range() const;
        void Update(float seconds);
        void OnFired();
    };
    struct Aim {
        Vec3 firePos{0}, direction{0}, targetPosition{0};
        Ref<YondelBattleBattleData> target; // homing shots of monsters follow this target
    };

    void FindWeapons();
    void AddWeapon(YondelBattleYondelPartsSlot slot, Row<YondelBattleSkillData> skill);
    WeaponSlot* FindWeapon(std::uint64_t skillCode);
    bool AggressionFirable();
    void FireAtTarget();
    std::optional<Aim> AnaylseWeaponStatus(const WeaponSlot& weapon, Vec3 place, YondelBattleBattleData* target) const;
    void Fire(WeaponSlot& weapon, const Aim& aim);
    bool FireAt(WeaponSlot& weapon, YondelBattleFieldCharacterBase& target);

    YondelBattleAIBase& ai;
    YondelBattleFieldCharacterBase& character;
    bool hasWeapons = false;               // a yondel's parts are loaded some frames after the yondel
    std::vector<WeaponSlot> weapons;       // the first one that is ready fires
    std::vector<WeaponSlot> serverWeapons; // fired only on the server's order
    std::optional<WeaponSlot> ActionSkillSlot;
    float CurrentEnergy, attackFireCheckTimeLeft = 0;

    // A monster's attack is fired when its motion has ended.
    WeaponSlot* currentMotionSlot = nullptr;
    Aim motionAim;
    float motionTime = 0;
};

} // namespace yondel
