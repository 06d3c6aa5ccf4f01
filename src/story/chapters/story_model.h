#pragma once
#include "masterdata/records.h"
#include "net/hearing.h"
#include "protocol/quests_forward.h"
#include "protocol/structs.h"

#include <map>

namespace yondel {

/// An episode, with the player's progress when this object was created.
class CharacterStoryInfo {
public:
    CharacterStoryInfo() = default;
    CharacterStoryInfo(Row<CharacterStoryData> data, std::int64_t progress) : Data(data), progress(progress) {}

    Row<CharacterStoryData> Data;
    bool IsCleared() const { return Data && progress >= Data->value; }
    /// Whether this is the next episode to clear.
    bool IsProgress() const { return Data && progress >= StartValue() && !IsCleared(); }
    /// Only the episode in progress can be unread.
    bool IsAlreadyRead() const;
    void SendAlreadyReadFlag() const;

private:
    std::uint32_t StartValue() const;

    std::int64_t progress = 0;
};

/// The player's progress in the heroes' stories, which is stored in the user flags.
class StoryModel : public ListeningModel {
public:
    using Items = std::vector<stack_item_struct>;

    static StoryModel& Get() { return GetModel<StoryModel>(); }

    /// In playing order.
    std::vector<CharacterStoryInfo> GetStoriesByCharacterBaseCode(
        std::uint64_t baseCharacterCode, StoryType type) const;
    /// Only counts stories of the type NORMAL.
    int CountClearedChapters(std::uint64_t baseCharacterCode) const;
    Row<CharacterStoryData> GetStoryDataByQuestData(const QuestData& quest) const;
    bool IsCleardStory(std::uint64_t storyCode) const;
    bool IsReceivedReward(Row<CharacterStoryData> story) const;
    /// Whether another episode has begun that excludes this one.
    bool IsSyncStory(const CharacterStoryData& story) const;
    bool CanAdvanceStory(std::uint64_t baseCharacterCode) const;
    /// Heroes with cross stories are ignored.
    bool IsExistNewStoryQuest() const;
    Event<std::uint64_t /*index*/, std::int64_t /*value*/> OnUpdateStoryProgress;

    static void SendStoryGetBounty(std::uint64_t storyCode);
    /// Passes the story's code, the items, and those items that were sent to the present box.
    Event<std::uint64_t, const Items&, const Items&> OnReceiveCharacterStoryReward;

    // Cross stories are told by heroes inside the yondel.
    /// Whether the series has a story to tell. The story is chosen at random once, and kept until the player next
    /// enters an area.
    bool HasAchievableCrossStory(std::uint32_t series);
    /// Whether the story chosen for the series can be told at the current hour of the game's day.
    bool CrossStoryTimeCheck(std::uint32_t series) const;
    void ClearAchievedCrossStories() { AchivedCrossStoryDic.clear(); }
    /// The code of the talk that each series offers; 0 means none.
    std::map<std::uint32_t, std::uint32_t> AchivedCrossStoryDic;
    /// Marks the story as seen by the player.
    void CheckCorossStory(std::uint64_t code);
    static bool IsNewCrossStory(std::uint64_t code);
    Event<std::uint64_t> UpdateCheckedCrossStory;

private:
    void Listen() override;
    void OnBounty(const A2C_response_story_quest_bounty& reply);
};

} // namespace yondel
