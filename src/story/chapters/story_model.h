#pragma once
#include "masterdata/records.h"
#include "net/hearing.h"
#include "protocol/forward.h"
#include "protocol/structs.h"

#include <map>

namespace yondel {

/// An episode, and how far the player was with it when this was made.
class CharacterStoryInfo {
public:
    CharacterStoryInfo() = default;
    CharacterStoryInfo(Row<CharacterStoryData> data, std::int64_t progress) : Data(data), progress(progress) {}

    Row<CharacterStoryData> Data;
    bool IsCleared() const { return Data && progress >= Data->value; }
    /// The one before it is cleared, and it is not.
    bool IsProgress() const { return Data && progress >= StartValue() && !IsCleared(); }
    /// Only the one in progress can be unread.
    bool IsAlreadyRead() const;
    void SendAlreadyReadFlag() const;

private:
    std::uint32_t StartValue() const;

    std::int64_t progress = 0;
};

/// The player's progress in the heroes' stories. All of it stands in his flags.
class StoryModel : public ListeningModel {
public:
    using Items = std::vector<stack_item_struct>;

    static StoryModel& Get() { return GetModel<StoryModel>(); }

    /// In the order in which they are played.
    std::vector<CharacterStoryInfo> GetStoriesByCharacterBaseCode(
        std::uint64_t baseCharacterCode, StoryType type) const;
    /// Of the type NORMAL.
    int CountClearedChapters(std::uint64_t baseCharacterCode) const;
    Row<CharacterStoryData> GetStoryDataByQuestData(const QuestData& quest) const;
    bool IsCleardStory(std::uint64_t storyCode) const;
    bool IsReceivedReward(Row<CharacterStoryData> story) const;
    /// Another episode that can't be played beside this one has begun.
    bool IsSyncStory(const CharacterStoryData& story) const;
    bool CanAdvanceStory(std::uint64_t baseCharacterCode) const;
    /// A hero who has any cross story doesn't count.
    bool IsExistNewStoryQuest() const;
    Event<std::uint64_t /*index*/, std::int64_t /*value*/> OnUpdateStoryProgress;

    static void SendStoryGetBounty(std::uint64_t storyCode);
    /// With the story's code, the items, and those of them that have gone to the present box.
    Event<std::uint64_t, const Items&, const Items&> OnReceiveCharacterStoryReward;

    // Cross stories, which heroes tell inside the yondel.
    /// It is drawn once for each series, until the player enters another area.
    bool HasAchievableCrossStory(std::uint32_t series);
    /// The one that was drawn can be told at this hour of the game's day.
    bool CrossStoryTimeCheck(std::uint32_t series) const;
    void ClearAchievedCrossStories() { AchivedCrossStoryDic.clear(); }
    /// The code of the talk that each series offers; 0: none.
    std::map<std::uint32_t, std::uint32_t> AchivedCrossStoryDic;
    /// The player has looked at it.
    void CheckCorossStory(std::uint64_t code);
    static bool IsNewCrossStory(std::uint64_t code);
    Event<std::uint64_t> UpdateCheckedCrossStory;

private:
    void Listen() override;
    void OnBounty(const A2C_response_story_quest_bounty& reply);
};

} // namespace yondel
