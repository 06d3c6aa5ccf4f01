#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// An entry of the bookshelf, made from a row of any of its tables. Later changes of the player's flags don't update
/// it.
struct AdvancedBookshelfData {
    enum Play : std::uint32_t { EventScene = 1, EventSceneToo, TallHeading, Text, Image, Movie };

    AdvancedBookshelfData() = default;
    explicit AdvancedBookshelfData(const BookshelfDiaryData& row);
    explicit AdvancedBookshelfData(const BookshelfHistoryData& row);
    explicit AdvancedBookshelfData(const BookshelfMovieData& row);
    explicit AdvancedBookshelfData(const BookshelfBrackenwardData& row);

    std::uint64_t Code = 0, PlayDataCode = 0;
    std::string DisabledText, EnabledText, DescriptionText, PlayDataMovieLink, PlayDataImageLink;
    std::uint32_t PlayType = 0, RewardCode = 0;
    std::optional<IconData> icon;
    bool isLocked = false;
    bool mayBeNew = false; // whether the server's list of unclaimed rewards can contain this entry

    const std::string& Title() const { return isLocked ? DisabledText : EnabledText; }
    bool IsEventScene() const { return PlayType == EventScene || PlayType == EventSceneToo; }
    /// The height of the entry's cell, in rows of the history.
    int CellSize() const { return IsEventScene() || PlayType == TallHeading || PlayType == Image ? 2 : 1; }
    bool HasReward() const;
};

} // namespace yondel
