#pragma once
#include "social/friends/friend_info.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Asks the player once more before he asks somebody for friendship, or blocks him, or lets him in again.
class UIFriendRequestWindow final : public FieldWindow {
public:
    enum class Mode { FriendRequest, BlackListRegist, BlackListRemove };
    /// The account's guild: none when nobody knows, no name when there is none.
    using GuildName = std::optional<std::string>;
    /// Opened from another window it leads back there.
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
