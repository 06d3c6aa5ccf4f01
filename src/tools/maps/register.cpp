/*
 * Makes the map tools' components known to the engine and adds the shader with which edited
 * objects are drawn on top of the map.
 */
#include "tools/maps/register.h"

#include "core/platform/developer_build.h"
#include "menus/maps/warp/developer_lists.h"
#include "social/guild/missions/ui_guild_mission_select.h"
#include "tools/maps/authoring_components.h"
#include "tools/maps/authoring_scenes.h"
#include "tools/maps/block_events/block_data_checker.h"
#include "tools/maps/block_events/block_editor.h"
#include "tools/maps/block_events/block_event_edit_scene.h"
#include "tools/maps/block_events/block_event_generator.h"
#include "tools/maps/heights/field_height_scanner.h"
#include "tools/maps/way_points/way_point_connector.h"
#include "tools/maps/way_points/way_point_edit_scene.h"
#include "ui/widgets.h"

#include "engine/graphics/shader.h"
#include "engine/world/renderer.h"

namespace yondel {

void RegisterMapTools()
{
    // The function is no template, so this branch must compile in every build, even where it is
    // dropped and nothing gets registered.
    if constexpr (isDeveloperBuild) {
        RegisterComponent<BlockEventData>();
        RegisterComponent<BlockEventGenerator>();
        RegisterComponent<_BlockEventEditScene>();
        RegisterComponent<BlockDataChecker>();
        RegisterComponent<BlockEditor>();
        RegisterComponent<FieldHeightScanner>();
        RegisterComponent<EditWayPoint>();
        RegisterComponent<EditWayLine>();
        RegisterComponent<_WayPointEditScene>();
        RegisterComponent<_WayPointConnector>();
        RegisterComponent<MayaCameraConverter>();
        RegisterComponent<SceneViewCameraController>();
        RegisterComponent<GizmosCubeArea>();
        RegisterComponent<CubeArea>();
        RegisterComponent<BuildNavMeshData>();
        RegisterComponent<_EventSceneEditScene>();
        RegisterComponent<_MissionBannerCheckScene>();
        RegisterComponent<_StartEnvironmentScene>();
        // Starts from a copy, so the sprite shader keeps its own depth test and queue. It must be
        // registered before this call, as the result of Find is used directly.
        Shader overlay = *Shader::Find(ShaderName::sprite);
        // The copy needs its own name before it is registered, because shaders are looked up by
        // name.
        overlay.name = "Editor/Overlay";
        overlay.passes[0].depthTest = false; // edited objects are visible through trees and walls
        overlay.queue = RenderQueue::overlay;
        // Moved in last, when all changes are made; `overlay` isn't used afterwards.
        Shader::Register(std::move(overlay));
    }
}

} // namespace yondel
