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

/// An opened bundle: a ZIP file whose entries are content files under their full names. Usable on any thread.
class AssetBundle {
public:
    /// Throws Error when it is no bundle.
    static std::shared_ptr<const AssetBundle> Open(const std::filesystem::path& file);
    static std::shared_ptr<const AssetBundle> FromBytes(std::string bytes);
    ~AssetBundle();
    AssetBundle(const AssetBundle&) = delete;

    bool Has(const std::string& name) const { return entries.contains(name); }
    /// None when there is no such entry. Throws Error when it is damaged.
    std::optional<std::string> Read(const std::string& name) const;
    /// Whether an entry was: the file has changed since it was downloaded.
    bool IsDamaged() const { return isDamaged; }

    /// The bytes of a bundle with these files. The same files always give the same bytes.
    static std::string Pack(const std::map<std::string, std::string>& files);
    /// What tells one content of a bundle from all others, in 32 hexadecimal digits.
    static std::string HashOf(std::string_view bytes);

private:
    struct Reading;
    explicit AssetBundle(std::unique_ptr<Reading> reading);
    std::unique_ptr<Reading> reading;
    mutable std::atomic<bool> isDamaged = false;
    std::unordered_map<std::string, std::uint64_t> entries;
};

} // namespace yondel
