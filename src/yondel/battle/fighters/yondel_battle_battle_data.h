#pragma once
#include "battle/battle_object_data.h"

#include "engine/routine.h"

namespace yondel {

class YondelBattleFieldPartsController;
struct YondelBattleFieldPartInfo;

/// How a monster keeps above the ground.
struct YondelBattleFloatingCharacterInfo {
    float MaxFloatingSpeed = 0, MaxFloatingHeight = 0, MaxHeightDifference = 0;
};

/// Whoever takes part in a yondel battle, and the yondel that a loadout is shown on. A monster is one with mobData.
class YondelBattleBattleData final : public BattleObjectData {
public:
    using Slot = YondelBattleYondelPartsSlot;
    using OnLoadParts = std::function<void(YondelBattleFieldPartsController&)>;

    // One of these comes first.
    void InitializeAsLoadYondel(yondel::ObjectType objetType, Row<YondelTableData> body);
    void InitializeAsFieldPlayerYondel(Row<YondelTableData> body, Row<YondelBattleRoleData> role,
        const yondelbattle_yondel_struct& info, const yondelbattle_player_struct& player);
    void InitializeAsFieldAIYondel(Row<YondelTableData> body, const yondelbattle_yondel_struct& info,
        const YondelBattleAICharacterData& aiData, const YondelBattleAIYondelSetData& setData);
    void InitializeAsFieldAIMob(Row<MobData> monster, const yondelbattle_npc_struct& info,
        const YondelBattleAICharacterData& aiData, const YondelBattleAIMobSetData& setData);
    /// Only who it is: for one that is used again.
    void InitializeAIYondelCoreInfo(const yondelbattle_baseinformation_struct& info);
    void InitializeAIMobCoreInfo(const yondelbattle_baseinformation_struct& info);

    Row<YondelTableData> yondelTableData;
    Row<YondelBattleRoleData> RoleData; // of yondels in a battle
    Row<PersonTableData> PersonData() const override;
    // The camera sees through nobody.
    float TransparentCameraHeight() const override { return 0; }
    float TransparentCameraBodyRadius() const override { return 0; }
    enum_yondelbattle_attribute_type::type AttributeType{};
    bool IsBoss() const { return AttributeType == enum_yondelbattle_attribute_type::boss; }

    bool IsSelf() const override;
    bool IsEnemy() const override;
    /// Asked of its controller; true without one.
    bool IsDead() const override { return !IsCharacterDead || IsCharacterDead(); }
    std::function<bool()> IsCharacterDead;
    void LoadAllMotion() override;
    std::vector<MOTION_ID> GetAllMotionIds() const override;
    void SetSelfLayer();
    void SetPlayerLayer() override; // of a friend
    void SetEnemyLayer();

    // Driving.
    float acceleration = 0, maxSpeed = 0; // without conditions
    float SpeedBuffRate = 1;              // of the present conditions
    float Acceleration() const { return acceleration * SpeedBuffRate; }
    float MaxSpeed() const { return maxSpeed * SpeedBuffRate; }
    float JumpSpeed = 0;
    std::uint32_t JumpActionID = 0;
    float AICharaScale = 0; // of a monster, for its beams
    std::optional<YondelBattleFloatingCharacterInfo> FloatingInfo;
    bool IsFloatingCharacter() const { return FloatingInfo.has_value(); }

    // Weapons.
    Row<YondelBattleSkillData> GetSlotSkill(Slot slot) const;
    Row<YondelBattleSkillData> PrimarySkill() const { return GetSlotSkill(Slot::Main_Weapon); }
    Row<YondelBattleSkillData> SecondarySkill() const { return GetSlotSkill(Slot::Sub_Weapon); }
    Row<YondelBattleSkillData> TertiarySkill() const { return GetSlotSkill(Slot::Top_Weapon); }
    Row<YondelBattleSkillData> ActionSkill;  // the jump or rush of its role
    std::vector<std::uint64_t> SvSkillCodes; // that the server lets a monster use
    std::uint32_t MaxEnergy = 0;             // of a monster's skills
    float EneryRecoverSpeed = 0;             // per second
    /// Where a monster's shots start.
    Vec3 GetMobFrontFirePos() const;

    // Parts, mounted one after the other over some frames.
    void CreateYondelParts(
        std::vector<YondelBattleFieldPartInfo> partInfoList, OnLoadParts onLoadParts, bool clearCurrent);
    std::shared_ptr<YondelBattleFieldPartsController> FieldPartsController; // none before the first
    bool IsLoadingParts() const { return !partsLoad.Done(); }

    float DistanceToSelfCamera = 0;      // by the battle, now and then
    float CenterViewPortDistanceSqr = 0; // by the auto-aim

private:
    void SetBody(Row<YondelTableData> body);
    void Prepare(yondel::ObjectType type, float bodyRadius);
    Routine LoadParts(std::vector<YondelBattleFieldPartInfo> partInfoList, OnLoadParts onLoadParts);
    void ApplyCorrections(YondelBattleFieldPartsController& slots);

    Running partsLoad;
    std::map<Slot, Row<YondelBattleSkillData>> skills; // of weapons
};

} // namespace yondel
