#pragma once
#include "engine/event.h"
#include "engine/object_template.h"
#include "engine/scene_object.h"
#include "engine/time.h"

#include <map>
#include <typeindex>

namespace engine {

/// The moments of a frame at which engine services do their work, in this order among the scene's own steps.
enum class FrameStep {
    Input,     // after time has advanced, before any per-frame call
    Contacts,  // after each fixed step
    Animation, // after routines: tweens, clips
    Layout,    // after late updates: requested layouts, anchors
    Draw,
    End,
};

/// A part of the engine that lives with its scene: physics, the touch dispatcher, the mixer. Made on first use.
class SceneService {
public:
    virtual ~SceneService() = default;
};

/// The components that get one kind of per-frame call, in the order of the calls.
class UpdateList {
public:
    UpdateList(int slot, void (Component::*notice)()) : slot(slot), notice(notice) {}
    void Add(Component& component);
    void Remove(Component& component);
    void Run();

private:
    const int slot;
    void (Component::* const notice)();
    std::vector<Component*> items, arrivals;
};

/// Owns every object. The game has one scene, each test a new one; the newest is the current one.
class Scene {
public:
    Scene();
    ~Scene();
    Scene(const Scene&) = delete;
    static Scene& Current();
    static Scene* CurrentOrNone();

    Time time;

    /// Runs one whole frame, `seconds` after the last one.
    void Frame(float seconds);
    void Frames(int count, float seconds = 1.0f / 30);

    SceneObject& Create(std::string name, Transform* parent = nullptr);
    /// The copy's name ends in "(Clone)". Its fields are set before any of its callbacks run; parents come before
    /// children.
    SceneObject& Make(const ObjectTemplate& from, Transform* parent = nullptr);
    SceneObject& Clone(const SceneObject& from, Transform* parent = nullptr);

    /// Destroys the object later in this frame; until then it is still listed and found.
    void Destroy(SceneObject* object);
    void Destroy(Component* component);
    /// Destroys the object at once: its OnDisable and OnDestroy callbacks run, and every Ref to it becomes empty. Its
    /// memory is freed later in the frame, since code on the stack may still use it.
    void DestroyNow(SceneObject* object);
    void DestroyNow(Component* component);

    /// The object and all below it survive Load.
    void Keep(SceneObject& object);
    /// Replaces every object that is not kept, at the start of the next frame; then calls `loaded` with the name.
    /// False, with a log line, when there is no such scene.
    bool Load(const std::string& name);
    Event<std::string> loaded;
    std::function<std::shared_ptr<const ObjectTemplate>(const std::string& name)> sceneSource;

    /// Finds an active object by its name or path "a/b/c".
    SceneObject* Find(std::string_view nameOrPath) const;
    SceneObject* FindTag(std::string_view tag) const;
    template <class T> std::vector<T*> All(bool inactiveToo = false) const
    {
        std::vector<T*> found;
        for (const Transform* root : roots) {
            auto below = root->object.Below<T>(inactiveToo);
            found.insert(found.end(), below.begin(), below.end());
        }
        return found;
    }
    const std::vector<Transform*>& Roots() const { return roots; }

    void Pause(bool paused);
    void Focus(bool focused);
    void Quit();

    template <class T> T& Service()
    {
        auto& held = services[typeid(T)];
        if (!held) {
            auto made = std::make_unique<T>(*this);
            // The constructor may have made other services, after which `held` is no longer valid.
            auto& slot = services[typeid(T)];
            slot = std::move(made);
            serviceOrder.push_back(typeid(T));
            return static_cast<T&>(*slot);
        }
        return static_cast<T&>(*held);
    }
    /// Calls `work` at each such moment of a frame, in the order of adding, for as long as the scene lives.
    void AddStep(FrameStep step, std::function<void()> work)
    {
        steps[static_cast<int>(step)].push_back(std::move(work));
    }

    RoutineScheduler routines{*this};

private:
    friend class Component;
    friend class SceneObject;
    friend class Transform;
    friend class UpdateList;
    void RunStep(FrameStep step);
    void StartNew();
    void Bury();
    void DestroyTree(SceneObject& object);
    void Register(Component& component);
    void Unregister(Component& component);
    void TellAll(const std::function<void(Component&)>& notice);
    SceneObject& NewObject(std::string name, Transform* parent);
    // A tree is built without a parent and inactive, until all its fields are set.
    friend SceneObject& detail::BuildTemplate(Scene& scene, const ObjectTemplate& from);
    void Hold(SceneObject& object);
    SceneObject& Release(SceneObject& object, Transform* parent, bool active);
    void Start(Component& component);
    void ReplaceScene();

    std::vector<Transform*> roots;
    UpdateList fixedUpdates{0, &Component::OnFixedUpdate}, updates{1, &Component::OnUpdate},
        lateUpdates{2, &Component::OnLateUpdate};
    std::vector<Ref<Component>> unstarted;
    std::vector<Ref<SceneObject>> doomedObjects;
    std::vector<Ref<Component>> doomedComponents;
    std::vector<SceneObject*> deadObjects; // destroyed, with their memory not yet freed
    std::vector<Component*> deadComponents;
    std::shared_ptr<const ObjectTemplate> next;
    std::string nextName;
    std::map<std::type_index, std::unique_ptr<SceneService>> services;
    std::vector<std::type_index> serviceOrder;
    std::vector<std::function<void()>> steps[6];
    double fixedTime = 0;
    std::uint64_t serials = 0;
    Scene* outer;
};

} // namespace engine
