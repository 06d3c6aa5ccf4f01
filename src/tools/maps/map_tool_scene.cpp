/*
 * Prepares the scene in a fixed order once the game is set up, and then opens the map list.
 */
#include "tools/maps/map_tool_scene.h"

#include "boot/game_main_object.h"
#include "core/platform/graphics_config.h"
#include "menus/maps/warp/developer_lists.h"
#include "tools/maps/map_loading.h"
#include "ui/widgets.h"

namespace yondel {

Routine MapToolScene::Begin()
{
    co_await NextFrame();
    co_await Until(&GameMainObject::IsGlobalSetupFinished);
    // No wait follows, so a routine that waits for the managers finds the authored content already
    // in place when it continues.
    managers = std::make_shared<MapManagers>();
    UseAuthoredContent();
    // Shows distant parts of the map, too.
    GraphicsConfig::Instance().DistanceClip = GraphicsConfig::DistanceObjectClip::None;
    GraphicsConfig::Instance().Apply();
    if (mapList) mapList->OnSelectedMap = [this](Row<MapInfo> map) { OnSelectedMap(map); };
    OnClickFindMap();
}

void MapToolScene::OnClickFindMap()
{
    if (mapList) mapList->Open();
}

void MapToolScene::OnClickSearchMap()
{
    if (mapList && searchInput) mapList->SearchMapCode(searchInput->Value());
}

} // namespace yondel
