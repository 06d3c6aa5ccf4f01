#include "battle/formations/questions/ui_battle_select_team_window.h"

#include "engine/log.h"

namespace yondel {

void UIFieldPartyBattleJoinWindow::SetupPartyBattleJoinWindow(std::uint32_t, std::uint32_t, std::uint32_t)
{
    NOT_BUILT_YET();
}

} // namespace yondel
