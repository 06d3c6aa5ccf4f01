#pragma once
#include "engine/tracked.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace engine {

/// A read-only resource from the content, such as a texture, a sound, a clip or a template. Its users share it.
class Asset : public Tracked {
public:
    virtual ~Asset() = default;
    std::string path;

    /// The assets to which this asset's file refers, by path. They are loaded together with this one.
    using Others = std::map<std::string, std::shared_ptr<Asset>, std::less<>>;
    std::shared_ptr<const Others> others;
};

class TextAsset : public Asset {
public:
    std::string text;
};

/// Finds the assets to which templates refer. The resource store sets it; without a source no asset is found.
using AssetSource = std::function<std::shared_ptr<Asset>(const std::string& path)>;
using AssetRequest = std::function<void(const std::string& path, std::function<void(std::shared_ptr<Asset>)> loaded)>;
void SetAssetSource(AssetSource source, AssetRequest request = {});
std::shared_ptr<Asset> LoadAsset(const std::string& path);
/// Takes the asset from `others` if it is there, otherwise from the asset source.
std::shared_ptr<Asset> LoadAsset(const std::string& path, const std::shared_ptr<const Asset::Others>& others);
/// Loads an asset, and downloads it first if it isn't on the device yet. `loaded` is called once, during the call or in
/// a later frame; it gets none when there is no such asset.
void LoadAssetAsync(const std::string& path, std::function<void(std::shared_ptr<Asset>)> loaded);

} // namespace engine
