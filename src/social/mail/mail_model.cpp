/*
 * Keeps the player's mail lists in step with the server. A request method records what it asks for
 * and sends a message; the matching handler changes the lists when the reply comes and raises the
 * events for the views. The handlers find the mails or the list concerned in awaitedLists,
 * openings, lockingIds and deletingIds, so these must be filled before the reply is handled.
 * Sending and deleting first ask the player, and record and send nothing to the server until the
 * player agrees.
 */
#include "social/mail/mail_model.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/social.h"
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"
#include "social/player_text.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"

#include "engine/device_clock.h"

namespace yondel {
namespace {

/// Drops requests that got no reply: otherwise they would take the replies to later requests.
template <class Requests, class T> void NoteRequest(Requests& awaited, T asked)
{
    const TimeSpan now = DeviceUptime();
    std::erase_if(awaited, [now](const auto& one) { return (now - one.at).TotalSeconds() >= answerTimeLimit; });
    // New requests go to the back, so the front is the oldest one still awaited. OnOpened and the
    // fallback in OnList rely on this order.
    awaited.push_back({asked, now});
}

// The remaining mails keep their order, and ids that aren't in the list are ignored. So OnDeleted
// can pass the same ids for both lists.
MailList::iterator RemoveFrom(MailList& mails, const std::vector<std::uint64_t>& ids)
{
    return mails.erase(std::remove_if(mails.begin(), mails.end(),
                           [&](const auto& mail) { return std::ranges::find(ids, mail->Id) != ids.end(); }),
        mails.end());
}
// Changes the mails themselves through their shared pointers, which is why a constant list is
// enough. Ids that aren't in the list are skipped.
void ForEach(const MailList& mails, const std::vector<std::uint64_t>& ids, auto change)
{
    for (const auto& mail : mails)
        if (std::ranges::find(ids, mail->Id) != ids.end()) change(*mail);
}
// Leaves out locked mails, even read ones. With onlyRead, unread mails stay too: of a read mail 2,
// a read but locked mail 3 and an unread mail 5, only 2 is returned.
std::vector<std::uint64_t> Deletable(const MailList& mails, bool onlyRead)
{
    std::vector<std::uint64_t> ids;
    for (const auto& mail : mails)
        if (!mail->IsLocked && (mail->IsRead || !onlyRead)) ids.push_back(mail->Id);
    return ids;
}
// Empties the field before the call. So the callback runs once, and it may start a new request
// that stores its own callback in the same field.
void Notify(MailModel::Result& result, bool isGood)
{
    if (result) std::exchange(result, nullptr)(isGood);
}

} // namespace

// Account 0 gets its name from the string table, and the name in the message is ignored.
MailUserInfo::MailUserInfo(const mail_user_struct& user)
    : MailUserInfo(
          user.accountid, user.accountid == 0 ? TextOf("DIC_CMN_NAME_MANAGEMENT_TEAM") : user.name, user.displayid)
{
}
MailUserInfo::MailUserInfo(const GuildMemberInfo& member) : MailUserInfo(member.AccountId, member.Name, "") {}
MailUserInfo::MailUserInfo(const FriendInfo& info) : MailUserInfo(info.AccountId, info.AccountName, info.DisplayID) {}

// Guild data come first; the friend list is asked only if the person isn't a guild member.
std::string MailUserInfo::GetLastLoginTime() const
{
    if (const auto member = GuildModel::Get().GetGuildMember(UserId)) return member->LastLoginString();
    const auto info = FriendModel::Get().GetFriend(UserId);
    return info ? info->LastLoginString() : "";
}

// Every protection state except unprotect counts as locked, and every status except new_mail
// counts as read.
MailInfo::MailInfo(const mail_struct& mail)
    : Id(mail.mailid), ParentId(mail.parent_mailid), FromInfo(mail.from), DateTime(UnixTime::Convert(mail.time)),
      IsSendMail(mail.mailtype == enum_mail_reference_type::sender),
      IsLocked(mail.protect != enum_mail_protect_type::unprotect),
      IsRead(mail.status != enum_mail_object_status::new_mail), IsReplyable(mail.can_response != 0),
      Title(PlayerText::OneLine(mail.title)), Content(mail.text)
{
    for (const mail_user_struct& user : mail.to) SendToList.emplace_back(user);
}

std::string MailInfo::GetSendToString() const
{
    if (SendToList.size() > 1) return TextOf("DIC_MAIL_TEXT_SELECTING_MANY");
    return SendToList.empty() ? "" : SendToList.front().UserName;
}
std::string MailInfo::GetSendDialogMsg() const
{
    return SendToList.size() == 1
               ? TextOf("DIC_MAIL_TEXT_SEND_REQUEST", PlayerText::Literal(SendToList.front().UserName))
               : TextOf("DIC_MAIL_TEXT_SEND_REQUEST_MANY", SendToList.size());
}
// The content is checked only if the title fits, because && stops at the first text that was cut.
bool MailInfo::CheckTitleContentLength()
{
    // Lengths count UTF-16 units. A text that is too long is cut to one unit below the limit: with
    // limit 5, "123456" becomes "1234", while "12345" stays whole. The max keeps the subtraction
    // from wrapping around when the limit is 0.
    const auto cut = [](std::string& text, std::uint32_t limit) {
        if (Utf16Length(text) <= limit) return false;
        text = std::string(Utf16Cut(text, std::max(limit, 1u) - 1));
        return true;
    };
    return !cut(Title, GameSettingsHelper::MailTitleCharaLimit) &&
           !cut(Content, GameSettingsHelper::MailContentCharaLimit);
}

// Requests noted earlier are dropped before listening starts. Otherwise the first new reply would
// be matched with an old request, since OnOpened takes the front entry.
void MailModel::Listen()
{
    openings.clear();
    awaitedLists.clear();
    Hear<&MailModel::OnList, &MailModel::OnOpened, &MailModel::OnSent, &MailModel::OnProtected,
        &MailModel::OnDeleted>();
}

// Counts received mails only. Sent mails can also carry the status new_mail and would distort the
// number.
int MailModel::GetUnReadMailCount() const
{
    return static_cast<int>(std::ranges::count_if(receiveMailInfoList, [](const auto& mail) { return !mail->IsRead; }));
}
int MailModel::GetLockedMailCount() const
{
    const auto locked = [](const auto& mail) { return mail->IsLocked; };
    return static_cast<int>(
        std::ranges::count_if(receiveMailInfoList, locked) + std::ranges::count_if(sendMailInfoList, locked));
}

void MailModel::RequestUpdateList(RequestType requestType, std::uint32_t start, std::uint32_t end)
{
    if (!NetworkManager::ExistSender()) return;
    Sender().Send(
        C2A_request_mail_get_list{.begin = start, .end = end, .status = static_cast<std::uint32_t>(requestType)});
    NoteRequest(awaitedLists, requestType);
    // The overload without parameters repeats this choice. It isn't changed when there is no
    // sender.
    listingType = requestType;
}
// Before any list has been chosen, this asks for all mails.
void MailModel::RequestUpdateList()
{
    RequestUpdateList(listingType.value_or(RequestType::All), 0, GameSettingsHelper::MailRequestCountLimit);
}

// Finds the request that the reply answers, then replaces the lists which that request covered.
// Lists it didn't cover keep their mails.
void MailModel::OnList(const A2C_response_mail_get_list& reply)
{
    // A list that nobody requested is ignored.
    if (awaitedLists.empty()) return;
    // A reply doesn't name the list that was requested, but its mails exclude some lists. So after a lost reply, the
    // next one isn't taken for the wrong list.
    const auto canBe = [&](const Awaited<RequestType>& one) {
        const RequestType list = one.asked;
        const auto fits = [list](const mail_struct& mail) {
            return (mail.mailtype == enum_mail_reference_type::sender) == (list == RequestType::Send);
        };
        // An empty reply fits every list, so it goes to the oldest request. That is why
        // NoteRequest must drop expired ones.
        return list == RequestType::All || std::ranges::all_of(reply.data, fits);
    };
    // Takes the oldest request that the mails allow. If Received and then Send are awaited and the
    // reply holds a sent mail, Received is ruled out and Send is chosen.
    auto answered = std::ranges::find_if(awaitedLists, canBe);
    // If the mails fit no awaited request, the oldest one is assumed.
    if (answered == awaitedLists.end()) answered = awaitedLists.begin();
    const RequestType asked = answered->asked; // may differ from the list on display
    // Requests before the answered one are dropped with it: replies come in order, so theirs won't
    // come any more.
    awaitedLists.erase(awaitedLists.begin(), answered + 1);
    MailList sent, received;
    for (const mail_struct& mail : reply.data) {
        if (FriendModel::Get().IsInBlackList(mail.from.accountid)) continue;
        const auto info = Shared<MailInfo>::Make(mail);
        // Only a reply to All is split by the type of each mail. Otherwise the requested list
        // decides.
        const bool isSent = asked == RequestType::All ? info->IsSendMail : asked == RequestType::Send;
        (isSent ? sent : received).push_back(info);
    }
    if (asked != RequestType::Received) sendMailInfoList = std::move(sent);
    if (asked != RequestType::Send) receiveMailInfoList = std::move(received);
    OnUpDateMailInfoGameMenu();
    OnUpdateMailList();
}

void MailModel::RequestOpenMail(const MailInfo& mail, Result onOpenMailResult)
{
    if (!NetworkManager::ExistSender()) return;
    // If the player opens an unread mail again, the earlier request got no reply.
    std::erase_if(openings, [&mail](const auto& one) { return one.asked == mail.Id; });
    NoteRequest(openings, mail.Id);
    onOpen = std::move(onOpenMailResult);
    Sender().Send(C2A_request_mail_open{.mailids = {mail.Id}});
}
void MailModel::OnOpened(const A2C_response_mail_open& reply)
{
    // The entry is removed whatever the result, or the next reply would mark the wrong mail as
    // read.
    const bool isGood = reply.result == enum_result_state::success;
    std::vector<std::uint64_t> opened; // the mail of the oldest request, since replies come in order
    if (!openings.empty()) {
        opened = {openings.front().asked};
        openings.pop_front();
    }
    if (isGood) {
        ForEach(receiveMailInfoList, opened, [](MailInfo& mail) { mail.IsRead = true; });
        OnUpDateMailInfoGameMenu();
    }
    Notify(onOpen, isGood);
    OnUpdateMailList();
}

void MailModel::RequestLockMail(const MailInfo& mail, bool lock, Result onSendLockResult)
{
    if (!NetworkManager::ExistSender()) return;
    // OnProtected takes the mails to change from here.
    lockingIds = {mail.Id};
    onLock = std::move(onSendLockResult);
    SendAndWait<A2C_response_mail_protection>(C2A_request_mail_protection{.protect = lock, .mailids = lockingIds});
}
// The new state comes from the reply, not from the request. Both lists are searched because sent
// mails can be locked too.
void MailModel::OnProtected(const A2C_response_mail_protection& reply)
{
    const bool isGood = reply.result == enum_result_state::success;
    const bool isLocked = reply.protect == enum_mail_protect_type::protect;
    if (isGood) {
        for (const MailList* mails : {&receiveMailInfoList, &sendMailInfoList})
            ForEach(*mails, lockingIds, [=](MailInfo& mail) { mail.IsLocked = isLocked; });
    }
    Notify(onLock, isGood);
    OnUpdateMailList();
}

// Checks the receivers first and the content second, and shows a message instead of sending if
// either is missing. An empty title is no obstacle: it gets a default text.
void MailModel::RequestSendMail(Result onSendResult, bool isReply)
{
    if (!NetworkManager::ExistSender()) return;
    // GetSendDialogMsg reads the receivers from the mail, so they must be copied before the
    // question is built.
    truckMailInfo.SendToList = selectedMailUserInfoList;
    if (selectedMailUserInfoList.empty()) return Tell("DIC_MAIL_TEXT_ADD_TO");
    if (truckMailInfo.Title.empty()) truckMailInfo.Title = TextOf("DIC_MAIL_TEXT_NO_TITLE");
    if (truckMailInfo.Content.empty()) return CommonDialogManager::Open_Ok(GetDefaultContentText());
    truckMailInfo.CheckTitleContentLength();
    // The request is a copy made before the question appears. Edits to truckMailInfo while the
    // dialog is open don't reach the mail that is sent.
    C2A_request_mail_send request{
        .title = truckMailInfo.Title, .text = truckMailInfo.Content, .parent_mailid = truckMailInfo.ParentId};
    for (const MailUserInfo& user : selectedMailUserInfoList) request.to_accountids.push_back(user.UserId);
    CommonDialogManager::Open_OkCancel(isReply ? TextOf("DIC_MAIL_TEXT_ASK_SEND") : truckMailInfo.GetSendDialogMsg(),
        WhileAlive(*this, [this, request, onSendResult = std::move(onSendResult)] {
            // Stored only on confirmation, so a cancelled dialog leaves the callback of an earlier
            // request in place.
            onSend = onSendResult;
            SendAndWait<A2C_response_mail_send>(request);
        }));
}
// The draft is cleared only on success; after a failure the player still has the text.
void MailModel::OnSent(const A2C_response_mail_send& reply)
{
    const bool isGood = reply.result == enum_result_state::success;
    Tell(isGood ? "DIC_MAIL_TEXT_SEND_RESULT_SUCESS" : "DIC_MAIL_TEXT_SEND_RESULT_FAILED");
    if (isGood) {
        truckMailInfo = {};
        sendMailInfoList.push_back(Shared<MailInfo>::Make(reply.newmail));
        // The new mail was appended at the end, and sorting moves it to its place with the newest
        // first. Mails with equal times keep their order.
        std::ranges::stable_sort(sendMailInfoList, std::greater(), [](const auto& mail) { return mail->DateTime; });
        OnUpdateMailList();
    }
    Notify(onSend, isGood);
}

void MailModel::RequestDeleteMail(const MailInfo& mail, Result onSendDeleteResult)
{
    AskToDelete(mail.IsSendMail ? "DIC_MAIL_TEXT_ASK_DELETE_SEND"
                : mail.IsRead   ? "DIC_MAIL_TEXT_ASK_DELETE_RECEIVE"
                                : "DIC_MAIL_TEXT_ASK_DELETE_RECEIVE_UNREAD",
        {mail.Id}, std::move(onSendDeleteResult));
}
void MailModel::RequestDeleteReadMailAll(Result onSendDeleteResult)
{
    AskToDelete(
        "DIC_MAIL_TEXT_ASK_DELETE_ALL_RECEIVE", Deletable(receiveMailInfoList, true), std::move(onSendDeleteResult));
}
void MailModel::RequestDeleteSendMailAll(Result onSendDeleteResult)
{
    AskToDelete("DIC_MAIL_TEXT_ASK_DELETE_ALL_SEND", Deletable(sendMailInfoList, false), std::move(onSendDeleteResult));
}
// The ids are fixed when the question is asked, so mails that arrive while the dialog is open
// aren't deleted with the others. deletingIds is set only on confirmation, because OnDeleted
// removes exactly those mails.
void MailModel::AskToDelete(std::string_view textKey, std::vector<std::uint64_t> ids, Result onSendDeleteResult)
{
    if (!NetworkManager::ExistSender()) return;
    Ask(textKey, WhileAlive(*this, [this, ids = std::move(ids), onSendDeleteResult = std::move(onSendDeleteResult)] {
        deletingIds = ids;
        onDelete = onSendDeleteResult;
        SendAndWait<A2C_response_mail_delete>(C2A_request_mail_delete{.mailids = ids});
    }));
}
// The lists change as soon as the reply arrives, but the callback waits until the player has
// closed the dialog with the outcome.
void MailModel::OnDeleted(const A2C_response_mail_delete& reply)
{
    const bool isGood = reply.result == enum_result_state::success;
    if (isGood) {
        for (MailList* mails : {&receiveMailInfoList, &sendMailInfoList}) RemoveFrom(*mails, deletingIds);
        OnUpDateMailInfoGameMenu();
    }
    CommonDialogManager::Open_Ok(
        StringTableHelper::Get(isGood ? "DIC_MAIL_TEXT_DELETE_RESULT_SUCESS" : "DIC_MAIL_TEXT_DELETE_RESULT_FAILED"),
        WhileAlive(*this, [this, isGood] { Notify(onDelete, isGood); }));
    OnUpdateMailList();
}

// The player's own account is left out. In a guild without other members the result is therefore
// empty and the player is told.
std::vector<MailUserInfo> MailModel::GetGuildMemberAsMailUserInfo() const
{
    std::vector<MailUserInfo> users;
    for (const auto& [id, member] : GuildModel::Get().GuildMemberInfoDict)
        if (id != UserInfoModel::Get().AccountId) users.emplace_back(*member);
    if (users.empty()) Tell("DIC_FIELD_PARTY_DIALOG_SEARCH_NOTH_IN_GUILD");
    return users;
}
std::vector<MailUserInfo> MailModel::GetGuildFriendAsMailUserInfo() const
{
    std::vector<MailUserInfo> users;
    for (const auto& [id, info] : FriendModel::Get().FriendInfoDict()) users.emplace_back(*info);
    if (users.empty()) Tell("DIC_FIELD_PARTY_DIALOG_SEARCH_NOTH_IN_FRIEND");
    return users;
}

std::string MailModel::GetDefaultTitleText()
{
    return TextOf("DIC_MAIL_TEXT_INPUT_TITLE_IN_CHARA", GameSettingsHelper::MailTitleCharaLimit.Value());
}
// Also serves RequestSendMail as the message for a mail without content.
std::string MailModel::GetDefaultContentText()
{
    return TextOf("DIC_MAIL_TEXT_INPUT_CONTENT_IN_CHARA", GameSettingsHelper::MailContentCharaLimit.Value());
}

} // namespace yondel
