#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "modes/shared/mode_team.h"
#include "net/hearing.h"
#include "protocol/raids.h"

#include "engine/component.h"
#include "engine/date_time.h"

namespace yondel {

class FieldObjectData;
class RaidPresentation;

/// The raid of the block that the player is in, and the player's results in earlier raids.
class RaidManager : public ManagerBase<RaidManager>, public Listening {
public:
    /// The state of a raid's notice over the screen. The settings SpecialRaidEffectStatus and EventRaidEffectStatus
    /// store it.
    enum class SPECIAL_RAID_STATUS { None, Play, Idle };
    static constexpr const char* RAID_PLAYER_PREFS_KEY = "raid.formation";

    RaidManager();
    ~RaidManager() override;
    void InitializeManager() { OnSetupReceiver(); }
    void OnUpdate();
    void FinalizeManager();

    // The raid in the block that the player is in.
    const raid_information_struct& RaidInfo() const { return raidInfo; }
    /// One of enum_raid_phase_status, 0 without a raid.
    static std::uint32_t CurrentPhase() { return GetInstance() ? GetInstance()->raidInfo.phase : 0; }
    /// None without a raid.
    Row<RaidData> RaidTableData() const;
    /// Kept after the player leaves the block, since the raid's battle ends at this time.
    DateTime LimitNextPhaseTime() const { return limitNextPhaseTime; }
    static void SendRequestRaidInformation(std::uint32_t dummy);
    const Ref<FieldObjectData>& RaidBossData() const { return raidBossData; }
    void SetRaidBossData(FieldObjectData* boss);
    std::vector<Ref<FieldObjectData>> RaidBossPartsDataList;
    void ResetNowBlockRaidData();
    void DeleteEffectAll();
    /// What the field shows of the raid.
    const std::unique_ptr<RaidPresentation> presentation;
    /// Whether the feed announces a doom or an event raid.
    bool IsViewFeedDoom = false, IsViewFeedEvent = false;

    // Joining a raid's battle.
    /// Joins with the team in use.
    static void SendRequestJoinRaidBattle(std::uint32_t raidId);
    /// Joins with this team, and stores it for raids of the same kind.
    void SendRequestJoinRaidBattle(std::uint32_t raidId, Row<RaidData> raidData, const BattleFormationTeam& team);
    Event<std::uint32_t, std::uint32_t> OnRecvJoinRaidBattle; // the raid and the result
    std::uint32_t BattleTotalScore = 0;
    void ResetBattle() { BattleTotalScore = 0; }

    static std::uint32_t GetFormationCode(const RaidData& raidData);
    /// The team stored for raids of this kind, or else the player's own teams.
    BattleFormation GetFormationData(Row<RaidData> raidData) const;
    void SaveFormationData(Row<RaidData> raidData, const BattleFormationTeam& team) const;

    // The player's results in earlier raids.
    /// OnHistory is raised once both lists have arrived.
    void SendRequestRaidResultScore();
    Event<> OnHistory;
    std::vector<raid_history_struct> ResultInfoList;
    std::vector<raid_user_history_struct> UserHistoryList;
    /// Requests a raid's detail. `then` is called when RaidHistoryDetail has it and `asker` is still active. Without a
    /// detail, tells the player if `isNeeded`; otherwise calls `then` all the same.
    static void WithHistoryDetail(
        Component& asker, std::uint32_t raidId, std::function<void()> then, bool isNeeded = true);
    A2C_response_raid_history_detail RaidHistoryDetail;
    /// An empty row, never null, if the master data lacks the raid.
    Row<RaidData> RaidHistoryDetailData() const;
    /// Whether the server has given the reward. If not, tells the player.
    static RoutineOf<bool> SendRequestRaidGetReward(std::uint32_t raidId);

private:
    void Listen() override;
    void OnRecRaidEvent(const A2C_notify_raid_information& notice);
    void OnResponseRaidResultScore(const A2C_response_raid_history& reply);
    void OnResponseRaidUserHistory(const A2C_response_raid_user_history& reply);
    void OnResponceJoinRaidBattle(const A2C_response_join_raidbattle& reply);
    void OnResponseRaidHistoryDetailResult(const A2C_response_raid_history_detail& reply);
    void OnResponseRaidGetReward(const A2C_response_raid_reward& reply);
    void OnRecvDamageNotify(const battle_damage_struct& damage);

    raid_information_struct raidInfo;
    DateTime limitNextPhaseTime;
    Ref<FieldObjectData> raidBossData;
    std::uint32_t lastRaidId = 0; // the last raid that the chat has announced
    bool hasResults = false, hasUserHistory = false;
    ModeTeam teams{RAID_PLAYER_PREFS_KEY};
};

} // namespace yondel
