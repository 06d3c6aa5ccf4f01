#include "colosseum/colosseum_manager.h"

#include "engine/log.h"

namespace yondel {

void ColosseumManager::InitializeManager() { NOT_BUILT_YET(); }
void ColosseumManager::OnUpdate() { NOT_BUILT_YET(); }
void ColosseumManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
