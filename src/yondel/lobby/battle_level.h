#pragma once
#include "masterdata/helpers/yondel_battle_table_helper.h"

namespace yondel {

/// The level for a player's experience, and the progress towards the next level.
struct YondelBattleLevel {
    explicit YondelBattleLevel(std::uint64_t experience)
        : Current(OrEmpty(YondelBattleTableHelper::GetLevelData(experience))),
          Next(YondelBattleTableHelper::GetNextLevelData(experience)), Experience(experience)
    {
    }
    const YondelBattlePlayerLevelData& Current;
    Row<YondelBattlePlayerLevelData> Next; // none at the highest level
    std::uint64_t Experience;

    std::uint64_t Gained() const { return Experience - std::min(Experience, Current.expNeed); }
    /// The experience between this level and the next; 0 at the highest level.
    std::uint64_t Span() const { return Next ? Next->expNeed - Current.expNeed : 0; }
    float Progress() const { return Span() == 0 ? 1.0f : static_cast<float>(Gained()) / static_cast<float>(Span()); }
};

} // namespace yondel
