#pragma once
#include "protocol/structs.h"
#include "testworld/world_piece.h"

namespace yondel {

/// Presents, a login bonus, the day's news, achievements and the guide's bounties. A player has none until Fill.
class RewardsWorld : public WorldPiece {
public:
    explicit RewardsWorld(TestWorld& world);

    static constexpr std::uint32_t firstWin = 6001, tenWins = 6002, hundredWins = 6003, challenge = 60;
    static constexpr std::uint64_t title = 6000000060, leaf = 2000540011;

    void Fill();
    void Greet() { hasBonus = hasNews = true; }
    void PutPresents();
    void Unlock(std::uint32_t code);
    void OnEnter() override;

    std::vector<mail_present_struct> presents;
    std::uint32_t refusal = 0; // of rewards and bounties
    bool hasFestival = false;  // and a world challenge, each with its banner

private:
    void AnswerPresents();
    void AnswerGreetings();
    void AnswerAchievements();
    void TellTitles();
    std::vector<stack_item_struct> Pay(std::uint32_t rewardCode);

    std::vector<achievement_struct> achievements;
    bool hasBonus = false, hasNews = false, hasTitle = false, hasSeasonReward = true;
};

} // namespace yondel
