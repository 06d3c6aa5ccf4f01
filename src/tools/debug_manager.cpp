#include "tools/debug_manager.h"

#include "engine/log.h"

namespace yondel {

void DebugManager::OnSceneStartCreateDebugInfo() { NOT_BUILT_YET(); }
void DebugManager::BeginStatsFrame() { NOT_BUILT_YET(); }

} // namespace yondel
