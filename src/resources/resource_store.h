#pragma once
#include "resources/bundles/loaded_asset_bundle.h"

#include "core/common.h"
#include "engine/data_asset.h"
#include "engine/routine.h"

#include <filesystem>

namespace yondel {

/// Content by its path below the root, as in "UI/Font/Reference/NormalFont.prefab": from what has been loaded before,
/// from what came with the application, from the bundles. What is missing is none, never an error.
///     ResourceStore::Instance().LoadResourceAsync<Texture>(path, WhileAlive(*this, [this](auto texture) { ... }));
class ResourceStore : public SingletonClass<ResourceStore> {
public:
    static ResourceStore& Instance() { return GetInstance(); }
    /// From then on everything that loads by path is served from here. The folder holds what came with the application.
    void Serve(std::filesystem::path builtInFolder);
    /// Until then, what developers make in this folder goes before everything else. Whoever writes there clears the
    /// path.
    void ServeAuthored(std::filesystem::path folder);

    /// Whether a picture that is surely missing shows as a stand-in that differs by its name. For worlds whose art
    /// isn't made yet.
    bool showsPlainPictures = false;

    /// Finds only what is on the device and open at this moment: features load ahead what they need at once.
    template <class T> std::shared_ptr<T> LoadResource(const std::string& path) { return AssetAs<T>(LoadAsset(path)); }
    /// The callback runs once, during the call when the asset is known already.
    template <class T> void LoadResourceAsync(const std::string& path, std::function<void(std::shared_ptr<T>)> loaded)
    {
        LoadAssetAsync(
            path, [loaded = std::move(loaded)](const std::shared_ptr<Asset>& asset) { loaded(AssetAs<T>(asset)); });
    }
    template <class T> RoutineOf<std::shared_ptr<T>> LoadResourceAsyncCoroutine(std::string path)
    {
        Answer<std::shared_ptr<T>> loaded;
        LoadResourceAsync<T>(path, loaded.Callback());
        co_return co_await loaded;
    }

    /// Also keeps the asset's bundle open until the caller lets go of it; an asset that came with the application has
    /// none.
    template <class T> void LoadAssetBundleWithResourceAsync(
        const std::string& path, std::function<void(std::shared_ptr<T>, BundleHold)> loaded)
    {
        OpenBundleOf(path, [this, path, loaded = std::move(loaded)](const BundleHold& hold) {
            LoadResourceAsync<T>(path, [loaded, hold](std::shared_ptr<T> asset) { loaded(std::move(asset), hold); });
        });
    }
    /// Opens the bundles that hold these paths. They stay open as long as somebody keeps the answer.
    void LoadAssetBundles(const std::vector<std::string>& paths, std::function<void(std::vector<BundleHold>)> loaded);

    /// Loads ahead, five at a time.
    void PreloadMultipleAsync(std::vector<std::string> paths, std::function<void()> loaded = {});
    Routine PreloadMultipleAsyncCoroutine(std::vector<std::string> paths);
    Routine PreloadAsyncCoroutine(std::string path);

    /// False when nobody has looked for it yet; then true, also when there is no such asset.
    bool TryLoadResourceFromCache(const std::string& path, std::shared_ptr<Asset>& asset) const;
    /// Whether the asset is there.
    bool IsValidCache(const std::string& path) const;
    /// What is in use elsewhere stays usable.
    void Clear();
    void Clear(const std::string& path);
    static std::string GetAssetName(const std::string& path);
    /// Only what came with the application, also without its ending.
    std::shared_ptr<Asset> LoadBuiltIn(const std::string& path);
    /// What came with the application in this folder ("Settings/"), without its endings, in order.
    std::vector<std::string> BuiltInNames(const std::string& folder) const;

private:
    using Loaded = std::function<void(std::shared_ptr<Asset>)>;
    std::shared_ptr<Asset> LoadNow(const std::string& path);
    /// Its file, and the name that says by its ending what it is.
    std::pair<std::filesystem::path, std::string> FindBuiltIn(const std::string& path) const;
    using Waiting = std::shared_ptr<std::vector<Loaded>>;
    void Load(const std::string& path, Loaded loaded);
    void Finish(const std::string& path, const Waiting& waiting, std::shared_ptr<Asset> asset, bool isSure);
    void OpenBundleOf(const std::string& path, std::function<void(BundleHold)> opened);

    std::unordered_map<std::string, std::shared_ptr<Asset>> Caches; // none for what is surely missing
    std::unordered_map<std::string, Waiting> loading; // what a Clear has taken out is handed over, but not kept
    std::vector<std::string> beingRead;               // built-in files, each named by the one before
    std::filesystem::path builtInFolder, authoredFolder;
    std::unordered_multimap<std::string, std::string> builtIn; // files by their path without the ending
};

} // namespace yondel
