#include "field/block_manager.h"

#include "engine/log.h"

namespace yondel {

std::uint32_t BlockManager::NowAreaID() const { NOT_BUILT_YET(0); }

} // namespace yondel
