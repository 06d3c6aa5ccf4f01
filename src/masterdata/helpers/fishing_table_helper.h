/*
 * Gives access to the fishing tables: fish, gauges, bait, rods, characters, levels and crowns.
 * Most getters are single lookups by code. For levels, GetFishExpData turns experience into a row,
 * and that row is the input of GetNextFishExpData.
 */
#pragma once
#include "masterdata/lookup.h"

namespace protocol {
// A declaration is enough here because the record is only passed by reference; code that reads its
// fields needs protocol/structs.h.
struct fishing_fish_record_struct;
}

namespace yondel {

struct FishingTableHelper {
    static const auto& GetFishTable() { return Master().PartialData->FishTable; }
    static const auto& GetFishGaugeTable() { return Master().PartialData->FishGaugeTable; }
    static const auto& GetFishBaitTable() { return Master().PartialData->FishBaitTable; }
    static const auto& GetFishRodTable() { return Master().PartialData->FishRodTable; }
    static const auto& GetFishCharacterTable() { return Master().PartialData->FishCharacterTable; }

    static Row<FishData> GetFishData(std::uint64_t code) { return Find(GetFishTable(), code); }
    static Row<FishData> GetFishDataByBaseCode(std::uint64_t baseCode)
    {
        // Searches by baseCode instead of the table's key, and the first match counts.
        return First(GetFishTable(), Is(&FishData::baseCode, baseCode));
    }
    static Row<FishGaugeData> GetFishGaugeData(std::uint32_t code) { return Find(GetFishGaugeTable(), code); }
    static Row<FishBaitTableData> GetFishBaitTableData(std::uint64_t code) { return Find(GetFishBaitTable(), code); }
    static Row<FishRodTableData> GetFishRodTableData(std::uint64_t code) { return Find(GetFishRodTable(), code); }
    static Row<FishCharacterData> GetFishCharacterData(std::uint32_t code)
    {
        return Find(GetFishCharacterTable(), code);
    }

    /// The fishing level reached with this much experience.
    static Row<FishExpData> GetFishExpData(std::uint64_t exp)
    {
        // Takes the last row whose totalExp is within exp, so rows must be in rising order. With
        // totals of 0, 100 and 300, an exp of 250 gives the row of 100.
        return Last(Master().PartialData->FishExpTable, UpTo(&FishExpData::totalExp, exp));
    }
    // Needs a row, not null, since its level is read. After the highest level there is no next
    // row.
    static Row<FishExpData> GetNextFishExpData(Row<FishExpData> expData)
    {
        return Find(Master().PartialData->FishExpTable, expData->level + 1);
    }

    /// Whether a fish of this length earns every crown of its species.
    static bool IsLastCrownAchievementCleared(std::uint64_t fishBaseCode, float fishLength)
    {
        // Looks for a crown that the length misses. With scores of 10, 20 and 30, a length of 30
        // clears them all and 29.5 does not. A species without achievement rows also gives true.
        return !Any(Master().PartialData->FishAchievementTable,
            Is(&FishAchievementData::rewardTargetCode, fishBaseCode),
            [&](const FishAchievementData& row) { return fishLength < row.rewardScore; });
    }
    static Row<FishAchievementData> GetFishAchievementData(const fishing_fish_record_struct& record);
    static Row<FishAchievementRewardData> GetFishAchievementRewardData(std::uint32_t code)
    {
        return Find(Master().PartialData->FishAchievementRewardTable, code);
    }

    /// The areas with their fish, both in the order of the tables.
    using AreaRecords = std::vector<std::pair<Row<FishAreaData>, std::vector<Row<FishGroupData>>>>;
    // The reference is to one shared list, which callers read but don't own.
    static const AreaRecords& GetFishAreaRecordDict();
};

} // namespace yondel
