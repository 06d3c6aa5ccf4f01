/*
 * Drains two queues of notices, one in QuestModel and one in EnigmaModel, by sliding in one banner
 * at a time. Activate brings the window up; once it has opened, a single routine shows notice
 * after notice and closes the window when both queues are empty. The queues belong to the models
 * and may change while the routine waits, so it looks at them afresh after each wait.
 */
#include "story/quests/ui_quest_progress_notification_window.h"

#include "field/field_scene.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "menus/notices/sliding_notice.h"
#include "modes/enigma_model.h"
#include "story/quests/quest_model.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

std::string KindOf(const enigma_order_struct& order)
{
    constexpr std::uint32_t activated = 1, cleared = 2;
    if (order.state == cleared) return TextOf("DIC_ENIGMA_ORDER_CLEAR");
    // A state other than these two gives an empty heading, and the banner is shown all the same.
    return order.state == activated ? TextOf("DIC_ENIGMA_ORDER_AVTIVATE") : "";
}

} // namespace

void UIQuestProgressNotificationWindow::Activate()
{
    WindowManager::PerformedToCreateAndWindow<UIQuestProgressNotificationWindow>([](auto& window) {
        WindowBase::OpenWnd(&window); // reopens the window if it is just closing after the last notice
    });
}

void UIQuestProgressNotificationWindow::OnAppear() { UIUtility::SetActive(achievedGo, false); }

void UIQuestProgressNotificationWindow::Opened()
{
    WindowBase::Opened();
    // A second routine would write to the same labels and pop notices that the first is still
    // showing.
    if (notificationRoutine.Done()) notificationRoutine = StartRoutine(PushNotification());
}

Routine UIQuestProgressNotificationWindow::PushNotification()
{
    // Each notice stays in its queue while it is shown, so that it is shown again after an interruption.
    const auto quests = []() -> auto& { return QuestModel::Get().NotificationQueue; };
    const auto orders = []() -> auto& { return EnigmaModel::Get().NotificationQueue; };
    while (!quests().empty() || !orders().empty()) {
        // Tested anew on each round, so a quest that arrives while orders are being shown goes
        // before the remaining orders.
        if (!quests().empty()) {
            co_await ShowBanner(TextOf("DIC_QUEST_MISSION_CLEAR"), QuestTexts::Name(*quests().front()));
            // The queue may have been emptied during the wait, and an empty one must not be
            // popped.
            if (!quests().empty()) quests().pop_front();
        } else {
            const auto data = EnigmaOrderTableHelper::GetEnigmaOrderData(orders().front().order_code);
            co_await ShowBanner(KindOf(orders().front()), UITextAnalysis::Analysis(OrEmpty(data).title));
            if (!orders().empty()) orders().pop_front();
        }
    }
    Close();
}

Routine UIQuestProgressNotificationWindow::ShowBanner(std::string kind, std::string name)
{
    achievedTypeLabel->SetText(kind);
    achievedQuestNameLabel->SetText(name);
    while (FieldScene::IsPlayingSpecialScene()) co_await Seconds(UIStateCheckInterval);
    co_await SlideInAndOut(achievedGo, 2);
}

} // namespace yondel
