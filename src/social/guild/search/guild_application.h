#pragma once
#include "protocol/social_forward.h"
#include "social/guild/guild_records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class GuildSummary;

/// The player's applications to guilds.
namespace GuildApplication {

/// Hides the button for members of any guild. Disables it while the player waits for this guild's decision, or if the
/// guild accepts only players whom it invites.
void ShowJoinButton(
    UIButton& button, const Ref<UILabel>& caption, const GuildInfo& guild, const GuildSettingInfo& setting);
/// Asks for a confirmation, and for a comment if the guild must approve, and sends the application. `onSent` isn't
/// called if the player cancels.
void Begin(const GuildInfo& guild, const GuildSettingInfo& setting, std::function<void()> onSent = {});
void Withdraw(std::uint32_t guildId);
/// Shows the result of the last application, since the reply doesn't name the guild.
void TellResult(const A2C_guild_aplly_result& reply);

} // namespace GuildApplication

/// Asks for the comment that is sent with an application.
class UIGuildApplyDialog final : public FieldWindow {
public:
    UIGuildApplyDialog(); // defined where its widgets' classes are complete
    using OnComment = std::function<void(const std::string&)>;
    void SetUp(const GuildInfo& guild, const GuildSettingInfo& setting, OnComment onComment);
    void OnClickSend();

private:
    Field<Ref<GuildSummary>> summary{"summary"};
    Field<Ref<UIInput>> commentInput{"commentInput"};
    Handlers<&UIGuildApplyDialog::OnClickSend> handlers;
    OnComment okCallback;
};

} // namespace yondel
