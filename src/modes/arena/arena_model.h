#pragma once
#include "battle/formations/battle_formation.h"
#include "modes/arena/arena_records.h"
#include "modes/shared/pending_request.h"
#include "modes/shared/ranking_row.h"
#include "net/draft.h"
#include "net/hearing.h"
#include "protocol/battle_forward.h"

namespace yondel {

/// The arena: during a season the player attacks the defence teams of other players, and they attack the player's.
class ArenaModel : public ListeningModel {
public:
    static ArenaModel& Get() { return GetModel<ArenaModel>(); }
    static constexpr std::uint32_t ArenaDeckCount = 3, ArenaDeckMaxMember = 6, ArenaRequestRankCount = 10;

    // The current and the previous season of the arena.
    std::optional<ArenaInfo> CurrentArenaInfo, PreviosArenaInfo;
    std::optional<ArenaSeasonResultInfo> SeasonResultInfo;
    bool IsArenaAvaliable();
    /// Shows the result of the last season first, if there is one.
    static void RequestOpenArenaTopMenu();
    /// `onRecv` is called only if there was a previous season.
    void RequestPreviousSeason(std::function<void()> onRecv);
    /// True from the request for a battle until the player is back at the list of opponents.
    bool ReopenArenaOpponentWnd = false;
    void ReOpenArenaMenu();
    /// Whether the character gets a bonus in this season.
    bool IsBonusChara(Row<CharacterData> character) const
    {
        return CurrentArenaInfo && CurrentArenaInfo->IsBonusChara(character);
    }
    static std::string GetRankString(std::uint32_t rank);

    // Rankings and history. Only the latest request of each gets its callback.
    using RankingKind = enum_arena_ranking_type::type;
    void SendRequestRankInfo(std::uint32_t arenaCode, RankingKind type, std::function<void(const RankingRows&)> onRecv);
    using HistoryType = enum_arena_battle_history_type::type;
    void RequestBattleHistory(
        HistoryType type, std::function<void(HistoryType, std::vector<ArenaBattleHistoryInfo>)> onRecv);

    // The opponents whom the player can attack.
    void RequestOpenOpponentWindow();
    void SendRequestEnemyDeck(std::function<void(const ArenaOpponents&)> onRecv);
    void ClearPrevOpponentDeckInfo() { PrevOpponentDeckInfoList.reset(); }
    /// When the player may request other opponents.
    std::optional<GameTime> RefreshOpponentTimeLeft;
    /// Attacks with the attack team. If one of its characters has already attacked in this season, calls
    /// `onDetectedParticipateChara` instead, if given.
    void ReqeustStartBattle(const ArenaOpponentDeckInfo& opponent, std::function<void()> onDetectedParticipateChara,
        std::function<void()> onFailed);

    // The player's teams. The team editor works on a copy, and returns it after each change.
    std::optional<BattleFormation> AttackFormation, DefenseFormation;
    Draft<std::optional<BattleFormation>> EditDefenseTeam;
    /// The serials of the characters who have attacked in this season.
    std::vector<std::uint32_t> ParticipatedCharacaterList;
    bool IsCharacterUsed(std::uint32_t serial) const
    {
        return std::ranges::count(ParticipatedCharacaterList, serial) != 0;
    }
    /// Whether the player has a hero who has not attacked yet.
    bool ExistAttackTeam() const;
    /// Makes a recommended team if there is none.
    BattleFormation GetAttackFormation();
    std::optional<BattleFormationTeam> GetAttackFormationTeam();
    /// Replaces the attack team by a recommended one. False if no hero is left to lead it.
    bool ReCreateAttackFomration();
    void RequestEditDefenseTeam();

private:
    void Listen() override;
    void SendRequestDefaultTopArenaInfo(std::function<void()> onRecv);
    void OnTopInformation(const A2C_response_arena_top_information& top);
    void OnPreviousSeason(const A2C_response_arena_previous_season_information& reply);
    void OnRanking(const A2C_response_arena_ranking& reply);
    void OnEnemyDecks(const A2C_response_arena_enemy_decks& reply);
    void OnBattleRefused(const A2C_response_arena_battle_start& reply);
    void OnDefenseStored(const A2C_response_arena_update_self_defense_deck& reply);
    void OnHistory(const A2C_response_arena_battle_history& reply);
    void TakeDefenseTeams(const std::vector<battleformation_struct>& teams);
    void ShowSeasonResult();
    void CalculateBp();

    std::uint32_t SelfAttackTeamBP = 0, ParticipatedHeroCount = 0;
    std::optional<ArenaOpponents> PrevOpponentDeckInfoList;
    bool isArenaAvaliable = false, hasToldDefensePower = false;
    RankingKind askedRanking = RankingKind::all;
    std::uint32_t askedArena = 0;
    std::map<RankingKind, RankingRows> PreviousRankDict; // rankings of the previous season, which no longer change
    PendingRequest topRequest, previousRequest, rankingRequest, opponentRequest, startRequest, defenseRequest,
        historyRequest;
    std::function<void()> onTop, onPrevious, onStartRefused;
    std::function<void(const RankingRows&)> onRanking;
    std::function<void(const ArenaOpponents&)> onOpponents;
    std::function<void(HistoryType, std::vector<ArenaBattleHistoryInfo>)> onHistory;
};

} // namespace yondel
