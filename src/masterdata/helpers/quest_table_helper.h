#pragma once
#include "masterdata/lookup.h"

#include "engine/date_time.h"

namespace yondel {

struct QuestTableHelper {
    static Row<QuestData> GetQuest(std::uint32_t code) { return Find(Master().QuestTable, code); }
    static std::vector<Row<QuestData>> GetAllQuest() { return All(Master().QuestTable); }
    // What can be taken from a person in the field.
    static std::vector<Row<QuestData>> GetNpcHasOrderQuestList(
        std::uint32_t areaCode, std::uint32_t blockId, std::uint32_t npcIndexId)
    {
        return All(Master().QuestTable, Is(&QuestData::orderAreaCode, areaCode), Is(&QuestData::orderBlockId, blockId),
            Is(&QuestData::orderNpcIndexId, npcIndexId));
    }
    static std::uint32_t GetNpcHasOrderQuestCode(
        std::uint32_t areaCode, std::uint32_t blockId, std::uint32_t npcIndexId)
    {
        const auto quests = GetNpcHasOrderQuestList(areaCode, blockId, npcIndexId);
        return quests.empty() ? 0 : quests.front()->code;
    }
    static std::vector<Row<QuestData>> GetQuestGroup(std::uint32_t groupCode)
    {
        return All(Master().QuestTable, Is(&QuestData::groupCode, groupCode));
    }
    /// The battle power of the quest's battle, or a number of its own.
    static std::uint32_t GetDifficulty(Row<QuestData> data)
    {
        return data->bpCode == 0
                   ? data->difficulty
                   : OrEmpty(Find(Master().BattleTable, static_cast<std::uint32_t>(data->bpCode))).battlePower;
    }
    /// Whether an event of former times can still be played.
    static bool HasReproductionEvents(DateTime serverTime);
};

/// The quest that a scene sets going, or none.
struct QuestActiveTableHelper {
    static std::optional<std::uint32_t> GetManualActiveQuestCodeFromDramaCode(
        std::int32_t dramaCode, std::int32_t dramaIndex)
    {
        return ValueOf(Find(Master().PartialData->QuestActiveTableForDrama, dramaCode, dramaIndex));
    }
    static std::optional<std::uint32_t> GetManualActiveQuestCodeFromCutsceneCode(std::int32_t cutsceneCode)
    {
        return ValueOf(Find(Master().PartialData->QuestActiveTableForCutscene, cutsceneCode));
    }
    static std::optional<std::uint32_t> GetManualActiveQuestCodeFromEventSceneCode(std::uint64_t eventSceneCode)
    {
        return ValueOf(Find(Master().PartialData->QuestActiveTableForEventScene, eventSceneCode));
    }

private:
    static std::optional<std::uint32_t> ValueOf(Row<std::uint32_t> code)
    {
        return code ? std::optional(*code) : std::nullopt;
    }
};

/// What has to be done to clear a quest.
struct QuestDataExtensions {
    using NameFunction = std::string (*)(std::string_view name);

    /// How many of them.
    static std::optional<std::uint64_t> ClearParamCount(Row<QuestData> data);
    static std::string_view ClearParamName(Row<QuestData> data);
    /// How texts mark that name, if they do.
    static NameFunction ToAnalysisNameFunc(Row<QuestData> data);
};

struct QuestRewardTableHelper {
    static List<QuestRewardData> GetRewards(std::uint32_t rewardCode)
    {
        return FindOrEmpty(Master().QuestRewardTable, rewardCode);
    }
    /// 0 when no reward has this item.
    static std::uint32_t SearchStoryRewardCodeByItemCode(std::uint64_t itemCode)
    {
        return OrEmpty(First(Master().QuestRewardTable, Is(&QuestRewardData::itemCode, itemCode))).code;
    }
};

/// Further rewards for those who have an item, in groups.
struct QuestItemExtendRewardTableHelper {
    static Table<std::uint32_t, List<QuestItemExtendRewardData>> GetQuestItemExtendRewardDataList(
        std::uint32_t itemExtendRewardCode)
    {
        return FindOrEmpty(Master().PartialData->QuestItemExtendRewardTable, itemExtendRewardCode);
    }
    static List<QuestItemExtendRewardData> GetQuestItemExtendRewardDataGroup(
        std::uint32_t itemExtendRewardCode, std::uint32_t groupCode)
    {
        return FindOrEmpty(Master().PartialData->QuestItemExtendRewardTable, itemExtendRewardCode, groupCode);
    }
    static Row<QuestItemExtendRewardData> GetQuestItemExtendRewardData(
        std::uint32_t itemExtendRewardCode, std::uint64_t itemCode)
    {
        return First(
            GetQuestItemExtendRewardDataList(itemExtendRewardCode), Is(&QuestItemExtendRewardData::itemCode, itemCode));
    }
};

/// A weekly mission has several quests, its levels.
struct WeeklyMissionTableHelper {
    static Row<WeeklyMissionData> GetWeeklyMissionData(std::uint32_t category)
    {
        return Find(Master().PartialData->WeeklyMissionTable, category);
    }
    static Row<WeeklyMissionQuestData> GetWeeklyMissionQuestData(std::uint32_t questCode)
    {
        return Find(Master().PartialData->WeeklyMissionQuestTable, questCode);
    }
    static Row<WeeklyMissionData> GetWeeklyMissionDataByQuestCode(std::uint32_t questCode)
    {
        const auto quest = GetWeeklyMissionQuestData(questCode);
        return quest ? GetWeeklyMissionData(quest->category) : nullptr;
    }
    /// From 1; none for missions of a single level.
    static std::optional<std::uint32_t> GetCurrentLevel(std::uint32_t category, std::uint32_t questCode);
    static bool HasNextQuest(std::uint32_t category, std::uint32_t questCode);
};

} // namespace yondel
