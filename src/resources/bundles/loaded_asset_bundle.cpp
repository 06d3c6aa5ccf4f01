#include "resources/bundles/loaded_asset_bundle.h"

#include "engine/asset_file.h"
#include "resources/bundles/asset_bundle_path.h"

#include <algorithm>
#include <mutex>

namespace yondel {
namespace {

/// Shares the assets of open bundles: a picture used by many windows is loaded once, even if its bundle is opened
/// several times.
class Shelf {
public:
    std::shared_ptr<Asset> Find(const std::string& key)
    {
        const std::lock_guard lock(mutex);
        const auto found = assets.find(key);
        return found == assets.end() ? nullptr : found->second.lock();
    }
    /// When two threads have read the same file, both get the asset that was stored first.
    std::shared_ptr<Asset> Put(const std::string& key, std::shared_ptr<Asset> asset)
    {
        const std::lock_guard lock(mutex);
        if (assets.size() >= sweepAt) {
            std::erase_if(assets, [](const auto& entry) { return entry.second.expired(); });
            sweepAt = std::max<std::size_t>(1000, assets.size() * 2);
        }
        std::weak_ptr<Asset>& place = assets[key];
        if (auto before = place.lock()) return before;
        place = asset;
        return asset;
    }

private:
    std::mutex mutex;
    std::unordered_map<std::string, std::weak_ptr<Asset>> assets;
    std::size_t sweepAt = 1000;
};

Shelf& TheShelf()
{
    static Shelf& shelf = *new Shelf;
    return shelf;
}

std::string VariantOf(const std::string& bundle)
{
    const auto dot = bundle.find('.');
    return dot == std::string::npos ? std::string(AssetBundlePath::DefaultVariant) : bundle.substr(dot + 1);
}

} // namespace

std::shared_ptr<Asset> LoadedAssetBundle::Load(const std::string& path) const
{
    std::vector<std::string> namedBy;
    return Load(path, namedBy);
}

std::vector<std::string> LoadedAssetBundle::Damaged() const
{
    std::vector<std::string> hashes;
    for (const Part& part : parts)
        if (part.bundle->IsDamaged()) hashes.push_back(part.hash);
    return hashes;
}

std::shared_ptr<Asset> LoadedAssetBundle::Load(const std::string& path, std::vector<std::string>& namedBy) const
{
    if (std::ranges::find(namedBy, path) != namedBy.end())
        return nullptr; // the files refer to each other; this reference is resolved when it is used
    for (const Part& part : parts) {
        const std::string name = AssetBundlePath::GetRootPath(VariantOf(part.name)) + path;
        if (!part.bundle->Has(name)) continue;
        const std::string key = part.hash + name;
        if (auto known = TheShelf().Find(key)) return known;
        namedBy.push_back(path);
        auto asset = ReadAssetFile(
            path, part.bundle->Read(name).value(), [&](const std::string& other) { return Load(other, namedBy); });
        namedBy.pop_back();
        return TheShelf().Put(key, std::move(asset));
    }
    return nullptr;
}

} // namespace yondel
