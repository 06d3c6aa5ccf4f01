#pragma once
#include "core/shared.h"
#include "net/hearing.h"
#include "protocol/forward.h"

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

/// Who wrote a mail, or gets it.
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
    std::uint32_t UserId = 0; // 0: the game's management
    std::string DisplayId;
    /// Of a member of the guild or a friend; empty for others.
    std::string GetLastLoginTime() const;
};

struct MailInfo {
    MailInfo() = default;
    explicit MailInfo(const mail_struct& mail);

    std::uint64_t Id = 0, ParentId = 0; // the parent is the mail that this one answers
    std::vector<MailUserInfo> SendToList;
    MailUserInfo FromInfo;
    engine::DateTime DateTime;
    bool IsSendMail = false; // the player wrote it
    bool IsLocked = false;   // it can't be deleted
    bool IsRead = false, IsReplyable = true;
    std::string Title, Content;

    bool IsOffical() const { return FromInfo.UserId == 0; }
    bool IsReplyed() const { return ParentId != 0; }
    /// One name, or that there are several.
    std::string GetSendToString() const;
    std::string GetSendDialogMsg() const;
    /// Cuts what is too long for the server; false when something was.
    bool CheckTitleContentLength();
};
using MailList = std::vector<Shared<MailInfo>>;

/// The player's mail: what he has got and sent, and what he is writing. The area server keeps it.
class MailModel final : public ListeningModel {
public:
    static MailModel& Get() { return GetModel<MailModel>("MailModel"); }

    enum class RequestType : std::uint32_t { Received, Send, All };
    /// The list that is shown, and asked for again.
    std::optional<RequestType> listingType;
    const MailList& GetMailReceiveList() const { return receiveMailInfoList; }
    const MailList& GetMailSendList() const { return sendMailInfoList; }
    int GetUnReadMailCount() const;
    int GetLockedMailCount() const;
    /// The view that is open draws its list again.
    Event<> OnUpdateMailList;
    /// The number of unread mails may be another.
    Event<> OnUpDateMailInfoGameMenu;

    /// Told once, whether it went well; not at all without a connection, or when the player changes his mind.
    using Result = std::function<void(bool)>;
    void RequestUpdateList(RequestType requestType, std::uint32_t start, std::uint32_t end);
    void RequestUpdateList();
    void RequestOpenMail(const MailInfo& mail, Result onOpenMailResult = {});
    void RequestLockMail(const MailInfo& mail, bool lock, Result onSendLockResult);
    // These ask the player first.
    void RequestSendMail(Result onSendResult, bool isReply = false);
    void RequestDeleteMail(const MailInfo& mail, Result onSendDeleteResult);
    void RequestDeleteReadMailAll(Result onSendDeleteResult = {});
    void RequestDeleteSendMailAll(Result onSendDeleteResult = {});
    /// Nobody wants to be told any more.
    void ForgetResults() { onOpen = onLock = onSend = onDelete = {}; }

    /// The mail that is being written, and to whom it goes.
    MailInfo truckMailInfo;
    std::vector<MailUserInfo> selectedMailUserInfoList;
    // Whom the player can write to; when there is nobody he is told.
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
    // In the order in which the answers will come.
    std::deque<Awaited<RequestType>> awaitedLists;
    std::deque<Awaited<std::uint64_t>> openings;        // of these mails
    std::vector<std::uint64_t> lockingIds, deletingIds; // of the requests under way
    Result onOpen, onLock, onSend, onDelete;
};

} // namespace yondel
