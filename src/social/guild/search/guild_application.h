#pragma once
#include "protocol/forward.h"
#include "social/guild/guild_records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class GuildSummary;

/// Asking a guild to take the player.
namespace GuildApplication {

/// Hidden for a member of any guild; disabled while he waits for this one, or when it takes only whom it invites.
void ShowJoinButton(
    UIButton& button, const Ref<UILabel>& caption, const GuildInfo& guild, const GuildSettingInfo& setting);
/// Asks the player, for a comment where the guild has to approve, and sends it. `onSent` is not called if he cancels.
void Begin(const GuildInfo& guild, const GuildSettingInfo& setting, std::function<void()> onSent = {});
void Withdraw(std::uint32_t guildId);
/// Of the last one: the answer doesn't say to which guild it was.
void TellResult(const A2C_guild_aplly_result& reply);

} // namespace GuildApplication

/// The comment that goes with an application.
class UIGuildApplyDialog final : public FieldWindow {
public:
    UIGuildApplyDialog(); // where the classes of its widgets are known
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
