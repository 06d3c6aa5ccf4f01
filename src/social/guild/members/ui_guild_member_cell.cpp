/*
 * Fills one row with a guild member, a candidate from a request record or the giver of a gift,
 * then shows the buttons that fit the cell type and the player's own rank. Filling it for a member
 * or candidate stores accountId, and for a candidate also requestInfo, and the click handlers work
 * from these. The requests sent here go out only after a confirmation, and the cell itself handles
 * no replies.
 */
#include "social/guild/members/ui_guild_member_cell.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/item_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/friends/friend_info.h"
#include "social/guild/guild_model.h"
#include "social/guild/guild_views.h"
#include "social/guild/members/guild_member_dialogs.h"
#include "social/guild/members/ui_guild_invite_dialog.h"
#include "social/profile/ui_user_information.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using UIUtility::SetActive;

// The request is captured by value, so a cell that is refilled while the question is open can't
// change whom the answer concerns.
template <class M> void AskAndSend(std::string_view question, M request)
{
    Ask(question, [request] { Sender().Send(request); });
}

} // namespace

void UIGuildMemberCell::SetUp(const Shared<GuildMemberInfo>& member, CellType type)
{
    ShowMember(member.get());
    ShowButtons(type);
}

void UIGuildMemberCell::SetUpGift(const GuildItemRequestHistoryInfo& gift)
{
    const auto giver = GuildModel::Get().GetGuildMember(gift.FromAccountId);
    ShowMember(giver.get());
    // A giver who isn't among the members gets the name and leader stored in the gift record; the
    // totals keep the dashes from ShowMember.
    if (!giver) {
        ShowPlayersName(nameLabel, gift.Name);
        GuildViews::ShowLeader(leaderIcon, LeaderDataOf(gift.LeaderCharacter), gift.LeaderCharacter.level);
    }
    ShowButtons({});
    const IYondelItemData item = ItemTableHelper::GetItemData(gift.ItemCode, true);
    giftIcon->Show(item, {.receiveCount = gift.Count});
    rarityStars->SetRarity(item.Rarity);
}

void UIGuildMemberCell::ShowMember(const GuildMemberInfo* member)
{
    memberInfoContainer->SetActive(true);
    outsiderInfoContainer->SetActive(false);
    SetActive(rankIcon, false);
    for (const auto* label : {&lastLoginLabel, &helpLabel, &duelLabel, &presentLabel, &contributeLabel})
        UIUtility::SetLabelText(*label, "-");
    // Null ends here with the dashes and the hidden rank icon in place; name and leader are then
    // up to the caller.
    if (!member) return;
    accountId = member->AccountId;
    ShowPlayersName(nameLabel, member->Name);
    GuildViews::ShowLeader(leaderIcon, member->LeaderCharacterData(), member->Level);
    GuildModel::SetRankIcon(member->AuthLevel, rankIcon, rankLabel);
    lastLoginLabel->SetText(member->LastLoginString());
    helpLabel->SetText(std::to_string(member->TotalHelpLabel));
    duelLabel->SetText(std::to_string(member->TotalGuildDuel));
    presentLabel->SetText(std::to_string(member->TotalPresent));
    contributeLabel->SetText(std::to_string(member->TotalContribute));
}

void UIGuildMemberCell::SetUp(const Shared<GuildRequestInfo>& candidate, CellType type)
{
    // OnClickInvite and OnClickInviteCnacel read requestInfo, so their buttons need a cell filled
    // by this overload.
    requestInfo = candidate;
    accountId = candidate->AccountId;
    memberInfoContainer->SetActive(false);
    outsiderInfoContainer->SetActive(true);
    SetActive(rankIcon, false);
    ShowPlayersName(nameLabel, candidate->AccountName);
    GuildViews::ShowLeader(leaderIcon, LeaderDataOf(candidate->LeaderCharacter), candidate->LeaderCharacter.level);
    lastLoginLabel->SetText(LastLoginText(candidate->AcceptDate, candidate->isLogin, false));
    // For an application or an invitation, the guild in the record is the player's own.
    const bool isInGuild = type != CellType::Apply && type != CellType::Invite && candidate->GuildId != 0;
    // With GuildId 7, a candidate of type InviteSearch is shown with GuildName, but one of type
    // Apply with the text for belonging to no guild.
    ShowPlayersName(guildLabel, isInGuild ? candidate->GuildName : TextOf("DIC_GUILD_MEMBER_CELL_NOT_BELONG_GUILD"));
    GuildViews::ShowComment(messageLabel, candidate->Comment);
    UIUtility::EnableButton(
        InviteButton, candidate->GuildId == 0 && !GuildModel::Get().CheckInviteRequestMember(accountId));
    ShowButtons(type);
}

// Without a type, as for a gift, each comparison with a type is false, so only giftContainer is
// shown. A null self hides the groups that depend on rank. For Apply, a maintainer sees
// detailButton and applyButtons, another member only detailButton.
void UIGuildMemberCell::ShowButtons(std::optional<CellType> type)
{
    const auto self = GuildModel::Get().SelfGuildMemberInfo();
    const bool isMaintainer = self && self->IsMaintainer();
    SetActive(detailButton, type.has_value());
    SetActive(giftContainer, !type);
    SetActive(maintenanceButtons, type == CellType::MemberMaintenance && isMaintainer);
    SetActive(masterChangeButtons, type == CellType::MasterChange && isMaintainer);
    SetActive(applyButtons, type == CellType::Apply && isMaintainer);
    SetActive(inviteButtons, type == CellType::Invite && self && self->IsAceHigher());
    SetActive(InviteButton, type == CellType::InviteSearch);
}

void UIGuildMemberCell::OnClickDetail() { UIUserInformation::GuildRequestTemporarily(accountId); }

void UIGuildMemberCell::OnClickExpulsion()
{
    // The member may have left since the cell was filled; then the click does nothing.
    if (const auto member = GuildModel::Get().GetGuildMember(accountId))
        WindowManager::CreateAndOpen<&UIGuildExpulsionConfirmDialog::SetUp>(member);
}

void UIGuildMemberCell::OnClickAuthLevelUpdate()
{
    const auto member = GuildModel::Get().GetGuildMember(accountId);
    if (!member) return;
    if (member->IsMaster()) return Tell("DIC_GUILD_DIALOG_MASTER_NOT_CHANGE_RANK");
    WindowManager::CreateAndOpen<&UIGuildAuthLevelUpdateDialog::SetUp>(member);
}

void UIGuildMemberCell::OnClickMasterChange()
{
    // The id is copied for the same reason as in AskAndSend.
    // UIGuildMemberWindow::OnMasterChangeStep finishes the change once the model has reported both
    // updates.
    Ask("DIC_GUILD_DIALOG_MASTER_CHANGE_CONFIRM", [id = accountId] {
        SendAndWait<A2C_guild_response_master_transfer>(C2A_guild_request_master_transfer{.account_id = id});
    });
}

void UIGuildMemberCell::OnClickInviteCnacel()
{
    AskAndSend("DIC_GUILD_DIALOG_CANCEL_INVITE_CONFIRM",
        C2A_request_guild_invite{
            .account_id = accountId, .name = requestInfo->AccountName, .flag = enum_request_type::cancel});
}

// Approval and denial send the same message and differ only in the flag, which
// UIGuildRequestWindow::OnApprovalResult reads from the reply to choose its text.
void UIGuildMemberCell::OnClickRequestApply()
{
    AskAndSend("DIC_GUILD_DIALOG_APPROVE_APPLY_CONFIRM",
        C2A_request_guild_approval{.account_id = accountId, .flag = enum_request_type::request});
}

void UIGuildMemberCell::OnClickRequestDeny()
{
    AskAndSend("DIC_GUILD_DIALOG_DENY_APPLY_CONFIRM",
        C2A_request_guild_approval{.account_id = accountId, .flag = enum_request_type::cancel});
}

void UIGuildMemberCell::OnClickInvite()
{
    using enum GuildModel::NotInviteType;
    // Checked again at the click, although SetUp has already enabled or disabled InviteButton,
    // because the state of the guild or the player may have changed since. Here none means that
    // nothing stands against the invitation.
    switch (GuildModel::Get().CheckInviteOk(UserInfoModel::Get().AccountId, accountId, requestInfo->GuildId)) {
    case none:
        return UIGuildInviteDialog::Ask(requestInfo);
    case member_full:
        return Tell("DIC_GUILD_DIALOG_MEMBAR_FULL");
    case invited:
        return Tell("DIC_GUILD_DIALOG_INVITED");
    case joined:
        return Tell("DIC_GUILD_DIALOG_JOINED");
    case etc:
        return Tell("DIC_ERROR_FIELD_PLAYER_NOT_FOUND");
    }
}

} // namespace yondel
