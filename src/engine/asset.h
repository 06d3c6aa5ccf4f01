#pragma once
#include "engine/tracked.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace engine {

/// Something loaded from content that many may share, read-only: a texture, a sound, a clip, a template.
class Asset : public Tracked {
public:
    virtual ~Asset() = default;
    std::string path;

    /// The assets that this one's file names, by path. They are loaded with it, so that they are there whenever it is
    /// used.
    using Others = std::map<std::string, std::shared_ptr<Asset>, std::less<>>;
    std::shared_ptr<const Others> others;
};

class TextAsset : public Asset {
public:
    std::string text;
};

/// Where templates get the assets that they name. The resource store sets it; without a source no asset is found.
using AssetSource = std::function<std::shared_ptr<Asset>(const std::string& path)>;
using AssetRequest = std::function<void(const std::string& path, std::function<void(std::shared_ptr<Asset>)> loaded)>;
void SetAssetSource(AssetSource source, AssetRequest request = {});
std::shared_ptr<Asset> LoadAsset(const std::string& path);
/// The same, but takes the asset from `others` if it is there.
std::shared_ptr<Asset> LoadAsset(const std::string& path, const std::shared_ptr<const Asset::Others>& others);
/// Also fetches what isn't on the device yet. `loaded` is called once, during the call or in a later frame, with none when
/// there is no such asset.
void LoadAssetAsync(const std::string& path, std::function<void(std::shared_ptr<Asset>)> loaded);

} // namespace engine
