#pragma once
#include "protocol/social.h"
#include "testworld/world_piece.h"

namespace yondel {

/// The player's feeds: those of the tracked quests, and what tests and other pieces add.
class FeedWorld : public WorldPiece {
public:
    explicit FeedWorld(TestWorld& world);
    void OnEnter() override;
    void Keep(Memory& memory) override;

    /// Returns the feed's id. `feed` needs neither id nor status.
    std::uint32_t Add(enum_feed_type::type type, feed_struct feed = {});
    void Remove(std::uint32_t feedId);
    /// Moves the end of a feed's countdown.
    void EndAt(std::uint32_t feedId, std::uint64_t time);
    /// Replaces the tracked quest of this type; 0 removes it.
    void Track(enum_feed_type::type type, std::uint32_t questCode);
    void RemoveQuest(std::uint32_t questCode);

    /// Help that the player hasn't been told of.
    std::vector<support_history_struct> helpReceived;

private:
    std::vector<feed_struct> feeds;
    std::uint32_t lastSerial = 0;
};

} // namespace yondel
