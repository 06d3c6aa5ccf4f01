#pragma once
#include "resources/bundles/asset_bundle_additional_info.h"
#include "resources/bundles/asset_bundle_manifest.h"
#include "resources/bundles/loaded_asset_bundle.h"

#include "engine/event.h"
#include "engine/routine.h"

#include <functional>
#include <optional>

namespace yondel {

/// How far a download of many bundles has come. Only its own bundles count.
class DownloadProgressData {
public:
    DownloadProgressData() = default;
    explicit DownloadProgressData(std::vector<std::string> names);
    int MaxAssetCount = 0;
    int CurrentAssetCount() const; // without those that failed
    float AssetsDownloadProgress() const;
    /// Nothing is left to wait for; some may have failed.
    bool IsFinish() const;
    /// For developers: how many there are, and the one that is on its way.
    std::string ToString() const;

private:
    std::vector<std::string> names;
};

/// The bundles of the world that the player has chosen: where they are, which there are, and those that are in use or
/// on their way. A bundle is downloaded when it is first needed, and stays on the device.
class AssetBundleManager {
public:
    static constexpr int ParallelDownloadCount = 4;
    static constexpr int RetryLimitCount = 3;

    /// The world's content base.
    static void SetSourceAssetBundleURL(const std::string& absolutePath);
    static const std::string& BaseDownloadingURL();
    /// Fetches the list of bundles, also when there is one: bundles, downloads and errors of the world before are
    /// dropped. Answers whether it has come.
    static RoutineOf<bool> Initialize();
    static bool IsInitialized();
    /// Forgets the world's content, as before the first Initialize.
    static void Finalize();
    /// Fetches what is published beside the bundles, in up to five attempts.
    static RoutineOf<bool> InitializeAdditionalInfo();
    static const AssetBundleAdditionalInfo& AdditionalInfo();

    /// With the variant that this player sees.
    static std::string RemapVariantName(const std::string& assetBundleName);
    /// Whether the build has this bundle, in any variant for this player.
    static bool Contains(const std::string& assetBundleName);
    /// Opens a bundle with all that it needs. `loaded` is called once, during the call or in a later frame, with none
    /// when there is no such bundle or something of it can't be had.
    static void LoadAssetBundleAsync(const std::string& assetBundleName, std::function<void(BundleHold)> loaded);
    /// None unless it is open at this moment, with all that it needs.
    static BundleHold GetLoadedAssetBundle(const std::string& assetBundleName);

    /// Sees to it that files of this bundle that the disk has spoilt are fetched again. False when there are none.
    static bool DropDamaged(const BundleHold& bundle);

    /// Bundles whose download was given up, at the start of the next frame.
    static inline Event<const std::vector<std::string>&> OnDownloadError;
    /// False while the device has no room for what arrives.
    static bool CanStore();
    /// While it is on, downloads that run go on and no other begins.
    static void SetPausingDownload(bool pause);
    static bool IsPausingDownload();
    static bool IsDownloading();
    static float GetDownloadProgress(); // of the first one
    static std::string CurrentDownloadAssetBundleName();
    static void AddDownloadQueue(const std::string& assetBundleName);
    static void ClearDownloadQueue();
    static DownloadProgressData DownloadAllAssets(const std::vector<std::string>& names);

    /// Finds what of the build is missing on this device, a little in each frame, more while the player waits for it.
    /// None when another build has taken its place meanwhile.
    static inline bool IsBackgroundWork = true;
    using CheckProgress = std::function<void(int done, int total, float share)>;
    static RoutineOf<std::optional<std::vector<std::string>>> GetDownloadAssets(CheckProgress progress);
    /// Those of these bundles that are missing.
    static std::vector<std::string> GetDownloadAssets(const std::vector<std::string>& names);
    static std::int64_t GetDownloadSize(const std::vector<std::string>& names);

    /// Whether all that the player wanted of this build has been downloaded; remembered on this device.
    static bool IsLatestManifest();
    static void SaveLatestManifestMd5();
    static void ClearLatestManifestMd5();
    static std::string GenerateManifestMd5();
    /// Whether another build has been published since this one was loaded.
    static RoutineOf<bool> CheckNewAssetBundleManifest();

    /// So that they aren't the first to go when room is needed.
    static void AllAssetsMarkAsUsed(const std::vector<std::string>& exceptThese);
    static std::int64_t CachingDiskSpace(std::int64_t totalAssetSize);
    static void SetAssetBundleCachingDiskSpace();
    /// Answers whether all is gone.
    static bool ClearAllDownloadedAssetBundle();
};

} // namespace yondel
