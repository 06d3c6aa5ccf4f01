#pragma once
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "testworld/modes/ranking_board.h"

namespace yondel {

/// A season with two stages. The first is open: it has a core, a warden, two orders and a history of twelve steps.
/// Each battle takes half of a boss's health. A guild that the player has founded begins without history and points.
class EnigmaWorld : public WorldPiece {
public:
    static constexpr std::uint32_t orchard = 1, spire = 2;
    static constexpr std::uint32_t core = 581, warden = 582; // objects, whose NPC indexes are 1 and 2
    explicit EnigmaWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Keep(Memory& memory) override;

    /// The state of the first stage, for a player who enters it.
    enigma_area_initialize_struct Stage() const;
    /// Takes from a boss what it loses in one of the battles that it lasts. Defeating it fulfils its order; defeating
    /// the core also clears the stage.
    void Hurt(std::uint32_t object, std::uint32_t battles = 2);

    std::vector<battleformation_struct> formation;
    std::vector<enigma_character_information_struct> used;
    std::uint32_t refusal = 0; // the server's answer to requests to start; 0: success
    bool hasNewResult = false;

private:
    void ServeMenu();
    void ServeRankings();
    void ServeHistory();
    void ServeStage();
    void SendStage(A2C_area_initialize& start);
    void SendBoard();
    /// Whether the player's guild has fought in this season without the player.
    bool HasHistory() const;
    std::uint32_t Score() const;
    std::vector<enigma_treasure_information_struct> Treasures() const;
    /// The other members of the player's guild, by score. For a player without a guild these are Corin and Ilse.
    std::vector<enigma_player_ranking_struct> Allies() const;
    /// All guilds by score, with that of the player.
    RankingBoard::Lines Guilds() const;
    std::uint32_t GuildRank() const;
    enigma_time_information_struct Times() const;

    std::vector<enigma_boss_information_struct> bosses;
    std::vector<enigma_board_message_struct> board; // account 0: the first ally
    std::uint32_t earned = 0, fought = 0; // the points that the player has won, and the boss of the latest battle
    std::uint64_t seasonEnd = 0;
};

} // namespace yondel
