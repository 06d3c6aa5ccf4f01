/*
 * Pairs the component classes of the map menus with the window index that each group belongs to.
 * Every pairing is a single RegisterFor call, made when RegisterMaps runs. Cells and markers stand
 * in the same call as the list or map that works with them, so a new kind of marker belongs in the
 * call of its map.
 */
#include "menus/maps/register.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "menus/maps/expand/ui_enigma_boss_panel.h"
#include "menus/maps/expand/ui_event_map_pages.h"
#include "menus/maps/expand/ui_expand_map.h"
#include "menus/maps/expand/ui_map_fog_panel.h"
#include "menus/maps/expand/ui_map_scroll_view.h"
#include "menus/maps/expand/ui_warp_point_info.h"
#include "menus/maps/field/ui_field_map.h"
#include "menus/maps/field/ui_mini_map.h"
#include "menus/maps/gps/ui_gps_hint_window.h"
#include "menus/maps/gps/ui_gps_list_menu.h"
#include "menus/maps/gps/ui_gps_window.h"
#include "menus/maps/travel/ui_area_map.h"
#include "menus/maps/travel/ui_event_map.h"
#include "menus/maps/travel/ui_world_map.h"
#include "menus/maps/warp/developer_lists.h"
#include "menus/maps/warp/ui_event_warp_window.h"
#include "menus/maps/warp/ui_favorite_warp_button.h"
#include "menus/maps/warp/ui_favorite_warp_point_list_window.h"
#include "menus/maps/warp/ui_warp_scene_change_window.h"
#include "modes/dungeons/ui_elite_dungeon_map.h"
#include "resources/resources_manager.h"
#include "story/chapters/ui_field_map_story_start_icon.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterMaps()
{
    // The maps that can be switched between share this one index, together with their markers.
    // UIWorldMap creates region markers while it runs and needs UIWorldMapRegion on them, so that
    // class must be in the list as well as the map. UIEventMapWarpPoint is named beside its base
    // UIWarpPoint, because the event map looks for the derived class and the area map for the
    // base.
    RegisterFor<UIExpandMap, UIMapScrollView, UIMapFogPanel, UIWarpPointInfo, UIEnigmaBossPanel, UIEventMapPages,
        UIEventMapPage, UIEventMapPageCell, UIMiniMap, UIFieldMap, UIFieldMapStoryStartIcon, UIAreaMap, UIWarpPoint,
        UIWorldMap, UIWorldMapRegion, UIEventMap, UIEventMapWarpPoint, UIEliteDungeonMap, UIEliteDungeonWarpPoint>(
        WindowIndex::ExpandMap);
    RegisterFor<UIMapFogRewardWindow>(WindowIndex::MapFogRewardWindow);

    RegisterFor<UIYondelWarpWindow, UIFavoriteWarpButton>(WindowIndex::YondelWarpWindow);
    RegisterFor<UIEventWarpWindow>(WindowIndex::EventWarpWindow);
    RegisterFor<UIWarpSceneChangeWindow>(WindowIndex::WarpSceneChangeWindow);
    RegisterFor<UIFavoriteWarpPointListWindow, UIFavoriteWarpPointItemCell>(WindowIndex::FavoriteWarpPointListWindow);
    RegisterFor<UIWarpSelectWindow, UIWarpSelectCell, UIFindWayMapList, UIFindWayMapButton>(WindowIndex::WarpSelect);

    RegisterFor<UIGpsListMenu, UIGpsListCell>(WindowIndex::GpsListMenu);
    // The detail info has an index apart from the list menu, and its base class is named along
    // with the derived one.
    RegisterFor<UIGpsDetailInfoBase, UIGpsDetailInfo>(WindowIndex::GpsDetailInfoBase);
    RegisterFor<UIGpsWindow>(WindowIndex::GpsWindow);
    RegisterFor<UIGpsHintWindow, UIGpsHintCell>(WindowIndex::GpsHintWindow);
    RegisterFor<UIGpsHintInfoWindow>(WindowIndex::GpsHintInfoWindow);
}

} // namespace yondel
