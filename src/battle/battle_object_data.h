#pragma once
#include "core/shared.h"
#include "field/objects/yondel_object_data.h"
#include "protocol/enums.h"
#include "protocol/structs.h"

#include <map>

namespace yondel {

class BattleSkillParam;

enum class ObjectType : std::uint32_t { None, Player, Mob, Yondel, Gimmick, YondelParts, SpecialGimmick, All = 65535 };

/// An object that a fighter has placed with a skill.
class ISkillObject {
public:
    virtual ~ISkillObject() = default;
    virtual void OnVanish() = 0;
    virtual void OnDelete() = 0;
};

/// Anything that takes part in a battle. The server decides everything that matters; this holds the state it sent.
class BattleObjectData : public YondelObjectData {
public:
    using SelectType = enum_select_target_type::type;
    static constexpr std::uint32_t INVALID_MOB_CODE = 0;

    void Initialize(const battle_baseinformation_struct& information);
    /// Called before an object from the pool is initialized again.
    void Reset();
    /// Called by the battle in each frame.
    virtual void OnBattleUpdate() {}

    yondel::ObjectType ObjectType{};
    std::uint32_t TeamId = 0;
    std::uint32_t PlayerID = 0; // the owner; 0 for monsters and gimmicks
    std::uint32_t Level = 0, Stamina = 0;
    std::uint32_t Attribute = 0; // enum_battleobject_attribute
    ATTRIBUTE ElementAttribute{};
    std::uint32_t HeightType = 0;
    float Attack = 0, MagicAttack = 0, Defense = 0, MagicDefense = 0, Weight = 0;
    bool IsBone = false;  // the skeleton of a monster made of parts: it can't be targeted
    Row<MobData> mobData; // only of monsters
    std::uint32_t MobCode() const { return mobData ? mobData->code : INVALID_MOB_CODE; }
    /// The effect of the fighter's death, which only monsters and gimmicks have.
    virtual std::uint32_t DeathEffectId() const { return 0; }

    bool IsBattleData() const override { return true; }
    bool IsSelf() const override;
    bool IsEnemy() const override;
    bool IsPlayer() const override { return PlayerID != 0 && !IsYondel(); }
    bool IsFriendPlayer() const override { return IsPlayer() && !IsSelf(); }
    bool IsMob() const override { return MobCode() != INVALID_MOB_CODE; }
    bool IsGimmick() const override { return ObjectType == ObjectType::Gimmick || IsSpecialGimmick(); }
    bool IsSpecialGimmick() const { return ObjectType == ObjectType::SpecialGimmick; }
    bool IsYondel() const override { return ObjectType == ObjectType::Yondel; }
    bool IsYondelParts() const override { return ObjectType == ObjectType::YondelParts; }
    bool IsDead() const override { return IsInPool || YondelObjectData::IsDead(); }
    virtual bool IsNpcPlayer() const { return false; }
    /// Whether this is a monster in the player's own team.
    virtual bool IsSelfMob() const { return false; }
    virtual bool IsOperationPossible() const { return false; }
    bool IsNoStamina() const;
    /// Whether the value of ObjectType and `required` have a bit in common. The types are numbered, so several types
    /// can share a bit.
    bool MatchObjectType(std::uint32_t required) const { return (required & std::uint32_t(ObjectType)) != 0; }

    std::uint32_t MaxHp = 0;
    std::uint32_t NowHp() const { return nowHp; }
    /// Raises OnChangeHP even if the value is unchanged.
    void SetNowHp(std::uint32_t hp);
    /// The remaining HP in percent, rounded up.
    int PercentageHP() const;
    Event<> OnChangeHP;

    // The fighter's target.
    Ref<BattleObjectData> Target;
    std::uint32_t TargetId = 0; // the target's id, used until all fighters exist and Target can be set
    bool IsActiveTarget = false, CanSetTarget = false;
    std::optional<SelectType> DefaultSkillTargetType;
    float DefaultSkillTargetRange = 1;
    static bool IsEnemyTeam(const BattleObjectData& a, const BattleObjectData& b) { return a.TeamId != b.TeamId; }
    static bool IsFriendTeam(const BattleObjectData& a, const BattleObjectData& b) { return a.TeamId == b.TeamId; }
    /// Whether the target is an ally or an enemy, as `selectType` demands; false for all other types, for the skeletons
    /// of monsters and for enemies in the condition `mimicry`.
    bool CanTarget(const BattleObjectData* target, std::optional<SelectType> selectType) const;
    bool CanTarget(const BattleObjectData* target) const { return CanTarget(target, DefaultSkillTargetType); }
    static std::uint32_t GetTargetableLayerMask(std::optional<SelectType> selectType);
    std::uint32_t GetTargetableLayerMask() const { return GetTargetableLayerMask(DefaultSkillTargetType); }
    // Whether the fighter's default skill targets enemies, and whether it targets allies.
    bool IsTargetEnemy() const;
    bool IsTargetPlayer() const;
    /// The bone that hits land on; none when hits land in the middle of the body.
    Transform* TargetBoneTransform() const;

    // Skills by slot: slot 0 holds a hero's default skill, slots from 10 on the active ones.
    using SkillList = std::map<std::uint32_t, Shared<BattleSkillParam>>;
    static constexpr std::uint32_t firstActiveSlot = 10, noSlot = 14;
    const SkillList& GetSkillList() const { return m_useSkillList; }
    Shared<BattleSkillParam> GetSkill(std::uint32_t index) const;
    std::uint64_t GetSkillID(std::uint32_t index) const;
    std::uint32_t GetSkillSlotFromServerId(std::uint64_t skillServerId) const;
    Row<SkillData> GetSkillDataFromServerId(std::uint32_t serverSkillId) const;
    /// The state of a skill that is used without a slot. The first request creates it, and starts its full cool time.
    Shared<BattleSkillParam> GetAnotherSkill(std::uint64_t skillId);
    void SetUseSkill(std::uint32_t index, std::uint64_t skillID, std::uint64_t svCoolTime);
    void SetUseSkillMetamorphose(std::uint32_t index, std::uint64_t skillID, std::uint64_t svCoolTime);
    void RemoveUseSkill(std::uint32_t index) { m_useSkillList.erase(index); }
    void UpdateUseSkills(SkillList skills);
    void UpdateUseSkillsMetamorphose(const SkillList& skills);
    void ReturnToDefaultSkill();
    void OnRecvUpdateSkill(const battle_character_skill_struct& skill);
    Event<> OnUpdateSkillList;

    struct RemoteSkill {
        Row<SkillData> skill;
        Row<SkillActionData> action; // the action that is playing
        bool hasTarget = false;
    };
    bool IsAttackRemote() const;
    /// None unless the fighter is using a skill.
    std::optional<RemoteSkill> RemoteAttack() const;
    Row<SkillData> GetSkillData() const { return RemoteAttack().value_or(RemoteSkill{}).skill; }
    Row<SkillActionData> GetPlayingSkillActionData() const { return RemoteAttack().value_or(RemoteSkill{}).action; }
    /// Yondel parts turn to their target here.
    virtual void OnAttackAction(YondelObjectData& /*target*/) {}

    // The objects that this fighter's skills have placed, by id. GetSkillObjectID returns an unused id.
    std::uint32_t GetSkillObjectID() { return skillObjectID++; }
    void AddSkillObject(std::uint32_t id, std::shared_ptr<ISkillObject> obj) { skillObjectList[id] = std::move(obj); }
    bool HasSkillObject(std::uint32_t id) const { return skillObjectList.contains(id); }
    ISkillObject* GetSkillObject(std::uint32_t id) const;
    void VanishSkillObject(std::uint32_t id);
    void RemoveSkillObject(std::uint32_t id) { skillObjectList.erase(id); }
    void RemoveAllSkillObject();

    GameTime NowTime() const override { return GameTime::BattleNow(); }
    float ActualMoveSpeed() const override;
    std::vector<MOTION_ID> GetAllMotionIds() const override;
    void LoadAllMotion() override;
    void SwitchSpecialActionId(bool enable) override;
    void SetPlayerLayer() override;
    void SetMobLayer() override { SetPlayerLayer(); }
    void OnResetModel(MotionController* motionCtrl) override;

protected:
    void OnDestroy() override;
    /// Sets what all kinds of fighters take from the server's record and from their row of the PersonTable.
    void InitializeKind(yondel::ObjectType type, const battle_baseinformation_struct& information,
        Row<PersonTableData> person, float baseBodyRadius, Row<PersonTableData> costume = nullptr);
    /// Puts the skill into slot 0 and returns its row.
    Row<SkillData> SetDefaultSkill(std::uint64_t code);
    void InvokeConditionsAndBarrier(const battle_baseinformation_struct& information);

private:
    std::uint32_t nowHp = 0;
    SkillList m_useSkillList;
    std::map<std::uint64_t, Shared<BattleSkillParam>> m_useAnotherSkillList;
    std::uint32_t skillObjectID = 1;
    std::map<std::uint32_t, std::shared_ptr<ISkillObject>> skillObjectList;
};

} // namespace yondel
