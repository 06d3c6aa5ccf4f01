/*
 * Holds a list of bundles with an index from name to position, and converts the list to JSON text
 * and back. Parse checks the text and hands its vector to the constructor, which builds the index
 * that lookups by name go through. The index stores positions in the vector, so neither may change
 * without the other.
 */
#include "resources/bundles/asset_bundle_manifest.h"

#include "engine/digest.h"
#include "engine/error.h"
#include "engine/json.h"

#include <unordered_set>

namespace yondel {

using namespace engine;

AssetBundleManifest::AssetBundleManifest(std::vector<Bundle> all) : bundles(std::move(all))
{
    // emplace keeps the first entry for a name, so of two bundles with the same name Find returns
    // the earlier one.
    for (std::size_t i = 0; i < bundles.size(); ++i) places.emplace(bundles[i].name, i);
}

AssetBundleManifest AssetBundleManifest::Parse(std::string_view text)
{
    const Json json = Json::Parse(text, AssetName);
    if (json["format"].Int() != 1) throw Error(ErrorKind::Format, "the list of bundles has an unknown format");
    std::vector<Bundle> bundles;
    for (const auto& [name, about] : json["bundles"].Members()) {
        Bundle bundle{name, about["hash"].Text(), about["size"].Unsigned()};
        // The hash is used as a file name.
        if (bundle.hash.size() != 32 || bundle.hash.find_first_not_of("0123456789abcdef") != std::string::npos)
            throw Error(ErrorKind::Format, "the list of bundles has an invalid hash");
        for (const Json& dependency : about["dependencies"].Items()) bundle.dependencies.push_back(dependency.Text());
        bundles.push_back(std::move(bundle));
    }
    return AssetBundleManifest(std::move(bundles));
}

std::string AssetBundleManifest::Text() const
{
    Json::Object all;
    for (const Bundle& bundle : bundles) {
        Json::Array dependencies(bundle.dependencies.begin(), bundle.dependencies.end());
        all.emplace_back(bundle.name,
            Json::Object{{"hash", bundle.hash}, {"size", bundle.size}, {"dependencies", std::move(dependencies)}});
    }
    return Json(Json::Object{{"format", 1}, {"bundles", std::move(all)}}).Dump();
}

const AssetBundleManifest::Bundle* AssetBundleManifest::Find(const std::string& name) const
{
    const auto found = places.find(name);
    return found == places.end() ? nullptr : &bundles[found->second];
}

std::vector<std::string> AssetBundleManifest::AllDependencies(const std::string& name) const
{
    std::vector<std::string> all{name};
    // The views refer to `name` and to strings inside `bundles`, which stay in place. Views of
    // strings in `all` would dangle once push_back moves them.
    std::unordered_set<std::string_view> known{name};
    // `all` is result and work queue in one: names appended here are visited later by the same
    // loop. Since `known` starts with the bundle itself, a cycle such as a, b, a ends after b.
    for (std::size_t i = 0; i < all.size(); ++i) {
        const Bundle* bundle = Find(all[i]);
        // A dependency that isn't listed stays in the result but leads no further.
        if (!bundle) continue;
        for (const std::string& dependency : bundle->dependencies)
            if (known.insert(dependency).second) all.push_back(dependency);
    }
    all.erase(all.begin());
    return all;
}

std::string AssetBundleManifest::TryGetVariant(
    std::string_view baseName, const std::vector<std::string>& variants) const
{
    for (const std::string& variant : variants)
        if (places.contains(std::string(baseName) + "." + variant)) return variant;
    return {};
}

std::string AssetBundleManifest::Md5() const
{
    std::string hashes;
    // Only the hashes and their order count here, not names, sizes or dependencies.
    for (const Bundle& bundle : bundles) hashes += bundle.hash;
    return Md5Text(hashes);
}

} // namespace yondel
