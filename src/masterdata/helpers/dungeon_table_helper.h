/*
 * Finds rows of the Enigma, elite dungeon and instance dungeon tables by code. Lookups of a single
 * row can give null, which callers must test, while list lookups give an empty list when nothing
 * matches. Some tables are searched by their key and others by a field of the row. Apart from the
 * season check, which also depends on the game time, results depend only on the arguments and the
 * loaded tables.
 */
#pragma once
#include "masterdata/helpers/mob_table_helper.h"

namespace yondel {

struct EnigmaSeasonTableHelper {
    static Row<EnigmaSeasonData> GetEnigmaSeasonData(std::uint32_t seasonCode)
    {
        // The code is compared as a field, and the first matching row is returned.
        return First(Master().PartialData->EnigmaSeasonTable, Is(&EnigmaSeasonData::code, seasonCode));
    }
    /// Whether a season is in its preparation phase or running.
    static bool IsExsistInsessionSeasonData();
};

struct EnigmaTableHelper {
    static Row<EnigmaData> GetEnigmaData(std::uint32_t enigmaCode)
    {
        return Find(Master().PartialData->EnigmaTable, enigmaCode);
    }
    static std::vector<Row<EnigmaData>> GetEnigmaDataList(const std::vector<std::uint32_t>& enigmaCodeList)
    {
        std::vector<Row<EnigmaData>> stages;
        for (const std::uint32_t code : enigmaCodeList) {
            // Unknown codes are skipped, so the result can be shorter than the input. Order and
            // repeats are kept.
            if (const auto stage = GetEnigmaData(code)) stages.push_back(stage);
        }
        return stages;
    }
    static std::vector<Row<EnigmaData>> GetEnigmaDataListMatchSeasonCode(std::uint32_t seasonCode)
    {
        return All(Master().PartialData->EnigmaTable, Is(&EnigmaData::seasonCode, seasonCode));
    }
    static Row<MobData> GetDisplayBossMobData(std::uint32_t enigmaCode)
    {
        const auto stage = GetEnigmaData(enigmaCode);
        // An unknown stage gives null here instead of being dereferenced for its boss code.
        return stage ? MobTableHelper::GetMobData(stage->displayBossMobCode) : nullptr;
    }
};

struct EnigmaBossTableHelper {
    static List<EnigmaBossData> GetEnigmaBossDataList(std::uint32_t enigmaCode)
    {
        // A stage without an entry gives an empty list, so callers can loop over the result
        // without a test.
        return FindOrEmpty(Master().PartialData->EnigmaBossTable, enigmaCode);
    }
};

struct EnigmaCharacterBuffTableHelper {
    static List<EnigmaCharacterBuffData> GetEnigmaCharacterBuffDataList(std::uint32_t enigmaCode)
    {
        return FindOrEmpty(Master().PartialData->EnigmaCharacterBuffTable, enigmaCode);
    }
    // Takes the base character's code, not that of a single character row. One buff row with this
    // code in param is enough, whatever else the row says, and a stage without buffs gives false.
    static bool IsBuffTargetCharacter(std::uint32_t enigmaCode, std::uint64_t baseCharaCode)
    {
        return Any(GetEnigmaCharacterBuffDataList(enigmaCode), Is(&EnigmaCharacterBuffData::param, baseCharaCode));
    }
};

struct EnigmaEnemyInformationTableHelper {
    static List<EnigmaEnemyInformationData> GetEnigmaEnemyInformationDataList(std::uint32_t enigmaCode)
    {
        return FindOrEmpty(Master().PartialData->EnigmaEnemyInformationTable, enigmaCode);
    }
};

struct EnigmaOrderTableHelper {
    static Row<EnigmaOrderData> GetEnigmaOrderData(std::uint32_t code)
    {
        // This table is searched by field, so the first row with the code wins.
        return First(Master().PartialData->EnigmaOrderTable, Is(&EnigmaOrderData::code, code));
    }
};

struct EliteDungeonTableHelper {
    static const auto& EliteDungeonTable() { return Master().EliteDungeonTable; }
    static Row<EliteDungeonData> Get(std::uint32_t code)
    {
        // Code 0 stands for no dungeon and gives null without a lookup.
        return code == 0 ? nullptr : Find(EliteDungeonTable(), code);
    }
};

/// Rows with the same dungeonId are the difficulties of one dungeon.
struct InstanceDungeonTableHelper {
    static const auto& InstanceDungeonTable() { return Master().PartialData->InstanceDungeonTable; }
    static Row<InstanceDungeonData> Get(std::uint32_t code)
    {
        return code == 0 ? nullptr : Find(InstanceDungeonTable(), code);
    }
    static std::vector<Row<InstanceDungeonData>> GetByDungeonId(std::uint32_t dungeonId)
    {
        // Several rows can share a dungeonId, so this returns a list, while Get finds one
        // difficulty by its own code.
        return All(InstanceDungeonTable(), Is(&InstanceDungeonData::dungeonId, dungeonId));
    }
};

struct InstanceDungeonRewardTableHelper {
    static const auto& InstanceDungeonRewardTable() { return Master().PartialData->InstanceDungeonRewardTable; }
    static std::vector<Row<InstanceDungeonRewardData>> Get(std::uint32_t code)
    {
        // Code 0 means no rewards, so even a row whose Code is 0 would not be returned.
        if (code == 0) return {};
        // One code can have several reward rows, and all of them are returned.
        return All(InstanceDungeonRewardTable(), Is(&InstanceDungeonRewardData::Code, code));
    }
};

} // namespace yondel
