/*
 * Takes a player's application from the join button to the dialog with its result. Begin chooses a
 * plain confirmation or the comment dialog by the guild's settings, and both end in the same
 * callback, which sends the request and then tells the caller. The reply comes back separately
 * through TellResult, called by whichever window listens for it. Between the two, the kind of
 * application is kept in GuildModel::IsFreeApplication.
 */
#include "social/guild/search/guild_application.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "net/network_manager.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/guild/search/guild_summary.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void GuildApplication::ShowJoinButton(
    UIButton& button, const Ref<UILabel>& caption, const GuildInfo& guild, const GuildSettingInfo& setting)
{
    const GuildModel& model = GuildModel::Get();
    const bool isPending = model.OwnedGuildRequestInfoDict.Contains(guild.GuildId);
    const bool invitesOnly = setting.Permit == enum_guild_permit::invite;
    button.object.SetActive(!model.IsBelongingGuild());
    button.SetEnabled(!isPending && !invitesOnly);
    // The first match wins, so an application that is pending at an invite-only guild reads as
    // pending, not as invite-only.
    SetTextKey(caption, isPending                                   ? "DIC_GUILD_MENU_BUTTON_PENDING"
                        : invitesOnly                               ? "DIC_GUILD_CELL_INVITE"
                        : setting.Permit == enum_guild_permit::able ? "DIC_GUILD_CELL_APPLY"
                                                                    : "DIC_GUILD_CELL_FREE_APPLY");
}

void GuildApplication::Begin(const GuildInfo& guild, const GuildSettingInfo& setting, std::function<void()> onSent)
{
    // Holds copies, because the player answers long after Begin has returned and its references
    // may no longer be valid.
    const auto send = [id = guild.GuildId, isFree = setting.NeedsNoApproval(), onSent = std::move(onSent)](
                          const std::string& comment) {
        // Leaves before onSent too, so that the caller doesn't start to wait for a reply when no
        // request has gone out.
        if (!NetworkManager::ExistSender()) return;
        // TellResult chooses its texts by this value, so it must be set before the reply can
        // arrive.
        GuildModel::Get().IsFreeApplication = isFree;
        SendAndWait<A2C_guild_aplly_result>(C2A_request_guild_aplly{
            .guild_id = id, .comment = NgwordTableHelper::AnalysisNGWord(comment), .flag = enum_request_type::request});
        SafeInvoke(onSent);
    };
    if (setting.NeedsNoApproval())
        Ask("DIC_GUILD_DIALOG_SEND_FREE_APPLY_CONFIRM", [send] { send(""); });
    else
        WindowManager::CreateAndOpen<&UIGuildApplyDialog::SetUp>(guild, setting, send);
}

void GuildApplication::Withdraw(std::uint32_t guildId)
{
    // Uses the same message as an application and gets the same type of reply. Only the flag tells
    // them apart, which is why TellResult looks at it first.
    SendAndWait<A2C_guild_aplly_result>(
        C2A_request_guild_aplly{.guild_id = guildId, .flag = enum_request_type::cancel});
}

void GuildApplication::TellResult(const A2C_guild_aplly_result& reply)
{
    const bool isDone = reply.result == enum_result_state::success;
    if (reply.flag != enum_request_type::request)
        Tell(isDone ? "DIC_GUILD_DIALOG_CANCEL_APPLY_OK" : "DIC_GUILD_DIALOG_CANCEL_APPLY_NG");
    else if (reply.result == enum_result_state::error_guild_limit)
        Tell("DIC_GUILD_MEMBAR_FULL_NOT_JOIN");
    else if (GuildModel::Get().IsFreeApplication)
        Tell(isDone ? "DIC_GUILD_DIALOG_SEND_FREE_APPLY_OK" : "DIC_GUILD_DIALOG_SEND_FREE_APPLY_NG");
    else
        Tell(isDone ? "DIC_GUILD_DIALOG_SEND_APPLY_OK" : "DIC_GUILD_DIALOG_SEND_APPLY_NG");
}

UIGuildApplyDialog::UIGuildApplyDialog() = default;

void UIGuildApplyDialog::SetUp(const GuildInfo& guild, const GuildSettingInfo& setting, OnComment onComment)
{
    summary->Show(guild, setting);
    okCallback = std::move(onComment);
    commentInput->SetValue(TextOf("DIC_GUILD_INIT_APPLY_COMMENT"));
    if (WindowManager::IsActiveWindow(WindowIndex::UserInformation)) WindowManager::Close(WindowIndex::UserInformation);
}

void UIGuildApplyDialog::OnClickSend()
{
    // Empties okCallback before the call, so that a second tap on the button can't send the
    // application twice.
    SafeInvoke(std::exchange(okCallback, nullptr), commentInput->Value());
    Close();
}

} // namespace yondel
