#pragma once
#include "resources/bundles/asset_bundle_additional_info.h"
#include "resources/bundles/asset_bundle_manifest.h"
#include "resources/bundles/loaded_asset_bundle.h"

#include "engine/event.h"
#include "engine/routine.h"

#include <functional>
#include <optional>

namespace yondel {

/// Progress of a batch of downloads. Other downloads don't count.
class DownloadProgressData {
public:
    DownloadProgressData() = default;
    explicit DownloadProgressData(std::vector<std::string> names);
    int MaxAssetCount = 0;
    int CurrentAssetCount() const; // doesn't count failed downloads
    float AssetsDownloadProgress() const;
    /// Whether none of the downloads is still waiting or running; some may have failed.
    bool IsFinish() const;
    /// A text for developers with the counts and the current download.
    std::string ToString() const;

private:
    std::vector<std::string> names;
};

/// The asset bundles of the chosen world: their server, their list, and those that are open or being downloaded. A
/// bundle is downloaded when it is first needed and then kept on the device.
class AssetBundleManager {
public:
    static constexpr int ParallelDownloadCount = 4;
    static constexpr int RetryLimitCount = 3;

    /// `absolutePath` is the base URL of the world's content.
    static void SetSourceAssetBundleURL(const std::string& absolutePath);
    static const std::string& BaseDownloadingURL();
    /// Downloads the list of bundles. Drops bundles, downloads and errors of the previous world. Returns whether the
    /// list could be read.
    static RoutineOf<bool> Initialize();
    static bool IsInitialized();
    /// Drops the world's content; IsInitialized is false afterwards.
    static void Finalize();
    /// Downloads the sizes and the build's hash, in up to five attempts.
    static RoutineOf<bool> InitializeAdditionalInfo();
    static const AssetBundleAdditionalInfo& AdditionalInfo();

    /// Replaces the bundle's variant by the one that this player gets.
    static std::string RemapVariantName(const std::string& assetBundleName);
    /// Whether this build has the bundle in a variant for this player.
    static bool Contains(const std::string& assetBundleName);
    /// Opens a bundle and its dependencies, downloading what is missing. `loaded` is called once, during the call or in
    /// a later frame; with none when the bundle doesn't exist or a part can't be loaded.
    static void LoadAssetBundleAsync(const std::string& assetBundleName, std::function<void(BundleHold)> loaded);
    /// None unless the bundle and its dependencies are open now.
    static BundleHold GetLoadedAssetBundle(const std::string& assetBundleName);

    /// Removes damaged files of this bundle from the device, so that they are downloaded again. Returns false when none
    /// is damaged.
    static bool DropDamaged(const BundleHold& bundle);

    /// Raised at the start of the next frame with the names of bundles whose download has finally failed.
    static inline Event<const std::vector<std::string>&> OnDownloadError;
    /// False while the device has no space for further bundles.
    static bool CanStore();
    /// While paused, running downloads continue, but no other one starts.
    static void SetPausingDownload(bool pause);
    static bool IsPausingDownload();
    static bool IsDownloading();
    static float GetDownloadProgress(); // progress of the current download
    static std::string CurrentDownloadAssetBundleName();
    static void AddDownloadQueue(const std::string& assetBundleName);
    static void ClearDownloadQueue();
    static DownloadProgressData DownloadAllAssets(const std::vector<std::string>& names);

    /// While off, GetDownloadAssets(progress) takes a larger part of each frame.
    static inline bool IsBackgroundWork = true;
    using CheckProgress = std::function<void(int done, int total, float share)>;
    /// The names of all bundles of this build that are neither on the device nor in the download queue. The search is
    /// spread over several frames. None when another world is chosen meanwhile.
    static RoutineOf<std::optional<std::vector<std::string>>> GetDownloadAssets(CheckProgress progress);
    /// Lists those of the given bundles that are neither on the device nor in the download queue.
    static std::vector<std::string> GetDownloadAssets(const std::vector<std::string>& names);
    static std::int64_t GetDownloadSize(const std::vector<std::string>& names);

    /// Whether all wanted bundles of this build were downloaded, as SaveLatestManifestMd5 has recorded on this device.
    static bool IsLatestManifest();
    static void SaveLatestManifestMd5();
    static void ClearLatestManifestMd5();
    static std::string GenerateManifestMd5();
    /// Whether the server has published another build since this one was loaded.
    static RoutineOf<bool> CheckNewAssetBundleManifest();

    /// Marks bundles as recently used, so that they are deleted last when space is needed.
    static void AllAssetsMarkAsUsed(const std::vector<std::string>& exceptThese);
    static std::int64_t CachingDiskSpace(std::int64_t totalAssetSize);
    static void SetAssetBundleCachingDiskSpace();
    /// Returns whether all files could be deleted.
    static bool ClearAllDownloadedAssetBundle();
};

} // namespace yondel
