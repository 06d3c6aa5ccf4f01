#pragma once
#include "core/records.h"
#include "items/filters/inventory_filter_model.h"
#include "net/hearing.h"
#include "social/friends/friend_info.h"

#include "engine/event.h"

namespace yondel {

/// The player's friends, the requests that are open in both directions, and whom he has blocked. The area server tells
/// them at every entry; from then on its answers and notices change them.
class FriendModel final : public ListeningModel {
public:
    static FriendModel& Get() { return GetModel<FriendModel>("Friend"); }

    /// By account id.
    using FriendInfos = Records<std::uint32_t, FriendInfo>;
    const FriendInfos& FriendInfoDict() const { return friends; }
    const FriendInfos& FriendInfoRequestSendingDict() const { return sending; }
    const FriendInfos& FriendInfoRequestReceivingDict() const { return receiving; }
    const FriendInfos& FriendInfoBlacklistDict() const { return blacklist; }
    /// With the account as it stands now; not when all are told anew.
    Event<const FriendInfo&> OnUpdateFriendInfo;

    Shared<FriendInfo> GetFriend(std::uint32_t accountId) const { return friends.Find(accountId); }
    std::vector<std::uint32_t> GetFriendIdList() const;
    bool IsInBlackList(std::uint32_t accountId) const { return blacklist.Contains(accountId); }

    /// By which the player filters the characters of other players.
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

    /// Whether the account is in this list and in no other of friends and requests; with none, in no list.
    bool IsOnlyIn(const FriendInfos* list, std::uint32_t accountId) const;
    static void Put(FriendInfos& list, FriendInfo info);
    /// From one list to another, either of which may be none, and tells it.
    void Move(FriendInfos* from, FriendInfos* to, FriendInfo info);
    /// Which limit has refused something: that of the friends or that of the requests.
    void TellLimit(std::string_view friendsKey, std::string_view requestsKey) const;

    FriendInfos friends, sending, receiving, blacklist;
};

} // namespace yondel
