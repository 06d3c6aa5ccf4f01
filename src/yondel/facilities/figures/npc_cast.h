#pragma once
#include "masterdata/records.h"
#include "yondel/facilities/figures/figure_overlays.h"

namespace yondel {

/// The characters on the floors: at most one of an event, one for a quest, and three of the player's heroes.
struct NpcCast {
    static constexpr std::size_t NUM_OF_ALL_CHARACTER = 5, NUM_OF_NORMAL_CHARACTER = 3;

    struct Member {
        Row<CharacterData> character;
        NpcType type = NpcType::NormalNpc;
        Row<YondelEventCharaData> event{}; // defines the character's place and actions
    };
    struct NpcFlagCache {
        std::uint64_t flagCategory, flagIndex;
        std::int64_t flagValue;
    };

    std::vector<Member> members;
    /// All characters of events that are due, including those that aren't shown.
    std::vector<std::uint32_t> eventCharaBaseSerieslist;
    std::vector<Row<YondelFacilityTalkData>> questCharaTalkList;
    /// The flags of the events that were due when the characters were chosen.
    std::vector<NpcFlagCache> npcFlagCacheList;

    /// Heroes who have something to offer come first. `acquired` holds the base codes of characters whose bonus has
    /// been collected.
    static NpcCast Choose(const std::vector<std::uint64_t>& acquired);
    bool HasFlagChanged() const;
    /// Unlike in Choose, a flag's limit of 0 means no limit.
    static bool IsAnyEventDue();
};

/// A limit of 0 means no limit.
bool IsFlagMatched(std::int64_t value, std::int64_t aboveValue, std::int64_t belowValue);
/// Whether the talk's flags and quests allow it now. Always false for cross stories, which StoryModel offers.
bool IsValidTalkData(const YondelFacilityTalkData& talk);
bool HasCrossStoryNow(const CharacterData& character);
bool HasAnniversaryEvent(const CharacterData& character);
std::uint32_t SeriesOf(const CharacterData& character);
bool IsMonsterCode(std::uint64_t code);

} // namespace yondel
