/*
 * Ties the window classes of the dungeon mode to their WindowIndex values. In each RegisterFor
 * call the window class comes first, and the list and cell components used with it follow.
 * RegisterDungeons makes these calls in one pass and keeps no state of its own.
 */
#include "modes/dungeons/register.h"

#include "characters/cells/character_cells.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/count_picker.h"
#include "menus/field_menu/member_list.h"
#include "modes/bosses/ui_daily_boss_character_cell.h"
#include "modes/dungeons/dungeon_result_manager.h"
#include "modes/dungeons/notifications.h"
#include "modes/dungeons/rooms/member_windows.h"
#include "modes/dungeons/rooms/room_list.h"
#include "modes/dungeons/rooms/ui_instance_dungeon_room_create_window.h"
#include "modes/dungeons/ui_elite_dungeon_map.h"
#include "modes/dungeons/ui_instance_dungeon_enemy_list_window.h"
#include "modes/dungeons/ui_instance_dungeon_menu_window.h"
#include "modes/dungeons/ui_instance_dungeon_result_window.h"
#include "modes/dungeons/ui_join_elite_dungeon_window.h"
#include "ui/widgets.h"

namespace yondel {

// The using enum declaration lets the bare names below stand for WindowIndex values; the classes
// are the ones that start with UI.
void RegisterDungeons()
{
    using enum WindowIndex;
    RegisterFor<UIInstanceDungeonMenuWindow, UIInstanceDungeonRoomList, UIInstanceDungeonRoomListCell>(
        InstanceDungeonMenuWindow);
    // The room list that this window holds is named in the menu window's call above, together with
    // its cell.
    RegisterFor<UIInstanceDungeonRoomListWindow>(InstanceDungeonRoomListWindow);
    RegisterFor<UIInstanceDungeonRoomCreateWindow>(InstanceDungeonRoomCreateWindow);
    RegisterFor<UIInstanceDungeonJoinRoomWindow, UIInstanceDungeonMembers, UIFieldMenuMemberListDetailCell>(
        InstanceDungeonJoinRoomWindow);
    RegisterFor<UIInstanceDungeonRoomDetailWindow>(InstanceDungeonRoomDetailWindow);
    RegisterFor<UIInstanceDungeonEnemyListWindow, UIInstanceDungeonEnemyListCell>(InstanceDungeonEnemyListWindow);
    RegisterFor<UIInstanceDungeonResultWindow, UIInstanceDungeonResultItemCell>(InstanceDungeonResultWindow);
    RegisterFor<UIInstanceDungeonNotificationWindow, UIInstanceDungeonNotification>(InstanceDungeonNotificationWindow);
    RegisterFor<UIJoinEliteDungeonWindow>(JoinEliteDungeonWindow);
    // Takes no WindowIndex, since it is registered as a component and not with a window.
    RegisterComponent<UIBonusDungeonDisableUI>();
}

} // namespace yondel
