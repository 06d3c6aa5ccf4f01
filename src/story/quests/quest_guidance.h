#pragma once
#include "engine/routine.h"
#include "story/quests/quest_info.h"

#include <functional>

namespace yondel {

struct CharacterLibraryData;
class WindowBase;

/// Leads the player to the place where a quest is done. A part of QuestModel.
struct QuestGuidance {
    static QuestTransitionType GetQuestTransitionType(const QuestInfo& info);
    static void ExcuteQuestTransitionProcess(QuestTransitionType transition, const QuestInfo& info);
    /// Returns what follows when the quest window has closed: usually, the player is led to the quest. May be empty.
    static std::function<void()> GetClosedWindowActionByQuestInfo(const Shared<QuestInfo>& info);
    /// Handles the button beside a quest. It starts tracking the quest. If the quest is tracked already, it restarts
    /// the walk, or stops the tracking during a walk. Then the quest or story window usually closes, and the player is
    /// led to the quest, or to the menu in which it is done.
    static void TakeUp(const Shared<QuestInfo>& info);

    // Call these when a walk to a quest begins. The player is offered a warp if that shortens the way.
    static void OpenWarpWindowFromQuestAutoStart(std::uint32_t questCode);
    static void OpenWarpWindowFromQuestAutoStart(const QuestData& data, std::uint32_t stateflag);
    static void OpenWarpWindowFromQuestAutoStartNotQuestRecieved(std::uint32_t questCode);

    /// Shows the player's story quests, if any, and waits until the window is closed.
    static Routine OpenStoryWindow();
    /// Opens the episode that a story quest belongs to. False if there is none.
    static bool OpenStoryOf(const QuestData& data);

    /// The library entry of the monster or item that the quest is about.
    static std::optional<CharacterLibraryData> GetCharacterLibraryDataByQuestInfo(const QuestInfo& info);
    /// For a monster, the library entry replaces the quest window and `covered` until it is closed.
    static void OpenLibraryWindow(const QuestInfo& info, WindowBase* covered);
};

} // namespace yondel
