#pragma once
#include "protocol/structs.h"
#include "testworld/clock.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/script.h"
#include "testworld/world_piece.h"

namespace yondel {

/// Answers the colosseum's menus: seasons, five decks, stamina and rankings. Season 1 is the colosseum's, 2 that of the
/// duels, 3 an event with rules for decks, and 4 an event that lends its characters.
class ColosseumMenusWorld : public WorldPiece {
public:
    explicit ColosseumMenusWorld(TestWorld& world);
    void OnEnter() override;
    void Update() override;
    void Keep(Memory& memory) override;
    void HavePast() override;
    /// Sets the flags that the story sets when it has reached the duels.
    void AllowDuels();

    /// Whether duels are open from the start. Off in tests, where their banner and notice would be in the way.
    bool hasDuels = false;
    std::vector<colosseum_team_struct> teams;
    std::uint32_t activeTeam = 1;
    static constexpr std::uint32_t firstScore = 1250, fullStamina = 5;
    std::vector<std::uint32_t> stamina = std::vector(4, fullStamina); // by season
    /// The player's score in the season of battles of this type (enum_colosseum_type).
    std::uint32_t ScoreOf(std::uint32_t type) const { return scores.at(SeasonOf(type) - 1); }
    std::uint32_t BestOf(std::uint32_t type) const { return bests.at(SeasonOf(type) - 1); }
    /// The score of any account; 0 for those who aren't in the ranking.
    std::uint32_t ScoreOf(std::uint32_t type, std::uint32_t account) const;
    /// Changes that score after a battle, which also takes stamina.
    void Score(std::uint32_t type, std::int32_t points);
    /// Ended seasons whose rewards haven't been fetched.
    std::vector<new_colosseum_season_struct> endedSeasons;

private:
    void ServeTeams();
    void ServeSeasons();
    static std::uint32_t SeasonOf(std::uint32_t type);
    RankingBoard::Lines Standings(std::uint32_t season) const;
    /// A ranking by this kind of battle power. The others' power is this part of their points on the ranking board.
    template <class Range, class Select, class Reply>
    void ServeBattlePowers(std::uint32_t battlepower_struct::* kind, std::uint32_t percent);
    std::string StrongestOf(std::uint32_t account) const;
    void SendTeams();
    void RestoreStamina();
    battlepower_struct power; // as the client has reported it
    Script script;
    std::uint64_t restoredAt = NowInSeconds(); // when RestoreStamina was last called
    // By season: the player's score, the best one, and all points that the player has won.
    std::vector<std::uint32_t> scores = std::vector(4, 0u), bests = scores, earned = scores;
};

} // namespace yondel
