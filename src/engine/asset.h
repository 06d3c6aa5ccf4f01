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

    /// What a text names, by path. Loaded with it, so that it is there whenever the text is used.
    using Others = std::map<std::string, std::shared_ptr<Asset>, std::less<>>;
    std::shared_ptr<const Others> others;
};

class TextAsset : public Asset {
public:
    std::string text;
};

/// Where templates get the assets that they name. The resource store sets it; without one, everything is missing.
using AssetSource = std::function<std::shared_ptr<Asset>(const std::string& path)>;
using AssetRequest = std::function<void(const std::string& path, std::function<void(std::shared_ptr<Asset>)> loaded)>;
void SetAssetSource(AssetSource source, AssetRequest request = {});
std::shared_ptr<Asset> LoadAsset(const std::string& path);
/// The same, from what came with an asset where that has it.
std::shared_ptr<Asset> LoadAsset(const std::string& path, const std::shared_ptr<const Asset::Others>& others);
/// Also fetches what isn't on the device yet. `loaded` is called once, during the call or in a later frame, with none when
/// there is no such asset.
void LoadAssetAsync(const std::string& path, std::function<void(std::shared_ptr<Asset>)> loaded);

} // namespace engine
