#pragma once
#include "protocol/enums.h"
#include "protocol/structs.h"
#include "testworld/world_piece.h"

#include <set>

namespace yondel {

/// The player's main quest, some missions and those of the week. Tests and other pieces offer more and report goals
/// that the player has reached. Old Tamsin gives the quests and their rewards; the drama with a quest's code has his
/// words.
class QuestsWorld : public WorldPiece {
public:
    static constexpr std::uint32_t geese = 3551, letter = 3556, lanterns = 3559, lights = 3601, arch = 3602,
                                   beyond = 3603, leaves = 3604, pond = 3605, greeting = 3611, training = 3612,
                                   victories = 3613, firstOfWeek = 3621, secondOfWeek = 3622;
    explicit QuestsWorld(TestWorld& world);
    void OnEnter() override;
    void Update() override;
    void Keep(Memory& memory) override;
    void HavePast() override;

    void Offer(std::uint32_t code);
    void Give(std::uint32_t code);
    void Achieve(std::uint32_t code);
    /// Counts this much progress in a quest, or all that is missing. Does nothing when the player doesn't have the
    /// quest.
    void Advance(std::uint32_t code, std::optional<std::uint32_t> by = {});
    void OnWin();
    /// Counts a victory in the colosseum or of the yondel when the player is back, since the news would cover its
    /// result.
    void OnWinAway() { ++winsAway; }
    void OnPastBattle() { AdvanceAll(quest_clear_type::play_battlememories); }
    void OnLevelUp() { AdvanceAll(quest_clear_type::characterlevel); }
    void OnSale(std::uint32_t items) { AdvanceAll(quest_clear_type::shop_sell, items); }
    /// The player talks to Tamsin, who begins the story or ends a finished quest, first the one that has led the player
    /// there. Returns whether he has something to say about a quest.
    bool Talk();
    /// The player talks to the watchman, whose fire is the goal of the last main quest. Returns whether he has
    /// something to say about that quest.
    bool MeetWatchman();

private:
    /// Counts progress in all accepted quests whose goal is this action.
    void AdvanceAll(std::uint32_t deed, std::uint32_t by = 1); // a quest_clear_type
    static bool IsToReport(const quest_order_struct& one);
    /// Makes the client walk to where the quest goes on.
    void Lead(std::uint32_t code);
    void Track(std::uint32_t code);
    void Untrack(std::uint32_t code);
    void Clear(std::uint32_t code);
    /// Sends how many battles the player has won this week.
    void TellWeek();
    /// Sends which quests the player has cleared.
    void TellCleared();
    /// Sends a quest's state, and keeps the quest only if the player has accepted it.
    void Tell(std::uint32_t code, std::uint32_t state);

    std::vector<quest_order_struct> held;
    std::uint32_t quest = 0, mission = 0, daily = 0; // the tracked quests
    std::uint32_t led = 0;
    std::uint32_t winsAway = 0;  // that no quest has counted yet
    std::uint32_t discussed = 0; // the quest that Tamsin or the watchman is talking about; 0: none
    std::set<std::uint32_t> cleared;
};

} // namespace yondel
