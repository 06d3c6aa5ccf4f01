/*
 * Finds the arena season that follows a given one and rates opponents by power level. Two battle
 * powers are first turned into a percentage, which then picks a row of the level table. Lookups
 * that find no row return null.
 */
#include "masterdata/helpers/arena_table_helper.h"

namespace yondel {

Row<ArenaData> ArenaTableHelper::GetNextSeasonData(std::uint32_t code)
{
    const auto season = GetArenaData(code);
    if (!season) return nullptr;
    // Only strictly later starts qualify, so a season is never its own successor.
    return Least(Master().PartialData->ArenaTable, &ArenaData::battleStartTime,
        [&](const ArenaData& row) { return row.battleStartTime > season->battleStartTime; });
}

Row<ArenaSelectEnemyDeckData> ArenaTableHelper::GetPowerLevelDataByBp(float rate)
{
    const auto& levels = Master().PartialData->ArenaSelectEnemyDeckTable;
    const auto highest = Greatest(levels, &ArenaSelectEnemyDeckData::rateTo);
    const auto lowest = Least(levels, &ArenaSelectEnemyDeckData::rateFrom);
    // Rates beyond the bands take the outermost level. With bands 0-80, 80-120 and 120-200, a rate
    // of 250 gives the last band, and 80 gives the second.
    if (highest && rate >= static_cast<float>(highest->rateTo)) return highest;
    if (lowest && rate < static_cast<float>(lowest->rateFrom)) return lowest;
    return First(levels, [&](const ArenaSelectEnemyDeckData& row) {
        return static_cast<float>(row.rateFrom) <= rate && rate < static_cast<float>(row.rateTo);
    });
}

Row<ArenaSelectEnemyDeckData> ArenaTableHelper::GetPowerLevelDataByBp(std::uint32_t selfBp, std::uint32_t targetBp)
{
    // no ratio can be formed: the opponent gets the highest power level, unless both have no battle power
    if (selfBp == 0)
        return targetBp == 0
                   ? nullptr
                   : Greatest(Master().PartialData->ArenaSelectEnemyDeckTable, &ArenaSelectEnemyDeckData::rateTo);
    // Casting before the division keeps the fraction: 2500 against 2000 gives 125, not 100.
    return GetPowerLevelDataByBp(static_cast<float>(targetBp) / static_cast<float>(selfBp) * 100);
}

Color ArenaTableHelper::GetPowerLevelEffectColor(std::uint32_t code)
{
    return Color::Parse(OrEmpty(GetPowerLevelData(code)).colorCode).value_or(Color{0, 0, 0, 0});
}

} // namespace yondel
