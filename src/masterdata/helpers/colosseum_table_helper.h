/*
 * Covers ranks, rewards, maps, computer opponents and regulation teams of the duel and the
 * colosseum. Both modes keep their ranks in separate tables of the same row type, so one shared
 * search turns points into a rank for either. From a rank the path leads on to its emblem code and
 * the name of the emblem's icon. Regulations work in two steps: first the rows of one regulation
 * are collected, then a character is looked up among them.
 */
#pragma once
#include "masterdata/lookup.h"

#include "engine/text.h"

namespace yondel {

/// Ranks by points, for the duel and the colosseum.
struct RankingTable {
    static Row<ColosseumRankData> RankOf(const Table<std::uint32_t, ColosseumRankData>& ranks, std::uint32_t point)
    {
        // A rank includes requiredPoint but not nextPoint, so neighbouring ranks don't overlap.
        // For a rank from 100 to 200, 199 still belongs to it and 200 is the next one. Points
        // outside all ranks give null.
        return First(ranks, UpTo(&ColosseumRankData::requiredPoint, point),
            [&](const ColosseumRankData& rank) { return point < rank.nextPoint; });
    }
};

struct DuelRankingTableHelper {
    // Id 0 means no rank. The id is the key of the table, not a number of points; for points use
    // GetRankData.
    static Row<ColosseumRankData> Get(std::uint32_t id) { return id == 0 ? nullptr : Find(Master().DuelRankTable, id); }
    static std::vector<Row<ColosseumRankData>> GetAll() { return All(Master().DuelRankTable); }
    static Row<ColosseumRankData> GetRankData(std::uint32_t point)
    {
        return RankingTable::RankOf(Master().DuelRankTable, point);
    }
};

struct ColosseumRankingTableHelper {
    static Row<ColosseumRankData> Get(std::uint32_t id)
    {
        // Same rule as for the duel, but with the colosseum's own table.
        return id == 0 ? nullptr : Find(Master().ColosseumRankTable, id);
    }
    static std::vector<Row<ColosseumRankData>> GetAll() { return All(Master().ColosseumRankTable); }
    static Row<ColosseumRankData> GetRankData(std::uint32_t point)
    {
        return RankingTable::RankOf(Master().ColosseumRankTable, point);
    }
    // Points that fall in no rank end up as an empty name through the overload below.
    static std::string GetEmblemName(std::uint32_t point) { return GetEmblemName(GetRankData(point)); }
    static std::string GetEmblemName(Row<ColosseumRankData> data)
    {
        return data ? GetEmblemNameByCode(data->emblemCode) : "";
    }
    static std::string GetEmblemNameByCode(std::uint32_t emblemCode)
    {
        // D2 pads to two digits: code 7 gives honor_emblemicon07 and code 12 gives
        // honor_emblemicon12.
        return Format("honor_emblemicon{0:D2}", emblemCode);
    }
};

struct NewDuelRankRewardTableHelper {
    static Row<NewDuelRankRewardData> GetSeasonRewardData(std::uint32_t rewardCode, std::uint32_t rank)
    {
        // The reward code selects a set of rewards, and the rank selects the row within it.
        return First(Master().PartialData->NewDuelRankRewardTable, Is(&NewDuelRankRewardData::rewardCode, rewardCode),
            Is(&NewDuelRankRewardData::rank, rank));
    }
};

struct NewDuelOrderRewardTableHelper {
    // Hands out the table itself by reference, without copying rows.
    static const auto& GetAll() { return Master().PartialData->NewDuelOrderRewardTable; }
};

struct NewDuelAchievedRewardTableHelper {
    static const auto& GetAll() { return Master().PartialData->NewDuelAchievedRewardTable; }
};

struct ColosseumMapTableHelper {
    /// The first map of each name.
    static std::vector<Row<ColosseumMapData>> GetAllDuelMaps();
};

struct ColosseumNpcTableHelper {
    static Row<ColosseumNpcData> Get(std::uint32_t id)
    {
        // Id 0 stands for no opponent and skips the lookup.
        return id == 0 ? nullptr : Find(Master().PartialData->ColosseumNpcTable, id);
    }
};

struct ColosseumNpcTeamTableHelper {
    static Row<ColosseumNpcTeamData> Get(std::uint32_t id)
    {
        return id == 0 ? nullptr : Find(Master().PartialData->ColosseumNpcTeamTable, id);
    }
};

struct ColosseumCharacterReplaceTableHelper {
    static std::vector<Row<ColosseumCharacterReplaceData>> GetTeamCharacters(std::uint32_t teamId)
    {
        // A team can have several replacement rows, so all of them are returned in one list.
        return All(
            Master().PartialData->ColosseumCharacterReplaceTable, Is(&ColosseumCharacterReplaceData::teamId, teamId));
    }
};

struct ColosseumRegulationTeamTableHelper {
    static std::vector<Row<RegulationTeamTableData>> GetRegulationTeamData(std::uint64_t regulationId)
    {
        // Id 0 means that no regulation applies, hence no teams.
        if (regulationId == 0) return {};
        return All(Master().ColosseumRegulationTeamTable, Is(&RegulationTeamTableData::regulationId, regulationId));
    }
};

/// The characters that a regulation lends to the player.
struct ColosseumSelectableTeamTableHelper {
    using Selectable = std::vector<Row<ColosseumSelectableTeamData>>;

    static Selectable GetSelectableData(std::uint64_t regulationId)
    {
        // Scans the whole table and builds a new list on each call. To check many characters,
        // fetch the list once and pass it to FindSelectableData.
        return All(Master().PartialData->ColosseumSelectableTeamTable,
            Is(&ColosseumSelectableTeamData::regulationId, regulationId));
    }
    static Row<ColosseumSelectableTeamData> GetSelectableData(std::uint64_t regulationId, std::uint64_t charaCode)
    {
        // The list is temporary, but the row it yields is a pointer into the master data and
        // outlives it.
        return FindSelectableData(GetSelectableData(regulationId), charaCode);
    }
    // Expects a list already limited to one regulation, since it compares only the character code.
    static Row<ColosseumSelectableTeamData> FindSelectableData(
        const Selectable& selectableList, std::uint64_t charaCode);
};

} // namespace yondel
