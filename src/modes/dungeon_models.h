#pragma once
#include "battle/formations/battle_formation.h"
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

namespace yondel {

class CharacterInventoryInfo;
struct PlayerPrefsFormationData;

class EliteDungeonModel : public Model {
public:
    static EliteDungeonModel& Get() { return GetModel<EliteDungeonModel>(); }
    bool IsNowEliteDungeon() const;
    void OnSetupReceiver();
    void OnRemoveReceiver();
    /// None outside of one.
    Row<EliteDungeonData> CurrentEliteDungeonData() const;
    void RequestJoinEliteDungeon(std::uint32_t id, std::uint32_t count);
    /// Gives mana to stay longer.
    void RequestUpdateExtraFieldConditon(std::uint32_t count);
    void OnInitializeAreaImmediatelyFollowing(std::uint32_t areaCode);
    bool IsInnerEliteLostMana() const;
};

class InstanceDungeonModel : public Model {
public:
    static InstanceDungeonModel& Get() { return GetModel<InstanceDungeonModel>(); }
    bool IsNowInstanceDungeon() const;
    void OnSetupReceiver();
    void OnRemoveReceiver();
    void OnInitializeAreaImmediatelyFollowing(std::uint32_t areaCode);
    void OpenGetItemListIfAreaMoveAndNotEmpty();
    bool IsSpectateMode() const;
    BattleFormation CurrentBattleFormation() const;
    std::vector<FormationCharacterHpData> CharacterHpList() const;
    void RequestInstanceDungeonExit();
    void RequestInstanceDungeonGetItemHistory();
    bool IsNowInstanceLightDungeon() const;
    /// The team editor has saved one that it got from the dungeons' menu.
    void InvokeSaveBattleFormation(const BattleFormation& formation);
    void SaveFormationData(const PlayerPrefsFormationData& formationData);
    void RequestInstanceDungeonFormationChange(const BattleFormation& formation);
    void SetCurrentLeaderInfo(std::uint32_t serial);
    /// None outside of a dungeon with a team of its own.
    Shared<CharacterInventoryInfo> GetInstanceDungeonLeaderInfo() const;
    /// Those in the player's room, by account id.
    std::map<std::uint32_t, instancedungeon_account_data_struct> AccountDataList;
    Event<> OnUpdateInstanceDungeonAccountData;
    /// Times of the server; 0 for none.
    std::uint64_t CurrentLimitTime() const;
    std::uint64_t CurrentRespawnTime() const;
    Event<std::uint64_t> OnUpdateInstanceDungeonLastTime;
    Event<std::uint64_t> OnUpdateInstanceDungeonRespawnTime;
    Event<const std::vector<instancedungeon_list_struct>&> OnUpdateInstanceDungeonList;
    void RequestCreateInstanceLightDungeon(
        std::uint32_t code, const std::string& roomName, const std::string& password);
    /// None outside of one.
    Row<InstanceDungeonData> CurrentInstanceDungeonData() const;
    bool IsNowInstanceDungeonMonster() const;
    float CurrentBossHpRate() const;
    Event<> OnUpdateInstanceDungeonInformation;
};

} // namespace yondel
