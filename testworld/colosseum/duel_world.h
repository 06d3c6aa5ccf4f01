#pragma once
#include "protocol/colosseum.h"
#include "testworld/script.h"
#include "testworld/world_piece.h"

#include "engine/math.h"

#include <map>

namespace yondel {

/// A simple battle server, and the replay server. Each played hero strikes the towers of the other side until the
/// towers' gun has beaten them. The battle ends when a main tower falls, or when the time is up. The opponent plays
/// cards, too, but their heroes are weaker, so that a beginner wins.
class DuelWorld : public WorldPiece {
public:
    static constexpr std::uint32_t battleCode = 5401, rival = 77, cannon = 20, firstUnit = 100, historyId = 9;

    explicit DuelWorld(TestWorld& world);
    void Describe(A2C_area_initialize& area) override;
    void OnEnter() override { script.Clear(); }
    void Keep(Memory& memory) override;
    void Update() override { script.Run(); }

    static colosseum_characterinformation_struct Character(std::uint32_t slot);
    colosseum_data_struct Side(bool isPlayer) const;
    void Finish(enum_colosseum_result_state::type state, enum_colosseum_result_reason::type reason);
    /// What an account's profile says of its battles.
    colosseum_player_rank_all_information_struct Record(std::uint32_t account) const;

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
    void OnTimeUp();
    void PlayOpponentsCard();
    void OnCard(const colosseum_set_character_struct& card);
    void Deploy(std::uint32_t teamId, std::uint32_t slot, Vec3 place);
    void DeployPlayed(std::uint32_t place);
    Vec3 PlaceOf(std::uint32_t unit) const;
    /// The hero's next step: they strike an opponent who is near, walk to a tower, or strike the one that they have
    /// reached.
    void Fight(std::uint32_t hero);
    void Hit(std::uint32_t attacker, Vec3 from, std::uint32_t target, std::uint32_t loss);
    void BreakTower(const battle_baseinformation_struct& tower);
    std::uint32_t TowersHp(std::uint32_t teamId) const;

    Script script;
    std::uint32_t type = 0, nextUnit = firstUnit, nextSlot = 0, opponentsCards = 0;
    // By team; the first entry is unused. `broken` counts the towers that the team has broken.
    std::array<std::uint32_t, 3> elixir{}, broken{};
    std::uint64_t startDate = 0;
    bool isOver = false;
    bool isStopped = false; // the tutorial stops the clock, and with it the opponent's cards
    struct Walk {
        Vec3 from{0};
        std::uint64_t start = 0, end = 0;
    };
    std::map<std::uint32_t, Walk> walks; // by hero; they lead to the hero's position in `units`
    // the towers and heroes that still stand
    std::map<std::uint32_t, battle_baseinformation_struct> units;
    // cards on their way into the battle, by their places in the hand
    std::map<std::uint32_t, colosseum_set_character_struct> played;
};

} // namespace yondel
