/*
 * Lists the players in the saved whisper history, to continue with one or delete several. The
 * window's SetUp reads the history, fills the cells and connects their events to itself. Choosing
 * a cell closes the list and opens the chat with that account, while a check box only records its
 * id until the player confirms the deletion. A check is kept both in the cell and in the window's
 * set, so the two must be reset together.
 */
#include "social/chat/ui_chat_wisper_window.h"

#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/direct_chat_saved_info.h"
#include "social/chat/ui_chat_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void UIChatWisperCell::OnAppear()
{
    Hear<&UIChatWisperCell::OnWisperUpdated>(ChatLogModel::GetChatLog().WisperUpdated);
}
void UIChatWisperCell::SetUp(const std::string& name, std::uint32_t id)
{
    accountId = id;
    accountName = name;
    // Matches the window's set, which is emptied before the cells are filled.
    checking = false;
    ShowPlayersName(playerNameLabel, name);
    UIUtility::SetActive(deleteCheckSpr, false);
    // Sets the badge at once, without waiting for the next whisper to raise the event.
    OnWisperUpdated();
}
void UIChatWisperCell::OnWisperUpdated()
{
    if (badgeController) badgeController->SetVisible(ChatLogModel::GetChatLog().HasNewWisper(accountId));
}
void UIChatWisperCell::OnClickCheckBox()
{
    checking = !checking;
    UIUtility::SetActive(deleteCheckSpr, checking);
    OnTapCheckBox(accountId, checking);
}

void UIChatWisperWindow::SetUp()
{
    checkedAccountIdList.clear();
    auto users = Config::GetGameConfig().DirectChatHistory.Value().Users;
    // `users` is a copy, so entries with the error name are missing from the list but stay in the
    // saved history.
    std::erase_if(users, [error = DirectChatSavedInfo::ErrorName()](const auto& user) { return user.Name == error; });
    // Latest first; partners with equal times keep their saved order.
    std::ranges::stable_sort(users, std::greater(), &DirectChatSavedInfo::ChatUserInfo::Time);
    cells.Fill(uiTable, chatWisperCellPrefab, users, [this](UIChatWisperCell& cell, const auto& user) {
        cell.SetUp(user.Name, user.Id);
        cell.Select.SetOnly(*this, std::bind_front(&UIChatWisperWindow::OpenWisperChat, this));
        cell.OnTapCheckBox.SetOnly(*this, std::bind_front(&UIChatWisperWindow::OnWhisperChecked, this));
    });
}
void UIChatWisperWindow::OpenWisperChat(std::uint32_t accountId, const std::string& name)
{
    Close();
    UIChatWindow::OpenChatWindow(true, accountId, name);
}
void UIChatWisperWindow::OnWhisperChecked(std::uint32_t accountId, bool checking)
{
    if (checking)
        checkedAccountIdList.insert(accountId);
    else
        checkedAccountIdList.erase(accountId);
}
void UIChatWisperWindow::OnClickDeleteAll()
{
    Ask("DIC_CHAT_DELETE_WHISPER_USER_CONFIRM", WhileAlive(*this, [this] {
        // The set is read when the player confirms, not when the question opens. SetUp afterwards
        // drops the checked ids together with their cells.
        ChatLogModel::GetChatLog().DeleteWhisperAccounts({checkedAccountIdList.begin(), checkedAccountIdList.end()});
        SetUp();
    }));
}

} // namespace yondel
