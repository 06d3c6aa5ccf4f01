/*
 * Switches the mail window between its pages, with tabState as the record of where the player is.
 * Tabs go through Show, which hides everything and sets up one page. The detail and reply pages
 * are opened by the views themselves through the two Hide methods, since they belong to a mail of
 * the current list. A reply in progress is guarded by a question both on closing and on a change
 * of tab.
 */
#include "social/mail/ui_mail_main_window.h"

#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"

namespace yondel {

void UIMailMainWIndow::OnAppear()
{
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    Show(TabState::ReciveList);
}
void UIMailMainWIndow::OnClickClose()
{
    // Only a reply with text asks here. Accepting returns to the mail and leaves the window open.
    if (tabState == TabState::Reply && !MailModel::Get().truckMailInfo.Content.empty())
        return mailReply->OnClickCancel();
    FieldWindow::OnClickClose();
}
void UIMailMainWIndow::Close()
{
    MailModel::Get().ForgetResults();
    MailModel::Get().OnUpdateMailList.Clear();
    // Show ignores the tab that is already current, so without this reset a window that appears
    // again would not set up its list.
    tabState = TabState::None;
    FieldWindow::Close();
}

void UIMailMainWIndow::ColseAll()
{
    UIUtility::SetActiveObjects({reciveTabObj, sendTabObj, createTabObj, &mailList->object, &mailDetail->object,
                                    &mailCreate->object, &mailReply->object},
        false);
    // A hidden list must not be refreshed; setting up a list registers the handler again.
    MailModel::Get().OnUpdateMailList.Clear();
}

void UIMailMainWIndow::Show(TabState tab)
{
    if (tab == tabState) return;
    // ParentId stays set while a reply is being written. ClearInputingInfo resets it, so the
    // second call of Show passes this check.
    if (tabState == TabState::Reply && MailModel::Get().truckMailInfo.ParentId != 0)
        return Ask("DIC_MAIL_ASK_GIVE_UP_UPDATE", WhileAlive(*this, [this, tab] {
            mailReply->ClearInputingInfo();
            Show(tab);
        }));
    ColseAll();
    tabState = tab;
    const bool isList = tab != TabState::Create;
    UIUtility::SetActive(reciveTabObj, tab == TabState::ReciveList);
    UIUtility::SetActive(sendTabObj, tab == TabState::SendList);
    UIUtility::SetActive(createTabObj, tab == TabState::Create);
    UIUtility::SetActive(isList ? Ref<Component>(mailList) : Ref<Component>(mailCreate), true);
    if (tab == TabState::ReciveList) mailList->SetupReceiveList();
    if (tab == TabState::SendList) mailList->SetupSendList();
}

void UIMailMainWIndow::HideReciveAndOpenDetail(const Shared<MailInfo>& mail)
{
    // The list below stays active and keeps its scroll position.
    UIUtility::SetActive(mailDetail, bool(mail));
    mailDetail->SetupInfo(mail);
}

void UIMailMainWIndow::HideDetailAndOpenReply(const Shared<MailInfo>& mail)
{
    // Remembers the tab only when coming from a list; otherwise Reply itself would be stored and
    // cancelling could not leave it.
    if (mail && tabState != TabState::Reply) beforeReply = tabState;
    tabState = mail ? TabState::Reply : beforeReply;
    UIUtility::SetActive(mailList, !mail);
    UIUtility::SetActive(mailDetail, !mail);
    UIUtility::SetActive(mailReply, bool(mail));
    if (mail) mailReply->SetupInfo(*mail);
}

} // namespace yondel
