/*
 * Stateless lookups for the library, new accounts and two kinds of buffs, all read from the master
 * data that Master() returns. The search conditions are built with the tools of lookup.h, such as
 * Is and UpTo, and no result is cached here. A lookup for one row gives a null Row when nothing
 * matches, so callers test it before use; a lookup for several gives an empty list instead.
 */
#pragma once
#include "masterdata/lookup.h"

namespace yondel {

struct LibraryTableHelper {
    static const auto& LibraryTable() { return Master().LibraryTable; }
    static const auto& LibraryTabTable() { return Master().LibraryTabTable; }
    static const auto& GetAll() { return LibraryTable(); }
    static Row<LibraryData> GetByItemCode(std::uint64_t itemCode)
    {
        // Code 0 means no item. It is answered without a search, so a table row whose own code is
        // 0 can't be returned by accident.
        return itemCode == 0 ? nullptr : First(LibraryTable(), Is(&LibraryData::code, itemCode));
    }
    static std::vector<std::uint32_t> GetPages(std::uint32_t category)
    {
        // Several tabs can share a page, so the pages are reduced to distinct values: tabs on
        // pages 1, 1 and 2 give 1 and 2.
        return Distinct(GetSpeciesTabs(category), &LibraryTabData::page);
    }
    static List<LibraryTabData> GetSpeciesTabs(std::uint32_t category)
    {
        return FindOrEmpty(LibraryTabTable(), category);
    }
    static std::vector<Row<LibraryTabData>> GetSpeciesTabs(std::uint32_t category, std::uint32_t page)
    {
        // Narrows the list of the overload above to one page. An unknown category has an empty
        // list there, so the result is empty too.
        return All(GetSpeciesTabs(category), Is(&LibraryTabData::page, page));
    }
};

struct NewAccountSettingTableHelper {
    static std::uint64_t GetCharacterCode(GENDER gender, std::uint32_t species, std::uint32_t job)
    {
        // All three columns must match. OrEmpty replaces a missing row by an empty one, so reading
        // characterCode is valid even for a combination that the table lacks.
        return OrEmpty(First(Master().NewAccountSettingTable, Is(&NewAccountSettingData::gender, gender),
                           Is(&NewAccountSettingData::species, species), Is(&NewAccountSettingData::job, job)))
            .characterCode;
    }
    static Row<NewAccountSettingData> GetData(std::uint32_t species, GENDER gender)
    {
        // The job is not part of this search, so rows for several jobs can fit; the first in table
        // order is taken.
        return First(Master().NewAccountSettingTable, Is(&NewAccountSettingData::species, species),
            Is(&NewAccountSettingData::gender, gender));
    }
};

struct ZumbrelBuffTableHelper {
    static Row<ZumbrelBuffData> GetZumbrelBuffData(std::uint32_t code)
    {
        return First(Master().ZumbrelBuffTable, Is(&ZumbrelBuffData::code, code));
    }
    /// The buffs that are active with this many stones.
    static std::vector<Row<ZumbrelBuffData>> GetZumbrelBuffDataByStone(std::uint32_t stone)
    {
        // The stone column is a threshold, so buffs add up: 10 stones include a row with stone 5
        // but not one with stone 15.
        return All(Master().ZumbrelBuffTable, UpTo(&ZumbrelBuffData::stone, stone));
    }
};

struct DailyBuffTableHelper {
    static const auto& DailyBuffTable() { return Master().DailyBuffTable; }
    static const auto& DailyBuffGroupTable() { return Master().DailyBuffGroupTable; }
    static const auto& DailyPresentTable() { return Master().DailyPresentTable; }
    static Row<DailyBuffData> GetDailyBuffData(std::uint32_t characterBaseCode)
    {
        return First(DailyBuffTable(), Is(&DailyBuffData::DateCharacter, characterBaseCode));
    }
    static Row<DailyBuffGroupData> GetDailyBuffGroup(std::uint32_t groupId)
    {
        return First(DailyBuffGroupTable(), Is(&DailyBuffGroupData::BuffGroupID, groupId));
    }
    static bool HaveDailyBuff(std::uint32_t characterBaseCode)
    {
        return static_cast<bool>(GetDailyBuffData(characterBaseCode));
    }
};

} // namespace yondel
