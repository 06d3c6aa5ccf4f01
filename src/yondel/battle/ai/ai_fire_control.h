#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/math.h"

namespace yondel {

class YondelBattleAIBase;
class YondelBattleBattleData;
class YondelBattleFieldCharacterBase;
class YondelBattleFieldCharacterController;

/// When an AI fires, with what and at whom. A yondel has the weapons that it carries, with magazines; a monster has
/// skills, some of which come with a motion.
class YondelBattleAIFireControl {
public:
    YondelBattleAIFireControl(YondelBattleAIBase& ai, YondelBattleFieldCharacterBase& character);

    Ref<YondelBattleFieldCharacterBase> FireTargetCharacter;
    void SetupFireTarget(YondelBattleFieldCharacterBase& target);
    /// Back to what it was ordered to do.
    void ReleaseFireTarget();

    /// Once per frame.
    void OnUpdateSkillControll();
    /// Jumps out of the way, when it can.
    void UseActionSkill();
    /// How near it has to be for all its weapons.
    float GetNearestFireSlotFarRange() const;

    // The server's, whatever the weapon is doing.
    /// At each of them, then at the place unless that is 0, 0, 0.
    void OnRequestFire(std::uint64_t skillCode, const std::vector<std::uint32_t>& targets, Vec3 targetPosition);
    /// At so many in reach, by chance.
    void OnRequestFireCount(std::uint64_t skillCode, std::uint32_t count);

private:
    struct WeaponSlot {
        Row<YondelBattleSkillData> SkillData;
        Row<YondelBattlePartsData> YbPartData; // none: a monster's, or an action's
        YondelBattleYondelPartsSlot Slot{};
        std::uint32_t CurrentBulletLeft = 0;
        float countDownTimeLeft = 0; // until it is ready

        float Range() const;
        void Update(float seconds);
        void OnFired();
    };
    struct Aim {
        Vec3 firePos{0}, direction{0}, targetPosition{0};
        Ref<YondelBattleBattleData> target; // that a monster's shot can follow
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
    bool hasWeapons = false;               // a yondel's parts come some frames after it
    std::vector<WeaponSlot> weapons;       // the first that can is fired
    std::vector<WeaponSlot> serverWeapons; // that only the server uses
    std::optional<WeaponSlot> ActionSkillSlot;
    float CurrentEnergy, attackFireCheckTimeLeft = 0;

    // A monster's attack, which is fired when its motion has ended.
    WeaponSlot* currentMotionSlot = nullptr;
    Aim motionAim;
    float motionTime = 0;
};

} // namespace yondel
