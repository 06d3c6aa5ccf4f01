/*
 * Looks up content that depends on a date or belongs to an event: login scenes, title and loading
 * seasons, banners, event bonuses and the adventurer guide. The helpers keep no state; each call
 * reads the current tables through Master(). Time is passed in by the caller, so one instant can
 * be used for several lookups that have to agree.
 */
#pragma once
#include "masterdata/dates.h"
#include "masterdata/lookup.h"

namespace yondel {

/// Scenes that play once after the login, during a period.
struct PlayLoginProductionTableHelper {
    static const auto& PlayProductTable() { return Master().PartialData->PlayLoginProductTable; }
    /// A period without a start or end is open on that side.
    static bool IsBetweenSeason(const PlayLoginProductData& data, DateTime now)
    {
        // The start is inclusive and the end exclusive, so where one period ends at noon and
        // another starts, only the later one matches at noon. Each missing side is tested before
        // it is dereferenced.
        return (!data.beginAt || InstantOf(*data.beginAt) <= now) && (!data.endAt || now < InstantOf(*data.endAt));
    }
    static std::vector<Row<PlayLoginProductData>> GetPlayableProductList(DateTime now)
    {
        return All(PlayProductTable(), [&](const PlayLoginProductData& row) { return IsBetweenSeason(row, now); });
    }
};

struct ProductPlayConditionTableHelper {
    static const auto& PlayConditionTable() { return Master().PartialData->ProductPlayConditionTable; }
    static List<ProductPlayConditionData> GetConditionList(std::uint32_t code)
    {
        return FindOrEmpty(PlayConditionTable(), code);
    }
};

/// Seasons change the title screen, its music and the loading screens.
struct LocalSeasonTableHelper {
    static const auto& LocalSeasonTable() { return Master().PartialData->LocalSeasonTable; }
    static Row<LocalSeasonData> GetSeasonData(DateTime targetDateTime)
    {
        // If seasons overlap, the one that comes first in the table wins; without a match the row
        // is null.
        return First(LocalSeasonTable(), [&](const LocalSeasonData& row) { return row.IsBetween(targetDateTime); });
    }
};

struct LocalSeasonLoadingTableHelper {
    static const auto& LocalSeasonLoadingTable() { return Master().PartialData->LocalSeasonLoadingTable; }
    static Row<LocalSeasonLoadingData> GetSeasonData(DateTime targetDateTime)
    {
        return First(LocalSeasonLoadingTable(),
            [&](const LocalSeasonLoadingData& row) { return row.IsBetween(targetDateTime); });
    }
};

struct InfoBannerTableHelper {
    static const auto& InfoBannerTableDataList() { return Master().EventBannerTable; }
    static void CreateDateTime(const EventBannerTableData& data, DateTime& startTime, DateTime& endTime);
    static std::vector<std::uint32_t> GroupIdList()
    {
        // Several banners can share a group, so each id is taken once; sorting makes the result
        // independent of the table's order.
        std::vector<std::uint32_t> groups = Distinct(InfoBannerTableDataList(), &EventBannerTableData::groupId);
        std::ranges::sort(groups);
        return groups;
    }
};

struct EventBonusTableHelper {
    static Row<EventBonusData> GetEventBonusData(std::uint32_t eventBonusCode)
    {
        return Find(Master().EventBonusTable, eventBonusCode);
    }
    static List<EventBonusItemData> GetEventBonusItemList(std::uint32_t eventBonusItemCode)
    {
        return FindOrEmpty(Master().EventBonusItemTable, eventBonusItemCode);
    }
    // Works on a list from GetEventBonusItemList, so looking up several arrival numbers needs that
    // list only once.
    static Row<EventBonusItemData> GetEventBonusItemData(
        const List<EventBonusItemData>& list, std::uint32_t arrivalNumber)
    {
        return First(list, Is(&EventBonusItemData::arrivalNumber, arrivalNumber));
    }
};

struct AdventurerGuideTableHelper {
    static const auto& GetAdventurerGuideDataList() { return Master().PartialData->AdventurerGuideTable; }
    static Row<AdventurerGuideData> GetAdventurerGuideData(std::uint64_t code)
    {
        return First(GetAdventurerGuideDataList(), Is(&AdventurerGuideData::code, code));
    }
    // Several entries may belong to one character, so all are returned, whereas the lookup by code
    // stops at the first.
    static std::vector<Row<AdventurerGuideData>> GetByBaseCharacterCode(std::uint64_t baseCharacterCode)
    {
        return All(GetAdventurerGuideDataList(), Is(&AdventurerGuideData::characterCode, baseCharacterCode));
    }
};

} // namespace yondel
