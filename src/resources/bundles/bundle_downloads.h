#pragma once
#include "resources/bundles/asset_bundle_manifest.h"
#include "resources/bundles/bundle_cache.h"

#include "engine/platform/http.h"

#include <functional>
#include <list>
#include <memory>
#include <unordered_map>
#include <unordered_set>

namespace yondel {

/// The download queue for the bundles of one build.
class BundleDownloads : public engine::Tracked {
public:
    /// Called for each bundle that leaves the queue; `isThere` tells whether it is on the device now.
    using Finished = std::function<void(const std::string& name, bool isThere)>;
    BundleDownloads(std::string baseUrl, std::shared_ptr<BundleCache> cache, Finished finished);
    ~BundleDownloads();

    /// A bundle that is already in the queue keeps its place; one whose download has failed is tried again.
    void Add(const AssetBundleManifest::Bundle& bundle);
    /// Cancels all downloads and forgets the failed ones.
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
        int retries = 0;                    // since something new has arrived
        std::shared_ptr<std::string> begun; // what has arrived before the connection broke
        std::size_t arrived = 0;
        engine::HttpCall call; // none until the request starts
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
    std::list<Download> queue; // started downloads come first
    Place next = queue.end();
    std::size_t started = 0;
    std::uint64_t startedBytes = 0;
    std::unordered_map<std::string, Place> places;
    std::unordered_set<std::string> errors;
    std::vector<std::string> failed; // failures that OnDownloadError hasn't reported yet
    bool pausing = false;
};

} // namespace yondel
