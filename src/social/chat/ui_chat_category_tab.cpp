/*
 * Keeps the badges of the chat's tabs up to date: while enabled, each tab listens to the chat log
 * and asks it whether to show a badge; the whisper tab also listens for whispers and passes taps
 * on to the window.
 */
#include "social/chat/ui_chat_category_tab.h"

#include "social/chat/chat_log_model.h"
#include "social/chat/ui_chat_window.h"
#include "ui/widgets.h"

namespace yondel {

void UIChatCategoryToggleCell::OnEnable()
{
    ChatLogModel::GetChatLog().LogConfirmUpdated.Add<&UIChatCategoryToggleCell::OnChatLogUpdated>(*this);
}
void UIChatCategoryToggleCell::OnDisable() { ChatLogModel::GetChatLog().LogConfirmUpdated.RemoveAll(*this); }
void UIChatCategoryToggleCell::OnChatLogUpdated()
{
    // Lines that arrive on the open tab count as read at once.
    ShowBadge(!toggle->Value() && ChatLogModel::GetChatLog().ShouldShowBadgeCategory(Category()));
}
void UIChatCategoryToggleCell::ShowBadge(bool show)
{
    if (badgeController) badgeController->SetVisible(show);
}
void UIChatCategoryToggleCell::CloseBadge() { ShowBadge(false); }

void UIChatWisperToggleCell::OnEnable()
{
    UIChatCategoryToggleCell::OnEnable();
    ChatLogModel::GetChatLog().WisperUpdated.Add<&UIChatWisperToggleCell::OnChatLogUpdated>(*this);
    // The base class only subscribes; this sets the badge at once, for whispers that came while
    // the tab was disabled.
    OnChatLogUpdated();
}
void UIChatWisperToggleCell::OnDisable()
{
    ChatLogModel::GetChatLog().WisperUpdated.RemoveAll(*this);
    UIChatCategoryToggleCell::OnDisable();
}
void UIChatWisperToggleCell::OnChatLogUpdated() { ShowBadge(ChatLogModel::GetChatLog().ShouldShowBadgeWhisper()); }
void UIChatWisperToggleCell::OnButtonClicked()
{
    auto* window = object.Above<UIChatWindow>();
    // The window hears of the tap only if the whisper tab is on by then.
    if (window && Toggle() && Toggle()->Value()) window->OnWisperClicked();
}

} // namespace yondel
