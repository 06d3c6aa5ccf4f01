#pragma once
#include "battle/battle_effects.h"
#include "battle/input/battle_targeting.h"
#include "battle/input/skill_preparation.h"
#include "battle/objects/battle_roster.h"

namespace yondel {

class BattleNotices;
class BattleResults;

/// The party's battle. The server runs it; this class shows it and sends the player's orders. It lives as long as the
/// field scene and is idle between battles. ChatLogModel receives the battle's chat by itself.
class BattleManager : public ManagerBase<BattleManager>,
                      public BattleRoster,
                      public BattleEffects,
                      public BattleTargeting,
                      public SkillPreparation {
public:
    static constexpr std::uint32_t RAID_TEAM_ORDER = 1;

    BattleManager();
    ~BattleManager() override;

    // Called by the field scene, in this order.
    void InitializeManager();
    void OnInitializeBattleImmediatelyFollowing(const battle_self_playerinformation_struct& self,
        const battle_initialize_base_struct& initialize_base, Row<BattleTableData> battleTableData);
    void OnInitializeBattle() { InitializeInteractive(); }
    Routine PreloadActionData(bool defaultSkill, bool activeSkill);
    /// Hands the battle's characters to the interface.
    void AttachBattleCharacters();
    /// Called when the battle has loaded, and again after each revival.
    void OnFinishInitializeBattle();
    void OnBattleStartEffect();
    void OnBattleStartEffectFinished();
    void OnUpdate();
    void OnInitializeAreaImmediatelyFollowing();
    void OnFinalizeBattle();
    void FinalizeManager();

    /// Does nothing: the server moves all fighters, so the client needn't stop any.
    void PauseSelf(bool) {}
    void OnUnableInteractiveFromEventSceneCommand(bool unable);
    /// The routine is stopped when the battle ends.
    void Start(Routine routine);

    // The data of this battle. They stay until the next one begins.
    Row<BattleTableData> BattleData;
    Row<masterdata::RaidData> RaidData;
    /// The type of the current or, between battles, of the last battle; Normal before the first one.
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
    /// Whether the battle's screen exists, or loading has finished without one.
    bool IsScreenSettled() const;

    /// The speed factor at which the server runs the battle.
    static float TimeScale() { return timeScale; }
    static void ResetBattleTimeScaler() { SetBattleTimeScaler({}); }

    // This player, the other players, and how many more may join or watch.
    const battle_playerinformation_struct& SelfPlayerInfo() const { return selfPlayerInfo; }
    void SetSelfPlayerInfo(const battle_playerinformation_struct& info) { selfPlayerInfo = info; }
    static std::uint32_t SelfPlayerID() { return GetInstance() ? GetInstance()->selfPlayerInfo.playerid : 0; }
    static bool IsMyTeammate(std::uint32_t teamID) { return GetInstance() && GetInstance()->SelfTeamID == teamID; }
    std::uint32_t SelfTeamID = 0;
    std::uint64_t SelfFormationCode() const { return selfPlayerInfo.formationcode; }
    std::vector<std::uint32_t> SelfTeamPassiveCode;
    std::map<std::uint32_t, battle_playerinformation_struct> CurrentPlayersInfo; // keyed by object id
    bool IsPlayerExist(std::uint32_t ownerId) const;
    std::uint32_t PlayerEntryLimit = 0, PlayerVisitLimit = 0, EnterablePlayers = 0, VisitablePlayers = 0;
    std::uint32_t CurrentPlayers() const { return PlayerEntryLimit - std::min(EnterablePlayers, PlayerEntryLimit); }
    std::uint32_t CurrentVisitors() const { return PlayerVisitLimit - std::min(VisitablePlayers, PlayerVisitLimit); }
    bool IsBattleEnterable() const { return EnterablePlayers != 0; }
    bool IsBattleVisitable() const { return VisitablePlayers != 0; }
    void UpdateBattlePlayersInfo(const battle_join_info_struct& info);

    void SendVisitorEntryBattle();
    static void SendVisitorLeaveBattle(std::uint32_t dummy);
    /// `answer` 1 accepts the monster; `discharge` holds the serial of the monster that is released to make room.
    static void SendInviteMonster(std::uint32_t answer, std::vector<std::uint32_t> discharge);
    static void SendSetSequenceIndex(std::uint32_t index);

    /// With `isPenetration`, plays the music for battles that other players have joined.
    void PlayBattleBGM(bool isPenetration, bool isPenetrationBGMCrossFade) const;
    int GetResultBGMID(bool isWin) const;
    void PlayResultBGM(bool isWin) const;

    /// Shows the HP bar of the first living boss or leader if the battle's data ask for a bar; else hides it. In an
    /// enigma, bosses have none.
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
    Event<std::uint64_t, std::uint64_t> OnDailyBossTimerPause, OnLegendaryBossTimerPause; // time of the pause, end time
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
