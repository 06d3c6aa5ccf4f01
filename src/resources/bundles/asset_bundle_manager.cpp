/*
 * Fetches the list of bundles of the chosen world, then opens bundles with their dependencies from
 * the device's cache, downloading those that aren't there. All of it works on one shared State,
 * whose Build exists from a successful Initialize until Finalize. A load collects its parts
 * through Build::Open, which answers at once for an open bundle and otherwise starts or joins a
 * file opening or a download. Files are opened in the background, and the results are posted to
 * the main thread, where the shared state changes. Routines that wait compare a counter afterwards
 * to notice that the world has changed.
 */
#include "resources/bundles/asset_bundle_manager.h"

#include "resources/bundles/asset_bundle_path.h"
#include "resources/bundles/bundle_downloads.h"

#include "core/player_prefs.h"
#include "engine/asset.h"
#include "engine/background.h"
#include "engine/log.h"
#include "engine/main_queue.h"
#include "engine/numbers.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/text.h"

#include <algorithm>
#include <chrono>
#include <unordered_set>

namespace yondel {
namespace {

constexpr std::string_view LatestManifestMd5Key = "LatestManifestMd5";
constexpr int attempts = 5; // for the files published with the bundles
constexpr int ok = 200;     // the status of an HTTP response

/// The content server's folder for this operating system.
std::string PlatformName()
{
    switch (Platform::Current().device->System()) {
    case SystemKind::Ios:
        return "iOS";
    case SystemKind::Windows:
        return "Windows";
    case SystemKind::MacOs:
        return "OSX";
    default:
        return "Android";
    }
}

std::filesystem::path CacheFolder() { return Platform::Current().device->CacheFolder() / "bundles"; }

using BundlePtr = std::shared_ptr<const AssetBundle>;
using BundleAction = std::function<void(const BundlePtr&)>;

/// One build of the content. It is destroyed when another world is chosen.
struct Build : Tracked {
    // The parameter `cache` is needed by two initializers, so the first one must copy it rather
    // than move it.
    Build(AssetBundleManifest manifest, std::string baseUrl, std::shared_ptr<BundleCache> cache)
        : manifest(std::move(manifest)), cache(cache),
          downloads(
              std::move(baseUrl), cache, [this](const std::string& name, bool isThere) { OnDownloaded(name, isThere); })
    {
    }
    /// Callbacks that still wait for a bundle are called without one.
    ~Build()
    {
        while (!waiting.empty()) Finish(std::string(waiting.begin()->first), nullptr);
    }

    void Open(const std::string& name, BundleAction opened);
    void OpenFile(const std::string& name, bool isNew);
    void OnDownloaded(const std::string& name, bool isThere);
    void Finish(const std::string& name, const BundlePtr& bundle);

    const AssetBundleManifest manifest;
    const std::shared_ptr<BundleCache> cache;
    // The first callback for a name starts the work; later ones join it and are called by the same
    // Finish.
    std::unordered_map<std::string, std::vector<BundleAction>> waiting; // callbacks, by the bundle that they wait for
    // Declared last and so destroyed first, while the members that its callback uses still exist.
    BundleDownloads downloads;
};

struct State {
    std::string platformUrl; // has a folder for each quality of the content
    // The folder for the chosen quality inside platformUrl. Initialize may switch it to "normal/".
    std::string baseUrl;
    std::unique_ptr<Build> build;
    // Weak, so that a bundle closes when its last user lets go. Finalize leaves this map alone: a
    // bundle with the same hash in the next build is reused if it is still open.
    std::unordered_map<std::string, std::weak_ptr<const AssetBundle>> open; // open bundles, by hash
    AssetBundleAdditionalInfo info;
    // Raised by each Finalize, and so by each Initialize. A routine that finds another value after
    // waiting must not touch the new world's state.
    int initializations = 0;
};
State& The()
{
    // Never destroyed, so code that still runs while the program exits can use it.
    static State& state = *new State;
    return state;
}

BundlePtr OpenNow(const std::string& hash)
{
    // An unknown hash and a bundle that has been closed meanwhile both give null.
    const auto found = The().open.find(hash);
    return found == The().open.end() ? nullptr : found->second.lock();
}

// Calls `opened` during this call if the bundle is unknown or already open, otherwise from Finish.
// If two loads need the same closed dependency, the first one starts the work and the second only
// adds its callback, so the file is opened once for both.
void Build::Open(const std::string& name, BundleAction opened)
{
    const AssetBundleManifest::Bundle* bundle = manifest.Find(name);
    if (!bundle) return opened(nullptr);
    if (const BundlePtr open = OpenNow(bundle->hash)) return opened(open);
    auto& others = waiting[name];
    others.push_back(std::move(opened));
    if (others.size() > 1) return;
    if (cache->Has(bundle->hash))
        OpenFile(name, false);
    else
        downloads.Add(*bundle);
}

// `name` must be in the manifest, since the result of Find is used unchecked. The background part
// works on copies of the cache pointer, name and hash, because the Build may be destroyed
// meanwhile; `this` is only passed on to the main thread.
void Build::OpenFile(const std::string& name, bool isNew)
{
    RunInBackground([cache = cache, name, hash = manifest.Find(name)->hash, isNew, life = Life(), this] {
        BundlePtr bundle;
        try {
            bundle = AssetBundle::Open(cache->Use(hash));
        } catch (const std::exception& error) {
            // Dropped before the result is posted, so that the bad file is gone when the main
            // thread queues a new download.
            cache->Drop(hash);
            Log(LogKind::Warning, Format("{0} is not a valid asset bundle. {1}", name, error.what()));
        }
        PostToMain([this, life, name, bundle = std::move(bundle), isNew] {
            // Must come before any use of `this`. If the Build is gone, its destructor has already
            // called the waiting callbacks without a bundle.
            if (life.expired()) return;
            // A cached file that is missing or damaged is downloaded again; a file that was just downloaded isn't.
            if (!bundle && !isNew) return downloads.Add(*manifest.Find(name));
            // A new file that can't be opened also ends here, with null. Downloading it again
            // instead could go on endlessly.
            Finish(name, bundle);
        });
    });
}

void Build::OnDownloaded(const std::string& name, bool isThere)
{
    // Nobody waits for a bundle that was queued by AddDownloadQueue alone; its file stays in the
    // cache unopened.
    if (!waiting.contains(name)) return;
    if (isThere)
        OpenFile(name, true);
    else
        Finish(name, nullptr);
}

void Build::Finish(const std::string& name, const BundlePtr& bundle)
{
    // Registered before the callbacks run, so that one that asks for the same bundle again gets it
    // at once.
    if (bundle) The().open[manifest.Find(name)->hash] = bundle;
    // Taken out of the map first, because a callback may call Open, which changes `waiting`. A new
    // request for this name then starts a new entry instead of growing the list that is being
    // walked.
    const auto told = waiting.extract(name);
    if (!told) return;
    for (const BundleAction& action : told.mapped()) Guard("bundle " + name, [&] { action(bundle); });
}

/// Collects a bundle and its dependencies, which arrive in any order.
struct Gathering {
    std::vector<LoadedAssetBundle::Part> parts;
    // Counts the callbacks still to come, successful or not.
    std::size_t missing = 0;
    bool failed = false;
};

// Lists the bundle first and then its dependencies, each under the name of the variant for this
// player. Requires a Build.
std::vector<LoadedAssetBundle::Part> PartsOf(const std::string& assetBundleName)
{
    const AssetBundleManifest& manifest = The().build->manifest;
    const std::string name = AssetBundleManager::RemapVariantName(assetBundleName);
    std::vector<LoadedAssetBundle::Part> parts{{name}};
    std::unordered_set<std::string> known{name};
    for (const std::string& dependency : manifest.AllDependencies(name)) {
        const std::string remapped = AssetBundleManager::RemapVariantName(dependency);
        // Duplicates are judged after remapping: if the dependencies "a.sd" and "a.hd" both become
        // "a.hd", one part remains.
        if (known.insert(remapped).second) parts.push_back({remapped});
    }
    for (LoadedAssetBundle::Part& part : parts)
        if (const auto* bundle = manifest.Find(part.name)) part.hash = bundle->hash;
    return parts;
}

/// Downloads a file published with the bundles, bypassing all caches. An attempt fails also when `read` throws. Returns
/// `ok`, or after `most` failed attempts the status of the last response, if it had another one, or 0.
RoutineOf<int> Fetch(std::string path, int most, std::function<void(const std::string&)> read)
{
    int status = 0;
    for (int i = 0; i < most && status != ok; ++i) {
        Answer<int> answer;
        // Built from the current base URL in each attempt. If the world changes between attempts,
        // the next one goes to the new server, so callers must compare `initializations` before
        // they use the result.
        const std::string url = The().baseUrl + path;
        // public content; the world's server may only offer HTTP
        HttpRequest request{.url = url + "?" + NewGuid(), .allowPlain = true};
        // Reads the body as part of the request, before the callback below judges the response.
        request.prepare = [read](HttpResponse& response) {
            if (response.status == ok) read(response.body);
        };
        const HttpCall call = Platform::Current().http.Start(
            std::move(request), [url, done = answer.Callback()](const HttpResponse& response) {
                const bool good = response.Ok() && response.status == ok;
                if (!good) {
                    Log(LogKind::Warning,
                        Format("{0}: {1}", url,
                            response.error.empty() ? Format("status {0}", response.status) : response.error));
                }
                // Status 200 with a body that `read` rejected is passed on as 0, since 200 would
                // end the loop as a success. A 503 stays 503: it leads to the next attempt, and is
                // returned if that was the last.
                done(good || response.status != ok ? response.status : 0);
            });
        status = co_await answer;
    }
    co_return status;
}

} // namespace

// MaxAssetCount is declared before `names`, so the size is taken before the vector is moved.
DownloadProgressData::DownloadProgressData(std::vector<std::string> names)
    : MaxAssetCount(static_cast<int>(names.size())), names(std::move(names))
{
}

int DownloadProgressData::CurrentAssetCount() const
{
    const Build* build = The().build.get();
    if (!build) return 0;
    // Whatever is neither queued nor failed counts as done, including bundles that were on the
    // device from the start. Of 10 names with 3 in the queue and 1 failed, 6 are done.
    return MaxAssetCount - static_cast<int>(std::ranges::count_if(names, [&](const std::string& name) {
        return build->downloads.Contains(name) || build->downloads.HasFailed(name);
    }));
}

float DownloadProgressData::AssetsDownloadProgress() const
{
    // An empty batch is complete; this also avoids dividing by zero.
    return MaxAssetCount == 0 ? 1 : static_cast<float>(CurrentAssetCount()) / static_cast<float>(MaxAssetCount);
}

bool DownloadProgressData::IsFinish() const
{
    // Without a Build nothing can arrive any more, so the batch counts as finished, although
    // CurrentAssetCount returns 0 then.
    const Build* build = The().build.get();
    return !build ||
           std::ranges::none_of(names, [&](const std::string& name) { return build->downloads.Contains(name); });
}

std::string DownloadProgressData::ToString() const
{
    // Truncated rather than rounded, so a share of 0.999 shows as 99 and not as 100.
    const auto percent = [](float share) { return TruncateTo<int>(share * 100); };
    const std::string current = AssetBundleManager::CurrentDownloadAssetBundleName();
    return Format("総数 {0}/{1}({2}%) 今ダウンロードしているアセット {3}", CurrentAssetCount(), MaxAssetCount,
        percent(AssetsDownloadProgress()),
        current.empty() ? "" : Format("{0}({1}%)", current, percent(AssetBundleManager::GetDownloadProgress())));
}

void AssetBundleManager::SetSourceAssetBundleURL(const std::string& absolutePath)
{
    // On Windows with the default quality, baseUrl becomes the given path followed by
    // "/assetbundles/Windows/normal/". The preference is read here only, so a change of quality
    // needs another call, followed by Initialize.
    The().platformUrl = Format("{0}/assetbundles/{1}/", absolutePath, PlatformName());
    The().baseUrl = The().platformUrl + MyPlayerPrefs::GetString("AssetBundle.OptionalDownloadPath", "normal") + "/";
}
const std::string& AssetBundleManager::BaseDownloadingURL() { return The().baseUrl; }

void AssetBundleManager::Finalize()
{
    ++The().initializations;
    // Runs the waiting callbacks without a bundle. The pointer is already null by then, so they
    // find IsInitialized false.
    The().build.reset();
    The().info = {};
}

RoutineOf<bool> AssetBundleManager::Initialize()
{
    Finalize();
    const int number = The().initializations;

    const auto manifest = std::make_shared<AssetBundleManifest>();
    Answer<std::shared_ptr<BundleCache>> cache;
    // The cache is set up while the list downloads. It is handed over before DeleteCleared, so
    // that Initialize doesn't wait for that deletion.
    RunInBackground([folder = CacheFolder(), done = cache.Callback()] {
        const auto cache = std::make_shared<BundleCache>(folder);
        PostToMain([done, cache] { done(cache); });
        cache->DeleteCleared();
    });
    const auto read = [manifest](const std::string& file) {
        *manifest =
            AssetBundleManifest::Parse(AssetBundle::FromBytes(file)->Read(AssetBundleManifest::AssetName).value_or(""));
    };
    // The list is itself packed in a bundle, which is named like the platform's folder.
    // RetryLimitCount adds 3 retries to the first attempt.
    int status = co_await Fetch(PlatformName(), 1 + RetryLimitCount, read);
    const std::string normal = The().platformUrl + "normal/";
    // Only a 4xx status suggests that the folder doesn't exist; after a server error or a lost
    // connection the chosen quality is kept. The counter is compared before baseUrl changes, since
    // that may already belong to another world.
    if (status >= 400 && status < 500 && number == The().initializations && The().baseUrl != normal) {
        // The player has chosen smaller downloads, and this world has none.
        The().baseUrl = normal;
        status = co_await Fetch(PlatformName(), 1 + RetryLimitCount, read);
    }
    // Awaited before the check below, because the world can change during this wait too.
    const auto folder = co_await cache;
    // the player may have chosen another world meanwhile
    if (status != ok || number != The().initializations) co_return false;
    // From here on IsInitialized is true. The downloads get the base URL that worked, possibly the
    // "normal/" one.
    The().build = std::make_unique<Build>(std::move(*manifest), The().baseUrl, folder);
    co_return true;
}

bool AssetBundleManager::IsInitialized() { return The().build != nullptr; }

RoutineOf<bool> AssetBundleManager::InitializeAdditionalInfo()
{
    // Call this after Initialize, which clears the info and raises the counter. The file is read
    // into a separate object, so a failure leaves the current info as it was.
    const int number = The().initializations;
    const auto info = std::make_shared<AssetBundleAdditionalInfo>();
    const auto read = [info](const std::string& file) { *info = AssetBundleAdditionalInfo::Read(file); };
    if (co_await Fetch(std::string(AssetBundleAdditionalInfo::FilePath), attempts, read) != ok) co_return false;
    if (number != The().initializations) co_return false;
    The().info = std::move(*info);
    co_return true;
}
const AssetBundleAdditionalInfo& AssetBundleManager::AdditionalInfo() { return The().info; }

std::string AssetBundleManager::RemapVariantName(const std::string& assetBundleName)
{
    if (!IsInitialized()) return assetBundleName;
    // Everything from the first dot on is the variant. If the player gets "hd", "ui/top.sd"
    // becomes "ui/top.hd". A name without a dot is its own base, and a name for which no variant
    // is found stays as it is.
    const std::string base = assetBundleName.substr(0, assetBundleName.find('.'));
    const std::string variant = The().build->manifest.TryGetVariant(base, AssetBundleUtil::ActiveVariants());
    return variant.empty() ? assetBundleName : base + "." + variant;
}

bool AssetBundleManager::Contains(const std::string& assetBundleName)
{
    return IsInitialized() && The().build->manifest.Find(RemapVariantName(assetBundleName));
}

void AssetBundleManager::LoadAssetBundleAsync(
    const std::string& assetBundleName, std::function<void(BundleHold)> loaded)
{
    if (!Contains(assetBundleName)) return loaded(nullptr);
    const auto gathering = std::make_shared<Gathering>();
    gathering->parts = PartsOf(assetBundleName);
    gathering->missing = gathering->parts.size();
    // `missing` is complete before this loop, since bundles that are open already call back at once.
    for (std::size_t i = 0; i < gathering->parts.size(); ++i) {
        const std::string name = gathering->parts[i].name;
        The().build->Open(name, [gathering, i, loaded](const BundlePtr& bundle) {
            gathering->parts[i].bundle = bundle;
            // One failure spoils the whole load, but the other parts are still awaited, so that
            // `loaded` is called exactly once: if the second of three parts fails, the call with
            // null follows the last answer.
            gathering->failed |= !bundle;
            if (--gathering->missing > 0) return;
            loaded(gathering->failed ? nullptr : std::make_shared<LoadedAssetBundle>(std::move(gathering->parts)));
        });
    }
}

// Starts no opening or download. The parts found hold their bundles, so these can't close while
// the result is in use.
BundleHold AssetBundleManager::GetLoadedAssetBundle(const std::string& assetBundleName)
{
    if (!Contains(assetBundleName)) return nullptr;
    auto parts = PartsOf(assetBundleName);
    for (LoadedAssetBundle::Part& part : parts) {
        part.bundle = OpenNow(part.hash);
        if (!part.bundle) return nullptr;
    }
    return std::make_shared<LoadedAssetBundle>(std::move(parts));
}

// `bundle` must not be null. A true result means that this hold has damaged parts, even if another
// load has already replaced them, so the caller should load again.
bool AssetBundleManager::DropDamaged(const BundleHold& bundle)
{
    const std::vector<std::string> damaged = bundle->Damaged();
    for (const std::string& hash : damaged) {
        const BundlePtr open = OpenNow(hash);
        if (!open || !open->IsDamaged()) continue; // another load has had it downloaded again
        // Both removals are needed. With this entry left, Build::Open would hand out the damaged
        // bundle again; with the file left in the cache, it would be reopened instead of
        // downloaded.
        The().open.erase(hash);
        if (IsInitialized()) The().build->cache->Drop(hash);
    }
    return !damaged.empty();
}

bool AssetBundleManager::CanStore() { return !IsInitialized() || The().build->cache->CanStore(); }

void AssetBundleManager::SetPausingDownload(bool pause)
{
    if (IsInitialized()) The().build->downloads.Pause(pause);
}
bool AssetBundleManager::IsPausingDownload() { return IsInitialized() && The().build->downloads.IsPausing(); }
bool AssetBundleManager::IsDownloading() { return IsInitialized() && !The().build->downloads.Empty(); }
float AssetBundleManager::GetDownloadProgress()
{
    return IsInitialized() ? The().build->downloads.ProgressOfFirst() : 1;
}

std::string AssetBundleManager::CurrentDownloadAssetBundleName()
{
    return IsInitialized() ? The().build->downloads.NameOfFirst() : "";
}

void AssetBundleManager::AddDownloadQueue(const std::string& assetBundleName)
{
    // The name is looked up as given, without choosing a variant. Unknown and stored bundles are
    // skipped.
    const auto* bundle = IsInitialized() ? The().build->manifest.Find(assetBundleName) : nullptr;
    if (bundle && !The().build->cache->Has(bundle->hash)) The().build->downloads.Add(*bundle);
}

void AssetBundleManager::ClearDownloadQueue()
{
    if (IsInitialized()) The().build->downloads.Clear();
}

DownloadProgressData AssetBundleManager::DownloadAllAssets(const std::vector<std::string>& names)
{
    // An earlier failure of one of these names would otherwise keep counting against the new
    // batch.
    if (IsInitialized()) The().build->downloads.ForgetErrors();
    for (const std::string& name : names) AddDownloadQueue(name);
    return DownloadProgressData(names);
}

RoutineOf<std::optional<std::vector<std::string>>> AssetBundleManager::GetDownloadAssets(CheckProgress progress)
{
    using Clock = std::chrono::steady_clock;
    progress(0, 0, 0);
    std::vector<std::string> missing;
    // An empty list rather than none, which is reserved for a change of world during the search.
    if (!IsInitialized()) co_return missing;
    const int number = The().initializations;
    // These pointers lead into the manifest of the current Build, so they must not be used after a
    // wait until the check below has passed.
    std::vector<const AssetBundleManifest::Bundle*> candidates;
    for (const auto& bundle : The().build->manifest.All()) {
        // Keeps bundles with a variant, in the variant for this player, that the info lists: of
        // "a.hd" and "a.sd" at most one. Until InitializeAdditionalInfo has succeeded the info is
        // empty, and so is the result.
        if (bundle.name.find('.') != std::string::npos && RemapVariantName(bundle.name) == bundle.name &&
            The().info.Contains(bundle.name))
            candidates.push_back(&bundle);
    }
    const int total = static_cast<int>(candidates.size());
    auto start = Clock::now();
    for (int i = 0; i < total; ++i) {
        const AssetBundleManifest::Bundle& bundle = *candidates[static_cast<std::size_t>(i)];
        if (!The().build->cache->Has(bundle.hash) && !The().build->downloads.Contains(bundle.name))
            missing.push_back(bundle.name);
        // Goes on until this frame's share of 8 or 32 ms is used up, then reports and waits for
        // the next frame. Stopping at i = 250 of 1000 reports 0.25.
        if (Clock::now() - start <= std::chrono::milliseconds(IsBackgroundWork ? 8 : 32)) continue;
        progress(i, total, static_cast<float>(i) / static_cast<float>(total));
        co_await NextFrame();
        if (number != The().initializations || !IsInitialized()) co_return std::nullopt;
        start = Clock::now();
    }
    progress(total, total, 1);
    co_return missing;
}

std::vector<std::string> AssetBundleManager::GetDownloadAssets(const std::vector<std::string>& names)
{
    std::vector<std::string> missing;
    for (const std::string& name : names) {
        const auto* bundle = IsInitialized() ? The().build->manifest.Find(name) : nullptr;
        // Names are taken as given and keep their order. Unknown ones are left out, and a name
        // given twice can appear twice.
        if (bundle && !The().build->cache->Has(bundle->hash) && !The().build->downloads.Contains(name))
            missing.push_back(name);
    }
    return missing;
}

std::int64_t AssetBundleManager::GetDownloadSize(const std::vector<std::string>& names)
{
    std::int64_t size = 0;
    // A name that the info doesn't list adds 0, so the result is meaningful only after
    // InitializeAdditionalInfo.
    for (const std::string& name : names) size += The().info.GetAssetSize(name);
    return size;
}

std::string AssetBundleManager::GenerateManifestMd5() { return IsInitialized() ? The().build->manifest.Md5() : ""; }

bool AssetBundleManager::IsLatestManifest()
{
    const std::string remembered = MyPlayerPrefs::GetString(LatestManifestMd5Key);
    // Without the first condition, a device with nothing recorded would count as up to date before
    // initialization, when both texts are empty.
    return !remembered.empty() && remembered == GenerateManifestMd5();
}
void AssetBundleManager::SaveLatestManifestMd5()
{
    MyPlayerPrefs::SetString(LatestManifestMd5Key, GenerateManifestMd5());
    MyPlayerPrefs::Save();
}
void AssetBundleManager::ClearLatestManifestMd5()
{
    MyPlayerPrefs::DeleteKey(LatestManifestMd5Key);
    MyPlayerPrefs::Save();
}

RoutineOf<bool> AssetBundleManager::CheckNewAssetBundleManifest()
{
    const int number = The().initializations;
    const auto fresh = std::make_shared<std::string>();
    const auto read = [fresh](
                          const std::string& file) { *fresh = AssetBundleAdditionalInfo::Read(file).ManifestMD5Str; };
    const int status = co_await Fetch(std::string(AssetBundleAdditionalInfo::FilePath), attempts, read);
    // the player may have chosen another world meanwhile
    if (status != ok || number != The().initializations) co_return false;
    // Compares with the hash from InitializeAdditionalInfo, which must have succeeded before. As a
    // failed download also returns false, false doesn't prove that the build is current.
    co_return The().info.ManifestMD5Str != *fresh;
}

void AssetBundleManager::AllAssetsMarkAsUsed(const std::vector<std::string>& exceptThese)
{
    if (!IsInitialized()) return;
    const std::unordered_set<std::string> left(exceptThese.begin(), exceptThese.end());
    std::vector<std::string> hashes;
    for (const auto& bundle : The().build->manifest.All())
        if (!left.contains(bundle.name)) hashes.push_back(bundle.hash);
    // The task shares ownership of the cache, so it can finish after the Build is gone.
    RunInBackground([cache = The().build->cache, hashes = std::move(hashes)] { cache->MarkAsUsed(hashes); });
}

std::int64_t AssetBundleManager::CachingDiskSpace(std::int64_t totalAssetSize)
{
    // Leaves room for the next build while this one is still stored.
    return static_cast<std::int64_t>(static_cast<float>(totalAssetSize) * 1.5f * 1.05f * 1.2f);
}

void AssetBundleManager::SetAssetBundleCachingDiskSpace()
{
    // The dummy sizes add up to 13000 bytes, which would limit the cache to about 24570 bytes.
    // Real sizes must be loaded before this call, since the limit is derived from them.
    if (!IsInitialized() || The().info.IsDummyData()) return;
    const auto limit = static_cast<std::uint64_t>(CachingDiskSpace(The().info.GetTotalAssetSize()));
    RunInBackground([cache = The().build->cache, limit] { cache->SetLimit(limit); });
}

bool AssetBundleManager::ClearAllDownloadedAssetBundle()
{
    // The record says that all wanted bundles are on the device, which stops being true here.
    ClearLatestManifestMd5();
    // Later loads must not find bundles from before the clearing. Those who still hold one keep
    // it.
    The().open.clear();
    // Without a Build, a temporary cache on the same folder does the work, so clearing is possible
    // before Initialize. The background task below keeps it alive.
    const auto cache = IsInitialized() ? The().build->cache : std::make_shared<BundleCache>(CacheFolder());
    const bool isCleared = cache->Clear();
    RunInBackground([cache] { cache->DeleteCleared(); });
    return isCleared;
}

} // namespace yondel
