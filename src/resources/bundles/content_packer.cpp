/*
 * Turns a folder of content files into what a server publishes: packed bundles, the manifest that
 * lists them and a file with their sizes. ReadContent() collects the files by path, and
 * PackContent() hands them to a Packer, whose constructor joins the variants of each file and
 * notes which others it refers to. Pack() then assigns files to bundles and builds each bundle
 * once per variant, with hash, size and dependencies. Problems with single files are collected in
 * the result and don't stop the packing, while a file that can't be read or converted ends
 * ReadContent() with an error.
 */
#include "resources/bundles/content_packer.h"

#include "resources/bundles/asset_bundle_additional_info.h"
#include "resources/bundles/asset_bundle_manifest.h"
#include "resources/bundles/asset_bundle_path.h"
#include "resources/master_text.h"

#include "engine/asset_file.h"
#include "engine/device_clock.h"
#include "engine/graphics/image.h"
#include "engine/platform/files.h"

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <set>

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_TGA
#define STBI_NO_STDIO
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#pragma clang diagnostic pop

namespace yondel {
namespace {

/// One content file in all its variants.
struct Content {
    // Keyed by variant, such as "common" or "tw".
    std::map<std::string, std::string> bytes;
    std::set<std::string> names; // paths of other files that it refers to
    // Without the variant's ending. Empty as long as neither a rule nor another file has given it
    // one.
    std::string bundle;
};

/// Converts TGA files, which authoring tools write, to PNG. They keep their name.
std::string AsPng(const std::string& path, const std::string& bytes)
{
    // As converted files keep their name, a .tga may already hold a PNG. Its first bytes tell, and
    // it is passed on as it is.
    if (!path.ends_with(".tga") || bytes.starts_with("\x89PNG")) return bytes;
    int width = 0, height = 0, channels = 0;
    // The 4 asks for red, green, blue and alpha whatever the file has, so a row is width * 4
    // bytes.
    stbi_uc* pixels = stbi_load_from_memory(
        reinterpret_cast<const stbi_uc*>(bytes.data()), static_cast<int>(bytes.size()), &width, &height, &channels, 4);
    if (!pixels) throw Error(ErrorKind::Format, path + ": " + stbi_failure_reason());
    Image image(width, height);
    const auto row = static_cast<std::size_t>(width) * 4;
    // The decoder gives the top row first, an Image begins with the bottom one. With a height of
    // 3, row 0 goes to row 2.
    for (int y = 0; y < height; ++y) std::memcpy(&image.pixels[(height - 1 - y) * row], pixels + y * row, row);
    stbi_image_free(pixels);
    const auto png = EncodePng(image, true);
    return {png.begin(), png.end()};
}

// Serves one call of Pack(), which moves the result out.
class Packer {
public:
    explicit Packer(const ContentFiles& files)
    {
        for (const auto& [path, bytes] : files) {
            const std::string full = std::string(AssetBundlePath::DefaultRootPath) + path;
            // Each file has its own Try, so one that is broken adds a problem and the next ones
            // are still read.
            Try([&] {
                // The variant's folder is taken off the path, so "_lang-tw/UI/a.png" and
                // "UI/a.png" share one entry.
                Content& content = all[AssetBundlePath::ToRelativePath(full).value_or(path)];
                // Stored before the references are read. A file with broken text is then still
                // known, and others that refer to it don't report it as missing.
                content.bytes[AssetBundlePath::GetAssetBundleVariantFromAssetName(full)] = bytes;
                // The names of all variants go into one set, so a bundle's dependencies cover what
                // any of its variants refers to.
                for (const std::string& name : AssetsNamedIn(path, bytes))
                    if (!name.starts_with("Layouts/")) content.names.insert(name); // layouts are part of the client
            });
        }
    }

    PackedContent Pack(std::string (*packBundle)(const ContentFiles&))
    {
        FindBundles();
        std::vector<AssetBundleManifest::Bundle> bundles;
        AssetBundleAdditionalInfo info;
        for (const auto& [base, paths] : members) {
            for (const std::string& variant : VariantsOf(base)) {
                const std::string name = base + "." + variant;
                std::string packed = packBundle(FilesOf(base, variant));
                // Hash and size describe the packed bytes that are published, and they have to be
                // taken before the bytes are moved into the result below.
                bundles.push_back({name, AssetBundle::HashOf(packed), packed.size(), DependenciesOf(base, variant)});
                info.AddAssetData(name, static_cast<std::int64_t>(packed.size()));
                result.files.emplace(name, std::move(packed));
            }
        }
        // The loops go by bundle name without the ending, which is another order: "a" comes before
        // "a-b", but "a-b.common" before "a.common", since '-' sorts before '.'.
        std::ranges::sort(bundles, {}, &AssetBundleManifest::Bundle::name);
        const AssetBundleManifest manifest(std::move(bundles));
        result.files.emplace("Android", AssetBundle::Pack({{AssetBundleManifest::AssetName, manifest.Text()}}));
        // Ties the list of sizes to this very manifest.
        info.ManifestMD5Str = manifest.Md5();
        info.SetCreateTime(DeviceNow());
        result.files.emplace(AssetBundleAdditionalInfo::FilePath, info.GenerateCompressedJsonData());
        return std::move(result);
    }

private:
    // The message is all that is kept of an error, so it has to name the file itself.
    template <class F> void Try(F&& work)
    {
        try {
            work();
        } catch (const std::exception& error) {
            result.problems.emplace_back(error.what());
        }
    }

    /// Sounds, meshes and other files without a rule go into the bundle of the first file that refers to them.
    void FindBundles()
    {
        // Rules come first, so a file that has one isn't drawn into the bundle of a file that
        // refers to it.
        for (auto& [path, content] : all)
            content.bundle =
                AssetBundlePath::GetAssetBundleNameFromAssetName(std::string(AssetBundlePath::DefaultRootPath) + path)
                    .value_or("");
        // One pass isn't enough for chains. If Z refers to M and M to C, the first pass visits M
        // before it has a bundle; Z then gives it one, the second pass hands it on to C, and the
        // third changes nothing. It ends because a file gets a bundle once at most.
        for (bool changed = true; changed;) {
            changed = false;
            for (const auto& [path, content] : all) {
                for (const std::string& name : content.names) {
                    const auto named = all.find(name);
                    // Files are visited in the order of their paths, so of several that refer to
                    // the same one, the first with a bundle decides.
                    if (named == all.end() || content.bundle.empty() || !named->second.bundle.empty()) continue;
                    named->second.bundle = content.bundle;
                    changed = true;
                }
            }
        }
        for (const auto& [path, content] : all) {
            for (const std::string& name : content.names)
                if (!all.contains(name) && !LoadAsset(name)) // which finds the files that are part of the client
                    result.problems.push_back(path + ": there is no " + name);
            // A file without a valid bundle isn't added to the members, so it is reported and not
            // packed. A dot is invalid because it separates the bundle from its variant.
            if (content.bundle.empty())
                result.problems.push_back(path + ": no bundle rule matches it, and no packed file refers to it");
            else if (content.bundle.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_-/") != std::string::npos)
                result.problems.push_back(path + ": invalid bundle name " + content.bundle);
            else
                members[content.bundle].insert(path);
        }
    }

    // One file with a variant is enough for the whole bundle to get it: an icon with "common" and
    // "tw" beside one with "common" gives both. The bundle has to be among the members, or at()
    // throws.
    std::set<std::string> VariantsOf(const std::string& base) const
    {
        std::set<std::string> variants;
        for (const std::string& path : members.at(base))
            for (const auto& [variant, bytes] : all.at(path).bytes) variants.insert(variant);
        return variants;
    }

    /// The bundle of a variant is complete: it also contains the common files.
    ContentFiles FilesOf(const std::string& base, const std::string& variant) const
    {
        ContentFiles files;
        for (const std::string& path : members.at(base)) {
            const auto& bytes = all.at(path).bytes;
            auto found = bytes.find(variant);
            // A file with neither this variant nor a common one is left out, such as one made for
            // "tw" alone when the common bundle is packed.
            if (found == bytes.end()) found = bytes.find(std::string(AssetBundlePath::DefaultVariant));
            // Common files are also stored below the variant's root, so all files of a bundle are
            // found under the same one.
            if (found != bytes.end()) files.emplace(AssetBundlePath::GetRootPath(variant) + path, found->second);
        }
        return files;
    }

    std::vector<std::string> DependenciesOf(const std::string& base, const std::string& variant) const
    {
        std::set<std::string> names;
        for (const std::string& path : members.at(base)) {
            for (const std::string& name : all.at(path).names) {
                const auto named = all.find(name);
                // No dependency on unknown files, on the bundle itself or on bundles that weren't
                // packed. The last check also protects VariantsOf(), which needs a member.
                if (named == all.end() || named->second.bundle == base || !members.contains(named->second.bundle))
                    continue;
                const auto variants = VariantsOf(named->second.bundle);
                // The same variant if the other bundle has it, else the first by name: of "common"
                // and "tw" that is "common".
                names.insert(named->second.bundle + "." + (variants.contains(variant) ? variant : *variants.begin()));
            }
        }
        return {names.begin(), names.end()};
    }

    std::map<std::string, Content> all;                   // content files, keyed by path without the variant's folder
    std::map<std::string, std::set<std::string>> members; // paths of the files in each bundle
    PackedContent result;
};

} // namespace

PackedContent PackContent(const ContentFiles& content, std::string (*packBundle)(const ContentFiles&))
{
    return Packer(content).Pack(packBundle);
}

ContentFiles ReadContent(const std::string& folder)
{
    ContentFiles files;
    std::filesystem::recursive_directory_iterator file(folder), end;
    for (; file != end; ++file) {
        // Relative and with '/' on every system, since these paths become the keys of the content.
        const std::string path = file->path().lexically_relative(folder).generic_string();
        // The whole relative path is compared, so this skips the folder at the top and none of the
        // same name further down.
        if (path == "BlockEvents") { // data of the map editor, which only the servers use
            file.disable_recursion_pending();
        } else if (IsMasterText(file->path())) {
            files.emplace(path, ReadMasterText(file->path()));
            // The folder has become one entry under its own path. Without this its parts would be
            // added as files as well.
            file.disable_recursion_pending();
        } else if (file->is_regular_file()) {
            // At most 1 GiB for a file. One that can't be read stops everything, so no build is
            // packed with a file silently left out.
            auto bytes = ReadFile(file->path(), std::size_t{1} << 30);
            if (!bytes) throw Error(ErrorKind::None, file->path().string() + " can't be read");
            files.emplace(path, AsPng(path, *bytes));
        }
    }
    return files;
}

} // namespace yondel
