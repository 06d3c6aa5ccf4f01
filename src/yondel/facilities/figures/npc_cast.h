#pragma once
#include "masterdata/records.h"
#include "yondel/facilities/figures/figure_overlays.h"

namespace yondel {

/// Who walks about the floors: at most one of an event, one whom a quest leads to, and three of the player's heroes.
struct NpcCast {
    static constexpr std::size_t NUM_OF_ALL_CHARACTER = 5, NUM_OF_NORMAL_CHARACTER = 3;

    struct Member {
        Row<CharacterData> character;
        NpcType type = NpcType::NormalNpc;
        Row<YondelEventCharaData> event{}; // says where he stands and what he does
    };
    struct NpcFlagCache {
        std::uint64_t flagCategory, flagIndex;
        std::int64_t flagValue;
    };

    std::vector<Member> members;
    /// All that are due, also those who are not shown.
    std::vector<std::uint32_t> eventCharaBaseSerieslist;
    std::vector<Row<YondelFacilityTalkData>> questCharaTalkList;
    /// What the choice of the event's character rests on.
    std::vector<NpcFlagCache> npcFlagCacheList;

    /// Heroes who have something to offer go first. `acquired` are the base codes of those whose bonus is collected.
    static NpcCast Choose(const std::vector<std::uint64_t>& acquired);
    bool HasFlagChanged() const;
    /// Here a bound of 0 is open.
    static bool IsAnyEventDue();
};

/// A bound of 0 is open.
bool IsFlagMatched(std::int64_t value, std::int64_t aboveValue, std::int64_t belowValue);
/// Whether its flags and quests allow it now. Those of cross stories never are: the stories offer them.
bool IsValidTalkData(const YondelFacilityTalkData& talk);
bool HasCrossStoryNow(const CharacterData& character);
bool HasAnniversaryEvent(const CharacterData& character);
std::uint32_t SeriesOf(const CharacterData& character);
bool IsMonsterCode(std::uint64_t code);

} // namespace yondel
