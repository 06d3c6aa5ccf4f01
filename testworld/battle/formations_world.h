#pragma once
#include "protocol/structs.h"
#include "testworld/world_piece.h"

namespace yondel {

/// Keeps the player's teams and the formations that they have learnt.
class FormationsWorld : public WorldPiece {
public:
    explicit FormationsWorld(TestWorld& world);
    void Keep(Memory& memory) override;

    // The last two digits of a formation's code are its level.
    static constexpr std::uint64_t wedge = 380101, shieldWall = 380201, crescent = 380301;
    static constexpr std::uint64_t drillManual = 2'000'380'001, crescentScroll = 2'000'380'002;
    /// The code of a battle with rules for the team, and of these rules.
    static constexpr std::uint32_t regulatedBattle = 3801;

    /// The team's first member is its leader.
    static battleformation_struct Team(std::uint32_t id, std::uint64_t formation, std::array<std::uint32_t, 6> members);

    std::uint32_t activeId = 1;
    std::vector<battleformation_struct> teams; // the first team has two members, as the scripted battle has
    std::vector<std::uint64_t> owned{wedge, shieldWall};
    std::uint32_t refusal = 0; // the server's answer to changes of the teams; 0: success

private:
    void SendTeams();
    bool Learn(std::uint64_t code);
};

} // namespace yondel
