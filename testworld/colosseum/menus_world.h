#pragma once
#include "protocol/structs.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/world_piece.h"

namespace yondel {

/// Answers the colosseum's menus: seasons, five decks, stamina and rankings. Season 1 is the colosseum's, 2 that of the
/// duels, 3 an event with a regulation and 4 one that lends its characters.
class ColosseumMenusWorld : public WorldPiece {
public:
    explicit ColosseumMenusWorld(TestWorld& world);
    void OnEnter() override;
    void Keep(Memory& memory) override;
    /// Sets the flags that the story sets when it has reached the duels.
    void AllowDuels();

    /// Whether duels are open from the start. Off in tests, where their banner and notice would be in the way.
    bool hasDuels = false;
    std::vector<colosseum_team_struct> teams;
    std::uint32_t activeTeam = 1, stamina = 3;
    static constexpr std::uint32_t firstScore = 1250;
    std::uint32_t score = firstScore; // the player's score in every season
    /// Ended seasons whose rewards haven't been fetched.
    std::vector<new_colosseum_season_struct> endedSeasons;

private:
    void ServeTeams();
    void ServeSeasons();
    RankingBoard::Lines Standings() const;
    template <class Range, class Select, class Reply> void ServeBattlePowers(std::uint32_t factor);
    void SendTeams();
};

} // namespace yondel
