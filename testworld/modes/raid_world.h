#pragma once
#include "protocol/raids.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/world_piece.h"

namespace yondel {

/// A colossus with two parts in the meadow. The player's past has two raids: one won, with its reward still waiting,
/// and one lost.
class RaidWorld : public WorldPiece {
public:
    static constexpr std::uint32_t raidId = 9, wonRaidId = 7, raidCode = 4201, ticketRaidCode = 4202,
                                   doomRaidCode = 4203;
    static constexpr std::uint32_t bossObject = 420, leftPart = 22, rightPart = 23;
    explicit RaidWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Keep(Memory& memory) override;
    void HavePast() override;

    /// Puts the boss into the field, ready to be fought; it is there again whenever the player enters the area.
    void Appear();
    void SetPhase(std::uint32_t phase);
    raid_information_struct info;
    std::vector<raid_history_struct> history;
    std::vector<raid_user_history_struct> bests;                // the player's best results, by monster
    std::map<std::uint32_t, raid_history_detail_struct> scores; // the player's points, by raid
    std::vector<std::uint32_t> joins{0, 0, 0}; // how often the player has joined today, by counter type
    /// Off in tests, which call Appear().
    bool isInField = false;
    /// The server's answer to requests for details, joins and rewards; 0 is success.
    std::uint32_t refusal = 0;

private:
    void ServeResults();
    /// Gives the rewards that the client shows for this result.
    void Pay(const raid_history_struct& result);
    void ServeWeeklyEvent();
    A2C_response_raid_history_detail Detail(std::uint32_t id) const;
    /// The players of a raid, who are nine with the player.
    RankingBoard::Lines Fighters(std::uint32_t raid) const;
    /// The best player of each guild in a weekly event, and the player, who is in no guild.
    std::vector<raid_event_ranking_guild_struct> WeeklyRanking(std::uint32_t event) const;
    std::uint32_t RunningId() const { return info.raid_base.raidid; }
    blockobject_struct Boss() const;
    void Announce();
    void Fight();
    /// The player's result in the raid that is running.
    raid_history_struct& OwnResult();
    /// Adds points of this kind to the player's score.
    void Score(std::uint32_t& kind, std::uint32_t points);
    /// Enters the won raid in the player's records.
    void UpdateBest();

    area_position_struct block;
    bool hasWeeklyReward = false;
    std::uint32_t announcement = 0, rewardNews = 0; // the ids of the news of the boss and of its reward
};

} // namespace yondel
