#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"

namespace yondel {

class QuestInfo;

/// What must hold before an episode can begin, and how the player is told of it.
struct StoryConditions {
    /// False for an unknown kind, and for one with too few values.
    static bool GetAchievedStatus(const CharacterStoryConditionData& condition);
    static std::string Title(const CharacterStoryConditionData& condition);
    /// Empty when what it is about is missing.
    static std::string Text(const CharacterStoryConditionData& condition);
    /// For the plain list, which has no free texts, no accepted quests, and no quest without its place.
    static std::string ListText(const CharacterStoryConditionData& condition);

    /// The heroes of this talk are there, and all is as it asks.
    static bool IsAchievedCrossStoryStatus(const YondelFacilityTalkData& talk);
    /// From the start to before the end, also over midnight; equal hours are the whole day.
    static bool CanAchieveByHour(std::uint32_t start, std::uint32_t end, std::uint32_t hour);
};

/// The first of the episode's quests that the player has; with `isAnyKind` also one that is no story quest.
Shared<QuestInfo> HeldStoryQuestOf(const CharacterStoryData& episode, bool isAnyKind = false);
bool HasRegulation(const CharacterStoryData& episode);

} // namespace yondel
