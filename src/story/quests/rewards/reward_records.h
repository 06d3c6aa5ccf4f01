#pragma once
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "story/quests/quest_info.h"

namespace yondel {

struct QuestRewardInfo {
    Row<QuestRewardData> Data;

    std::uint32_t Group() const { return Data->group; }
    bool Selectable() const { return Group() != 0; }
    DataUtility::ItemKind ItemCodeToken() const { return DataUtility::ToCodeToken(Data->itemCode); }
    IYondelItemData YondelItemData() const { return ItemTableHelper::GetItemData(Data->itemCode, true); }
    std::string Name() const { return std::string(YondelItemData().Name); }
};

/// Either the rewards that every player gets (group 0), or a group from which the player chooses.
struct QuestRewardInfoGroup {
    std::uint32_t Group = 0;
    std::vector<QuestRewardInfo> Infos;

    bool Selectable() const { return Group != 0; }
    static std::map<std::uint32_t, QuestRewardInfoGroup> CreateQuestRewardInfoGroups(const QuestRewards& dataList)
    {
        std::map<std::uint32_t, QuestRewardInfoGroup> groups;
        for (const auto row : dataList) groups.try_emplace(row->group, row->group).first->second.Infos.push_back({row});
        return groups;
    }
};

/// Whether the player has seen the rewards for a season of the guild's missions.
struct RewardDetailBadgeInfo {
    RewardDetailBadgeInfo(std::uint32_t seasonID, bool isChecked) : SeasonID(seasonID), IsChecked(isChecked) {}
    explicit RewardDetailBadgeInfo(std::uint64_t saved)
        : SeasonID(static_cast<std::uint32_t>(saved / 10)), IsChecked(saved % 10 == 1)
    {
    }
    std::uint64_t GetSaveData() const { return std::uint64_t{SeasonID} * 10 + IsChecked; }

    std::uint32_t SeasonID;
    bool IsChecked;
};

} // namespace yondel
