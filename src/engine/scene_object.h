#pragma once
#include "engine/component.h"
#include "engine/transform.h"

namespace engine {

/// One object of the scene, which owns it. Everyone else keeps a Ref.
class SceneObject final : public Tracked {
public:
    std::string name;
    std::string tag;
    int layer = 0; // 0 to 31
    Transform transform;

    SceneObject(const SceneObject&) = delete;

    Scene& GetScene() const { return scene; }
    bool ActiveSelf() const { return activeSelf; }
    bool Active() const { return active; } // whether this object and all above it are switched on
    void SetActive(bool on);
    bool Destroyed() const { return destroyed; }

    template <class T> T& Add() { return static_cast<T&>(AddComponent(*ComponentTypeOf<T>())); }
    Component& AddComponent(const ComponentType& type);

    /// The first component of this class or of one derived from it; null if there is none.
    template <class T> T* Get() const
    {
        for (Component* component : components) {
            if (T* found = dynamic_cast<T*>(component); found && !component->destroyed) return found;
        }
        return nullptr;
    }
    template <class T> std::vector<T*> GetAll() const
    {
        std::vector<T*> found;
        Collect(found);
        return found;
    }
    template <class T> T& Need()
    {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    /// The components of this class on this object and below it, depth first; on inactive objects only when asked.
    template <class T> std::vector<T*> Below(bool inactiveToo = false) const
    {
        std::vector<T*> found;
        if (active || inactiveToo) CollectBelow(found, inactiveToo);
        return found;
    }
    template <class T> T* FirstBelow(bool inactiveToo = false) const
    {
        if (!active && !inactiveToo) return nullptr;
        if (T* found = Get<T>()) return found;
        for (const Transform* child : transform.Children()) {
            if (T* found = child->object.FirstBelow<T>(inactiveToo)) return found;
        }
        return nullptr;
    }
    /// The component of this class on this object, or on the nearest one above that has it.
    template <class T> T* Above() const
    {
        for (const Transform* at = &transform; at; at = at->Parent()) {
            if (T* found = at->object.Get<T>()) return found;
        }
        return nullptr;
    }
    const std::vector<Component*>& Components() const { return components; }

    /// Calls the Handler of this name on every component that has one; it is no error when none has. Returns whether
    /// any had it.
    bool Send(std::string_view method, const Argument& argument = {});

private:
    friend class Scene;
    friend class Component;
    friend class Transform;
    friend class RoutineScheduler;
    SceneObject(Scene& scene, std::string name) : name(std::move(name)), transform(*this), scene(scene) {}
    ~SceneObject() = default;
    template <class T> void Collect(std::vector<T*>& found) const
    {
        for (Component* component : components) {
            if (T* typed = dynamic_cast<T*>(component); typed && !component->destroyed) found.push_back(typed);
        }
    }
    template <class T> void CollectBelow(std::vector<T*>& found, bool inactiveToo) const
    {
        Collect(found);
        for (const Transform* child : transform.Children()) {
            if (child->object.active || inactiveToo) child->object.CollectBelow(found, inactiveToo);
        }
    }
    template <class F> void ForEachComponent(F&& work);
    void UpdateActive();
    void TellTreeChange();

    Scene& scene;
    std::vector<Component*> components;
    bool activeSelf = true;
    bool active = false;
    bool destroyed = false;
    bool doomed = false;
    bool kept = false;
    int runningRoutines = 0;
};

template <class T> SceneObject& ObjectOf(T& component) { return component.object; }

} // namespace engine
