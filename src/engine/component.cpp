/*
 * Keeps the registry of component types by name, and switches components on and off. A type enters
 * the registry once, through NewComponentType; its fields and methods are added by Declaring while
 * a component is being constructed, as offsets from the start of that object. FieldAddress later
 * applies such an offset to another component of the same class.
 */
#include "engine/component.h"

#include "engine/log.h"
#include "engine/scene.h"

#include <cxxabi.h>
#include <map>
#include <ranges>

namespace engine {
namespace {

std::map<std::string, ComponentType*, std::less<>>& TypesByName()
{
    // Allocated and never deleted, so the map outlives static destruction and the pointers handed
    // out stay valid.
    static auto& types = *new std::map<std::string, ComponentType*, std::less<>>;
    return types;
}

std::string ShortName(const std::type_info& type)
{
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> full(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
    std::string name = full ? full.get() : type.name();
    // Only qualifiers before the first '<' are cut, one per pass: "engine::Slot<engine::Item>"
    // becomes "Slot<engine::Item>".
    for (std::size_t colons; (colons = name.substr(0, name.find('<')).rfind("::")) != std::string::npos;)
        name.erase(0, colons + 2);
    return name;
}

} // namespace

// The object to which the component being constructed belongs. It isn't an argument, so that derived classes need no
// constructor.
SceneObject* componentOwner = nullptr;

SceneObject& OwnerOfNewComponent()
{
    if (!componentOwner) throw Error(ErrorKind::Argument, "components are made by SceneObject::Add or a template");
    return *componentOwner;
}

// object must be declared before transform, because transform is initialised through it.
Component::Component() : object(OwnerOfNewComponent()), transform(object.transform) {}
Component::~Component() = default;

bool Component::ActiveAndEnabled() const { return running; }

void Component::SetEnabled(bool on)
{
    if (enabled == on) return;
    enabled = on;
    UpdateEnabled();
}

void Component::UpdateEnabled()
{
    const bool wanted = enabled && created && object.Active() && !destroyed;
    if (wanted == running) return;
    // Set before the callback, so that an OnEnable which calls SetEnabled(false) finds running
    // true and gets its OnDisable at once, nested in the outer call.
    running = wanted;
    if (running) {
        object.GetScene().Register(*this);
        Guard(type->name, [&] { OnEnable(); });
    } else {
        Guard(type->name, [&] { OnDisable(); });
    }
}

Running Component::StartRoutine(Routine routine) { return object.GetScene().routines.Start(*this, std::move(routine)); }
void Component::StopRoutines() { object.GetScene().routines.StopAll(*this); }

const FieldInfo* ComponentType::FindField(std::string_view field) const
{
    for (const FieldInfo& info : fields) {
        if (info.name == field) return &info;
    }
    return nullptr;
}

const MethodInfo* ComponentType::FindMethod(std::string_view method) const
{
    for (const MethodInfo& info : methods | std::views::reverse) { // a method of the derived class hides its base's
        if (info.name == method) return &info;
    }
    return nullptr;
}

void* FieldAddress(Component& component, const FieldInfo& field)
{
    // The dynamic_cast to void* yields the start of the most derived object, from which the
    // offsets are measured; the address of the Component base might differ from it.
    return static_cast<char*>(dynamic_cast<void*>(&component)) + field.offset;
}

const ComponentType& NewComponentType(const std::type_info& info, int order, bool updates, bool late, bool fixed,
    Component* (*make)(const ComponentType&))
{
    static int count = 0;
    auto& type = *new ComponentType{ShortName(info), ++count, order, updates, late, fixed, make};
    // emplace leaves an existing entry alone, so the first type registered under a name is the one
    // found by it.
    TypesByName().emplace(type.name, &type);
    return type;
}

const ComponentType* FindComponentType(std::string_view name)
{
    const auto found = TypesByName().find(name);
    return found == TypesByName().end() ? nullptr : found->second;
}

std::vector<const ComponentType*> AllComponentTypes()
{
    std::vector<const ComponentType*> types;
    for (const auto& [name, type] : TypesByName()) types.push_back(type);
    return types;
}

void Declaring::AddField(const char* name, void* address, std::size_t size, const FieldType& type)
{
    if (!current->Inside(address)) return;
    const auto offset = static_cast<std::size_t>(static_cast<char*>(address) - current->start);
    // Entries that start within the new field's bytes give way to it: with offset 16 and size 8,
    // those at 16 to 23 go and one at 24 stays.
    std::erase_if(current->fields, [&](const FieldInfo& f) { return f.offset >= offset && f.offset < offset + size; });
    current->fields.push_back({name, offset, &type});
}

void Declaring::AddMethod(std::string_view name, void* address, void (*call)(Component&, const Argument&))
{
    if (current->Inside(address)) current->methods.push_back({std::string(name), call});
}

std::string_view detail::MethodNameIn(std::string_view signature)
{
    // Takes what lies between the last ':' before the final ']' and that bracket: "[M =
    // &engine::Door::Open]" gives "Open".
    signature = signature.substr(0, signature.rfind(']'));
    return signature.substr(signature.rfind(':') + 1);
}

} // namespace engine
