#pragma once
#include "resources/bundles/asset_bundle_manifest.h"
#include "resources/bundles/bundle_cache.h"

#include "engine/platform/http.h"

#include <functional>
#include <list>
#include <map>
#include <memory>

namespace yondel {

/// Brings bundles of one build onto this device, in the order in which they were asked for.
class BundleDownloads : public engine::Tracked {
public:
    /// `finished` hears of every bundle that has left the queue, and whether it is there now.
    using Finished = std::function<void(const std::string& name, bool isThere)>;
    BundleDownloads(std::string baseUrl, std::shared_ptr<BundleCache> cache, Finished finished);
    ~BundleDownloads();

    /// One that waits already keeps its place; one that had failed is tried anew.
    void Add(const AssetBundleManifest::Bundle& bundle);
    /// Gives up all that waits or runs, and forgets what failed.
    void Clear();
    void ForgetErrors() { errors.clear(); }
    void Pause(bool pause);
    bool IsPausing() const { return pausing; }

    bool Empty() const { return queue.empty(); }
    bool Contains(const std::string& name) const { return places.contains(name); }
    bool HasFailed(const std::string& name) const { return errors.contains(name); }
    std::string NameOfFirst() const { return queue.empty() ? "" : queue.front().name; }
    float ProgressOfFirst() const { return queue.empty() ? 1 : queue.front().call.Progress(); }

private:
    struct Download {
        std::string name, hash;
        std::uint64_t size = 0;
        int retries = 0;
        engine::HttpCall call; // none until its turn is near
    };
    using Place = std::list<Download>::iterator;
    void StartNext();
    void Start(Place download);
    void OnAnswer(Place download, const engine::HttpResponse& response);
    void Fail(Place download, const std::string& why);
    void Remove(Place download);

    const std::string baseUrl;
    const std::shared_ptr<BundleCache> cache;
    const Finished finished;
    std::list<Download> queue; // those that were started come first
    Place next = queue.end();
    std::size_t started = 0;
    std::uint64_t startedBytes = 0;
    std::unordered_map<std::string, Place> places;
    std::map<std::string, std::string> errors;
    std::vector<std::string> failed; // not told yet
    bool pausing = false;
};

} // namespace yondel
