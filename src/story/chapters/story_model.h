#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

namespace yondel {

/// An episode, and how far the player is with it.
struct CharacterStoryInfo {
    Row<CharacterStoryData> Data;
    bool IsCleared() const;
    bool IsAlreadyRead() const;
    bool IsProgress() const;
};

/// The player's progress in the stories.
class StoryModel : public Model {
public:
    static StoryModel& Get() { return GetModel<StoryModel>(); }
    void ClearAchievedCrossStories();
    /// Of the type NORMAL.
    int CountClearedChapters(std::uint64_t baseCharacterCode) const;
    std::vector<CharacterStoryInfo> GetStoriesByCharacterBaseCode(
        std::uint64_t baseCharacterCode, StoryType type) const;
    Row<CharacterStoryData> GetStoryDataByQuestData(const QuestData& quest) const;
    bool IsReceivedReward(Row<CharacterStoryData> story) const;
    bool IsCleardStory(std::uint64_t storyCode) const;
    bool CanAdvanceStory(std::uint64_t baseCharacterCode) const;
    bool HasAchievableCrossStory(std::uint32_t series) const;
    bool CrossStoryTimeCheck(std::uint32_t series) const;
    std::map<std::uint32_t, std::uint32_t> AchivedCrossStoryDic;
    void SendStoryGetBounty(std::uint64_t storyCode);
    Event<std::uint64_t, const std::vector<stack_item_struct>&, const std::vector<stack_item_struct>&>
        OnReceiveCharacterStoryReward;
    bool IsExistNewStoryQuest() const;
};

} // namespace yondel
