/*
 * Gives access to bosses, towers and raids, with their difficulties, schedules, floors and
 * rewards. Flat tables are searched row by row with one or more conditions, while keyed tables are
 * read directly by code. Single lookups return a pointer into the master data, or null when
 * nothing matches, and list lookups return an empty list. The schedule queries take the time as an
 * argument, so the caller decides which moment counts.
 */
#pragma once
#include "masterdata/lookup.h"

namespace yondel {

// Schedules hold unix seconds; both the first and the last second belong to them.

/// Looks up daily and weekly bosses.
struct DailyBossTableHelper {
    static const auto& DailyBossTable() { return Master().DailyBossTable; }
    static Row<DailyBossData> GetDailyBossData(std::uint32_t code)
    {
        // Code 0 stands for no boss and gives null without a search.
        return code == 0 ? nullptr : First(DailyBossTable(), Is(&DailyBossData::code, code));
    }
    static Row<DailyBossDifficultyData> GetDailyBossDifficultyData(std::uint32_t code, BossDifficulty difficulty)
    {
        // A missing boss or difficulty is ruled out first, so a row that holds those placeholder
        // values can't match.
        if (code == 0 || difficulty == BossDifficulty::None) return nullptr;
        return First(Master().DailyBossDifficultyTable, Is(&DailyBossDifficultyData::code, code),
            Is(&DailyBossDifficultyData::difficulty, difficulty));
    }
    // The type decides which part of the shared schedule table is searched; the result is null
    // when nothing of that kind runs.
    static Row<DailyBossScheduleData> GetCurrentScheduleData(std::uint32_t now, BossType type);
    /// The last schedule of this boss whose code isn't above that of the running schedule; none when no schedule runs.
    static Row<DailyBossScheduleData> GetPreviousScheduleData(
        std::uint32_t nowUnixTime, std::uint32_t bossCode, BossType type);
};

struct LegendaryBossTableHelper {
    static const auto& LegendaryBossTable() { return Master().PartialData->LegendaryBossTable; }
    static Row<LegendaryBossData> GetLegendaryBossData(std::uint32_t bossCode)
    {
        return bossCode == 0 ? nullptr
                             : First(LegendaryBossTable(), Is(&LegendaryBossData::legendaryBossCode, bossCode));
    }
    static Row<LegendaryBossDifficultyData> GetLegendaryBossDifficultyData(
        std::uint32_t bossCode, BossDifficulty difficulty)
    {
        if (bossCode == 0 || difficulty == BossDifficulty::None) return nullptr;
        // Both conditions must hold for the same row, since a boss has a row for each of its
        // difficulties.
        return First(Master().PartialData->LegendaryBossDifficultyTable,
            Is(&LegendaryBossDifficultyData::legendaryBossCode, bossCode),
            Is(&LegendaryBossDifficultyData::difficulty, difficulty));
    }
    // Unlike the daily lookup, this one needs the boss code, as schedules of several legendary
    // bosses may run at once.
    static Row<LegendaryBossScheduleData> GetCurrentScheduleData(std::uint32_t now, std::uint32_t bossCode);
    /// The rewards for reaching a score; none while no schedule of the boss runs.
    static std::vector<Row<LegendaryBossAchiRewardData>> GetAchievedRewardDatas(
        std::uint32_t now, std::uint32_t bossCode);
    // Picks from the rewards of GetAchievedRewardDatas, so it is also null while no schedule of
    // the boss runs.
    static Row<LegendaryBossAchiRewardData> GetAchievedRewardDataMostScoreRequired(
        std::uint32_t now, std::uint32_t bossCode);
};

struct TowerTableHelper {
    static Row<TowerData> GetTowerData(std::uint32_t code)
    {
        return code == 0 ? nullptr : First(Master().TowerTable, Is(&TowerData::code, code));
    }
    static std::vector<Row<TowerFloorData>> GetAllFloorData(std::uint32_t towerCode)
    {
        // Code 0 gives an empty list, in line with the null that GetTowerData returns for it.
        if (towerCode == 0) return {};
        return All(Master().TowerFloorTable, Is(&TowerFloorData::towerCode, towerCode));
    }
    static Row<TowerFloorData> GetFloorData(std::uint32_t towerCode, std::uint32_t floorNumber)
    {
        if (towerCode == 0 || floorNumber == 0) return nullptr;
        // Floors of all towers lie in one flat table, so the floor number alone wouldn't identify
        // a row.
        return First(Master().TowerFloorTable, Is(&TowerFloorData::towerCode, towerCode),
            Is(&TowerFloorData::floor, floorNumber));
    }
    static Row<TowerFloorRewardData> GetFloorRewardData(std::uint32_t towerCode, std::uint32_t floorNumber)
    {
        // This table is keyed by tower and then by floor, so no scan is needed.
        return Find(Master().PartialData->TowerFloorRewardTable, towerCode, floorNumber);
    }
    static std::vector<Row<TowerFloorRewardData>> GetAllFloorRewardData(std::uint32_t towerCode)
    {
        // Collects pointers to the rewards of one tower; an unknown tower gives an empty list.
        return All(FindOrEmpty(Master().PartialData->TowerFloorRewardTable, towerCode));
    }
    static List<TowerSeasonRewardData> GetSeasonRewardData(std::uint32_t towerCode)
    {
        return FindOrEmpty(Master().PartialData->TowerSeasonRewardTable, towerCode);
    }
    // Considers only the time and the tower. The showType, which matters for the selection list,
    // has no effect here.
    static Row<TowerScheduleData> GetTowerScheduleData(std::uint32_t towerCode, std::uint32_t date);
    /// The schedules listed in the tower selection, one for each event type.
    static std::vector<Row<TowerScheduleData>> GetAllTowerScheduleData(std::uint32_t date);
    /// The code of the first tower of this event type that hasn't begun yet, or 0.
    static std::uint32_t FindTowerCodeByEventType(std::uint32_t eventType, std::uint32_t currentUnixDate)
    {
        // "First" means table order, not the earliest start. With starts at 500 and 300 in that
        // order and a current time of 200, the tower that starts at 500 is returned.
        return OrEmpty(First(Master().TowerScheduleTable, Is(&TowerScheduleData::eventType, eventType),
                           From(&TowerScheduleData::beginAt, currentUnixDate)))
            .towerCode;
    }
};

struct RaidTableHelper {
    // Raid codes have 64 bits, unlike the boss and tower codes above.
    static Row<RaidData> GetRaidData(std::uint64_t code) { return Find(Master().RaidTable, code); }
};

struct RaidLevelLimitedParamTableHelper {
    static Row<RaidLevelLimitedParamData> GetRaidLevelLimitedParamData(std::uint32_t level)
    {
        // The level itself is the key, so a level without its own row gives null and not the
        // nearest one.
        return Find(Master().RaidLevelLimitedParamTable, level);
    }
};

} // namespace yondel
