#pragma once
#include "battle/battle_object_data.h"

#include "engine/routine.h"

namespace yondel {

class YondelBattleFieldPartsController;
struct YondelBattleFieldPartInfo;

/// How a floating monster keeps its height above the ground: the farther it is off, the faster it corrects it.
struct YondelBattleFloatingCharacterInfo {
    float MaxFloatingSpeed = 0, MaxFloatingHeight = 0, MaxHeightDifference = 0;
};

/// A fighter of a yondel battle, and also the yondel in the loadout window. Monsters have mobData.
class YondelBattleBattleData final : public BattleObjectData {
public:
    using Slot = YondelBattleYondelPartsSlot;
    using OnLoadParts = std::function<void(YondelBattleFieldPartsController&)>;

    // One of these methods has to be called first.
    void InitializeAsLoadYondel(yondel::ObjectType objetType, Row<YondelTableData> body);
    void InitializeAsFieldPlayerYondel(Row<YondelTableData> body, Row<YondelBattleRoleData> role,
        const yondelbattle_yondel_struct& info, const yondelbattle_player_struct& player);
    void InitializeAsFieldAIYondel(Row<YondelTableData> body, const yondelbattle_yondel_struct& info,
        const YondelBattleAICharacterData& aiData, const YondelBattleAIYondelSetData& setData);
    void InitializeAsFieldAIMob(Row<MobData> monster, const yondelbattle_npc_struct& info,
        const YondelBattleAICharacterData& aiData, const YondelBattleAIMobSetData& setData);
    /// Sets only the identity, for a fighter from the pool.
    void InitializeAIYondelCoreInfo(const yondelbattle_baseinformation_struct& info);
    void InitializeAIMobCoreInfo(const yondelbattle_baseinformation_struct& info);

    Row<YondelTableData> yondelTableData;
    Row<YondelBattleRoleData> RoleData; // only for yondels in a battle
    Row<PersonTableData> PersonData() const override;
    // The camera never makes fighters transparent.
    float TransparentCameraHeight() const override { return 0; }
    float TransparentCameraBodyRadius() const override { return 0; }
    enum_yondelbattle_attribute_type::type AttributeType{};
    bool IsBoss() const { return AttributeType == enum_yondelbattle_attribute_type::boss; }

    bool IsSelf() const override;
    bool IsEnemy() const override;
    /// Answered by the fighter's controller; true without a controller.
    bool IsDead() const override { return !IsCharacterDead || IsCharacterDead(); }
    std::function<bool()> IsCharacterDead;
    void LoadAllMotion() override;
    std::vector<MOTION_ID> GetAllMotionIds() const override;
    void SetSelfLayer();
    void SetPlayerLayer() override; // the layer of the player's team
    void SetEnemyLayer();

    // The fighter's speed and way of moving.
    float acceleration = 0, maxSpeed = 0; // without the effect of conditions
    float SpeedBuffRate = 1;              // factor of the current conditions
    float Acceleration() const { return acceleration * SpeedBuffRate; }
    float MaxSpeed() const { return maxSpeed * SpeedBuffRate; }
    float JumpSpeed = 0;
    std::uint32_t JumpActionID = 0;
    float AICharaScale = 0; // a monster's collider radius, for the start of its beams
    std::optional<YondelBattleFloatingCharacterInfo> FloatingInfo;
    bool IsFloatingCharacter() const { return FloatingInfo.has_value(); }

    // The fighter's weapons and skills.
    Row<YondelBattleSkillData> GetSlotSkill(Slot slot) const;
    Row<YondelBattleSkillData> PrimarySkill() const { return GetSlotSkill(Slot::Main_Weapon); }
    Row<YondelBattleSkillData> SecondarySkill() const { return GetSlotSkill(Slot::Sub_Weapon); }
    Row<YondelBattleSkillData> TertiarySkill() const { return GetSlotSkill(Slot::Top_Weapon); }
    Row<YondelBattleSkillData> ActionSkill;  // the role's jump or rush
    std::vector<std::uint64_t> SvSkillCodes; // skills that a monster uses only on the server's order
    std::uint32_t MaxEnergy = 0;             // for a monster's skills
    float EneryRecoverSpeed = 0;             // per second
    /// The start point of a monster's shots.
    Vec3 GetMobFrontFirePos() const;

    // Parts are mounted one after the other over several frames.
    void CreateYondelParts(
        std::vector<YondelBattleFieldPartInfo> partInfoList, OnLoadParts onLoadParts, bool clearCurrent);
    std::shared_ptr<YondelBattleFieldPartsController> FieldPartsController; // none until parts have been requested
    bool IsLoadingParts() const { return !partsLoad.Done(); }

    float DistanceToSelfCamera = 0;      // updated by the battle at intervals
    float CenterViewPortDistanceSqr = 0; // updated by the auto-aim

private:
    void SetBody(Row<YondelTableData> body);
    void Prepare(yondel::ObjectType type, float bodyRadius);
    Routine LoadParts(std::vector<YondelBattleFieldPartInfo> partInfoList, OnLoadParts onLoadParts);
    void ApplyCorrections(YondelBattleFieldPartsController& slots);

    Running partsLoad;
    std::map<Slot, Row<YondelBattleSkillData>> skills; // the weapons' skills
};

} // namespace yondel
