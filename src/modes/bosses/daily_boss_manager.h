#pragma once
#include "modes/bosses/boss_battle.h"
#include "modes/bosses/boss_rankings.h"
#include "modes/bosses/legendary/legendary_party.h"
#include "modes/shared/mode_team.h"
#include "modes/shared/pending_request.h"
#include "protocol/raids_forward.h"

namespace yondel {

/// The daily, weekly, legendary and area bosses: chooses the next boss and the team, and starts the battle.
class DailyBossManager : public ManagerBase<DailyBossManager>, public Listening, public BossSelection {
public:
    static constexpr const char* DAILY_BOSS_PLAYER_PREFS_KEY = "dailyboss.formation";

    void InitializeManager();
    void FinalizeManager();
    BossBattle battle{*this};
    BossRankings rankings;

    // Choosing the boss. The server's replies store the player's progress in the BossSelection.
    void SetBossType(BossType type) { CurrentBossType = type; }
    void SetDifficulty(BossDifficulty difficulty) { CurrentDifficulty = difficulty; }
    static void RequestDailyBossPlayerData(BossType type);
    static void RequestLegendaryBossPlayerData(std::uint32_t bossCode);
    Event<> OnCompleteRcvDailyBossPlayerData, OnCompleteRcvLegendaryBossPlayerData;

    /// Does nothing for a daily or weekly boss without a stored team.
    void BattleStart();
    /// Buys a try, and then starts the battle with it.
    void RequestAddTryLimit();
    Event<> OnCompleteRcvAddTryLimit;
    /// A start or a purchase has failed; the argument is the reason. Without a subscriber, a dialog tells the player.
    Event<const std::string&> OnError;

    /// Keys are the codes of bosses.
    ModeTeam teams{DAILY_BOSS_PLAYER_PREFS_KEY};
    static std::string GetDeckName(std::string_view bossName);
    /// Called by the team editor.
    void InvokeSaveBattleFormation(const BattleFormation& formation) const { teams.SaveEdited(formation); }

    // The party that prepares for a legendary boss.
    LegendaryParty LegendaryBossTeamInfoList;
    std::uint32_t CurrentPartySelectedBossCode = 0;
    BossDifficulty CurrentPartySelectedDifficulty = BossDifficulty::None;
    void ReflectLegendaryBossPartySelectedData();
    static void RequestLegendaryBossTeamData();
    static void RequestLegendaryBossBeginReady(std::uint32_t bossCode, BossDifficulty difficulty);
    static void RequestLegendaryBossChangeStatus(LegendaryBossReadyStatus next);
    static void RequestLegendaryBossUseFormation(const battleformation_struct& formation);
    Event<> OnCompleteRecvLegendaryBossTeamData, OnCompleteRecvUpdateLegendaryBossTeamData;

private:
    void Listen() override;
    void RcvDailyBossPlayerData(const A2C_response_dailyboss_playerdata& reply);
    void RcvLegendaryBossPlayerData(const A2C_response_legendaryboss_playerdata& reply);
    void RcvDailyBossAddTryLimit(const A2C_response_dailyboss_add_trylimit& reply);
    template <class Message> void SetLegendaryBossTeamData(const Message& message);
    /// Returns whether `result` is a success. A failure raises OnError, or is shown in a dialog.
    bool EndRequest(std::uint32_t result);

    PendingRequest pending;
};

} // namespace yondel
