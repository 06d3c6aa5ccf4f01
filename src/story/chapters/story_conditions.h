#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"

namespace yondel {

class QuestInfo;

/// The conditions for beginning an episode, and their texts.
struct StoryConditions {
    /// False for an unknown type of condition, and for one with too few values.
    static bool GetAchievedStatus(const CharacterStoryConditionData& condition);
    static std::string Title(const CharacterStoryConditionData& condition);
    /// Empty if the quest, story or place that the text should name is missing.
    static std::string Text(const CharacterStoryConditionData& condition);
    /// The condition's text in UIStoryConditionWindow. Empty for free texts, for conditions about accepted quests, and
    /// for quests without a place.
    static std::string ListText(const CharacterStoryConditionData& condition);

    /// Whether the player has the heroes that the talk needs and its conditions are met.
    static bool IsAchievedCrossStoryStatus(const YondelFacilityTalkData& talk);
    /// Whether `hour` is between start and end, which may span midnight. Equal hours mean the whole day.
    static bool CanAchieveByHour(std::uint32_t start, std::uint32_t end, std::uint32_t hour);
};

/// The first of the episode's quests that the player has accepted. With `isAnyKind`, quests of other categories are
/// found as well.
Shared<QuestInfo> HeldStoryQuestOf(const CharacterStoryData& episode, bool isAnyKind = false);
bool HasRegulation(const CharacterStoryData& episode);

} // namespace yondel
