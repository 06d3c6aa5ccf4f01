#include "engine/asset.h"

namespace engine {
namespace {
AssetSource theSource;
}

void SetAssetSource(AssetSource source) { theSource = std::move(source); }
std::shared_ptr<Asset> LoadAsset(const std::string& path) { return theSource ? theSource(path) : nullptr; }

} // namespace engine
