/*
 * Looks up arena seasons, their character buffs, the defence decks and the power levels in the
 * master data. An arena code leads to buffs and deck sets, while a deck code leads to a formation
 * and slots. The helpers keep no state: each call reads the data that is in use at that moment.
 */
#pragma once
#include "masterdata/lookup.h"

#include "engine/color.h"

namespace yondel {

struct ArenaTableHelper {
    static Row<ArenaData> GetArenaData(std::uint32_t code) { return Find(Master().PartialData->ArenaTable, code); }
    static Row<ArenaData> GetNextSeasonData(std::uint32_t code);

    static List<ArenaCharacterBuffData> GetArenaCharacterBuffDataList(std::uint32_t arenaCode)
    {
        return FindOrEmpty(Master().PartialData->ArenaCharacterBuffTable, arenaCode);
    }
    static bool IsBuffTargetCharacter(std::uint32_t arenaCode, std::uint64_t baseCharaCode)
    {
        // A buff names its character by base code, so one row covers all rarities and costumes of
        // that character.
        return Any(GetArenaCharacterBuffDataList(arenaCode), Is(&ArenaCharacterBuffData::param, baseCharaCode));
    }

    static std::uint32_t GetArenaFormationID(std::uint32_t deckCode)
    {
        // An unknown deck yields the value of an empty row, so callers get no null to check.
        return OrEmpty(Find(Master().PartialData->ArenaDefenseDeckTable, deckCode)).formationGroupCode;
    }
    static List<ArenaDefenseDeckSetData> GetArenaDefenseDeckSetData(std::uint32_t arenaCode)
    {
        return FindOrEmpty(Master().PartialData->ArenaDefenseDeckSetTable, arenaCode);
    }
    /// The slots of a defence deck, keyed by slotNo.
    static std::map<std::uint32_t, Row<ArenaDefenseSlotData>> GetArenaDefenseSlotData(std::uint32_t deckCode)
    {
        // The map iterates by ascending slotNo, whatever the order of the rows in the table.
        return KeyedBy(
            FindOrEmpty(Master().PartialData->ArenaDefenseSlotTable, deckCode), &ArenaDefenseSlotData::slotNo);
    }

    // Power levels rate an opponent's battle power in percent of the player's own.
    static Row<ArenaSelectEnemyDeckData> GetPowerLevelData(std::uint32_t code)
    {
        return Find(Master().PartialData->ArenaSelectEnemyDeckTable, code);
    }
    static Row<ArenaSelectEnemyDeckData> GetPowerLevelDataByBp(float rate);
    static Row<ArenaSelectEnemyDeckData> GetPowerLevelDataByBp(std::uint32_t selfBp, std::uint32_t targetBp);
    static Color GetPowerLevelEffectColor(std::uint32_t code);
    static bool IsChallengeBattle(std::uint32_t rate)
    {
        // The top level is the one with the greatest rateTo, and its lower bound decides. If that
        // level spans 120-200, a rate of 120 is a challenge and 119 isn't. Without any levels
        // nothing is.
        const auto highest =
            Greatest(Master().PartialData->ArenaSelectEnemyDeckTable, &ArenaSelectEnemyDeckData::rateTo);
        return highest && rate >= highest->rateFrom;
    }
};

} // namespace yondel
