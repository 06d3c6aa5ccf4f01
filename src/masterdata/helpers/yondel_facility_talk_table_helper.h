/*
 * Finds facility talks by series, code or story and tracks which ones are no longer new. The talks
 * come from the master data, while the record of chosen codes lives in the player prefs and is
 * joined to them only by the code.
 */
#pragma once
#include "masterdata/lookup.h"

namespace yondel {

/// Conversations with heroes in the yondel's facilities. The device remembers which ones the player has already chosen.
struct YondelFacilityTalkTableHelper {
    static List<YondelFacilityTalkData> GetYondelFacilityTalkData(std::uint32_t baseCharacterSeries, bool isConditions)
    {
        // The second key of the table is a number, so the flag becomes 1 or 0.
        return FindOrEmpty(Master().YondelFacilityTalkTable, baseCharacterSeries, isConditions ? 1 : 0);
    }
    static Row<YondelFacilityTalkData> GetYondelFacilityTalkData(std::uint32_t code)
    {
        return First(Master().YondelFacilityTalkTable, Is(&YondelFacilityTalkData::code, code));
    }
    static Row<YondelFacilityTalkData> GetYondelFacilityTalkDataByStoryCode(std::uint64_t storyTableCode)
    {
        return First(Master().YondelFacilityTalkTable, Is(&YondelFacilityTalkData::storyTableCode, storyTableCode));
    }

    // Reading, saving and clearing share this key. With another value, the talks already chosen on
    // a device would count as new again.
    static constexpr const char* ALREADY_SELECTED_TALK_FLAG_ID = "AlreadySelectedTalkFlagId";
    static bool IsNewTalk(std::uint32_t code);
    static void SetToOldTalk(std::uint32_t code);
    static std::vector<std::uint32_t> GetSavedDataList();
    // Replaces the stored list as a whole, so codes missing from the value become new again.
    static void SaveDataList(const std::vector<std::uint32_t>& value);
    static void ClearTalkFlagData();
};

struct YondelEventCharaTableHelper {
    static Row<YondelEventCharaData> GetYondelEventCharaData(std::uint32_t code)
    {
        return Find(Master().YondelEventCharaTable, code);
    }
};

} // namespace yondel
