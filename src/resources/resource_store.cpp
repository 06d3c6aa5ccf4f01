/*
 * Finds assets by their path and keeps them in one cache. A load looks in the cache, then among
 * layouts and files in the authored or built-in folder, and last in the bundle that the path
 * belongs to. LoadNow answers at once and can only use a bundle that is already open; Load may
 * download one, reads it in the background and answers on the main thread through Finish. Requests
 * for a path that is being loaded share one list of callbacks. Services of the current scene keep
 * bundles open for a moment and take unused assets out of the cache again.
 */
#include "resources/resource_store.h"

#include "core/platform/developer_build.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "resources/bundles/asset_bundle_path.h"
#include "resources/master_text.h"

#include "engine/asset_file.h"
#include "engine/background.h"
#include "engine/graphics/texture.h"
#include "engine/log.h"
#include "engine/main_queue.h"
#include "engine/platform/files.h"
#include "engine/scene.h"
#include "engine/ui/layout/layout_text.h"
#include "engine/ui/plain_template.h"
#include "engine/ui/ui_plate.h"

#include <algorithm>
#include <unordered_set>

namespace yondel {
namespace {

/// Keeps bundles open for two seconds after their last use, so that a series of loads opens each one only once.
class RecentBundles final : public SceneService {
public:
    // The check runs at the end of each frame, so a bundle is never closed in the middle of a
    // series of loads within one frame.
    explicit RecentBundles(Scene& scene) : scene(scene)
    {
        scene.AddStep(FrameStep::End, [this] {
            std::erase_if(bundles, [this](const auto& entry) { return entry.second.until < this->scene.time.now; });
        });
    }
    // Using a bundle again replaces its entry and so extends the time: a bundle used at 10 and at
    // 11 seconds stays open until the first frame that ends after 13.
    void Keep(const BundleHold& bundle) { bundles[bundle->Name()] = {bundle, scene.time.now + 2}; }

private:
    struct Entry {
        BundleHold bundle;
        double until = 0;
    };
    Scene& scene;
    std::unordered_map<std::string, Entry> bundles;
};

// Does nothing without a scene or a bundle, so callers needn't check either. The bundle then
// closes with its last other holder.
void KeepForAMoment(const BundleHold& bundle)
{
    if (Scene* scene = Scene::CurrentOrNone(); scene && bundle) scene->Service<RecentBundles>().Keep(bundle);
}

/// Drops the interface's pictures and spoken lines that nobody has used for a while. Players scroll past thousands of
/// icons, see many loading pictures and hear hundreds of lines, which would fill the memory until the next area. They are
/// always loaded asynchronously, so one that is used again is simply read from its bundle again.
class IdleAssets final : public SceneService {
public:
    explicit IdleAssets(Scene& scene) : scene(scene) {}
    void Drop(std::unordered_map<std::string, std::shared_ptr<Asset>>& cache)
    {
        constexpr double patience = 10;
        // Called at every load, but looks through the cache at most once in ten seconds.
        if (scene.time.realNow < nextLook) return;
        nextLook = scene.time.realNow + patience;
        std::unordered_set<std::string> nowIdle;
        std::erase_if(cache, [&](const auto& entry) {
            const auto& [path, asset] = entry;
            // A count of one means that only the cache holds the asset. Entries known to be
            // missing have a count of zero and stay.
            if (asset.use_count() != 1) return false;
            const bool isPicture = path.starts_with("UI/") && path.ends_with(".png");
            if (!isPicture && !path.starts_with("Sound/Voice/")) return false;
            // An asset goes only when two looks in a row find it unused, so one that was just
            // loaded and not yet taken over has at least ten seconds.
            if (idle.contains(path)) return true;
            nowIdle.insert(path);
            return false;
        });
        // The paths are replaced, not added to: an asset that was in use at this look must be
        // found unused twice again.
        idle = std::move(nowIdle);
    }

private:
    Scene& scene;
    std::unordered_set<std::string> idle; // at the last look
    double nextLook = 0;
};

/// The clothes and other parts of avatars, and the pieces of yondels, with the time when each was last loaded.
class Wardrobe final : public SceneService {
public:
    explicit Wardrobe(Scene&) {}
    // Called for every asynchronous load, also when the asset is in the cache, since that shows
    // that it is still wanted.
    void Note(const std::string& path)
    {
        constexpr std::size_t kindLength = 10;
        const std::string_view kind = std::string_view(path).substr(0, kindLength);
        if (kind != "Chara/000/" && kind != "Chara/300/") return;
        // A folder of four digits has a model in one piece, such as that of an NPC. It is made only when the player comes
        // near, long after it was loaded. Clips are also used later.
        const bool isInOnePiece = path.find('/', kindLength) == kindLength + 4;
        // The first slash after the kind tells the length of the next folder's name. In
        // "Chara/300/0001/prefab/a.txt" it is at 14, which means four digits, so the path isn't
        // noted; in "Chara/000/001/0000/a.txt" it is at 13, and the path is noted.
        if (!isInOnePiece && path.find("/anim/") == path.npos) lastLoads[path] = now;
    }
    // Drops clothes that were last loaded 180 seconds ago or longer. The time used here advances
    // only by these calls, so periods in which the caller leaves them out don't count.
    void Age(float seconds, std::unordered_map<std::string, std::shared_ptr<Asset>>& cache)
    {
        constexpr double patience = 180, interval = 10;
        now += seconds;
        if (now < nextLook) return;
        nextLook = now + interval;
        std::erase_if(lastLoads, [&](const auto& entry) {
            if (entry.second + patience > now) return false;
            const auto cached = cache.find(entry.first);
            // Something still worn keeps its old time. It therefore goes at the first look after
            // its last holder has let go, not another three minutes later.
            if (cached != cache.end() && cached->second.use_count() > 1) return false;
            if (cached != cache.end()) cache.erase(cached);
            // Forgets the path also when the asset has already left the cache by other means.
            return true;
        });
    }

private:
    std::unordered_map<std::string, double> lastLoads;
    double now = 0, nextLook = 0;
};

// Removes the extension. A dot in a folder's name doesn't count: "UI/a.png" becomes "UI/a", but
// "v1.2/a" stays as it is.
std::string WithoutEnding(const std::string& path)
{
    const auto dot = path.rfind('.');
    return dot == std::string::npos || path.find('/', dot) != std::string::npos ? path : path.substr(0, dot);
}

/// The path "Layouts/UIFade" stands for the layout of the class UIFade.
std::shared_ptr<Asset> TemplateOfLayout(std::string_view path)
{
    constexpr std::string_view folder = "Layouts/";
    // An unknown class gives no type, so that the caller goes on to look for a file.
    const ComponentType* type = path.starts_with(folder) ? FindComponentType(path.substr(folder.size())) : nullptr;
    return type ? std::const_pointer_cast<ObjectTemplate>(PlainTemplate(*type)) : nullptr;
}

std::optional<std::string> BundleOf(const std::string& path)
{
    return AssetBundlePath::GetAssetBundleNameFromAssetName(ResourceStore::GetAssetName(path));
}

} // namespace

// Makes the folder the source of built-in files and lists them once; files added later are found
// only after another call. It also forgets the authored folder and the cache, whose assets may
// come from the previous folders.
void ResourceStore::Serve(std::filesystem::path folder)
{
    builtInFolder = std::move(folder);
    authoredFolder.clear();
    builtIn.clear();
    Caches.clear();
    LoadLayouts(builtInFolder / "Layouts");
    // With an error code, a folder that is missing or can't be read ends the loop instead of
    // throwing, and leaves the list as far as it got.
    std::error_code error;
    for (std::filesystem::recursive_directory_iterator file(builtInFolder, error), end; !error && file != end;
        file.increment(error)) {
        // A folder with master data as text is listed as if it were the binary file. The iterator
        // doesn't enter it, so its JSON files don't become assets themselves.
        if (IsMasterText(file->path()))
            file.disable_recursion_pending();
        else if (!file->is_regular_file())
            continue;
        // Asset paths have forward slashes on all platforms.
        const std::string path = file->path().lexically_relative(builtInFolder).generic_string();
        // The key lacks the extension, so that callers may leave it out; the value keeps it for
        // finding the file.
        builtIn.emplace(WithoutEnding(path), path);
    }
    // Lets assets resolve their references through this store, and thus through the same cache.
    SetAssetSource([this](const std::string& path) { return LoadNow(path); },
        [this](const std::string& path, Loaded loaded) { Load(path, std::move(loaded)); });
}

void ResourceStore::ServeAuthored(std::filesystem::path folder)
{
    // Authored files take precedence over built-in ones, so what is cached may be outdated now.
    authoredFolder = std::move(folder);
    Clear();
}

std::string ResourceStore::GetAssetName(const std::string& path)
{
    return std::string(AssetBundlePath::DefaultRootPath) + path;
}

// Loads that are running aren't cancelled. They hold their own list of callbacks and still answer,
// but Finish no longer finds them here and doesn't cache their result.
void ResourceStore::Clear()
{
    Caches.clear();
    loading.clear();
}
void ResourceStore::Clear(const std::string& path)
{
    Caches.erase(path);
    loading.erase(path);
}

void ResourceStore::AgeClothes(float seconds)
{
    // While something is downloaded, a model may wait for its last part for long.
    if (!AssetBundleManager::IsDownloading()) Scene::Current().Service<Wardrobe>().Age(seconds, Caches);
}

// Returns true with an empty asset when the path is known to be missing. Callers can thus tell
// this from a path that hasn't been tried.
bool ResourceStore::TryLoadResourceFromCache(const std::string& path, std::shared_ptr<Asset>& asset) const
{
    const auto found = Caches.find(path);
    asset = found == Caches.end() ? nullptr : found->second;
    return found != Caches.end();
}

bool ResourceStore::IsValidCache(const std::string& path) const
{
    std::shared_ptr<Asset> asset;
    return TryLoadResourceFromCache(path, asset) && asset;
}

// Gives the file on disk and its path with the real extension, or an empty pair. An authored file
// must be asked for by its exact path, while built-in ones are found with a missing or different
// extension.
std::pair<std::filesystem::path, std::string> ResourceStore::FindBuiltIn(const std::string& path) const
{
    if (const auto made = authoredFolder / path;
        !authoredFolder.empty() && (is_regular_file(made) || IsMasterText(made)))
        return {made, path};
    const auto [file, end] = builtIn.equal_range(WithoutEnding(path));
    if (file == end) return {};
    // Prefers the file with exactly this extension.
    const auto same = std::find_if(file, end, [&](const auto& entry) { return entry.second == path; });
    // Without an exact match any file of that name will do: "Action/a" gives "Action/a.txt".
    const std::string& name = (same == end ? file : same)->second;
    return {builtInFolder / name, name};
}

std::shared_ptr<Asset> ResourceStore::LoadBuiltIn(const std::string& path)
{
    if (auto made = TemplateOfLayout(path)) return made;
    // Tries the variants in the given order. If a file is missing or can't be read, the next
    // variant has its turn.
    for (const std::string& variant : AssetBundleUtil::ActiveVariants()) {
        const auto [file, name] = FindBuiltIn(AssetBundlePath::GetAdditiveVariantPath(path, variant));
        if (name.empty()) continue;
        std::shared_ptr<Asset> asset;
        // Acts as a stack of the files being read, because reading one can load others through
        // LoadNow, which come back to this method.
        beingRead.push_back(path);
        Guard("built-in content", [&] {
            auto bytes = IsMasterText(file) ? ReadMasterText(file) : ReadFile(file);
            if (!bytes) return;
            asset = ReadAssetFile(name, std::move(*bytes), [this](const std::string& other) {
                // A file that refers back to one being read gets none for now; the reference is resolved when it is
                // used.
                return std::ranges::find(beingRead, other) == beingRead.end() ? LoadNow(other) : nullptr;
            });
            // The asset gets the path that was asked for, not that of the variant or the one with
            // the extension added.
            asset->path = path;
        });
        beingRead.pop_back();
        if (asset) return asset;
    }
    return nullptr;
}

// Lists the files directly in a folder, without their extensions. The folder must end with a
// slash: "Action/" gives "a" for "Action/a.txt", but with "Action" the slash that follows would
// look like that of a subfolder.
std::vector<std::string> ResourceStore::BuiltInNames(const std::string& folder) const
{
    std::vector<std::string> names;
    for (const auto& [name, file] : builtIn) {
        if (name.starts_with(folder) && name.find('/', folder.size()) == name.npos)
            names.push_back(name.substr(folder.size()));
    }
    std::ranges::sort(names);
    return names;
}

// For callers that can't wait. It never starts a download: when the bundle isn't open, the result
// is empty, and a later call may succeed.
std::shared_ptr<Asset> ResourceStore::LoadNow(const std::string& path)
{
    std::shared_ptr<Asset> asset;
    if (TryLoadResourceFromCache(path, asset)) return asset;
    asset = LoadBuiltIn(path);
    if (!asset) {
        const auto name = BundleOf(path);
        if (const BundleHold bundle = name ? AssetBundleManager::GetLoadedAssetBundle(*name) : nullptr) {
            Guard("content", [&] { asset = bundle->Load(path); });
            // Reading one asset is often followed by others from the same bundle.
            KeepForAMoment(bundle);
        }
    }
    // a missing asset isn't cached as missing, since its bundle may just not be open yet
    if (asset) Caches.emplace(path, asset);
    return asset;
}

// The callback can be called before this returns, namely when the asset is cached, built in or
// known to be missing. Callers must be ready for that.
void ResourceStore::Load(const std::string& path, Loaded loaded)
{
    if (Scene* scene = Scene::CurrentOrNone()) {
        scene->Service<IdleAssets>().Drop(Caches);
        scene->Service<Wardrobe>().Note(path);
    }
    std::shared_ptr<Asset> known;
    if (TryLoadResourceFromCache(path, known)) return loaded(known);
    // The first request for a path creates the list and does the work; later ones only add their
    // callback.
    Waiting& others = loading[path];
    if (others) return others->push_back(std::move(loaded));
    // Keeps a pointer of its own, since the entry can be removed by Clear while the load is still
    // running.
    const Waiting waiting = others = std::make_shared<std::vector<Loaded>>(1, std::move(loaded));
    if (auto asset = LoadBuiltIn(path)) return Finish(path, waiting, asset, true);
    const auto name = BundleOf(path);
    // Without a list of bundles, or after a failed download, a later attempt may succeed.
    const bool isListed = name && AssetBundleManager::Contains(*name);
    // A path without a bundle, or one that the loaded list doesn't have, is surely missing and is
    // cached as such.
    if (!isListed) return Finish(path, waiting, nullptr, !name || AssetBundleManager::IsInitialized());
    LoadFromBundle(path, *name, waiting, true);
}

// Opens the bundle, reads the asset in the background and returns to the main thread, which alone
// touches the cache and the callbacks. The last argument limits the repetition after damage to
// one.
void ResourceStore::LoadFromBundle(
    const std::string& path, const std::string& name, const Waiting& waiting, bool mayRepeat)
{
    AssetBundleManager::LoadAssetBundleAsync(name, [this, path, name, waiting, mayRepeat](const BundleHold& bundle) {
        // The bundle couldn't be opened, which may be temporary, so the path isn't cached as
        // missing.
        if (!bundle) return Finish(path, waiting, nullptr, false);
        // The callbacks and the bundle are handed back, so that the main thread destroys them.
        RunInBackground([this, path, name, mayRepeat, waiting = waiting, bundle = bundle]() mutable {
            std::shared_ptr<Asset> asset;
            Guard("content", [&] { asset = bundle->Load(path); });
            PostToMain([this, path, name, mayRepeat, waiting = std::move(waiting), bundle = std::move(bundle),
                           asset = std::move(asset)] {
                // Damage only shows when a file is read, so this is asked after loading. If the
                // second download is damaged as well, the load ends with an unsure result, and a
                // later request starts afresh.
                const bool isSpoilt = AssetBundleManager::DropDamaged(bundle);
                if (isSpoilt && mayRepeat) return LoadFromBundle(path, name, waiting, false); // downloads it again
                if (!isSpoilt) KeepForAMoment(bundle);
                Finish(path, waiting, asset, !isSpoilt);
            });
        });
    });
}

// Ends a load and answers all its callbacks. Being sure means that trying again would give the
// same result; only then is a missing asset cached.
void ResourceStore::Finish(const std::string& path, const Waiting& waiting, std::shared_ptr<Asset> asset, bool isSure)
{
    // After Clear, a newer load of the same path can be running.
    const auto found = loading.find(path);
    // Compares the lists themselves and not just the path: an older load must neither remove the
    // entry of a newer one nor overwrite its result.
    const bool isKept = found != loading.end() && found->second == waiting;
    // Removed before the callbacks run. One that loads the same path again then gets the cached
    // asset or starts a new load, and can't add to the list that is being walked through below.
    if (isKept) loading.erase(found);
    if (isDeveloperBuild && !asset && AssetBundleManager::IsInitialized())
        Log(LogKind::Info, "no such content: " + path);
    if (!asset && isSure && showsPlainPictures && path.ends_with(".png"))
        asset = std::make_shared<Texture>(StandInPicture(path), path);
    if (isKept && (asset || isSure)) Caches.insert_or_assign(path, asset);
    for (const Loaded& loaded : *waiting) Guard(path, [&] { loaded(asset); });
}

// Opens the bundle without loading the asset. Built-in files and paths without a bundle need none,
// so the callback gets an empty pointer at once.
void ResourceStore::OpenBundleOf(const std::string& path, std::function<void(BundleHold)> opened)
{
    const bool isBuiltIn = builtIn.contains(WithoutEnding(path));
    const auto name = isBuiltIn ? std::nullopt : BundleOf(path);
    if (!name) return opened(nullptr);
    AssetBundleManager::LoadAssetBundleAsync(*name, std::move(opened));
}

// Opens each bundle once, however many of the paths are in it. Those that can't be opened are left
// out of the result, which is in the order of opening and so can't be matched with the paths.
void ResourceStore::LoadAssetBundles(
    const std::vector<std::string>& paths, std::function<void(std::vector<BundleHold>)> loaded)
{
    std::vector<std::string> names;
    for (const std::string& path : paths) {
        const auto name = BundleOf(path);
        if (name && std::ranges::find(names, *name) == names.end()) names.push_back(*name);
    }
    // Without any bundle no callback would come to report the end.
    if (names.empty()) return loaded({});
    struct Opened {
        std::vector<BundleHold> bundles;
        std::size_t missing = 0;
    };
    const auto all = std::make_shared<Opened>();
    // Set to the full number before the first request. If it were counted up in the loop, a bundle
    // that is open already could bring it back to zero too early.
    all->missing = names.size();
    for (const std::string& name : names) {
        AssetBundleManager::LoadAssetBundleAsync(name, [all, loaded](const BundleHold& bundle) {
            if (bundle) all->bundles.push_back(bundle);
            if (--all->missing == 0) loaded(std::move(all->bundles));
        });
    }
}

namespace {

// Loads a list of assets, at most five at a time. The callbacks of running loads share ownership,
// so it lives until the last one has answered.
struct Preload : std::enable_shared_from_this<Preload> {
    std::vector<std::string> paths;
    std::function<void()> loaded;
    std::vector<std::shared_ptr<Asset>> assets; // kept until all are there, which may take long
    std::size_t next = 0;
    int running = 0;
    bool starting = false;

    // Fills the free places, and is called again whenever a load ends. With seven paths, five
    // start at once, and the sixth starts when the first of those is done.
    void Go()
    {
        // The loop that is running sees the freed place by itself. Without this, a long list of
        // cached assets would nest one call per asset.
        if (starting) return; // called back during LoadAssetAsync below
        starting = true;
        while (running < 5 && next < paths.size()) {
            ++running;
            LoadAssetAsync(paths[next++], [self = shared_from_this()](const auto& asset) {
                // A missing asset arrives here as an empty pointer and counts as done, too.
                self->assets.push_back(asset);
                --self->running;
                self->Go();
            });
        }
        starting = false;
        // The callback is taken out before it is called, so it can't be called twice. For an empty
        // list this happens in the first call.
        if (running == 0 && next == paths.size() && loaded) std::exchange(loaded, nullptr)();
    }
};

} // namespace

// The object must be owned by a shared pointer before Go is called, because Go hands out further
// ones to its callbacks.
void ResourceStore::PreloadMultipleAsync(std::vector<std::string> paths, std::function<void()> loaded)
{
    const auto preload = std::make_shared<Preload>();
    preload->paths = std::move(paths);
    preload->loaded = std::move(loaded);
    preload->Go();
}

// The paths are taken by value, since a coroutine can outlive the arguments of its caller.
Routine ResourceStore::PreloadMultipleAsyncCoroutine(std::vector<std::string> paths)
{
    Answer<bool> done;
    PreloadMultipleAsync(std::move(paths), [callback = done.Callback()] { callback(true); });
    co_await done;
}

Routine ResourceStore::PreloadAsyncCoroutine(std::string path)
{
    co_await PreloadMultipleAsyncCoroutine({std::move(path)});
}

} // namespace yondel
