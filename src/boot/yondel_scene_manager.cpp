#include "boot/yondel_scene_manager.h"

#include "engine/log.h"

namespace yondel {

YondelSceneManager* YondelSceneManager::GetInstance() { NOT_BUILT_YET(nullptr); }
bool YondelSceneManager::IsInitialized() const { NOT_BUILT_YET(false); }
engine::Routine YondelSceneManager::FadeAndStopLoading() { NOT_BUILT_YET({}); }
void TitleScene::RequestSceneMove() { NOT_BUILT_YET(); }

} // namespace yondel
