/*
 * Loads the navigation mesh for an id asynchronously and hands it to the navigation of the scene
 * that is current when loading ends.
 */
#include "field/map/nav_mesh_model.h"

#include "resources/resource_store.h"
#include "resources/resources_path.h"

#include "engine/world/navigation.h"

namespace yondel {

void NavMeshModel::ApplyNavMeshData(std::uint32_t id, std::function<void()> onLoadFinish)
{
    ResourceStore::Instance().LoadResourceAsync<NavMeshData>(ResourcesPath::GetNavMeshPath(id),
        WhileAlive(*this, [onLoadFinish = std::move(onLoadFinish)](const std::shared_ptr<NavMeshData>& data) {
            // Reports completion here too, so a caller waiting for onLoadFinish isn't held up.
            if (!data) return SafeInvoke(onLoadFinish);
            NavigationOf(Scene::Current()).UseLater(data, [onLoadFinish] { SafeInvoke(onLoadFinish); });
        }));
}

} // namespace yondel
