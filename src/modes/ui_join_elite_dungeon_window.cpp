/*
 * Setup takes its three arguments and only invokes NOT_BUILT_YET.
 */
#include "modes/ui_join_elite_dungeon_window.h"

#include "engine/log.h"

namespace yondel {

void UIJoinEliteDungeonWindow::Setup(Row<EliteDungeonData>, bool, std::function<void(std::uint32_t)>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
