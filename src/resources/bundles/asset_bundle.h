#pragma once
#include <atomic>
#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

namespace yondel {

/// An open bundle: a ZIP file with content files under their full names. Thread-safe.
class AssetBundle {
public:
    /// Throws Error when the file isn't a valid bundle.
    static std::shared_ptr<const AssetBundle> Open(const std::filesystem::path& file);
    static std::shared_ptr<const AssetBundle> FromBytes(std::string bytes);
    ~AssetBundle();
    AssetBundle(const AssetBundle&) = delete;

    bool Has(const std::string& name) const { return entries.contains(name); }
    /// None when there is no such entry. Throws Error when the entry is damaged.
    std::optional<std::string> Read(const std::string& name) const;
    /// Whether Read has found a damaged entry, which means that the file has changed since its download.
    bool IsDamaged() const { return isDamaged; }

    /// Packs these files into the bytes of a bundle. Equal files always give equal bytes.
    static std::string Pack(const std::map<std::string, std::string>& files);
    /// Identifies the content of a bundle: a hash of its bytes, as 32 hexadecimal digits.
    static std::string HashOf(std::string_view bytes);

private:
    struct Reading;
    explicit AssetBundle(std::unique_ptr<Reading> reading);
    std::unique_ptr<Reading> reading;
    mutable std::atomic<bool> isDamaged = false;
    std::unordered_map<std::string, std::uint64_t> entries;
};

} // namespace yondel
