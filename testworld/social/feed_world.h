#pragma once
#include "protocol/social.h"
#include "testworld/world_piece.h"

namespace yondel {

/// The player's feeds: those of the quests that he tracks, and what tests and other pieces add.
class FeedWorld : public WorldPiece {
public:
    explicit FeedWorld(TestWorld& world);
    void OnEnter() override;
    void Keep(Memory& memory) override;

    /// Answers its id. Its status and id need not be set.
    std::uint32_t Add(enum_feed_type::type type, feed_struct feed = {});
    void Remove(std::uint32_t feedId);
    /// What it counts down to is done before its time.
    void EndAt(std::uint32_t feedId, std::uint64_t time);
    /// In the place of the one of this type; 0 is none.
    void Track(enum_feed_type::type type, std::uint32_t questCode);
    void RemoveQuest(std::uint32_t questCode);

    /// Of which the player has not been told.
    std::vector<support_history_struct> helpReceived;

private:
    std::vector<feed_struct> feeds;
    std::uint32_t lastSerial = 0;
};

} // namespace yondel
