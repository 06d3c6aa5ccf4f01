#pragma once
#include "protocol/forward.h"
#include "resources/window_index.h"

#include <optional>

namespace yondel {

/// Invites a player into the guild.
class UIGuildInviteDialog {
public:
    /// Opened from another window it leads back there.
    static void Ask(
        const protocol::target_field_player_information_struct& player, std::optional<WindowIndex> from = {});
};

} // namespace yondel
