/*
 * Fills one row of a player list from a FriendInfo and turns its button clicks into messages to
 * the server or into further dialogs and windows. SetUp keeps a copy of the account, and the click
 * handlers work from it. They don't redraw the row themselves; a changed relation shows when SetUp
 * runs again.
 */
#include "social/friends/ui_friend_cell.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "player/user_info_model.h"
#include "protocol/social.h"
#include "social/friends/ui_friend_request_window.h"
#include "social/guild/guild_model.h"
#include "social/guild/members/ui_guild_invite_dialog.h"
#include "social/player_text.h"
#include "social/profile/player_information.h"
#include "social/profile/ui_user_information.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

using Mode = UIFriendRequestWindow::Mode;

void UIFriendCell::SetUp(const FriendInfo& newInfo)
{
    info = newInfo;
    ShowPlayersName(friendNameLabel, info.AccountName);
    friendLastLoginLabel->SetText(info.LastLoginString());
    friendLeaderIcon->Show(info.LeaderCharacterData(), {.level = info.LeaderCharacterLevel});
    displayIdObject->SetActive(!info.DisplayID.empty());
    displayIdLabel->SetText(info.DisplayID);
    friendCommentLabel->object.SetActive(!info.RequestComment.empty());
    friendCommentLabel->SetText(PlayerText::Literal(info.RequestComment));

    using enum FriendInfo::FriendStatus;
    // At most one group of buttons shows: the status Requesteds leaves just
    // requestedsButtonContainer active. Setting each group also undoes what an earlier account
    // left in a reused cell.
    othersButtonContainer->SetActive(info.Status == None);
    friendsButtonContainer->SetActive(info.Status == Friends);
    requestedsButtonContainer->SetActive(info.Status == Requesteds);
    requestingsButtonContainer->SetActive(info.Status == Requestings);
    blacklistButtonContainer->SetActive(info.Status == BlackList);
    const GuildModel& guild = GuildModel::Get();
    // The guild test comes first, so CheckInviteOk is asked only when the player has a guild.
    guildInviteButton->SetEnabled(
        guild.IsBelongingGuild() &&
        guild.CheckInviteOk(UserInfoModel::Get().AccountId, info.AccountId, 0) == GuildModel::NotInviteType::none);
}

void UIFriendCell::OnClickDetail() { UIUserInformation::Show(info.AccountId); }

void UIFriendCell::OnClickRequest()
{
    // The window opens from the reply, which supplies the guild name. The lambda holds its own
    // copy of info, because the cell may show another account by then.
    PlayerInformation::Get().Request(info.AccountId, [info = info](const auto& player) {
        UIFriendRequestWindow::Ask(Mode::FriendRequest, info, player.guild_info.guild_name);
    });
}
void UIFriendCell::OnClickCancel()
{
    // The id is copied for the same reason: the answer to the dialog must concern the account that
    // was clicked.
    Ask("DIC_FRIEND_REQUEST_CANCEL", [id = info.AccountId] {
        SendAndWait<A2C_cancel_request_friend_result>(C2A_cancel_request_friend{.target_account_id = id});
    });
}
void UIFriendCell::OnClickApprove() { Respond(enum_request_friend_response::approve); }
void UIFriendCell::OnClickDeny() { Respond(enum_request_friend_response::deny); }
void UIFriendCell::Respond(std::uint32_t response) const
{
    SendAndWait<A2C_response_request_friend_result>(
        C2A_response_request_friend{.target_account_id = info.AccountId, .response = response});
}
void UIFriendCell::OnClickRemove()
{
    Ask("DIC_FRIEND_REMOVE_CONFIRM",
        [id = info.AccountId] { SendAndWait<A2C_remove_friend_result>(C2A_remove_friend{.target_account_id = id}); });
}
// Passes no guild name, so the window leaves that label empty instead of saying that the account
// has no guild.
void UIFriendCell::OnClickBlacklistAdd() { UIFriendRequestWindow::Ask(Mode::BlackListRegist, info); }
void UIFriendCell::OnClickBlacklistRemove() { UIFriendRequestWindow::Ask(Mode::BlackListRemove, info); }

void UIFriendCell::OnClickGuildInvite()
{
    if (!GuildModel::Get().IsBelongingGuild()) return;
    PlayerInformation::Get().Request(info.AccountId, [](const target_field_player_information_struct& player) {
        // A guild_id of 0 means no guild. The reply decides here, not the state of the row.
        if (player.guild_info.guild_id != 0)
            Tell("DIC_GUILD_DIALOG_JOINED");
        else
            UIGuildInviteDialog::Ask(player);
    });
}

} // namespace yondel
