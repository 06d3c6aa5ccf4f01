#include "resources/resources_manager.h"

#include "engine/asset.h"
#include "engine/json.h"
#include "engine/ui/plain_template.h"

#include <map>

namespace yondel {
namespace {

constexpr std::string_view windowNames[] = {
#define WINDOW(name, path) #name,
#include "resources/window_index.def"
#undef WINDOW
};
constexpr std::string_view windowPaths[] = {
#define WINDOW(name, path) path,
#include "resources/window_index.def"
#undef WINDOW
};
constexpr std::string_view resourcePaths[] = {
    "",
#define RESOURCE(name, path) path,
#include "resources/resource_id.def"
#undef RESOURCE
};

template <class Id> std::map<Id, const ComponentType*>& PlainClasses()
{
    static auto& classes = *new std::map<Id, const ComponentType*>;
    return classes;
}

/// A window whose class is not built yet is an empty board.
std::shared_ptr<const ObjectTemplate> EmptyBoard(std::string_view name)
{
    return ObjectTemplate::Parse(
        R"({ "components": [ { "type": "UIPanel" } ], "children": [ { "id": "title", "components": [
        { "type": "UILabel", "width": 600, "height": 40, "text": ")" +
            std::string(name) + R"(" } ] } ] })",
        std::string(name) + ".prefab");
}

template <class Id> void Load(Id id, const std::string& path, std::string_view name, TemplateAction onResult)
{
    if (path.empty()) return onResult(nullptr);
    LoadAssetAsync(path, [id, name, onResult = std::move(onResult)](const std::shared_ptr<Asset>& asset) {
        auto shipped = std::dynamic_pointer_cast<const ObjectTemplate>(asset);
        if (shipped) return onResult(std::move(shipped));
        const auto found = PlainClasses<Id>().find(id);
        if (found != PlainClasses<Id>().end()) return onResult(PlainTemplate(*found->second));
        onResult(name.empty() ? nullptr : EmptyBoard(name));
    });
}

} // namespace

std::string_view NameOf(WindowIndex index)
{
    return IsWindow(index) ? windowNames[static_cast<int>(index)] : std::string_view();
}

std::string ResourcesManager::PathOf(WindowIndex index)
{
    const std::string_view path = IsWindow(index) ? windowPaths[static_cast<int>(index)] : std::string_view();
    return path.empty() ? "" : "UI/" + std::string(path) + ".prefab";
}
std::string ResourcesManager::PathOf(ResourceID id)
{
    const auto number = static_cast<std::size_t>(id);
    return number == 0 || number >= std::size(resourcePaths) ? "" : std::string(resourcePaths[number]) + ".prefab";
}

void ResourcesManager::DataLoad(WindowIndex index, TemplateAction onResult)
{
    Load(index, PathOf(index), NameOf(index), std::move(onResult));
}
void ResourcesManager::DataLoad(ResourceID id, TemplateAction onResult)
{
    Load(id, PathOf(id), {}, std::move(onResult));
}

void SetPlainClass(WindowIndex index, const ComponentType& type) { PlainClasses<WindowIndex>()[index] = &type; }
std::optional<WindowIndex> WindowShownBy(const ComponentType& type)
{
    for (const auto& [index, shown] : PlainClasses<WindowIndex>())
        if (shown == &type) return index;
    return std::nullopt;
}
void SetPlainClass(ResourceID id, const ComponentType& type) { PlainClasses<ResourceID>()[id] = &type; }

} // namespace yondel
