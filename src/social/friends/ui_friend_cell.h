/*
 * Shows one account as a list row and offers the buttons that fit the player's relation to it.
 * SetUp must come before any click, since the handlers take the account from info. Approval and
 * denial of a friend request share Respond.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "social/friends/friend_info.h"
#include "ui/forward.h"

namespace yondel {

/// An account in a list of players, with buttons for what the player can do.
class UIFriendCell : public YondelBehaviour {
public:
    void SetUp(const FriendInfo& newInfo);
    void OnClickDetail();
    void OnClickRequest();
    void OnClickCancel();
    void OnClickApprove();
    void OnClickDeny();
    void OnClickRemove();
    void OnClickBlacklistAdd();
    void OnClickBlacklistRemove();
    void OnClickGuildInvite();

private:
    // The response is a value of enum_request_friend_response; both answers send the same message
    // and differ only in it.
    void Respond(std::uint32_t response) const;

    Field<Ref<UILabel>> friendNameLabel{"friendNameLabel"};
    Field<Ref<UIItemDataIcon>> friendLeaderIcon{"friendLeaderIcon"};
    Field<Ref<UILabel>> friendLastLoginLabel{"friendLastLoginLabel"}, displayIdLabel{"displayIdLabel"};
    Field<Ref<SceneObject>> displayIdObject{"displayIdObject"};
    Field<Ref<UILabel>> friendCommentLabel{"friendCommentLabel"};
    // The buttons for each status.
    Field<Ref<SceneObject>> othersButtonContainer{"othersButtonContainer"},
        friendsButtonContainer{"friendsButtonContainer"}, requestedsButtonContainer{"requestedsButtonContainer"},
        requestingsButtonContainer{"requestingsButtonContainer"}, blacklistButtonContainer{"blacklistButtonContainer"};
    Field<Ref<UIButton>> guildInviteButton{"guildInviteButton"};
    // Lists the OnClick methods; one added to the class belongs here too.
    Handlers<&UIFriendCell::OnClickDetail, &UIFriendCell::OnClickRequest, &UIFriendCell::OnClickCancel,
        &UIFriendCell::OnClickApprove, &UIFriendCell::OnClickDeny, &UIFriendCell::OnClickRemove,
        &UIFriendCell::OnClickBlacklistAdd, &UIFriendCell::OnClickBlacklistRemove, &UIFriendCell::OnClickGuildInvite>
        handlers;
    // The account of the last SetUp, held as a copy, so it stays as it was until SetUp runs again.
    FriendInfo info;
};

} // namespace yondel
