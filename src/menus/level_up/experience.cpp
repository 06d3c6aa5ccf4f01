/*
 * Turns total experience into a level and a gauge between 0 and 1. LevelReachedWith looks up the
 * row for the experience, gets the start of the next level from ExperienceOfLevel, and leaves the
 * division to GaugeFraction.
 */
#include "menus/level_up/experience.h"

#include "masterdata/helpers/character_table_helper.h"

namespace yondel {

float GaugeFraction(std::uint64_t exp, std::uint64_t levelBegins, std::uint64_t levelTakes)
{
    if (levelTakes == 0) return 1;
    // The inner min keeps the unsigned difference from wrapping, the outer one caps it. For a
    // level that begins at 100 and takes 50, 80 gives 0, 120 gives 0.4 and 170 gives 1.
    const std::uint64_t gained = std::min(exp - std::min(exp, levelBegins), levelTakes);
    return static_cast<float>(gained) / static_cast<float>(levelTakes);
}

float GaugeFraction(std::uint64_t exp, const YondelLevelTableData& level)
{
    // nextExp is a total, not a difference. If it isn't above totalExp, the level takes 0 and
    // counts as full.
    return GaugeFraction(exp, level.totalExp, std::max(level.nextExp, level.totalExp) - level.totalExp);
}

std::uint32_t ExperienceOfLevel(std::uint32_t expCode, std::uint32_t level)
{
    return OrEmpty(CharacterExpTableHelper::GetCharacterLevelParamByLevel(expCode, level)).totalExp;
}

LevelAndGauge LevelReachedWith(std::uint64_t exp, std::uint32_t expCode, std::uint32_t maxLevel)
{
    const auto row = CharacterExpTableHelper::GetCharacterLevelParamByNowTotalExp(
        expCode, static_cast<std::uint32_t>(std::min<std::uint64_t>(exp, UINT32_MAX)));
    if (!row) return {};
    if (row->level >= maxLevel) return {maxLevel, 1};
    const std::uint32_t next = ExperienceOfLevel(expCode, row->level + 1);
    // A missing next row counts as 0, which leaves the gauge empty.
    return {row->level, next > row->totalExp ? GaugeFraction(exp, row->totalExp, next - row->totalExp) : 0};
}

} // namespace yondel
