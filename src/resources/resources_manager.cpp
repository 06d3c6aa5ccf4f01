/*
 * Turns ids of windows, resources, icons and music into paths and loads what is there, mostly
 * through the shared asset functions. Where a template is missing, DataLoad can replace it by a
 * plain one made from a component class that was registered with SetPlainClass. The code also
 * keeps two sets of bundles open for as long as they are wanted, and reads the master data for a
 * world. Functions with a callback may call it at once or later, while those that return an asset
 * need it to be available already.
 */
#include "resources/resources_manager.h"

#include "resources/bundles/asset_bundle_manager.h"
#include "resources/bundles/asset_bundle_path.h"
#include "resources/resource_store.h"

#include "core/platform/developer_build.h"
#include "core/platform/platform_configs.h"
#include "engine/animation/clip.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"
#include "engine/json.h"
#include "engine/ui/plain_template.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/world_table_helper.h"
#include "masterdata/schema.h"

#include <algorithm>
#include <map>

namespace yondel {
namespace {

// The index files are included several times, each time with a macro that picks another column.
// Names and paths of windows therefore have the same order, and both arrays are indexed by the
// enum's value.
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
// The empty entry takes index 0, so that the first resource in the index file has number 1.
constexpr std::string_view resourcePaths[] = {
    "",
#define RESOURCE(name, path) path,
#include "resources/resource_id.def"
#undef RESOURCE
};

// One map for each type of id. It is created on first use, so static initializers can register
// classes in whatever order they run, and it is never destroyed, so it remains usable while the
// program exits.
template <class Id> std::map<Id, const ComponentType*>& PlainClasses()
{
    static auto& classes = *new std::map<Id, const ComponentType*>;
    return classes;
}

/// Stands in for windows whose feature isn't registered, as in the test programs of other areas.
std::shared_ptr<const ObjectTemplate> EmptyBoard(std::string_view name)
{
    // The name goes into the JSON without escaping. That works because it comes from
    // `windowNames`, whose entries are identifiers turned into strings.
    return ObjectTemplate::Parse(
        R"({ "components": [ { "type": "UIPanel" } ], "children": [ { "id": "title", "components": [
        { "type": "UILabel", "width": 600, "height": 40, "text": ")" +
            std::string(name) + R"(" } ] } ] })",
        std::string(name) + ".prefab");
}

// Tries in turn the shipped template, the plain one of a registered class and, in developer
// builds, an empty board with the window's name. The last needs a name, so resources, which have
// none, end with none. `name` may be captured as a view because it points to a string literal.
template <class Id> void Load(Id id, const std::string& path, std::string_view name, TemplateAction onResult)
{
    // Without a path the callback runs before this function returns, and no replacement is tried.
    if (path.empty()) return onResult(nullptr);
    LoadAssetAsync(path, [id, name, onResult = std::move(onResult)](const std::shared_ptr<Asset>& asset) {
        auto shipped = std::dynamic_pointer_cast<const ObjectTemplate>(asset);
        if (shipped || !ResourcesManager::usesPlainTemplates) return onResult(std::move(shipped));
        const auto found = PlainClasses<Id>().find(id);
        if (found != PlainClasses<Id>().end()) return onResult(PlainTemplate(*found->second));
        onResult(name.empty() || !isDeveloperBuild ? nullptr : EmptyBoard(name));
    });
}

} // namespace

// The view points into a static table, so it stays valid. It is empty for an index that is no
// window.
std::string_view NameOf(WindowIndex index)
{
    return IsWindow(index) ? windowNames[static_cast<int>(index)] : std::string_view();
}

// An entry "A/B" gives "UI/A/B.prefab". An unknown window or an entry without a path gives an
// empty string, which Load answers with none.
std::string ResourcesManager::PathOf(WindowIndex index)
{
    const std::string_view path = IsWindow(index) ? windowPaths[static_cast<int>(index)] : std::string_view();
    return path.empty() ? "" : "UI/" + std::string(path) + ".prefab";
}
// A negative id turns into a huge number in the conversion, so one upper limit covers both ends.
// Unlike windows, these paths get no "UI/" in front.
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

// Doesn't wait for a bundle to open, so what lies in a closed one must be preloaded.
TemplatePtr ResourcesManager::Now(const std::string& path) { return AssetAs<const ObjectTemplate>(LoadAsset(path)); }

// Unlike DataLoad, this has no plain replacement: a missing template arrives as none.
void ResourcesManager::Part(const std::string& path, const TemplateAction& onResult)
{
    if (path.empty()) return onResult(nullptr);
    LoadAssetAsync(path, [onResult](const auto& asset) { onResult(AssetAs<const ObjectTemplate>(asset)); });
}
void ResourcesManager::Picture(const std::string& path, const TextureAction& onResult)
{
    LoadAssetAsync(path, [onResult](const auto& asset) { onResult(AssetAs<Texture>(asset)); });
}
// A path that can't be made relative gives none at once, without a request.
void ResourcesManager::LoadFull(const std::string& path, LoadAction<Asset> onResult)
{
    const auto relative = AssetBundlePath::ToRelativePath(path);
    if (relative)
        LoadAssetAsync(*relative, std::move(onResult));
    else
        onResult(nullptr);
}

// Uses the same path as the list for avatars, so PreloadAvatarModel with this eye colour, face and
// model type makes the texture available here.
std::shared_ptr<Texture> ResourcesManager::LoadEye(uint eyeColorType, int faceType, uint modelType)
{
    return AssetAs<Texture>(LoadAsset(P::EyeColorPath(eyeColorType, faceType, modelType)));
}
std::shared_ptr<AnimationClip> ResourcesManager::LoadPlayerAnimationClip(const std::string& motionPath)
{
    return AssetAs<AnimationClip>(LoadAsset(motionPath));
}
std::shared_ptr<TextAsset> ResourcesManager::LoadActionData(const std::string& path)
{
    return AssetAs<TextAsset>(LoadAsset(path));
}
void ResourcesManager::LoadIconTex(const IconData& icon, const TextureAction& onResult)
{
    Picture(P::GetIconTexPath(icon.type, icon.code), onResult);
}
// An empty name must stay an empty path, which Part answers with none. GetAreaMapPath would
// otherwise be asked for a map without a name.
void ResourcesManager::LoadMapPrefab(uint mapRegionCode, const TemplateAction& onResult)
{
    const std::string name = MapRegionTableHelper::GetPrefabName(mapRegionCode);
    Part(name.empty() ? "" : P::GetAreaMapPath(name), onResult);
}
void ResourcesManager::LoadConditionMaterial(std::string_view filename, LoadAction<Material> onResult)
{
    LoadAssetAsync(P::GetConditionMaterialPath(filename), [onResult = std::move(onResult)](const auto& asset) {
        const auto material = AssetAs<Material>(asset);
        // Each caller gets a Material object of its own, so setting its values doesn't change the
        // one that others share.
        onResult(material ? std::make_shared<Material>(*material) : nullptr);
    });
}

// The callback also receives the hold on the bundle and must keep it for as long as the bundle has
// to stay open. Id 0 means no music and gives none for both.
void ResourcesManager::LoadBGM(int id, std::function<void(TemplatePtr, BundleHold)> onResult)
{
    if (id == 0) return onResult(nullptr, nullptr);
    ResourceStore::Instance().LoadAssetBundleWithResourceAsync<const ObjectTemplate>(
        P::GetBGMResourcePath(id), std::move(onResult));
}
std::shared_ptr<Asset> ResourcesManager::GetLoadData(const std::string& path)
{
    return ResourceStore::Instance().LoadBuiltIn(path);
}
TemplatePtr ResourcesManager::MakeDebugBattleCharacterInfo()
{
    // The application's own file comes first, and its path can do without an extension. The layout
    // is the fallback.
    const TemplatePtr shipped =
        AssetAs<const ObjectTemplate>(GetLoadData("UI/Parts_Common/Prefab/DebugBattleCharacterInfo"));
    return shipped ? shipped : Now("Layouts/DebugBattleCharacterInfo");
}
std::shared_ptr<TextAsset> ResourcesManager::OnGlimraLoadResourceEvent(const std::string& fileName)
{
    return AssetAs<TextAsset>(LoadAsset(fileName + ".bytes"));
}

// `set` is a reference and must outlive the routine, while `paths` is a copy that belongs to it.
Routine ResourcesManager::Open(AlwaysOpen& set, std::vector<std::string> paths)
{
    // Marks the set as wanted before anything is awaited, so a second call doesn't open the
    // bundles again. That call returns at once, perhaps before the first has finished.
    if (std::exchange(set.isWanted, true)) co_return;
    Answer<std::vector<BundleHold>> opened;
    ResourceStore::Instance().LoadAssetBundles(paths, opened.Callback());
    auto bundles = co_await opened;
    if (set.isWanted) set.bundles = std::move(bundles); // UnloadAlwaysOpenAssetbundle may have been called meanwhile
}
// Each path stands for the bundle that contains it. The files themselves aren't loaded, so one
// path is enough for a bundle.
Routine ResourcesManager::LoadAlwaysOpenAssetbundle()
{
    return Open(commonAssets,
        {"Action/ACT_FIELD_CHARA_COMMON.txt", "Camera/0101.anim", "Chara/410/0001/prefab/CP_410_0001_00.prefab",
            "Draw/Cubemap/Cubemap.tga", "Draw/Ocean/Ocean.shader", "Draw/PostEffect/FXAA_Vignette.shader",
            "Draw/Shaders/Yondel_Chara.cginc", "Draw/Morvane/GlimraCameraMotionBlur.mat",
            "UI/Font/Reference/NormalFont.prefab", "UI/Parts_Common/Atlas/cmn_font01.prefab",
            "UI/Parts_Common/Anim/DramaEffect/DramaExplosionShake.anim", "UI/Parts_Common/Window/GameMenu.prefab",
            "Sound/Se/10/sep10070.prefab", "Fx/ControllerFX/99/0001/prefab/EP_99_0001_00_0.prefab",
            "Fx/TzemvoFX/36/0002/prefab/EP_36_0002_01_1.prefab", "Fx/Glimra/01/0102/prefab/EP_01_0102_01_1.prefab",
            "Fx/Glimra/01/0103/prefab/EP_01_0103_11_0.prefab", "Fx/Glimra/06/0001/prefab/EP_06_0001_01_1.prefab",
            "Fx/Glimra/06/0002/prefab/EP_06_0002_01_1.prefab", "Fx/Glimra/07/0001/prefab/EP_07_0001_01_1.prefab"});
}
// These paths are also in the list above, but this set has its own holds, so it keeps its bundles
// open without the other set.
Routine ResourcesManager::LoadEventSceneAlwaysOpenAssetbundle()
{
    return Open(eventSceneCommonAssets,
        {"Action/ACT_FIELD_CHARA_COMMON.txt", "Chara/410/0001/prefab/CP_410_0001_00.prefab", "Draw/Cubemap/Cubemap.tga",
            "Draw/Shaders/Yondel_Chara.cginc", "Fx/ControllerFX/99/0001/prefab/EP_99_0001_00_0.prefab"});
}
// Resets the wanted flags together with the holds. An Open that is still waiting then sees that
// its set isn't wanted and drops its bundles, and a later call can open them anew.
void ResourcesManager::UnloadAlwaysOpenAssetbundle() { commonAssets = eventSceneCommonAssets = {}; }

// Clearing only removes the cache's own references, so assets in use survive. The event follows,
// so that its listeners find the cache already empty.
void ResourcesManager::ReleaseAllResources(bool clearCache)
{
    if (clearCache) ResourceStore::Instance().Clear();
    UnloadUnusedAssets();
}
/// Assets are reference-counted, so those without references are freed already.
void ResourcesManager::UnloadUnusedAssets() { OnUnloadUnusedAssets(); }

RoutineOf<bool> ResourcesManager::InitializeAssetBundle(std::string cdnUrl)
{
    // The address must be set before Initialize is called.
    AssetBundleManager::SetSourceAssetBundleURL(cdnUrl);
    co_return co_await AssetBundleManager::Initialize();
}

RoutineOf<bool> ResourcesManager::LoadDatabaseAsset()
{
    const std::string path(GlobalConstants::YONDEL_DATA_PATH);
    // A load for the previous world may still be running.
    ResourceStore::Instance().Clear(path);
    // Because of the Clear above, this doesn't get an older cached file.
    const auto file = co_await ResourceStore::Instance().LoadResourceAsyncCoroutine<TextAsset>(path);
    ResourceStore::Instance().Clear(path); // the file is large and not needed any more
    // A missing file gives false without touching the database. `file` stays in the coroutine
    // until the work in the background is done.
    co_return file&& co_await DatabaseAsset::GetInstance().DeserializeInBackground(file);
}

// Gives "attribute_" and the member's name in lower case. A value without a member keeps its
// number: if 99 has none, the result is "attribute_99".
std::string ResourcesManager::GetAttributeSpriteName(ATTRIBUTE attribute)
{
    const auto member = std::ranges::find(membersOf<ATTRIBUTE>, static_cast<std::int32_t>(attribute), &Member::value);
    if (member == membersOf<ATTRIBUTE>.end())
        return "attribute_" + std::to_string(static_cast<std::int32_t>(attribute));
    std::string name = member->name;
    // Converts only A to Z, so the result doesn't depend on the locale.
    for (char& c : name)
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c + ('a' - 'A'));
    return "attribute_" + name;
}

// Keeps the address of `type`, which must therefore live as long as the program uses the map.
// Registering a window again replaces its class.
void SetPlainClass(WindowIndex index, const ComponentType& type) { PlainClasses<WindowIndex>()[index] = &type; }
std::optional<WindowIndex> WindowShownBy(const ComponentType& type)
{
    // Searches in the order of the indices, so a class registered for several windows gives the
    // lowest one.
    for (const auto& [index, shown] : PlainClasses<WindowIndex>())
        if (shown == &type) return index;
    return std::nullopt;
}
void SetPlainClass(ResourceID id, const ComponentType& type) { PlainClasses<ResourceID>()[id] = &type; }

} // namespace yondel
