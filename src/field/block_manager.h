#pragma once
#include "core/common.h"
#include "engine/routine.h"

#include <cstdint>
#include <string>

namespace engine {
class Collider;
class SceneObject;
} // namespace engine

namespace yondel {

/// A place in the block that does something to those who step into it.
struct BlockRectInfo {
    std::uint32_t eventID = 0;
    Ref<SceneObject> gameObj;
    Ref<Collider> collider;
    bool isActive = false;
};

/// The blocks of the area in which the player is.
class BlockManager : public ManagerBase<BlockManager> {
public:
    using RectInfo = BlockRectInfo;
    /// 0 while no area is loaded.
    std::uint32_t NowAreaID() const;
    /// Loads one block of the map, and all that belongs to it.
    Routine ReloadBlockData(std::uint32_t mapCode, std::uint32_t bgmId, int blockId);
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
    /// Over one of the objects, for so many seconds.
    void ShowMessageBalloon(std::uint32_t objectId, const std::string& message, bool isField, float seconds);
};

} // namespace yondel
