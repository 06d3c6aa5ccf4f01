/*
 * Defines the Setup methods of the room list and of two room windows; each consists of one
 * NOT_BUILT_YET() call.
 */
#include "modes/dungeons/room_windows.h"

#include "engine/log.h"

namespace yondel {

void UIInstanceDungeonRoomList::Setup(std::uint32_t) { NOT_BUILT_YET(); }
void UIInstanceDungeonRoomListWindow::Setup(std::uint32_t) { NOT_BUILT_YET(); }
void UIInstanceDungeonRoomCreateWindow::Setup(
    const InstanceDungeonData&, std::function<void(const std::string& roomName, const std::string& password)>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
