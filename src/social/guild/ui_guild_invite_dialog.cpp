/*
 * Defines Ask, which leaves both the player and the origin window unread.
 */
#include "social/guild/ui_guild_invite_dialog.h"

#include "engine/log.h"

namespace yondel {

void UIGuildInviteDialog::Ask(const protocol::target_field_player_information_struct&, std::optional<WindowIndex>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
