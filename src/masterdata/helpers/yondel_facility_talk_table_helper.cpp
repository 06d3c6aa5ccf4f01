/*
 * Stores the codes of chosen talks as one serialized list in the player prefs. A talk is new while
 * its code is absent; SetToOldTalk reads the list, adds the code and writes everything back.
 */
#include "masterdata/helpers/yondel_facility_talk_table_helper.h"

#include "core/player_prefs.h"
#include "core/settings/stored_lists.h"

namespace yondel {

using Saved = PlayerPrefsSerialization<std::uint32_t>;

bool YondelFacilityTalkTableHelper::IsNewTalk(std::uint32_t code)
{
    return std::ranges::count(GetSavedDataList(), code) == 0;
}

void YondelFacilityTalkTableHelper::SetToOldTalk(std::uint32_t code)
{
    std::vector<std::uint32_t> codes = GetSavedDataList();
    // Keeps each code from being added twice and saves a needless write.
    if (std::ranges::count(codes, code) != 0) return;
    codes.push_back(code);
    SaveDataList(codes);
}

std::vector<std::uint32_t> YondelFacilityTalkTableHelper::GetSavedDataList()
{
    // Without a saved entry, "{}" is parsed instead and gives an empty list.
    return FromText<Saved>(MyPlayerPrefs::GetString(ALREADY_SELECTED_TALK_FLAG_ID, "{}")).target;
}

void YondelFacilityTalkTableHelper::SaveDataList(const std::vector<std::uint32_t>& value)
{
    MyPlayerPrefs::SetString(ALREADY_SELECTED_TALK_FLAG_ID, ToText(Saved{value}));
}

void YondelFacilityTalkTableHelper::ClearTalkFlagData() { MyPlayerPrefs::DeleteKey(ALREADY_SELECTED_TALK_FLAG_ID); }

} // namespace yondel
