#pragma once
#include "battle/battle_effects.h"
#include "battle/input/battle_targeting.h"
#include "battle/input/skill_preparation.h"
#include "battle/objects/battle_roster.h"

namespace yondel {

class BattleNotices;
class BattleResults;

/// The party's battle. The server fights it; this shows it and sends the player's orders. It lives as long as the field
/// and is idle between battles. What players say in it goes to ChatLogModel by itself.
class BattleManager : public ManagerBase<BattleManager>,
                      public BattleRoster,
                      public BattleEffects,
                      public BattleTargeting,
                      public SkillPreparation {
public:
    static constexpr std::uint32_t RAID_TEAM_ORDER = 1;

    BattleManager();
    ~BattleManager() override;

    // From the field scene, in this order.
    void InitializeManager();
    void OnInitializeBattleImmediatelyFollowing(const battle_self_playerinformation_struct& self,
        const battle_initialize_base_struct& initialize_base, Row<BattleTableData> battleTableData);
    void OnInitializeBattle() { InitializeInteractive(); }
    Routine PreloadActionData(bool defaultSkill, bool activeSkill);
    /// Hands its characters to the interface.
    void AttachBattleCharacters();
    /// Also after each revival.
    void OnFinishInitializeBattle();
    void OnBattleStartEffect();
    void OnBattleStartEffectFinished();
    void OnUpdate();
    void OnInitializeAreaImmediatelyFollowing();
    void OnFinalizeBattle();
    void FinalizeManager();

    /// Nobody has to stand still for it: the server moves all.
    void PauseSelf(bool) {}
    void OnUnableInteractiveFromEventSceneCommand(bool unable);
    /// It is stopped when the battle ends.
    void Start(Routine routine);

    // Which battle it is. All this stays until the next one.
    Row<BattleTableData> BattleData;
    Row<masterdata::RaidData> RaidData;
    /// Normal when there is none.
    static BattleType NowBattleType();
    bool IsClRaidBattle() const { return OrEmpty(BattleData).teamOrder == RAID_TEAM_ORDER; }
    bool isArenaBattle() const { return OrEmpty(BattleData).battleType == BattleType::Arena; }
    bool IsRaidBattle() const { return RaidData != nullptr; }
    static bool IsNoNeedStaminaBattle() { return GetInstance() && OrEmpty(GetInstance()->BattleData).isNoNeedStamina; }
    bool IsTimeLimitBattle = false, IsDailyBossBattle = false, isTowerBattle = false;
    static bool IsTowerBattle() { return GetInstance() && GetInstance()->isTowerBattle; }
    void InitTowerBattleFlag() { isTowerBattle = false; }
    bool IsBattleInitializeFinished = false, IsBattleResult = false;
    static bool IsShowingResult() { return GetInstance() && GetInstance()->IsBattleResult; }
    /// The screen is there, or won't come any more.
    bool IsScreenSettled() const;

    /// How much faster than usual the server lets the battle run.
    static float TimeScale() { return timeScale; }
    static void ResetBattleTimeScaler() { SetBattleTimeScaler({}); }

    // The players.
    const battle_playerinformation_struct& SelfPlayerInfo() const { return selfPlayerInfo; }
    void SetSelfPlayerInfo(const battle_playerinformation_struct& info) { selfPlayerInfo = info; }
    static std::uint32_t SelfPlayerID() { return GetInstance() ? GetInstance()->selfPlayerInfo.playerid : 0; }
    static bool IsMyTeammate(std::uint32_t teamID) { return GetInstance() && GetInstance()->SelfTeamID == teamID; }
    std::uint32_t SelfTeamID = 0;
    std::uint64_t SelfFormationCode() const { return selfPlayerInfo.formationcode; }
    std::vector<std::uint32_t> SelfTeamPassiveCode;
    std::map<std::uint32_t, battle_playerinformation_struct> CurrentPlayersInfo; // by object id
    bool IsPlayerExist(std::uint32_t ownerId) const;
    std::uint32_t PlayerEntryLimit = 0, PlayerVisitLimit = 0, EnterablePlayers = 0, VisitablePlayers = 0;
    std::uint32_t CurrentPlayers() const { return PlayerEntryLimit - std::min(EnterablePlayers, PlayerEntryLimit); }
    std::uint32_t CurrentVisitors() const { return PlayerVisitLimit - std::min(VisitablePlayers, PlayerVisitLimit); }
    bool IsBattleEnterable() const { return EnterablePlayers != 0; }
    bool IsBattleVisitable() const { return VisitablePlayers != 0; }
    void UpdateBattlePlayersInfo(const battle_join_info_struct& info);

    void SendVisitorEntryBattle();
    static void SendVisitorLeaveBattle(std::uint32_t dummy);
    /// 1 takes the monster; `discharge` has the serial of one that makes room for it.
    static void SendInviteMonster(std::uint32_t answer, std::vector<std::uint32_t> discharge);
    static void SendSetSequenceIndex(std::uint32_t index);

    /// The music of a battle that others have joined is the one of its penetration.
    void PlayBattleBGM(bool isPenetration, bool isPenetrationBGMCrossFade) const;
    int GetResultBGMID(bool isWin) const;
    void PlayResultBGM(bool isWin) const;

    /// For the first boss or leader that lives, in a battle that has such a bar.
    void CreateBossHpBar();
    void MakeDamage(int damage, int damage_attribute, WeakType weak_type, std::optional<ATTRIBUTE> attribute,
        Vec3 point, BattleObjectData& btl_data, BattleObjectData* atk_data);
    void MakeRecovery(int recovery, Vec3 point, BattleObjectData& btl_data);
    void DeleteUIBeforeBattleResult();

    void OnDontEscape(std::uint32_t escapeFlag) { OnDontEscapeAction(escapeFlag); }
    void OnBattleFinish(bool /*win*/) { OnBattleFinishAction(); }
    Event<std::uint32_t> OnDontEscapeAction;
    Event<> OnFinishInitializeBattleAction, OnBattleStartEffectAction, OnBattleStartEffectFinishedAction,
        OnBattleFinishAction, OnBattlePlayersChange;
    Event<std::uint64_t> OnUpdateLimitTime, OnDailyBossTimerSet, OnDailyBossTimerStart, OnLegendaryBossTimerSet,
        OnLegendaryBossTimerStart, OnTowerTimerStart;
    Event<std::uint64_t, std::uint64_t> OnDailyBossTimerPause, OnLegendaryBossTimerPause; // when, and the end
    Event<> OnDailyBossBattleEnd, OnTowerBattleEnd, OnWarBattleEnd, OnArenaBattleEnd;
    Event<const battle_damage_struct&> OnDamage;
    Event<const battle_condition_damage_struct&> OnConditionDamage;

private:
    static void SetBattleTimeScaler(battle_time_scaler scaler);
    void StopRoutines();

    static inline float timeScale = 1;
    battle_playerinformation_struct selfPlayerInfo;
    std::unique_ptr<BattleNotices> notices;
    std::unique_ptr<BattleResults> results;
    std::vector<Running> routines;
};

} // namespace yondel
