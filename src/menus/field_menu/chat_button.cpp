/*
 * Opens the chat window or, if it is already open, closes it, and says whether a chat badge is
 * due.
 */
#include "menus/field_menu/chat_button.h"

#include "social/chat/chat_log_model.h"
#include "social/chat/ui_chat_window.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

namespace yondel {

void ChatButton::Toggle()
{
    if (const auto& manager = WindowManager::GetInstance())
        manager->RemoveTemporarilyHideWindow(WindowIndex::ChatWindow);
    WindowBase* chat = IfOpen(WindowIndex::ChatWindow);
    if (!chat) return UIChatWindow::OpenChatWindow(false, 0, "");
    // Only the closing path writes this flag here, and it does so before Close runs.
    ChatLogModel::GetChatLog().ChatWindowOpend = false;
    chat->Close();
}

bool ChatButton::HasBadge()
{
    const ChatLogModel& log = ChatLogModel::GetChatLog();
    return log.ShouldShowBadgeWhisper() || log.ShouldShowBadgeAnyOne();
}

} // namespace yondel
