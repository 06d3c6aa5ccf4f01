#pragma once
#include "protocol/colosseum.h"
#include "testworld/script.h"
#include "testworld/world_piece.h"

#include "engine/math.h"

#include <map>

namespace yondel {

/// A scripted battle server, and the replay server. Each played character walks to a tower of the other side and hits
/// it. The player wins when two towers are destroyed or the time is up.
class DuelWorld : public WorldPiece {
public:
    static constexpr std::uint32_t battleCode = 5401, rival = 77, cannon = 20, firstUnit = 100, towerHp = 300,
                                   blow = 100, historyId = 9;

    explicit DuelWorld(TestWorld& world);
    void Describe(A2C_area_initialize& area) override;
    void OnEnter() override { script.Clear(); }
    void Keep(Memory& memory) override;
    void Update() override { script.Run(); }

    static colosseum_characterinformation_struct Character(std::uint32_t slot);
    colosseum_data_struct Side(bool isPlayer) const;
    void Finish(enum_colosseum_result_state::type state, enum_colosseum_result_reason::type reason);
    /// What the player's profile says of their battles.
    colosseum_player_rank_all_information_struct Record() const;

    std::uint32_t team = 1;                        // the team in which the player fights
    std::uint32_t refusal = 0;                     // the server's answer to the player's cards; 0: success
    std::uint32_t fourthCost = 0;                  // cost of the fourth card of each deck; 0: the usual cost
    bool isUnderWay = false;                       // the player joins a battle that has already begun
    std::vector<colosseum_history_struct> battles; // the player's, the latest first

private:
    void ServeBattle();
    void ServeReplays();
    std::vector<battle_yondel_struct> Towers() const;
    std::vector<colosseum_characterinformation_struct> Deck(bool isPlayers) const;
    /// Slots count from 1.
    std::uint32_t CostOf(const std::vector<colosseum_characterinformation_struct>& deck, std::uint32_t slot) const;
    void Turn(std::uint32_t secondsLeft);
    void OnCard(const colosseum_set_character_struct& card);
    void Deploy(std::uint32_t teamId, std::uint32_t slot, Vec3 place);
    void DeployPlayed(std::uint32_t place);
    void Strike(std::uint32_t unit, std::uint32_t tower, Vec3 from);

    Script script;
    std::uint32_t type = 0, nextUnit = firstUnit, nextSlot = 0, elixir = 0, broken = 0;
    std::uint64_t startDate = 0;
    bool isOver = false;
    std::map<std::uint32_t, battle_baseinformation_struct> towers;
    // cards on their way into the battle, by their places in the hand
    std::map<std::uint32_t, colosseum_set_character_struct> played;
};

} // namespace yondel
