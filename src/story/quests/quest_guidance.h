#pragma once
#include "engine/routine.h"
#include "story/quests/quest_info.h"

#include <functional>

namespace yondel {

struct CharacterLibraryData;
class WindowBase;

/// Leads the player to where a quest is done: a part of QuestModel.
struct QuestGuidance {
    static QuestTransitionType GetQuestTransitionType(const QuestInfo& info);
    static void ExcuteQuestTransitionProcess(QuestTransitionType transition, const QuestInfo& info);
    /// What follows when the window has closed in which the player took the quest up; may be empty.
    static std::function<void()> GetClosedWindowActionByQuestInfo(const Shared<QuestInfo>& info);
    /// The button beside a quest. It tracks the quest; for the tracked one it starts the walk again, or ends the
    /// tracking during a walk. Then the quest window or the story window closes, and leads there.
    static void TakeUp(const Shared<QuestInfo>& info);

    // A walk begins: the yondel offers to jump when that brings the player nearer.
    static void OpenWarpWindowFromQuestAutoStart(std::uint32_t questCode);
    static void OpenWarpWindowFromQuestAutoStart(const QuestData& data, std::uint32_t stateflag);
    static void OpenWarpWindowFromQuestAutoStartNotQuestRecieved(std::uint32_t questCode);

    /// Shows the player's story quests, if he has any, until he closes them.
    static Routine OpenStoryWindow();
    /// The episode that a story quest belongs to; false when there is none.
    static bool OpenStoryOf(const QuestData& data);

    /// Of the monster or item that the quest is about.
    static std::optional<CharacterLibraryData> GetCharacterLibraryDataByQuestInfo(const QuestInfo& info);
    /// A monster's entry takes the place of the quest window, and of this one, until it closes.
    static void OpenLibraryWindow(const QuestInfo& info, WindowBase* covered);
};

} // namespace yondel
