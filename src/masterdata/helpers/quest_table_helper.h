#pragma once
#include "masterdata/lookup.h"

#include "engine/date_time.h"

namespace yondel {

struct QuestTableHelper {
    static Row<QuestData> GetQuest(std::uint32_t code) { return Find(Master().QuestTable, code); }
    static std::vector<Row<QuestData>> GetAllQuest() { return All(Master().QuestTable); }
    // The quests that an NPC in the field offers.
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
    /// The battle power of the quest's battle; without a battle, the quest's own difficulty.
    static std::uint32_t GetDifficulty(Row<QuestData> data)
    {
        return data->bpCode == 0
                   ? data->difficulty
                   : OrEmpty(Find(Master().BattleTable, static_cast<std::uint32_t>(data->bpCode))).battlePower;
    }
    /// Whether a rerun of a past event can still be played.
    static bool HasReproductionEvents(DateTime serverTime);
};

/// Finds the quest that is activated by a drama, a cutscene or an event scene.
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

/// Describes the goal of a quest.
struct QuestDataExtensions {
    using NameFunction = std::string (*)(std::string_view name);

    /// How many monsters, items, battles or other actions the goal asks for; none for goals without a number.
    static std::optional<std::uint64_t> ClearParamCount(Row<QuestData> data);
    static std::string_view ClearParamName(Row<QuestData> data);
    /// The function that formats ClearParamName as an item's name in texts; null when the goal isn't to collect items.
    static NameFunction ToAnalysisNameFunc(Row<QuestData> data);
};

struct QuestRewardTableHelper {
    static List<QuestRewardData> GetRewards(std::uint32_t rewardCode)
    {
        return FindOrEmpty(Master().QuestRewardTable, rewardCode);
    }
    /// The code of the first reward that contains this item, or 0.
    static std::uint32_t SearchStoryRewardCodeByItemCode(std::uint64_t itemCode)
    {
        return OrEmpty(First(Master().QuestRewardTable, Is(&QuestRewardData::itemCode, itemCode))).code;
    }
};

/// Additional rewards for players who own certain items, in groups.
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

/// The quests of a weekly mission are its levels.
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
    /// The level of this quest, from 1; none when the mission has a single level.
    static std::optional<std::uint32_t> GetCurrentLevel(std::uint32_t category, std::uint32_t questCode);
    static bool HasNextQuest(std::uint32_t category, std::uint32_t questCode);
};

} // namespace yondel
