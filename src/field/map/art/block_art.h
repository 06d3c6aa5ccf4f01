#pragma once
#include "core/common.h"
#include "field/map/art/timed_start_object_info.h"

#include "engine/routine.h"

#include <map>

namespace yondel {

class DistanceClipController;
class PointLightManager;

/// The scenery of the current block, and of cached blocks that are hidden.
class BlockArt {
public:
    struct BlockObjectInfo {
        std::optional<int> cacheType;
        std::vector<std::string> dataPaths;
        Ref<SceneObject> root;
        std::vector<TimedStartObjectInfo> timerStartObjectList;
        Ref<PointLightManager> pointLightManager;
        Ref<DistanceClipController> distanceClipController;

        void Destroy();
        void Dormancy();
    };

    /// Null while there is no scenery.
    std::shared_ptr<BlockObjectInfo> ActiveBlockObjectInfo;
    /// At most one block for each cache type. It only keeps the assets in memory: each load builds new objects.
    std::map<int, std::shared_ptr<BlockObjectInfo>> BlockObjectInfoCache;
    /// Set when the player has fallen out of the map; reset by the next load.
    bool ForceReloadData = false;

    SceneObject* FieldDataRoot() const;
    DistanceClipController* DistanceClipCtrl() const;

    /// Replaces the current scenery by that of these art lists.
    Routine BlockArtDataReload(
        std::string rootObjectName, std::vector<std::string> dataPaths, std::optional<int> cacheType);
    /// Removes the current scenery. It is cached if the player's settings allow that and the next block has another
    /// cache type.
    void DestroyBlockArtData(std::optional<int> nextBlockCacheType);
    void ClearBlockObjectInfoCache();
    /// Makes an object that loops an environmental sound.
    static SceneObject& CreateBlockSeObject(int code);

protected:
    void UpdateTimerStartObjectList();

private:
    bool DestroySleeping(int cacheType);
};

} // namespace yondel
