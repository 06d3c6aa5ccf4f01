#pragma once
#include "resources/bundles/loaded_asset_bundle.h"

#include "core/common.h"
#include "engine/data_asset.h"
#include "engine/routine.h"

#include <filesystem>

namespace yondel {

/// Loads content by its path below the root, such as "UI/Font/Reference/NormalFont.prefab". It searches loaded assets,
/// the application's own files, then the bundles. Missing content gives none, not an error.
///     ResourceStore::Instance().LoadResourceAsync<Texture>(path, WhileAlive(*this, [this](auto texture) { ... }));
class ResourceStore : public SingletonClass<ResourceStore> {
public:
    static ResourceStore& Instance() { return GetInstance(); }
    /// Makes this store the source of all assets. `builtInFolder` has the files that are part of the application.
    void Serve(std::filesystem::path builtInFolder);
    /// Until the next call of Serve, files in this folder take precedence over all others. Used by developer tools;
    /// call Clear(path) after changing a file.
    void ServeAuthored(std::filesystem::path folder);

    /// Whether missing pictures and effects are replaced by plain ones. For worlds without finished art.
    bool showsPlainPictures = false;

    /// Only finds assets that are loaded, built in or in an open bundle. Assets that are needed at once must be
    /// preloaded.
    template <class T> std::shared_ptr<T> LoadResource(const std::string& path) { return AssetAs<T>(LoadAsset(path)); }
    /// `loaded` is called once, and only later if the asset must first be loaded from a bundle.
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

    /// Also passes on the asset's bundle, which stays open as long as the caller keeps it; none for built-in assets.
    template <class T> void LoadAssetBundleWithResourceAsync(
        const std::string& path, std::function<void(std::shared_ptr<T>, BundleHold)> loaded)
    {
        OpenBundleOf(path, [this, path, loaded = std::move(loaded)](const BundleHold& hold) {
            LoadResourceAsync<T>(path, [loaded, hold](std::shared_ptr<T> asset) { loaded(std::move(asset), hold); });
        });
    }
    /// Opens the bundles that contain these paths. They stay open as long as the caller keeps them.
    void LoadAssetBundles(const std::vector<std::string>& paths, std::function<void(std::vector<BundleHold>)> loaded);

    /// Loads assets into the cache, five at a time.
    void PreloadMultipleAsync(std::vector<std::string> paths, std::function<void()> loaded = {});
    Routine PreloadMultipleAsyncCoroutine(std::vector<std::string> paths);
    Routine PreloadAsyncCoroutine(std::string path);

    /// Returns false when the cache doesn't know the asset. Otherwise `asset` is the result, none for a missing asset.
    bool TryLoadResourceFromCache(const std::string& path, std::shared_ptr<Asset>& asset) const;
    /// Whether the asset is loaded.
    bool IsValidCache(const std::string& path) const;
    /// Empties the cache. Assets that are still in use stay valid.
    void Clear();
    void Clear(const std::string& path);
    /// Drops the parts of avatars and yondels that nobody has loaded for three minutes. Call it in each frame in which
    /// these models are made as soon as they are loaded; the time between these frames doesn't count.
    void AgeClothes(float seconds);
    static std::string GetAssetName(const std::string& path);
    /// Searches only the application's own files. The extension can be left out.
    std::shared_ptr<Asset> LoadBuiltIn(const std::string& path);
    /// The names of the application's files in a folder ("Settings/"), sorted and without extensions.
    std::vector<std::string> BuiltInNames(const std::string& folder) const;

private:
    using Loaded = std::function<void(std::shared_ptr<Asset>)>;
    std::shared_ptr<Asset> LoadNow(const std::string& path);
    /// The file for a path, and its name, whose extension tells the type.
    std::pair<std::filesystem::path, std::string> FindBuiltIn(const std::string& path) const;
    using Waiting = std::shared_ptr<std::vector<Loaded>>;
    void Load(const std::string& path, Loaded loaded);
    void LoadFromBundle(const std::string& path, const std::string& name, const Waiting& waiting, bool mayRepeat);
    void Finish(const std::string& path, const Waiting& waiting, std::shared_ptr<Asset> asset, bool isSure);
    void OpenBundleOf(const std::string& path, std::function<void(BundleHold)> opened);

    std::unordered_map<std::string, std::shared_ptr<Asset>> Caches; // none for assets that are known to be missing
    // after Clear, running loads still call back, but their result isn't cached
    std::unordered_map<std::string, Waiting> loading;
    // built-in files that are being read, each referred to by the one before
    std::vector<std::string> beingRead;
    std::filesystem::path builtInFolder, authoredFolder;
    // the application's files, keyed by path without the extension
    std::unordered_multimap<std::string, std::string> builtIn;
};

} // namespace yondel
