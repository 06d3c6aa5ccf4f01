#pragma once
#include "core/shared.h"
#include "field/objects/yondel_object_data.h"
#include "protocol/structs.h"

#include <map>

namespace yondel {

class BattleSkillParam;

/// A character as the battle knows it.
class BattleObjectData : public YondelObjectData {
public:
    bool IsBattleData() const override { return true; }
    Row<MobData> mobData; // of a monster
    std::uint32_t TeamId = 0, PlayerId = 0;
    // By the player's own team and id.
    bool IsEnemy() const override;
    bool IsSelf() const override;

    using SkillList = std::map<std::uint32_t, Shared<BattleSkillParam>>; // by slot
    SkillList GetSkillList() const;
    void UpdateUseSkills(const SkillList& skills);
    void UpdateUseSkillsMetamorphose(const SkillList& skills);
    void ReturnToDefaultSkill();

    struct Attack {
        Row<SkillData> skill;
        Row<SkillActionData> action; // the one that plays
        bool hasTarget = false;      // its state is a remote skill attack on somebody
    };
    /// None unless it is making a remote attack (IsAttackRemote).
    std::optional<Attack> RemoteAttack() const;

    std::uint32_t NowHp() const { return nowHp; }
    void SetNowHp(std::uint32_t hp) { nowHp = hp; }
    ATTRIBUTE ElementAttribute{};
    Ref<Transform> TargetBoneTransform; // where hits land
    /// Of monsters and gimmicks.
    virtual std::uint32_t DeathEffectId() const { return 0; }
    /// A yondel's part turns to its target.
    virtual void OnAttackAction(YondelObjectData& /*target*/) {}

private:
    std::uint32_t nowHp = 0;
};

class PlayerBattleData : public BattleObjectData {
public:
    bool IsPlayer() const override { return true; }
    battle_characterinformation_struct PlayerInfo;
};

} // namespace yondel
