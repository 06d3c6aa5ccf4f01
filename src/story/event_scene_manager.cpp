#include "story/event_scene_manager.h"

#include "engine/log.h"

namespace yondel {

bool EventSceneManager::IsPlayingEventScene() { NOT_BUILT_YET(false); }
void EventSceneManager::InitializeManager() { NOT_BUILT_YET(); }
void EventSceneManager::OnUpdate() { NOT_BUILT_YET(); }
void EventSceneManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
