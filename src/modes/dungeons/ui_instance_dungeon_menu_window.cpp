#include "modes/dungeons/ui_instance_dungeon_menu_window.h"

#include "engine/log.h"

namespace yondel {

void UIInstanceDungeonMenuWindow::Setup(std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
