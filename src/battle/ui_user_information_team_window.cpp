/*
 * Takes its three arguments unnamed, so no part of the player reaches a window.
 */
#include "battle/ui_user_information_team_window.h"

#include "engine/log.h"

namespace yondel {

void UIUserInformationTeamWindow::Show(const protocol::target_field_player_information_struct&, bool, WindowIndex)
{
    NOT_BUILT_YET();
}

} // namespace yondel
