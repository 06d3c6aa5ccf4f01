/*
 * Puts a question about tracking a quest into the queue of notifications and sends the player's
 * consent to the server. The window enqueues its view together with the quest code; when its turn
 * comes, Offer fills in the text and starts the notice, and OnClickOk sends the code that Offer
 * stored.
 */
#include "social/feed/ui_quest_active_feed_window.h"

#include "core/object_helpers.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "story/quests/quest_model.h"
#include "ui/widgets.h"

#include "engine/log.h"

namespace yondel {

void UIQuestActiveFeedView::Offer(std::uint32_t code, UINotificationManager::Finish finish)
{
    questCode = code;
    SetTextKey(
        messageLabel, "DIC_QUEST_ACTIVE_FEED_MESSAGE", QuestTexts::Name(OrEmpty(QuestTableHelper::GetQuest(code))));
    Play(std::move(finish));
}

void UIQuestActiveFeedView::OnClickOk()
{
    QuestModel::Get().SendActiveQuestRequest(questCode);
    Stop();
}

void UIQuestActiveFeedWindow::AddQuestActiveFeedNotify(std::uint32_t questCode)
{
    // The code is captured by value because the call is delayed beyond the life of the parameter.
    DelayNextFrame(*this, [this, questCode] {
        UINotificationManager::Enqueue<&UIQuestActiveFeedView::Offer, &UIQuestActiveFeedView::Stop>(
            UINotificationManager::NotificationType::QuestActiveFeed, Ref<UIQuestActiveFeedView>(view), questCode);
    });
}

void UIQuestActiveFeedWindow::ShowDebugFeed()
{
    if (!UINotificationManager::GetInstance()) return Log(LogKind::Warning, "FieldSceneのInstanceが必要です。");
    const auto quests = All(Master().QuestTable);
    if (quests.empty()) return;
    // The check for an empty table keeps the upper bound from becoming -1. With three quests the
    // bounds are 0 and 2.
    const int any = UIUtility::Random(0, static_cast<int>(quests.size()) - 1);
    AddQuestActiveFeedNotify(quests[static_cast<std::size_t>(any)]->code);
}

} // namespace yondel
