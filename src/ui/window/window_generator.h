#pragma once
#include "resources/resources_manager.h"
#include "ui/window/common_ui_manager.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Makes one window, or one shared widget by id, and then destroys itself. Further requests for the same one are added
/// to its actions.
class WindowGenerator final : public WaitUIControl {
public:
    std::optional<WindowIndex> CreateWindowIndex;
    std::optional<yondel::ResourceID> ResourceID;
    /// The actions are called once, in this order, no earlier than a frame after the start.
    std::vector<std::function<void(WindowBase&)>> CreateAction;
    std::vector<std::function<void(SceneObject&)>> CreateActionResource;
    Ref<SceneObject> CreateUIParent;
    bool isPlayerRequest = false; // the player has opened the window

    static WindowGenerator* FindGenerator(WindowIndex index);
    static WindowGenerator* FindGenerator(yondel::ResourceID id);
    static WindowGenerator* FindGenerator(const std::function<bool(WindowIndex)>& match);
    /// Stops making the window. Callers that wait for it aren't called back.
    static void DeleteGenerator(WindowIndex index);

    void LoadStart() override;
    void OnDestroy() override;

    /// Makes the widget of an id below a parent and passes on its component T, or null if it has none. If the same
    /// widget is already being made, waits for that one.
    template <class T> static void CreateWindowResource(std::function<void(T*)> action, yondel::ResourceID id,
        const Ref<SceneObject>& component_parent, const Ref<SceneObject>& create_ui_parent)
    {
        MakeResource(
            [action = std::move(action)](SceneObject& made) {
                if (action) action(made.Get<T>());
            },
            id, component_parent, create_ui_parent);
    }
    /// Calls `onUse` with the instance. If there is none, makes one and calls `onCreate` with it first.
    template <class T> static void WindowResourceAction(std::function<void(T*)> onCreate, std::function<void(T*)> onUse,
        const Ref<T>& instance, yondel::ResourceID id, const Ref<SceneObject>& parent)
    {
        WindowResourceAction(std::move(onCreate), std::move(onUse), instance, id, parent, parent);
    }
    template <class T> static void WindowResourceAction(std::function<void(T*)> onCreate, std::function<void(T*)> onUse,
        const Ref<T>& instance, yondel::ResourceID id, const Ref<SceneObject>& component_parent,
        const Ref<SceneObject>& create_ui_parent)
    {
        if (instance) return onUse(instance.Get());
        CreateWindowResource<T>(
            [onCreate = std::move(onCreate), onUse = std::move(onUse)](T* made) {
                onCreate(made);
                onUse(made);
            },
            id, component_parent, create_ui_parent);
    }

protected:
    Routine Load() override;

private:
    static void MakeResource(std::function<void(SceneObject&)> action, yondel::ResourceID id,
        const Ref<SceneObject>& component_parent, const Ref<SceneObject>& create_ui_parent);
    SceneObject& Instantiate(const ObjectTemplate& from);
    Ref<SceneObject> made; // the new widget, until the actions are called
};

} // namespace yondel
