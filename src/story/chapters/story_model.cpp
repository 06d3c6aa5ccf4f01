#include "story/chapters/story_model.h"

#include "engine/log.h"

namespace yondel {
void StoryModel::ClearAchievedCrossStories() { NOT_BUILT_YET(); }
int StoryModel::CountClearedChapters(std::uint64_t) const { NOT_BUILT_YET(0); }
std::vector<CharacterStoryInfo> StoryModel::GetStoriesByCharacterBaseCode(std::uint64_t, StoryType) const
{
    NOT_BUILT_YET({});
}
Row<CharacterStoryData> StoryModel::GetStoryDataByQuestData(const QuestData&) const { NOT_BUILT_YET(nullptr); }
bool StoryModel::IsReceivedReward(Row<CharacterStoryData>) const { NOT_BUILT_YET(false); }
bool StoryModel::IsCleardStory(std::uint64_t) const { NOT_BUILT_YET(false); }
bool StoryModel::CanAdvanceStory(std::uint64_t) const { NOT_BUILT_YET(false); }

bool CharacterStoryInfo::IsCleared() const { NOT_BUILT_YET(false); }
bool CharacterStoryInfo::IsAlreadyRead() const { NOT_BUILT_YET(false); }
bool CharacterStoryInfo::IsProgress() const { NOT_BUILT_YET(false); }
bool StoryModel::IsExistNewStoryQuest() const { NOT_BUILT_YET(false); }

bool StoryModel::HasAchievableCrossStory(std::uint32_t) const { NOT_BUILT_YET(false); }
bool StoryModel::CrossStoryTimeCheck(std::uint32_t) const { NOT_BUILT_YET(false); }
void StoryModel::SendStoryGetBounty(std::uint64_t) { NOT_BUILT_YET(); }

} // namespace yondel
