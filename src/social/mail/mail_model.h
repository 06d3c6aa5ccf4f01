#pragma once
#include "core/shared.h"
#include "net/hearing.h"
#include "protocol/social_forward.h"
#include "protocol/structs_forward.h"

#include "engine/date_time.h"
#include "engine/event.h"

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace yondel {

struct FriendInfo;
struct GuildMemberInfo;

/// The sender or a receiver of a mail.
struct MailUserInfo {
    MailUserInfo() = default;
    MailUserInfo(std::uint32_t id, std::string name, std::string displayId)
        : UserName(std::move(name)), UserId(id), DisplayId(std::move(displayId))
    {
    }
    explicit MailUserInfo(const mail_user_struct& user);
    explicit MailUserInfo(const GuildMemberInfo& member);
    explicit MailUserInfo(const FriendInfo& info);

    std::string UserName;
    std::uint32_t UserId = 0; // 0: the game's operator
    std::string DisplayId;
    /// Empty unless the person is a guild member or a friend.
    std::string GetLastLoginTime() const;
};

struct MailInfo {
    MailInfo() = default;
    explicit MailInfo(const mail_struct& mail);

    std::uint64_t Id = 0, ParentId = 0; // ParentId: the mail to which this one replies
    std::vector<MailUserInfo> SendToList;
    MailUserInfo FromInfo;
    engine::DateTime DateTime;
    bool IsSendMail = false; // the player wrote it
    bool IsLocked = false;   // a locked mail can't be deleted
    bool IsRead = false, IsReplyable = true;
    std::string Title, Content;

    bool IsOffical() const { return FromInfo.UserId == 0; }
    bool IsReplyed() const { return ParentId != 0; }
    /// The receiver's name, or a text that says that there are several.
    std::string GetSendToString() const;
    std::string GetSendDialogMsg() const;
    /// Shortens the title if it exceeds the server's limit, otherwise the content. False if one of them was too long.
    bool CheckTitleContentLength();
};
using MailList = std::vector<Shared<MailInfo>>;

/// The player's received and sent mails, and the mail being written. The area server stores the mails.
class MailModel final : public ListeningModel {
public:
    static MailModel& Get() { return GetModel<MailModel>("MailModel"); }

    enum class RequestType : std::uint32_t { Received, Send, All };
    /// The list on display, which RequestUpdateList requests again.
    std::optional<RequestType> listingType;
    const MailList& GetMailReceiveList() const { return receiveMailInfoList; }
    const MailList& GetMailSendList() const { return sendMailInfoList; }
    int GetUnReadMailCount() const;
    int GetLockedMailCount() const;
    /// Raised when the list on display must be redrawn.
    Event<> OnUpdateMailList;
    /// Raised when the number of unread mails may have changed.
    Event<> OnUpDateMailInfoGameMenu;

    /// Called once after the reply, with whether the request has succeeded.
    using Result = std::function<void(bool)>;
    void RequestUpdateList(RequestType requestType, std::uint32_t start, std::uint32_t end);
    void RequestUpdateList();
    void RequestOpenMail(const MailInfo& mail, Result onOpenMailResult = {});
    void RequestLockMail(const MailInfo& mail, bool lock, Result onSendLockResult);
    // These requests are sent only after the player has confirmed them.
    void RequestSendMail(Result onSendResult, bool isReply = false);
    void RequestDeleteMail(const MailInfo& mail, Result onSendDeleteResult);
    void RequestDeleteReadMailAll(Result onSendDeleteResult = {});
    void RequestDeleteSendMailAll(Result onSendDeleteResult = {});
    /// Drops the callbacks of all open requests.
    void ForgetResults() { onOpen = onLock = onSend = onDelete = {}; }

    /// The mail being written, and its receivers.
    MailInfo truckMailInfo;
    std::vector<MailUserInfo> selectedMailUserInfoList;
    // Both methods return possible receivers. If there are none, they also tell the player.
    std::vector<MailUserInfo> GetGuildMemberAsMailUserInfo() const;
    std::vector<MailUserInfo> GetGuildFriendAsMailUserInfo() const;
    static std::string GetDefaultTitleText();
    static std::string GetDefaultContentText();

private:
    void Listen() override;
    void OnList(const A2C_response_mail_get_list& reply);
    void OnOpened(const A2C_response_mail_open& reply);
    void OnSent(const A2C_response_mail_send& reply);
    void OnProtected(const A2C_response_mail_protection& reply);
    void OnDeleted(const A2C_response_mail_delete& reply);
    void AskToDelete(std::string_view textKey, std::vector<std::uint64_t> ids, Result onSendDeleteResult);

    MailList sendMailInfoList, receiveMailInfoList;
    template <class T> struct Awaited {
        T asked;
        TimeSpan at;
    };
    // In the order in which the replies will arrive.
    std::deque<Awaited<RequestType>> awaitedLists;
    std::deque<Awaited<std::uint64_t>> openings;        // the mails being opened
    std::vector<std::uint64_t> lockingIds, deletingIds; // the mails in open requests
    Result onOpen, onLock, onSend, onDelete;
};

} // namespace yondel
