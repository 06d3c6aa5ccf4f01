#pragma once
#include "social/friends/friend_info.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Asks for a confirmation before the player sends a friend request, or blocks or unblocks somebody.
class UIFriendRequestWindow final : public FieldWindow {
public:
    enum class Mode { FriendRequest, BlackListRegist, BlackListRemove };
    /// The name of the account's guild. None: unknown; empty: no guild.
    using GuildName = std::optional<std::string>;
    /// `from` is the window to return to.
    static void Ask(Mode mode, const FriendInfo& info, GuildName guildName = {}, std::optional<WindowIndex> from = {});
    void Setup(const FriendInfo& newInfo, const GuildName& guildName, Mode newMode);
    void OnClickConfirm();

private:
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, confirmationLabel{"confirmationLabel"}, nameLabel{"nameLabel"},
        guildNameLabel{"guildNameLabel"};
    Field<Ref<UIItemDataIcon>> playerIcon{"playerIcon"};
    Field<Ref<UILabel>> lastLoginLabel{"lastLoginLabel"};
    Field<Ref<UIInput>> commentInput{"commentInput"};
    Handlers<&UIFriendRequestWindow::OnClickConfirm> handlers;
    FriendInfo info;
    Mode mode = Mode::FriendRequest;
};

} // namespace yondel
