#include "engine/scene_object.h"

#include "engine/log.h"
#include "engine/scene.h"

namespace engine {

extern SceneObject* componentOwner;

Component& SceneObject::AddComponent(const ComponentType& type)
{
    if (destroyed) throw Error(ErrorKind::None, "component added to a destroyed object: " + name);
    if (!type.make) throw Error(ErrorKind::Argument, type.name + " can't be made: it is abstract");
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
    if (active) {
        component->created = true;
        Guard(type.name, [&] { component->OnCreate(); });
        component->UpdateEnabled();
    }
    return *component;
}

void SceneObject::SetActive(bool on)
{
    if (activeSelf == on || destroyed) return;
    activeSelf = on;
    UpdateActive();
}

void SceneObject::UpdateActive()
{
    const Transform* parent = transform.Parent();
    const bool wanted = activeSelf && !destroyed && (!parent || parent->object.active);
    if (wanted == active) return;
    active = wanted;
    // Notices may add, remove and switch as they like, so lists are walked by index and the state is asked again.
    if (active) {
        for (std::size_t i = 0; i < components.size() && active; ++i) {
            Component& component = *components[i];
            if (component.created || component.destroyed) continue;
            component.created = true;
            Guard(component.type->name, [&] { component.OnCreate(); });
        }
    }
    for (std::size_t i = 0; i < components.size() && active == wanted; ++i) components[i]->UpdateEnabled();
    if (!active && runningRoutines > 0) {
        for (std::size_t i = 0; i < components.size(); ++i) components[i]->StopRoutines();
    }
    const std::vector<Ref<Transform>> children(transform.Children().begin(), transform.Children().end());
    for (const auto& child : children) {
        if (child && child->Parent() == &transform) child->object.UpdateActive();
    }
}

void SceneObject::TellTreeChange()
{
    if (!active) return;
    for (std::size_t i = 0; i < components.size(); ++i) {
        Component& component = *components[i];
        if (component.running) Guard(component.type->name, [&] { component.OnTreeChange(); });
    }
    for (std::size_t i = 0; i < transform.Children().size(); ++i) transform.Children()[i]->object.TellTreeChange();
}

bool SceneObject::Send(std::string_view method, const Argument& argument)
{
    bool any = false;
    for (std::size_t i = 0; i < components.size(); ++i) {
        Component& component = *components[i];
        if (component.destroyed) continue;
        if (const MethodInfo* info = component.type->FindMethod(method)) {
            any = true;
            info->call(component, argument);
        }
    }
    return any;
}

} // namespace engine
