#include "story/event_scene_manager.h"
#include "core/object_helpers.h"

#include "engine/log.h"

namespace yondel {

bool EventSceneManager::IsPlayingEventScene() { NOT_BUILT_YET(false); }
void EventSceneManager::InitializeManager() { NOT_BUILT_YET(); }
void EventSceneManager::OnUpdate() { NOT_BUILT_YET(); }
void EventSceneManager::FinalizeManager() { NOT_BUILT_YET(); }
bool EventSceneManager::IsEvent() { NOT_BUILT_YET(false); }
Routine EventSceneManager::OnInitializeEvent(std::uint64_t, std::function<void()> onFinish)
{
    SafeInvoke(onFinish); // as if the player had passed over it
    NOT_BUILT_YET(ConcatSerial({}));
}
void EventSceneManager::OnUninitialize() { NOT_BUILT_YET(); }

} // namespace yondel
