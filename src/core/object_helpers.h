#pragma once
#include "core/common.h"

#include "engine/asset.h"
#include "engine/color.h"
#include "engine/component.h"
#include "engine/object_template.h"

#include <functional>

namespace yondel {

// Delayed calls on behalf of a component. They are dropped when its object becomes inactive or is destroyed.

/// Calls `action` after this much game time, or at once when it is 0.
void Delay(Component& component, float delaySec, std::function<void()> action);
void DelayFrame(Component& component, int delayFrame, std::function<void()> action);
void DelayNextFrame(Component& component, std::function<void()> action);
/// Calls `action` as soon as `waitFunc` returns false. The function is called at once and then once per frame.
void Wait(Component& component, std::function<bool()> waitFunc, std::function<void()> action);

/// Calls back once with the asset, or with none when it doesn't exist. There is no call when the component has been
/// destroyed by then.
template <class T> void LoadResourceAsync(
    const Component& component, const std::string& path, std::function<void(std::shared_ptr<T>)> onLoad)
{
    LoadAssetAsync(path, WhileAlive(component, [onLoad = std::move(onLoad)](const std::shared_ptr<Asset>& asset) {
        onLoad(std::dynamic_pointer_cast<T>(asset));
    }));
}
/// Like LoadResourceAsync, but as a routine, which ends after the callback.
template <class T> Routine LoadResourceAsyncRoutine(
    Ref<Component> component, std::string path, std::function<void(std::shared_ptr<T>)> onLoad)
{
    Answer<std::shared_ptr<Asset>> asset;
    LoadAssetAsync(path, asset.Callback());
    const auto loaded = std::dynamic_pointer_cast<T>(co_await asset);
    if (component) onLoad(loaded);
}

/// Returns whether the condition was met within this much real time.
RoutineOf<bool> WaitAtMost(float seconds, std::function<bool()> condition);

/// Runs the routines one after the other.
Routine ConcatSerial(std::vector<Routine> routines);

// Functions for trees of scene objects.

inline bool IsActiveInHierarchy(const SceneObject& object) { return object.Active(); }
/// Activates or deactivates the direct children only. The object may be none.
void SetActiveForChildren(const Ref<SceneObject>& object, bool isActive);
/// Activates or deactivates the object and all below it, parents before their children.
void SetActiveIncludingDescenedents(SceneObject& object, bool active);
void SetLayerRecursively(SceneObject& object, int layer);
/// Skips each object on the ignored layer, with all below it.
void SetLayerRecursively(SceneObject& object, int layer, int ignoreLayer);
/// Skips objects on the layer "Hide", with all below them.
void SetCharacterLayerRecursively(SceneObject& object, int layer);
/// Keeps the template's position relative to the parent, but not its scale.
SceneObject& InstantiateAsChild(SceneObject& parent, const Template<SceneObject>& from);
/// With isReset the object goes to the parent's place, else it stays where it is in the world.
void SetParent(Transform& self, Transform* parent, bool isReset);

/// Divides channel by channel. A division by 0 results in 1 and is logged.
Color Division(Color numerator, Color denominator);

} // namespace yondel
