#pragma once
#include "battle/battle_object_data.h"

// The five kinds of fighters in a party's battle.

namespace yondel {

class CharaMaterialControl;

/// A hero of this or another player.
class PlayerBattleData : public BattleObjectData {
public:
    void Initialize(const battle_characterinformation_struct& playerInfo);

    battle_characterinformation_struct PlayerInformation;
    std::uint32_t Serial() const { return PlayerInformation.characterinfo.serial; }
    /// The hero's skills, in the order of their slots.
    std::vector<Row<SkillData>> GetPlayerUseSkill() const;

    Row<PersonTableData> PersonData() const override { return OrEmpty(charaData).personData; }
    bool IsSelfMob() const override;
    bool IsOperationPossible() const override { return PlayerInformation.aiselectmode != 0; }
    void OnBattleUpdate() override;

private:
    void OnEnable() override;
    void OnDisable() override;
    void OnApplicationPauseRelease();
    void SetActiveSkills();
};

class MobBattleData final : public BattleObjectData {
public:
    void Initialize(Row<MobData> mob, const battle_monster_struct& monster);
    /// Called when the object goes into the pool.
    void OnRecycleState();
    /// Called when the object has come out of the pool.
    void Restart();

    float BuildUpRate(MOB_STATUS index) const;
    float CalcStatus(MOB_STATUS index, float builduprate) const;

    Row<PersonTableData> PersonData() const override { return OrEmpty(mobData).personData; }
    float ColliderRadius() const override { return OrEmpty(mobData).colliderRadius; }
    std::uint32_t DeathEffectId() const override;
};

class GimmickBattleData final : public BattleObjectData {
public:
    void Initialize(Row<masterdata::GimmickData> gimmick, const battle_gimmick_struct& info);

    Row<masterdata::GimmickData> GimmickData;
    Row<masterdata::GimmickCoefficientData> GimmickCoefficientData;
    float BuildUpRate() const { return GimmickCoefficientData ? GimmickCoefficientData->corfficient : 1; }
    float CalcStatus(MOB_STATUS index) const;

    Row<PersonTableData> PersonData() const override { return OrEmpty(GimmickData).personData; }
    std::uint32_t DeathEffectId() const override;
};

/// A part mounted on a yondel. It has no HP.
class YondelPartsBattleData final : public BattleObjectData {
public:
    void Initialize(const battle_yondel_part_struct& partsStruct, Row<masterdata::YondelPartsData> data);
    void OnAttackAction(YondelObjectData& target) override;

    Row<masterdata::YondelPartsData> YondelPartsData;
    std::uint32_t Serial = 0;
    // These values say where the part is mounted on the yondel.
    std::string BoneName;
    Vec3 PositionOnBone{0};
    Quat direction = noTurn;
    Ref<CharaMaterialControl> MaterialCtrl;
};

class YondelBattleData final : public BattleObjectData {
public:
    void Initialize(Row<YondelTableData> body, const battle_yondel_struct& info);

    Row<YondelTableData> yondelTableData;
    std::vector<Ref<YondelPartsBattleData>> YondelPartsData;
    std::uint64_t yondelCoverCode = 0;

    Row<PersonTableData> PersonData() const override { return OrEmpty(yondelTableData).personData; }
    float TransparentCameraHeight() const override;
    float TransparentCameraBodyRadius() const override;
};

} // namespace yondel
