#pragma once
#include "core/common.h"
#include "engine/routine.h"

#include <cstdint>

namespace yondel {

/// The blocks of the area in which the player is.
class BlockManager : public ManagerBase<BlockManager> {
public:
    /// 0 while no area is loaded.
    std::uint32_t NowAreaID() const;
    /// Loads one block of the map, and all that belongs to it.
    Routine ReloadBlockData(std::uint32_t mapCode, std::uint32_t bgmId, int blockId);
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
};

} // namespace yondel
