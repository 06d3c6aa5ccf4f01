#pragma once
#include <atomic>
#include <cstdint>
#include <filesystem>
#include <mutex>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace yondel {

/// Downloaded bundles on this device, by the hash of their content. When they take more room than they may, those go
/// first that were not used for longest, also over restarts. Usable on any thread.
class BundleCache {
public:
    /// Looks through the folder, which takes a moment when it is full.
    explicit BundleCache(std::filesystem::path folder);

    bool Has(const std::string& hash) const;
    /// Where the bundle lies; opening it counts as using it.
    std::filesystem::path Use(const std::string& hash);
    void MarkAsUsed(const std::vector<std::string>& hashes);
    /// Throws Error when it can't be written.
    void Store(const std::string& hash, std::string_view bytes);
    /// False after a bundle found no room, until one that is as large has found some.
    bool CanStore() const { return refused == 0; }
    /// One that turned out to be damaged.
    void Drop(const std::string& hash);
    /// False when something is left.
    bool Clear();
    void SetLimit(std::uint64_t bytes);

private:
    struct Entry {
        std::uint64_t size = 0;
        std::filesystem::file_time_type used;
    };
    void Touch(const std::string& hash, Entry& entry, std::filesystem::file_time_type now);
    void MakeRoom();
    const std::filesystem::path folder;
    std::atomic<std::size_t> refused = 0; // the size of the one that found no room
    mutable std::mutex mutex;
    std::unordered_map<std::string, Entry> entries;
    std::uint64_t total = 0;
    std::uint64_t limit = std::uint64_t{4} << 30;
};

} // namespace yondel
