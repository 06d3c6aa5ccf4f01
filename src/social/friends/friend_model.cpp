/*
 * Keeps the lists of friends, sent requests, received requests and blocked accounts in step with
 * the server. Messages with the whole own player rebuild all lists through UpdateFriends, while
 * replies and notices change single accounts. The handlers for requests and removals first ask
 * IsOnlyIn whether the account is where the message expects it, so a repeated message changes
 * nothing. They then use Move, which updates the lists before it informs the listeners. The
 * blacklist isn't part of IsOnlyIn and has its own check where it matters.
 */
#include "social/friends/friend_model.h"

#include "boot/common_dialog_template.h"
#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/messages.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "social/player_text.h"
#include "ui/dialog/notices.h"

namespace yondel {
namespace {

using FriendStatus = FriendInfo::FriendStatus;

} // namespace

void FriendModel::Listen()
{
    Hear<&FriendModel::OnRecvAreaInitialize, &FriendModel::OnRecvBlockChange, &FriendModel::OnRecvAreaUpdataPlayer,
        &FriendModel::OnRecvRequestFriendResult, &FriendModel::OnRecvNotifyRequestFriend,
        &FriendModel::OnRecvCancelRequestFriendResult, &FriendModel::OnRecvNotifyCancelRequestFriend,
        &FriendModel::OnRecvResponseRequestFriendResult, &FriendModel::OnRecvNotifyResponseRequestFriend,
        &FriendModel::OnRecvRemoveFriendResult, &FriendModel::OnRecvNotifyRemoveFriend,
        &FriendModel::OnRecvAddBlacklistResult, &FriendModel::OnRecvRemoveBlacklistResult,
        &FriendModel::OnRecvFieldPlayerInformation>();
}

std::vector<std::uint32_t> FriendModel::GetFriendIdList() const
{
    std::vector<std::uint32_t> ids;
    for (const auto& [id, info] : friends) ids.push_back(id);
    return ids;
}

void FriendModel::OnRecvAreaInitialize(const A2C_area_initialize& message) { UpdateFriends(message.self); }
void FriendModel::OnRecvBlockChange(const A2C_block_change& message) { UpdateFriends(message.self); }
void FriendModel::OnRecvAreaUpdataPlayer(const A2C_area_updata_player& message) { UpdateFriends(message.playerdata); }

void FriendModel::UpdateFriends(const field_self_playerinformation_struct& self)
{
    // The message holds the complete state, so entries it no longer names must go first.
    for (FriendInfos* list : {&friends, &sending, &receiving, &blacklist}) list->Clear();
    for (const auto& account : self.friendinfo.friends) {
        // The status picks the list. An account with the status of a received request, or with
        // none, is skipped here; received requests come from the separate list below, whose
        // structure also carries the comment.
        const FriendInfo info(account);
        if (info.Status == FriendStatus::BlackList) Put(blacklist, info);
        if (info.Status == FriendStatus::Friends) Put(friends, info);
        if (info.Status == FriendStatus::Requestings) Put(sending, info);
    }
    for (const auto& account : self.friendinfo.requests) Put(receiving, {account, FriendStatus::Requesteds});
}

bool FriendModel::IsOnlyIn(const FriendInfos* list, std::uint32_t accountId) const
{
    // Each list must contain the account exactly if it is the expected one. For &sending, an
    // account in both sending and friends fails at friends. A null list equals none of the three,
    // so all must lack the account.
    return std::ranges::all_of(std::array{&friends, &sending, &receiving},
        [&](const FriendInfos* other) { return other->Contains(accountId) == (other == list); });
}
void FriendModel::Put(FriendInfos& list, FriendInfo info)
{
    // The id is read before info is moved away, since the order in which the arguments of a call
    // are evaluated isn't fixed.
    const std::uint32_t accountId = info.AccountId;
    list.Put(accountId, Shared<FriendInfo>::Make(std::move(info)));
}
void FriendModel::Move(FriendInfos* from, FriendInfos* to, FriendInfo info)
{
    if (from) from->Remove(info.AccountId);
    // Put gets a copy, because info is still needed for the event. Listeners run last and so find
    // the lists already changed.
    if (to) Put(*to, info);
    OnUpdateFriendInfo(info);
}

void FriendModel::TellLimit(std::string_view friendsKey, std::string_view requestsKey) const
{
    // Sent requests count towards the limit like friends. With a limit of 4, two friends and one
    // sent request make 3, which selects friendsKey; one more request makes 4 and selects
    // requestsKey.
    const auto taken = static_cast<int>(friends.size() + sending.size());
    Tell(taken < GameSettingsHelper::FriendLimit ? friendsKey : requestsKey);
}

void FriendModel::OnRecvRequestFriendResult(const A2C_request_friend_result& reply)
{
    // This refusal has texts of its own and must be caught before the general branch for failures.
    if (reply.result == enum_result_state::error_friend_limited)
        return TellLimit("DIC_FRIEND_REQUEST_FRIEND_LIMIT", "DIC_FRIEND_REQUEST_SEND_LIMIT");
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    // A second reply for the same account ends here, without another dialog or event.
    if (!IsOnlyIn(nullptr, reply.from_account.account_id)) return;
    Move(nullptr, &sending, {reply.from_account, FriendStatus::Requestings});
    Tell("DIC_FRIEND_REQUEST_SENT");
}

void FriendModel::OnRecvNotifyRequestFriend(const A2C_notify_request_friend& notice)
{
    const auto& account = notice.from_account;
    // The blacklist is asked separately, since IsOnlyIn would let a blocked account pass.
    if (!IsInBlackList(account.account_id) && IsOnlyIn(nullptr, account.account_id))
        Move(nullptr, &receiving, {account, FriendStatus::Requesteds});
}

void FriendModel::OnRecvCancelRequestFriendResult(const A2C_cancel_request_friend_result& reply)
{
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    if (IsOnlyIn(&sending, reply.target_account.account_id))
        Move(&sending, nullptr, {reply.target_account, FriendStatus::None});
}
void FriendModel::OnRecvNotifyCancelRequestFriend(const A2C_notify_cancel_request_friend& notice)
{
    if (IsOnlyIn(&receiving, notice.from_account.account_id))
        Move(&receiving, nullptr, {notice.from_account, FriendStatus::None});
}

void FriendModel::OnRecvResponseRequestFriendResult(const A2C_response_request_friend_result& reply)
{
    const auto& account = reply.target_account;
    if (reply.result == enum_result_state::error_friend_limited)
        return TellLimit("DIC_FRIEND_REQUEST_ACCEPT_FRIEND_LIMIT", "DIC_FRIEND_REQUEST_ACCEPT_LIMIT");
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    if (!IsOnlyIn(&receiving, account.account_id)) return;
    if (reply.response == enum_request_friend_response::approve) {
        Move(&receiving, &friends, {account, FriendStatus::Friends});
        Tell("DIC_FRIEND_REQUEST_APPROVED", PlayerText::Literal(account.account_name));
    } else if (reply.response == enum_request_friend_response::deny) {
        Move(&receiving, nullptr, {account, FriendStatus::None});
    } else {
        // Any other response drops the request from the list without an event or a dialog, unlike
        // a denial, which raises the event.
        receiving.Remove(account.account_id);
    }
}
void FriendModel::OnRecvNotifyResponseRequestFriend(const A2C_notify_response_request_friend& notice)
{
    if (!IsOnlyIn(&sending, notice.from_account.account_id)) return;
    // Every response but approval ends the request, and listeners get the account with status
    // None.
    if (notice.response == enum_request_friend_response::approve)
        Move(&sending, &friends, {notice.from_account, FriendStatus::Friends});
    else
        Move(&sending, nullptr, {notice.from_account, FriendStatus::None});
}

void FriendModel::OnRecvRemoveFriendResult(const A2C_remove_friend_result& reply)
{
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    if (!IsOnlyIn(&friends, reply.target_account.account_id)) return;
    FriendInfo info(reply.target_account);
    // This structure brings a status from the server, which the constructor has taken over. It is
    // replaced so that listeners see an account without a relation.
    info.Status = FriendStatus::None;
    Move(&friends, nullptr, std::move(info));
}
void FriendModel::OnRecvNotifyRemoveFriend(const A2C_notify_remove_friend& notice)
{
    if (IsOnlyIn(&friends, notice.from_account.account_id))
        Move(&friends, nullptr, {notice.from_account, FriendStatus::None});
}

void FriendModel::OnRecvAddBlacklistResult(const A2C_add_blacklist_result& reply)
{
    const auto& account = reply.target_account_id;
    if (reply.result == enum_result_state::error_blacklist_limited) return Tell("DIC_FRIEND_REQUEST_BLACKLIST_LIMIT");
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    // For an account that is already blocked, only the list of friends is changed, and no event is
    // raised.
    if (IsInBlackList(account.account_id))
        friends.Remove(account.account_id);
    else
        Move(&friends, &blacklist, FriendInfo(account));
}
void FriendModel::OnRecvRemoveBlacklistResult(const A2C_remove_blacklist_result& reply)
{
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    if (!IsInBlackList(reply.target_account_id)) return;
    // The reply carries just an id, so the details come from the stored record. It is copied
    // before Move removes that record from the list.
    FriendInfo info = *blacklist.Find(reply.target_account_id);
    info.Status = FriendStatus::None;
    Move(&blacklist, nullptr, std::move(info));
}

/// Receives the replies to the requests of all windows, since a profile also has a newer last login for the lists.
void FriendModel::OnRecvFieldPlayerInformation(const A2C_response_field_player_information& reply)
{
    // GetFriend searches only the list of friends, so replies about other players end at the next
    // line.
    const Shared<FriendInfo> info = GetFriend(reply.target_info.player_info.account_id);
    if (reply.result == enum_result_state::error_player_not_found || !info) return;
    const last_login_struct& lastLogin = reply.target_info.last_login;
    // The stored record is changed in place, so its holders see the new date too. For a player who
    // is logged in, the current time stands in for the time of the login.
    info->LastLoginDate =
        lastLogin.logined ? GameTime::DateNow() : UnixTime::ConvertSeconds(static_cast<std::int32_t>(lastLogin.time));
    OnUpdateFriendInfo(*info);
}

} // namespace yondel
