#pragma once
#include "engine/tracked.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {

/// Something loaded from content that many may share, read-only: a texture, a sound, a clip, a template.
class Asset : public Tracked {
public:
    virtual ~Asset() = default;
    std::string path;
};

/// Where templates get the assets that they name. The resource store sets it; without one, everything is missing.
using AssetSource = std::function<std::shared_ptr<Asset>(const std::string& path)>;
void SetAssetSource(AssetSource source);
std::shared_ptr<Asset> LoadAsset(const std::string& path);

} // namespace engine
