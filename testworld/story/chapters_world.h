#pragma once
#include "testworld/world_piece.h"

#include <set>

namespace yondel {

/// Brenna's story, of which the player has cleared the first episode, and the bookshelf. The second episode is that of
/// a watchman beside a fire in Misty Meadow.
class ChaptersWorld : public WorldPiece {
public:
    static constexpr std::uint64_t hero = 601340001, firstEpisode = 5001, secondEpisode = 5002, crossStory = 5011;
    static constexpr std::uint64_t founding = 5101, oath = 5102, journey = 5201; // history entries with rewards
    static constexpr std::uint32_t secondQuest = 5002;

    explicit ChaptersWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Keep(Memory& memory) override;
    void Advance(std::int64_t value);

    /// Off in tests, which count the objects.
    bool hasWatchman = false;
    std::uint32_t refusal = 0; // the server's answer to the bookshelf's requests; 0: success
    std::set<std::uint64_t> unreceived{founding, journey};

private:
    void ServeWatchman();
    void ServeBookshelf();
    void SendFlag(std::string_view categoryKey, std::int64_t value);

    std::int64_t progress = 10, rewardBits = 0, readBits = 0;
    bool isTelling = false; // the drama of the second episode plays
};

} // namespace yondel
