/*
 * Tells whether the game time lies within an Enigma season, from prepareAt up to but not including
 * endAt.
 */
#include "masterdata/helpers/dungeon_table_helper.h"

#include "masterdata/dates.h"

#include "core/game_time.h"

namespace yondel {

bool EnigmaSeasonTableHelper::IsExsistInsessionSeasonData()
{
    // The clock is read once, so each row is compared with the same instant.
    return Any(Master().PartialData->EnigmaSeasonTable, [now = GameTime::DateTimeNow()](const EnigmaSeasonData& row) {
        return InstantOf(row.prepareAt) <= now && now < InstantOf(row.endAt);
    });
}

} // namespace yondel
