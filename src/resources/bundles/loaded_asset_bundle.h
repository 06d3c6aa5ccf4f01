#pragma once
#include "resources/bundles/asset_bundle.h"

#include <vector>

namespace engine {
class Asset;
}

namespace yondel {

/// A bundle and all that it needs. They are open as long as somebody keeps this; assets stay usable afterwards.
class LoadedAssetBundle {
public:
    struct Part {
        std::string name; // with its variant
        std::string hash;
        std::shared_ptr<const AssetBundle> bundle;
    };
    explicit LoadedAssetBundle(std::vector<Part> parts) : parts(std::move(parts)) {}
    const std::string& Name() const { return parts.front().name; }
    /// By its path below the content's root, with all that it names in turn; none when there is no such file. Throws
    /// Error when the file is damaged. Usable on any thread.
    std::shared_ptr<engine::Asset> Load(const std::string& path) const;

    /// The hashes of parts whose files are damaged.
    std::vector<std::string> Damaged() const;

private:
    std::shared_ptr<engine::Asset> Load(const std::string& path, std::vector<std::string>& namedBy) const;
    const std::vector<Part> parts; // the bundle itself first
};
using BundleHold = std::shared_ptr<const LoadedAssetBundle>;

} // namespace yondel
