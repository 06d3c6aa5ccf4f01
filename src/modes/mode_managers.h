#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/forward.h"

namespace yondel {

class BattleFormation;
class BattleFormationTeam;
class FieldObjectData;

/// Raids, their bosses and those who take part.
class RaidManager : public ManagerBase<RaidManager> {
public:
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();

    /// Of the raid in this block: one of enum_raid_phase_status, 0 without one.
    static std::uint32_t CurrentPhase();
    Row<RaidData> RaidTableData() const;
    void ResetNowBlockRaidData();
    void DeleteEffectAll();
    void ResetBattle();
    DateTime LimitNextPhaseTime() const;
    void SendRequestRaidInformation(std::uint32_t raidId);
    void SaveFormationData(Row<RaidData> raidData, const BattleFormationTeam& team) const;
    void SendRequestJoinRaidBattle(std::uint32_t raidId, Row<RaidData> raidData, const BattleFormationTeam& team);
    Ref<FieldObjectData> RaidBossData;
    std::vector<Ref<FieldObjectData>> RaidBossPartsDataList;
    std::uint32_t BattleTotalScore = 0;
    bool IsViewFeedDoom = false, IsViewFeedEvent = false;
};

/// The day's boss.
class DailyBossManager : public ManagerBase<DailyBossManager> {
public:
    void InitializeManager();
    void FinalizeManager();
    std::uint64_t LimitTime = 0;     // milliseconds; 0 once the timer has been started
    std::uint64_t BattleEndTime = 0; // of the server
    bool IsTimerEnabled = false;
    void InvokeSaveBattleFormation(const BattleFormation& formation) const;
    static void RequestLegendaryBossUseFormation(const battleformation_struct& formation);
    std::uint32_t BattleTotalScore = 0;
};

/// The tower.
class TowerManager : public ManagerBase<TowerManager> {
public:
    static void OpenTowerMenu(std::uint32_t towerEventCode);
    void RequestOpenTowerSelectWindow();
    void InitializeManager();
    void FinalizeManager();
    /// Nothing without one.
    void OpenMenuOfCurrentTower();
    Row<TowerData> CurrentTowerData() const;
    Row<TowerFloorData> GetCurrentFloorData() const;
    std::size_t GetTowerCharacterCount() const;
    void InvokeSaveBattleFormation(const BattleFormation& formation) const;
};

/// What a dungeon has brought.
class DungeonResultManager : public ManagerBase<DungeonResultManager> {
public:
    void OnUpdate();
    void SetAreaCode(std::uint32_t areaCode);
    void SetItem(std::uint64_t itemCode, std::uint32_t count);
    void SetLastTime(std::uint64_t remainingSeconds, std::uint64_t limitTime);
    void SetItem(const StackItem& item, std::uint32_t count);
};

/// The guild's campaign.
class EnigmaManager : public ManagerBase<EnigmaManager> {
public:
    void InitializeManager();
    void FinalizeManager();
    void RequestEnigmaExit();
};

} // namespace yondel
