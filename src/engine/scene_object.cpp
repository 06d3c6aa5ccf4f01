/*
 * Calls back the components of an object when it gains one, is switched on or off, or is sent a
 * message. SetActive sets the object's own switch. UpdateActive combines it with the parent's
 * state, updates the components and then does the same for the children. Callbacks may change
 * these lists meanwhile, so each walk rereads its list or checks a copy of it.
 */
#include "engine/scene_object.h"

#include "engine/log.h"
#include "engine/scene.h"

namespace engine {

extern SceneObject* componentOwner;

/// Calls `work` for each component. It may add components, for which it is called as well, and destroy some.
template <class F> void SceneObject::ForEachComponent(F&& work)
{
    for (std::size_t i = 0; i < components.size();) {
        Component* component = components[i];
        work(*component);
        // If the call removed this component or one before it, the next one now stands at i, so i
        // stays.
        if (i < components.size() && components[i] == component) ++i;
    }
}

Component& SceneObject::AddComponent(const ComponentType& type)
{
    if (destroyed) throw Error(ErrorKind::None, "component added to a destroyed object: " + name);
    if (!type.make) throw Error(ErrorKind::Argument, type.name + " can't be made: it is abstract");
    // The former owner is put back even when make throws, so making one component may add another.
    SceneObject* outer = std::exchange(componentOwner, this);
    Component* component = nullptr;
    try {
        component = type.make(type);
    } catch (...) {
        componentOwner = outer;
        throw;
    }
    componentOwner = outer;
    component->type = &type;
    component->serial = ++scene.serials;
    components.push_back(component);
    // On an inactive object nothing is called yet; UpdateActive calls OnCreate at the first
    // activation.
    if (active) {
        component->created = true;
        Guard(type.name, [&] { component->OnCreate(); });
        component->UpdateEnabled();
    }
    return *component;
}

void SceneObject::SetActive(bool on)
{
    // When the components of a template switch objects on and off without end, this stops them before the stack
    // overflows.
    constexpr int deepest = 100;
    // Shared by all objects: the depth counts nested calls on any of them, and the outermost call
    // to end clears isEndless.
    static int depth = 0;
    static bool isEndless = false;
    if (activeSelf == on || destroyed || isEndless) return;
    if (depth == deepest) {
        isEndless = true;
        return Log(LogKind::Error, name + " is switched on and off without end");
    }
    struct Level {
        Level() { ++depth; }
        ~Level()
        {
            if (--depth == 0) isEndless = false;
        }
    } level;
    activeSelf = on;
    UpdateActive();
}

void SceneObject::UpdateActive()
{
    const Transform* parent = transform.Parent();
    const bool wanted = activeSelf && !destroyed && (!parent || parent->object.active);
    if (wanted == active) return;
    active = wanted;
    // Callbacks may activate or deactivate the object again, so its state is checked before each.
    ForEachComponent([&](Component& component) {
        if (!active || component.created) return;
        component.created = true;
        Guard(component.type->name, [&] { component.OnCreate(); });
    });
    // A second pass, so that the components already here are created before any of them is
    // enabled.
    ForEachComponent([&](Component& component) {
        if (active == wanted) component.UpdateEnabled();
    });
    if (!active && runningRoutines > 0) ForEachComponent([](Component& component) { component.StopRoutines(); });
    // Callbacks may move or destroy children, so a copy is walked and those gone or moved are
    // passed over.
    const std::vector<Ref<Transform>> children(transform.Children().begin(), transform.Children().end());
    for (const auto& child : children) {
        if (child && child->Parent() == &transform) child->object.UpdateActive();
    }
}

void SceneObject::TellTreeChange()
{
    if (!active) return;
    ForEachComponent([](Component& component) {
        if (component.running) Guard(component.type->name, [&] { component.OnTreeChange(); });
    });
    for (std::size_t i = 0; i < transform.Children().size(); ++i) transform.Children()[i]->object.TellTreeChange();
}

bool SceneObject::Send(std::string_view method, const Argument& argument)
{
    bool any = false;
    ForEachComponent([&](Component& component) {
        if (const MethodInfo* info = component.type->FindMethod(method)) {
            any = true;
            info->call(component, argument);
        }
    });
    return any;
}

} // namespace engine
