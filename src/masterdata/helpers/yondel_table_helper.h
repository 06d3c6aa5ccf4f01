/*
 * Looks up the master data of the yondel: bodies, levels, models, parts, covers, facilities and
 * the recycling of monsters. Rows with a known key are found directly; questions that run the
 * other way, such as which part evolves into this one, search the rows by a field. An unknown key
 * mostly gives none or an empty list, but a body falls back to a default, and methods that return
 * one field read it from an empty row.
 */
#pragma once
#include "masterdata/helpers/group_conversions.h"

#include "protocol/enums.h"

namespace yondel {

struct YondelTableHelper {
    static Row<YondelTableData> GetDefaultTableData()
    {
        // The default is simply the first row in the table's own order, so that order matters. The
        // result points into the table and is not a copy.
        return Master().YondelTable.empty() ? nullptr : &Master().YondelTable.begin()->value;
    }
    /// An unknown code returns the default body.
    static Row<YondelTableData> GetYondelTableData(std::uint64_t code)
    {
        const auto row = Find(Master().YondelTable, code);
        // None is returned only when the table is empty.
        return row ? row : GetDefaultTableData();
    }
};

struct YondelLevelTableHelper {
    static Row<YondelLevelTableData> GetYondelLevelData(std::uint32_t level)
    {
        return Find(Master().YondelLevelTable, level);
    }
    static std::uint32_t GetMaxTotalExp()
    {
        // Searches for the greatest total and does not assume that the last row holds it.
        return OrEmpty(Greatest(Master().YondelLevelTable, &YondelLevelTableData::totalExp)).totalExp;
    }
    /// The lowest level that unlocks exactly this level of guild requests, or 0.
    static std::uint32_t GetRequiredYondelLevelForGuildRequestUnlockLevel(std::uint32_t unlockLevel)
    {
        // Several levels can share an unlock level, so the least is taken: if levels 5, 6 and 7
        // all unlock 2, the answer is 5. If the unlock levels jump from 2 to 4, asking for 3 finds
        // no row.
        return OrEmpty(Least(Master().YondelLevelTable, &YondelLevelTableData::level,
                           Is(&YondelLevelTableData::guildRequestUnlockLevel, unlockLevel)))
            .level;
    }
    static std::uint32_t GetGuildRequestUnlockLevel(std::uint32_t yondelLevel)
    {
        return OrEmpty(GetYondelLevelData(yondelLevel)).guildRequestUnlockLevel;
    }
};

struct YondelModelTableHelper {
    static List<YondelModelTableData> GetYondelModelDataList(std::uint64_t code)
    {
        return FindOrEmpty(Master().YondelModelTable, code);
    }
    static Row<YondelModelTableData> GetYondelModelData(std::uint64_t code, std::uint32_t level)
    {
        // Narrows down by code first and then by level; an unknown code leaves an empty list and
        // so gives none.
        return First(GetYondelModelDataList(code), Is(&YondelModelTableData::level, level));
    }
};

struct YondelPartsTableHelper {
    static Row<YondelPartsData> GetItem(std::uint64_t code) { return Find(Master().YondelPartsTable, code); }
    /// The part from which this one evolves.
    static Row<YondelPartsData> GetEvolutionSourceData(std::uint64_t code)
    {
        // Follows the evolution link backwards. If several parts evolve into this one, the first
        // is returned.
        return First(Master().YondelPartsTable, Is(&YondelPartsData::evolutionCode, code));
    }
};

// The base gets the table as a member pointer and supplies the group conversions; only the lookup
// of a single row is added here.
struct YondelPartsConvertTableHelper : GroupConversions<&YondelDatabase::YondelPartsConvertTable> {
    static Row<YondelPartsConvertData> GetYondelPartsConvertData(std::uint64_t inGroupId)
    {
        return Find(Master().YondelPartsConvertTable, inGroupId);
    }
};

struct YondelCoverTableHelper {
    static Row<YondelCoverData> GetYondelCoverData(std::uint64_t coverCode)
    {
        return Find(Master().PartialData->YondelCoverTable, coverCode);
    }
};

struct YondelFacilityTableHelper {
    static Row<YondelFacilityData> GetItem(std::uint64_t code) { return Find(Master().YondelFacilityTable, code); }
    static Row<YondelFacilityData> GetEvolutionSourceData(std::uint64_t code)
    {
        return First(Master().YondelFacilityTable, Is(&YondelFacilityData::evolutionCode, code));
    }
    static std::string_view GetNameByType(enum_yondelfacility_effect_type::type type)
    {
        // Facilities with the same effect type share this answer: the name of the first one found.
        return OrEmpty(First(Master().YondelFacilityTable, Is(&YondelFacilityData::effectType, static_cast<int>(type))))
            .name;
    }
    static std::vector<Row<YondelFacilityData>> GetItemsBasedBaseCode(std::uint64_t baseCode)
    {
        return All(Master().YondelFacilityTable, Is(&YondelFacilityData::baseFacilityCode, baseCode));
    }
};

/// What recycling a monster gives and costs, by its rarity.
struct YondelMonsterRecycleTableHelper {
    static std::uint32_t GetAnima(std::uint32_t rarity) { return Rule(rarity).anima; }
    static std::uint32_t GetPrice(std::uint32_t rarity) { return Rule(rarity).price; }

private:
    // Anima and price both come from the row chosen here. A rarity without a rule gives an empty
    // row, so callers need no check.
    static const YondelMonsterRecycleData& Rule(std::uint32_t rarity)
    {
        return OrEmpty(First(Master().YondelMonsterRecycleTable, Is(&YondelMonsterRecycleData::rarity, rarity)));
    }
};

} // namespace yondel
