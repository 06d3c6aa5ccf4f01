/*
 * Routes asset lookups through one program-wide source and request function. The lookup with
 * `others` tries that map before the source. The asynchronous one calls `loaded` before it returns
 * when no request function is set, as then it loads directly.
 */
#include "engine/asset.h"

namespace engine {
namespace {
AssetSource theSource;
AssetRequest theRequest;
} // namespace

void SetAssetSource(AssetSource source, AssetRequest request)
{
    theSource = std::move(source);
    theRequest = std::move(request);
}

std::shared_ptr<Asset> LoadAsset(const std::string& path) { return theSource ? theSource(path) : nullptr; }

std::shared_ptr<Asset> LoadAsset(const std::string& path, const std::shared_ptr<const Asset::Others>& others)
{
    if (others) {
        if (const auto found = others->find(path); found != others->end()) return found->second;
    }
    return LoadAsset(path);
}

void LoadAssetAsync(const std::string& path, std::function<void(std::shared_ptr<Asset>)> loaded)
{
    if (theRequest)
        theRequest(path, std::move(loaded));
    else
        loaded(LoadAsset(path));
}

} // namespace engine
