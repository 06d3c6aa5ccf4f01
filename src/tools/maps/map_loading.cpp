/*
 * Lets tools load and show maps outside of the normal game. MapManagers installs its own field and
 * block managers as the shared instances, and its Load swaps the map inside them; its destructor
 * finalizes them and restores the game's offline mode. The content must be served from the
 * authored folder before a map is loaded, since Load looks up the map in the master data.
 */
#include "tools/maps/map_loading.h"

#include "core/platform/deployment.h"
#include "masterdata/database_asset.h"
#include "net/game_date_time_manager.h"
#include "resources/resource_store.h"

#include "engine/log.h"
#include "engine/physics/physics.h"
#include "engine/world/light.h"
#include "engine/world/renderer.h"

namespace yondel {

std::filesystem::path AuthoredContent()
{
    const std::string folder = Deployment::Get("authoredContent");
    return folder.empty() ? "content" : folder;
}

void UseAuthoredContent()
{
    ResourceStore::Instance().ServeAuthored(AuthoredContent());
    if (!DatabaseAsset::Initialized()) DatabaseAsset::GetInstance().DeserializeDevTextAsset();
}

void ShowRays(const SceneObject& map, bool isShown)
{
    const auto isRay = [](const Component& part) { return part.object.name.find("ray") != std::string::npos; };
    const auto material = ResourceStore::Instance().LoadResource<Material>("Editor/WayPoint/Materials/Ray.mat");
    // Gives each ray collider a renderer with its own mesh the first time; parts that have one are
    // skipped, so repeated calls add nothing.
    for (const MeshCollider* part : map.Below<MeshCollider>()) {
        if (!isRay(*part) || part->object.Get<MeshRenderer>()) continue;
        auto& shown = part->object.Add<MeshRenderer>();
        shown.mesh = part->mesh;
        shown.SetShared({material});
    }
    // Runs after the loop above, so it also reaches the renderers just added, and hides them if
    // `isShown` is false.
    for (MeshRenderer* part : map.Below<MeshRenderer>())
        if (isRay(*part)) part->SetEnabled(isShown);
}

MapManagers::MapManagers()
{
    // Keeps the old mode for the destructor. The application may be missing, and then there is
    // nothing to restore.
    if (application) modeBefore = std::exchange(application->OfflineInit, GameMainObject::OfflineInitMode::AreaBlock);
    // Without the server's time and weather, show a clear noon.
    if (const auto& calendar = GameDateTimeManager::GetInstance(); calendar && !calendar->HasInitialized()) {
        calendar->Set(12, 0);
        RenderSettings::Current().ambient = {0.65f, 0.65f, 0.65f};
    }
    FieldManager::SetInstance(field);
    field.InitializeManager();
    BlockManager::SetInstance(blocks);
    blocks.InitializeManager();
}

MapManagers::~MapManagers()
{
    // Finalizes in the reverse order of the constructor.
    blocks.FinalizeManager();
    field.FinalizeManager();
    if (application) application->OfflineInit = modeBefore;
}

RoutineOf<bool> MapManagers::Load(std::uint32_t mapCode)
{
    // The present map goes first, so it is gone even if the new one can't be loaded.
    blocks.DestroyAllBlockData(true);
    co_await NextFrame();
    const Row<MapInfo> map = DatabaseAsset::GetInstance().GetMapInfo(mapCode);
    if (!map->fieldPaths.empty()) {
        const auto block = Shared<AreaBlockData>::Make();
        block->mapTableInfo = map;
        block->mapID = mapCode;
        co_await blocks.ReloadAreaBlockData(block);
        // The reload itself reports no result; success means that at least one object now hangs
        // below the field's root.
        if (const SceneObject* root = blocks.FieldDataRoot(); root && root->transform.Count() > 0) co_return true;
    }
    Log(LogKind::Error, Format("map {0} has nothing to load", mapCode));
    co_return false;
}

} // namespace yondel
