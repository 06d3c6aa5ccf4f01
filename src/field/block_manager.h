#pragma once
#include "core/common.h"

#include <cstdint>

namespace yondel {

/// The blocks of the area in which the player is.
class BlockManager : public ManagerBase<BlockManager> {
public:
    /// 0 while no area is loaded.
    std::uint32_t NowAreaID() const;
};

} // namespace yondel
