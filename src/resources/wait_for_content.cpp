/*
 * Tests a condition once a frame and adds up the frames' real time towards the limit, starting
 * again from zero while an unpaused download runs.
 */
#include "resources/wait_for_content.h"

#include "core/common.h"
#include "resources/bundles/asset_bundle_manager.h"

#include "engine/scene.h"

namespace yondel {

bool IsContentComing() { return AssetBundleManager::IsDownloading() && !AssetBundleManager::IsPausingDownload(); }

RoutineOf<bool> WaitForContent(float seconds, std::function<bool()> condition)
{
    // The condition is tested before the limit, so one that already holds succeeds even with a
    // limit of 0.
    for (float waited = 0; !condition(); waited += Scene::Current().time.realDelta) {
        if (IsContentComing()) waited = 0; // what has just arrived must still be opened
        if (waited >= seconds) co_return false;
        co_await NextFrame();
    }
    co_return true;
}

} // namespace yondel
