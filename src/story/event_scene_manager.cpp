#include "story/event_scene_manager.h"

#include "engine/log.h"

namespace yondel {

bool EventSceneManager::IsPlayingEventScene() { NOT_BUILT_YET(false); }

} // namespace yondel
