#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace yondel {

/// The list of a build's bundles, sorted by name.
class AssetBundleManifest {
public:
    /// The manifest is published as a bundle with a single entry, which has this name.
    static constexpr const char* AssetName = "AssetBundleManifest";

    struct Bundle {
        std::string name; // with the variant, if any, after a dot
        std::string hash;
        std::uint64_t size = 0;
        std::vector<std::string> dependencies; // bundles with files that its own files refer to directly
    };

    AssetBundleManifest() = default;
    explicit AssetBundleManifest(std::vector<Bundle> bundles);
    /// Throws Error when the text is damaged.
    static AssetBundleManifest Parse(std::string_view text);
    std::string Text() const;

    const std::vector<Bundle>& All() const { return bundles; }
    const Bundle* Find(const std::string& name) const;
    /// Direct and indirect dependencies, without the bundle itself.
    std::vector<std::string> AllDependencies(const std::string& name) const;
    /// The first of these variants in which the bundle exists; empty when there is none. `baseName` has no variant.
    std::string TryGetVariant(std::string_view baseName, const std::vector<std::string>& variants) const;
    /// A hash that differs between builds.
    std::string Md5() const;

private:
    std::vector<Bundle> bundles;
    std::unordered_map<std::string, std::size_t> places;
};

} // namespace yondel
