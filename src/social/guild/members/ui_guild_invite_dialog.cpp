/*
 * Lets the player send a guild invitation with a comment. Both forms of Ask end in the same place:
 * they open the window, note where the player came from and call SetUp, which shows the invited
 * player and a default comment. OnClickSend then sends the request and closes the dialog without
 * looking at the reply.
 */
#include "social/guild/members/ui_guild_invite_dialog.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "net/network_manager.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/guild/members/ui_guild_member_cell.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

UIGuildInviteDialog::UIGuildInviteDialog() = default;

void UIGuildInviteDialog::Ask(const Shared<GuildRequestInfo>& player, std::optional<WindowIndex> from)
{
    WindowManager::CreateAndOpen<UIGuildInviteDialog>([=](UIGuildInviteDialog& dialog) {
        // This must come before SetUp, which ends by closing the previous window.
        dialog.previousWindow = from;
        dialog.SetUp(player);
    });
}

void UIGuildInviteDialog::Ask(const target_field_player_information_struct& player, std::optional<WindowIndex> from)
{
    Ask(Shared<GuildRequestInfo>::Make(player), from);
}

void UIGuildInviteDialog::SetUp(const Shared<GuildRequestInfo>& player)
{
    memberInfo = player;
    uiGuildMemberCell->SetUp(player, UIGuildMemberCell::CellType::InviteConfirm);
    commentInput->SetValue(TextOf("DIC_GUILD_INIT_INVITE_COMMENT"));
    ClosePreviousWindow();
}

void UIGuildInviteDialog::OnClickSend()
{
    // If there is no sender the dialog stays open, so the typed comment isn't lost.
    if (!memberInfo || !NetworkManager::ExistSender()) return;
    SendAndWait<A2C_guild_invite_result>(C2A_request_guild_invite{.account_id = memberInfo->AccountId,
        .name = memberInfo->AccountName,
        .comment = NgwordTableHelper::AnalysisNGWord(commentInput->Value()),
        .flag = enum_request_type::request});
    OnClickClose();
}

} // namespace yondel
