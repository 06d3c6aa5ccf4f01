#pragma once
#include "core/records.h"
#include "items/filters/inventory_filter_model.h"
#include "net/hearing.h"
#include "protocol/field_forward.h"
#include "protocol/social_forward.h"
#include "social/friends/friend_info.h"

#include "engine/event.h"

namespace yondel {

/// The player's friends, the open requests in both directions, and the blocked accounts. The area server sends all of
/// them at every entry, and changes afterwards.
class FriendModel final : public ListeningModel {
public:
    static FriendModel& Get() { return GetModel<FriendModel>("Friend"); }

    /// Records of accounts by account id.
    using FriendInfos = Records<std::uint32_t, FriendInfo>;
    const FriendInfos& FriendInfoDict() const { return friends; }
    const FriendInfos& FriendInfoRequestSendingDict() const { return sending; }
    const FriendInfos& FriendInfoRequestReceivingDict() const { return receiving; }
    const FriendInfos& FriendInfoBlacklistDict() const { return blacklist; }
    /// Carries the changed account. Not raised when the server sends all lists again.
    Event<const FriendInfo&> OnUpdateFriendInfo;

    Shared<FriendInfo> GetFriend(std::uint32_t accountId) const { return friends.Find(accountId); }
    std::vector<std::uint32_t> GetFriendIdList() const;
    bool IsInBlackList(std::uint32_t accountId) const { return blacklist.Contains(accountId); }

    /// The player's filter for the characters of other players.
    InventoryFilterModel::CharacterFilter characterFilter;

    void TakeOwnPlayer(const field_self_playerinformation_struct& self) { UpdateFriends(self); }

private:
    void Listen() override;
    void OnRecvAreaInitialize(const A2C_area_initialize& message);
    void OnRecvBlockChange(const A2C_block_change& message);
    void OnRecvAreaUpdataPlayer(const A2C_area_updata_player& message);
    void UpdateFriends(const field_self_playerinformation_struct& self);
    void OnRecvRequestFriendResult(const A2C_request_friend_result& reply);
    void OnRecvNotifyRequestFriend(const A2C_notify_request_friend& notice);
    void OnRecvCancelRequestFriendResult(const A2C_cancel_request_friend_result& reply);
    void OnRecvNotifyCancelRequestFriend(const A2C_notify_cancel_request_friend& notice);
    void OnRecvResponseRequestFriendResult(const A2C_response_request_friend_result& reply);
    void OnRecvNotifyResponseRequestFriend(const A2C_notify_response_request_friend& notice);
    void OnRecvRemoveFriendResult(const A2C_remove_friend_result& reply);
    void OnRecvNotifyRemoveFriend(const A2C_notify_remove_friend& notice);
    void OnRecvAddBlacklistResult(const A2C_add_blacklist_result& reply);
    void OnRecvRemoveBlacklistResult(const A2C_remove_blacklist_result& reply);
    void OnRecvFieldPlayerInformation(const A2C_response_field_player_information& reply);

    /// Whether `list` is the only one of the lists of friends, sent requests and received requests that contains the
    /// account. For a null `list`: whether none of them does.
    bool IsOnlyIn(const FriendInfos* list, std::uint32_t accountId) const;
    static void Put(FriendInfos& list, FriendInfo info);
    /// Moves the account and raises OnUpdateFriendInfo. Either list may be null.
    void Move(FriendInfos* from, FriendInfos* to, FriendInfo info);
    /// Tells the player which limit caused a refusal: that of friends or that of requests.
    void TellLimit(std::string_view friendsKey, std::string_view requestsKey) const;

    FriendInfos friends, sending, receiving, blacklist;
};

} // namespace yondel
