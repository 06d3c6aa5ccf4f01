#pragma once
#include "protocol/structs.h"
#include "testworld/world_piece.h"

#include <map>
#include <set>

namespace yondel {

/// Presents, a login bonus, the day's news, achievements and the guide's bounties. The player has only the bounties
/// until Fill().
class RewardsWorld : public WorldPiece {
public:
    explicit RewardsWorld(TestWorld& world);

    static constexpr std::uint32_t greetings = 5981, threeFriends = 5982, ownGuild = 5983, firstFish = 5984,
                                   facilityBuiltUp = 5985, duelWon = 5986, towerClimbed = 5987, evolution = 5988,
                                   thingsBought = 5989, prizeDrawn = 5990, talesHeard = 5991, pondFound = 5992;
    static constexpr std::uint32_t firstWin = 6001, tenWins = 6002, hundredWins = 6003, challenge = 60;
    static constexpr std::uint32_t firstImp = 5050, firstTowerImp = 5051; // in the monster guide
    static constexpr std::uint64_t title = 6000000060, leaf = 2000540011;

    void Fill();
    /// Greets a new player, with presents. From now on wins and achievements are counted.
    void Begin();
    void OnWin();
    void OnDeed(std::uint32_t achievement);
    /// For an achievement that takes several deeds.
    void Count(std::uint32_t achievement, std::uint32_t deeds = 1);
    /// For materials from fields, battles and quests. Leaves count for the world challenge, whose rewards are put into
    /// the present box.
    void OnGather(std::uint64_t material, std::uint32_t count);
    /// From now on, greets the first login of each day with a bonus. `daysBefore`: on how many days in a row the player
    /// has logged in before today.
    void Greet(std::uint32_t daysBefore = 0);
    void PutPresents();
    void PutPresent(const std::string& text, std::uint64_t item, std::uint32_t count);
    void Unlock(std::uint32_t code);
    void OnEnter() override;
    void Keep(Memory& memory) override;
    void HavePast() override;

    std::vector<mail_present_struct> presents;
    std::uint32_t refusal = 0; // the server's answer to requests for rewards and bounties; 0: success
    bool hasNews = false;      // for the next daily announcement
    bool hasFestival = false;  // the festival and a world challenge, each with its banner
    std::uint64_t leaves = 0;  // the player's score in the world challenge

private:
    void AnswerPresents();
    void AnswerGreetings();
    void AnswerAchievements();
    void TellTitles();
    /// The login bonus of the week, with the day that the player has reached.
    event_bonus_info Welcome() const;
    std::vector<stack_item_struct> Pay(std::uint32_t rewardCode);

    std::vector<achievement_struct> achievements;
    std::map<std::uint32_t, std::uint32_t> counts; // the deeds of each achievement that takes several
    bool countsWins = false, greets = false;
    std::set<std::uint64_t> titles;     // those that the player has earned
    std::vector<std::uint32_t> seasons; // the player's status in the seasons of the duels, the colosseum and the tower
    std::uint32_t daysInARow = 0, wins = 0;
    std::uint64_t lastDay = 0; // the day of the last login
};

} // namespace yondel
