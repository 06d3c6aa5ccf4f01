/*
 * Fills the pages of the mail window from shared MailInfo records and turns taps into MailModel
 * requests. A cell hands its record to the window, which shows the detail page, and that page can
 * lead on to a reply. New mails and replies share a base that mirrors the inputs into the model's
 * truckMailInfo, while the receivers lie in selectedMailUserInfoList; sending passes no mail and
 * works from this shared state. Answers that touch a view again are wrapped in WhileAlive, because
 * the view may be gone by then.
 */
#include "social/mail/ui_mail_views.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "core/text/date_text.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "social/mail/ui_mail_main_window.h"
#include "social/mail/ui_mail_user_info_list_window.h"
#include "social/player_text.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// The view must lie below the mail window in the scene, since the result is dereferenced.
UIMailMainWIndow& WindowOf(const Component& view)
{
    return *Ref<UIMailMainWIndow>(view.object.Above<UIMailMainWIndow>());
}

} // namespace

// The mail must not be null. Both branches of each label and sprite are set, because a cell may
// have shown a mail of the other kind before.
void UIMailInfoCell::SetupInfo(const Shared<MailInfo>& newInfo)
{
    mailInfo = newInfo;
    const MailInfo& mail = *mailInfo;
    fromToTopLabel->SetText(StringTableHelper::Get(mail.IsSendMail ? "DIC_MAIL_TEXT_TO" : "DIC_MAIL_TEXT_FROM"));
    ShowPlayersName(fromNameLabel, mail.IsSendMail ? mail.GetSendToString() : mail.FromInfo.UserName);
    fromDisplayIdLabel->SetText(
        mail.IsSendMail ? "" : TextOf("DIC_LOGINMENU_ID_LABEL_FORMAT", mail.FromInfo.DisplayId));
    UIUtility::SetActive(fromSirLabel, !mail.IsSendMail && !mail.IsOffical());
    UIUtility::SetActive(readSprite, !mail.IsSendMail && mail.IsRead);
    UIUtility::SetActive(unreadSprite, !mail.IsSendMail && !mail.IsRead);
    UIUtility::SetActive(sendSprite, mail.IsSendMail);
    titleLabel->SetText(mail.Title);
    timeLabel->SetText(DateText(mail.DateTime));
    UIUtility::SetActive(lockSprite, mail.IsLocked);
    UIUtility::SetActive(unLockSprite, !mail.IsLocked);
    // A locked mail can't be deleted from the list until it is unlocked.
    deleteButton->SetEnabled(!mail.IsLocked);
}
void UIMailInfoCell::OnClickDelete()
{
    // Captures nothing of the cell, which may show another mail or be gone when the answer comes.
    MailModel::Get().RequestDeleteMail(*mailInfo, [](bool isGood) {
        if (isGood) MailModel::Get().RequestUpdateList();
    });
}
void UIMailInfoCell::OnClickOpen() { WindowOf(*this).HideReciveAndOpenDetail(mailInfo); }

void UIMailInfoCellList::Setup(MailModel::RequestType list)
{
    MailModel& model = MailModel::Get();
    // Set before ShowList, which chooses the list to show by it.
    model.listingType = list;
    // An update from the server keeps the scroll position; only a newly opened list starts at the
    // top.
    model.OnUpdateMailList.SetOnly(*this, [this] { ShowList(false); });
    topLabel->SetText(StringTableHelper::Get(
        list == MailModel::RequestType::Send ? "DIC_MAIL_ITEM_SEND_LIST" : "DIC_MAIL_ITEM_RECEIVE_LIST"));
    ShowList(true);
}
void UIMailInfoCellList::ShowList(bool fromTop)
{
    const MailModel& model = MailModel::Get();
    const MailList& mails =
        model.listingType == MailModel::RequestType::Send ? model.GetMailSendList() : model.GetMailReceiveList();
    const auto setUp = [](auto& cell, auto& mail) { cell.SetupInfo(mail); };
    if (fromTop)
        cells.Fill(tableView, cellPrefab, mails, setUp);
    else
        cells.Refill(tableView, cellPrefab, mails, setUp);
    mailCountLabel->SetText(std::to_string(mails.size()));
    UIUtility::SetActive(emptyObj, !mails.empty());
}
void UIMailInfoCellList::OnClickDeleteAll()
{
    MailModel& model = MailModel::Get();
    if (model.listingType == MailModel::RequestType::Received)
        model.RequestDeleteReadMailAll();
    else
        model.RequestDeleteSendMailAll();
}

void UIMailInfoDetail::SetupInfo(const Shared<MailInfo>& newInfo)
{
    mailInfo = newInfo;
    // Stands in when there is no mail, so the lines below can read fields without a check for
    // null.
    const MailInfo nothing;
    const MailInfo& mail = mailInfo ? *mailInfo : nothing;
    // Both are false without a mail, so neither may be used as the opposite of the other.
    const bool isReceived = mailInfo && !mail.IsSendMail, isSent = mailInfo && mail.IsSendMail;
    const bool toOne = mail.SendToList.size() == 1;
    fromToTopLabel->SetText(StringTableHelper::Get(isSent ? "DIC_MAIL_TEXT_TO" : "DIC_MAIL_TEXT_FROM"));
    ShowPlayersName(fromToLabel, isSent ? mail.GetSendToString() : mail.FromInfo.UserName);
    UIUtility::SetActive(sirLabel, isSent ? toOne : isReceived && !mail.IsOffical());
    // The check for exactly one receiver also makes front() valid. For several receivers the id
    // stays blank.
    displayIdLabel->SetText(isSent && toOne ? mail.SendToList.front().DisplayId : "");
    UIUtility::SetActive(readSprite, isReceived);
    UIUtility::SetActive(sendSprite, isSent);
    sendToDetailBtn->SetEnabled(isSent);
    sendBtn->SetEnabled(isReceived);
    replyButton->SetEnabled(isReceived && mail.IsReplyable);
    titleLabel->SetText(mail.Title);
    timeLabel->SetText(mailInfo ? DateText(mail.DateTime) : "");
    // The text may hold a backslash followed by the letter n, which becomes a real line break
    // here.
    contentLabel->SetText(Replace(mail.Content, "\\n", "\n"));
    supplemantDescriptionLabel->SetText(mail.IsReplyable ? "" : TextOf("DIC_MAIL_ITEM_CAN_NOT_REPLY"));
    ShowLock();
    // Sent mails and mails already read cause no request.
    if (isReceived && !mail.IsRead) MailModel::Get().RequestOpenMail(mail);
}
void UIMailInfoDetail::ShowLock()
{
    const bool isLocked = mailInfo && mailInfo->IsLocked;
    UIUtility::SetActive(lockSrite, isLocked);
    // Without a mail neither lock sprite is shown, and deleting is disabled.
    UIUtility::SetActive(unLockSprite, mailInfo && !isLocked);
    deleteButton->SetEnabled(mailInfo && !isLocked);
}
void UIMailInfoDetail::OnClickLock()
{
    if (!mailInfo) return;
    MailModel& model = MailModel::Get();
    const std::uint32_t limit = GameSettingsHelper::MailProtectionLimit;
    // The limit holds for locking only, so unlocking still works when it is reached. With a limit
    // of 10 and 10 locked mails, the next lock is refused. The comparison is by value even if the
    // types differ in sign.
    if (!mailInfo->IsLocked && std::cmp_greater_equal(model.GetLockedMailCount(), limit))
        return Tell("DIC_MAIL_TEXT_MAX_PROTECT", limit);
    model.RequestLockMail(*mailInfo, !mailInfo->IsLocked,
        WhileAlive(*this, [this, mail = mailInfo, isLocked = !mailInfo->IsLocked](bool isGood) {
            if (isGood) mail->IsLocked = isLocked; // the reloaded lists may no longer have this record
            ShowLock();
        }));
}
void UIMailInfoDetail::OnClickReply()
{
    if (mailInfo && !mailInfo->IsSendMail) WindowOf(*this).HideDetailAndOpenReply(mailInfo);
}
void UIMailInfoDetail::OnClickDelete()
{
    if (!mailInfo) return;
    MailModel::Get().RequestDeleteMail(*mailInfo, WhileAlive(*this, [this](bool isGood) {
        if (isGood) OnClickClose();
    }));
}
void UIMailInfoDetail::OnClickClose() { WindowOf(*this).HideReciveAndOpenDetail({}); }
void UIMailInfoDetail::OnClickSelectedList()
{
    if (!mailInfo) return;
    // The receivers are copied into the callback, so it doesn't depend on the mail still being
    // shown.
    WindowManager::CreateAndOpen<UIMailUserInfoListWindow>(
        [users = mailInfo->SendToList](UIMailUserInfoListWindow& window) { window.UpdateAsCustomer(users); });
}

void UIMailInfoWriting::OnCreate()
{
    titleInput->onChange.Add<&UIMailInfoWriting::OnUpdateInput>(*this);
    contentInput->onChange.Add<&UIMailInfoWriting::OnUpdateInput>(*this);
}
void UIMailInfoWriting::OnAppear()
{
    titleInput->SetDefaultText(MailModel::GetDefaultTitleText());
    contentInput->SetDefaultText(MailModel::GetDefaultContentText());
    titleInput->characterLimit = static_cast<int>(GameSettingsHelper::MailTitleCharaLimit);
    contentInput->characterLimit = static_cast<int>(GameSettingsHelper::MailContentCharaLimit);
    // Takes over text that is still in the inputs, so the draft matches what the player sees.
    OnUpdateInput();
}
void UIMailInfoWriting::OnUpdateInput()
{
    // Removes line breaks first, then reads the input back, so the draft holds the title as shown.
    titleInput->SetValue(PlayerText::OneLine(titleInput->Value()));
    MailModel::Get().truckMailInfo.Title = titleInput->Value();
    MailModel::Get().truckMailInfo.Content = contentInput->Value();
}
void UIMailInfoWriting::OnClickSend()
{
    // Masks in the inputs themselves, so the player sees the text that is sent; OnUpdateInput then
    // carries it into the draft, from which the request is made.
    if (MasksTitle()) titleInput->SetValue(PlayerText::Masked(titleInput->Value()));
    contentInput->SetValue(PlayerText::Masked(contentInput->Value()));
    OnUpdateInput();
    MailModel::Get().RequestSendMail(WhileAlive(*this, [this](bool isGood) {
        // After a failure the text and the receivers stay for another try.
        if (!isGood) return;
        // Must come before Leave: a sent reply changes to another tab, and with ParentId still set
        // that would ask whether to give up.
        ClearInputingInfo();
        Leave(true);
    }));
}
void UIMailInfoWriting::OnClickCancel()
{
    Ask("DIC_MAIL_ASK_GIVE_UP_UPDATE", WhileAlive(*this, [this] {
        ClearInputingInfo();
        Leave(false);
    }));
}
void UIMailInfoWriting::ClearInputingInfo()
{
    titleInput->SetValue("");
    contentInput->SetValue("");
    // Comes after the inputs are emptied and also resets ParentId, which would otherwise mark the
    // next mail as a reply.
    MailModel::Get().truckMailInfo = {};
    MailModel::Get().selectedMailUserInfoList.clear();
}

void UIMailInfoCreate::OnAppear()
{
    MailModel::Get().truckMailInfo = {}; // may still contain the draft of a reply
    // Copies the title and text left in the inputs back into the emptied draft. An unfinished new
    // mail thus returns, without the parent of a reply.
    UIMailInfoWriting::OnAppear();
    timeLabel->SetText(DateText(GameTime::DateNow()));
    ConfirmSelectionCallBack();
}
// Shows a prompt for no receiver, the name for one and a general text for more. The shared list is
// read each time, so this serves both the first display and a changed choice.
void UIMailInfoCreate::ConfirmSelectionCallBack()
{
    const auto& users = MailModel::Get().selectedMailUserInfoList;
    sendToLabel->SetText(users.size() == 1 ? PlayerText::Literal(users.front().UserName)
                                           : StringTableHelper::Get(users.empty() ? "DIC_MAIL_TEXT_ADD_TO"
                                                                                  : "DIC_MAIL_TEXT_SELECTING_MANY"));
    UIUtility::SetActive(sirLabel, users.size() == 1);
}
void UIMailInfoCreate::OnClickSelectDestination()
{
    // Two guards are needed: the page may be gone when the window is created, and again when the
    // player finishes choosing.
    WindowManager::CreateAndOpen<UIMailUserInfoListWindow>([this_ = Ref(this)](UIMailUserInfoListWindow& window) {
        if (this_) window.Choose(WhileAlive(*this_, [this_] { this_->ConfirmSelectionCallBack(); }));
    });
}
// Sent or given up, a new mail leads back to the received mails.
void UIMailInfoCreate::Leave(bool) { WindowOf(*this).OnClickReciveTab(); }

void UIMailInfoReply::SetupInfo(const MailInfo& comeFrom)
{
    MailModel& model = MailModel::Get();
    // Replaces receivers that were chosen for a new mail.
    model.selectedMailUserInfoList = {comeFrom.FromInfo};
    ShowPlayersName(sendToLabel, comeFrom.FromInfo.UserName);
    // A title that already belongs to a reply gets no second prefix.
    std::string title = comeFrom.IsReplyed() ? comeFrom.Title : TextOf("DIC_MAIL_TEXT_RE") + comeFrom.Title;
    const std::uint32_t limit = GameSettingsHelper::MailTitleCharaLimit;
    // With a limit of 20, a title of 20 units stays and one of 29 is cut to 19. The max keeps a
    // limit of 0 from wrapping around to a huge length.
    if (Utf16Length(title) > limit) title = std::string(Utf16Cut(title, std::max(limit, 1u) - 1));
    titleInput->SetValue(title);
    contentInput->SetValue("");
    model.truckMailInfo = {};
    // Set after the reset, which would erase it; OnUpdateInput then fills in title and text and
    // leaves it alone.
    model.truckMailInfo.ParentId = comeFrom.Id;
    OnUpdateInput();
}
/// However the player leaves the page, the receiver of the reply must not stay for the next mail.
void UIMailInfoReply::OnDisappear() { MailModel::Get().selectedMailUserInfoList.clear(); }

void UIMailInfoReply::Leave(bool isSent)
{
    // A sent reply leads to the sent mails, a cancelled one back to the mail it answers.
    if (isSent)
        WindowOf(*this).OnClickSendTab();
    else
        WindowOf(*this).HideDetailAndOpenReply({});
}

} // namespace yondel
