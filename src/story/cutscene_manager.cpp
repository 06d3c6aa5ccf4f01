#include "story/cutscene_manager.h"
#include "core/object_helpers.h"

#include "engine/log.h"

namespace yondel {

void CutsceneManager::InitializeManager() { NOT_BUILT_YET(); }
void CutsceneManager::OnUpdate() { NOT_BUILT_YET(); }
void CutsceneManager::FinalizeManager() { NOT_BUILT_YET(); }
bool CutsceneManager::IsPlaying() { NOT_BUILT_YET(false); }
Routine CutsceneManager::OnInitialize(int, int, bool) { NOT_BUILT_YET(ConcatSerial({})); }
Routine CutsceneManager::Setup(bool) { NOT_BUILT_YET(ConcatSerial({})); }
Routine CutsceneManager::Play() { NOT_BUILT_YET(ConcatSerial({})); }
void CutsceneManager::OnUninitialize() { NOT_BUILT_YET(); }

} // namespace yondel
