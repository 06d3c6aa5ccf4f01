#include "tools/maps/register.h"

#include "core/platform/developer_build.h"
#include "menus/maps/warp/developer_lists.h"
#include "tools/maps/block_event_data.h"
#include "tools/maps/field_height_scanner.h"
#include "tools/maps/way_point_connector.h"
#include "tools/maps/way_point_edit_scene.h"
#include "ui/widgets.h"

#include "engine/world/renderer.h"

namespace yondel {

void RegisterMapTools()
{
    if constexpr (isDeveloperBuild) {
        RegisterComponent<BlockEventData>();
        RegisterComponent<FieldHeightScanner>();
        RegisterComponent<EditWayPoint>();
        RegisterComponent<EditWayLine>();
        RegisterComponent<_WayPointEditScene>();
        RegisterComponent<_WayPointConnector>();
    }
}

} // namespace yondel
