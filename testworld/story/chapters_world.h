#pragma once
#include "testworld/world_piece.h"

#include "masterdata/records.h"
#include "protocol/structs.h"

#include <map>
#include <optional>
#include <set>

namespace yondel {

/// The heroes' stories, and the bookshelf. The player has cleared the first episode of Brenna's story. A watchman
/// beside a fire in Misty Meadow tells the others, after asking whose story the player would like to hear.
class ChaptersWorld : public WorldPiece {
public:
    static constexpr std::uint64_t hero = 601340001, firstEpisode = 5001, secondEpisode = 5002, crossStory = 5011;
    static constexpr std::uint64_t founding = 5101, oath = 5102, journey = 5201; // history entries with rewards
    static constexpr std::uint32_t secondQuest = 5002;
    static constexpr std::uint32_t watchman = 150;

    explicit ChaptersWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Update() override;
    void Keep(Memory& memory) override;
    /// Sets the progress in Brenna's story.
    void Advance(std::int64_t value);

    /// Off in tests, which count the objects.
    bool hasWatchman = false;
    std::uint32_t refusal = 0; // the server's answer to the bookshelf's requests; 0: success
    std::set<std::uint64_t> unreceived{founding, journey};

private:
    void ServeWatchman();
    void ServeBookshelf();
    /// Gives the player these rewards, and returns them.
    std::vector<stack_item_struct> Pay(std::uint32_t rewardCode);
    /// Lets the watchman tell the next episode of this hero's story, if there is one.
    void Tell(std::uint64_t baseCharacterCode);
    bool IsCleared(const masterdata::CharacterStoryData& episode) const;

    using Flags = std::map<std::uint64_t, std::int64_t>; // by the flag index of the hero's story
    void SendFlags(std::string_view categoryKey, const Flags& flags);
    Flags progress, rewards, read;
    bool isAsking = false;            // the watchman has asked whose story he shall tell
    std::uint64_t told = 0;           // the episode that the watchman is telling
    std::optional<drama_struct> next; // begins in the next frame
};

} // namespace yondel
