#include "resources/bundles/bundle_cache.h"

#include "engine/error.h"
#include "engine/platform/files.h"

#include <algorithm>
#include <atomic>
#include <fstream>

#include <unistd.h>

namespace yondel {

namespace fs = std::filesystem;

BundleCache::BundleCache(fs::path folder) : folder(std::move(folder))
{
    std::error_code error;
    for (fs::directory_iterator file(this->folder, error), end; !error && file != end; file.increment(error)) {
        std::error_code gone;
        const std::string name = file->path().filename();
        Entry entry{file->file_size(gone), file->last_write_time(gone)};
        if (gone) continue;
        // After the device's clock was set back, a time can lie in the future. Such bundles count as the oldest, or
        // they would stay for years while those in use are deleted.
        if (const auto now = fs::file_time_type::clock::now(); entry.used > now)
            entry.used = fs::file_time_type::min() + (entry.used - now);
        if (name.size() == 32 || name.ends_with(beginning)) {
            total += entry.size;
            entries.emplace(name, entry);
        } else {
            fs::remove(file->path(), gone); // an incomplete file: the game was closed while writing it
        }
    }
}

bool BundleCache::Has(const std::string& hash) const
{
    const std::lock_guard lock(mutex);
    return entries.contains(hash);
}

void BundleCache::Touch(const std::string& hash, Entry& entry, fs::file_time_type now)
{
    std::error_code ignored; // a missing file is noticed when it is opened
    fs::last_write_time(folder / hash, now, ignored);
    entry.used = now;
}

fs::path BundleCache::Use(const std::string& hash)
{
    MarkAsUsed({hash});
    return folder / hash;
}

void BundleCache::MarkAsUsed(const std::vector<std::string>& hashes)
{
    const auto now = fs::file_time_type::clock::now();
    for (const std::string& hash : hashes) {
        const std::lock_guard lock(mutex); // taken for each bundle, so that other threads don't wait for long
        if (const auto found = entries.find(hash); found != entries.end()) Touch(hash, found->second, now);
    }
}

fs::path BundleCache::WriteAside(std::string_view bytes) const
{
    // Written without fsync, which would take minutes for 20,000 small files. A file cut off by a loss of power no
    // longer opens as a bundle and is downloaded again.
    static std::atomic<unsigned> number = 0;
    const fs::path aside = folder / ("new." + std::to_string(getpid()) + "." + std::to_string(++number));
    std::error_code error;
    fs::create_directories(folder, error);
    std::ofstream file(aside, std::ios::binary);
    file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    file.close();
    if (file) return aside;
    fs::remove(aside, error);
    return {};
}

bool BundleCache::CanStore()
{
    if (refused == 0) return true;
    const fs::path trial = WriteAside(std::string(refused, '\0'));
    if (trial.empty()) return false;
    std::error_code ignored;
    fs::remove(trial, ignored);
    refused = 0;
    return true;
}

void BundleCache::Store(const std::string& hash, std::string_view bytes)
{
    fs::path written = WriteAside(bytes);
    if (written.empty()) { // mostly because the device is full
        MakeRoom(std::max<std::uint64_t>(total, bytes.size()) - bytes.size(), opened);
        written = WriteAside(bytes);
    }
    if (written.empty()) {
        refused = bytes.size();
        throw engine::Error(engine::ErrorKind::None, "the bundle can't be written");
    }
    fs::rename(written, folder / hash);
    {
        const std::lock_guard lock(mutex);
        Entry& entry = entries[hash];
        total += bytes.size() - entry.size;
        entry = {bytes.size(), fs::file_time_type::clock::now()};
    }
    KeepLimit();
}

std::string BundleCache::TakeBeginning(const std::string& hash)
{
    const std::string name = hash + beginning;
    if (!Has(name)) return {};
    std::string bytes = engine::ReadFile(folder / name).value_or("");
    Drop(name);
    return bytes;
}

void BundleCache::Drop(const std::string& hash)
{
    const std::lock_guard lock(mutex);
    if (const auto found = entries.find(hash); found != entries.end()) {
        total -= found->second.size;
        entries.erase(found);
    }
    std::error_code ignored;
    fs::remove(folder / hash, ignored);
}

bool BundleCache::Clear()
{
    const std::lock_guard lock(mutex);
    entries.clear();
    total = 0;
    std::error_code error;
    fs::rename(folder, Cleared(), error);
    if (error) fs::remove_all(folder, error); // the files cleared before are still being deleted
    return !error;
}

/// Also deletes what is left from a game that was closed meanwhile.
void BundleCache::DeleteCleared() const
{
    std::error_code ignored;
    fs::remove_all(Cleared(), ignored);
}

fs::path BundleCache::Cleared() const { return folder.string() + ".cleared"; }

void BundleCache::SetLimit(std::uint64_t bytes)
{
    limit = bytes;
    KeepLimit();
}

void BundleCache::KeepLimit()
{
    // Bundles stored or used within the last minute are probably about to be opened. Those that are open for longer are
    // safe, too: the limit has room for nearly two builds, and the files of earlier builds are older.
    MakeRoom(limit, fs::file_time_type::clock::now() - std::chrono::minutes(1));
}

void BundleCache::MakeRoom(std::uint64_t most, fs::file_time_type spared)
{
    if (total <= most) return;
    std::vector<fs::path> dropped;
    std::unique_lock lock(mutex);
    std::vector<std::pair<fs::file_time_type, const std::string*>> oldestFirst;
    for (const auto& [hash, entry] : entries) {
        if (entry.used < spared) oldestFirst.emplace_back(entry.used, &hash);
    }
    std::ranges::sort(oldestFirst);
    for (const auto& [used, hash] : oldestFirst) {
        if (total <= most - most / 20) break; // frees a little more than needed, so that this is rare
        const auto entry = entries.find(*hash);
        dropped.push_back(folder / *hash);
        total -= entry->second.size;
        entries.erase(entry);
    }
    lock.unlock(); // deleting takes its time, and the main thread asks for other bundles meanwhile
    std::error_code ignored;
    for (const fs::path& file : dropped) fs::remove(file, ignored);
}

} // namespace yondel
