#include "tools/maps/map_loading.h"

#include "masterdata/database_asset.h"

#include "engine/log.h"

namespace yondel {

MapManagers::MapManagers()
{
    FieldManager::SetInstance(field);
    field.InitializeManager();
    BlockManager::SetInstance(blocks);
    blocks.InitializeManager();
}

MapManagers::~MapManagers()
{
    blocks.FinalizeManager();
    field.FinalizeManager();
}

RoutineOf<bool> MapManagers::Load(std::uint32_t mapCode)
{
    blocks.DestroyAllBlockData(true);
    co_await NextFrame();
    const Row<MapInfo> map = DatabaseAsset::GetInstance().GetMapInfo(mapCode);
    if (!map->fieldPaths.empty()) {
        const auto block = Shared<AreaBlockData>::Make();
        block->mapTableInfo = map;
        block->mapID = mapCode;
        co_await blocks.ReloadAreaBlockData(block);
        if (const SceneObject* root = blocks.FieldDataRoot(); root && root->transform.Count() > 0) co_return true;
    }
    Log(LogKind::Error, Format("map {0} has nothing to load", mapCode));
    co_return false;
}

} // namespace yondel
