#pragma once
#include "engine/field.h"
#include "engine/routine.h"

namespace engine {

class Collider;
class Scene;
class SceneObject;
class Transform;
struct ComponentType;

/// A part of a scene object, made by SceneObject::Add or a template, never by new. The scene calls its callbacks:
/// OnCreate when the object first becomes active, OnEnable each time the component becomes active and enabled, OnStart
/// before the component's first per-frame call.
class Component : public Tracked {
public:
    SceneObject& object;
    Transform& transform;

    Component(const Component&) = delete;
    virtual ~Component();

    /// The component's own switch. A disabled component gets no per-frame calls; its routines go on.
    bool Enabled() const { return enabled; }
    void SetEnabled(bool on);
    bool ActiveAndEnabled() const;

    /// Runs the first step inside the call. On an inactive object the routine doesn't start: this is logged, and the
    /// handle is empty. The routine ends by itself, by Stop, or when the object is deactivated or the component
    /// destroyed.
    Running StartRoutine(Routine routine);
    void StopRoutines();

    virtual void OnCreate() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnFixedUpdate() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnContactEnter(Collider&) {}
    virtual void OnContactStay(Collider&) {}
    virtual void OnContactExit(Collider&) {}
    /// Called when this object, or one above it, has got another parent or another place among its siblings.
    virtual void OnTreeChange() {}
    /// A clip has written some of this component's fields.
    virtual void OnAnimate() {}
    virtual void OnPause(bool) {}
    virtual void OnFocus(bool) {}
    virtual void OnQuit() {}

    const ComponentType& Type() const { return *type; }

protected:
    Component();

private:
    friend class Scene;
    friend class SceneObject;
    friend class UpdateList;
    void UpdateEnabled();

    const ComponentType* type = nullptr;
    std::uint64_t serial = 0;
    int listSlots[3] = {-1, -1, -1};
    bool enabled = true;
    bool created = false;
    bool running = false; // between OnEnable and OnDisable
    bool awaitsStart = false, started = false;
    bool destroyed = false;
    bool doomed = false; // to be destroyed later in this frame
};

/// What the engine knows of a component class: made once, at first use.
struct ComponentType {
    std::string name; // without namespaces, as templates write it
    int id = 0;
    int order = 0; // lower goes first in each frame; a class states it as `static constexpr int order`
    bool updates = false, updatesLate = false, updatesFixed = false;
    Component* (*make)(const ComponentType&) = nullptr; // none for abstract classes
    // Filled in when the first component of the class is made.
    mutable std::vector<FieldInfo> fields;
    mutable std::vector<MethodInfo> methods;
    mutable bool declared = false;

    const FieldInfo* FindField(std::string_view name) const;
    const MethodInfo* FindMethod(std::string_view name) const;
};

void* FieldAddress(Component& component, const FieldInfo& field);
const ComponentType& NewComponentType(const std::type_info& type, int order, bool updates, bool late, bool fixed,
    Component* (*make)(const ComponentType&));

namespace detail {
// If the class overrides the callback privately, its address can't be taken: that counts as overriding it.
template <class T> constexpr bool Updates =
    !requires { requires std::is_same_v<decltype(&T::OnUpdate), void (Component::*)()>; };
template <class T> constexpr bool UpdatesLate =
    !requires { requires std::is_same_v<decltype(&T::OnLateUpdate), void (Component::*)()>; };
template <class T> constexpr bool UpdatesFixed =
    !requires { requires std::is_same_v<decltype(&T::OnFixedUpdate), void (Component::*)()>; };
template <class T> constexpr int OrderOf()
{
    if constexpr (requires { T::order; }) return T::order;
    return 0;
}
template <class T> Component* MakeComponent(const ComponentType& type)
{
    static_assert(alignof(T) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__);
    void* memory = ::operator new(sizeof(T));
    try {
        if (type.declared) return ::new (memory) T();
        type.declared = true;
        Declaring scope(memory, sizeof(T), type.fields, type.methods);
        return ::new (memory) T();
    } catch (...) {
        ::operator delete(memory, sizeof(T));
        throw;
    }
}
} // namespace detail

template <class T> const ComponentType* ComponentTypeOf()
{
    static const ComponentType& type = []() -> const ComponentType& {
        Component* (*make)(const ComponentType&) = nullptr;
        if constexpr (std::derived_from<T, Component> && std::is_default_constructible_v<T>)
            make = &detail::MakeComponent<T>;
        return NewComponentType(
            typeid(T), detail::OrderOf<T>(), detail::Updates<T>, detail::UpdatesLate<T>, detail::UpdatesFixed<T>, make);
    }();
    return &type;
}

/// Registers component classes, so that templates can use them. Each area registers its own classes in one function.
template <class... T> void RegisterComponent() { (ComponentTypeOf<T>(), ...); }
const ComponentType* FindComponentType(std::string_view name);
std::vector<const ComponentType*> AllComponentTypes();

} // namespace engine
