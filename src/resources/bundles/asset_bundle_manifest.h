#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace yondel {

/// The bundles of a build, in the order of their names.
class AssetBundleManifest {
public:
    /// The name of the one entry of the bundle that carries it.
    static constexpr const char* AssetName = "AssetBundleManifest";

    struct Bundle {
        std::string name; // with its variant behind a dot, when it has one
        std::string hash;
        std::uint64_t size = 0;
        std::vector<std::string> dependencies; // which its files name directly
    };

    AssetBundleManifest() = default;
    explicit AssetBundleManifest(std::vector<Bundle> bundles);
    /// Throws Error when the text is damaged.
    static AssetBundleManifest Parse(std::string_view text);
    std::string Text() const;

    const std::vector<Bundle>& All() const { return bundles; }
    const Bundle* Find(const std::string& name) const;
    /// Direct and indirect ones, without the bundle itself.
    std::vector<std::string> AllDependencies(const std::string& name) const;
    /// The first of the variants that a bundle has, given its name without one; empty when there is none.
    std::string TryGetVariant(std::string_view baseName, const std::vector<std::string>& variants) const;
    /// Tells one build from another.
    std::string Md5() const;

private:
    std::vector<Bundle> bundles;
    std::unordered_map<std::string, std::size_t> places;
};

} // namespace yondel
