/*
 * Holds the room window's single method, which takes no arguments.
 */
#include "modes/dungeons/ui_instance_dungeon_room_detail_window.h"

#include "engine/log.h"

namespace yondel {

void UIInstanceDungeonRoomDetailWindow::Setup() { NOT_BUILT_YET(); }

} // namespace yondel
