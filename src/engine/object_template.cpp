/*
 * Makes scene objects from JSON templates or as copies of existing objects. Both ways create an
 * inactive root, build the whole tree, fill the fields in a second pass, and only then let Release
 * attach and activate the result, so a field may refer to an object that is made later. Builder
 * works file by file: a template used by another is made by a nested Fill, which leaves its ids in
 * `usedObjects` for the outer file's `set`. Mistakes in fields are logged once and passed over.
 */
#include "engine/object_template.h"

#include "engine/log.h"
#include "engine/scene.h"

#include <algorithm>
#include <charconv>
#include <set>

namespace engine {
namespace {

// "ui/cell.big.json" gives "cell". Without a slash, rfind's npos + 1 is 0, so the whole path is
// taken.
std::string NameFromPath(std::string_view path)
{
    path = path.substr(path.rfind('/') + 1);
    return std::string(path.substr(0, path.find('.')));
}

void ComplainOnce(const std::string& what)
{
    // Never freed, so it can still be used while other statics are destroyed at exit.
    static auto& said = *new std::set<std::string>;
    if (said.insert(what).second) Log(LogKind::Warning, what);
}

/// Finds the objects of one template file by their ids while their fields are being filled.
class Naming final : public FieldContext {
public:
    // Lookup takes the first entry, so "root" means the top object even if a child has that id,
    // and of two equal ids the earlier one wins.
    Naming(const ObjectTemplate& file, SceneObject* root) : file(file) { objects.emplace_back("root", root); }
    SceneObject* Object(std::string_view id) const override
    {
        const auto found =
            std::ranges::find(objects, id, [](const auto& entry) { return std::string_view(entry.first); });
        return found == objects.end() ? nullptr : found->second;
    }
    void Complain(const std::string& what) const override
    {
        ComplainOnce(file.path + (place.empty() ? "" : ", " + place) + ": " + what);
    }
    const Asset& File() const override { return file; }
    const ObjectTemplate& file;
    std::string place;
    std::vector<std::pair<std::string, SceneObject*>> objects;
};

// A leading dot is dropped only for the field lookup: `.type` reaches a field called type, which
// Fill would skip, and `.enabled` one called enabled, not the component's own switch.
void ReadField(Component& component, std::string_view name, const Json& value, Naming& naming)
{
    naming.place = component.object.name + "." + component.Type().name + "." + std::string(name);
    if (name == "enabled") {
        component.SetEnabled(value.Bool(true));
    } else if (const FieldInfo* field = component.Type().FindField(name.substr(name.starts_with('.') ? 1 : 0))) {
        try {
            if (!field->type->read(FieldAddress(component, *field), value, naming))
                naming.Complain("a value of another kind is expected");
        } catch (...) {
            naming.Complain(CurrentErrorText());
        }
    } else {
        naming.Complain("no such field");
    }
}

class Builder {
public:
    explicit Builder(Scene& scene) : scene(scene) {}

    /// Makes the whole tree below `root` first, then fills the fields, so that they may name any object of the file.
    void Fill(SceneObject& root, const ObjectTemplate& file)
    {
        Naming naming(file, &root);
        // Points into `file`, which therefore has to live until the matching pop; for nested calls
        // the `used` pointer of the caller sees to that.
        inside.push_back(&file.path);
        struct Part {
            Component* component;
            const Json* values;
        };
        std::vector<Part> parts;
        std::vector<std::pair<SceneObject*, const Json*>> changes; // `set` on objects of a template that this file uses
        const auto build = [&](const auto& self, SceneObject& object, const Json& node) -> void {
            naming.place = object.name;
            // Missing keys keep what the object has. That matters when a used template has already
            // set it up and this node is laid over it.
            object.layer = static_cast<int>(node["layer"].Int(object.layer));
            object.tag = node["tag"].Text(object.tag);
            const auto vector = [&](const char* key, Vec3 otherwise) {
                if (const Json* value = node.Find(key); value && !detail::ReadNumbers(*value, &otherwise.x, 3))
                    naming.Complain(std::string(key) + ": three numbers are expected");
                return otherwise;
            };
            object.transform.SetLocalPosition(vector("position", object.transform.LocalPosition()));
            // Angles fall back to zero, not to the present rotation, so without this test a
            // missing key would undo the rotation from a used template.
            if (node.Find("rotation")) object.transform.SetLocalAngles(vector("rotation", {}));
            object.transform.SetLocalScale(vector("scale", object.transform.LocalScale()));
            for (const Json& values : node["components"].Items()) {
                const std::string& typeName = values["type"].Text();
                const ComponentType* type = FindComponentType(typeName);
                if (!type || !type->make) {
                    naming.Complain("unknown component '" + typeName + "'");
                    continue;
                }
                if (Guard(file.path, [&] { parts.push_back({&object.AddComponent(*type), &values}); })) continue;
            }
            for (const Json& child : node["children"].Items()) {
                const std::string& id = child["id"].Text();
                SceneObject& made = scene.Create(child["name"].Text(id.empty() ? "Object" : id), &object.transform);
                // The id goes into this file's list only; the used template's ids stay in the
                // nested Fill's own, so two uses of one template don't clash.
                if (!id.empty()) naming.objects.emplace_back(id, &made);
                if (const auto used = UsedBy(child, naming)) {
                    if (id.empty() && !child.Find("name")) made.name = used->Name();
                    // The used template is complete, fields included, before this node's own
                    // components and children are added by the call below.
                    Fill(made, *used);
                    made.SetActive(used->Tree()["active"].Bool(true));
                    if (child.Find("set")) changes.emplace_back(&made, &child["set"]);
                }
                self(self, made, child);
                made.SetActive(child["active"].Bool(made.ActiveSelf()));
            }
        };
        if (const auto used = UsedBy(file.Tree(), naming)) {
            // The nested Fill adds its entry last, after those of deeper templates, so back() is
            // the one for `root`. It is copied, as Change still looks it up there.
            Fill(root, *used);
            // When the file's top object uses another template, the objects of that one count as the file's own.
            naming.objects = usedObjects.back().second;
            if (file.Tree().Find("set")) changes.emplace_back(&root, &file.Tree()["set"]);
        }
        build(build, root, file.Tree());
        for (const Part& part : parts) {
            for (const auto& [name, value] : part.values->Members()) {
                if (name != "type") ReadField(*part.component, name, value, naming);
            }
        }
        // Comes last so that these values win over the template's own. The key's id is looked up
        // in the used template, but an id in the value in this file.
        for (const auto& [object, set] : changes) {
            for (const auto& [where, value] : set->Members()) Change(*object, where, value, naming);
        }
        inside.pop_back();
        if (!inside.empty()) usedObjects.emplace_back(&root, std::move(naming.objects));
    }

private:
    std::shared_ptr<const ObjectTemplate> UsedBy(const Json& node, const Naming& naming) const
    {
        const Json* use = node.Find("use");
        if (!use) return nullptr;
        auto used = std::dynamic_pointer_cast<const ObjectTemplate>(LoadAsset(use->Text(), naming.file.others));
        constexpr std::size_t deepest = 30;
        // If A uses B and B uses A, `inside` is A, B when A comes up again, so that use is
        // dropped. A chain that would go beyond 30 files is cut in the same way.
        const bool endless =
            used && (inside.size() >= deepest ||
                        std::ranges::any_of(inside, [&](const std::string* outer) { return *outer == used->path; }));
        if (used && !endless) return used;
        naming.Complain((endless ? "template within itself '" : "missing template '") + use->Text() + "'");
        return nullptr;
    }

    void Change(SceneObject& root, const std::string& where, const Json& value, Naming& naming)
    {
        const auto dot = where.find('.');
        const std::string id = where.substr(0, dot);
        naming.place = root.name + " set " + where;
        const auto used = std::ranges::find(usedObjects, &root, [](const auto& entry) { return entry.first; });
        if (dot == std::string::npos || used == usedObjects.end()) return naming.Complain("'id.field' is expected");
        for (const auto& [name, object] : used->second) {
            if (name != id) continue;
            // For "number.text", the first component of object `number` with a field `text` gets
            // the value, and the search ends.
            for (Component* component : object->Components()) {
                if (component->Type().FindField(where.substr(dot + 1)))
                    return ReadField(*component, where.substr(dot + 1), value, naming);
            }
        }
        naming.Complain("no such field");
    }
    Scene& scene;
    std::vector<const std::string*> inside; // paths of the files that are being made, outermost first
    std::vector<std::pair<SceneObject*, std::vector<std::pair<std::string, SceneObject*>>>> usedObjects;
};

} // namespace

// The name is read from the member because the parameter has been moved away by then; `path` is
// moved only in the body, after its last use here.
ObjectTemplate::ObjectTemplate(Json tree, std::string path)
    : tree(std::move(tree)), name(this->tree["name"].Text(NameFromPath(path)))
{
    this->path = std::move(path);
}

std::shared_ptr<const ObjectTemplate> ObjectTemplate::Parse(std::string_view text, std::string path)
{
    Json tree = Json::Parse(text, path);
    if (!tree.IsObject()) throw Error(ErrorKind::Format, path + ": an object is expected");
    return std::make_shared<ObjectTemplate>(std::move(tree), std::move(path));
}

SceneObject& detail::BuildTemplate(Scene& scene, const ObjectTemplate& from)
{
    SceneObject& root = scene.Create(from.Name());
    // Before Fill, so that no component is added to an active object.
    scene.Hold(root);
    Builder(scene).Fill(root, from);
    return root;
}

SceneObject& Scene::Make(const ObjectTemplate& from, Transform* parent)
{
    SceneObject& root = detail::BuildTemplate(*this, from);
    root.name += "(Clone)";
    return Release(root, parent, from.Tree()["active"].Bool(true));
}

SceneObject& Scene::Clone(const SceneObject& from, Transform* parent)
{
    std::vector<std::pair<const SceneObject*, SceneObject*>> copies;
    // References within the copied tree lead to the copies; those to objects outside it, and null,
    // stay as they are.
    const auto copyOf = [&](SceneObject* object) {
        const auto found = std::ranges::find(copies, object, [](const auto& entry) { return entry.first; });
        return found == copies.end() ? object : found->second;
    };
    const auto copy = [&](const auto& self, const SceneObject& source, SceneObject& made) -> void {
        copies.emplace_back(&source, &made);
        made.tag = source.tag;
        made.layer = source.layer;
        made.transform.SetLocalPosition(source.transform.LocalPosition());
        made.transform.SetLocalRotation(source.transform.LocalRotation());
        made.transform.SetLocalScale(source.transform.LocalScale());
        for (Component* component : source.components)
            made.AddComponent(component->Type()).enabled = component->enabled;
        for (const Transform* child : source.transform.Children()) {
            SceneObject& below = Create(child->object.name, &made.transform);
            below.activeSelf = child->object.activeSelf;
            self(self, child->object, below);
        }
    };
    // Made without a parent: if `parent` lies within `from`, a root already attached there would
    // be walked by the copying itself.
    SceneObject& root = Create(from.name + "(Clone)");
    Hold(root);
    copy(copy, from, root);
    for (const auto& [source, made] : copies) {
        // A constructor may have added components of its own: only what both have in the same place is copied.
        const std::size_t count = std::min(source->components.size(), made->components.size());
        for (std::size_t i = 0; i < count; ++i) {
            Component& to = *made->components[i];
            if (&to.Type() != &source->components[i]->Type()) continue;
            for (const FieldInfo& field : to.Type().fields)
                field.type->copy(FieldAddress(to, field), FieldAddress(*source->components[i], field), copyOf);
        }
    }
    // activeSelf, not active: a copy of an object hidden only by its parent shows under an active
    // one.
    return Release(root, parent, from.activeSelf);
}

void Scene::Hold(SceneObject& object) { object.activeSelf = object.active = false; }

SceneObject& Scene::Release(SceneObject& object, Transform* parent, bool active)
{
    // The parent comes first, so activation finds the object in its final place.
    if (parent) object.transform.SetParent(parent, false);
    object.SetActive(active);
    return object;
}

SceneObject& detail::MakeFromTemplate(const ObjectTemplate* asset, const Ref<SceneObject>& inScene, Transform* parent)
{
    // Without a parent the current scene receives the object. An asset goes before a pattern in
    // the scene.
    Scene& scene = parent ? parent->object.GetScene() : Scene::Current();
    if (asset) return scene.Make(*asset, parent);
    if (!inScene) throw Error(ErrorKind::None, "an empty template can make no object");
    return scene.Clone(*inScene, parent);
}

} // namespace engine
