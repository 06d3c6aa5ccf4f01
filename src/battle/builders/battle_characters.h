#pragma once
#include "characters/models/mob_character.h"
#include "characters/models/player/player_character.h"
#include "characters/models/yondel/yondel_character.h"
#include "protocol/structs.h"

namespace yondel {

class BattleObjectData;
class YondelBattleData;

// The builders of the fighters of a party's battle. Each returns an object with its BattleObjectData.

class BattlePlayerCharacter : public PlayerCharacter {
public:
    explicit BattlePlayerCharacter(const battle_characterinformation_struct& info);
    battle_characterinformation_struct PlayerInfo;

    /// The model is loaded later. Until then, a player who joins is shown as a placeholder.
    SceneObject& MakePlayerCharacter(bool isJoin, bool isBeastJoin);
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    void SetupObjectComponent(SceneObject& character) override;
};

class BattleMobCharacter : public MobCharacter {
public:
    explicit BattleMobCharacter(Row<MobData> mob, const battle_monster_struct& info = {});
    battle_monster_struct mobInfo;

    Routine PreloadAsync();
    /// A fighter whose model is missing takes part unseen.
    SceneObject* MakeCharacter() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    SceneObject* CreateModel() override;
    void SetupObjectComponent(SceneObject& character) override;
};

struct BuildGimmickData : BuildModelData {
    explicit BuildGimmickData(const GimmickData& gimmick);
    std::uint32_t personCode = 0;
};

/// The model of a gimmick: a hero's base model with one body part. The battle's cache keeps it.
class GimmickModel final : public ModelBase {
public:
    explicit GimmickModel(const BuildGimmickData& data) : data(data) {}
    SceneObject* MakeModel() override;
    SceneObject* MakeModelFromCache() override;
    bool RegisterCache(SceneObject& model) override;
    bool IsCached() const override;
    Routine PreloadModelAsync() const override;
    using ModelBase::PreloadMotionAsync;
    Routine PreloadMotionAsync(const MotionIds& motionIds) const override;

private:
    BuildGimmickData data;
};

class BattleGimmickCharacter : public CharacterBase {
public:
    BattleGimmickCharacter(const battle_gimmick_struct& info, Row<GimmickData> gimmick);
    battle_gimmick_struct Info;
    Row<GimmickData> gimmickData;
    BuildGimmickData buildData;

    Routine PreloadAsync();
    SceneObject* MakeCharacter() override;
    std::shared_ptr<ModelBase> CreateCharacterModel() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    SceneObject* CreateModel() override;
    IMotionLoader CreateMotionLoader() const override;
};

class BattleYondelCharacter : public YondelCharacter {
public:
    BattleYondelCharacter(const battle_yondel_struct& info, Row<YondelTableData> body);
    battle_yondel_struct Info;
    Row<YondelTableData> yondelData;

    bool CanMakeYondel() const { return Info.bodycode != 0 && yondelData; }
    Routine PreloadAsync();
    /// Builds the yondel with its parts; none when its row or its model is missing.
    SceneObject* MakeCharacter() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    void SetupObjectComponent(SceneObject& yondelObject) override;

private:
    void MakeYondelParts(YondelBattleData& yondel) const;
};

} // namespace yondel
