#pragma once
#include "resources/bundles/asset_bundle.h"

#include <map>
#include <string>
#include <vector>

namespace yondel {

/// File contents, by path below the root.
using ContentFiles = std::map<std::string, std::string>;

struct PackedContent {
    /// The files that the content server offers below its base URL: the bundles, their list and their sizes.
    ContentFiles files;
    /// Errors for the content's author to fix, such as files without a bundle and references to missing files.
    std::vector<std::string> problems;
};

/// Packs a folder of content into bundles. Files for a single region are in a folder "_lang-" plus its variant. Equal
/// content gives equal files, except for the creation time in the list of sizes.
PackedContent PackContent(
    const ContentFiles& content, std::string (*packBundle)(const ContentFiles& files) = AssetBundle::Pack);

/// Reads a folder of content. Master data written as text and TGA pictures are converted to what the client reads.
ContentFiles ReadContent(const std::string& folder);

} // namespace yondel
