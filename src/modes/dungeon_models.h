#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "modes/shared/mode_team.h"
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/structs.h"

namespace yondel {

class CharacterInventoryInfo;

/// Areas in which the player stays for as long as he has paid mana.
class EliteDungeonModel : public ListeningModel {
public:
    static EliteDungeonModel& Get() { return GetModel<EliteDungeonModel>(); }
    void OnRemoveReceiver() override;
    void OnInitializeAreaImmediatelyFollowing(std::uint32_t areaCode);
    /// None outside of one.
    Row<EliteDungeonData> CurrentEliteDungeonData() const { return current; }
    bool IsNowEliteDungeon() const { return current != nullptr; }
    /// He is in one, and the time that he has paid for is over.
    bool IsInnerEliteLostMana() const;

    void RequestJoinEliteDungeon(std::uint32_t id, std::uint32_t count);
    /// Gives mana to stay longer.
    void RequestUpdateExtraFieldConditon(std::uint32_t count);
    /// Answered by OnUpdateEliteDungeonList, with the codes of those that are open.
    void RequestEliteDungeonList();
    Event<const std::vector<std::uint32_t>&> OnUpdateEliteDungeonList;

private:
    void Listen() override;
    void ListenToBoosts();
    void TryOpenJoinEliteDungeonWindow();
    void PopReservedOpenDialogEndEffectBoostItem();

    Row<EliteDungeonData> current;
    bool hasBoost = false;
    bool ReservingOpenDialog = false; // the offer to stay longer waits for a better moment
};

/// Dungeons that several players enter together, through a room. In a light one nobody has a team of his own for it.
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

    // Rooms. To join room 0 lets the server choose one.
    void RequestInstanceDungeonList(std::uint32_t code, std::uint32_t count);
    void RequestInstanceSearchRoom(const std::string& keyword, std::uint32_t code);
    Event<const std::vector<instancedungeon_list_struct>&> OnUpdateInstanceDungeonList;
    void RequestInstanceDungeonDetail(std::uint32_t roomId);
    Event<const instancedungeon_detail_struct&> OnUpdateInstanceDungeonDetail;
    /// Of either kind; for a normal one the team that is saved for it goes along, and without one nothing is sent.
    void RequestCreateInstanceDungeon(
        const InstanceDungeonData& dungeon, const std::string& name, const std::string& password);
    void RequestJoinInstanceDungeon(
        const InstanceDungeonData& dungeon, std::uint32_t roomId, const std::string& password);

    // The run.
    void OnInitializeAreaImmediatelyFollowing(std::uint32_t areaCode);
    /// None outside of one.
    Row<InstanceDungeonData> CurrentInstanceDungeonData() const { return current; }
    bool IsNowInstanceDungeon() const { return current && eDungeonType(current->dungeonType) == eDungeonType::Normal; }
    bool IsNowInstanceLightDungeon() const { return current && IsLight(*current); }
    bool IsNowInstanceDungeonMonster() const { return IsNowInstanceDungeon() && current->bossCode != 0; }
    /// All of his team are dead.
    bool IsSpectateMode() const { return isSpectateMode; }
    const FormationHpList& CharacterHpList() const { return characterHpList; }
    const instancedungeon_detail_struct& CurrentDungeonDetail() const { return detail; }
    const std::string& CurrentRoomPass() const { return room.password; }
    float CurrentBossHpRate() const { return room.bosshp; }
    Event<> OnUpdateInstanceDungeonInformation;
    /// Those who are in the player's room or have been, by account id.
    std::map<std::uint32_t, Member> AccountDataList;
    Event<> OnUpdateInstanceDungeonAccountData;
    /// Only the first is told of the player himself, too.
    Event<const Member&> OnPlayerRespawn, OnPlayerDead, OnPlayerJoin;
    /// Times of the server; 0 for none.
    std::uint64_t CurrentLimitTime() const { return limitTime; }
    std::uint64_t CurrentRespawnTime() const { return respawnTime; }
    Event<std::uint64_t> OnUpdateInstanceDungeonLastTime, OnUpdateInstanceDungeonRespawnTime;
    void RequestInstanceDungeonExit();
    /// What the run has brought is shown in the next area.
    void RequestInstanceDungeonGetItemHistory();
    void OpenGetItemListIfAreaMoveAndNotEmpty();

    // The team, which all difficulties of a dungeon share: it is kept by their dungeonId.
    static constexpr const char* INSTANCE_DUNGEON_PLAYER_PREFS_KEY = "instancedungeon.formation";
    ModeTeam teams{INSTANCE_DUNGEON_PLAYER_PREFS_KEY};
    BattleFormation CurrentBattleFormation() const;
    /// The team editor has saved one that it got from the dungeon's menu.
    void InvokeSaveBattleFormation(const BattleFormation& formation);
    Event<> OnSaveBattleFormationData;
    void SaveFormationData(const PlayerPrefsFormationData& formationData);
    void RequestInstanceDungeonFormationChange(const BattleFormation& formation);
    void SetCurrentLeaderInfo(std::uint32_t serial);
    /// None outside of a dungeon with a team of its own.
    Shared<CharacterInventoryInfo> GetInstanceDungeonLeaderInfo() const;

private:
    void Listen() override;
    void ListenToRun();
    /// False when nothing can be sent.
    bool BeginRun(const InstanceDungeonData& dungeon);
    void TakeMembers(const std::vector<Member>& members);
    void TakeOwnTeam(const Member& self);
    void TakeRoom(const instancedungeon_information_struct& information);

    Row<InstanceDungeonData> current;
    PendingRequest move; // into a dungeon or out of it
    instancedungeon_information_struct room;
    instancedungeon_detail_struct detail;
    FormationHpList characterHpList;
    bool isSpectateMode = false;
    std::uint64_t limitTime = 0, respawnTime = 0;
    std::uint32_t leaderSerial = 0; // chosen in this run
    std::map<std::uint64_t, std::uint32_t> GetItemList;
};

} // namespace yondel
