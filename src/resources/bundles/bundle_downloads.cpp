/*
 * Downloads queued bundles into the cache, several at a time, and reports each outcome through
 * `finished`. The queue holds started downloads first and waiting ones from `next` on; a started
 * one stays in it until it succeeds, fails for good or is cleared. Add and Remove both call
 * StartNext, which fills free places. Answers arrive in OnAnswer, which removes the download,
 * starts it again or passes it to Fail.
 */
#include "resources/bundles/bundle_downloads.h"

#include "resources/bundles/asset_bundle.h"
#include "resources/bundles/asset_bundle_manager.h"

#include "engine/background.h"
#include "engine/log.h"
#include "engine/main_queue.h"
#include "engine/platform/platform.h"
#include "engine/text.h"

namespace yondel {

using namespace engine;

namespace {
/// This many requests are given to the network layer at once. It runs four at a time, so the others keep it busy
/// between two frames. The limit in bytes keeps responses from filling the memory when the disk is slow.
constexpr std::size_t mostStarted = 200;
constexpr std::uint64_t mostStartedBytes = 128u << 20;
} // namespace

BundleDownloads::BundleDownloads(std::string baseUrl, std::shared_ptr<BundleCache> cache, Finished finished)
    : baseUrl(std::move(baseUrl)), cache(std::move(cache)), finished(std::move(finished))
{
}

// Lifts a hold that this object has set, as it would otherwise outlast it in the platform's
// downloads.
BundleDownloads::~BundleDownloads() { Pause(false); }

void BundleDownloads::Add(const AssetBundleManifest::Bundle& bundle)
{
    if (Contains(bundle.name)) return;
    errors.erase(bundle.name);
    const Place added = queue.insert(queue.end(), {bundle.name, bundle.hash, bundle.size});
    places.emplace(bundle.name, added);
    // `next` at the end means that nothing was waiting, so the new entry is the first to wait.
    // Otherwise an earlier one keeps its turn.
    if (next == queue.end()) next = added;
    StartNext();
}

void BundleDownloads::StartNext()
{
    // Up to ParallelDownloadCount the bytes don't matter, so even a bundle above the limit gets
    // started. Beyond that, the sum is checked before the next size is added and can exceed the
    // limit by one bundle.
    while (next != queue.end() && (started < AssetBundleManager::ParallelDownloadCount ||
                                      (started < mostStarted && startedBytes < mostStartedBytes))) {
        ++started;
        startedBytes += next->size;
        Start(next++);
    }
}

void BundleDownloads::Start(Place download)
{
    // an unencrypted connection will do, since the hash is checked
    HttpRequest request{.url = baseUrl + download->name + "?" + download->hash, .allowPlain = true};
    // Taken from the cache only at the first attempt. A retry goes on with the same buffer.
    if (!download->begun) download->begun = std::make_shared<std::string>(cache->TakeBeginning(download->hash));
    request.begun = download->begun;
    if (download->size) request.maxBytes = download->size;
    // Captures copies instead of `this`, so it doesn't need this object to be alive. The hash is
    // checked before Store, which keeps wrong content out of the cache.
    request.prepare = [cache = cache, hash = download->hash](HttpResponse& response) {
        if (response.status != 200) return;
        if (AssetBundle::HashOf(response.body) != hash)
            throw Error(ErrorKind::Format, "the file's hash differs from the listed one");
        cache->Store(hash, response.body);
        std::string().swap(response.body); // frees the memory, which clear() wouldn't
    };
    download->call = Platform::Current().downloads.Start(
        std::move(request), [this, download](const HttpResponse& response) { OnAnswer(download, response); });
}

void BundleDownloads::OnAnswer(Place download, const HttpResponse& response)
{
    if (response.Ok() && response.status == 200) {
        // Copied, since Remove destroys the entry.
        const std::string name = download->name;
        Remove(download);
        return finished(name, true);
    }
    // On a slow network a large bundle may take many connections. Each brings it further.
    if (download->begun->size() > download->arrived) download->retries = 0;
    download->arrived = std::max(download->arrived, download->begun->size());
    // Counts attempts without progress: with a limit of 3, the fourth such answer in a row fails.
    // A retry keeps its place among the started ones, so the counters don't change.
    if (download->retries++ < AssetBundleManager::RetryLimitCount && cache->CanStore())
        Start(download);
    else
        Fail(download, response.error.empty() ? "status " + std::to_string(response.status) : response.error);
}

void BundleDownloads::Fail(Place download, const std::string& why)
{
    const std::string name = download->name;
    Log(LogKind::Error, Format("Failed downloading bundle {0} from {1}: {2}", name, baseUrl + name, why));
    errors.insert(name);
    if (!download->begun->empty()) {
        RunInBackground(
            [cache = cache, hash = download->hash, begun = download->begun] { cache->StoreBeginning(hash, *begun); });
    }
    // Only the first failure posts a call; those that follow before it runs join its list.
    if (failed.empty()) {
        PostToMain(WhileAlive(*this, [this] { AssetBundleManager::OnDownloadError(std::exchange(failed, {})); }));
    }
    failed.push_back(name);
    Remove(download);
    finished(name, false);
}

// For started downloads only, since it takes back what StartNext has counted. `next` is already
// past them, so erasing the entry leaves it valid.
void BundleDownloads::Remove(Place download)
{
    --started;
    startedBytes -= download->size;
    places.erase(download->name);
    queue.erase(download);
    StartNext();
}

void BundleDownloads::Clear()
{
    // The state is reset before the callbacks run, so they find an empty queue and may add bundles
    // again.
    const std::list<Download> dropped = std::exchange(queue, {});
    places.clear();
    next = queue.end();
    started = startedBytes = 0;
    errors.clear();
    failed.clear();
    for (const Download& download : dropped) finished(download.name, false);
}

void BundleDownloads::Pause(bool pause)
{
    if (pausing == pause) return;
    pausing = pause;
    Platform::Current().downloads.HoldWaiting(pause);
}

} // namespace yondel
