/*
 * Looks up the master data of the game world: areas, warp points, maps, regions, blocks, event
 * maps, automatic search and downloads. The helpers keep no state and read the tables through
 * Master() at each call, so the master data must be loaded first. A lookup of one row returns none
 * when nothing matches, while lookups of lists return an empty list. Helpers that return a single
 * field pass the row through OrEmpty, so a missing row gives the field of an empty row.
 */
#pragma once
#include "masterdata/lookup.h"

#include "core/settings/game_settings_helper.h"

namespace yondel {

// A code of 0 stands for "none".

struct WorldAreaTableHelper {
    static const auto& WorldAreaTable() { return Master().WorldAreaTable; }
    static Row<WorldAreaData> Get(std::uint32_t code) { return code == 0 ? nullptr : Find(WorldAreaTable(), code); }
    static std::uint32_t GetRegionCode(std::uint32_t worldAreaCode)
    {
        return OrEmpty(Get(worldAreaCode)).mapRegionCode;
    }
    // The table holds the type as a plain number, which is cast without a range check. An unknown
    // area gets the type of an empty row, and IsEliteArea judges by that too.
    static WorldAreaData::DungenType GetDungeonType(std::uint32_t code)
    {
        return static_cast<WorldAreaData::DungenType>(OrEmpty(Get(code)).dungeonType);
    }
    static bool IsEliteArea(std::uint32_t code) { return GetDungeonType(code) == WorldAreaData::DungenType::Elite; }
};

struct WarpPointTableHelper {
    static const auto& WarpPointTable() { return Master().WarpPointTable; }
    static Row<WarpPointData> Get(std::uint32_t warpPointId)
    {
        return warpPointId == 0 ? nullptr : Find(WarpPointTable(), warpPointId);
    }
    static std::vector<Row<WarpPointData>> GetAll() { return All(WarpPointTable()); }
    /// Returns 0 when no warp point matches, or more than one.
    static std::uint32_t GetWarpPointIdByWorldAreaCodeAndUniqueId(std::uint32_t worldAreaCode, std::uint32_t uniqueId)
    {
        const auto points = All(
            WarpPointTable(), Is(&WarpPointData::worldAreaCode, worldAreaCode), Is(&WarpPointData::uniqueId, uniqueId));
        // A unique id counts only within its area, and an ambiguous match is not resolved by
        // picking one. The 0 can be passed on to Get, which answers it with none.
        return points.size() == 1 ? points.front()->id : 0;
    }
    static std::vector<Row<WarpPointData>> WarpPointDataByWorldAreaCode(std::uint32_t worldAreaCode)
    {
        return All(WarpPointTable(), Is(&WarpPointData::worldAreaCode, worldAreaCode));
    }
    static std::vector<Row<WarpPointData>> GetWarpPointDatasByWorldAreaCodeAndBlockId(
        std::uint32_t worldAreaCode, std::uint32_t blockId)
    {
        return All(WarpPointTable(), Is(&WarpPointData::worldAreaCode, worldAreaCode),
            Is(&WarpPointData::areaBlockId, blockId));
    }
};

struct MapTableHelper {
    static const auto& MapTable() { return Master().MapTable; }
    static Row<MapInfo> Get(std::uint32_t mapId)
    {
        // Goes by the id field of the rows and not by a table key, so the first row with this id
        // is returned.
        return mapId == 0 ? nullptr : First(MapTable(), Is(&MapInfo::id, mapId));
    }
};

struct MapRegionTableHelper {
    static const auto& MapRegionTable() { return Master().MapRegionTable; }
    static Row<MapRegionData> Get(std::uint32_t regionCode)
    {
        return regionCode == 0 ? nullptr : Find(MapRegionTable(), regionCode);
    }
    static std::vector<Row<MapRegionData>> GetAll() { return All(MapRegionTable()); }
    /// The name of the template that shows the region's map.
    static std::string GetPrefabName(std::uint32_t regionCode)
    {
        // The row is checked before its number becomes text, so that an unknown region does not
        // yield the number of an empty row. A code of 120 becomes "120".
        const auto region = Get(regionCode);
        return region ? std::to_string(region->prefabNameCode) : "";
    }
};

struct MapFlagTableHelper {
    static const auto& MapFlagTable() { return Master().PartialData->MapFlagTable; }
    static List<MapFlagData> GetMapFlagDataList(std::uint32_t code) { return FindOrEmpty(MapFlagTable(), code); }
};

struct MiniMapIconTableHelper {
    static Row<MiniMapIconData> Get(std::uint64_t id)
    {
        return id == 0 ? nullptr : First(Master().PartialData->MiniMapIconTable, Is(&MiniMapIconData::id, id));
    }
    static std::string_view GetSpriteName(std::uint64_t id) { return OrEmpty(Get(id)).spriteName; }
};

// Two kinds of code are used here. An event code is the key of a group, while a map code has to be
// searched for in the map lists of the groups.
struct EventMapTableHelper {
    static const auto& EventMapTable() { return Master().PartialData->EventMapTable; }
    static Row<EventMapGroupData> GetEventGroupData(std::uint32_t eventCode)
    {
        return Find(EventMapTable(), eventCode);
    }
    static Row<EventMapData> GetEventMapData(std::uint32_t code);
    // Takes the code of a map, not of an event.
    static bool IsEventMap(std::uint32_t code) { return static_cast<bool>(GetEventMapData(code)); }
    static bool IsReproductionEvent(std::uint32_t eventCode)
    {
        // One marked map is enough to make the whole event count as a reproduction.
        return Any(OrEmpty(GetEventGroupData(eventCode)).mapDataList, &EventMapData::isReproduction);
    }
};

struct BlockDataTableHelper {
    static std::vector<Row<BlockData>> GetBlockDataByAreaCode(std::uint32_t areaCode)
    {
        return All(Master().BlockTable, Is(&BlockData::areaCode, areaCode));
    }
    static Row<BlockData> GetBlockDataByAreaCodeAndBlockId(std::uint32_t areaCode, std::uint32_t blockId)
    {
        // Both the area and the block id must match; the block id alone does not select a row.
        return First(Master().BlockTable, Is(&BlockData::areaCode, areaCode), Is(&BlockData::blockId, blockId));
    }
    static Row<BlockData> GetBlockDataBySameBlockFogId(std::uint32_t sameBlockFogId)
    {
        // Blocks may share this id; the first one found stands for them.
        return First(Master().BlockTable, Is(&BlockData::sameBlockFogId, sameBlockFogId));
    }
};

struct AutoSearchTableHelper {
    /// An unknown area code returns the default area.
    static Row<AutoSearchAreaData> GetAutoSearchArea(std::uint32_t code)
    {
        const auto& areas = Master().PartialData->AutoSearchAreaTable;
        const auto area = Find(areas, code);
        // The result is still none when the default area is missing from the table as well.
        return area ? area : Find(areas, GameSettingsHelper::AutoSearchDefaultAreaCode);
    }
    /// The rewards for this battle power.
    static Row<AutoSearchRewardData> GetAutoSearchReward(std::uint32_t bp)
    {
        // The battle power must lie between both bounds of a row: 1500 fits a row from 1000 to
        // 1999. Outside the ranges the result is none, without a fallback like the one for areas.
        // If ranges overlap, the earlier row wins.
        return First(Master().PartialData->AutoSearchRewardTable, UpTo(&AutoSearchRewardData::lowerBP, bp),
            From(&AutoSearchRewardData::upperBP, bp));
    }
    static List<AutoSearchLotteryData> GetAutoSearchLotteryList(std::uint32_t code)
    {
        return FindOrEmpty(Master().PartialData->AutoSearchLotteryTable, code);
    }
};

// An area without an entry gives an empty list, so a caller can loop over the result without
// checking for it.
struct PreDownloadTableHelper {
    static const auto& PreDownloadTable() { return Master().PreDownloadTable; }
    /// The asset bundles to download before entering a world area.
    static List<std::string_view> Get(std::uint32_t areaCode) { return FindOrEmpty(PreDownloadTable(), areaCode); }
};

} // namespace yondel
