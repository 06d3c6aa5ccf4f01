/*
 * Ties the server's record of a fighter to its table rows and turns both into a scene object when
 * MakeCharacter is called. Player and AI yondels share one base, so what takes a
 * YondelBattleFieldCharacterYondel also accepts an AI yondel; monsters stand beside it and share
 * just the common character base. PreloadAsync loads the model and motions that MakeCharacter then
 * uses.
 */
#pragma once
#include "characters/models/yondel/yondel_model.h"
#include "yondel/battle/fighters/yondel_battle_field_character_base.h"

namespace yondel {

/// A player's yondel.
class YondelBattleFieldCharacterYondel : public YondelBattleFieldCharacterBase {
public:
    YondelBattleFieldCharacterYondel(const yondelbattle_player_struct& player, const yondelbattle_yondel_struct& yondel,
        Row<YondelBattleRoleData> role, Row<YondelTableData> body);

    yondelbattle_player_struct player_Struct;
    // A copy, not a view: SyncPlayerInfo renews its baseinformation and leaves the parts as they
    // were at construction.
    yondelbattle_yondel_struct yondel_struct;
    Row<YondelBattleRoleData> RoleData;
    Row<YondelTableData> TableData;
    YondelModelData ModelData;

    Routine PreloadAsync() override;
    SceneObject* MakeCharacter() override;
    std::string CharacterName() const override { return player_Struct.name; }
    void SyncPlayerInfo(const yondelbattle_baseinformation_struct& baseInfo) override;

    // Only for the player's own yondel.
    void OnUpdateHorizonalInputMove(int forward, int horizonal);
    void OnRotate(float degrees);
    bool RequestChangeToAdsMode(bool active);

protected:
    // Calls `initialize` once, before returning, and not at all when the model can't be created.
    SceneObject* MakeYondel(const std::function<void(YondelBattleBattleData&)>& initialize);
};

/// A yondel that an AI drives.
class YondelBattleFieldCharacterAIYondel final : public YondelBattleFieldCharacterYondel {
public:
    YondelBattleFieldCharacterAIYondel(const yondelbattle_yondel_struct& yondel, Row<YondelBattleRoleData> role,
        Row<YondelTableData> body, Row<YondelBattleAICharacterData> aiData, Row<YondelBattleAIYondelSetData> setData);
    Row<YondelBattleAIYondelSetData> SetData;

    SceneObject* MakeCharacter() override;
    void OnCharacterPickedOutFromPool(const yondelbattle_baseinformation_struct& baseInfo) override;
};

/// A monster, or a part of one.
class YondelBattleFieldCharacterAIMob final : public YondelBattleFieldCharacterBase {
public:
    YondelBattleFieldCharacterAIMob(const yondelbattle_npc_struct& monster, Row<YondelBattleAICharacterData> aiData,
        Row<MobData> mob, Row<YondelBattleAIMobSetData> setData);
    yondelbattle_npc_struct mob_struct;
    Row<MobData> tableMobData;
    Row<YondelBattleAIMobSetData> SetData;
    // Follows the record: a monster with parentobjectid 0 stands alone, one with 17 belongs to
    // another object.
    bool IsParts() const { return ParentId != 0; }

    Routine PreloadAsync() override;
    SceneObject* MakeCharacter() override;
    std::string CharacterName() const override;
    void SyncPlayerInfo(const yondelbattle_baseinformation_struct& baseInfo) override;
    void OnCharacterPickedOutFromPool(const yondelbattle_baseinformation_struct& baseInfo) override;
};

} // namespace yondel
