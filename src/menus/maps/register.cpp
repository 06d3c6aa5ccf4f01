#include "menus/maps/register.h"

#include "menus/maps/warp/developer_lists.h"
#include "menus/maps/warp/ui_event_warp_window.h"
#include "menus/maps/warp/ui_favorite_warp_button.h"
#include "menus/maps/warp/ui_favorite_warp_point_list_window.h"
#include "menus/maps/warp/ui_warp_scene_change_window.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterMaps()
{
    RegisterFor<UIYondelWarpWindow, UIFavoriteWarpButton>(WindowIndex::YondelWarpWindow);
    RegisterFor<UIEventWarpWindow>(WindowIndex::EventWarpWindow);
    RegisterFor<UIWarpSceneChangeWindow>(WindowIndex::WarpSceneChangeWindow);
    RegisterFor<UIFavoriteWarpPointListWindow, UIFavoriteWarpPointItemCell>(WindowIndex::FavoriteWarpPointListWindow);
    RegisterFor<UIWarpSelectWindow, UIWarpSelectCell, UIFindWayMapList, UIFindWayMapButton>(WindowIndex::WarpSelect);
}

} // namespace yondel
