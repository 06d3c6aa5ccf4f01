/*
 * Shows users in a table, either to choose receivers or just to view those of a sent mail. Choose
 * and UpdateAsCustomer set the mode and the callback, and ShowUsers then fills the cells
 * accordingly. A tap changes MailModel's selectedMailUserInfoList at once, so OK has nothing to
 * store, while giving up has to empty the list.
 */
#include "social/mail/ui_mail_user_info_list_window.h"

#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

// Replaces the user and the mode together, so a cell that is filled again keeps nothing of its
// former user.
void UIMailUserInfoCell::SetupInfo(const MailUserInfo& newInfo, bool newIsSelectable)
{
    mailUserInfo = newInfo;
    isSelectable = newIsSelectable;
    UIUtility::SetActive(selectBtnObj, isSelectable);
    UIUtility::SetActive(loginLabel, isSelectable);
    UpdateCell();
}
void UIMailUserInfoCell::UpdateCell()
{
    const auto& chosen = MailModel::Get().selectedMailUserInfoList;
    ShowPlayersName(nameLabel, mailUserInfo.UserName);
    loginLabel->SetText(TextOf("DIC_PLAYER_DETAIL_LAST_LOGIN") + mailUserInfo.GetLastLoginTime());
    // The mark is looked up by id in the shared list and not kept in the cell, so it is right
    // after scrolling or a change between friends and guild.
    UIUtility::SetActive(selectSprite,
        isSelectable && std::ranges::find(chosen, mailUserInfo.UserId, &MailUserInfo::UserId) != chosen.end());
}
void UIMailUserInfoCell::OnClickCell()
{
    if (!isSelectable) return;
    auto& chosen = MailModel::Get().selectedMailUserInfoList;
    // Nothing erased means the user wasn't chosen yet and is added. With 7 and 8 chosen, a tap on
    // 7 leaves 8, and another tap gives 8, 7.
    if (std::erase_if(chosen, [this](const auto& user) { return user.UserId == mailUserInfo.UserId; }) == 0)
        chosen.push_back(mailUserInfo);
    UpdateCell();
}

void UIMailUserInfoListWindow::Choose(std::function<void()> onFinished)
{
    // Earlier choices aren't cleared, so they appear marked when the window opens again.
    OnFininshedSelectionCallBack = std::move(onFinished);
    ShowSelectable(SelectingMode::Friend);
}
void UIMailUserInfoListWindow::ShowSelectable(SelectingMode mode)
{
    selectingMode = mode;
    isAllowSelect = true;
    const bool isGuild = mode == SelectingMode::Guild;
    titleLabel->SetText(TextOf("DIC_MAIL_ITEM_DESTINATION_SELECT") + " : " +
                        StringTableHelper::Get(isGuild ? "DIC_SHOP_TAB_GUILD" : "DIC_OTHERS_MENU_BUTTON_FRIEND"));
    UIUtility::SetActive(guildSelectBtnSpr, isGuild);
    UIUtility::SetActive(friendSelectBtnSpr, !isGuild);
    const MailModel& model = MailModel::Get();
    ShowUsers(isGuild ? model.GetGuildMemberAsMailUserInfo() : model.GetGuildFriendAsMailUserInfo());
}
void UIMailUserInfoListWindow::UpdateAsCustomer(const std::vector<MailUserInfo>& users)
{
    isAllowSelect = false;
    // Nobody waits for a choice when the receivers are only viewed.
    OnFininshedSelectionCallBack = nullptr;
    SetTextKey(titleLabel, "DIC_MAIL_ITEM_DESTINATION_VIEW");
    ShowUsers(users);
}
void UIMailUserInfoListWindow::ShowUsers(std::vector<MailUserInfo> users)
{
    UIUtility::SetActive(SelectableBtnGroup, isAllowSelect);
    UIUtility::SetActive(UnselectableBtnGroup, !isAllowSelect);
    UIUtility::SetActive(unexistDatalabel, users.empty());
    cells.Fill(tableView, cellPrefab, std::move(users),
        [this](UIMailUserInfoCell& cell, const MailUserInfo& user) { cell.SetupInfo(user, isAllowSelect); });
}

void UIMailUserInfoListWindow::OnClickClear()
{
    // Fills the table anew to remove the marks, and reports the empty choice while the window
    // stays open.
    MailModel::Get().selectedMailUserInfoList.clear();
    ShowSelectable(selectingMode);
    SafeInvoke(OnFininshedSelectionCallBack);
}
void UIMailUserInfoListWindow::OnClickOK()
{
    SafeInvoke(OnFininshedSelectionCallBack);
    Close();
}
void UIMailUserInfoListWindow::OnClickClose()
{
    auto& chosen = MailModel::Get().selectedMailUserInfoList;
    // Viewing, or having chosen nobody, leaves nothing to give up.
    if (!isAllowSelect || chosen.empty()) return Close();
    Ask("DIC_MAIL_TEXT_ASK_GIVE_UP_SELECT_USERINFO", WhileAlive(*this, [this] {
        // Drops the whole choice, including users chosen before this opening, then goes through
        // OnClickOK so that the page behind updates its receiver label.
        MailModel::Get().selectedMailUserInfoList.clear();
        OnClickOK();
    }));
}

} // namespace yondel
