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

/// Downloaded bundles on this device, by the hash of their content. Above the size limit, the least recently used ones
/// are deleted, and on a full device those that weren't used since its start; the times of use survive a restart.
/// Thread-safe.
class BundleCache {
public:
    /// Scans the folder, which takes a moment when there are many files.
    explicit BundleCache(std::filesystem::path folder);

    bool Has(const std::string& hash) const;
    /// The path of the bundle's file. Marks the bundle as used.
    std::filesystem::path Use(const std::string& hash);
    void MarkAsUsed(const std::vector<std::string>& hashes);
    /// Throws Error when the file can't be written.
    void Store(const std::string& hash, std::string_view bytes);
    /// Keeps what has arrived of a bundle, for a later download.
    void StoreBeginning(const std::string& hash, std::string_view bytes) { Store(hash + beginning, bytes); }
    std::string TakeBeginning(const std::string& hash);
    /// Returns false when a bundle could not be written and there still is no room for it.
    bool CanStore();
    /// Deletes a bundle that has turned out to be damaged.
    void Drop(const std::string& hash);
    /// Empties the cache. Returns false when that fails. DeleteCleared then deletes the files, which can take seconds.
    bool Clear();
    void DeleteCleared() const;
    /// Deletes what is above the limit, which can take seconds.
    void SetLimit(std::uint64_t bytes);

private:
    static constexpr const char* beginning = ".begun";
    struct Entry {
        std::uint64_t size = 0;
        std::filesystem::file_time_type used;
    };
    void Touch(const std::string& hash, Entry& entry, std::filesystem::file_time_type now);
    /// Deletes the least recently used bundles until the rest has at most this size, except those used after `spared`.
    void MakeRoom(std::uint64_t most, std::filesystem::file_time_type spared);
    void KeepLimit();
    /// Writes the bytes to a temporary file and returns its path; an empty one when it can't be written.
    std::filesystem::path WriteAside(std::string_view bytes) const;
    std::filesystem::path Cleared() const;
    const std::filesystem::path folder;
    const std::filesystem::file_time_type opened = std::filesystem::file_time_type::clock::now();
    std::atomic<std::size_t> refused = 0; // the size of the last bundle that could not be written
    mutable std::mutex mutex;
    std::unordered_map<std::string, Entry> entries;
    std::atomic<std::uint64_t> total = 0, limit = std::uint64_t{4} << 30;
};

} // namespace yondel
