/*
 * Makes the lobby's classes known to the window system. Each RegisterFor() call ties a window's
 * class, and the classes of the cells and views used with it, to one window index. Classes without
 * a window of their own are registered as components. The includes supply the definitions of the
 * classes named as template arguments.
 */
#include "yondel/lobby/register.h"

#include "items/icons/ui_item_data_icon.h"
#include "menus/options/option_widgets.h"
#include "modes/shared/reward_row.h"
#include "resources/resources_manager.h"
#include "ui/motion/running_numbers.h"
#include "ui/widgets.h"
#include "yondel/lobby/award_view.h"
#include "yondel/lobby/background_menu.h"
#include "yondel/lobby/badge_select_window.h"
#include "yondel/lobby/game_select_window.h"
#include "yondel/lobby/loadout/body_and_base_view.h"
#include "yondel/lobby/loadout/loadout_window.h"
#include "yondel/lobby/loadout/part_parameters.h"
#include "yondel/lobby/loadout/part_placement.h"
#include "yondel/lobby/loadout/parts_inventory_view.h"
#include "yondel/lobby/loadout/radar_chart.h"
#include "yondel/lobby/lobby_tutorial.h"
#include "yondel/lobby/player_badge.h"
#include "yondel/lobby/preset_list_window.h"
#include "yondel/lobby/rooms/matching_window.h"
#include "yondel/lobby/rooms/room_chat.h"
#include "yondel/lobby/rooms/room_create_window.h"
#include "yondel/lobby/rooms/room_search_window.h"
#include "yondel/lobby/rooms/room_window.h"
#include "yondel/lobby/yondel_battle_option_menu.h"
#include "yondel/lobby/yondel_battle_top_menu.h"

namespace yondel {

// A new lobby window needs an entry here under its own index, and a new cell or view class belongs
// in the entry of the window that uses it.
void RegisterYondelBattleLobby()
{
    using Index = WindowIndex;
    // The background is a window of its own, which others, such as the matching window, ask to
    // show and hide.
    RegisterFor<YondelBattleBackGroundMenu>(Index::YondelBattleBackGroundMenu);
    // The badge is listed here, although player cells in other windows hold badges as well.
    RegisterFor<YondelBattleTopMenu, YondelBattleRoomSearchWindow, UIYondelBattleRoomListCell,
        UIYondelBattlePlayerBadge, UIYondelBattleDifficultyIcon>(Index::YondelBattleTopMenu);
    RegisterFor<YondelBattleGameSelectWindow, YondelBattleGamePanel, UIYondelBattleGameCell,
        UIYondelBattleGameModeSelectCell>(Index::YondelBattleGameSelectWindow);
    RegisterFor<YondelBattleGameRewardWindow>(Index::YondelBattleGameRewardWindow);
    RegisterFor<YondelBattleRoomCreateWindow>(Index::YondelBattleRoomCreateWindow);
    // The room's entry also covers the chat and its message cells, which are part of the room
    // window.
    RegisterFor<YondelBattleRoomWindow, UIYondelBattleLobbyRoomGameInfo, UIYondelBattleLobbyRoomMemberCell,
        YondelBattleRoomChat, UIYondelBattleRoomMessage>(Index::YondelBattleRoomWindow);
    RegisterFor<YondelBattleMatchingWindow, UIYondelBattleMatchingPlayerCell>(Index::YondelBattleMatchingWindow);
    RegisterFor<YondelBattleOptionMenu>(Index::YondelBattleOptionMenu);
    RegisterFor<YondelBattleBadgeSelectWindow, UIYondelBattleBadgeSelectCell>(Index::YondelBattleBadgeSelectWindow);
    // The largest group: the slots, both inventories, the parameter views and the radar chart all
    // belong to the loadout window.
    RegisterFor<UIYondelBattleEquipLoadWindow, UIYondelBattleEquipLoadSlotCellSetting, UIYondelBattleLoadoutParameters,
        UIYondelBattleInventoryView, UIYondelBattleEqiupLoadInventoryCell, UIYondelBattleExtendInventoryView,
        UIYondelBattleEqiupLoadExtendInventoryCell, UIYondelBattlePartParameterView, UIYondelBattlePartParameter,
        UIYondelBattlePartCompatibilityDisplay, UIYondelBattlePartPlacement, UIYondelBattleTouchPoint,
        UIYondelBattleRadarChart>(Index::YondelBattleEquipLoadWindow);
    RegisterFor<UIYondelBattlePresetListWindow, UIYondelBattlePresetListCell>(Index::YondelBattlePresetListWindoww);
    // The tutorial has an index of its own, apart from the top menu that it explains.
    RegisterFor<UITutorialYondelBattleTopMenu>(Index::TutorialYondelBattleTopMenu);
    // The award view and its cells are registered without an index, so they aren't tied to one
    // window.
    RegisterComponent<UIYondelBattleAwardView>();
    RegisterComponent<UIYondelBattleAwardListCell>();
}

} // namespace yondel
