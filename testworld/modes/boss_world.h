#pragma once
#include "protocol/raids.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/world_piece.h"

namespace yondel {

/// The daily boss with one free try and two for stones, a weekly one, and a legendary one.
class BossWorld : public WorldPiece {
public:
    static constexpr std::uint32_t dailyBoss = 1, weeklyBoss = 10001, legendaryBoss = 501, retryPrice = 50;
    explicit BossWorld(TestWorld& world);
    void Keep(Memory& memory) override;
    void HavePast() override { legendaryScore = 1500; }

    dailyboss_playerdata_struct daily{.dailybosscode = dailyBoss};
    std::uint32_t weeklyScore = 0, legendaryScore = 0;
    std::uint32_t legendaryHp = 0; // whenever the player beats this boss, it returns with 1.5 times as much
    /// The party that prepares for the legendary boss; the player is its first member.
    std::vector<legendaryboss_team_member_struct> party;
    void TellParty();
    /// The server's answer to requests for a battle or for another try; 0 is success.
    std::uint32_t refusal = 0;

private:
    void ServeRankings();
    RankingBoard::Lines Players(std::uint32_t schedule) const;
    std::vector<legendaryboss_ranking_teamdata_struct> Parties() const;
    void ServeLegendaryBoss();
    /// Puts the rewards for scores that the player has reached since then into the present box.
    void PayLegendary(std::uint32_t bestBefore);
    template <class TimerSet, class TimerStart, class Result>
    void Fight(std::uint32_t mobCode, std::uint32_t hp, float pointRate, std::uint32_t& score);
    /// The HP of an easy boss.
    std::uint32_t BossHp() const;
    std::uint32_t partyBoss = 0, partyDifficulty = 0;
    std::uint32_t damage = 0; // that the player has done in the latest battle
    std::optional<battleformation_struct> legendaryTeam;
};

} // namespace yondel
