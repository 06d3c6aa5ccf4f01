/*
 * Finds the achievement row that fits a player's fish record, and builds the list that pairs each
 * fishing area with its fish.
 */
#include "masterdata/helpers/fishing_table_helper.h"

#include "masterdata/derived.h"

#include "protocol/structs.h"

namespace yondel {

Row<FishAchievementData> FishingTableHelper::GetFishAchievementData(const fishing_fish_record_struct& record)
{
    // The record's recivie_reward selects the row by priority among those of the same fish.
    return First(Master().PartialData->FishAchievementTable,
        Is(&FishAchievementData::rewardTargetCode, record.fish_base_code),
        Is(&FishAchievementData::priority, record.recivie_reward));
}

const FishingTableHelper::AreaRecords& FishingTableHelper::GetFishAreaRecordDict()
{
    static const Derived<AreaRecords> records{[] {
        const auto& tables = *Master().PartialData;
        AreaRecords all;
        for (const auto& [code, area] : tables.FishAreaTable) {
            auto& [key, groups] = all.emplace_back(&area, std::vector<Row<FishGroupData>>());
            // An area without a row in FishAreaGroupTable stays in the result with an empty fish
            // list.
            if (Any(tables.FishAreaGroupTable, Is(&FishAreaGroupData::code, code)))
                groups = All(tables.FishGroupTable, Is(&FishGroupData::code, code));
        }
        return all;
    }};
    return *records;
}

} // namespace yondel
