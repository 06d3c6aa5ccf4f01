#pragma once
#include "resources/bundles/asset_bundle.h"

#include <vector>

namespace engine {
class Asset;
}

namespace yondel {

/// Keeps a bundle and its dependencies open. Assets loaded from it stay valid after it is closed.
class LoadedAssetBundle {
public:
    struct Part {
        std::string name; // includes the variant
        std::string hash;
        std::shared_ptr<const AssetBundle> bundle;
    };
    explicit LoadedAssetBundle(std::vector<Part> parts) : parts(std::move(parts)) {}
    const std::string& Name() const { return parts.front().name; }
    /// Loads a file by its path below the content's root, with all assets that it refers to. None when there is no such
    /// file. Throws Error when the file is damaged. Thread-safe.
    std::shared_ptr<engine::Asset> Load(const std::string& path) const;

    /// The hashes of the bundles in which a damaged file was found.
    std::vector<std::string> Damaged() const;

private:
    std::shared_ptr<engine::Asset> Load(const std::string& path, std::vector<std::string>& namedBy) const;
    const std::vector<Part> parts; // the bundle itself, then its dependencies
};
using BundleHold = std::shared_ptr<const LoadedAssetBundle>;

} // namespace yondel
