#pragma once
#include "engine/asset.h"
#include "engine/field.h"
#include "engine/json.h"
#include "engine/scene_object.h"

namespace engine {

class Scene;

/// A tree of objects with their components and fields, ready to be made as often as wanted. Its text is JSON:
///     { "name": "Cell", "components": [ { "type": "UIChannelCell", "channelLabel": "#number" } ],
///       "children": [ { "id": "number", "position": [0, 10, 0], "components": [ { "type": "UILabel" } ] } ] }
/// An object has: id (unique in the file), name (default: the id), active, layer, tag, position, rotation (degrees),
/// scale, components, children; `use` puts another template, such as a model, here and `set` changes fields of it
/// ("id.field"). A component's `type` is its class. A field that is itself called `type` is written `.type`.
class ObjectTemplate : public Asset {
public:
    ObjectTemplate(Json tree, std::string path);
    static std::shared_ptr<const ObjectTemplate> Parse(std::string_view text, std::string path);
    const Json& Tree() const { return tree; }
    const std::string& Name() const { return name; }

private:
    Json tree;
    std::string name;
};

namespace detail {
/// The whole tree with its fields set, still inactive.
SceneObject& BuildTemplate(Scene& scene, const ObjectTemplate& from);
SceneObject& MakeFromTemplate(const ObjectTemplate* asset, const Ref<SceneObject>& inScene, Transform* parent);
} // namespace detail

/// A template that makes objects with a T: an asset, or an object that stands in the window itself as a pattern.
template <class T> class Template {
public:
    Template() = default;
    Template(std::shared_ptr<const ObjectTemplate> asset, Ref<SceneObject> inScene = {})
        : asset(std::move(asset)), inScene(inScene)
    {
    }
    explicit Template(SceneObject& pattern) : inScene(&pattern) {}
    explicit operator bool() const { return asset || inScene; }
    bool IsSame(const Template& other) const { return asset == other.asset && inScene == other.inScene; }
    /// The pattern object, for callers that hide it; none for an asset.
    SceneObject* Pattern() const { return inScene.Get(); }
    const std::shared_ptr<const ObjectTemplate>& AssetOrNone() const { return asset; }

    /// A new object, active when its pattern is. Throws when the template is none or makes no T.
    T& Make(Transform* parent) const
    {
        SceneObject& made = detail::MakeFromTemplate(asset.get(), inScene, parent);
        if constexpr (std::is_same_v<T, SceneObject>) {
            return made;
        } else {
            if (T* component = made.template FirstBelow<T>(true)) return *component;
            throw Error(ErrorKind::None, "template '" + made.name + "' has no component of the wanted type");
        }
    }
    void CopyFrom(const Template& other, const ObjectCopies& copies)
    {
        asset = other.asset;
        inScene = other.inScene ? copies(other.inScene.Get()) : nullptr;
    }

private:
    std::shared_ptr<const ObjectTemplate> asset;
    Ref<SceneObject> inScene;
};

} // namespace engine
