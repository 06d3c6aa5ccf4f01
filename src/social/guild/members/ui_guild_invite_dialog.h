#pragma once
#include "core/shared.h"
#include "protocol/structs_forward.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

struct GuildRequestInfo;
class UIGuildMemberSmallCell;

/// Invites a player into the guild.
class UIGuildInviteDialog final : public FieldWindow {
public:
    UIGuildInviteDialog(); // defined where its widgets' classes are complete
    /// `from` is the window to return to.
    static void Ask(const Shared<GuildRequestInfo>& player, std::optional<WindowIndex> from = {});
    static void Ask(
        const protocol::target_field_player_information_struct& player, std::optional<WindowIndex> from = {});
    void OnClickSend();

private:
    void SetUp(const Shared<GuildRequestInfo>& player);

    Field<Ref<UIGuildMemberSmallCell>> uiGuildMemberCell{"uiGuildMemberCell"};
    Field<Ref<UIInput>> commentInput{"commentInput"};
    Handlers<&UIGuildInviteDialog::OnClickSend> handlers;
    Shared<GuildRequestInfo> memberInfo;
};

} // namespace yondel
