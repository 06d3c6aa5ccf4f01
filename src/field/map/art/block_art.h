#pragma once
#include "core/common.h"
#include "field/map/art/timed_start_object_info.h"

#include "engine/routine.h"

#include <map>

namespace yondel {

class DistanceClipController;
class PointLightManager;

/// The scenery of the block that is shown, and of those that sleep.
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

    /// None before the first load.
    std::shared_ptr<BlockObjectInfo> ActiveBlockObjectInfo;
    /// One for each cache type at most. It is only held in memory, so that its assets are: each load builds anew.
    std::map<int, std::shared_ptr<BlockObjectInfo>> BlockObjectInfoCache;
    /// Until the next load.
    bool ForceReloadData = false;

    SceneObject* FieldDataRoot() const;
    DistanceClipController* DistanceClipCtrl() const;

    /// Builds what these art lists name, in place of what is shown.
    Routine BlockArtDataReload(
        std::string rootObjectName, std::vector<std::string> dataPaths, std::optional<int> cacheType);
    /// Puts the art to sleep when the player allows that and the next is of another cache type.
    void DestroyBlockArtData(std::optional<int> nextBlockCacheType);
    void ClearBlockObjectInfoCache();
    /// A sound of the surroundings that never ends.
    static SceneObject& CreateBlockSeObject(int code);

protected:
    void UpdateTimerStartObjectList();

private:
    bool DestroySleeping(int cacheType);
};

} // namespace yondel
