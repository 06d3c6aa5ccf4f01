/*
 * Turns the bytes of a content file into an asset, choosing the reader by the ending of the path.
 * Structured files are parsed as JSON first, and the assets they name are fetched through the
 * given source, which may come back into this code on the same thread. A chain kept for each
 * thread ends such recursion. What was fetched is attached to the finished asset and so stays
 * loaded with it.
 */
#include "engine/asset_file.h"

#include "engine/animation/clip.h"
#include "engine/data_asset.h"
#include "engine/graphics/font.h"
#include "engine/graphics/material_file.h"
#include "engine/graphics/mesh.h"
#include "engine/graphics/picture_file.h"
#include "engine/graphics/sprite.h"
#include "engine/log.h"
#include "engine/model/model_file.h"
#include "engine/object_template.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_mixer.h"

#include <algorithm>
#include <set>

namespace engine {
namespace {

std::string_view EndingOf(std::string_view path)
{
    // Without a slash, rfind gives npos, and npos + 1 is 0, so the whole path is the name. The dot
    // is sought in the name only: "a.b/c" has no ending.
    const auto name = path.substr(path.rfind('/') + 1);
    const auto dot = name.rfind('.');
    return dot == std::string_view::npos ? std::string_view() : name.substr(dot + 1);
}

bool IsOneOf(std::string_view ending, std::initializer_list<std::string_view> endings)
{
    return std::ranges::find(endings, ending) != endings.end();
}

void CollectNamed(const Json& json, std::set<std::string>& paths)
{
    for (const Json& item : json.Items()) CollectNamed(item, paths);
    for (const auto& [name, member] : json.Members()) {
        // Only a text under these names is a path. An object under the same name is searched like
        // other members.
        if ((name == "asset" || name == "use") && member.IsText())
            paths.insert(member.Text());
        else
            CollectNamed(member, paths);
    }
}

std::shared_ptr<const Asset::Others> LoadNamed(const Json& json, const AssetSource& source)
{
    std::set<std::string> paths;
    CollectNamed(json, paths);
    const auto others = std::make_shared<Asset::Others>();
    // Files may refer to each other in a circle: a file that is being read is left out here and loaded when it is used.
    // So is a file that is nested too deeply.
    constexpr std::size_t deepest = 30;
    // The paths being loaded on this thread, outermost first. If a and b name each other, reading
    // a pushes b, reading b pushes a, and the second reading of a skips b because it is in the
    // chain.
    static thread_local std::vector<std::string> asked;
    for (const std::string& path : paths) {
        if (asked.size() == deepest || std::ranges::find(asked, path) != asked.end()) continue;
        asked.push_back(path);
        // The destructor takes the path off the chain even when the source throws; otherwise later
        // readings on this thread would skip it.
        const struct Answered {
            ~Answered() { asked.pop_back(); }
        } answered;
        // A missing asset gets no entry, so that LoadAsset with these `others` asks the asset
        // source again instead of returning a stored null.
        if (auto asset = source(path)) others->emplace(path, std::move(asset));
    }
    return others->empty() ? nullptr : others;
}

std::shared_ptr<Asset> ReadStructured(
    std::string_view ending, const std::string& path, std::string_view text, const AssetSource& source)
{
    Json json = Json::Parse(text, path);
    if (!json.IsObject()) throw Error(ErrorKind::Format, path + ": an object is expected");
    // Must come before the branches below, which move the JSON into the asset.
    const auto others = LoadNamed(json, source);
    std::shared_ptr<Asset> asset;
    // "sprites" is looked for before the ending "asset", so a .prefab or .asset file that has it
    // becomes an atlas.
    if (ending == "mat") {
        asset = ReadMaterial(json, path, others ? *others : Asset::Others());
    } else if (json.Find("sprites")) {
        // The default iterator only gives both branches one type; `others` is tested again before
        // it is compared. The atlas gets a null texture when none was found or the asset is of
        // another class.
        const auto found = others ? others->find(json["texture"]["asset"].Text()) : Asset::Others::const_iterator();
        asset = Atlas::Parse(
            json, path, others && found != others->end() ? std::dynamic_pointer_cast<Texture>(found->second) : nullptr);
    } else if (ending == "asset") {
        asset = std::make_shared<DataAsset>(std::move(json));
    } else {
        // Without its model the template would make an empty object. After an error the caller can use a better
        // stand-in.
        if (const std::string& used = json["use"].Text();
            EndingOf(used) == "glb" && !(others && others->contains(used)))
            throw Error(ErrorKind::Format, path + ": its model " + used + " can't be read");
        asset = std::make_shared<ObjectTemplate>(std::move(json), path);
    }
    asset->others = others;
    return asset;
}

bool IsStructured(std::string_view ending) { return IsOneOf(ending, {"prefab", "asset", "mat"}); }

} // namespace

std::shared_ptr<Asset> ReadAssetFile(const std::string& path, std::string bytes, const AssetSource& others)
{
    const std::string_view ending = EndingOf(path);
    std::shared_ptr<Asset> asset;
    if (IsStructured(ending)) {
        asset = ReadStructured(ending, path, bytes, others);
    } else if (IsOneOf(ending, {"png", "jpg", "tga"})) {
        asset = TextureFromFile(bytes, path);
    } else if (ending == "anim") {
        // Clips come in two formats under one ending, so the content decides.
        asset = IsModelFile(bytes) ? ReadClipFile(bytes, path) : AnimationClip::Parse(bytes, path);
    } else if (ending == "glb") {
        asset = ReadModelFile(bytes, path);
    } else if (ending == "mesh") {
        asset = ReadMeshFile(bytes, path);
    } else if (IsOneOf(ending, {"ogg", "wav"})) {
        const auto* first = reinterpret_cast<const std::byte*>(bytes.data());
        asset = AudioClip::Decode({first, first + bytes.size()}, path);
    } else if (ending == "mixer") {
        asset = AudioMixer::Parse(bytes, path);
    } else if (IsOneOf(ending, {"ttf", "otf"})) {
        asset = Font::Decode(std::move(bytes), path);
    } else {
        // Endings are compared exactly, including case: "a.PNG" and "a.jpeg" end up here as texts.
        auto text = std::make_shared<TextAsset>();
        text->text = std::move(bytes);
        asset = std::move(text);
    }
    asset->path = path;
    return asset;
}

std::vector<std::string> AssetsNamedIn(const std::string& path, std::string_view bytes)
{
    // Gives the direct references only, sorted and without duplicates because they come from a
    // set.
    if (!IsStructured(EndingOf(path))) return {};
    std::set<std::string> paths;
    CollectNamed(Json::Parse(bytes, path), paths);
    return {paths.begin(), paths.end()};
}

} // namespace engine
