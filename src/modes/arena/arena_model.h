#pragma once
#include "battle/formations/battle_formation.h"
#include "core/draft.h"
#include "modes/arena/arena_records.h"
#include "modes/shared/pending_request.h"
#include "modes/shared/ranking_row.h"
#include "net/hearing.h"

namespace yondel {

/// The arena: for a season the player attacks the teams that others have set up, and they attack his.
class ArenaModel : public ListeningModel {
public:
    static ArenaModel& Get() { return GetModel<ArenaModel>(); }
    static constexpr std::uint32_t ArenaDeckCount = 3, ArenaDeckMaxMember = 6, ArenaRequestRankCount = 10;

    // The season.
    std::optional<ArenaInfo> CurrentArenaInfo, PreviosArenaInfo;
    std::optional<ArenaSeasonResultInfo> SeasonResultInfo;
    bool IsArenaAvaliable();
    /// The result of the last season comes first, when there is one.
    static void RequestOpenArenaTopMenu();
    /// `onRecv` runs only when there has been one.
    void RequestPreviousSeason(std::function<void()> onRecv);
    /// From the request for a battle until the player is back among the opponents.
    bool ReopenArenaOpponentWnd = false;
    void ReOpenArenaMenu();
    /// Whether it gets a bonus in this season.
    bool IsBonusChara(Row<CharacterData> character) const
    {
        return CurrentArenaInfo && CurrentArenaInfo->IsBonusChara(character);
    }
    static std::string GetRankString(std::uint32_t rank);

    // Rankings and history. Only the latest asker of each is answered.
    using RankingKind = enum_arena_ranking_type::type;
    void SendRequestRankInfo(std::uint32_t arenaCode, RankingKind type, std::function<void(const RankingRows&)> onRecv);
    using HistoryType = enum_arena_battle_history_type::type;
    void RequestBattleHistory(
        HistoryType type, std::function<void(HistoryType, std::vector<ArenaBattleHistoryInfo>)> onRecv);

    // Opponents.
    void RequestOpenOpponentWindow();
    void SendRequestEnemyDeck(std::function<void(const ArenaOpponents&)> onRecv);
    void ClearPrevOpponentDeckInfo() { PrevOpponentDeckInfoList.reset(); }
    /// When others may be asked for.
    std::optional<GameTime> RefreshOpponentTimeLeft;
    /// With the attacking team. Where that has a used character, the first callback, if any, is called instead.
    void ReqeustStartBattle(const ArenaOpponentDeckInfo& opponent, std::function<void()> onDetectedParticipateChara,
        std::function<void()> onFailed);

    // Teams. The team editor works on a copy, and hands it over after each change.
    std::optional<BattleFormation> AttackFormation, DefenseFormation;
    Draft<std::optional<BattleFormation>> EditDefenseTeam;
    /// The serials of those who have attacked in this season.
    std::vector<std::uint32_t> ParticipatedCharacaterList;
    bool IsCharacterUsed(std::uint32_t serial) const
    {
        return std::ranges::count(ParticipatedCharacaterList, serial) != 0;
    }
    /// A hero is left who has not attacked yet.
    bool ExistAttackTeam() const;
    /// A recommended one is made when there is none.
    BattleFormation GetAttackFormation();
    std::optional<BattleFormationTeam> GetAttackFormationTeam();
    /// False when no team can be put together.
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
    std::map<RankingKind, RankingRows> PreviousRankDict; // of the previous season, which won't change any more
    PendingRequest topRequest, previousRequest, rankingRequest, opponentRequest, startRequest, defenseRequest,
        historyRequest;
    std::function<void()> onTop, onPrevious, onStartRefused;
    std::function<void(const RankingRows&)> onRanking;
    std::function<void(const ArenaOpponents&)> onOpponents;
    std::function<void(HistoryType, std::vector<ArenaBattleHistoryInfo>)> onHistory;
};

} // namespace yondel
