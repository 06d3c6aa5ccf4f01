#pragma once
#include "core/ui_utility.h"
#include "resources/resources_manager.h"
#include "resources/wait_for_content.h"

namespace yondel {

/// Loads an event's own layout and places it below `parent`. None if it can't be loaded in time.
///     co_await LoadPart(root, [=](auto& resources, auto onLoaded) { resources.LoadBannerPrafab(id, onLoaded); });
inline RoutineOf<Ref<SceneObject>> LoadPart(
    Ref<SceneObject> parent, std::function<void(ResourcesManager&, TemplateAction)> load)
{
    constexpr float longestLoad = 15;
    Answer<std::shared_ptr<const ObjectTemplate>> loading;
    load(ResourcesManager::GetInstance(), loading.Callback());
    if (!loading.Ready()) co_await WaitForContent(longestLoad, [&loading] { return loading.Ready(); });
    if (!loading.Ready()) co_return nullptr;
    const auto loaded = co_await loading;
    co_return loaded&& parent ? UIUtility::Instantiate(parent, Template<SceneObject>(loaded)) : nullptr;
}

} // namespace yondel
