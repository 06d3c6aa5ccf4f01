#pragma once
#include "core/common.h"

#include "engine/asset.h"
#include "engine/color.h"
#include "engine/component.h"
#include "engine/object_template.h"

#include <functional>

namespace yondel {

// Later, on behalf of a component: nothing happens once its object is inactive or gone.

/// After so many seconds of game time; at once without any.
void Delay(Component& component, float delaySec, std::function<void()> action);
void DelayFrame(Component& component, int delayFrame, std::function<void()> action);
void DelayNextFrame(Component& component, std::function<void()> action);
/// As soon as `waitFunc` is false: it is asked at once, then once per frame.
void Wait(Component& component, std::function<bool()> waitFunc, std::function<void()> action);

/// Calls back once with the asset, or with none when there is no such one; not at all when the component is gone by
/// then.
template <class T> void LoadResourceAsync(
    const Component& component, const std::string& path, std::function<void(std::shared_ptr<T>)> onLoad)
{
    LoadAssetAsync(path, WhileAlive(component, [onLoad = std::move(onLoad)](const std::shared_ptr<Asset>& asset) {
        onLoad(std::dynamic_pointer_cast<T>(asset));
    }));
}
/// Ends after the call.
template <class T> Routine LoadResourceAsyncRoutine(
    Ref<Component> component, std::string path, std::function<void(std::shared_ptr<T>)> onLoad)
{
    Answer<std::shared_ptr<Asset>> asset;
    LoadAssetAsync(path, asset.Callback());
    const auto loaded = std::dynamic_pointer_cast<T>(co_await asset);
    if (component) onLoad(loaded);
}

/// Answers whether the condition came to hold within so many seconds of real time.
RoutineOf<bool> WaitAtMost(float seconds, std::function<bool()> condition);

/// One after the other.
Routine ConcatSerial(std::vector<Routine> routines);

// Trees of scene objects.

inline bool IsActiveInHierarchy(const SceneObject& object) { return object.Active(); }
/// The direct children; none may be given.
void SetActiveForChildren(const Ref<SceneObject>& object, bool isActive);
/// Parents before their children.
void SetActiveIncludingDescenedents(SceneObject& object, bool active);
void SetLayerRecursively(SceneObject& object, int layer);
/// Leaves trees alone whose root is on the ignored layer.
void SetLayerRecursively(SceneObject& object, int layer, int ignoreLayer);
/// What is parked on the layer "Hide" stays there.
void SetCharacterLayerRecursively(SceneObject& object, int layer);
/// At its template's place under the parent, in full size.
SceneObject& InstantiateAsChild(SceneObject& parent, const Template<SceneObject>& from);
/// Keeps the place in the world, or goes to the parent's.
void SetParent(Transform& self, Transform* parent, bool isReset);

/// Channel by channel; by 0 gives 1, and is logged.
Color Division(Color numerator, Color denominator);

} // namespace yondel
