#pragma once
#include "core/object_helpers.h"
#include "resources/bundles/asset_bundle_manager.h"

namespace yondel {

/// Whether content is being downloaded. That can take minutes, so time limits don't count it.
inline bool IsContentComing()
{
    return AssetBundleManager::IsDownloading() && !AssetBundleManager::IsPausingDownload();
}

/// Returns whether the condition was met within this much real time. While content is coming, the time starts anew.
inline RoutineOf<bool> WaitForContent(float seconds, std::function<bool()> condition)
{
    while (!co_await WaitAtMost(seconds, condition))
        if (!IsContentComing()) co_return false;
    co_return true;
}

} // namespace yondel
