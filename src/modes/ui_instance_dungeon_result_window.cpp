/*
 * Setup takes a map of counts and a string, and only invokes NOT_BUILT_YET.
 */
#include "modes/ui_instance_dungeon_result_window.h"

#include "engine/log.h"

namespace yondel {

void UIInstanceDungeonResultWindow::Setup(const std::map<std::uint64_t, std::uint32_t>&, const std::string&)
{
    NOT_BUILT_YET();
}

} // namespace yondel
