/*
 * Looks up the master data of yondel battles: roles, parts, skills, bodies, conditions,
 * computer-controlled sets, games and player levels. Most methods find one row by its key and
 * return none for an unknown one. The game and level queries go through the rows instead, and the
 * level queries rely on their order. Everything reads the partial database through Tables(), so
 * that part must be loaded before the first call.
 */
#pragma once
#include "masterdata/lookup.h"

namespace yondel {

struct YondelBattleTableHelper {
    static Row<YondelBattleRoleData> GetYondelBattleRoleData(std::uint64_t baseModelId)
    {
        return Find(Tables().YondelBattleRoleTable, baseModelId);
    }
    static Row<YondelBattlePartsData> GetYondelBattlePartData(std::uint64_t yondelPartCode)
    {
        return Find(Tables().YondelBattlePartsTable, yondelPartCode);
    }
    static Row<YondelBattleSkillData> GetYondelBattleSkillData(std::uint64_t code)
    {
        return Find(Tables().YondelBattleSkilltable, code);
    }
    static Row<YondelBattleBodyData> GetYondelBattleBodyData(std::uint64_t code)
    {
        return Find(Tables().YondelBattleBodyTable, code);
    }
    static Row<YondelBattleGameData> GetYondebBattleGameData(std::uint32_t code)
    {
        return Find(Tables().YondelBattleGameTable, code);
    }
    static Row<YondelBattleAwardData> GetAwardData(std::uint32_t code)
    {
        return Find(Tables().YondelBattleAwardTable, code);
    }
    static Row<YondelBattleBadgeData> GetBadgeData(std::uint64_t code)
    {
        return Find(Tables().YondelBattleBadgeTable, code);
    }
    static Row<YondelBattleConditionData> GetConditionData(std::uint64_t code)
    {
        return Find(Tables().YondelBattleConditiontable, code);
    }
    static Row<QvxConditionEffectData> GetConditionEffectData(std::uint64_t code)
    {
        return Find(Tables().QvxConditionEffectTable, code);
    }
    static Row<YondelBattleConditionFxData> GetConditionFxData(std::uint32_t type)
    {
        return Find(Tables().YondelBattleConditionFxTable, type);
    }
    // Only the low 32 bits of these codes are used.
    static Row<YondelBattleAICharacterData> GetAICharacterData(std::uint64_t code)
    {
        // The upper half is cut off before the lookup: 4294967301, which is 2^32 + 5, finds the
        // same row as 5.
        return Find(Tables().YondelBattleAICharacterTable, static_cast<std::uint32_t>(code));
    }
    static Row<YondelBattleAIYondelSetData> GetAIYondelSetData(std::uint64_t code)
    {
        return Find(Tables().YondelBattleAIYondelSetTable, static_cast<std::uint32_t>(code));
    }
    static Row<YondelBattleAIMobSetData> GetAIMobSetData(std::uint64_t code)
    {
        return Find(Tables().YondelBattleAIMobSetTable, static_cast<std::uint32_t>(code));
    }

    /// The games without a join restriction.
    static std::vector<Row<YondelBattleGameData>> GetYondelBattleGameDataListByType(YondelBattleGameType type)
    {
        return All(Tables().YondelBattleGameTable, Is(&YondelBattleGameData::gameType, type),
            Is(&YondelBattleGameData::joinPermission, 0));
    }
    static bool HasGame(YondelBattleGameType type, YondelBattleGameMode mode)
    {
        // The join restriction is not looked at, so this can be true for a type whose list from
        // GetYondelBattleGameDataListByType is empty.
        return Any(Tables().YondelBattleGameTable, Is(&YondelBattleGameData::gameType, type),
            Is(&YondelBattleGameData::gameMode, mode));
    }
    /// The player level reached with this much experience, at least level 1.
    static Row<YondelBattlePlayerLevelData> GetLevelData(std::uint64_t exp)
    {
        // Takes the last row whose need is met, which is the right level only while the rows are
        // in ascending order of experience. With needs of 0, 100 and 250, an experience of 120
        // gives the row with 100.
        const auto level =
            Last(Tables().YondelBattlePlayerLevelTable, UpTo(&YondelBattlePlayerLevelData::expNeed, exp));
        // Reached when the experience is below the need of every row; the row with key 1 then sets
        // the lower limit.
        return level ? level : Find(Tables().YondelBattlePlayerLevelTable, 1);
    }
    /// The level after the one reached with this experience; none at the highest level.
    static Row<YondelBattlePlayerLevelData> GetNextLevelData(std::uint64_t exp)
    {
        // The comparison is strict, so a level just reached is not returned as the next one. With
        // needs of 0, 100 and 250, an experience of 120 gives the row with 250, and 250 itself
        // gives none. This too needs ascending rows.
        return First(Tables().YondelBattlePlayerLevelTable,
            [&](const YondelBattlePlayerLevelData& row) { return row.expNeed > exp; });
    }

private:
    static const YondelDatabasePartial& Tables() { return *Master().PartialData; }
};

} // namespace yondel
