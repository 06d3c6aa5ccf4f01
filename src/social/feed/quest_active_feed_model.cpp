/*
 * Opens the quest window for a code after a delay. The quest's state is tested when the delay
 * ends, since it can change meanwhile.
 */
#include "social/feed/quest_active_feed_model.h"

#include "boot/game_main_object.h"
#include "core/object_helpers.h"
#include "social/feed/ui_quest_active_feed_window.h"
#include "story/quests/quest_model.h"
#include "ui/window/window_manager.h"

namespace yondel {

void QuestActiveFeedModel::PushQueueIfNeed(std::optional<std::uint32_t> questCode, float delaySec)
{
    if (!questCode || !GameMainObject::GetInstance()) return;
    // The callback holds its own copy of the code, as it can outlive this call.
    Delay(*GameMainObject::GetInstance(), delaySec, [code = *questCode] {
        const QuestModel& quests = QuestModel::Get();
        if (!UINotificationManager::GetInstance() || quests.ActiveQuestCode == code || !quests.IsQuestAccepted(code))
            return;
        WindowManager::CreateAndOpen<&UIQuestActiveFeedWindow::AddQuestActiveFeedNotify>(code);
    });
}

} // namespace yondel
