#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "modes/shared/mode_team.h"
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/structs.h"

namespace yondel {

class CharacterInventoryInfo;

/// Elite dungeons: areas for which the player pays mana, each unit for some minutes.
class EliteDungeonModel : public ListeningModel {
public:
    static EliteDungeonModel& Get() { return GetModel<EliteDungeonModel>(); }
    void OnRemoveReceiver() override;
    void OnInitializeAreaImmediatelyFollowing(std::uint32_t areaCode);
    /// None outside of an elite dungeon.
    Row<EliteDungeonData> CurrentEliteDungeonData() const { return current; }
    bool IsNowEliteDungeon() const { return current != nullptr; }
    /// Whether the player is in an elite dungeon and the paid time is over.
    bool IsInnerEliteLostMana() const;

    void RequestJoinEliteDungeon(std::uint32_t id, std::uint32_t count);
    /// Pays mana to stay longer.
    void RequestUpdateExtraFieldConditon(std::uint32_t count);
    /// OnUpdateEliteDungeonList brings the codes of the open dungeons.
    void RequestEliteDungeonList();
    Event<const std::vector<std::uint32_t>&> OnUpdateEliteDungeonList;

private:
    void Listen() override;
    void ListenToBoosts();
    void TryOpenJoinEliteDungeonWindow();
    void PopReservedOpenDialogEndEffectBoostItem();

    Row<EliteDungeonData> current;
    bool hasBoost = false;
    bool ReservingOpenDialog = false; // the offer to stay longer waits until it can be shown
};

/// Dungeons that several players enter together, through a room. For a normal one the player has a separate team; in a
/// light one they fight with their usual team.
class InstanceDungeonModel : public ListeningModel {
public:
    enum class eDungeonType : std::uint32_t { Normal, Light };
    using Member = instancedungeon_account_data_struct;

    static InstanceDungeonModel& Get() { return GetModel<InstanceDungeonModel>(); }
    static bool IsLight(const InstanceDungeonData& dungeon)
    {
        return eDungeonType(dungeon.dungeonType) == eDungeonType::Light;
    }
    void OnRemoveReceiver() override;
    void Reset() override;

    // Rooms. To join room 0 means that the server chooses the room.
    void RequestInstanceDungeonList(std::uint32_t code, std::uint32_t count);
    void RequestInstanceSearchRoom(const std::string& keyword, std::uint32_t code);
    Event<const std::vector<instancedungeon_list_struct>&> OnUpdateInstanceDungeonList;
    void RequestInstanceDungeonDetail(std::uint32_t roomId);
    Event<const instancedungeon_detail_struct&> OnUpdateInstanceDungeonDetail;
    /// Creates a room in a dungeon of either type. A normal dungeon needs the team that is stored for it: without one,
    /// nothing is sent.
    void RequestCreateInstanceDungeon(
        const InstanceDungeonData& dungeon, const std::string& name, const std::string& password);
    void RequestJoinInstanceDungeon(
        const InstanceDungeonData& dungeon, std::uint32_t roomId, const std::string& password);

    // The player's visit to an instance dungeon.
    void OnInitializeAreaImmediatelyFollowing(std::uint32_t areaCode);
    /// None outside of an instance dungeon.
    Row<InstanceDungeonData> CurrentInstanceDungeonData() const { return current; }
    bool IsNowInstanceDungeon() const { return current && eDungeonType(current->dungeonType) == eDungeonType::Normal; }
    bool IsNowInstanceLightDungeon() const { return current && IsLight(*current); }
    bool IsNowInstanceDungeonMonster() const { return IsNowInstanceDungeon() && current->bossCode != 0; }
    /// Whether all characters of the player's team are dead.
    bool IsSpectateMode() const { return isSpectateMode; }
    const FormationHpList& CharacterHpList() const { return characterHpList; }
    const instancedungeon_detail_struct& CurrentDungeonDetail() const { return detail; }
    const std::string& CurrentRoomPass() const { return room.password; }
    float CurrentBossHpRate() const { return room.bosshp; }
    Event<> OnUpdateInstanceDungeonInformation;
    /// Everybody who is or was in the player's room, by account id.
    std::map<std::uint32_t, Member> AccountDataList;
    Event<> OnUpdateInstanceDungeonAccountData;
    /// For the player themselves only OnPlayerRespawn is raised.
    Event<const Member&> OnPlayerRespawn, OnPlayerDead, OnPlayerJoin;
    /// In the server's time; 0 means none.
    std::uint64_t CurrentLimitTime() const { return limitTime; }
    std::uint64_t CurrentRespawnTime() const { return respawnTime; }
    Event<std::uint64_t> OnUpdateInstanceDungeonLastTime, OnUpdateInstanceDungeonRespawnTime;
    void RequestInstanceDungeonExit();
    /// Requests the items of this run, which are shown in the next area.
    void RequestInstanceDungeonGetItemHistory();
    void OpenGetItemListIfAreaMoveAndNotEmpty();

    // The player's team. All difficulties of a dungeon share it: it is stored under their dungeonId.
    static constexpr const char* INSTANCE_DUNGEON_PLAYER_PREFS_KEY = "instancedungeon.formation";
    ModeTeam teams{INSTANCE_DUNGEON_PLAYER_PREFS_KEY};
    BattleFormation CurrentBattleFormation() const;
    /// Called by the team editor for the team that the dungeon's menu gave it.
    void InvokeSaveBattleFormation(const BattleFormation& formation);
    Event<> OnSaveBattleFormationData;
    void SaveFormationData(const PlayerPrefsFormationData& formationData);
    void RequestInstanceDungeonFormationChange(const BattleFormation& formation);
    void SetCurrentLeaderInfo(std::uint32_t serial);
    /// None outside of a dungeon that has a team of its own.
    Shared<CharacterInventoryInfo> GetInstanceDungeonLeaderInfo() const;

private:
    void Listen() override;
    void ListenToRun();
    /// False if no request can be sent.
    bool BeginRun(const InstanceDungeonData& dungeon);
    void TakeMembers(const std::vector<Member>& members);
    void TakeOwnTeam(const Member& self);
    void TakeRoom(const instancedungeon_information_struct& information);

    Row<InstanceDungeonData> current;
    PendingRequest move; // the request to enter or leave a dungeon
    instancedungeon_information_struct room;
    instancedungeon_detail_struct detail;
    FormationHpList characterHpList;
    bool isSpectateMode = false;
    std::uint64_t limitTime = 0, respawnTime = 0;
    std::uint32_t leaderSerial = 0; // the leader chosen during this visit
    std::map<std::uint64_t, std::uint32_t> GetItemList;
};

} // namespace yondel
