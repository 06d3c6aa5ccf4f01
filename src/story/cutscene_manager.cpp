#include "story/cutscene_manager.h"

#include "engine/log.h"

namespace yondel {

void CutsceneManager::InitializeManager() { NOT_BUILT_YET(); }
void CutsceneManager::OnUpdate() { NOT_BUILT_YET(); }
void CutsceneManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
