/*
 * Polls until the scene manager exists and reports itself initialized, since the request for the
 * title goes through it.
 */
#include "boot/title/to_title_scene.h"

#include "boot/title/title_scene.h"
#include "boot/yondel_scene_manager.h"

namespace yondel {

Routine ToTitleScene()
{
    co_await Until([] {
        const auto& scenes = YondelSceneManager::GetInstance();
        return scenes && scenes->IsInitialized();
    });
    TitleScene::RequestSceneMove();
}

} // namespace yondel
